/*
 * Draws the small parts that show a weapon's state: its stars, the steps towards its next level
 * and the socket for its gem. They hold no weapon data and change only by toggling or refilling
 * the pictures made in initialize.
 */
#include "game/module/weapon/WeaponParts.h"

#include "framework/model/Data.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/resource/ResourcePath.h"
#include "game/component/common/Capital.h"

std::string propertyOf(const WeaponInfoData& weapon) {
  return localText("WeaponWindow.weaponEffectProperty" + textOf(weapon.effectPropertyType));
}

void WeaponStarModule::initialize() {
  constexpr float STAR = 18;
  ground_ = add(image("1600/ws_starBg", {6 * STAR, 22}));
  stars_ = add(make<Star>("1600/ws_star", STAR), {0, 2});
}

void WeaponStarModule::setData(const WeaponInfoData* weapon) {
  constexpr int MOST = 6;
  // Null counts as no stars, which hides the ground as well. More than six are cut to six, the
  // number for which the ground is wide enough.
  const int stars = weapon ? Data::parse(weapon->extraInfo).integer("starNum") : 0;
  ground_->setVisible(stars != 0);
  stars_->setStar(std::min(stars, MOST));
}

void WeaponStep::initialize() {
  constexpr float STEP = 33;
  for (int i = 0; i < STEPS; ++i) {
    const Point place{STEP * static_cast<float>(i), 0};
    empty_[i] = add(image("1600/bq_jindu_back"), place);
    filled_[i] = add(image("1600/bq_jindu_fill"), place);
  }
  setData(0);
}

void WeaponStep::setData(int steps) {
  // Both pictures share a place and one of them shows: 3 steps fill places 0 to 2 and leave 3 to 9
  // empty.
  for (int i = 0; i < STEPS; ++i) {
    filled_[i]->setVisible(i < steps);
    empty_[i]->setVisible(i >= steps);
  }
}

void WeaponGemButton::initialize() {
  constexpr float SOCKET = 78, GEM = 70;
  open_ = add(image("1600/bq_unlock", {SOCKET, SOCKET}));
  locked_ = add(image("1600/bq_lock", {SOCKET, SOCKET}));
  gem_ = add(make<GIcon>(Point{GEM, GEM}), {(SOCKET - GEM) / 2, (SOCKET - GEM) / 2});
  setEnabled(false);
}

void WeaponGemButton::setEnabled(bool enabled) {
  open_->setVisible(enabled);
  locked_->setVisible(!enabled);
  // Shows the gem even if it has no picture, so setSource has to be called after this to hide an
  // empty one.
  gem_->setVisible(enabled);
}

void WeaponGemButton::setSource(const std::string& icon) {
  gem_->setSource(icon.empty() ? "" : ResourcePath::getItemImage(icon));
  gem_->setVisible(!icon.empty());
}
