// Feasts, of which there are a few at a time, and what is left of the officials' privileges.
#include <algorithm>

#include "../Realm.h"
#include "../Rules.h"
#include "Court.h"
#include "game/constant/BattleType.h"

namespace {

constexpr const char* RECOVERY = "feast";
constexpr int MOST = 3;
constexpr auto PAUSE = 2h;

int feastsOf(Visitor& player) { return player.role().value("feasts", MOST); }

std::string tellFeasts(Visitor& player, const Json&) {
  player.say("GC_BANQUET_INFO", {{"leftTimes", feastsOf(player)},
                                 {"maxTimes", MOST},
                                 {"banquetRecoveryLeftTime", player.timers().left(RECOVERY)},
                                 {"banquetModes", Json::array()}});
  return {};
}

std::string feast(Visitor& player, const Json&) {
  if (feastsOf(player) <= 0) return "[开宴次数已用完|No feasts left]";
  Json changes = Json::array();
  for (Json& hero : player.role()["heroes"]) {
    const int missing = hero["hpMax"].get<int>() - hero["hp"].get<int>();
    if (missing <= 0 || (hero["heroState"].get<int>() & BattleType::SOLDIER_STATE_BATTLE)) continue;
    player.setHero(hero, {{"hp", hero["hpMax"]}});
    changes.push_back({{"heroID", hero["heroID"]}, {"hpChange", missing}});
  }
  if (changes.empty()) return "[无人需要赴宴|Nobody needs a feast]";
  player.role()["feasts"] = feastsOf(player) - 1;
  if (player.timers().left(RECOVERY) == 0) player.timers().start(RECOVERY, PAUSE);
  player.say("GC_BANQUET_RESULT", {{"changedHeroHPs", changes}});
  return tellFeasts(player, {});
}

void recover(Visitor& player, const Json&) {
  player.role()["feasts"] = std::min(MOST, feastsOf(player) + 1);
  if (feastsOf(player) < MOST) player.timers().start(RECOVERY, PAUSE);
}

// A script wants to see who needs a feast: all of them, but the first one is in battle.
void wearyHeroes(Visitor& player, const std::string&, const Json&) {
  int state = BattleType::SOLDIER_STATE_BATTLE;
  for (Json& hero : player.role()["heroes"]) {
    player.setHero(hero, {{"hp", hero["hpMax"].get<int>() / 3}, {"heroState", state}});
    state = BattleType::SOLDIER_STATE_IDLE;
  }
}

std::string tellPrivileges(Visitor& player, const Json&) {
  const Json& palaces = player.realm.script.table("court")["palaces"];
  Json offices = Json::array();
  for (std::size_t i = 0; i < palaces.size(); ++i) {
    const Json& palace = palaces[i];
    const int limit = i < 3 ? 3 : 1;
    offices.push_back({{"officialId", palace["palaceId"]},
                       {"officialName", palace["palaceName"]},
                       {"charName", officialIn(player.realm, player.number(ROLEBASE_COUNTRY),
                                               palace["palaceId"])},
                       {"officalTokenLeft", limit - static_cast<int>(i % 2)},
                       {"officalTokenLimit", limit},
                       {"blocLeft", i < 3 ? 1 : 0},
                       {"blocLimit", i < 3 ? 2 : 0}});
  }
  player.say("GC_RESP_DALIY_PRIVILEGE", {{"privilegeInfos", offices}});
  return {};
}

const Requests REQUESTS{{"CG_REQUEST_BANQUET_INFO", tellFeasts},
                        {"CG_START_BANQUET", feast},
                        {"CG_REQ_DAILY_PRIVILEGE", tellPrivileges}};
const RoleEnds ENDS{{RECOVERY, recover}};
const Deeds DEEDS{{"show weary", wearyHeroes}};

}  // namespace
