#include "game/module/battle/hud/YuanZhengTips.h"

#include "framework/bus/NResponder.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/model/BattleModelLocator.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/BattleType.h"
#include "game/net/protocol/Cross.h"
#include "platform/core/Loop.h"

void YuanZhengTips::initialize() {
  Container::initialize();
  setTouchable(false);
  makeBox(left_, Anchor::CenterLeft);
  makeBox(right_, Anchor::CenterRight);
  NResponder::add(ApplicationCMD::GC_CROSS_YUANZHENG_TIPS, this,
                  [this](int isLeft, const std::string& hint) {
                    const int type = BattleModelLocator::getInstance().battleType;
                    if (type == BattleType::BATTLE_TYPE_CROSS)
                      tell(isLeft != 0 ? left_ : right_, hint);
                  });
}

void YuanZhengTips::makeBox(Box& box, Anchor anchor) {
  constexpr Point SIZE{430, 50};
  constexpr float EDGE = 10, INSET = 12;
  box.box = add(make<Container>());
  box.box->add(image("jiugong-buff", SIZE));
  box.text = box.box->add(
      label("black-22", "",
            {.color = rgb(0xffffff), .align = Align::Center, .maxWidth = SIZE.x - 2 * INSET}),
      {INSET, 9});
  box.text->setShrinks(true);
  box.box->setVisible(false);
  ResizeManager::add(
      box.box, {.anchor = anchor, .offset = {anchor == Anchor::CenterLeft ? EDGE : -EDGE, -120}});
}

void YuanZhengTips::tell(Box& box, const std::string& hint) {
  box.text->setText(hint);
  box.box->setVisible(true);
  box.showing.end();
  Loop::clock().after(box.showing, 2s, [&box] { box.box->setVisible(false); });
}
