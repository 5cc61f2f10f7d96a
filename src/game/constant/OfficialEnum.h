// Grades and posts of officials by their numbers; what has no text is empty.
#pragma once

#include "game/common/managers/LocaleManager.h"
#include "platform/data/Numbers.h"

namespace OfficialEnum {
inline std::string getOfficialGrade(int grade) {
  return localText("official.grade" + textOf(grade));
}
inline std::string getOfficialType(int type) { return localText("official.type" + textOf(type)); }
}  // namespace OfficialEnum
