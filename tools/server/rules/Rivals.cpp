// Other players march, too: one city after the other they besiege, and take it or give up. Between
// the servers they do so while a round lasts, at home on several fronts while somebody plays.
#include "CrossMap.h"
#include "Sieges.h"

namespace {

constexpr auto PAUSE = 240s;             // between two sieges
constexpr const char* TIMER = "rivals";  // for the number of a front at home, or for nothing
constexpr int FREE = 4, TURBANS = 10, HOME_FRONTS = 3;

WorldType worldOf(const Json& front) {
  return front.is_null() ? WorldType::Cross : WorldType::Home;
}

bool isFoughtOver(Realm& realm, const Json& front) {
  if (front.is_null()) return isRoundOn(realm);
  return std::ranges::any_of(realm.players(), &Visitor::isPlaying);
}

// Tribes keep at home what was theirs from the beginning.
bool isQuiet(Realm& realm, int city, Map map) {
  const Json& record = cityOf(realm, city, map);
  return record["fighting"] == 0 &&
         !(map == Map::Home && record["country"] == FREE && record["initCountry"] == FREE) &&
         std::ranges::count(capitalsOf(map), city) == 0 &&
         !(map == Map::War && isBarred(realm, city));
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

void goOn(Realm& realm, const Json& front) {
  if (!isFoughtOver(realm, front)) return;
  realm.timers().start(TIMER, PAUSE, front);
  const Map map = mapOf(realm, worldOf(front));
  const Json all = targets(realm, map);
  if (all.empty()) return;
  const Json& aim = all[static_cast<std::size_t>(realm.draw(static_cast<int>(all.size())))];
  sendArmy(realm, aim["side"], aim["city"], map);
}

const RealmEnds ENDS{{TIMER, goOn}};

// One front after the other.
const Deeds DEEDS{{"login", [](Visitor& player, const std::string&, const Json&) {
                     auto timers = player.realm.timers();
                     for (int front = 1; player.realm.isKept && front <= HOME_FRONTS; ++front) {
                       if (timers.left(TIMER, front) > 0) continue;
                       timers.start(TIMER, PAUSE / HOME_FRONTS * front, front);
                     }
                   }}};

}  // namespace

void startRivals(Realm& realm) { realm.timers().start(TIMER, PAUSE); }
