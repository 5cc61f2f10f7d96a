/*
 * Lays out the battle's command buttons in a row at the lower right corner of the stage, with the
 * tokens and the BattleAssist above it. The buttons are made once, and show decides for each new
 * battle which of them are there. Later messages and bound properties change single buttons.
 * Whatever changes the visibility of one in the row has to end in closeGaps, which moves the
 * others together. Orders are checked here first, then go out as a request or open a window.
 */
#include "game/module/battle/hud/BattleCommands.h"

#include "game/common/battle/BattleCommand.h"
#include "game/common/managers/BattleTypeManager.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StageManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/managers/WorldMessageManager.h"
#include "game/common/model/BattleModelLocator.h"
#include "game/common/model/GameFuncModelLocator.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/component/common/Payment.h"
#include "game/component/tutorial/TutorialModal.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/ConsumeType.h"
#include "game/constant/UINameType.h"
#include "game/constant/WindowType.h"
#include "game/module/battle/hud/BattleAssist.h"
#include "game/module/battle/hud/HudButton.h"
#include "game/net/protocol/Official.h"
#include "game/net/protocol/Scene.h"

namespace {

// A button's step is its width and a gap of 4.
constexpr float ROW = 560, HEIGHT = 56, STEP = HUD_BUTTON.x + 4;
// The level is inclusive: a player of level 40 is still shown the help button, one of 41 is not.
constexpr int LAST_GUIDED_LEVEL = 40, FAR_ARMY_OFFICE = 3;

BattleModelLocator& battle() { return BattleModelLocator::getInstance(); }
PlayerModelLocator& player() { return PlayerModelLocator::instance(); }

bool isCityBattle() { return BattleTypeManager::check(BattleTypeManager::CountryOrTribeOrCross); }

}  // namespace

// The reaction may be a lambda or a member function, hence the template. The button starts at x 0
// and gets its real place from closeGaps.
template <typename React>
Ptr<GButton> BattleCommands::command(const char* textKey, React react) {
  const auto made = row_->add(hudButton(textKey), {0, HEIGHT - HUD_BUTTON.y - 6});
  made->on(TRIGGERED, this, react);
  return made;
}

// All parts are made before the handlers are added and before place runs, since these use the
// buttons without checking for null.
void BattleCommands::initialize() {
  back_ = add(image("zd-dw", {ROW, HEIGHT}));
  back_->setTouchable(false);
  row_ = add(make<Container>());
  makeOrders();
  makeAuto();
  makeTokens();
  assist_ = add(make<BattleAssist>());

  NResponder::add(ApplicationCMD::GC_REIN_FORCE_CD, this, &BattleCommands::showHelp);
  NResponder::add(ApplicationCMD::GC_OFFICIAL_TOKEN, this, &BattleCommands::showTokens);
  NResponder::add(ApplicationCMD::GC_SHOW_BLOC_BUTTON, this, &BattleCommands::showBloc);
  NResponder::add(ApplicationCMD::HIDE_BLOC_BUTTON, this, &BattleCommands::showBloc);
  NResponder::add(ResizeManager::RESIZED, this, &BattleCommands::place);
  battle().bind(&BattleState::farArmyCount, this, [this](int) { showFarArmy(); });
  player().bind(&PlayerModelLocator::officialLevel, this, [this](int) { showFarArmy(); });
  place();
}

void BattleCommands::makeOrders() {
  return_ =
      command("MailWindow.return", [] { NResponder::dispatch(ApplicationCMD::BATTLE_RETURN); });
  retreat_ = command("Battle.btnRetreat", &BattleCommands::retreat);
  rush_ = command("Battle.btnRush", &BattleCommands::rush);
  help_ = command("Battle.btnHelp", [this] {
    if (isBattleOn())
      awaitAnswer(*help_, SceneCGMessage::CG_CALL_REINFORCE(), ApplicationCMD::GC_REIN_FORCE_CD);
  });
  farArmy_ = command("CrossBattle.expaditionBtn",
                     [] { WindowManager::showWindow(WindowType::WINDOW_FAR_ARMY_INFO); });
  bloc_ =
      command("Battle.btnGroup", [] { WindowManager::showWindow(WindowType::WINDOW_BLOC_BATTLE); });
  helpTime_ =
      row_->add(countdown("black-20", {}, {.align = Align::Center, .maxWidth = STEP}), {0, -22});
}

void BattleCommands::makeAuto() {
  auto_ = row_->add(StyleManager::createButton("auto"));
  auto_->setY(HEIGHT - auto_->height());
  auto_->setName(UINameType::BUTTON_AUTOBATTLE);
  auto_->setToggle(true);
  // The button follows the property and not only the finger, because show can switch the automatic
  // battle off, too. The handler holds a plain pointer, so it doesn't keep the button alive.
  battle().bind(&BattleState::isAutoBattle, auto_.get(), [sign = auto_.get()](bool isOn) {
    sign->setSelected(isOn);
    sign->setGlow(isOn ? std::optional(Glow{.blur = 8}) : std::nullopt);  // it stays on
  });
  // A press goes two ways: into the property, which other code here reads, and to the server.
  auto_->on(PICKED, this, [this] {
    battle().setProperty(&BattleState::isAutoBattle, auto_->isSelected());
    BattleCGMessage::CG_BATTLE_AUTO(auto_->isSelected());
  });
}

void BattleCommands::makeTokens() {
  tokens_ = add(make<Container>());
  officialToken_ = tokens_->add(StyleManager::createButton("gy-guanyuanling"), {70, 0});
  officialToken_->on(TRIGGERED, this, &BattleCommands::publishToken);
  tokenCount_ = badge(*officialToken_);
  personalToken_ = tokens_->add(StyleManager::createButton("gy_zhengzhaoling"));
  personalToken_->on(TRIGGERED, this, [this] {
    // The payment carries a 1 when the player is in the cross world, otherwise a 0, and then the
    // city fought for.
    pay(*personalToken_, ConsumeType::PERSONAL_TOKEN,
        {player().inCrossWorld ? 1 : 0, battle().countryBattleCityID});
  });
}

// Everything is measured back from the lower right corner. On a stage of 1280 by 720 the row
// begins at 720, 664. It runs again after each resize.
void BattleCommands::place() {
  const Point corner{static_cast<float>(StageManager::stageLayoutWidth),
                     static_cast<float>(StageManager::stageLayoutHeight)};
  back_->setPosition(corner - Point{ROW, HEIGHT});
  row_->setPosition(corner - Point{ROW, HEIGHT});
  tokens_->setPosition(corner - Point{ROW + 90, HEIGHT + 72});
  assist_->setPosition(corner - Point{BattleAssist::WIDTH, HEIGHT + BattleAssist::HEIGHT});
  closeGaps();
}

// From the corner on; those that never show together share a place.
void BattleCommands::closeGaps() {
  // The x runs from the right edge to the left, so the first pair in the list stands nearest the
  // corner. A button without a partner is paired with itself. If only the return and help buttons
  // show, they stand at ROW - STEP and ROW - 2 * STEP, and the hidden retreat button leaves no
  // hole.
  float x = ROW;
  for (const auto& [one, other] : {std::pair(return_, return_), std::pair(retreat_, retreat_),
                                   std::pair(help_, rush_), std::pair(farArmy_, bloc_)}) {
    if (!one->visible() && !other->visible()) continue;
    x -= STEP;
    one->setX(x);
    other->setX(x);
  }
  // The countdown and the automatic battle aren't in the list, so they are moved after it, once
  // the places are final.
  helpTime_->setX(help_->x());
  auto_->setX(x - auto_->width() - 4);
  // The backing lies outside the row, so the row's own x is added. Its right edge stays put: with
  // x at 300 it starts 180 into the row and is 380 wide, which ends at 560 again.
  back_->setX(row_->x() + x - 120);
  back_->setWidth(ROW - x + 120);
}

// Visibility that depends on the kind of battle is set first. The calls at the end add what
// depends on counts and flags, and close the gaps for all of it.
void BattleCommands::show() {
  using namespace BattleTypeManager;
  const bool isGuide = check(Guide), isCity = isCityBattle();
  back_->setVisible(!isGuide);
  return_->setVisible(!isGuide);
  retreat_->setVisible(check(CanRetreatTypes));
  rush_->setVisible(isCity);
  assist_->setVisible(isCity);
  help_->setVisible(check(More) && battle().ownerBattle == player().roleUUID);
  help_->setEnabled(false);  // until its wait is known
  helpTime_->setVisible(false);
  const bool hasAuto = GameFuncModelLocator::instance().autoBattle;
  auto_->setVisible(hasAuto && !check(CanNotAutoBattle));
  // Without the function there is no button to switch it off with, so a setting left on is
  // cleared.
  if (!hasAuto) battle().setProperty(&BattleState::isAutoBattle, false);
  personalToken_->setVisible(isCity);
  // The old count goes at once; the new one comes with GC_OFFICIAL_TOKEN.
  showTokens(0);
  if (isCity) WorldMessageManager::CG_REQUEST_OFFICIAL_TOKEN();
  showFarArmy();
  showBloc();
}

void BattleCommands::showFarArmy() {
  farArmy_->setVisible(BattleTypeManager::check(BattleTypeManager::CrossWorld) &&
                       player().officialLevel == FAR_ARMY_OFFICE && battle().farArmyCount > 0);
  closeGaps();
}

void BattleCommands::showBloc() {
  bloc_->setVisible(battle().showBlocBtn &&
                    BattleTypeManager::check(BattleTypeManager::CountryOrTribe));
  closeGaps();
}

void BattleCommands::showTokens(int count) {
  // The kind of battle is checked again, because the message may come when no city is fought for.
  const bool isShown = count > 0 && isCityBattle();
  officialToken_->setVisible(isShown);
  tokenCount_->setCount(count);
}

// Enables the button or counts down to that moment.
void BattleCommands::showHelp() {
  const int wait = battle().battleHelpCd;
  help_->setEnabled(wait <= 0);
  helpTime_->setVisible(wait > 0 && help_->visible());
  if (wait > 0) {
    // At the end the wait is set to 0 before the method calls itself, so the second run takes the
    // other path: it enables the button, hides the countdown and may point at it.
    return helpTime_->start(wait, [this] {
      battle().battleHelpCd = 0;
      showHelp();
    });
  }
  if (player().level <= LAST_GUIDED_LEVEL && help_->visible() && help_->isOnStage())
    TutorialModal::instance().pointTarget(
        help_, {.tip = localText("Battle.tipHelp"), .direction = Pointer::Left});
}

void BattleCommands::retreat() {
  if (!isBattleOn()) return;
  if (BattleCommand::retreating().empty())
    return TipManager::bubble(localText("Battle.tipNoRetreatHero"));
  WindowManager::showWindow(WindowType::WINDOW_RETREAT_BATTLE);
}

// Numbers are checked before heroes, so a player who doesn't outnumber the enemy hears of that
// first. Only when both checks pass does the window open.
void BattleCommands::rush() {
  if (!isBattleOn()) return;
  if (!BattleCommand::outnumbers()) return TipManager::bubble(localText("Battle.tipCannotRush"));
  if (BattleCommand::rushing().empty())
    return TipManager::bubble(localText("Battle.tipNoRushHero"));
  WindowManager::showWindow(WindowType::WINDOW_RUSH_BATTLE);
}

void BattleCommands::publishToken() {
  if (!isBattleOn()) return;
  // The city is read when the player confirms, not when the question is put.
  TipManager::ask(localText("Battle.tipUseToken"), [] {
    WorldMessageManager::CG_PUBLISH_OFFICIAL_TOKEN(battle().countryBattleCityID);
  });
}
