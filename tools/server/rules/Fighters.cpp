/*
 * Works out who can fight in a battle and with what values, from the form that describes it. A
 * hero is first turned into what he is in that battle's world, and his fitness is judged on that
 * copy, so the stored hero isn't touched. Opponents come from the script's tables and are scaled
 * by the form's level and strength.
 */
#include "Fighters.h"

#include <algorithm>
#include <cmath>

#include "../Realm.h"
#include "Roster.h"
#include "game/constant/BattleType.h"
#include "tools/world/Geography.h"

using namespace BattleType;

WorldType worldOf(const Json& form) {
  return form.value("isCross", false) ? WorldType::Cross : WorldType::Home;
}

Json heroIn(const Json& hero, const Json& form) {
  Json there = hero;
  if (worldOf(form) == WorldType::Cross) {
    there.update({{"hp", hero["hpMax"]}, {"heroState", SOLDIER_STATE_IDLE}});
    // Laid over the full and idle state, so what he has already been through in that world wins
    // over it.
    there.update(hero.value("cross", Json::object()));
  }
  if (form.value("isExercise", false)) there["hp"] = hero["hpMax"];
  return there;
}

bool canFight(const Json& hero, const Json& form) {
  if (form.value("isExercise", false)) return true;
  if (hero.value("isWaiting", 0) == 1) return false;
  const Json there = heroIn(hero, form);
  const int state = there["heroState"], hp = there["hp"];
  // The state is a set of bits, and either of these rules him out. He needs more than a tenth of
  // his men: of 1000, 100 are too few and 101 will do.
  return (state & (SOLDIER_STATE_BATTLE | SOLDIER_STATE_SLAVE)) == 0 && hp * 10 > there["hpMax"];
}

int landTacticOf(const Json& hero, int terrain) {
  const auto fits = [terrain](int icon) {
    constexpr std::pair<int, int> GROUNDS[] = {{1004, 1}, {1004, 5}, {1005, 2}, {1006, 3},
                                               {1007, 4}, {1007, 6}, {1008, 4}, {1008, 6}};
    return std::ranges::find(GROUNDS, std::pair(icon, terrain)) != std::end(GROUNDS);
  };
  // The hero's own order decides: on terrain 4 both 1007 and 1008 fit, and the first he has is
  // taken.
  for (const Json& tactic : hero["tacticInfos"]) {
    if (fits(tactic["icon"])) return tactic["icon"];
  }
  return 0;
}

Json opponentOf(const Realm& realm, const Json& who, const Json& form) {
  // A finished hero passes unchanged; only one built from his id is scaled.
  if (who.is_object()) return who;
  Json hero = heroOf(realm, who, form.value("level", 1));
  for (const char* key : {"atk", "defence", "skillAtk", "skillDefence", "hpMax", "hp"})
    hero[key] = hero[key].get<int>() * form.value("strength", 100) / 100;
  return hero;
}

// The tribes have a chief in each part of the land: the nearest one comes.
const Json& armyOf(const Realm& realm, int country, const Json& form) {
  const Json& table = realm.script.table("battles");
  if (country != COUNTRY_MAN) return table["armies"][std::to_string(country)];
  const Json& tribes = table["tribes"];
  if (!form.contains("city")) return tribes[0]["army"];
  const auto placeOf = [](const Json& city) -> const geography::City& {
    return geography::cities()[geography::charted()[city.get<std::size_t>() - 1]];
  };
  const auto distance = [&, &city = placeOf(form["city"])](const Json& tribe) {
    const geography::City& home = placeOf(tribe["home"]);
    return std::hypot(home.x - city.x, home.y - city.y);
  };
  return (*std::ranges::min_element(tribes, {}, distance))["army"];
}

// They meet one after the other, so that their powers add up.
int strengthFor(const Realm& realm, const Json& form) {
  constexpr int ORDINARY = 43, FIVE = 5;
  const auto power = [&](int id) {
    const Json values = heroValues(realm, id, form.value("level", 1));
    return values["hpMax"].get<double>() * values["atk"].get<double>();
  };
  double whole = 0;
  for (const int id : form["enemies"]) whole += power(id);
  // Strength scales hpMax and atk alike, so power grows with its square, hence the root. Enemies
  // with the power of 20 ordinary heroes give sqrt(5 / 20) = 0.5, so a worth of 100 becomes 50. At
  // least one enemy is needed.
  return static_cast<int>(form["worth"].get<int>() * std::sqrt(FIVE * power(ORDINARY) / whole));
}
