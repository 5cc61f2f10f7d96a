#include "game/module/main/SoldierItem.h"

#include "game/common/managers/BattleManager.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/ScreenManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/managers/WorldMessageManager.h"
#include "game/common/model/BattleModelLocator.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/model/SlaveModelLocator.h"
#include "game/common/model/UIModelLocator.h"
#include "game/common/resource/ResourcePath.h"
#include "game/common/world/HangupMediator.h"
#include "game/common/world/WorldMediator.h"
#include "game/component/common/Payment.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/BattleType.h"
#include "game/constant/ConsumeType.h"
#include "game/constant/HeroEvents.h"
#include "game/constant/UINameType.h"
#include "game/net/protocol/Bloc.h"
#include "game/net/protocol/Cross.h"
#include "game/net/protocol/Slave.h"

namespace {

constexpr const char *SPEED_UP = "zd-js", *CHECK = "zd-ck", *HALT = "zd-zt", *GATHER = "zd-zj",
                     *QUIT_BLOC = "zd-tui", *ESCAPE = "gen_tao";
constexpr const char *CONTROLLED = "Hangup.controlAlert", *CANNOT_ESCAPE = "Hangup.escapeAlert";
constexpr int MINUTES_IN_UNIT = 5;

PlayerModelLocator& player() { return PlayerModelLocator::instance(); }
WorldModel& map() { return player().currentWorldModel(); }
}  // namespace

void SoldierItem::initialize() {
  setVisible(false);
  back_ = add(image("zm_kuang_di_up"));
  head_ = add(make<GIcon>(Point{69, 69}), {5, 5});
  for (const Ptr<Node>& part : std::initializer_list<Ptr<Node>>{back_, head_}) {
    part->on(TOUCHED, this, &SoldierItem::touched);
  }
  const LabelLook white{.color = rgb(0xffffff)};
  level_ = add(label("black-20", "", white), {80, 4});
  troops_ = add(StyleManager::createComponentByStyle<GProgressBar>(
                    StyleManager::STYLE_PROGRESSBAR_NORMAL, {92, 14}),
                {80, 30});
  state_ = add(label("black-20", "", {.color = rgb(0xffffff), .maxWidth = 94}), {80, 46});
  state_->setShrinks(true);
  units_ =
      add(label("black-16", "", {.color = rgb(0xffe377), .align = Align::Right, .maxWidth = 40}),
          {130, 6});
  escape_ =
      add(label("black-16", "", {.color = rgb(0xff4a3d), .align = Align::Right, .maxWidth = 60}),
          {112, 6});
  hangup_ = add(image("hangup_item"), {54, 50});
  for (const Ptr<Node>& part :
       std::initializer_list<Ptr<Node>>{troops_, level_, state_, units_, escape_, hangup_}) {
    part->setTouchable(false);
  }
  const std::pair<const char*, void (SoldierItem::*)()> actions[] = {
      {SPEED_UP, &SoldierItem::speedUp},   {CHECK, &SoldierItem::check},
      {HALT, &SoldierItem::halt},          {GATHER, &SoldierItem::gather},
      {QUIT_BLOC, &SoldierItem::quitBloc}, {ESCAPE, &SoldierItem::escape}};
  for (const auto& [picture, action] : actions) {
    const auto button = add(StyleManager::createButton(picture), {176, 10});
    button->on(TRIGGERED, this, action);
    actions_[picture] = button;
  }
  NResponder::add(ApplicationCMD::UPDATE_SLAVE_TIME, this, &SoldierItem::showState);
}

void SoldierItem::setHero(Ptr<UserHeroData> hero) {
  fleeing_.end();
  bound_.end();
  hero_ = std::move(hero);
  setVisible(hero_ != nullptr);
  if (!hero_) return;
  head_->setSource(ResourcePath::getHeroHeadImage(hero_->headIconID));
  const auto changed = [this] { showHero(); };
  hero_->bind(&UserHeroData::level, bound_, changed);
  hero_->bind(&UserHeroData::hpMax, bound_, changed);
  for (const WorldType world : {WorldType::Home, WorldType::Cross}) {
    hero_->in(world).bind(&HeroPlace::hp, bound_, changed);
    hero_->in(world).bind(&HeroPlace::heroState, bound_, changed);
  }
  player().bind(&PlayerModelLocator::inCrossWorld, bound_, changed);
}

void SoldierItem::showHero() {
  const double missing = std::max(0., 1. * hero_->hpMax - hero_->hp());
  const int speed = player().soldierRecruitSpeed;
  troops_->setValue(hero_->hpMax > 0 ? 1. * hero_->hp() / hero_->hpMax : 0);
  level_->setText("Lv. " + textOf(hero_->level));
  const double units = speed > 0 ? std::ceil(missing / speed / MINUTES_IN_UNIT) : 0;
  units_->setText(textOf(units));
  showState();
}

void SoldierItem::show(const char* action) {
  for (const auto& [picture, button] : actions_) button->setVisible(action && picture == action);
  units_->setVisible(false);
  escape_->setVisible(false);
}

void SoldierItem::showState() {
  if (!hero_) return;
  using namespace BattleType;
  const int state = hero_->heroState();
  const auto is = [state](int bit) { return checkSoldierState(state, bit); };
  const auto set = [this](const std::string& words, const char* action) {
    if (!words.empty()) state_->setText(words);
    show(action);
  };
  fleeing_.end();
  show(nullptr);
  hangup_->setVisible(is(SOLDIER_STATE_AUTO_ATK) || is(SOLDIER_STATE_AUTO_DEF));
  if (is(SOLDIER_STATE_SLAVE)) {
    const auto clock = SlaveModelLocator::instance().getHeroEscapeClock(*hero_, player().world());
    if (!clock || clock->leftTime() <= 0) return set(localText("Slave.slaving"), ESCAPE);
    set(localText("Slave.running"), SPEED_UP);
    return showEscape();
  }
  if (is(SOLDIER_STATE_MOVE)) return set(localText("World.soldierMove"), HALT);
  if (is(SOLDIER_STATE_BATTLE)) {
    const int battle = BattleManager::getHeroBattleType(hero_->heroUUID);
    return set(getHeroBattleTypeName(state, battle), CHECK);
  }
  if (is(SOLDIER_STATE_BLOC)) return set(localText("bloc.bloc"), QUIT_BLOC);
  if (is(SOLDIER_STATE_IDLE))
    return set(localText(hangup_->visible() ? "Hangup.autoing" : "World.soldierIdle"),
               canGather() ? GATHER : nullptr);
  if (!is(SOLDIER_STATE_RECRUIT)) return;
  set(localText("World.soldierRecruit"), SPEED_UP);
  units_->setVisible(true);
}

void SoldierItem::showEscape() {
  const auto clock = SlaveModelLocator::instance().getHeroEscapeClock(*hero_, player().world());
  escape_->setVisible(true);
  fleeing_.end();
  clock->registCallBack(
      fleeing_, [this] { showState(); },
      [this, clock = clock.get()](double) {
        escape_->setText(textOf(static_cast<int>(clock->leftTime() / 1000)) +
                         localText("AreaCity.areaCitySce"));
      });
}

void SoldierItem::setHeroBattleType(int battleType) {
  const std::string name = BattleType::getHeroBattleTypeName(hero_->heroState(), battleType);
  if (!name.empty()) state_->setText(name);
}

bool SoldierItem::canGather() const {
  using namespace BattleType;
  const int battle = BattleModelLocator::getInstance().battleType;
  const bool isOnMap =
      battle == BATTLE_TYPE_COUNTRY || battle == BATTLE_TYPE_CROSS || battle == BATTLE_TYPE_TRIBE;
  return ScreenManager::currentScreen() == ScreenType::BATTLE_SCREEN && isOnMap && hero_->hp() > 0;
}

void SoldierItem::setSelected(bool selected) {
  selected_ = selected;
  back_->setTexture(StyleManager::texture(selected ? "zm_kuang_di_down" : "zm_kuang_di_up"));
  const bool isIdle =
      hero_ && BattleType::checkSoldierState(hero_->heroState(), BattleType::SOLDIER_STATE_IDLE);
  actions_[GATHER]->setVisible(isIdle && canGather());
}

void SoldierItem::onOpen(bool open) {
  // One name for all rows: that of the row opened last.
  const std::string name = std::string(UINameType::BUTTON_GENERALLIST_CD) + "_0";
  const auto& button = actions_[SPEED_UP];
  open ? UIModelLocator::addUI(name, *button) : UIModelLocator::removeUI(name, *button);
}

void SoldierItem::touched(Touch& touch) {
  if (touch.phase() == Phase::Moved) return;
  const bool selects = WorldModel::canSelectSoldier;
  const float alpha = selects && touch.phase() == Phase::Began ? 0.7f : 1;
  back_->setAlpha(alpha);
  head_->setAlpha(alpha);
  if (!selects || touch.phase() != Phase::Ended || !touch.isOver(*this)) return;
  map().setProperty(&WorldModel::currentSelectedHeroID, hero_->heroID);
  selected_ ? raise(LOCATE_CITY) : raise(SELECT_CITY);
}

bool SoldierItem::obeys(const char* refusal) const {
  if (!HangupMediator::checkSoldierInHangup(hero_->heroID)) return true;
  TipManager::bubble(localText(refusal));
  return false;
}

void SoldierItem::speedUp() {
  const auto clock = SlaveModelLocator::instance().getHeroEscapeClock(*hero_, player().world());
  if (clock && clock->leftTime() > 0) {
    if (obeys(CANNOT_ESCAPE)) {
      pay(*actions_[SPEED_UP], ConsumeType::SLAVE_RUN, {hero_->heroID});
    }
    return;
  }
  if (!obeys(CONTROLLED)) return;
  const bool isCross = player().inCrossWorld;
  GButton& button = *actions_[SPEED_UP];
  if (player().specialToken <= 0)
    return pay(button, ConsumeType::RECRUIT_CD, {hero_->heroID, isCross ? 2 : 1});
  awaitAnswer(button,
              isCross ? CrossCGMessage::CG_CROSS_SPEED_RECRUIT(hero_->heroUUID)
                      : HeroCGMessage::CG_SPEED_RECRUIT(hero_->heroUUID),
              ApplicationCMD::ON_HERO_STATE_CHANGE);
}

void SoldierItem::check() {
  BattleModelLocator::getInstance().countryBattleCityID = hero_->cityID();
  if (ScreenManager::currentScreen() == ScreenType::BATTLE_SCREEN) {
    NResponder::dispatch(ApplicationCMD::BATTLE_FIELD_CHANGE, hero_->heroUUID);
  } else {
    WorldMessageManager::CG_ENTER_BATTLEFIELD(hero_->heroUUID);
  }
}

void SoldierItem::halt() {
  if (obeys(CONTROLLED)) WorldMessageManager::CG_STOP_MOVE(player().world(), hero_->heroID);
}

void SoldierItem::gather() {
  const auto& battle = BattleModelLocator::getInstance();
  if (!battle.isBattling) return TipManager::bubble(localText("Battle.tipBattleFinish"));
  if (obeys(CONTROLLED)) {
    map().mediator().gotoCityByID(hero_->cityID(), battle.countryBattleCityID, hero_->heroID,
                                  WorldMediator::Order::Gather);
  }
}

void SoldierItem::quitBloc() {
  if (obeys(CONTROLLED)) BlocCGMessage::CG_QUIT_BLOC(0, hero_->heroUUID);
}

void SoldierItem::escape() {
  if (obeys(CANNOT_ESCAPE)) SlaveCGMessage::CG_SLAVE_ESCAPE(hero_->heroUUID);
}
