// Which characters a field takes.
#pragma once

#include <string>

// Single characters and ranges such as "a-z"; after "^" come those that are refused.
bool allows(const std::string& rule, char32_t character);
