// Between the servers other players march, too: one city after the other they besiege, and take it
// or give up.
#include "CrossMap.h"
#include "CrossQuest.h"
#include "CrossWar.h"
#include "Heroes.h"

namespace {

constexpr auto SIEGE = 120s;
constexpr const char* TIMER = "rivals";
constexpr int FREE = 4, TURBANS = 10;

bool isFoughtOver(Realm& realm) {
  return phaseOf(realm, WAR) == "round" || phaseOf(realm, QUEST) == "battle";
}

bool isPlayerThere(Realm& realm, int city) {
  return std::ranges::any_of(realm.players(), [city](Visitor* player) {
    if (!player->hasRole()) return false;
    return std::ranges::any_of(player->role()["heroes"], [city](Json& hero) {
      return placeOf(hero, WorldType::Cross).value("cityID", 0) == city;
    });
  });
}

bool isQuiet(Realm& realm, int city, Map map) {
  return cityOf(realm, city, map)["fighting"] == 0 &&
         std::ranges::count(capitalsOf(map), city) == 0 &&
         !(map == Map::War && isBarred(realm, city)) && !isPlayerThere(realm, city);
}

// {"city": 7, "side": 5}: cities with another side's beside them.
Json targets(Realm& realm, Map map) {
  Json all = Json::array();
  for (int city = 1; city <= cityCount(map); ++city) {
    if (!isQuiet(realm, city, map)) continue;
    for (int next = 1; next <= cityCount(map); ++next) {
      if (!isJoined(city, next, map)) continue;
      const int side = cityOf(realm, next, map)["country"];
      const bool marches = side != FREE && side != TURBANS;
      if (marches && cityOf(realm, city, map)["country"] != side)
        all.push_back({{"city", city}, {"side", side}});
    }
  }
  return all;
}

void besiege(Realm& realm, Map map) {
  const Json all = targets(realm, map);
  const Json siege = all.empty()
                         ? Json()
                         : all[static_cast<std::size_t>(realm.draw(static_cast<int>(all.size())))];
  realm.state["rivals"] = siege;
  realm.timers().start(TIMER, SIEGE);
  if (siege.is_null()) return;
  cityOf(realm, siege["city"], map).update({{"fighting", 1}, {"attacker", siege["side"]}});
  tellCity(realm, siege["city"], map);
}

// Unless a player has decided it meanwhile.
void endSiege(Realm& realm, const Json& siege, Map map) {
  const int city = siege["city"], side = siege["side"];
  Json& record = cityOf(realm, city, map);
  if (record["fighting"] == 0 || record["attacker"] != side || isPlayerThere(realm, city)) return;
  const bool isTaken = realm.draw(2) == 0;
  record["fighting"] = 0;
  if (isTaken) record["country"] = side;
  tellCity(realm, city, map);
  if (!isTaken) return;
  map == Map::War ? tellScore(realm) : decideCity(realm, city, side);
}

void goOn(Realm& realm, const Json&) {
  if (!isFoughtOver(realm)) return;
  const Map map = mapOf(realm, WorldType::Cross);
  const Json siege = realm.state["rivals"];
  if (!siege.is_null()) endSiege(realm, siege, map);
  if (isFoughtOver(realm)) besiege(realm, map);
}

const RealmEnds ENDS{{TIMER, goOn}};

}  // namespace

void startRivals(Realm& realm) {
  realm.state["rivals"] = nullptr;
  realm.timers().start(TIMER, SIEGE);
}
