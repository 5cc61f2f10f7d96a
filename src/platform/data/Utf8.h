// Text is UTF-8. Whatever counts or cuts characters does it here, so that none is ever split.
#pragma once

#include <cstddef>
#include <string>
#include <string_view>

// Reads the character at a byte and moves on behind it. Broken bytes read as U+FFFD, one by one.
char32_t nextCharacter(std::string_view text, std::size_t& at);

std::string utf8(char32_t character);

// Broken bytes become U+FFFD, and so does a zero, which would end the text elsewhere.
std::string validUtf8(std::string_view text);

// For whoever reads it: valid, without what can't be seen, and with "\n" at each line's end.
std::string plainText(std::string_view text);

std::size_t previousCharacter(std::string_view text, std::size_t at);  // where it begins

// Lengths that players and servers count are in UTF-16 units: 2 for what lies beyond U+FFFF.
std::size_t utf16Length(std::string_view text);
std::string_view cutToUtf16(std::string_view text, std::size_t units);  // never splits a character

std::string inOneLine(std::string_view text);  // blanks stand for whatever would end the line
