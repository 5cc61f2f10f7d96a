// The world map: heroes on its roads, and its supplies.
#include "../Rules.h"

namespace {

constexpr auto ROAD = 2s;
constexpr int MOVING = 1, IDLE = 4;
const std::string NO_HERO = "[没有这名武将|No such hero]";

void stop(Visitor& player, Json& hero) {
  ++player.marches[hero["heroID"].get<int>()];
  player.say("GC_STOP_MOVE", {{"heroID", hero["heroID"]}, {"currentCityID", hero["cityID"]}});
  player.setHero(hero, {{"heroState", IDLE}});
}

// One road after the other, unless the hero was stopped or sent elsewhere.
void march(Visitor& player, int id, int number, Json way) {
  Json* hero = player.hasRole() ? player.hero("heroID", id) : nullptr;
  if (!hero || player.marches[id] != number) return;
  if (way.empty()) return stop(player, *hero);
  const Json next = way[0];
  way.erase(0);
  player.say("GC_START_MOVE",
             {{"heroID", id}, {"startCityID", (*hero)["cityID"]}, {"targetCityID", next}});
  player.after(ROAD, [&player, id, number, way, next] {
    Json* later = player.hasRole() ? player.hero("heroID", id) : nullptr;
    if (!later || player.marches[id] != number) return;
    player.setHero(*later, {{"cityID", next}});
    march(player, id, number, way);
  });
}

std::string requestMove(Visitor& player, const Json& asked) {
  Json* hero = player.hero("heroID", asked["heroID"]);
  if (!hero) return NO_HERO;
  Json way = asked["passByCities"];
  if (!way.empty() && way[0] == (*hero)["cityID"]) way.erase(0);
  if (way.empty() || way.back() != asked["targetCityID"]) way.push_back(asked["targetCityID"]);
  player.setHero(*hero, {{"heroState", MOVING}});
  const int id = asked["heroID"];
  march(player, id, ++player.marches[id], way);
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

}  // namespace
