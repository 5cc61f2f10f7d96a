#include "game/module/battle/lineup/BattleBeginNormal.h"

#include "framework/util/StringUtil.h"
#include "game/common/managers/BattleTypeManager.h"
#include "game/common/managers/Escape.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/ScreenManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/BattleModelLocator.h"
#include "game/common/openings/Battle.h"
#include "game/component/GButton.h"
#include "game/component/common/Answer.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/WindowType.h"
#include "game/net/protocol/Herostar.h"

namespace {

BattleModelLocator& battle() { return BattleModelLocator::getInstance(); }

}  // namespace

void BattleBeginNormal::initComponents() {
  fight_ = addButton(Row::Own, "zdb_button_1", {790, 45}, [this] { fight(); });
  escapePresses(*addButton(Row::Opponent, "zdb_button_2", {20, 40}, [this] { cancel(); }));
}

void BattleBeginNormal::setData() {
  BattleBeginBase::setData();
  fillHeros(LineUp::ownHeros());
}

void BattleBeginNormal::fight() {
  const auto heros = chosen();
  if (battle().npcs.empty() || heros.empty()) return tellNobody();
  awaitAnswer(*fight_,
              BattleCGMessage::CG_START_BATTLE(battle().battleID, battle().battleType, heros),
              ApplicationCMD::GC_ENTER_BATTLEFIELD);
}

void BattleBeginNormal::cancel() {
  BattleTypeManager::battleBegionCancleClick();
  hide();
}

void BattleBeginTower::setData() {
  BattleBeginNormal::setData();
  titleLabel->setText(StringUtil::substitute(localText("Tower.lblWarTowerInfo"),
                                             battle().towerFloor, battle().towerBarrier));
}

void BattleBeginTower::cancel() {
  BattleTypeManager::battleBegionCancleClick();
  HerostarCGMessage::CG_TOUGHEN();  // its answer opens the tower again
  hide();
}

void BattleBeginArena::initComponents() {
  BattleBeginNormal::initComponents();
  makeHeader();
}

void BattleBeginArena::setData() {
  BattleBeginNormal::setData();
  showHeader("Battle.arenaAttack", "Battle.arenaDefense");
  fight_->setEnabled(!battle().isSeeRank);
}

void BattleBeginArena::fight() {
  awaitAnswer(*fight_,
              BattleCGMessage::CG_START_BATTLE(battle().battleID, battle().battleType, chosen()),
              ApplicationCMD::GC_ENTER_BATTLEFIELD);
}

// Who has looked at a ranked player goes back to the ranks.
void BattleBeginArena::cancel() {
  constexpr int HEAVEN = 2;
  const bool isSeeRank = battle().isSeeRank;
  BattleTypeManager::battleBegionCancleClick();
  if (ScreenManager::hasScene(ScreenType::ARENA_SCREEN))
    ScreenManager::setCurrentScreen(ScreenType::ARENA_SCREEN);
  hide();
  if (isSeeRank) WindowManager::showWindow(WindowType::WINDOW_TOPMEMBER, TopMemberOpening{HEAVEN});
}
