// What the supreme tournament brings its sixteen players, and their countries.
#include "Goods.h"
#include "SupremeTree.h"

namespace {

constexpr int OWN = 0, COUNTRY_WIDE = 1;
constexpr int NOTHING = 0, CLAIMABLE = 1, CLAIMED = 2;

// How many are left at that place: 1, 2, 4, 8 or 16.
int tierOf(int place) {
  int tier = 1;
  while (place > 2 * tier - 2) tier *= 2;
  return tier;
}

// How many of a country came so far, by tier.
std::map<int, int> winnersOf(Realm& realm, const Json& country) {
  std::map<int, int> winners;
  for (int entrant = MATCHES; entrant < PLACES; ++entrant) {
    const Json& player = placesOf(realm)[entrant];
    if (player["country"] == country) ++winners[tierOf(bestPlaceOf(realm, player["roleUUID"]))];
  }
  return winners;
}

std::map<int, int> compatriots(Visitor& player) {
  return winnersOf(player.realm, entryOf(player)["country"]);
}

int stateOf(Visitor& player, int kind) {
  const Json& claimed = contestOf(player.realm, SUPREME)["claimed"][player.id()];
  if (phaseOf(player.realm, SUPREME) != "over") return NOTHING;
  const bool hasPlace =
      kind == OWN ? bestPlaceOf(player.realm, player.id()) >= 0 : !compatriots(player).empty();
  if (!hasPlace) return NOTHING;
  return claimed.contains(std::to_string(kind)) ? CLAIMED : CLAIMABLE;
}

const Json& prizes(Visitor& player, int kind) {
  return player.realm.script.table("supreme")[kind == OWN ? "own" : "country"];
}

std::string tell(Visitor& player, const Json&) {
  const auto winners = compatriots(player);
  Json rewards = Json::array();
  for (const int kind : {OWN, COUNTRY_WIDE}) {
    Json levels = Json::array();
    for (const int tier : {1, 2, 4, 8, 16}) {
      const auto found = winners.find(tier);
      levels.push_back(
          {{"level", tier},
           {"rewardList", rewardsOf(player.realm, prizes(player, kind)[std::to_string(tier)])},
           {"num", found == winners.end() ? 0 : found->second}});
    }
    rewards.push_back(
        {{"type", kind}, {"rewardLevelInfo", levels}, {"state", stateOf(player, kind)}});
  }
  player.say("GC_CROSS_SUPREME_REWARDS_PANEL", {{"rewards", rewards}});
  return {};
}

std::string claim(Visitor& player, const Json& asked) {
  const int kind = asked["rewardType"] == OWN ? OWN : COUNTRY_WIDE;
  if (stateOf(player, kind) != CLAIMABLE) return NOTHING_TO_CLAIM;
  contestOf(player.realm, SUPREME)["claimed"][player.id()][std::to_string(kind)] = true;
  const int tier = kind == OWN ? tierOf(bestPlaceOf(player.realm, player.id()))
                               : compatriots(player).begin()->first;
  player.gain(rewardsOf(player.realm, prizes(player, kind)[std::to_string(tier)]));
  player.say("GC_CROSS_SUPREME_REWARDS_GET", {{"rewardType", kind}, {"state", CLAIMED}});
  return {};
}

const Requests REQUESTS{{"CG_CROSS_SUPREME_REWARDS_PANEL", tell},
                        {"CG_CROSS_SUPREME_REWARDS_GET", claim}};
const Deeds SHOWS{{"show 7375", [](Visitor& player, const std::string&, const Json&) {
                     tellSchedule(player, true);
                   }}};

}  // namespace
