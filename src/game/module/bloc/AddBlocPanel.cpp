#include "game/module/bloc/AddBlocPanel.h"

#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/BattleModelLocator.h"
#include "game/component/common/GHerosSelector.h"
#include "game/component/common/SimpleLabel.h"
#include "game/constant/BattleType.h"
#include "game/constant/CapitalType.h"
#include "game/constant/WindowType.h"
#include "game/net/protocol/Bloc.h"
#include "platform/control/CheckBox.h"

namespace {

bool canGo(const UserHeroData& hero) {
  using namespace BattleType;
  const int state = hero.heroState();
  const int busy = SOLDIER_STATE_BLOC | SOLDIER_STATE_SLAVE | SOLDIER_STATE_DUTY;
  return (state & busy) == 0 && (state & (SOLDIER_STATE_IDLE | SOLDIER_STATE_RECRUIT)) != 0;
}

}  // namespace

AddBlocPanel::AddBlocPanel() : Dialog(localText("bloc.addBloc"), 640, 358) {}

void AddBlocPanel::initialize() {
  Dialog::initialize();
  add(label("black-20", localText("bloc.addInfo"), {.color = ColorUtil::LABEL_NORMAL}), {36, 68});
  all_ = add(StyleManager::createComponentByStyle<CheckBox>(), {450, 60});
  all_->setText(localText("common.selectAll"));
  heros_ =
      add(make<GHerosSelector>(GHerosSelector::Kind::Fighting, GHerosSelector::Selects::Several,
                               GHerosSelector::Checks::Shown, GHerosSelector::Fills::Later),
          {36, 104});
  reward_ = add(make<SimpleLabel>(localText("bloc.riceName")), {36, 246});
  all_->on(PICKED, this,
           [this] { all_->isSelected() ? heros_->selectAll() : heros_->selectNone(); });
  heros_->heroList().on(PICKED, this, [this] { all_->setSelected(heros_->isSelectAll()); });
  add(button(StyleManager::STYLE_BUTTON_GREEN, localText("common.confirm")), {160, 284})
      ->on(TRIGGERED, this, &AddBlocPanel::confirm);
  add(button(StyleManager::STYLE_BUTTON_YELLOW, localText("common.cancel")), {340, 284})
      ->on(TRIGGERED, this, &AddBlocPanel::closeDialog);
}

void AddBlocPanel::onOpen() {
  heros_->setValidPredicate(canGo);
  heros_->selectLast();
  all_->setSelected(heros_->isSelectAll());
  if (heros_->selectedItems().empty()) {
    TipManager::bubble(localText("Battle.tipNoAddHero"));
    return closeDialog();
  }
  const auto& bloc = BattleModelLocator::getInstance().blocVo;
  if (!bloc) return;
  reward_->setText(StringUtil::substitute(localText("bloc.everyHero"), bloc->rewardFood));
  reward_->setIcon(StyleManager::texture(CapitalType::getIcon(CapitalType::TYPE_FOOD)),
                   SimpleLabel::Side::Left, 30);
}

void AddBlocPanel::closeDialog() {
  WindowManager::setCurrentWindow(WindowType::WINDOW_BLOC);
  hide();  // something else may stand above it
}

void AddBlocPanel::confirm() {
  const auto chosen = heros_->getSelectedItemsProperties(&HeroData::heroUUID);
  const auto& bloc = BattleModelLocator::getInstance().blocVo;
  if (chosen.empty()) {
    TipManager::bubble(localText("bloc.noBlocHero"));
  } else if (bloc) {
    BlocCGMessage::CG_JOIN_BLOC(bloc->blocId, chosen);
  }
  closeDialog();
}
