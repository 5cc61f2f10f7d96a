#include "game/module/world/WorldCityItem.h"

#include <cmath>

#include "game/common/managers/ActivityManager.h"
#include "game/common/managers/BattleManager.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StageManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/TimerManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/GameFuncModelLocator.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/model/SoundModelLocator.h"
#include "game/common/model/WorldModelLocator.h"
#include "game/common/world/HangupMediator.h"
#include "game/common/world/WorldMediator.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/BattleType.h"
#include "game/constant/ClockType.h"
#include "game/constant/WindowType.h"
#include "game/module/world/CityDialog.h"
#include "game/net/protocol/Activity.h"
#include "game/net/protocol/Buff.h"
#include "game/net/protocol/Randomevent.h"
#include "game/net/protocol/Shared.h"
#include "platform/display/Touch.h"

namespace {

constexpr float TAP_ENDS = 20;  // units from where it began

PlayerModelLocator& player() { return PlayerModelLocator::instance(); }

std::string flagOf(int country) {
  constexpr const char* COLOURS[] = {"hui",  "lan", "lv", "hong", "zi",   "lan",
                                     "hong", "lan", "lv", "hong", "huang"};
  const bool isKnown = country > 0 && country < static_cast<int>(std::size(COLOURS));
  return std::string("7/sj_qi_") + COLOURS[isKnown ? country : 0];
}

}  // namespace

WorldCityItem::WorldCityItem(WorldMediator& mediator, Ptr<WorldCity> city)
    : mediator_(mediator), city_(std::move(city)) {}

WorldModel& WorldCityItem::model() const { return mediator_.model(); }

Ptr<WorldCityInfoData> WorldCityItem::info() const {
  return mediator_.getCityInfoDataById(city_->id);
}

Point WorldCityItem::size() const { return {cityImg_->width(), cityImg_->height()}; }

void WorldCityItem::initialize() {
  Container::initialize();
  setPosition({static_cast<float>(city_->x), static_cast<float>(city_->y)});
  cityImg_ = add(make<Picture>(CityDialog::getCityPicture(city_->terrain)));

  on(TOUCHED, this, &WorldCityItem::touched);
  model().bind(&WorldModel::cityInfos, this, &WorldCityItem::showState);
  model().bind(&WorldModel::moveCities, this, &WorldCityItem::showMark);
  model().bind(&WorldModel::currentCivilData, this, &WorldCityItem::showStrategy);
  if (model().isCrossWorld()) return;
  model().bind(&WorldModel::randomEventData, this, &WorldCityItem::showEvent);
  // After the last of them only other news of events shows these again.
  auto& activities = ActivityManager::instance();
  activities.bind(&ActivityManager::activities, this, [this, &activities] {
    if (activities.isRunning) showEvent();
  });
  player().bind(&PlayerModelLocator::isPaddlerOpen, this, &WorldCityItem::showPeddler);
  auto& open = GameFuncModelLocator::instance();
  open.bind(&GameFuncModelLocator::countryTribeTrain, this, &WorldCityItem::showTribe);
  open.bind(&GameFuncModelLocator::countryTribeDiplomat, this, &WorldCityItem::showTribe);
  NResponder::add(ApplicationCMD::GC_DIPLOMACY_EXP_IS_MAX, this, &WorldCityItem::showTribe);
}

void WorldCityItem::enterStage() {
  Container::enterStage();
  showState();
}

void WorldCityItem::showPicture(Ptr<Picture>& picture, const char* texture) {
  if (picture) {
    picture->setTexture(StyleManager::texture(texture));
  } else {
    picture = add(image(texture));
  }
  picture->setPosition({std::floor((size().x - picture->width()) / 2),
                        std::floor((size().y - picture->height()) / 2)});
  picture->setVisible(true);
}

void WorldCityItem::showState() {
  if (!isOnStage()) return;
  const auto now = info();
  if (!now) return;
  showBanner(*now);
  if (now->fighting > 0 && !fireImg_) {
    fireImg_ = image("7/fire");
    insertOver(fireImg_, *cityImg_);
    fireImg_->setPosition(
        {std::floor((size().x - fireImg_->width()) / 2) - 10, size().y - fireImg_->height() + 10});
    fireImg_->setTouchable(false);
  }
  if (fireImg_) fireImg_->setVisible(now->fighting > 0);
  if (now->country == BattleType::COUNTRY_MAN) tribeCountry_ = city_->intro;
  showBuffs(*now);
  showMark();
  showStrategy();
  if (model().isCrossWorld()) return;
  showPeddler();
  showTribe();
  showEvent();
}

void WorldCityItem::showBanner(const WorldCityInfoData& info) {
  const auto texture = StyleManager::texture(flagOf(info.country));
  if (cityNameBtn_) return flag_->setTexture(texture);
  cityNameBtn_ = make<Container>();
  cityNameBtn_->setUnit(true);
  flag_ = cityNameBtn_->add(make<Picture>(texture));
  constexpr float EMBLEM = 22;
  name_ = cityNameBtn_->add(label("black-bf-20", city_->name,
                                  {.align = Align::Center, .maxWidth = flag_->width() - EMBLEM}));
  name_->setShrinks(true);
  name_->setPosition({EMBLEM, std::floor((flag_->height() - name_->height()) / 2)});
  add(cityNameBtn_, {std::floor((size().x - flag_->width()) / 2), size().y});
}

// Merchants come to the capitals that were the player's country's from the start.
void WorldCityItem::showPeddler() {
  if (!isOnStage()) return;
  const auto now = info();
  const bool comes = now && mediator_.isCapital(city_->id) && now->initCountry == player().country;
  if (comes && !peddler_) peddler_ = add(image("7/icon_peddler_up"), {size().x - 6, -30});
  if (peddler_) peddler_->setVisible(comes && player().isPaddlerOpen);
}

void WorldCityItem::showBuffs(const WorldCityInfoData& info) {
  if (model().map == WorldMap::Quest) return;
  if (buffList_) buffList_->removeAll();
  for (const auto& buff : info.buffs) {
    if (!BattleManager::checkBuffCanShow(*buff, info)) continue;
    if (!buffList_) {
      buffList_ = add(make<Container>(), {size().x / 2 + 50, size().y});
      buffList_->setTouchable(false);
    }
    const auto at = static_cast<float>(buffList_->children().size()) * 30;
    buffList_->add(image("7/sj_zt_" + textOf(buff->icon), {30, 30}), {at, 0});
  }
}

void WorldCityItem::showMark() {
  if (!isOnStage()) return;
  const auto now = info();
  const bool isNear = now && now->unlocked > 0 && model().moveCities.contains(city_->id);
  if (isNear) {
    showPicture(clickImg_, now->country == model().country() ? "7/goto_btn1" : "7/sj_zhan");
  } else if (clickImg_) {
    clickImg_->setVisible(false);
  }
}

bool WorldCityItem::fits(const CivilOfficialData& civil) const {
  const auto now = info();
  if (!now || std::ranges::count(civil.suitTerrains, city_->terrainClass()) == 0) return false;
  const bool isOwn = now->country == model().country(), fights = now->fighting > 0;
  const auto allows = [](int wanted, int yes, int no, bool is) {
    return wanted == yes ? is : wanted != no || !is;
  };
  return allows(civil.cityBelong, 1, 2, isOwn) && allows(civil.battleState, 1, 0, fights);
}

void WorldCityItem::showStrategy() {
  if (!isOnStage()) return;
  const auto& civil = model().currentCivilData;
  if (civil && fits(*civil)) {
    showPicture(strategyImg_, "7/sj_yushan");
  } else if (strategyImg_) {
    strategyImg_->setVisible(false);
  }
}

void WorldCityItem::showEvent() {
  if (!isOnStage()) return;
  const auto event = model().randomEventOf(city_->id);
  const bool shows =
      event && info() && !ActivityManager::instance().hasAtkAndDefTaskByCityId(city_->id);
  eventClock_.end();
  if (!shows) {
    if (containerRandomEvent_) containerRandomEvent_->setVisible(false);
    return;
  }
  if (!containerRandomEvent_) {
    containerRandomEvent_ = add(make<Container>(), {size().x / 2 - 42, -90});
    containerRandomEvent_->add(image("7/random_event_bg"), {0, 55});
    eventTime_ = label("black-bf-20", "", {.align = Align::Center, .maxWidth = 84});
  }
  if (btnRandomEvent_) btnRandomEvent_->removeFromParent();
  const auto icon = WorldModel::getRandomEventTextureByType(event->eventIcon);
  btnRandomEvent_ = StyleManager::createButton(icon.empty() ? "7/random_event_award" : "7/" + icon);
  containerRandomEvent_->add(btnRandomEvent_, {7, 0});
  btnRandomEvent_->on(TRIGGERED, this, &WorldCityItem::openEvent);
  containerRandomEvent_->add(eventTime_, {0, 58});
  containerRandomEvent_->setVisible(true);
  eventTime_->setText({});
  const auto clock = TimerManager::getClock({ClockType::CLOCK_RANDOMEVENT_BASE, city_->id});
  if (!clock) return;
  clock->registCallBack(eventClock_, nullptr, [this](double) { showEventTime(); });
}

void WorldCityItem::showEventTime() {
  constexpr double SOON = 600'000;
  const auto clock = TimerManager::getClock({ClockType::CLOCK_RANDOMEVENT_BASE, city_->id});
  if (!clock) return;
  eventTime_->setText(clock->leftTimeFormat());
  eventTime_->setColor(rgb(clock->leftTime() > SOON ? 0x00ff00 : 0xff0000));
}

// It stays when somebody takes the city from them.
void WorldCityItem::showTribe() {
  if (!isOnStage() || tribeCountry_ <= 0) return;
  const auto& open = GameFuncModelLocator::instance();
  const bool isOwn = tribeCountry_ == player().country;
  if (!(isOwn ? open.countryTribeTrain : open.countryTribeDiplomat)) {
    if (tribeImg_) tribeImg_->setVisible(false);
    return;
  }
  const auto likesMost = [this](const auto& country) {
    return country->targetCountryId == tribeCountry_ && country->isMaxExp > 0;
  };
  const char* texture =
      isOwn ? "7/tribe-train_up"
      : std::ranges::any_of(WorldModelLocator::instance().diplomacyCountrys, likesMost)
          ? "7/tribe-diplomat-full_up"
          : "7/tribe-diplomat_up";
  showPicture(tribeImg_, texture);
  if (cityNameBtn_) tribeImg_->setPosition(cityNameBtn_->position() + Point{64, -84});
}

void WorldCityItem::touched(Touch& touch) {
  const Node* part = touch.target();
  while (part && part->parent() != this) part = part->parent();
  const bool isMarker = part == containerRandomEvent_.get();  // it has a button of its own
  if (!part || isMarker || touch.phase() == Phase::Moved) return;
  const bool isCity = part == cityImg_.get() || part == clickImg_.get();
  cityImg_->setAlpha(touch.phase() == Phase::Began && isCity ? 0.7f : 1);
  if (touch.phase() != Phase::Ended) return;
  SoundModelLocator::playSound(SoundType::SOUND_CLICK);
  const Point way = touch.position() - touch.start();
  if (std::hypot(way.x, way.y) < TAP_ENDS * StageManager::scaleFactor) tapped(part);
}

void WorldCityItem::tapped(const Node* part) {
  if (const auto civil = model().currentCivilData) {
    if (fits(*civil)) useStrategy(*civil);
    return;
  }
  if (part == peddler_.get()) return WindowManager::setCurrentWindow(WindowType::WINDOW_PEDDLER);
  if (part == tribeImg_.get()) return openTribe();
  if (part == cityNameBtn_.get()) return model().requestCity(city_->id);
  const int hero = model().currentSelectedHeroID;
  const auto now = info();
  if (now && now->fighting > 0 && model().currentCityID == city_->id)  // he is there already
    return mediator_.viewBattle(city_->id);
  if (HangupMediator::checkSoldierInHangup(hero)) {
    return TipManager::bubble(localText("Hangup.moveAlert"));
  }
  mediator_.gotoCityByID(model().currentCityID, city_->id, hero);
}

// The server may refuse it, so nothing looks like a success before its answer.
void WorldCityItem::useStrategy(const CivilOfficialData& civil) {
  usedBuff_ = civil.buffTmplId;
  answer_.end();
  NResponder::add(ApplicationCMD::GC_BUFF_ADD, answer_,
                  [this](int cityID, const Ptr<BuffInfoData>& buff) {
                    if (cityID != city_->id || buff->buffTmplId != usedBuff_) return;
                    answer_.end();
                    mediator_.playEffect(1, city_->id);
                    SoundModelLocator::playSound(SoundType::SOUND_IDEASUCCEED);
                  });
  BuffCGMessage::CG_USE_BUFF(civil.civilTmplId, city_->id, civil.buffTmplId);
  mediator_.stopPutStrategy();
}

void WorldCityItem::openTribe() const {
  if (tribeCountry_ == player().country) {
    return WindowManager::setCurrentWindow(WindowType::GROUP_TRIBE_TRIAL);
  }
  WindowManager::showWindow(WindowType::WINDOW_RIBE_FOREIGN, city_);
}

void WorldCityItem::openEvent() {
  const auto event = model().randomEventOf(city_->id);
  const auto now = info();
  if (!event || !now) return;
  if (now->country != player().country || now->fighting == 1) {
    return TipManager::bubble(localText("RandomEvent.bubbleFighting"));
  }
  if (model().getTheCountOfIdleHerosInCity(city_->id) == 0) return tapped(cityImg_.get());
  WindowManager::showWindow(WindowType::WINDOW_RANDOM_EVENT, event);
}
