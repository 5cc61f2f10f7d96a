// What a field needs to change a text that has colours, links and pictures. A picture is a span
// with room, and its link is the code that stands for it where there are only characters.
#pragma once

#include "platform/text/Markup.h"

// What comes new has no look of its own, and spans without a character left are gone.
void replaceText(RichText& rich, std::size_t at, std::size_t length, const std::string& with);

std::string withCodes(const RichText& rich, std::size_t from, std::size_t to);
std::string writeMarkup(const RichText& rich);
