#include "game/common/model/PlayerModelLocator.h"

#include "framework/bus/NResponder.h"
#include "framework/util/StringUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/model/CrossWorldModelLocator.h"
#include "game/common/model/HeroStarChallenge.h"
#include "game/common/model/WorldModelLocator.h"
#include "game/common/world/HangupMediator.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/BattleType.h"
#include "game/constant/RoleProperties.h"
#include "platform/text/Markup.h"

namespace {

constexpr int FIGHTING_SLOTS = 5, MOST_SLOTS = 100;

Ptr<UserHeroData> standIn(int heroID) {
  auto hero = std::make_shared<UserHeroData>();
  hero->heroID = heroID;
  return hero;
}

template <typename Matches>
Ptr<UserHeroData> find(const List<UserHeroData>& heros, Matches matches) {
  const auto found = std::ranges::find_if(heros, [&](const auto& hero) { return matches(*hero); });
  return found == heros.end() ? nullptr : *found;
}

}  // namespace

PlayerModelLocator& PlayerModelLocator::instance() {
  static PlayerModelLocator& one = *[] {
    auto* player = &singleton<PlayerModelLocator>();
    player->isPersistant = true;
    player->listen();
    return player;
  }();
  return one;
}

void PlayerModelLocator::listen() {
  static Scope& life = *new Scope;
  NResponder::add(ApplicationCMD::HERO_ISWAITING_CHANGED, life, [this] { setHeros(herosAll); });
  NResponder::add(ApplicationCMD::ROLE_END, life, [this] { clear(); });
  NResponder::add(ApplicationCMD::SETTING_WINDOW_LOGOUT_GAME, life,
                  [this] { setProperty(&PlayerModelLocator::yanwuBuff, "", Push::Always); });
}

void PlayerModelLocator::setHeros(List<UserHeroData> all) {
  std::ranges::sort(all, {}, [](const Ptr<UserHeroData>& hero) {
    return std::tuple(hero->isWaiting, -std::int64_t{hero->level}, hero->hireDateInSeconds);
  });
  List<UserHeroData> fighting;
  herosWaiting.clear();
  for (const auto& hero : all) (hero->isWaiting ? herosWaiting : fighting).push_back(hero);
  herosAll = std::move(all);
  setProperty(&PlayerModelLocator::heros, std::move(fighting), Push::Always);
}

WorldModel& PlayerModelLocator::currentWorldModel() const {
  if (inCrossWorld) return CrossWorldModelLocator::getInstance().model();
  return WorldModelLocator::instance();
}

List<UserHeroData> PlayerModelLocator::getShowHeros(int slots) const {
  List<UserHeroData> shown = herosAll;
  if (slots & PlayerBag) shown.push_back(standIn(-300));
  const int open = std::clamp(heroCountMax, 0, MOST_SLOTS);
  for (int slot = static_cast<int>(heros.size()); slots & Empty && slot < open; ++slot) {
    shown.push_back(standIn(0));
  }
  for (int slot = open + 1; slots & Closed && slot <= FIGHTING_SLOTS; ++slot) {
    shown.push_back(standIn(-slot));
  }
  return shown;
}

Ptr<UserHeroData> PlayerModelLocator::getUserHeroDataByHeroUUID(const Long& heroUUID) const {
  return find(herosAll, [&](const UserHeroData& hero) { return hero.heroUUID == heroUUID; });
}

Ptr<UserHeroData> PlayerModelLocator::getUserHeroDataByHeroUUIDStr(
    const std::string& heroUUID) const {
  return find(herosAll,
              [&](const UserHeroData& hero) { return hero.heroUUID.toString() == heroUUID; });
}

Ptr<UserHeroData> PlayerModelLocator::getUserHeroDataByHeroID(int heroID) const {
  return find(herosAll, [&](const UserHeroData& hero) { return hero.heroID == heroID; });
}

void PlayerModelLocator::updateUserHeroData(const HeroData& data) {
  if (const auto hero = getUserHeroDataByHeroUUID(data.heroUUID)) hero->inject(data, world());
}

void PlayerModelLocator::updateOfficialAdd(const List<KeyValuePairIntData>& properties) {
  constexpr std::pair<int, int PlayerModelLocator::*> FIELDS[] = {
      {RoleProperties::ROLEBASE_SILVER, &PlayerModelLocator::officialAddSilver},
      {RoleProperties::ROLEBASE_WOOD, &PlayerModelLocator::officialAddWood},
      {RoleProperties::ROLEBASE_FOOD, &PlayerModelLocator::officialAddFood},
      {RoleProperties::ROLEBASE_STEEL, &PlayerModelLocator::officialAddSteel}};
  for (const auto& pair : properties) {
    for (const auto& [key, field] : FIELDS) {
      if (key == pair->key) setProperty(field, pair->value);
    }
  }
}

std::string PlayerModelLocator::getRoleNameExceptServerName(const std::string& roleName) {
  return roleName.substr(0, roleName.find('.'));
}

HeroStarChallenge PlayerModelLocator::getJiangXingChallengeArr(int finishedPoint,
                                                               int nextPoint) const {
  using Point = HeroStarPointEachInfo;
  HeroStarChallenge challenge;
  Ptr<Point> last;
  Point::State state = Point::Done;
  for (const auto& info : jiangxingChallengeCfg) {
    auto& page = challenge.pages.emplace_back(HeroStarChallenge::Page{info, {}});
    for (const auto& point : info->pointInfos) {
      if (state == Point::Next) state = Point::Ahead;
      if (point->id == nextPoint && finishedPoint != nextPoint) state = Point::Next;
      last = page.points.emplace_back(std::make_shared<Point>());
      last->heroStarPointInfo = point;
      last->state = state;
    }
    if (state == Point::Done) ++challenge.pageIndex;
  }
  if (last) last->isEnd = true;
  return challenge;
}

bool PlayerModelLocator::haveHeroState(const UserHeroData& hero, int state) {
  return BattleType::checkSoldierState(hero.heroState(), state);
}

int PlayerModelLocator::priorHeroState(const UserHeroData& hero) {
  for (const int state : {BattleType::SOLDIER_STATE_SLAVE, BattleType::SOLDIER_STATE_MOVE,
                          BattleType::SOLDIER_STATE_BATTLE, BattleType::SOLDIER_STATE_BLOC,
                          BattleType::SOLDIER_STATE_IDLE, BattleType::SOLDIER_STATE_RECRUIT}) {
    if (haveHeroState(hero, state)) return state;
  }
  return 0;
}

bool PlayerModelLocator::checkHerosAutoBattle(WorldType where) const {
  return std::ranges::any_of(heros, [&](const auto& hero) {
    return (hero->getHeroState(where) & BattleType::SOLDIER_STATE_DUTY) != 0;
  });
}

bool PlayerModelLocator::ifhasCrossWorldAutoBattle() const {
  return checkHerosAutoBattle(WorldType::Cross) &&
         HangupMediator::of(WorldType::Cross).isInHangup();
}

void PlayerModelLocator::fireHero(int heroType, int heroID) {
  const auto hero = getUserHeroDataByHeroID(heroID);
  const auto text = [](const char* key) { return LocaleManager::getString(key); };
  if (BattleType::checkSoldierInHangup(hero.get())) {
    return TipManager::bubble(text("Hangup.fireAlert.@text"));
  }
  const auto fights = [&](WorldType where) {
    return hero && hero->getHeroState(where) & BattleType::SOLDIER_STATE_BATTLE;
  };
  if (fights(WorldType::Home) || fights(WorldType::Cross)) {
    return TipManager::bubble(text("HeroWindow.fireAlert.@text"));
  }
  const auto fire = [=] { HeroCGMessage::CG_FIRE_HERO(heroType, heroID); };
  if (heroType != 1) return fire();
  TipManager::ask(StringUtil::substitute(text("dialog.dialogFireHero.@text"),
                                         escapeMarkup(hero ? hero->name : "")),
                  fire);
}

// The next role may not be told these.
void PlayerModelLocator::clear() {
  const PlayerModelLocator unknown;
  setHeros({});
  setProperty(&PlayerModelLocator::adornFunc, unknown.adornFunc);
  setProperty(&PlayerModelLocator::openHeroSlotCost, unknown.openHeroSlotCost);
  setProperty(&PlayerModelLocator::currOpenTowerCount, unknown.currOpenTowerCount);
  setProperty(&PlayerModelLocator::androidRechargeArr, {});
  setProperty(&PlayerModelLocator::pelloqRechargeArr, {});
}
