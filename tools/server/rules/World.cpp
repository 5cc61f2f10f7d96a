// The world map: heroes on its roads, and its supplies.
#include "../Rules.h"

namespace {

constexpr auto ROAD = 2s;
constexpr int MOVING = 1, IDLE = 4;
const std::string NO_HERO = "[没有这名武将|No such hero]";

void stop(Visitor& player, Json& hero) {
  player.timers().stop("march", hero["heroID"]);
  player.say("GC_STOP_MOVE", {{"heroID", hero["heroID"]}, {"currentCityID", hero["cityID"]}});
  player.setHero(hero, {{"heroState", IDLE}});
}

void march(Visitor& player, Json& hero) {
  if (hero["way"].empty()) return stop(player, hero);
  player.say("GC_START_MOVE", {{"heroID", hero["heroID"]},
                               {"startCityID", hero["cityID"]},
                               {"targetCityID", hero["way"][0]}});
  player.timers().start("march", ROAD, hero["heroID"]);
}

void arrive(Visitor& player, const Json& id) {
  Json* hero = player.hero("heroID", id);
  if (!hero) return;
  const Json city = (*hero)["way"][0];
  (*hero)["way"].erase(0);
  player.setHero(*hero, {{"cityID", city}});
  march(player, *hero);
}

std::string requestMove(Visitor& player, const Json& asked) {
  Json* hero = player.hero("heroID", asked["heroID"]);
  if (!hero) return NO_HERO;
  Json way = asked["passByCities"];
  if (!way.empty() && way[0] == (*hero)["cityID"]) way.erase(0);
  if (way.empty() || way.back() != asked["targetCityID"]) way.push_back(asked["targetCityID"]);
  player.setHero(*hero, {{"heroState", MOVING}, {"way", way}});
  march(player, *hero);
  return {};
}

std::string stopMove(Visitor& player, const Json& asked) {
  Json* hero = player.hero("heroID", asked["heroID"]);
  if (!hero) return NO_HERO;
  stop(player, *hero);
  return {};
}

std::string takeSupplies(Visitor& player, const Json&) {
  Json& supplies = player.role()["provision"];
  const int left = supplies["leftProvisions"];
  if (left < 1) return "[军资已领完|No supplies left]";
  supplies["leftProvisions"] = left - 1;
  player.gain(supplies["bonuses"]);
  return {};
}

const Requests REQUESTS{{"CG_REQUEST_MOVE", requestMove},
                        {"CG_STOP_MOVE", stopMove},
                        {"CG_GET_PROVISION_BONUS", takeSupplies}};

const RoleEnds ENDS{{"march", arrive}};

}  // namespace
