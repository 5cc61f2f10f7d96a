/*
 * Draws one seat: the hero's head, an upright health bar, a sign for the state, and the name.
 * Taking a seat binds it to the hero's health and state, so it redraws itself until another hero
 * comes or the seat is emptied. The gain from a feast fades in over the head and out again on its
 * own.
 */
#include "game/module/rewards/DinnerItem.h"

#include <numbers>

#include "game/common/ColorUtil.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/model/UserHeroData.h"
#include "game/common/resource/ResourcePath.h"
#include "game/component/GProgressBar.h"
#include "game/constant/BattleType.h"
#include "platform/motion/Tween.h"

namespace {

constexpr float WIDTH = 160, HEAD = 92;

// The state is a set of bits, and the order of this list decides: a hero both moving and in battle
// counts as moving. With none of them set the result is 0. The value is also the ending of the
// texture's name.
int stateOf(const UserHeroData& hero) {
  using namespace BattleType;
  for (const int state : {SOLDIER_STATE_MOVE, SOLDIER_STATE_BATTLE, SOLDIER_STATE_BLOC,
                          SOLDIER_STATE_IDLE, SOLDIER_STATE_RECRUIT}) {
    if (hero.heroState() & state) return state;
  }
  return 0;
}

}  // namespace

void DinnerItem::initialize() {
  // Bar and sign stand at the outer edge of the seat: 4 at the left, or 160 - 26 = 134 at the
  // right.
  const float edge = side_ == Side::Left ? 4 : WIDTH - 26;
  add(image("itemIcon_bg", {HEAD, HEAD}), {(WIDTH - HEAD) / 2, 36});
  head_ = add(make<GIcon>(Point{HEAD - 10, HEAD - 10}), {(WIDTH - HEAD) / 2 + 5, 41});
  hp_ = add(StyleManager::createComponentByStyle<GProgressBar>(
                StyleManager::STYLE_PROGRESSBAR_NORMAL, {HEAD, 16}),
            {edge + 3, 36 + HEAD});
  // The quarter turn makes the 92 wide bar stand upright. It is placed at the lower edge of the
  // head's frame because it rises from there.
  hp_->setRotation(-std::numbers::pi_v<float> / 2);
  state_ = add(image("1100/dinner_hero_0"), {edge - 4, 0});
  add(image("1100/dinner_hp_bg", {WIDTH, 30}), {0, 38 + HEAD});
  name_ = add(
      label("black-20", "", {.color = ColorUtil::WHITE, .align = Align::Center, .maxWidth = WIDTH}),
      {0, 40 + HEAD});
  gain_ = add(make<Container>(), {0, 62});
  gain_->add(image("1100/dinner_hp_bg", {WIDTH, 44}));
  gained_ = gain_->add(
      label("artNumber-60", "", {.align = Align::Center, .maxWidth = WIDTH, .size = 32}), {0, 4});
  gain_->setVisible(false);
  setVisible(false);
}

void DinnerItem::setHero(Ptr<UserHeroData> hero) {
  setVisible(hero != nullptr);
  // The same hero keeps its bindings, so seating everyone again is cheap.
  if (hero == hero_) return;
  // The old bindings must end before hero_ changes: their callback reads hero_, which may be null
  // from here on.
  bound_.end();
  hero_ = std::move(hero);
  if (!hero_) return;
  name_->setText(hero_->name);
  head_->setSource(ResourcePath::getHeroHeadImage(hero_->headIconID));
  const auto changed = [this] { showHero(); };
  hero_->bind(&UserHeroData::hpMax, bound_, changed);
  // Health and state are kept for each world, so both are watched and a change in either redraws
  // the seat.
  for (const WorldType world : {WorldType::Home, WorldType::Cross}) {
    hero_->in(world).bind(&HeroPlace::hp, bound_, changed);
    hero_->in(world).bind(&HeroPlace::heroState, bound_, changed);
  }
}

void DinnerItem::showHero() {
  // The factor 1. makes the division a fraction: 30 of 120 gives 0.25. A maximum of 0 shows an
  // empty bar.
  hp_->setValue(hero_->hpMax > 0 ? 1. * hero_->hp() / hero_->hpMax : 0);
  state_->setTexture(StyleManager::texture("1100/dinner_hero_" + textOf(stateOf(*hero_))));
}

// Visible for 2 seconds: 250 ms fading in, 1250 ms standing, 500 ms fading out. The second tween
// starts from the end of the first, and the strip is hidden last.
void DinnerItem::showGain(int hp) {
  gained_->setText("+" + textOf(hp));
  gain_->setVisible(true);
  gain_->setAlpha(0);
  tween(*gain_, {.alpha = 1}, 250ms, {.ease = Ease::backIn, .done = [this] {
                                        tween(*gain_, {.alpha = 0}, 500ms,
                                              {.delay = 1250ms,
                                               .ease = Ease::backOut,
                                               .done = [this] { gain_->setVisible(false); }});
                                      }});
}
