#include "game/module/roster/ChuZhanWindow.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/component/common/GHerosSelector.h"
#include "game/constant/BattleType.h"

namespace {

constexpr float WIDTH = 565, HEIGHT = 350;

bool isFree(const UserHeroData& hero) {
  constexpr int BUSY = BattleType::SOLDIER_STATE_MOVE | BattleType::SOLDIER_STATE_BATTLE |
                       BattleType::SOLDIER_STATE_BLOC | BattleType::SOLDIER_STATE_SLAVE;
  const int anywhere = hero.getHeroState(WorldType::Home) | hero.getHeroState(WorldType::Cross);
  return (hero.heroState() & BUSY) == 0 && (anywhere & BattleType::SOLDIER_STATE_DUTY) == 0;
}

}  // namespace

ChuZhanWindow::ChuZhanWindow() : Dialog(localText("Dianjiang.chuzhanTitle"), WIDTH, HEIGHT) {}

void ChuZhanWindow::initialize() {
  Dialog::initialize();
  add(label("black-20", localText("Dianjiang.chuzhanDesc"),
            {.color = ColorUtil::LABEL_NORMAL, .align = Align::Center, .maxWidth = WIDTH - 60}),
      {30, 70});
  heroes_ = add(make<GHerosSelector>(GHerosSelector::Kind::Fighting, GHerosSelector::Selects::One,
                                     GHerosSelector::Checks::Shown, GHerosSelector::Fills::Later),
                {30, 116});
  add(button(StyleManager::STYLE_BUTTON_GREEN, localText("Dianjiang.chuzhanBtn")),
      {(WIDTH - 152) / 2, HEIGHT - 74})
      ->on(TRIGGERED, this, &ChuZhanWindow::swap);
}

void ChuZhanWindow::onData() {
  waiting_ = *data<Ptr<UserHeroData>>();
  heroes_->setValidPredicate([waiting = waiting_](const UserHeroData& hero) {
    return &hero != waiting.get() && isFree(hero);
  });
  heroes_->selectLast(GHerosSelector::Troops::Any);
}

void ChuZhanWindow::swap() {
  const auto fighting = heroes_->selectedItem();
  if (!fighting) return TipManager::bubble(localText("Dianjiang.noHeroTips"));
  HeroCGMessage::CG_SWAP_HEROS_STATE(fighting->heroID, waiting_->heroID);
  hide();
}
