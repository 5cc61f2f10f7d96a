#include "SupremeTree.h"

#include "../Guarded.h"
#include "Everybody.h"
#include "Field.h"
#include "Turns.h"
#include "game/constant/BattleType.h"
#include "game/constant/GameFuncType.h"
#include "game/constant/SupremeType.h"

namespace {

constexpr const char *FIRST = "last-sixteen", *SCHEDULE = "GC_CROSS_SUPREME_SCHEDULE";
constexpr Timers::Time LINE_UP = 5min, FIGHT = 3min, REST = 10min;

// The titles of the phases; in every other one the matches are fought.
const std::map<std::string, const char*> TITLES{
    {FIRST, "[十六强赛即将开战|Round of Sixteen begins in]"},
    {"last-sixteen-battle", "[十六强赛|Round of Sixteen]"},
    {"last-eight", "[八强赛即将开战|Quarter-Finals begin in]"},
    {"last-eight-battle", "[八强赛|Quarter-Finals]"},
    {"last-four", "[四强赛即将开战|Semi-Finals begin in]"},
    {"last-four-battle", "[四强赛|Semi-Finals]"},
    {"final", "[决赛即将开战|The Final begins in]"},
    {"final-battle", "[决赛|The Final]"},
    {"over", "[冠军已诞生，领奖截止|We have a champion! Claim rewards within]"}};

// Of a round's matches: whoever has won early waits for the next round.
int firstOf(const std::string& phase) {
  return phase.starts_with(FIRST)          ? 7
         : phase.starts_with("last-eight") ? 3
         : phase.starts_with("last-four")  ? 1
                                           : 0;
}

// Two of each server's three best.
void draw(Realm& realm) {
  constexpr std::size_t BEST = 3;
  const Json rivals = rivalsOf(realm);
  const std::size_t servers = serversOf(realm).size();
  Json places(PLACES, nullptr);
  for (std::size_t i = 0; i <= MATCHES; ++i) {
    const std::size_t server = i % servers, best = (server + i / servers) % BEST;
    places[MATCHES + i] = rivals[server + servers * best];
  }
  contestOf(realm, SUPREME)
      .update({{"places", places},
               {"cheers", Json::object()},
               {"raised", Json::object()},
               {"claimed", Json::object()}});
}

// What nobody has fought out is decided by strength and luck.
void playRound(Realm& realm) {
  Json& places = placesOf(realm);
  for (int match = 0; match < MATCHES; ++match) {
    if (!isOpen(realm, match)) continue;
    const Json &left = places[2 * match + 1], &right = places[2 * match + 2];
    const int strength = left["level"], rival = right["level"];
    places[match] = realm.draw(strength + rival) < strength ? left : right;
  }
}

// What two players still fight when their round is over goes on without a pause: its result counts.
void endMatches(Realm& realm, const std::string&) {
  if (!isFighting(realm)) return;
  const Json running = realm.state["battles"]["running"];
  for (const Json& each : running) {
    if (each["over"] != SUPREME || !each["form"].contains("rival")) continue;
    guarded([&] {
      if (Json* battle = runningBattle(realm, each["id"])) Field(realm, *battle).playAll();
    });
  }
  playRound(realm);
}

void begin(Realm& realm, const std::string& phase) {
  if (phase != FIRST) return;
  everybody(realm, payCheers);  // also who was away when his match was decided
  draw(realm);
}

// Before the first matches there is room for players of this server.
void signUp(Visitor& player) {
  if (phaseOf(player.realm, SUPREME) != FIRST) return;
  if (bestPlaceOf(player.realm, player.id()) >= 0) return;
  Json& places = placesOf(player.realm);
  for (int i = MATCHES; i < PLACES; ++i) {
    if (places[i]["server"] == -1) continue;
    places[i] = entryOf(player);
    tellTree(player.realm);
    return;
  }
}

int groupOf(Realm& realm, int place) {
  if (placesOf(realm)[place].is_null()) return SupremeType::GROUP_NONE;
  if (place == 0) place = winnerOf(realm, place);
  return place % 2 == 1 ? SupremeType::GROUP_RED : SupremeType::GROUP_BLUE;
}

Json participant(Realm& realm, int place) {
  constexpr int NO_BUTTON = 0, DECIDED = 1, OPEN = 2;
  const Json& holder = placesOf(realm)[place];
  Json told = {{"id", place + 1},
               {"group", groupOf(realm, place)},
               {"state", place >= MATCHES       ? NO_BUTTON
                         : !holder.is_null()    ? DECIDED
                         : isOpen(realm, place) ? OPEN
                                                : NO_BUTTON}};
  if (holder.is_null()) return told;
  told.update({{"characterId", holder["roleUUID"]},
               {"name", holder["name"]},
               {"level", holder["level"]},
               {"icon", holder["face"]},
               {"serverName", holder["serverName"]},
               {"countryName", holder["countryName"]}});
  return told;
}

Json scheduleOf(Realm& realm, bool opens) {
  Json participants = Json::array();
  for (int place = 0; place < PLACES; ++place) participants.push_back(participant(realm, place));
  return {{"participant", participants},
          {"roundInfo", TITLES.at(phaseOf(realm, SUPREME))},
          {"enterTime", secondsLeftOf(realm, SUPREME)},
          {"pop", opens ? 1 : 0},
          {"onBattle", isFighting(realm) ? 1 : 0},
          {"extraInfo", {{"desc", realm.script.table("supreme")["desc"]}}}};
}

// After the countdown of a line-up its match begins, unless it is decided already.
std::string enter(Visitor& player, const Json& asked) {
  signUp(player);
  const int match = placeFrom(asked["post"]);
  if (isOpen(player.realm, match) && sideOf(player.realm, match, player.id()) >= 0) {
    if (isFighting(player.realm)) player.timers().stop("contest");
    const auto refusal = enterOffered(player, BattleType::BATTLE_TYPE_SUPREME,
                                      [&] { return ownMatch(player, match); });
    if (refusal) return *refusal;
  }
  tellSchedule(player, true);
  return {};
}

const Contests CONTESTS{{SUPREME,
                         {.phases = {{FIRST, LINE_UP},
                                     {"last-sixteen-battle", FIGHT},
                                     {"last-eight", LINE_UP},
                                     {"last-eight-battle", FIGHT},
                                     {"last-four", LINE_UP},
                                     {"last-four-battle", FIGHT},
                                     {"final", LINE_UP},
                                     {"final-battle", FIGHT},
                                     {"over", REST}},
                          .begin = begin,
                          .end = endMatches,
                          .tell =
                              [](Visitor& player) {
                                payCheers(player);
                                tellSchedule(player, false);
                              },
                          .ways = {GameFuncType::OPEN_CROSS_SUPREME}}}};
const Turns TURNS{{GameFuncType::OPEN_CROSS_SUPREME, inTurn(SUPREME)}};
const Requests REQUESTS{{"CG_CROSS_SUPREME_PORTAL", enter},
                        {"CG_CROSS_SUPREME_SCHEDULE", [](Visitor& player, const Json&) {
                           tellSchedule(player, true);
                           return std::string();
                         }}};

}  // namespace

Json& placesOf(Realm& realm) {
  phaseOf(realm, SUPREME);
  return contestOf(realm, SUPREME)["places"];
}

bool isOpen(Realm& realm, int match) {
  const Json& places = placesOf(realm);
  return match >= firstOf(phaseOf(realm, SUPREME)) && match < MATCHES && places[match].is_null() &&
         !places[2 * match + 1].is_null() && !places[2 * match + 2].is_null();
}

int sideOf(Realm& realm, int match, const Json& role) {
  const Json& places = placesOf(realm);
  for (const int place : {2 * match + 1, 2 * match + 2}) {
    if (!places[place].is_null() && places[place]["roleUUID"] == role) return place;
  }
  return -1;
}

int winnerOf(Realm& realm, int match) {
  const Json& winner = placesOf(realm)[match];
  return winner.is_null() ? -1 : sideOf(realm, match, winner["roleUUID"]);
}

int bestPlaceOf(Realm& realm, const Json& role) {
  const Json& places = placesOf(realm);
  const auto found = std::ranges::find_if(
      places, [&](const Json& place) { return !place.is_null() && place["roleUUID"] == role; });
  return found == places.end() ? -1 : static_cast<int>(found - places.begin());
}

bool isFighting(Realm& realm) { return phaseOf(realm, SUPREME).ends_with("-battle"); }

void tellSchedule(Visitor& player, bool opens) {
  player.say(SCHEDULE, scheduleOf(player.realm, opens));
}

void tellTree(Realm& realm) { realm.announce(SCHEDULE, scheduleOf(realm, false)); }
