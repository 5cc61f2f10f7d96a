#include "game/module/world/StrategyButton.h"

#include "game/common/managers/Escape.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/net/protocol/Buff.h"

Ptr<GButton> StrategyButton::bar(float width) {
  const auto made = make<GButton>();
  made->setSkin(Button::State::Up, image("7/sj_jc_di1", {width, HEIGHT}));
  made->setSkin(Button::State::Disabled, image("7/sj_jc_di2", {width, HEIGHT}));
  made->setScaleMode(false);
  made->add(image("7/sj_jc_tou1"), {12, 9});
  return made;
}

void StrategyButton::initialize() {
  add(image("7/sj_jc_di2", {320, HEIGHT}));
  const auto give = add(bar(320));
  give->on(TRIGGERED, this, [this] { mediator_.stopPutStrategy(); });
  escapePresses(*give);
  const auto name =
      give->add(label("black-22", "", {.align = Align::Center, .maxWidth = 224}), {84, 24});
  name->setShrinks(true);
  mediator_.model().bind(&WorldModel::currentCivilData, this,
                         [=, this](const Ptr<CivilOfficialData>& civil) {
                           setVisible(civil != nullptr);
                           if (civil)
                             name->setText(civil->buffName + localText("World.clickToClose"));
                         });
}
