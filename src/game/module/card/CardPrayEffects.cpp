#include "game/module/card/CardPrayEffects.h"

#include "game/common/managers/EffectManager.h"
#include "game/common/managers/StyleManager.h"

namespace {

constexpr const char *PRAYER = "prayerEffect", *LIGHT = "prayLightEffect";
constexpr float MIDDLE = CardPrayEffects::SIZE.x / 2;

}  // namespace

void CardPrayEffects::initialize() {
  constexpr float RAYS = 640, TILT = 0.2f, STEP = 105;
  constexpr Point CARD{136, 188};
  setClip(Rect{0, 0, SIZE.x, SIZE.y});
  add(image("5100/pray_effect_bg", {RAYS, RAYS}), {MIDDLE - RAYS / 2, (SIZE.y - RAYS) / 2});
  for (const int side : {-1, 1, 0}) {  // the best one lies on top
    const auto way = static_cast<float>(side);
    const auto card = add(make<Container>(), {MIDDLE + STEP * way, side == 0 ? 146.f : 160.f});
    card->add(image(side == 0  ? "5100/card_bg_6"
                    : side < 0 ? "5100/card_bg_4"
                               : "5100/card_bg_5",
                    CARD),
              {-CARD.x / 2, -CARD.y / 2});
    card->add(image("5100/icon_skill", {64, 64}), {-32, -32});
    card->setRotation(TILT * way);
    if (side == 0) card->setScale(1.15f);
  }
}

void CardPrayEffects::play(PrayerResult result) {
  result_ = std::move(result);
  if (std::exchange(isPlaying_, true)) return;
  playNext(PRAYER, [this] {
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

void CardPrayEffects::stop() {
  ++plays_;
  isPlaying_ = false;
  for (const char* effect : {PRAYER, LIGHT}) EffectManager::stopEffect(effect, effect);
}
