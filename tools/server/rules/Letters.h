#pragma once

#include "../Rules.h"

std::string cut(std::string text, std::size_t longest);  // what a player has written, in bytes

// A line among his messages. Who is away reads it when he comes back.
void inform(Visitor& player, const std::string& news);
void informOnce(Visitor& player, const std::string& news);  // though it comes night after night

// From the advisor. Who is away finds it when he comes back.
void writeTo(Visitor& player, const std::string& title, const std::string& content);
