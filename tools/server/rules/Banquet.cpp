// Feasts, of which there are a few at a time, and what is left of the officials' privileges.
#include <algorithm>

#include "Court.h"
#include "Days.h"
#include "Everybody.h"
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
  tellFeasts(player, {});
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
  const int country = player.number(ROLEBASE_COUNTRY);
  Json offices = Json::array();
  for (const Json& palace : player.realm.script.table("court")["palaces"]) {
    const int id = palace["palaceId"];
    const Privileges most = privilegesOf(id);
    Privileges left = most;
    if (const Json holder = holderOf(player.realm, country, id); !holder.is_null()) {
      somebody(player.realm, holder["roleUUID"], [&](Visitor& official) {
        left = {std::min(most.summons, official.number(ROLEBASE_OFFICIAL_TOKEN)),
                std::min(most.legions, official.role()["freeLegions"].get<int>())};
      });
    }
    offices.push_back({{"officialId", id},
                       {"officialName", palace["title"]},
                       {"charName", officialIn(player.realm, country, id).name},
                       {"officalTokenLeft", left.summons},
                       {"officalTokenLimit", most.summons},
                       {"blocLeft", left.legions},
                       {"blocLimit", most.legions}});
  }
  player.say("GC_RESP_DALIY_PRIVILEGE", {{"privilegeInfos", offices}});
  return {};
}

// Nobody loses what he has left.
void renewPrivileges(Visitor& player, const std::string&, const Json&) {
  const Privileges today = privilegesOf(player);
  const int summons = player.number(ROLEBASE_OFFICIAL_TOKEN);
  if (today.summons > summons) player.setNumbers({{ROLEBASE_OFFICIAL_TOKEN, today.summons}});
  Json& legions = player.role()["freeLegions"];
  legions = std::max(today.legions, legions.get<int>());
}

const Requests REQUESTS{{"CG_REQUEST_BANQUET_INFO", tellFeasts},
                        {"CG_START_BANQUET", feast},
                        {"CG_REQ_DAILY_PRIVILEGE", tellPrivileges}};
const DailyAnswers DAILY_ANSWERS{"CG_REQ_DAILY_PRIVILEGE"};
const RoleEnds ENDS{{RECOVERY, recover}};
const Deeds DEEDS{{"new day", renewPrivileges}, {"show weary", wearyHeroes}};

}  // namespace
