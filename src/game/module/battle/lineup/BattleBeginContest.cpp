#include "game/module/battle/lineup/BattleBeginContest.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/BattleTypeManager.h"
#include "game/common/managers/EffectManager.h"
#include "game/common/managers/Escape.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/TimerManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/BattleModelLocator.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/model/SupremeModelLocator.h"
#include "game/component/common/Countdown.h"
#include "game/constant/ClockType.h"
#include "game/constant/WindowType.h"
#include "game/net/protocol/Crossarenaclient.h"

namespace {

constexpr double CLOSING = 30000;  // milliseconds
constexpr Point INFORM{792, 8}, SAVE{792, 98};
constexpr const char* EFFECT = "CrossArenaBattleInfoEffect";

BattleModelLocator& battle() { return BattleModelLocator::getInstance(); }
SupremeModelLocator& supreme() { return SupremeModelLocator::instance(); }

List<UserHeroData> herosOf(const List<Long>& ids) {
  List<UserHeroData> heros;
  for (const Long& id : ids) {
    if (const auto hero = PlayerModelLocator::instance().getUserHeroDataByHeroUUID(id))
      heros.push_back(hero);
  }
  return heros;
}

}  // namespace

void BattleBeginContest::initComponents() {
  makeHeader();
  wait_ = titleBar->add(make<Container>(), {640, 8});
  caption_ = wait_->add(
      label("black-22", localText("CrossAreana.beginBattle"), {.color = ColorUtil::YELLOW}));
  time_ = wait_->add(countdown("black-24"), {0, 30});
  wait_->setVisible(false);
  addButton(Row::Own, "informationbtn", INFORM, [this] { inform(); });
  save_ = addButton(Row::Own, "formationbtn", SAVE, [this] { save(); });
}

void BattleBeginContest::onOpen() {
  BattleBeginBase::onOpen();
  EffectManager::playEffect(*attackGroup, INFORM + Point{32, 32}, EFFECT, EFFECT,
                            EffectManager::FOR_EVER);
}

// Another window may share the clock, which runs on.
void BattleBeginContest::onClose() {
  watching_.end();
  clock_.reset();
  wait_->setVisible(false);
  EffectManager::stopEffect(EFFECT, EFFECT);
}

void BattleBeginContest::begin(const ClockID& clock, int seconds) {
  watching_.end();
  wait_->setVisible(seconds > 0);
  if (seconds <= 0) return clock_.reset();
  clock_ = TimerManager::addClock(clock, seconds);
  time_->setClock(clock);
  clock_->registCallBack(
      watching_, [this] { timeIsUp(); },
      [this](double) {
        if (isClosing() && canMove()) setCanMove(false);
      });
}

void BattleBeginContest::setOwn(bool isOwn) {
  caption_->setText(localText(isOwn ? "CrossAreana.beginBattle" : "Supreme.untilResult"));
  save_->setVisible(isOwn);
}

bool BattleBeginContest::isClosing() const { return clock_ && clock_->leftTime() < CLOSING; }

void BattleBeginContest::save() {
  if (isClosing()) return TipManager::bubble(localText("CrossAreana.noChange"));
  const auto heros = chosen();
  if (heros.empty()) return tellNobody();
  send(heros);
}

void BattleBeginCrossArena::initComponents() {
  BattleBeginContest::initComponents();
  escapePresses(*addButton(Row::Opponent, "zdb_button_3", {1, 120}, [this] { leave(); }));
  addButton(Row::Opponent, "zdb_button_4", {20, 20},
            [] { CrossarenaclientCGMessage::CG_CROSS_ARENA_ROUND_RANK(); });
}

void BattleBeginCrossArena::setData() {
  constexpr int GRACE = 3;
  BattleBeginContest::setData();
  showHeader("Battle.arenaAttack", "Battle.arenaDefense");
  if (!battle().crossArenaHeros) return;
  fillHeros(herosOf(*battle().crossArenaHeros));
  setCanMove(true);
  begin(ClockType::CLOCK_CROSSARENA_BEGIN, battle().leftTime + GRACE);
}

void BattleBeginCrossArena::inform() { CrossarenaclientCGMessage::CG_CONTEST_INFO(); }
bool BattleBeginCrossArena::send(const List<Long>& heros) {
  return CrossarenaclientCGMessage::CG_SAVE_FORMATION(heros);
}

void BattleBeginCrossArena::timeIsUp() {
  CrossarenaclientCGMessage::CG_CROSS_ARENA(0);
  WindowManager::hideWindow(WindowType::WINDOW_CROSSARENA_INFORMATION);
  hide();
}

void BattleBeginCrossArena::leave() {
  TimerManager::removeClock(ClockType::CLOCK_CROSSARENA_BEGIN);
  WindowManager::hideWindow(WindowType::WINDOW_CROSSARENA_INFORMATION);
  BattleTypeManager::battleBegionCancleClick();
  hide();
}

void BattleBeginSupreme::initComponents() {
  BattleBeginContest::initComponents();
  red_ = attackGroup->add(image("5/supreme_red_won"), {4, 60});
  blue_ = defanceGroup->add(image("5/supreme_blue_won"), {838, 60});
  escapePresses(*addButton(Row::Opponent, "schedule_table", {4, 20}, [this] {
    BattleTypeManager::battleReturn();
    hide();
  }));
}

void BattleBeginSupreme::setData() {
  BattleBeginContest::setData();
  const bool isOwn = supreme().formationIsSelf;
  setOwn(isOwn);
  red_->setVisible(!isOwn);
  blue_->setVisible(!isOwn);
  if (isOwn) {
    showHeader("Battle.arenaAttack", "Battle.arenaDefense");
    const auto heros = herosOf(supreme().formationHeros);
    if (!heros.empty()) fillHeros(heros);
    setCanMove(!heros.empty());
  } else {
    showHeader("Battle.arenaInitiativeRed", "Battle.arenaInitiativeBlue");
    fillHeros({});
    fillOpponents(Row::Own, supreme().formationTop);
    setCanMove(false);
  }
  begin(ClockType::CLOCK_CROSSSUPREME_BATTLEBEGIN, battle().leftTime);
}

void BattleBeginSupreme::inform() {
  CrosssupremeclientCGMessage::CG_CROSS_SUPREME_CONTEST_INFO(supreme().formationId);
}
bool BattleBeginSupreme::send(const List<Long>& heros) {
  return CrosssupremeclientCGMessage::CG_SAVE_CROSS_SUPREME_FORMATION(heros);
}

void BattleBeginSupreme::timeIsUp() {
  hide();
  SupremeModelLocator::clearSupremeWindows();
  SupremeModelLocator::enterPortal(supreme().formationId);
}
