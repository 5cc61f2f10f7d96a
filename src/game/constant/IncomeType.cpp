#include "game/constant/IncomeType.h"

#include "game/common/managers/LocaleManager.h"
#include "platform/data/Numbers.h"

namespace {

struct Look {
  Color color;
  const char* html;
};
constexpr Look LOOKS[] = {{rgb(0xffffff), "#ffffff"},
                          {rgb(0x327088), "#327088"},
                          {rgb(0x73ae46), "#73AE46"},
                          {rgb(0xa06bc1), "#A06BC1"}};

const Look* lookOf(int mode) {
  return mode >= 0 && mode < static_cast<int>(std::size(LOOKS)) ? &LOOKS[mode] : nullptr;
}

}  // namespace

std::string IncomeType::getIncomeName(int mode) { return localText("resInfo.type" + textOf(mode)); }

Color IncomeType::getIncomeColor(int mode) {
  const Look* look = lookOf(mode);
  return look ? look->color : LOOKS[0].color;
}

std::string IncomeType::addHtmlIncomeColor(const std::string& text, int mode) {
  const Look* look = lookOf(mode);
  return look ? std::string("<font color='") + look->html + "'>" + text + "</font>" : text;
}
