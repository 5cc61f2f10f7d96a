#include "game/module/train/PanelSelectHero.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/model/GameFuncModelLocator.h"
#include "game/component/common/GHerosSelector.h"
#include "game/constant/WindowType.h"
#include "game/net/protocol/Drill.h"
#include "game/net/protocol/Equipsoul.h"

namespace {

constexpr Point SIZE{592, 484};
constexpr float WAITING_ROW = 154;

bool canTrain(const UserHeroData& hero) {
  return hero.level < PlayerModelLocator::instance().level;
}

}  // namespace

PanelSelectHero::PanelSelectHero() : Dialog(localText("NewTrainWindow.lblTitle"), SIZE.x, SIZE.y) {}

void PanelSelectHero::initialize() {
  constexpr float LEFT = 44;
  Dialog::initialize();
  heros_ = add(make<GHerosSelectorGroup>(), {LEFT, 60});
  foot_ = add(make<Container>());
  foot_->add(image("dialog_line", {SIZE.x - 2 * LEFT, 0}), {LEFT, 366});
  words_ = foot_->add(
      label("black-20", "",
            {.color = ColorUtil::WHITE, .align = Align::Center, .maxWidth = SIZE.x - 2 * LEFT}),
      {LEFT, 380});
  words_->setShrinks(true);
  confirm_ = foot_->add(button(StyleManager::STYLE_BUTTON_GREEN, ""), {(SIZE.x - 152) / 2, 414});
  confirm_->on(TRIGGERED, this, &PanelSelectHero::confirm);
  heros_->on(CHANGED, this, [this] { confirm_->setEnabled(heros_->heroSelected() != nullptr); });
}

void PanelSelectHero::onData() {
  const auto* opening = data<SelectHeroOpening>();
  opening_ = *opening;
  const bool isTraining = opening_.purpose == SelectHeroOpening::Purpose::Train,
             hasWaiting =
                 GameFuncModelLocator::instance().getWindowTabOpen(WindowType::WINDOW_DIANJIANG);
  const float less = hasWaiting ? 0 : WAITING_ROW;
  background->setHeight(SIZE.y - less);
  setViewPort(Rect{0, 0, SIZE.x, SIZE.y - less});
  foot_->setY(-less);
  words_->setText(localText(isTraining ? "NewTrainWindow.cannotExceedPlayerLevel"
                                       : "WeaponSoulWindow.choiceHeroToWear"));
  confirm_->setText(localText(isTraining ? "NewTrainWindow.btnST" : "WeaponSoulWindow.wearSoul"));
  heros_->setValidPredicate(isTraining ? &canTrain : HeroPredicate());
}

void PanelSelectHero::confirm() {
  const auto& hero = heros_->heroSelected();
  if (!hero) return;
  opening_.purpose == SelectHeroOpening::Purpose::Train
      ? DrillCGMessage::CG_MOVE_DRILL(opening_.id, hero->heroID)
      : EquipsoulCGMessage::CG_MOVE_EQUIP_SOUL(opening_.id, hero->heroID);
  hide();
}
