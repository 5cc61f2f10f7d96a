// Who stands in a running battle, and who comes and goes.
#include <algorithm>

#include "../Realm.h"
#include "Effects.h"
#include "Field.h"
#include "Heroes.h"
#include "Roster.h"
#include "Stratagems.h"
#include "game/constant/BattleType.h"

using namespace BattleType;

namespace {

constexpr int MOST_TROOPS = 21, GENERALS = 500000;

}  // namespace

const Troop* Field::find(const Json& hero) const {
  for (const auto& side : fight_.sides) {
    const auto found = std::ranges::find(side, hero.get<std::string>(), &Troop::id);
    if (found != side.end()) return &*found;
  }
  return nullptr;
}

bool Field::isLed(const Troop& troop) const { return (*battle_)["own"].contains(troop.id); }

std::string Field::nextID() {
  const int last = (*battle_)["last"].get<int>() + 1;
  (*battle_)["last"] = last;
  return std::to_string(last);
}

// What strengthens him everywhere is in his values; what holds on this ground comes to it.
void Field::arm(Troop& troop, int side, const Json& hero, Json effects) const {
  const Json& known = player_.realm.script.table("heroes")["heroes"][hero["heroID"].dump()];
  effects["lands"] = {known["land"]};
  auto everywhere = percentsOf(player_.realm, effects);
  effects.update({{"troop", troop.kind}, {"terrain", form_["terrain"]}});
  if (form_.contains("city"))
    effects.update(stratagemsOn(player_.realm, form_["city"], side == LOCATION_DEFANCE));
  troop.percents = percentsOf(player_.realm, effects);
  const auto here = [&](const char* value) {
    return hero.value(value, 0) * (100 + troop.percent(value)) / (100 + everywhere[value]);
  };
  troop.most = here("hpMax");
  const std::int64_t men = hero["hp"];
  troop.left = std::max(1, static_cast<int>(men * troop.most / hero["hpMax"].get<int>()));
  troop.attack = here("atk");
  troop.defence = here("defence");
  troop.skillAttack = here("skillAtk");
  troop.skillDefence = here("skillDefence");
  troop.block = hero["block"].get<int>() + troop.percent("block");
}

Troop Field::enlist(int side, const Json& hero, const std::string& lord, int role) {
  const Json& table = player_.realm.script.table("battles");
  const bool isOwn = role == HERO_TYPE_HERO, isPlayers = isOwn || hero.contains("effects");
  const Json& known = player_.realm.script.table("heroes")["heroes"][hero["heroID"].dump()];
  Troop troop{.id = isOwn ? hero["heroUUID"].get<std::string>() : nextID(),
              .kind = std::clamp(hero["soldierType"].get<int>(), 1, 4),
              .effect = known["effect"],
              .skills = hero["quality"] >= 3 ? 1 : 0,
              .landTactic = landTacticOf(hero, form_["terrain"])};
  arm(troop, side, hero,
      role == HERO_TYPE_NPC ? hero.value("effects", Json::object()) : effectsOn(player_, hero));
  if (isPlayers && hero["quality"] >= 5) troop.skills = 2;
  // Who is led by a player of his own keeps his plans to himself.
  if (!isOwn && !form_.contains("lord"))
    troop.plan = troop.skills > 0 && fight_.below(3) == 0 ? SKILL : fight_.anyTactic();
  const int country = countryOf(side);
  Json tactics = Json::array();
  if (troop.landTactic != 0) tactics.push_back({{"icon", troop.landTactic}});
  (*battle_)["records"][troop.id] = {{"heroUUID", troop.id},
                                     {"name", lord},
                                     {"heroName", hero["name"]},
                                     {"heroHairIcon", hero["headIconID"]},
                                     {"soldierIcon", troop.kind * 100000 + country},
                                     {"hpMax", troop.most},
                                     {"quality", hero["quality"]},
                                     {"country", country},
                                     {"level", hero["level"]},
                                     {"location", side},
                                     {"roleType", role},
                                     {"skillName", hero["skillName"]},
                                     {"skillEffectId", table["skills"][troop.effect - 1]},
                                     {"tacticInfos", tactics}};
  if (!isOwn) (*battle_)["heroes"][troop.id] = hero;
  if (hero["quality"] == 6)  // the great ones ride before their men
    (*battle_)["records"][troop.id]["inFront"] = {{"topSoldierModel", GENERALS + country}};
  return troop;
}

int Field::countryOf(int side) const {
  const int own = player_.number(ROLEBASE_COUNTRY);
  if (form_.contains("countries")) return form_["countries"][side];
  return side == this->side() ? own : form_.value("country", own);
}

Json Field::comrade(int side, int number) const {
  const Json& army =
      player_.realm.script.table("battles")["armies"][std::to_string(countryOf(side))];
  return opponentOf(player_.realm, army[static_cast<std::size_t>(number) % army.size()], form_);
}

void Field::join(int side, const Json& hero, const std::string& lord, bool isPhantom) {
  auto& troops = fight_.sides[side];
  troops.push_back(enlist(side, hero, lord, isPhantom ? HERO_TYPE_PHANTOM : HERO_TYPE_NPC));
  tellLast(side);
  tellCounts();
}

void Field::take(Json& hero) {
  Troop troop =
      enlist(side(), heroIn(hero, form_), player_.role()["character"]["name"], HERO_TYPE_HERO);
  (*battle_)["own"][troop.id] = troop.left;
  fight_.sides[side()].push_back(std::move(troop));
  if (form_.value("isExercise", false)) return;
  player_.setHero(hero, {{"battleType", form_["type"]}}, worldOf(form_));
  occupy(player_, hero, SOLDIER_STATE_BATTLE, worldOf(form_));
}

void Field::reinforce(Json& hero) {
  take(hero);
  tellLast(side());
  tellCounts();
}

std::string Field::whyNotLeave(const Json& hero) const {
  const Troop* troop = find(hero);
  if (!troop) return "[该武将不在战场|He isn't in this battle]";
  const bool isFirst =
      std::ranges::any_of(fight_.sides, [=](const auto& troops) { return troop == troops.data(); });
  return isFirst ? "[交战中的武将无法离开|He stands in front and can't leave]" : "";
}

std::string Field::leave(const Json& hero) {
  if (const std::string why = whyNotLeave(hero); !why.empty()) return why;
  for (const int side : {0, 1}) {
    auto& troops = fight_.sides[side];
    const auto found = std::ranges::find(troops, hero.get<std::string>(), &Troop::id);
    if (found == troops.end()) continue;
    const int left = found->left;
    troops.erase(found);
    say("GC_REMOVE_WAITQUEUE", {{"location", side}, {"heroUUID", hero}});
    advance(side);
    if ((*battle_)["own"].erase(hero.get<std::string>()) > 0)
      release(hero.get<std::string>(), left);
    tellCounts();
  }
  return {};
}

void Field::release(const std::string& hero, int left) {
  Json* own = player_.hero("heroUUID", hero);
  if (!own || form_.value("isExercise", false)) return;
  player_.setHero(*own, {{"hp", left}, {"battleType", 0}}, worldOf(form_));
  rest(player_, *own, worldOf(form_));
}

Json Field::lure() {
  const Troop troop = fight_.sides[1 - side()][1];
  Json hero = (*battle_)["heroes"][troop.id];
  hero["hp"] = std::int64_t{hero["hpMax"]} * troop.left / troop.most;
  leave(troop.id);
  return hero;
}

void Field::comeAndGo() {
  const int chance = fight_.below(100), side = chance % 2;
  if (chance < 10 && fight_.sides[side].size() < MOST_TROOPS) {
    join(side, comrade(side, fight_.below(100)), "[援军|Reinforcement]");
  } else if (chance > 94 && fight_.sides[side].size() > 3 && !isLed(fight_.sides[side].back())) {
    leave(fight_.sides[side].back().id);
  }
}
