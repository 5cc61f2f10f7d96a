#include "game/module/battle/hud/HudButton.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/model/BattleModelLocator.h"

Ptr<GButton> hudButton(const std::string& textKey) {
  const auto made =
      StyleManager::createComponentByStyle<GButton>(StyleManager::STYLE_BUTTON_YELLOW, HUD_BUTTON);
  TextFormat format = StyleManager::getTextStyle("lishugrow-24");
  format.color = ColorUtil::WHITE;
  format.bold = true;  // thin letters get lost on gold
  made->setTextFormat(format);
  if (!textKey.empty()) made->setText(localText(textKey));
  return made;
}

bool isBattleOn() {
  const bool isOn = BattleModelLocator::getInstance().isBattling;
  if (!isOn) TipManager::bubble(localText("Battle.tipBattleFinish"));
  return isOn;
}
