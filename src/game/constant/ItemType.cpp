#include "game/constant/ItemType.h"

#include "game/common/managers/LocaleManager.h"
#include "game/constant/CapitalType.h"

namespace {
bool isOffered(int kind) { return kind >= 1 && kind <= 6; }

int capitalOf(int kind) {
  constexpr int CAPITALS[] = {CapitalType::TYPE_NULL,
                              CapitalType::TYPE_SILVER,
                              CapitalType::TYPE_WOOD,
                              CapitalType::TYPE_FOOD,
                              CapitalType::TYPE_STEEL,
                              CapitalType::TYPE_SOLDIERS,
                              CapitalType::TYPE_GEM,
                              CapitalType::TYPE_PURIFY_STEEL,
                              CapitalType::TYPE_ADORN,
                              CapitalType::TYPE_COUPON,
                              CapitalType::TYPE_CHARACTER_EXP,
                              CapitalType::TYPE_HERO_SPIRIT,
                              CapitalType::TYPE_XINGYUN};
  return kind < 1 || kind > MaterialType::TYPE_XINGYUN ? CapitalType::TYPE_NULL : CAPITALS[kind];
}
}  // namespace

std::string MaterialType::getSacriceImage(int kind) {
  return "js_image_" + (isOffered(kind) ? std::to_string(kind) : "null");
}

std::string MaterialType::getMaterialName(int kind) {
  const std::string number = std::to_string(isOffered(kind) ? kind : TYPE_GEM);
  return localText("MaterialWindow.typeName" + number);
}

std::string MaterialType::getLargeIcon(int kind) {
  return CapitalType::getLargeIcon(capitalOf(kind));
}

std::string MaterialType::getIcon(int kind) { return CapitalType::getIcon(capitalOf(kind)); }
