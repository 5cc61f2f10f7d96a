// Numbers as players and files read them.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

// Integers without a point, others in their shortest form, exponents from 1e21 up and below 1e-6.
std::string textOf(double number);
std::string textOf(std::int64_t number);
inline std::string textOf(int number) { return textOf(std::int64_t{number}); }
inline std::string textOf(long long number) { return textOf(std::int64_t{number}); }
inline std::string textOf(unsigned number) { return textOf(std::int64_t{number}); }
inline std::string textOf(std::size_t number) { return textOf(static_cast<std::int64_t>(number)); }
inline std::string textOf(float number) { return textOf(double{number}); }
inline std::string textOf(bool flag) { return flag ? "true" : "false"; }
inline std::string textOf(std::string_view text) { return std::string(text); }
inline std::string textOf(const std::string& text) { return text; }
inline std::string textOf(const char* text) { return text ? text : ""; }
inline std::string textOf(std::nullptr_t) { return {}; }

// Not a number where the text is none. White space around it, a sign, an exponent and 0x are fine.
double realOf(std::string_view text);
// A fraction is cut; what is no number is 0.
int integerOf(std::string_view text);
int integerOf(double number);
