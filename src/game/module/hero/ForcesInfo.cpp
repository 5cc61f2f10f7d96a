/*
 * Shows the kind and number of a hero's troops and the food that would fill his ranks, with
 * buttons to send him out or dismiss him. setHero() ties the panel to one hero through bound_;
 * from then on changes of his troops, his state or the player's world run into refresh(). That
 * rewrites the numbers and passes the call on to CollectSoldier, which does not follow the hero by
 * itself.
 */
#include "game/module/hero/ForcesInfo.h"

#include "framework/util/NumberFormatter.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/GameFuncModelLocator.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/component/common/Panels.h"
#include "game/constant/HeroType.h"
#include "game/constant/UINameType.h"
#include "game/constant/WindowType.h"
#include "game/module/hero/CollectSoldier.h"

// The title may take 70 percent of the line and the value gets what is left, less a gap of 6. The
// line is 201 - 28 = 173 wide, so a title of 80 leaves 173 - 80 - 6 = 87, and the value begins at
// 14 + 173 - 87 = 100, aligned to the right end.
Ptr<GLabel> ForcesInfo::line(Container& where, const char* key, float y) {
  constexpr float LEFT = 14, WIDTH = SIZE.x - 2 * LEFT;
  const auto title = where.add(label("black-20", localText(key),
                                     {.color = ColorUtil::LABEL_TITLE, .maxWidth = WIDTH * 0.7f}),
                               {LEFT, y});
  title->setShrinks(true);
  const float room = WIDTH - title->width() - 6;
  const auto value = where.add(
      label("black-20", "", {.color = ColorUtil::WHITE, .align = Align::Right, .maxWidth = room}),
      {LEFT + WIDTH - room, y});
  value->setShrinks(true);
  return value;
}

void ForcesInfo::initialize() {
  constexpr float BUTTON = 24.5f;
  add(image("windowBox2", SIZE));
  heading(*this, "HeroWindow.heroSoldierAttribute", {6, 10}, SIZE.x - 12);
  kind_ = line(*this, "HeroWindow.heroSoldierType", 62);
  troops_ = line(*this, "HeroWindow.heroHP", 96);
  food_ = line(*this, "HeroWindow.heroCostFood", 130);
  collect_ = add(make<CollectSoldier>(), {0, 164});
  fight_ = add(button(StyleManager::STYLE_BUTTON_GREEN, localText("HeroWindow.btnFighting")),
               {BUTTON, 364});
  // Reads hero_ when pressed and not when connected, so one connection serves each hero in turn.
  // The button is hidden while there is none.
  fight_->on(TRIGGERED, this, [this] {
    WindowManager::showWindow(WindowType::WINDOW_CHUZHAN, hero_, WindowManager::Below::Kept);
  });
  fire_ = add(button(StyleManager::STYLE_BUTTON_YELLOW, localText("HeroWindow.btnLabelFire")),
              {BUTTON, 420});
  fire_->setName(UINameType::BUTTON_GENERAL_FIRE);
  fire_->on(TRIGGERED, this,
            [this] { PlayerModelLocator::instance().fireHero(HeroType::MILITARY, hero_->heroID); });
  // Whether dismissal is enabled follows this binding alone; setHero() decides only whether the
  // button is seen.
  GameFuncModelLocator::instance().bind(&GameFuncModelLocator::fire, fire_.get(),
                                        &GButton::setEnabled);
}

void ForcesInfo::setHero(const Ptr<UserHeroData>& hero) {
  // Has to precede the return for nobody: refresh() reads hero_ unchecked, so no binding may
  // outlive its hero here.
  bound_.end();
  // A record without a positive id counts as nobody, which leaves a plain null test for the rest
  // of the class.
  hero_ = hero && hero->heroID > 0 ? hero : nullptr;
  fight_->setVisible(hero_ && hero_->isWaiting);
  fire_->setVisible(hero_ != nullptr);
  collect_->setHero(hero_);
  if (!hero_) {
    for (const auto& value : {kind_, troops_, food_}) value->setText("");
    return;
  }
  hero_->bind(&UserHeroData::soldierName, bound_,
              [this](const std::string& name) { kind_->setText(name); });
  const auto changed = [this] { refresh(); };
  hero_->bind(&UserHeroData::hpMax, bound_, changed);
  // The hero has troops and a state in each world. Both are bound, and the switch between worlds
  // as well, so the numbers are read again whichever of them changes.
  for (const WorldType world : {WorldType::Home, WorldType::Cross}) {
    hero_->in(world).bind(&HeroPlace::hp, bound_, changed);
    hero_->in(world).bind(&HeroPlace::heroState, bound_, changed);
  }
  PlayerModelLocator::instance().bind(&PlayerModelLocator::inCrossWorld, bound_, changed);
}

void ForcesInfo::refresh() {
  troops_->setText(textOf(hero_->hp()) + "/" + textOf(hero_->hpMax));
  // Rounded up so that the cost is not understated: 120.2 becomes 121. Troops above hpMax would
  // give a negative cost, which is shown as 0.
  food_->setText(
      NumberFormatter::formatRound(std::ceil(std::max(0., CollectSoldier::foodFor(*hero_)))));
  collect_->refresh();
}
