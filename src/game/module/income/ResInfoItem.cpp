#include "game/module/income/ResInfoItem.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/constant/CapitalType.h"
#include "game/constant/CityType.h"

namespace {

std::string nameOf(int areaType) {
  switch (areaType) {
    case CityType::BATTLE_EXP_GAIN:
      return localText("resInfo.countryExpGain");
    case CityType::CITY_SOLDIERS:
      return localText("common.soldierSpeed");
    case CityType::CITY_SILVER:
      return CapitalType::getName(CapitalType::TYPE_SILVER);
    case CityType::CITY_WOOD:
      return CapitalType::getName(CapitalType::TYPE_WOOD);
    case CityType::CITY_FOOD:
      return CapitalType::getName(CapitalType::TYPE_FOOD);
    default:
      return CapitalType::getName(CapitalType::TYPE_STEEL);
  }
}

}  // namespace

void ResInfoItem::initialize() {
  SimpleListItem::initialize();
  icon_ = add(make<GIcon>(Point{44, 44}), {14, 15});
  name_ = add(label("black-22", "", {.color = ColorUtil::LABEL_TITLE, .maxWidth = 120}), {70, 22});
  name_->setShrinks(true);
  value_ = add(make<SimpleLabel>("", SimpleLabelLook{.style = "black-20"}), {196, 10});
  most_ = add(make<SimpleLabel>("", SimpleLabelLook{.style = "black-20"}), {196, 39});
}

void ResInfoItem::show(ResInfo* info) {
  if (!info) return;
  icon_->setSource(StyleManager::texture(CityType::getIcon(info->areaType)));
  name_->setText(nameOf(info->areaType));
  const bool isExperience = info->areaType == CityType::BATTLE_EXP_GAIN,
             isStock = !isExperience && info->areaType != CityType::CITY_SOLDIERS;
  value_->setTitle(localText(isExperience ? "resInfo.gainExtra"
                             : isStock    ? "resInfo.currentNum"
                                          : "resInfo.currentSpeed"));
  value_->setText(isStock           ? textOf(info->value)
                  : !isExperience   ? CityType::getAreaOpt(info->areaType)
                  : info->value > 0 ? textOf(info->value) + "%"
                                    : localText("resInfo.noGain"));
  value_->setY(isStock ? 10 : 24);
  most_->setVisible(isStock);
  most_->setTitle(localText("resInfo.storageLimit"));
  most_->setText(textOf(info->most));
}
