#include "game/component/common/GAllHerosSelector.h"

#include "game/common/managers/LocaleManager.h"
#include "platform/control/CheckBox.h"

void GAllHerosSelector::initialize() {
  all_ = add(make<CheckBox>());
  all_->setText(localText("common.selectAll"));
  all_->on(PICKED, this,
           [this] { all_->isSelected() ? heros_->selectAll() : heros_->selectNone(); });
  heros_ =
      add(make<GHerosSelector>(GHerosSelector::Kind::Fighting, GHerosSelector::Selects::Several,
                               GHerosSelector::Checks::Shown, GHerosSelector::Fills::Later),
          {0, HEIGHT - 117});
  heros_->heroList().on(PICKED, this, [this] { all_->setSelected(heros_->isSelectAll()); });
}

void GAllHerosSelector::chooseAll() {
  all_->setSelected(true);
  heros_->setValidPredicate(canJoin_);
  heros_->selectAll();
}
