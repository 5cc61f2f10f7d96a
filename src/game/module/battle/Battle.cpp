#include "game/module/battle/Battle.h"

#include "game/common/managers/BattleManager.h"
#include "game/common/managers/BattleTypeManager.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/ScreenManager.h"
#include "game/common/managers/StageManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/managers/WorldMessageManager.h"
#include "game/common/model/BattleModelLocator.h"
#include "game/common/model/CrossCountryModelLocator.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/resource/ResourcePath.h"
#include "game/component/tutorial/Talker.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/HeroEvents.h"
#include "game/constant/WindowType.h"
#include "game/module/battle/BattleLayer.h"
#include "game/module/battle/hud/BattleControl.h"
#include "game/module/battle/hud/BattleSoliderLayer.h"
#include "game/module/battle/hud/BattleUI.h"
#include "game/module/battle/lineup/BattleBeginContest.h"
#include "game/module/battle/lineup/BattleBeginNormal.h"
#include "game/module/battle/lineup/BattleEnd.h"
#include "game/module/battle/panel/TokenDialogs.h"
#include "game/module/battle/panel/WarPanels.h"
#include "platform/core/Loop.h"

void registBattle() {
  ScreenManager::registScreen<Battle>(ScreenType::BATTLE_SCREEN);
  WindowManager::registWindow<BattleBeginNormal>(WindowType::WINDOW_BATTLE_BEGIN);
  WindowManager::registWindow<BattleBeginNormal>(WindowType::WINDOW_BATTLE_BEGIN_RAID);
  WindowManager::registWindow<BattleBeginTower>(WindowType::WINDOW_BATTLE_BEGIN_TOWER);
  WindowManager::registWindow<BattleBeginArena>(WindowType::WINDOW_BATTLE_BEGIN_ARENA);
  WindowManager::registWindow<BattleBeginCrossArena>(WindowType::WINDOW_CROSSARENA_BEGIN);
  WindowManager::registWindow<BattleBeginSupreme>(WindowType::WINDOW_BATTLE_BEGIN_SUPREME);
  WindowManager::registWindow<BattleEnd>(WindowType::WINDOW_BATTLE_END);
  WindowManager::registWindow<CollectPanel>(WindowType::WINDOW_COLLECT_SOLDIER);
  WindowManager::registWindow<RetreatPanel>(WindowType::WINDOW_RETREAT_BATTLE);
  WindowManager::registWindow<RushPanel>(WindowType::WINDOW_RUSH_BATTLE);
  WindowManager::registWindow<OfficalTokenDialog>(WindowType::WINDOW_OFFICALTOKEN);
  WindowManager::registWindow<BarBarianKingTokenDialog>(WindowType::WINDOW_BARBARIANKINGTOKEN);
  WindowManager::registWindow<PersonalTokenDialog>(WindowType::WINDOW_PERSONTOKEN);
}

namespace {

constexpr Time LONGEST_EMPTINESS = 15s;

BattleModelLocator& battle() { return BattleModelLocator::getInstance(); }

}  // namespace

void Battle::initialize() {
  layer_ = add(make<BattleLayer>());
  hud_ = add(make<BattleUI>());
  control_ = add(make<BattleControl>(
      [this] { return queues_->isOpen() || WindowManager::currentWindow() != ViewNavigator::NONE; },
      [this] { return advisor_->isOpen(); }));
  queues_ = add(make<BattleSoliderLayer>());
  placeControl();
  const auto whileShownOnly = [this](auto react) {
    return [this, react] {
      if (isShown()) react();
    };
  };
  always(ApplicationCMD::GC_BATTLE_INFO, whileShownOnly([this] {
           if (!battle().nextOffer) showRaidInfo();
         }));
  always(ApplicationCMD::BATTLE_NEXT_OFFER, whileShownOnly([this] {
           enterWorld();
           showRaidInfo();
         }));
  always(ApplicationCMD::GC_ENTER_BATTLEFIELD, whileShownOnly([this] { enterBattleField(); }));
  always(ApplicationCMD::BATTLE_RETURN, whileShownOnly([this] { battleReturn(); }));
  advisor_ = make<Talker>();
  always(ApplicationCMD::GC_DIALOGUE_LIST, [this](const List<DialogueStepInfoData>& turns) {
    if (isShown() && battle().queue.isOpen()) advisor_->play(turns);
  });
  // The server has waited long enough for her words.
  always(ApplicationCMD::BATTLE_RESET_CONTROL_SHOW, [this] { advisor_->hide(); });
  always(ApplicationCMD::BATTLE_FIELD_CHANGE, [this](const Long& heroUUID) {
    if (isShown()) battleChange(heroUUID);
  });
}

bool Battle::isShown() const { return ScreenManager::isOpen(ScreenType::BATTLE_SCREEN); }

void Battle::enterWorld() {
  auto& player = PlayerModelLocator::instance();
  player.setProperty(&PlayerModelLocator::inCrossWorld, battle().isCrossBattle);
  auto& country = CrossCountryModelLocator::getInstance();
  if (battle().isCrossBattle && country.isInBattle) {
    country.setProperty(&CrossCountryModelLocator::isInCrossCountryScreen, true);
  }
}

// What opened the screen came before it listened, and is shown from the model.
void Battle::onOpen() {
  const bool isFought = battle().queue.isOpen();
  if (!isFought) battle().takeNextOffer();
  enterWorld();
  whileOpen(ApplicationCMD::ON_WINDOW_CLOSE, [this] {  // a line-up whose time is up, say
    if (!battle().queue.isOpen()) leaveWhenEmpty();
  });
  isFought ? enterBattleField() : showRaidInfo();
}

void Battle::showRaidInfo() {
  queues_->setVisible(false);
  hud_->setVisible(false);
  setBackGround(ResourcePath::getWarBackgroundImage(battle().mapID));
  if (battle().battleID > 0) BattleTypeManager::showBattleBeginWin(battle().battleType);
  leaveWhenEmpty();
}

void Battle::enterBattleField() {
  if (!battle().queue.isOpen()) return;
  patience_.end();
  if (!hud_->visible()) WindowManager::hideAllWindow();  // also what was opened above a line-up
  BattleModelLocator::clearBattleWindows();
  BattleManager::closeAllBattleBeginWindow();  // one that is still loading, too
  setBackGround(ResourcePath::getWarBackgroundImage(battle().mapID));
  placeControl();
  queues_->init();
  hud_->init();
  layer_->layoutBattleField();
  control_->initSkillFlags();
  if (BattleTypeManager::check(BattleTypeManager::More)) BattleCGMessage::CG_REIN_FORCE_CD();
  if (BattleTypeManager::check(BattleTypeManager::Tower)) {
    WindowManager::hideWindow(WindowType::WINDOW_SHI_LIAN_TA);
  }
}

// With neither a line-up nor a field there would be nothing to leave the screen by.
void Battle::leaveWhenEmpty() {
  patience_.end();
  Loop::clock().after(patience_, LONGEST_EMPTINESS, [this] {
    const bool isEmpty = WindowManager::currentWindow() == ViewNavigator::NONE;
    if (isShown() && isEmpty && !battle().queue.isOpen()) BattleTypeManager::battleReturn();
  });
}

// The ground keeps its size, unless the stage is larger.
void Battle::onResize() {
  placeControl();
  const auto& ground = backGroundContent();
  if (!ground) return;
  const Rect picture = ground->content(), stage = StageManager::stageLayoutBounds();
  if (picture.width <= 0 || picture.height <= 0) return;
  const float scale = std::max({1.f, stage.width / picture.width, stage.height / picture.height});
  ground->setScale(scale);
  ground->setPosition({std::floor((stage.width - picture.width * scale) / 2),
                       std::floor((stage.height - picture.height * scale) / 2)});
}

// In the corner, beside what a battle for a city has there.
void Battle::placeControl() {
  const bool isCity = BattleTypeManager::check(BattleTypeManager::CountryOrTribeOrCross);
  control_->setPosition({static_cast<float>(StageManager::stageLayoutWidth) - (isCity ? 520 : 420),
                         static_cast<float>(StageManager::stageLayoutHeight) - 440});
}

void Battle::clearField() {
  advisor_->hide();
  layer_->clearBattleField();
  queues_->closeList();
  queues_->setVisible(false);
  hud_->clear();
  control_->stop();
}

void Battle::leave() {
  WindowManager::hideWindow(WindowType::WINDOW_BATTLE_BEGIN);
  if (!battle().isBattling) NResponder::dispatch(ApplicationCMD::BATTLE_FINISHED);
  clearField();
  battle().isBattling = false;
  battle().clearField();
  WorldMessageManager::CG_LEAVE_BATTLE();
}

void Battle::battleReturn() {
  leave();
  BattleTypeManager::battleReturn();
}

// To another hero's battle, without leaving the screen.
void Battle::battleChange(const Long& heroUUID) {
  const bool isHere = battle().attackers.hero(heroUUID) || battle().defenders.hero(heroUUID);
  if (isHere && !BattleTypeManager::check(BattleTypeManager::CopyHeroBattle)) {
    return TipManager::bubble(localText("Battle.heroInCurrentBattle"));
  }
  leave();
  WorldMessageManager::CG_ENTER_BATTLEFIELD(heroUUID);
  leaveWhenEmpty();
}

// What still comes of a battle that nobody sees is dropped, whatever led away from it.
void Battle::onClose() {
  patience_.end();
  clearField();
  battle().clearField();
  battle().isSeen = false;
  PlayerModelLocator::instance().setProperty(&PlayerModelLocator::inCrossWorld, false);
  BattleModelLocator::clearBattleWindows();
  BattleManager::closeAllBattleBeginWindow();  // a window above it may have led away
  auto& country = CrossCountryModelLocator::getInstance();
  if (country.isInCrossCountryScreen) {
    country.setProperty(&CrossCountryModelLocator::isInCrossCountryScreen, false);
  }
}
