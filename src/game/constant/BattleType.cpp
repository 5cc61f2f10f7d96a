#include "game/constant/BattleType.h"

#include "game/common/managers/BattleManager.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/model/SlaveModelLocator.h"
#include "game/common/world/HangupMediator.h"

namespace BattleType {

namespace {

std::string hangupName(int state) {
  if (state & SOLDIER_STATE_AUTO_DEF) return localText("Hangup.defancing");
  return state & SOLDIER_STATE_AUTO_ATK ? localText("Hangup.attracking") : std::string();
}

std::string slaveName(const UserHeroData& hero, WorldType world) {
  const auto clock = SlaveModelLocator::instance().getHeroEscapeClock(hero, world);
  return localText(clock && clock->leftTime() > 0 ? "Slave.running" : "Slave.slaving");
}

}  // namespace

bool checkSoldierState(int soldierstate, int statetype) {
  return (soldierstate & statetype) == statetype;
}

bool checkSoldierInHangup(const UserHeroData* hero) {
  if (!hero) return false;
  if (hero->getHeroState(WorldType::Home) & SOLDIER_STATE_DUTY) return true;
  return HangupMediator::of(WorldType::Cross).isInHangup() &&
         hero->getHeroState(WorldType::Cross) & SOLDIER_STATE_DUTY;
}

std::vector<std::string> COUNTRY_NAMES() {
  std::vector<std::string> names;
  for (const char* name : {"No", "Wei", "Shu", "Wu", "Man", "Blue", "Red", "Hebei", "Shudi",
                           "Jiangdong", "Huangjin"}) {
    names.push_back(localText(std::string("common.country") + name));
  }
  return names;
}

std::string getCountryName(int country) {
  const auto names = COUNTRY_NAMES();
  const bool known = country >= 0 && country < static_cast<int>(names.size());
  return known ? names[static_cast<std::size_t>(country)] : std::string();
}

std::string getCountryIcon(int country, int type) {
  return "countryType_" + (type == -1 ? "" : std::to_string(type)) + std::to_string(country);
}

std::string getHeroBattleTypeName(int herostate, int battleType) {
  if (!(herostate & SOLDIER_STATE_BATTLE)) return {};
  const bool onMap = battleType == BATTLE_TYPE_COUNTRY || battleType == BATTLE_TYPE_TRIBE ||
                     battleType == BATTLE_TYPE_CROSS;
  std::string name = onMap ? hangupName(herostate) : std::string();
  if (name.empty())
    name = LocaleManager::getString("Battle.battleType" + std::to_string(battleType) + ".@text",
                                    LocaleManager::Missing::IsExpected);
  return name.empty() ? localText("World.soldierFight") : name;
}

std::string getHeroTypeName(const UserHeroData& hero, Hangup hangup) {
  const bool fightsAfar = hero.getHeroState(WorldType::Cross) & SOLDIER_STATE_DUTY;
  const WorldType world = fightsAfar ? WorldType::Cross : PlayerModelLocator::instance().world();
  const int state = hero.getHeroState(world);
  if (hangup == Hangup::First && state & SOLDIER_STATE_DUTY) return hangupName(state);
  if (state & SOLDIER_STATE_SLAVE) return slaveName(hero, world);
  if (state & SOLDIER_STATE_MOVE) return localText("World.soldierMove");
  if (state & SOLDIER_STATE_BATTLE) {
    using enum BattleManager::CrossAutoAtk;
    return getHeroBattleTypeName(state, BattleManager::getHeroBattleType(hero.heroUUID, Checked));
  }
  if (state & SOLDIER_STATE_BLOC) return localText("bloc.bloc");
  if (state & SOLDIER_STATE_IDLE) return localText("World.soldierIdle");
  return state & SOLDIER_STATE_RECRUIT ? localText("World.soldierRecruit") : std::string();
}

}  // namespace BattleType
