// Small questions about texts that come from outside.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

std::string_view trimmed(std::string_view text);
std::string lowerCase(std::string_view text);  // of plain letters
std::vector<std::string> split(std::string_view text, char separator);
std::string replaced(std::string text, std::string_view what, std::string_view with);

// Whether a text may stand for a file's or picture's name in a path: letters, digits, "_" and "-".
bool isPlainName(std::string_view text);

// A pattern from outside, searched anywhere in the text. A broken one matches nothing and is
// logged.
bool matches(const std::string& pattern, const std::string& text);

// Escapes what is no part of a whole address, or of a single value within one.
std::string escapedAddress(std::string_view address);
std::string escapedValue(std::string_view value);
std::string unescaped(std::string_view value);
std::string unescapedAddress(std::string_view address);  // leaves what separates parts escaped

std::string md5(std::string_view bytes);  // in lower-case hexadecimal digits
std::string base64(std::string_view bytes);
std::string fromBase64(std::string_view text);  // nothing where a sign is wrong or one lacks
double randomPart();                  // from 0 up to, not including, 1
void seedRandom(std::uint64_t seed);  // so that a script always has the same luck
int secureNumber(int below);          // that nobody can guess
