#include "game/module/shop/ShopHelpPanel.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/module/shop/ShopUtils.h"

namespace {
constexpr int NOT_YET = 7;  // the quality whose colour is grey
constexpr float ROW = 36;
}  // namespace

ShopHelpPanel::ShopHelpPanel() : HelpButton(localText("EquipmentWindow.shopOpenLevels")) {}

void ShopHelpPanel::initialize() {
  HelpButton::initialize();
  rows_ = helpBox().add(make<Container>(), {70, 80});
  on(PICKED, this, &ShopHelpPanel::dataUpdate);
}

void ShopHelpPanel::dataUpdate() {
  const int level = PlayerModelLocator::instance().level;
  rows_->removeAll();
  ShopUtils::bestRarity = 0;
  int row = 0;
  for (const auto& grade : ShopUtils::dataOpenLevels) {
    const bool isOpen = level >= grade->roleLevel;
    if (isOpen) ShopUtils::bestRarity = std::max(ShopUtils::bestRarity, grade->rarity);
    const LabelLook look{.color = ColorUtil::getColorByQuality(isOpen ? row + 1 : NOT_YET)};
    const float y = ROW * static_cast<float>(row++);
    rows_->add(label("black-bf-22", "Lv. " + textOf(grade->roleLevel), look), {0, y});
    const std::string name = "EquipmentWindow.shopEquipType" + textOf(grade->rarity);
    rows_->add(label("black-bf-22", localText(name), look), {110, y});
  }
}
