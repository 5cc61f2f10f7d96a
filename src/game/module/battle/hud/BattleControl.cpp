/*
 * Lets the player pick a tactic or skill for his hero before a countdown ends. GC_START_TIMER
 * leads to start, which sets one of two timers: the player's own or somebody else's. The first
 * brings up the buttons and a tick every half second, and showTime then updates the labels, points
 * beginners at the advised button and may choose automatically. While a fight is being played the
 * chooser stays wanted but hidden. choose sends the tactic and ends the choice; stop also ends the
 * tick and hides everything.
 */
#include "game/module/battle/hud/BattleControl.h"

#include "framework/bus/NResponder.h"
#include "framework/logger/Log.h"
#include "game/common/managers/BattleManager.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/managers/WorldMessageManager.h"
#include "game/common/model/BattleModelLocator.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/model/UIModelLocator.h"
#include "game/common/resource/ResourcePath.h"
#include "game/component/core/StyleWather.h"
#include "game/component/tutorial/TutorialModal.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/BattleType.h"
#include "game/constant/UINameType.h"
#include "platform/core/Loop.h"
#include "platform/data/Text.h"
#include "platform/display/Mask.h"
#include "platform/display/Stage.h"

namespace {

using namespace BattleType;

constexpr int SHORTEST = 1000;  // what is less isn't worth showing
// Inclusive: level 19 still gets the pointer, level 20 does not.
constexpr int LAST_GUIDED_LEVEL = 19;
constexpr float WIDTH = 400, HEAD = 110;
constexpr Point MIDDLE{WIDTH / 2, 142};
constexpr Color YELLOW = rgb(0xffff00);

struct Words {
  const char *guide, *chosen;
};
constexpr Words SKILL{"Battle.guideSkill", "Battle.autoSkill"};
// In the order of the attack ids, which start at 1: id 2 finds its words at index 1. The buttons
// in tactics_ are ordered the same way, so both must change together.
constexpr Words TACTICS[] = {{"Battle.guideRush", "Battle.autoRush"},
                             {"Battle.guideAttrack", "Battle.autoAttrack"},
                             {"Battle.guideDefance", "Battle.autoDefance"}};

BattleModelLocator& battle() { return BattleModelLocator::getInstance(); }

// The action type is asked first, since a skill's attack id says nothing about the three tactics.
// An id out of their range gets the general text, which also keeps the index within the table.
const char* chosenText(const HeroSoldierData& troop) {
  if (troop.actionType == ACTION_TYPE_FUNCTION) return SKILL.chosen;
  const bool isKnown =
      troop.attackId >= ACTION_SKILL_RUSH && troop.attackId <= ACTION_SKILL_DEFANCE;
  return isKnown ? TACTICS[troop.attackId - 1].chosen : "Battle.autoSelect";
}

}  // namespace

// Raised to 0 when the end has passed, so callers needn't deal with negative times.
int BattleControl::Timer::left() const {
  const auto left =
      std::chrono::duration_cast<std::chrono::milliseconds>(end - Loop::clock().now());
  return std::max(static_cast<int>(left.count()), 0);
}

// Seconds are rounded down: 4700 milliseconds show as 4, and 900 as 0. Once the time is up nothing
// is changed here; hiding the strip is left to stop.
void BattleControl::Timer::show() const {
  if (left() <= 0) return;
  label->setText(words + textOf(left() / 1000) + " " + localText("AreaCity.areaCitySce"));
  label->parent()->setVisible(true);
}

void BattleControl::Timer::stop() {
  end = {};
  // The parent is the strip that initialize made for the label, so the backing goes with the
  // words.
  label->parent()->setVisible(false);
}

void BattleControl::initialize() {
  buttons_ = add(make<Container>());
  buttons_->add(image("zd-jt", {280, 280}), MIDDLE - Point{140, 140})->setTouchable(false);
  tactics_[0] = tactic(ACTION_SKILL_RUSH, MIDDLE + Point{0, -98});
  tactics_[1] = tactic(ACTION_SKILL_ATTRACK, MIDDLE + Point{94, 52});
  tactics_[2] = tactic(ACTION_SKILL_DEFANCE, MIDDLE + Point{-94, 52});

  skill_ = make<GButton>();
  const auto face = make<Container>();
  head_ = face->add(make<GIcon>(Point{HEAD, HEAD}), {3, 3});
  // The face is cut to a circle: centre 55, 55 and radius 51, which keeps it 4 inside the edge of
  // its square.
  head_->setMask(joined({}, {{{HEAD / 2, HEAD / 2}, HEAD / 2 - 4}}));
  face->add(image("zd-jn", {HEAD + 6, HEAD + 6}));
  skill_->setSkin(Button::State::Up, face);
  buttons_->add(skill_, MIDDLE - Point{HEAD / 2 + 3, HEAD / 2 + 3});
  skill_->on(TRIGGERED, this, [this] { choose(BattleTactic::SKILL); });

  // Returns the label, not the strip. Timer reaches the strip as the label's parent, so a label
  // must not be moved elsewhere.
  const auto line = [](Container& in, const char* style, float y) {
    const auto strip = in.add(make<Container>(), {0, y});
    strip->setTouchable(false);
    strip->add(image("gz_heidi", {WIDTH, 28}));
    return strip->add(
        label(style, "", {.color = YELLOW, .align = Align::Center, .maxWidth = WIDTH}));
  };
  // The own line lies among the buttons and vanishes with them. The other lies outside, so it can
  // stay after the player has chosen.
  own_.label = line(*buttons_, "black-bf-20", 244);
  other_.label = line(*this, "black-20", 274);
  confused_ = add(image("zd-hl"), MIDDLE - Point{48, 48});

  NResponder::add(ApplicationCMD::GC_START_TIMER, this, &BattleControl::start);
  NResponder::add(ApplicationCMD::GC_ENTER_BATTLEFIELD, this, [this] { stop(); });
  NResponder::add(ApplicationCMD::GC_BATTLE_RESULT, this, [this] { stop(); });
  NResponder::add(ApplicationCMD::ON_WINDOW_OPEN, this, [this](int) { hidePointer(); });
  NResponder::add(ApplicationCMD::BATTLE_RESET_CONTROL_SHOW, this, &BattleControl::tellChoice);
  // After a fight has been shown, the chooser may appear if the battle goes on; otherwise it's
  // cleared away.
  NResponder::add(ApplicationCMD::BATTLE_END_SHOW, this,
                  [this] { battle().isBattling ? showTime() : stop(); });
  // From here on the handler for new countdowns is in place; those gathered earlier are taken by
  // initSkillFlags.
  battle().battleControlInited = true;
  stop();
}

// The place is given by the middle, as the tactics stand in a ring round the skill, and is turned
// into the upper left corner by half the button's size.
Ptr<GButton> BattleControl::tactic(int attackId, Point middle) {
  const auto made = buttons_->add(StyleManager::createButton("zd-gsb-" + textOf(1000 + attackId)));
  made->setPosition(middle - Point{made->width() / 2, made->height() / 2});
  made->on(TRIGGERED, this, [this, attackId] { choose(BattleTactic::of(attackId)); });
  return made;
}

void BattleControl::initSkillFlags() {
  // The list is emptied before the loop, so no countdown is taken twice. Each is started with what
  // is left of it now, not with its full length.
  for (const auto& timer : std::exchange(battle().startTimerArr, {}))
    start(timer.uuid, timer.left());
}

// A hero found among the player's own sets the own timer and becomes the one to choose for; any
// other hero sets the other timer.
void BattleControl::start(const Long& heroUUID, int milliseconds) {
  if (!battle().queue.isOpen()) return;
  const bool isMine = PlayerModelLocator::instance().getUserHeroDataByHeroUUID(heroUUID) != nullptr;
  Timer& timer = isMine ? own_ : other_;
  timer.end = Loop::clock().now() + std::chrono::milliseconds(milliseconds);
  if (isMine) {
    own_.words = localText("Battle.chooseBattleType");
    hero_ = heroUUID;
    buttons_->setVisible(true);
    showTactics();
    // The flag keeps a second countdown from adding a second tick. Only an own countdown starts
    // the tick, which then serves both timers.
    if (!std::exchange(isTicking_, true))
      Loop::clock().every(ticking_, 500ms, [this](int) { showTime(); });
  } else {
    const auto hero = BattleManager::getHeroInWaitList(heroUUID);
    other_.words =
        hero ? hero->name + " (" + hero->heroName + ")" + localText("Battle.otherChooseBattleType")
             : "";
  }
  // Both must be short to stop: 800 milliseconds for the own hero and 0 for the other end it, but
  // 800 and 5000 go on.
  if (own_.left() < SHORTEST && other_.left() < SHORTEST) return stop();
  want(!battle().battlePlaying());
}

// The pictures depend on the hero, so they are set again for each own countdown.
void BattleControl::showTactics() {
  for (int attackId = ACTION_SKILL_RUSH; attackId <= ACTION_SKILL_DEFANCE; ++attackId) {
    const std::string picture = "5/zd-gsb-" + textOf(BattleTactic::iconOf(attackId, hero_));
    StyleWather::styleButton(*tactics_[attackId - 1], &StyleManager::findTexture, picture);
  }
  const bool hasSkill = BattleTactic::hasSkill(hero_);
  skill_->setVisible(hasSkill);
  if (!hasSkill) return;
  const auto hero = BattleManager::getHeroInWaitList(hero_);
  head_->setSource(ResourcePath::getHeroHeadImage(hero->heroHairIcon));
}

void BattleControl::want(bool isWanted) {
  const bool chooses = buttons_->visible();
  // Told only on the change from unwanted to wanted, and only when there are buttons that need the
  // room.
  if (isWanted && !isWanted_ && chooses)
    NResponder::dispatch(ApplicationCMD::BATTLE_HIDE_SOLDIER_LIST);
  isWanted_ = isWanted;
  setVisible(isTicking_ && isWanted);
  // Remembered only when the buttons are wanted on view, so that tellChoice can later report what
  // was picked for a hero whose player didn't choose.
  if (isWanted && chooses) unchosen_ = hero_;
}

void BattleControl::showTime() {
  if (own_.left() <= 0 && other_.left() <= 0) return stop();
  // The chooser waited for the fight on view to end; this tick is the first to notice that it has.
  if (!battle().battlePlaying() && !visible()) want(true);
  confused_->setVisible(battle().isMineConfused());
  own_.show();
  other_.show();
  // When the choice is made, only the other player's countdown is left to show.
  if (!buttons_->visible() || !visible()) return;
  point();
  chooseByItself();
}

void BattleControl::chooseByItself() {
  // While an advisor speaks the choice is merely put off: the next tick asks again.
  if (!battle().isAutoBattle || isAdvised_()) return;
  const std::string chooses = "自动选择战法";
  Log::fatal(this, chooses);
  const BattleTactic tactic = BattleTactic::automatic(hero_, randomPart());
  const bool isSkill = tactic == BattleTactic::SKILL;
  choose(tactic);
  // After a tactic all is closed. After a skill only the choice has ended, so the other countdown
  // may still run.
  if (!isSkill) stop();
  Log::fatal(this, chooses + textOf(isSkill ? 0 : tactic.attackId));
}

void BattleControl::choose(const BattleTactic& tactic) {
  // The choice is the player's own or the automatic one, so tellChoice has nothing to report for
  // this hero.
  unchosen_ = {};
  WorldMessageManager::CG_CHOOSE_BATTLE(hero_, tactic.actionType, tactic.attackId);
  endChoice();
}

// Ends the own part only. The tick goes on while the other timer has time left, and showTime stops
// it after that.
void BattleControl::endChoice() {
  confused_->setVisible(false);
  buttons_->setVisible(false);
  own_.stop();
  hidePointer();
}

void BattleControl::stop() {
  isWanted_ = isTicking_ = false;
  ticking_.end();
  setVisible(false);
  endChoice();
  other_.stop();
}

void BattleControl::point() {
  if (PlayerModelLocator::instance().level > LAST_GUIDED_LEVEL || !isOnStage()) return;
  const auto tactic = BattleTactic::advice(hero_);
  if (!tactic) return;
  if (isReading_()) return hidePointer();
  const bool isSkill = *tactic == BattleTactic::SKILL;
  const auto& target = isSkill ? skill_ : tactics_[tactic->attackId - 1];
  const Rect area = target->bounds(nullptr);
  // Tests the middle of the button: one at x 100 and 60 wide is tried at 130. If the topmost thing
  // there isn't part of the button, a pointer would lead to something else.
  const auto topmost = Stage::root().hit({area.x + area.width / 2, area.y + area.height / 2});
  if (!topmost || !topmost->isInside(*target)) return hidePointer();  // something covers it
  auto& tutorial = TutorialModal::instance();
  const auto advisor = UIModelLocator::getUI(UINameType::BUTTON_AUTOBATTLE);
  const bool isQuest = advisor && tutorial.isPointingInto(*advisor);
  // This runs on every tick, so a pointer that is already right is left alone, and so is one on
  // the automatic battle.
  if (isQuest || tutorial.isPointingInto(*target)) return;
  const Words& words = isSkill ? SKILL : TACTICS[tactic->attackId - 1];
  const Point above{0, isSkill ? -36.f : 0.f};  // what lies left of it is pressed, too
  tutorial.pointTarget(
      target, {.tip = localText(words.guide), .direction = Pointer::Left, .offset = above});
}

// Somebody else's pointer stays, such as that of the dialogue after a lost battle.
void BattleControl::hidePointer() {
  auto& tutorial = TutorialModal::instance();
  if (tutorial.isPointingInto(*this)) tutorial.hide();
}

void BattleControl::tellChoice() {
  // Cleared as it is read, so a choice is told at most once, even if no troop matches below.
  const Long hero = std::exchange(unchosen_, {});
  if (hero.isEmpty()) return;
  // The player may stand on either side, so both are searched for his hero.
  for (const auto* side : {&battle().attackers, &battle().defenders}) {
    const auto& troop = side->skillSoldier;
    if (troop && troop->heroUUID == hero)
      return TipManager::bubble(localText(chosenText(*troop)),
                                std::static_pointer_cast<Node>(shared_from_this()));
  }
}
