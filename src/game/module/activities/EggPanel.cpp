#include "game/module/activities/EggPanel.h"

#include "game/common/managers/EffectManager.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/model/SoundModelLocator.h"
#include "game/net/protocol/Intention.h"
#include "platform/core/Loop.h"
#include "platform/display/Touch.h"
#include "platform/motion/Tween.h"

namespace {

constexpr Point FOOT{EggPanel::SIZE.x / 2, 262};  // where an egg stands
constexpr const char* LIGHT = "suitEquipSucceed";

}  // namespace

void EggPanel::initialize() {
  constexpr float LINE = 292;
  add(image("diwen"), {15, 232});
  whole_ = egg(1);
  broken_ = egg(2);
  broken_->setVisible(false);
  whole_->on(TOUCHED, this, [this](Touch& touch) {
    if (touch.phase() != Phase::Ended || !touch.isOver(*whole_)) return;
    swing();
    IntentionCGMessage::CG_SMASH_EGG(type_);
  });
  hammer_ = add(image("chuizi", {96, 96}), {FOOT.x + 70, 70});
  hammer_->setPivot({70, 80});
  hammer_->setTouchable(false);
  hammer_->setVisible(false);

  // Such as: 3 hammers = 1 smash
  const auto cost = add(make<Container>(), {0, LINE});
  const auto count = cost->add(label("black-24", textOf(cost_)));
  cost->add(image("chuizi", {32, 32}), {count->width() + 4, 0});
  const auto words =
      cost->add(label("black-22", "= " + localText("BombEgg.oneTime")), {count->width() + 44, 1});
  cost->setX(std::trunc((SIZE.x - words->x() - words->width()) / 2));
}

Ptr<Container> EggPanel::egg(int picture) {
  const auto made = add(make<Container>(), FOOT);
  const auto shell = made->add(image((type_ == Golden ? "jindan" : "yindan") + textOf(picture)));
  shell->setPosition({-shell->width() / 2, -shell->height()});
  return made;
}

void EggPanel::swing() {
  hammer_->setVisible(true);
  hammer_->setRotation(0.7f);
  tween(*hammer_, {.rotation = -0.6f}, 180ms,
        {.ease = Ease::in, .done = [this] { hammer_->setVisible(false); }});
  whole_->setRotation(0.06f);
  tween(*whole_, {.rotation = 0}, 500ms, {.ease = Ease::bounceInOut});
}

void EggPanel::changeState() {
  whole_->setVisible(false);
  broken_->setVisible(true);
  broken_->setScale(0.8f);
  tween(*broken_, {.scale = 1}, 300ms, {.ease = Ease::backOut});
  EffectManager::playEffect(*this, {FOOT.x, 130}, LIGHT, LIGHT);
  SoundModelLocator::playSound(SoundType::SOUND_COINS);
  Loop::stageClock().after(scope(), 2s, [this] {
    broken_->setVisible(false);
    whole_->setVisible(true);
  });
}
