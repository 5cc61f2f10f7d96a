// How much an area yields: as usual, or more for a time that is paid for.
#pragma once

#include <string>

#include "platform/display/Color.h"

namespace IncomeType {
inline constexpr int INCOME_TYPE_NORMAL = 0;
inline constexpr int INCOME_TYPE_150 = 1;
inline constexpr int INCOME_TYPE_200 = 2;
inline constexpr int INCOME_TYPE_300 = 3;

std::string getIncomeName(int mode);
Color getIncomeColor(int mode);
std::string addHtmlIncomeColor(const std::string& text, int mode);
}  // namespace IncomeType
