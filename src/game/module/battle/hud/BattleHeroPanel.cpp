/*
 * Shows the hero now fighting on one side: face, country, name, level, strength and buffs.
 * showHero takes him from the side's model and fills in everything, while showStrength and
 * showBuffs can be called again for the same hero. Buffs may come later than the hero, so their
 * owner is remembered apart from him. drawing them also sets the side's isWorse flag. forget
 * clears both, and until the next showHero the other calls do nothing.
 */
#include "game/module/battle/hud/BattleHeroPanel.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/WorldMessageManager.h"
#include "game/common/model/BattleModelLocator.h"
#include "game/common/resource/ResourcePath.h"
#include "game/component/core/StyleWather.h"
#include "game/constant/BattleType.h"
#include "platform/display/Touch.h"

namespace {

using namespace BattleType;

constexpr float HEAD = 80, BAR = 180, ICON = 34, ICON_STEP = 35, STRIP = 199, MARK = 56;
constexpr int WORSE = 6;

BattleSide& side(int location) { return BattleModelLocator::getInstance().side(location); }

}  // namespace

// The defenders' panel is the attackers' one, seen in a mirror.
template <typename Kind>
Ptr<Kind> BattleHeroPanel::put(const Ptr<Kind>& part, Point place, float width) {
  // The mirrored place needs the part's width: the head, 80 wide at 10, goes to WIDTH - 90 and so
  // ends 10 before the right edge.
  if (location_ == LOCATION_DEFANCE) place.x = WIDTH - place.x - width;
  return add(part, place);
}

void BattleHeroPanel::initialize() {
  const bool isLeft = location_ == LOCATION_ATTRACK;
  put(image("zd-txk-1", {WIDTH + 60, 104}), {-60, 0}, WIDTH + 60)->setTouchable(false);
  put(image("gz-touxiangkuang", {HEAD + 8, HEAD + 8}), {6, 8}, HEAD + 8);
  head_ = put(make<GIcon>(Point{HEAD, HEAD}), {10, 12}, HEAD);
  head_->on(TOUCHED, this, &BattleHeroPanel::askDetails);
  const auto mark = image(isLeft ? "zd-gs-g" : "zd-gs-s");
  // Only shrinks, never enlarges: a mark 112 wide is halved to 56, one of 40 keeps its size. The
  // scaled width then centres it under the face.
  const float scale = std::min(1.f, MARK / mark->width()), width = mark->width() * scale;
  mark->setScale(scale);
  mark->setTouchable(false);
  put(mark, {10 + (HEAD - width) / 2, 103 - mark->height() * scale}, width);

  country_ = put(make<Picture>(), {102, 8}, 40);
  name_ = put(label("black-22", "",
                    {.color = ColorUtil::WHITE,
                     .align = isLeft ? Align::Left : Align::Right,
                     .maxWidth = 190}),
              {146, 12}, 190);
  name_->setShrinks(true);
  strength_ = put(make<GProgressBar>(), {106, 48}, BAR);
  StyleWather::styleProgressBar(*strength_, &StyleManager::findTexture, "zd-jdt", {7, 5, 71, 2},
                                {BAR, 13});
  // A negative scale draws the bar to the left of its x, so x is first moved to the bar's right
  // end. It then covers the same place, but fills from the other side.
  if (!isLeft) {
    strength_->setX(strength_->x() + BAR);
    strength_->setScaleX(-1);
  }
  level_ =
      put(label("black-20", "", {.align = isLeft ? Align::Left : Align::Right, .maxWidth = 56}),
          {290, 40}, 56);
  buffs_ = put(make<Container>(), {106, 66}, STRIP);
  buffs_->on(TOUCHED, this, &BattleHeroPanel::askDetails);
}

void BattleHeroPanel::showHero() {
  const auto& hero = side(location_).currentHero;
  // A hero who is already on view isn't drawn again.
  if (!hero || shows(hero->heroUUID)) return;
  // Set before the rest, because showStrength and showBuffs read it.
  hero_ = hero;
  const bool isCopy = hero->roleType == HERO_TYPE_PHANTOM;
  name_->setText(hero->heroName + (isCopy ? localText("Battle.copySoldier") : "") + " (" +
                 hero->name + ")");
  level_->setText("Lv. " + textOf(hero->level));
  head_->setSource(ResourcePath::getHeroHeadImage(hero->heroHairIcon));
  country_->setTexture(StyleManager::texture(getCountryIcon(hero->country)));
  country_->setSize(40, 40);
  strength_->setRange(0, hero->hpMax);
  showStrength();
  showBuffs();
}

void BattleHeroPanel::showStrength() {
  if (hero_) strength_->setValue(hero_->hp);
}

void BattleHeroPanel::showBuffs() {
  // The owner is noted only when something was drawn. If the tips aren't there yet, the next call
  // tries again; once they are drawn, further calls for this hero do nothing.
  if (hero_ && buffOwner_ != hero_->heroUUID && drawBuffs()) buffOwner_ = hero_->heroUUID;
}

bool BattleHeroPanel::drawBuffs() {
  // Reset before the early return, so a hero without tips doesn't inherit the flag from the one
  // before him.
  side(location_).isWorse = false;
  buffs_->removeAll();
  const auto& all = BattleModelLocator::getInstance().soldierTips;
  const auto found = all.find(hero_->heroUUID);
  if (found == all.end() || found->second.empty()) return false;
  // Attackers' icons run from the left at 0, 35, 70; defenders' from the right at 165, 130, 95.
  float x = location_ == LOCATION_ATTRACK ? 0 : STRIP - ICON;
  for (const auto& tip : found->second) {
    buffs_->add(image("buff_" + textOf(tip->icon), {ICON, 32}), {x, 0});
    x += location_ == LOCATION_ATTRACK ? ICON_STEP : -ICON_STEP;
    if (tip->icon == WORSE) side(location_).isWorse = true;
  }
  return true;
}

void BattleHeroPanel::forget() {
  hero_ = nullptr;
  buffOwner_.reset();
}

void BattleHeroPanel::askDetails(Touch& touch) {
  // Reacts when the finger lifts, and only if the buffs drawn belong to this hero, so no details
  // are asked for while there are none on view.
  if (touch.phase() != Phase::Ended || !hero_ || buffOwner_ != hero_->heroUUID) return;
  WorldMessageManager::CG_HEROBATTLE_DETAILTIPS(location_, hero_->heroUUID);
}
