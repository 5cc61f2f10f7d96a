// Heroes who march and fight by themselves for some hours, in each of the two worlds.
#include "CrossMap.h"
#include "Heroes.h"
#include "game/constant/BattleType.h"

namespace {

using namespace BattleType;

constexpr auto LASTS = 2h;
constexpr int AUTO = SOLDIER_STATE_AUTO_ATK | SOLDIER_STATE_AUTO_DEF;
constexpr int RUNNING = 1, STOPPED = 2;

constexpr const char* nameOf(WorldType world) {
  return world == WorldType::Home ? "hangup" : "cross hangup";
}
int crossOf(WorldType world) { return world == WorldType::Home ? 0 : 1; }
Json& hangup(Visitor& player, WorldType world) {
  Json& known = player.role()[nameOf(world)];
  if (known.is_null()) known = Json::object();
  return known;
}

void setDuty(Visitor& player, WorldType world, int duty) {
  const Json heroes = hangup(player, world).value("heroIds", Json::array());
  for (const Json& id : heroes) {
    Json* hero = player.hero("heroID", id);
    if (!hero) continue;
    const int state = placeOf(*hero, world).value("heroState", SOLDIER_STATE_IDLE) & ~AUTO;
    player.setHero(*hero, {{"heroState", state | duty}}, world);
  }
}

void tellState(Visitor& player, WorldType world, int state) {
  player.say("GC_HANGUP_STATE", {{"state", state}, {"cross", crossOf(world)}});
}

// Kills and experience grow with the time. Those of the last one can still be read.
void tellPanel(Visitor& player, WorldType world) {
  const Json& panel = hangup(player, world);
  const int left = player.timers().left(nameOf(world));
  const int rest = left > 0 ? left : panel.value("rest", 0);
  const int minutes = (static_cast<int>(std::chrono::seconds(LASTS).count()) - rest) / 60;
  player.say("GC_AUTO_HANGUP_PANEL_INFO", {{"leftSec", left},
                                           {"hangUptype", panel["isAttack"] ? 1 : 2},
                                           {"useGold", panel["useGold"]},
                                           {"goalCityId", panel["goalCityId"]},
                                           {"heroIds", panel["heroIds"]},
                                           {"killCount", std::to_string(minutes * 12)},
                                           {"exp", minutes * 5},
                                           {"cross", crossOf(world)}});
}

template <WorldType world>
std::string start(Visitor& player, const Json& asked) {
  const Map map = mapOf(player.realm, world);
  const int city = asked["goalCityId"];
  if (city < 1 || city > cityCount(map)) return "[没有这座城|No such city]";
  if (asked["heroIds"].empty()) return "[请选择武将|Choose a hero]";
  const bool isAttack = !isOwn(player, city, map);
  setDuty(player, world, 0);
  const Json begun = {{"round", roundOf(player.realm, map)},
                      {"goalCityId", city},
                      {"heroIds", asked["heroIds"]},
                      {"useGold", asked["useGold"]},
                      {"isAttack", isAttack}};
  hangup(player, world) = begun;
  player.timers().start(nameOf(world), LASTS);
  setDuty(player, world, isAttack ? SOLDIER_STATE_AUTO_ATK : SOLDIER_STATE_AUTO_DEF);
  tellState(player, world, RUNNING);
  tellPanel(player, world);
  return {};
}

template <WorldType world>
std::string open(Visitor& player, const Json&) {
  if (hangup(player, world).contains("goalCityId")) tellPanel(player, world);
  return {};
}

template <WorldType world>
std::string stop(Visitor& player, const Json&) {
  endHangup(player, world);
  return {};
}

void release(Visitor& player, WorldType world) {
  setDuty(player, world, 0);
  tellState(player, world, STOPPED);
}

constexpr WorldType HOME = WorldType::Home, CROSS = WorldType::Cross;
const Requests REQUESTS{{"CG_START_AUTO_HANGUP", start<HOME>},
                        {"CG_OPEN_AUTO_HANGUP_PANEL_INFO", open<HOME>},
                        {"CG_STOP_AUTO_HANGUP", stop<HOME>},
                        {"CG_CROSS_START_AUTO_HANGUP", start<CROSS>},
                        {"CG_CROSS_OPEN_AUTO_HANGUP_PANEL_INFO", open<CROSS>},
                        {"CG_CROSS_STOP_AUTO_HANGUP", stop<CROSS>}};
const RoleEnds ENDS{{nameOf(HOME), [](Visitor& player, const Json&) { release(player, HOME); }},
                    {nameOf(CROSS), [](Visitor& player, const Json&) { release(player, CROSS); }}};

}  // namespace

int hangupState(Visitor& player, WorldType world) {
  const bool counts = hangup(player, world).value("round", Json()) ==
                      roundOf(player.realm, mapOf(player.realm, world));
  return counts && player.timers().left(nameOf(world)) > 0 ? RUNNING : 0;
}

void endHangup(Visitor& player, WorldType world) {
  const int left = player.timers().left(nameOf(world));
  if (left == 0) return;
  hangup(player, world)["rest"] = left;
  player.timers().stop(nameOf(world));
  release(player, world);
}
