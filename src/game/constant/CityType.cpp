#include "game/constant/CityType.h"

#include <algorithm>

#include "framework/util/StringUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/constant/CapitalType.h"
#include "game/constant/RoleProperties.h"

namespace {

struct Area {
  int type, capital;
  const char* output;  // the key of its text
  int PlayerModelLocator::*speed;
  int bonus;  // the property under which offices add to it
};

constexpr Area AREAS[] = {
    {CityType::CITY_SILVER, CapitalType::TYPE_SILVER, "AreaCity.cityMinOpt",
     &PlayerModelLocator::silverOutputSpeed, RoleProperties::ROLEBASE_SILVER},
    {CityType::CITY_WOOD, CapitalType::TYPE_WOOD, "AreaCity.cityMuOpt",
     &PlayerModelLocator::woodOutputSpeed, RoleProperties::ROLEBASE_WOOD},
    {CityType::CITY_FOOD, CapitalType::TYPE_FOOD, "AreaCity.cityNongOpt",
     &PlayerModelLocator::foodOutputSpeed, RoleProperties::ROLEBASE_FOOD},
    {CityType::CITY_SOLDIERS, CapitalType::TYPE_SOLDIERS, "AreaCity.cityBingOpt",
     &PlayerModelLocator::soldierRecruitSpeed, 0},
    {CityType::CITY_STEEL, CapitalType::TYPE_STEEL, "AreaCity.cityKuangOpt",
     &PlayerModelLocator::steelOutputSpeed, RoleProperties::ROLEBASE_STEEL},
    {CityType::BATTLE_EXP_GAIN, CapitalType::TYPE_CHARACTER_EXP, nullptr, nullptr, 0}};

template <typename Value>
const Area* areaBy(Value Area::*key, Value value) {
  const auto* found = std::ranges::find(AREAS, value, key);
  return found == std::end(AREAS) ? nullptr : found;
}

}  // namespace

std::string CityType::getIcon(int areaType) {
  const Area* area = areaBy(&Area::type, areaType);
  return area ? CapitalType::getIcon(area->capital) : std::string();
}

std::string CityType::getAreaOpt(int areaType) {
  const Area* area = areaBy(&Area::type, areaType);
  if (!area || !area->output) return {};
  const auto& player = PlayerModelLocator::instance();
  return StringUtil::substitute(localText(area->output), player.*area->speed,
                                localText("SoldierLevel.s" + textOf(player.soldierLevel)));
}

std::string CityType::getPalacesOpt(int opt, int key) {
  const Area* area = key == 0 ? nullptr : areaBy(&Area::bonus, key);
  return area ? "+" + StringUtil::substitute(localText(area->output), opt) : std::string();
}
