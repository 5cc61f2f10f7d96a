// Heroes: their troops, their places in the two rows, and their going.
#include "Heroes.h"

#include <algorithm>

#include "game/constant/BattleType.h"
#include "game/constant/CapitalType.h"
#include "game/constant/ConsumeType.h"

namespace {

constexpr int IDLE = BattleType::SOLDIER_STATE_IDLE, RECRUITING = BattleType::SOLDIER_STATE_RECRUIT,
              CAPTIVE = BattleType::SOLDIER_STATE_SLAVE;
constexpr int BY_ITSELF = BattleType::SOLDIER_STATE_DUTY;
constexpr auto STEP = 5s, FLIGHT = 60s;
constexpr const char* PRICED_ABROAD = "troops priced abroad";  // in the world between servers
const std::string NO_HERO = "[没有这名武将|No such hero]", BUSY = "[武将正忙|He is busy]",
                  FULL = "[他兵力已满|His ranks are full]";

int foodFor(const Json& hero, int troops) {
  return (troops * hero["recruitCostGrain"].get<int>() + 999) / 1000;
}

int stateOf(Json& hero, WorldType world) { return placeOf(hero, world).value("heroState", IDLE); }

bool isFightingOrHeld(Json& hero, WorldType world) {
  return (stateOf(hero, world) & (BattleType::SOLDIER_STATE_BATTLE | CAPTIVE)) != 0;
}

int missingMen(Json& hero, WorldType world) {
  return hero["hpMax"].get<int>() - placeOf(hero, world).value("hp", 0);
}

template <WorldType world>
std::string fillAtOnce(Visitor& player, const Json& asked) {
  Json* hero = player.hero("heroUUID", asked["heroUUDID"]);
  if (!hero) return NO_HERO;
  if (isFightingOrHeld(*hero, world)) return BUSY;
  const int missing = missingMen(*hero, world);
  if (missing <= 0) return FULL;
  if (player.number(ROLEBASE_SPECIALTOKEN) < 1) {
    player.told[PRICED_ABROAD] = world == WorldType::Cross;
    player.say("GC_SPEED_RECRUIT", {{"gold", 5}, {"heroUUDID", asked["heroUUDID"]}});
    return {};
  }
  const std::string lacking = player.pay({foodFor(*hero, missing), CapitalType::TYPE_FOOD});
  if (!lacking.empty()) return lacking;
  player.add(ROLEBASE_SPECIALTOKEN, -1);
  fillRanks(player, *hero, world);
  return {};
}

Json waitOf(const Json& hero, WorldType world) {
  return {{"hero", hero["heroUUID"]}, {"cross", world == WorldType::Cross}};
}

// It goes on after whatever interrupts it.
void fill(Visitor& player, Json& hero, WorldType world) {
  placeOf(hero, world)["fills"] = true;
  occupy(player, hero, RECRUITING, world);
  player.timers().start("recruit", STEP, waitOf(hero, world));
}

void endFilling(Visitor& player, Json& hero, WorldType world) {
  placeOf(hero, world).erase("fills");
  player.timers().stop("recruit", waitOf(hero, world));
  if (stateOf(hero, world) & RECRUITING) occupy(player, hero, IDLE, world);
}

template <WorldType world>
std::string startFilling(Visitor& player, const Json& asked) {
  Json* hero = player.hero("heroUUID", asked["heroUUDID"]);
  if (!hero) return NO_HERO;
  if ((stateOf(*hero, world) & ~BY_ITSELF) != IDLE) return BUSY;
  fill(player, *hero, world);
  return {};
}

// As many as come in that time, as long as there is food for them. Who is on duty waits for it.
void fillOn(Visitor& player, const Json& of) {
  const WorldType world = of["cross"] == true ? WorldType::Cross : WorldType::Home;
  Json* hero = player.hero("heroUUID", of["hero"]);
  if (!hero || !(stateOf(*hero, world) & RECRUITING)) return;
  const int held = placeOf(*hero, world).value("hp", 0), most = (*hero)["hpMax"];
  const int speed =
      player.number(ROLEBASE_SOLDIER_RECRUIT_SPEED) * static_cast<int>(STEP / 1s) / 60;
  const int more = std::min(std::max(1, speed), most - held);
  const bool isFed = player.pay({foodFor(*hero, more), CapitalType::TYPE_FOOD}).empty();
  if (isFed) player.setHero(*hero, {{"hp", held + more}}, world);
  const bool goesOn = isFed ? held + more < most : isOnDuty(*hero, world);
  goesOn ? player.timers().start("recruit", STEP, of) : endFilling(player, *hero, world);
}

template <WorldType world>
std::string stopFilling(Visitor& player, const Json& asked) {
  // As the pages have it.
  Json* hero = player.hero("heroUUID", asked[world == WorldType::Home ? "heroUUDID" : "heroUUID"]);
  if (!hero) return NO_HERO;
  endFilling(player, *hero, world);
  return {};
}

bool isBusy(const Json& hero) {
  constexpr int HELD = BattleType::SOLDIER_STATE_MOVE | BattleType::SOLDIER_STATE_BATTLE |
                       BattleType::SOLDIER_STATE_BLOC | BattleType::SOLDIER_STATE_SLAVE;
  const Json cross = hero.value("cross", Json::object());
  return (hero["heroState"].get<int>() & (HELD | BY_ITSELF)) != 0 ||
         (cross.value("heroState", 0) & BY_ITSELF) != 0;
}

std::string swap(Visitor& player, const Json& asked) {
  Json* active = player.hero("heroID", asked["heroIDInBattle"]);
  Json* waiting = player.hero("heroID", asked["heroIDInWait"]);
  if (!active || !waiting || (*active)["isWaiting"] == 1 || (*waiting)["isWaiting"] != 1) {
    return NO_HERO;
  }
  if (isBusy(*active)) return "[该武将正忙，无法换下|That hero is busy]";
  player.setHero(*active, {{"isWaiting", 1}});
  player.setHero(*waiting, {{"isWaiting", 0}});
  return {};
}

void tellFlight(Visitor& player, const Json& id) {
  player.say("GC_SLAVE_ESCAPE_TIME",
             {{"heroId", id}, {"escapeTime", player.timers().left("escape", id)}});
}

std::string flee(Visitor& player, const Json& asked) {
  const Json* hero = player.hero("heroUUID", asked["heroId"]);
  if (!hero || !((*hero)["heroState"].get<int>() & CAPTIVE)) return NO_HERO;
  if (player.timers().left("escape", asked["heroId"]) == 0)
    player.timers().start("escape", FLIGHT, asked["heroId"]);
  tellFlight(player, asked["heroId"]);
  return {};
}

std::string fleeFaster(Visitor& player, const Json& parameters) {
  const Json* hero = parameters.empty() ? nullptr : player.hero("heroID", parameters[0]);
  if (!hero || player.timers().left("escape", (*hero)["heroUUID"]) == 0) return NO_HERO;
  player.timers().hasten("escape", FLIGHT / 2, (*hero)["heroUUID"]);
  tellFlight(player, (*hero)["heroUUID"]);
  return {};
}

void comeHome(Visitor& player, const Json& id) {
  Json* hero = player.hero("heroUUID", id);
  if (hero) rest(player, *hero);
}

std::string fillPaid(Visitor& player, const Json& parameters) {
  Json* hero = parameters.empty() ? nullptr : player.hero("heroID", parameters[0]);
  if (!hero) return NO_HERO;
  const bool isAway =
      parameters.size() > 1 ? parameters[1] == 2 : player.told.value(PRICED_ABROAD, false);
  const WorldType world = isAway ? WorldType::Cross : WorldType::Home;
  if (isFightingOrHeld(*hero, world)) return BUSY;
  if (missingMen(*hero, world) <= 0) return FULL;
  fillRanks(player, *hero, world);
  return {};
}

// A script wants to see a prisoner.
void catchOne(Visitor& player, const std::string&, const Json&) {
  for (Json& hero : player.role()["heroes"]) {
    if (hero["heroState"] == IDLE) return player.setHero(hero, {{"heroState", CAPTIVE}});
  }
}

constexpr WorldType HOME = WorldType::Home, CROSS = WorldType::Cross;
const Requests REQUESTS{{"CG_SPEED_RECRUIT", fillAtOnce<HOME>},
                        {"CG_START_RECRUIT", startFilling<HOME>},
                        {"CG_STOP_RECRUIT", stopFilling<HOME>},
                        {"CG_CROSS_SPEED_RECRUIT", fillAtOnce<CROSS>},
                        {"CG_CROSS_RECRUIT", startFilling<CROSS>},
                        {"CG_CROSS_STOP_RECRUIT", stopFilling<CROSS>},
                        {"CG_SWAP_HEROS_STATE", swap},
                        {"CG_SLAVE_ESCAPE", flee}};
const RoleEnds ENDS{{"recruit", fillOn}, {"escape", comeHome}};
const PaidActions PAID{{ConsumeType::RECRUIT_CD, {5, fillPaid}},
                       {ConsumeType::SLAVE_RUN, {5, fleeFaster}}};
const Deeds DEEDS{{"show captive", catchOne}};

}  // namespace

void fillRanks(Visitor& player, Json& hero, WorldType world) {
  player.setHero(hero, {{"hp", hero["hpMax"]}}, world);
  endFilling(player, hero, world);
}

void occupy(Visitor& player, Json& hero, int state, WorldType world) {
  const int kept = stateOf(hero, world) & (BY_ITSELF | BattleType::SOLDIER_STATE_BLOC);
  player.setHero(hero, {{"heroState", kept | state}}, world);
}

void rest(Visitor& player, Json& hero, WorldType world) {
  const Json& place = placeOf(hero, world);
  const bool isWornOut = place.value("hp", 0) * 2 < hero["hpMax"];
  const bool fills = place.value("fills", false) || (isWornOut && isOnDuty(hero, world));
  fills ? fill(player, hero, world) : occupy(player, hero, IDLE, world);
}

bool isOnDuty(Json& hero, WorldType world) { return (stateOf(hero, world) & BY_ITSELF) != 0; }
