#include "game/component/common/HelpButton.h"

#include "game/common/managers/HelpManager.h"
#include "game/common/managers/StyleManager.h"

void HelpButton::initialize() {
  box_ = add(make<HelpBox>(), {side_ == Box::Right ? 0.f : -340.f, 0});
  box_->setVisible(false);
  const auto button = add(StyleManager::createButton("btn_help"));
  button->on(TRIGGERED, this, [this] {
    box_->setVisible(!box_->visible());
    if (!box_->visible()) return;
    asking_.end();
    HelpManager::callHelpMessage(asking_, helpID_, [this](const HelpManager::Texts& texts) {
      box_->setVisible(true);  // also when it was closed in the meantime
      box_->showDesc(title_, texts);
    });
  });
}
