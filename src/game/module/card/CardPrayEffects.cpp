/*
 * Animates three cards for a prayer: they gather, an effect plays, the upper card turns to its
 * face, a second effect plays, and CHANGED is raised. play starts this chain, and playNext links
 * its steps by a number that stop changes, which cuts a running chain off. A result that comes
 * during a run replaces the one kept, so the listener reads the newest from result() when CHANGED
 * comes.
 */
#include "game/module/card/CardPrayEffects.h"

#include "game/common/managers/EffectManager.h"
#include "game/common/managers/StyleManager.h"
#include "platform/motion/Tween.h"

namespace {

constexpr const char *PRAYER = "prayerEffect", *LIGHT = "prayLightEffect";
constexpr float MIDDLE = CardPrayEffects::SIZE.x / 2, HEIGHT = 146, SCALE = 1.15f, RAISED = 1.25f;
constexpr Point CARD{136, 188};

// The old tweens are stopped first, so that two movements don't pull the same card to different
// places.
void lay(Node& card, Point place, float tilt, float scale) {
  stopTweens(card);
  tween(card, {.x = place.x, .y = place.y, .scale = scale, .rotation = tilt}, 350ms,
        {.ease = Ease::backOut});
}

}  // namespace

void CardPrayEffects::initialize() {
  constexpr float RAYS = 640;
  setClip(Rect{0, 0, SIZE.x, SIZE.y});
  add(image("5100/pray_effect_bg", {RAYS, RAYS}), {MIDDLE - RAYS / 2, (SIZE.y - RAYS) / 2});
  for (auto* card : {&left_, &right_, &upper_}) {
    *card = add(make<Container>(), {MIDDLE, HEIGHT});
    // back_ is set on each round and ends as the back of upper_, the last in the list and the one
    // card that is turned. The image is shifted by half its size so that the card tilts and scales
    // around its middle.
    back_ = (*card)->add(image("5100/card_back", CARD), {-CARD.x / 2, -CARD.y / 2});
  }
  spread();
}

void CardPrayEffects::spread() {
  // With MIDDLE at 305 the side cards lie at x 200 and 410, 14 lower than the upper card.
  constexpr float TILT = 0.2f, STEP = 105, LOWER = HEIGHT + 14;
  showFace(nullptr);
  lay(*left_, {MIDDLE - STEP, LOWER}, -TILT, 1);
  lay(*right_, {MIDDLE + STEP, LOWER}, TILT, 1);
  lay(*upper_, {MIDDLE, HEIGHT}, 0, SCALE);
}

void CardPrayEffects::gather() {
  showFace(nullptr);
  for (const auto& card : {left_, right_}) lay(*card, {MIDDLE, HEIGHT}, 0, 1);
  lay(*upper_, {MIDDLE, HEIGHT}, 0, RAISED);
}

void CardPrayEffects::turn() {
  stopTweens(*upper_);
  // The card narrows to nothing, the face is exchanged while it can't be seen, and the card widens
  // again to the RAISED scale that gather gave it.
  tween(*upper_, {.scaleX = 0}, 150ms, {.ease = Ease::in, .done = [this] {
                                          showFace(next_);
                                          tween(*upper_, {.scaleX = RAISED}, 200ms);
                                        }});
}

// Without one its back.
void CardPrayEffects::showFace(const Ptr<Node>& face) {
  if (face_) face_->removeFromParent();
  face_ = face;
  back_->setVisible(!face);
  if (!face) return;
  upper_->add(face, {-CARD.x / 2, -CARD.y / 2});
  // The face is fitted to the card's width by its view port, or by its content if it has none: one
  // 272 wide gets the scale 136 / 272 = 0.5.
  face->setScale(CARD.x / face->viewPort().value_or(face->content()).width);
}

void CardPrayEffects::play(PrayerResult result, Ptr<Node> face) {
  result_ = std::move(result);
  next_ = std::move(face);
  // While a run goes on, no second one starts. If the card is already turned its face is exchanged
  // at once; otherwise turn will pick up the new next_.
  if (std::exchange(isPlaying_, true)) return face_ ? showFace(next_) : void();
  gather();
  playNext(PRAYER, [this] {
    turn();
    playNext(LIGHT, [this] {
      isPlaying_ = false;
      raise(CHANGED);
    });
  });
}

void CardPrayEffects::playNext(const char* effect, const std::function<void()>& then) {
  EffectManager::playEffect(*this, {MIDDLE, SIZE.y / 2}, effect, effect, 1,
                            [this, play = plays_, then] {
                              if (play == plays_) then();
                            });
}

void CardPrayEffects::cover() {
  if (!isPlaying_) spread();
}

void CardPrayEffects::stop() {
  // Counted up before the effects are stopped, so that their callbacks find another number even if
  // the stopping itself calls them.
  ++plays_;
  isPlaying_ = false;
  for (const char* effect : {PRAYER, LIGHT}) EffectManager::stopEffect(effect, effect);
  spread();
}
