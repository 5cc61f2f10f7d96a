/*
 * Lists the grades of gear with the level each needs, and works out ShopUtils::bestRarity on the
 * way. The shop's rows read that value, so dataUpdate has to run before they are filled.
 */
#include "game/module/shop/ShopHelpPanel.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/module/shop/ShopUtils.h"

ShopHelpPanel::ShopHelpPanel() : HelpButton(localText("EquipmentWindow.shopOpenLevels")) {}

void ShopHelpPanel::initialize() {
  HelpButton::initialize();
  on(PICKED, this, &ShopHelpPanel::dataUpdate);
}

void ShopHelpPanel::dataUpdate() {
  constexpr int NOT_YET = 7;  // the quality whose colour is grey
  const int level = PlayerModelLocator::instance().level;
  // Stays 0 when the player's level opens no grade.
  ShopUtils::bestRarity = 0;
  std::vector<std::string> lines;
  for (const auto& grade : ShopUtils::dataOpenLevels) {
    const bool isOpen = level >= grade->roleLevel;
    if (isOpen) ShopUtils::bestRarity = std::max(ShopUtils::bestRarity, grade->rarity);
    // The colour goes by the place in the list, not by rarity. For grades from level 10, 20 and
    // 40, a player at level 30 sees qualities 1, 2 and 7.
    const int quality = isOpen ? static_cast<int>(lines.size()) + 1 : NOT_YET;
    const std::string name = "EquipmentWindow.shopEquipType" + textOf(grade->rarity);
    lines.push_back(
        ColorUtil::addHtmlColor(ColorUtil::getColorByQuality(quality),
                                "Lv. " + textOf(grade->roleLevel) + "   " + localText(name)));
  }
  setLines(std::move(lines));
}
