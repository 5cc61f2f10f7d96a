// Heroes who march and fight by themselves for some hours, in each of the two worlds.
#include "CrossMap.h"
#include "Heroes.h"
#include "game/constant/BattleType.h"
#include "game/constant/CapitalType.h"

namespace {

using namespace BattleType;

constexpr auto LASTS = 2h;
constexpr int NONE = 0, RUNNING = 1, STOPPED = 2;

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
    const int state =
        placeOf(*hero, world).value("heroState", SOLDIER_STATE_IDLE) & ~SOLDIER_STATE_DUTY;
    player.setHero(*hero, {{"heroState", state | duty}}, world);
    if (duty != 0 && (state & SOLDIER_STATE_IDLE)) rest(player, *hero, world);
  }
}

void tellState(Visitor& player, WorldType world, int state) {
  player.say("GC_HANGUP_STATE", {{"state", state}, {"cross", crossOf(world)}});
}

// By those on duty, in battles for cities. Of the last time it can still be read.
int killsOn(Visitor& player, WorldType world) { return hangup(player, world).value("kills", 0); }

int experienceFor(int kills) { return kills / 50; }

void tellPanel(Visitor& player, WorldType world) {
  const Json& panel = hangup(player, world);
  const int kills = killsOn(player, world);
  player.say("GC_AUTO_HANGUP_PANEL_INFO", {{"leftSec", player.timers().left(nameOf(world))},
                                           {"hangUptype", panel["isAttack"] ? 1 : 2},
                                           {"useGold", panel["useGold"]},
                                           {"goalCityId", panel["goalCityId"]},
                                           {"heroIds", panel["heroIds"]},
                                           {"killCount", std::to_string(kills)},
                                           {"exp", experienceFor(kills)},
                                           {"cross", crossOf(world)}});
}

template <WorldType world>
std::string start(Visitor& player, const Json& asked) {
  const Map map = mapOf(player.realm, world);
  const int city = asked["goalCityId"];
  if (city < 1 || city > cityCount(map)) return "[没有这座城|No such city]";
  Json heroes = Json::array();
  for (const Json& id : asked["heroIds"]) {
    if (player.hero("heroID", id) && std::ranges::count(heroes, id) == 0) heroes.push_back(id);
  }
  if (heroes.empty()) return "[请选择武将|Choose a hero]";
  const bool isAttack = !isOwn(player, city, map);
  setDuty(player, world, 0);
  hangup(player, world) = {{"round", roundOf(player.realm, map)},
                           {"goalCityId", city},
                           {"heroIds", heroes},
                           {"kills", 0},
                           {"useGold", asked["useGold"]},
                           {"isAttack", isAttack}};
  player.timers().start(nameOf(world), LASTS);
  setDuty(player, world, isAttack ? SOLDIER_STATE_AUTO_ATK : SOLDIER_STATE_AUTO_DEF);
  tellState(player, world, RUNNING);
  tellPanel(player, world);
  return {};
}

// Who has read how it ended needs no sign of it any more.
void forgetEnd(Visitor& player, WorldType world) {
  hangup(player, world).erase("isUnread");
  tellState(player, world, NONE);
}

template <WorldType world>
std::string open(Visitor& player, const Json&) {
  if (hangup(player, world).contains("goalCityId")) tellPanel(player, world);
  if (player.timers().left(nameOf(world)) == 0) forgetEnd(player, world);
  return {};
}

template <WorldType world>
std::string stop(Visitor& player, const Json&) {
  const bool isTimeUp = player.timers().left(nameOf(world)) < 2;  // the client asks then, too
  endHangup(player, world);
  if (!isTimeUp) forgetEnd(player, world);
  return {};
}

void release(Visitor& player, WorldType world) {
  player.gain(CapitalType::TYPE_CHARACTER_EXP, experienceFor(killsOn(player, world)));
  setDuty(player, world, 0);
  hangup(player, world)["isUnread"] = true;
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
  const Json& last = hangup(player, world);
  if (last.value("round", Json()) != roundOf(player.realm, mapOf(player.realm, world))) return NONE;
  if (player.timers().left(nameOf(world)) > 0) return RUNNING;
  return last.value("isUnread", false) ? STOPPED : NONE;
}

void endTaken(Visitor& player) {
  for (const WorldType world : {HOME, CROSS}) {
    if (hangupState(player, world) != RUNNING) continue;
    const Json order = hangup(player, world);
    if (order["isAttack"] == true && isOwn(player, order["goalCityId"], mapOf(player.realm, world)))
      endHangup(player, world);
  }
}

void countOnDuty(Visitor& player, Json& hero, int kills, WorldType world) {
  if (isOnDuty(hero, world)) hangup(player, world)["kills"] = killsOn(player, world) + kills;
}

void endHangup(Visitor& player, WorldType world) {
  if (player.timers().left(nameOf(world)) == 0) return;
  player.timers().stop(nameOf(world));
  release(player, world);
}
