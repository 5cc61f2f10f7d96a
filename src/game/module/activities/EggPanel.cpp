/*
 * Draws one egg with its price in hammers and plays how it is broken. A press swings the hammer at
 * once and sends the request; the broken egg appears only when the owner calls changeState. The
 * whole and the broken egg stand on the same spot and take turns in being visible.
 */
#include "game/module/activities/EggPanel.h"

#include "game/common/managers/EffectManager.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/model/SoundModelLocator.h"
#include "game/component/common/Answer.h"
#include "game/net/protocol/Intention.h"
#include "platform/core/Loop.h"
#include "platform/motion/Tween.h"

namespace {

constexpr Point FOOT{EggPanel::SIZE.x / 2, 262};  // where an egg stands
constexpr const char* LIGHT = "suitEquipSucceed";

}  // namespace

class EggPanel::Shell final : public Button {};  // as it is drawn, also while it is off

void EggPanel::initialize() {
  constexpr float LINE = 292;
  add(image("diwen"), {15, 232});
  const std::string picture = type_ == Golden ? "jindan" : "yindan";
  const auto shell = make<Shell>();
  shell->setSkin(Button::State::Up, image(picture + "1"));
  shell->on(TRIGGERED, this, [this, shell = shell.get()] { smash(*shell); });
  whole_ = egg(shell);
  broken_ = egg(image(picture + "2"));
  broken_->setVisible(false);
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
  // Centres the line by the end of its last part: words at x 64 that are 126 wide make 190, and
  // (250 - 190) / 2 puts the line at 30.
  cost->setX(std::trunc((SIZE.x - words->x() - words->width()) / 2));
}

// The container's origin lies at the foot of the egg: a shell 160 wide and 200 high is put at -80,
// -200. So the egg rocks and grows from where it stands and not from a corner.
Ptr<Container> EggPanel::egg(const Ptr<Node>& shell) {
  const auto made = add(make<Container>(), FOOT);
  made->add(shell, {-shell->width() / 2, -shell->height()});
  return made;
}

void EggPanel::smash(Shell& shell) {
  swing();
  awaitAnswer(shell, IntentionCGMessage::CG_SMASH_EGG(type_), ApplicationCMD::GC_SMASH_EGG);
}

// The start angles are set outright, so each swing begins alike, even if the one before was cut
// short. The hammer is gone after 180 ms, while the egg rocks on until 500 ms.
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
  // The delay is bound to scope() because the callback uses this panel, which its owner may remove
  // within the two seconds.
  Loop::stageClock().after(scope(), 2s, [this] {
    broken_->setVisible(false);
    whole_->setVisible(true);
  });
}
