/*
 * Lets the player pick a hero and sends the choice to the server. Each opening sets again which
 * heroes are valid and how tall the dialog is. Confirming closes it whether or not a hero was
 * chosen, but only a chosen one is sent.
 */
#include "game/module/drill/YanwuSelectHeroDialog2.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/model/GameFuncModelLocator.h"
#include "game/component/common/GHerosSelector.h"
#include "game/constant/WindowType.h"
#include "game/net/protocol/Yanwu.h"

namespace {
constexpr float WIDTH = 565, ONE_ROW = 350, TWO_ROWS = 504;
}

YanwuSelectHeroDialog2::YanwuSelectHeroDialog2()
    : Dialog(localText("YanWuWindow.yanwuSelectHeroDialog"), WIDTH, TWO_ROWS) {}

void YanwuSelectHeroDialog2::initialize() {
  Dialog::initialize();
  add(label("black-20", localText("YanWuWindow.infoLabel"),
            {.color = ColorUtil::LABEL_NORMAL, .align = Align::Center, .maxWidth = WIDTH - 60}),
      {30, 66});
  heroes_ = add(make<GHerosSelectorGroup>(), {30, 98});
  confirm_ = add(button(StyleManager::STYLE_BUTTON_GREEN, localText("YanWuWindow.sureButton")));
  confirm_->on(TRIGGERED, this, &YanwuSelectHeroDialog2::confirm);
}

void YanwuSelectHeroDialog2::onOpen() {
  // The hero must be strictly lower: for a player of level 30, 29 will do and 30 won't.
  heroes_->setValidPredicate(
      [](const UserHeroData& hero) { return hero.level < PlayerModelLocator::instance().level; });
  const bool hasWaiting =
      GameFuncModelLocator::instance().getWindowTabOpen(WindowType::WINDOW_DIANJIANG);
  const float height = hasWaiting ? TWO_ROWS : ONE_ROW;
  background->setHeight(height);
  // The button keeps 74 from the lower edge, so it moves with the height: y is 430 at 504 and 276
  // at 350.
  confirm_->setPosition({(WIDTH - 152) / 2, height - 74});
}

void YanwuSelectHeroDialog2::confirm() {
  if (const auto& hero = heroes_->heroSelected()) YanwuCGMessage::CG_SELECT_TEACHER(hero->heroID);
  hide();
}
