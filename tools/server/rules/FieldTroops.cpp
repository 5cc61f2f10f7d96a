// Who stands in a running battle, and who comes and goes.
#include <algorithm>

#include "../Realm.h"
#include "Effects.h"
#include "Everybody.h"
#include "Field.h"
#include "Heroes.h"
#include "Stratagems.h"
#include "game/constant/BattleType.h"

using namespace BattleType;

namespace {

constexpr int MOST_TROOPS = 21, GENERALS = 500000;

}  // namespace

// The result points into the line itself, so it no longer holds once a troop is inserted or erased
// there.
const Troop* Field::find(const Json& hero) const {
  for (const auto& side : fight_.sides) {
    const auto found = std::ranges::find(side, hero.get<std::string>(), &Troop::id);
    if (found != side.end()) return &*found;
  }
  return nullptr;
}

// The counter lives in the battle and only rises, so a troop that comes later never takes over the
// record of one that has gone.
std::string Field::nextID() {
  const int last = (*battle_)["last"].get<int>() + 1;
  (*battle_)["last"] = last;
  return std::to_string(last);
}

// What strengthens him everywhere is in his values; what holds on this ground comes to it.
void Field::arm(Troop& troop, int side, const Json& hero) const {
  Json effects = hero.value("effects", Json::object());
  const Json& known = realm_.script.table("heroes")["heroes"][hero["heroID"].dump()];
  effects["lands"] = {known["land"]};
  // Taken before terrain and city are added: this part is already in his values, and here() has to
  // divide it out again.
  auto everywhere = percentsOf(realm_, effects);
  effects.update({{"troop", troop.kind}, {"terrain", form_["terrain"]}});
  if (form_.contains("city"))
    effects.update(stratagemsOn(realm_, form_["city"], side == LOCATION_DEFANCE));
  troop.percents = percentsOf(realm_, effects);
  // Swaps the strengthening he has everywhere for the full one on this ground. With 10 percent
  // everywhere and 30 here, an atk of 1100 becomes 1100 * 130 / 110 = 1300.
  const auto here = [&](const char* value) {
    return hero.value(value, 0) * (100 + troop.percent(value)) / (100 + everywhere[value]);
  };
  troop.most = here("hpMax");
  const std::int64_t men = hero["hp"];
  // His men keep their share of the new maximum: 500 of 1000 become 600 when most is 1200. At
  // least one stays, since 0 would mean that he has fallen.
  troop.left = std::max(1, static_cast<int>(men * troop.most / hero["hpMax"].get<int>()));
  troop.attack = here("atk");
  troop.defence = here("defence");
  troop.skillAttack = here("skillAtk");
  troop.skillDefence = here("skillDefence");
  troop.block = hero["block"].get<int>() + troop.percent("block");
}

// Builds the troop and its record under one id, but leaves it to the callers to place it in the
// line. A player's own hero goes by his heroUUID, the others by a fresh number, so several copies
// of a hero can stand together. Choosing a plan uses up chance of the fight and shifts its later
// rolls.
Troop Field::enlist(int side, const Json& hero, const std::string& lord, int role) {
  const Json& table = realm_.script.table("battles");
  const bool isOwn = role == HERO_TYPE_HERO,
             isPlayers = role != HERO_TYPE_PHANTOM && hero.contains("effects");
  const Json& known = realm_.script.table("heroes")["heroes"][hero["heroID"].dump()];
  Troop troop{.id = isOwn ? hero["heroUUID"].get<std::string>() : nextID(),
              .kind = std::clamp(hero["soldierType"].get<int>(), 1, 4),
              .effect = known["effect"],
              .skills = hero["quality"] >= 3 ? 1 : 0,
              .landTactic = landTacticOf(hero, form_["terrain"])};
  arm(troop, side, hero);
  if (isPlayers && hero["quality"] >= 5) troop.skills = 2;
  // Who is led by a player of his own keeps his plans to himself.
  if (!isOwn && !form_.contains("lord"))
    troop.plan = troop.skills > 0 && fight_.below(3) == 0 ? SKILL : fight_.anyTactic();
  const int country = countryOf(side);
  Json tactics = Json::array();
  if (troop.landTactic != 0) tactics.push_back({{"icon", troop.landTactic}});
  (*battle_)["records"][troop.id] = {{"heroUUID", troop.id},
                                     {"heroID", hero["heroID"]},
                                     {"name", lord},
                                     {"heroName", hero["name"]},
                                     {"heroHairIcon", hero["headIconID"]},
                                     {"soldierIcon", troop.kind * 100000 + country},
                                     {"hpMax", troop.most},
                                     {"ranks", hero["hpMax"]},
                                     {"quality", hero["quality"]},
                                     {"country", country},
                                     {"level", hero["level"]},
                                     {"location", side},
                                     {"roleType", role},
                                     {"skillName", hero["skillName"]},
                                     {"skillEffectId", table["skills"][troop.effect - 1]},
                                     {"tacticInfos", tactics}};
  // lure() and reinforce() look these copies up by troop id. leave() itself doesn't erase them, so
  // ask find() whether he still stands.
  if (!isOwn) (*battle_)["heroes"][troop.id] = hero;
  if (hero["quality"] == 6)  // the great ones ride before their men
    (*battle_)["records"][troop.id]["inFront"] = {{"topSoldierModel", GENERALS + country}};
  return troop;
}

Json Field::comrade(int side, int number) const {
  Json army = armyOf(realm_, countryOf(side), form_);
  // min_element takes the first of equals, so turning the list varies who wins a tie. With number
  // 4, [a, b, c] becomes [b, c, a]; if only b stands there already, c comes. The army is a copy,
  // as the script's own list must keep its order, and it mustn't be empty.
  std::ranges::rotate(army, army.begin() + number % static_cast<int>(army.size()));
  const auto timesThere = [&](const Json& hero) {
    return std::ranges::count_if(fight_.sides[side], [&](const Troop& troop) {
      return (*battle_)["records"][troop.id]["heroID"] == hero;
    });
  };
  return opponentOf(realm_, *std::ranges::min_element(army, {}, timesThere), form_);
}

void Field::join(int side, const Json& hero, const std::string& lord, bool isPhantom) {
  if (isDecided()) return;
  fight_.sides[side].push_back(
      enlist(side, hero, lord, isPhantom ? HERO_TYPE_PHANTOM : HERO_TYPE_NPC));
  tellLast(side);
  tellCounts();
}

// They follow the first heroes of players, so that the others are free for orders.
void Field::lineUp(int side, const Json& heroes, const std::string& lord) {
  constexpr std::size_t FIRST = 2;
  auto& troops = fight_.sides[side];
  // Two newcomers a and b in a line of five make 1, 2, a, b, 3, 4, 5. In a line of two or fewer
  // they go to the end.
  std::size_t place = std::min(troops.size(), FIRST);
  for (const Json& hero : heroes) {
    Troop troop = enlist(side, opponentOf(realm_, hero, form_), lord, HERO_TYPE_NPC);
    troops.insert(troops.begin() + static_cast<std::ptrdiff_t>(place++), std::move(troop));
  }
}

void Field::command(Visitor& player, int side, const Json& brings) {
  Json& commander = (*battle_)["commanders"][player.id().get<std::string>()];
  // Indexing has just made a null entry if he is new; on a later call everything stays as it was.
  // This must come before take(), which would otherwise create an entry with heroes alone that
  // this check then passes over.
  if (commander.is_null())
    commander = {{"side", side}, {"heroes", Json::object()}, {"lost", {0, 0}}, {"brings", brings}};
}

void Field::take(Visitor& player, Json& hero) {
  const int side = sideOf(player);
  Json there = heroIn(hero, form_);
  // Must be set before enlist(), which reckons his percents from them and takes their presence as
  // the sign of a player's hero.
  there["effects"] = effectsOn(player, there);
  Troop troop = enlist(side, there, player.role()["character"]["name"], HERO_TYPE_HERO);
  (*battle_)["commanders"][player.id().get<std::string>()]["heroes"][troop.id] = menOf(troop);
  fight_.sides[side].push_back(std::move(troop));
  if (form_.value("isExercise", false)) return;
  player.setHero(hero, {{"battleType", form_["type"]}}, worldOf(form_));
  occupy(player, hero, SOLDIER_STATE_BATTLE, worldOf(form_));
}

void Field::reinforce(Visitor& player, Json& hero) {
  if (isDecided()) return;
  const Json copies = (*battle_)["heroes"];  // he may have come with a friend's legion
  for (const auto& [id, copy] : copies.items()) {
    const bool isHe = copy.value("heroUUID", Json()) == hero["heroUUID"] &&
                      (*battle_)["records"][id]["roleType"] == HERO_TYPE_NPC;
    // A copy may outlast its troop, hence find().
    if (isHe && find(id)) leave(id);
  }
  take(player, hero);
  tellLast(sideOf(player));
  tellCounts();
}

int Field::menOf(const Troop& troop) const {
  const std::int64_t ranks = (*battle_)["records"][troop.id].value("ranks", troop.most);
  // Turns a troop's strength back into the hero's own measure, rounded up: 600 of 1200 with 1000
  // ranks are 500 men, and a last man still counts as 1. The wide type keeps the product from
  // overflowing.
  return static_cast<int>((troop.left * ranks + troop.most - 1) / troop.most);
}

std::string Field::whyNotLeave(const Json& hero) const {
  const Troop* troop = find(hero);
  if (!troop) return "[该武将不在战场|He isn't in this battle]";
  // find() gives an address inside the line, so comparing it with the line's start shows whether
  // he is first.
  const bool isFirst =
      std::ranges::any_of(fight_.sides, [=](const auto& troops) { return troop == troops.data(); });
  return isFirst ? "[交战中的武将无法离开|He stands in front and can't leave]" : "";
}

std::string Field::leave(const Json& hero) {
  if (const std::string why = whyNotLeave(hero); !why.empty()) return why;
  const std::string id = hero, lord = lordOf(id);
  for (const int side : {0, 1}) {
    auto& troops = fight_.sides[side];
    const auto found = std::ranges::find(troops, id, &Troop::id);
    if (found == troops.end()) continue;
    // Counted before the erase, which makes found invalid.
    const int men = menOf(*found);
    troops.erase(found);
    say("GC_REMOVE_WAITQUEUE", {{"location", side}, {"heroUUID", hero}});
    advance(side);
    if (!lord.empty()) {
      (*battle_)["commanders"][lord]["heroes"].erase(id);
      somebody(realm_, lord, [&](Visitor& player) { release(player, id, men); });
    }
    tellCounts();
  }
  return {};
}

void Field::release(Visitor& player, const std::string& hero, int men) const {
  Json* own = player.hero("heroUUID", hero);
  if (!own || form_.value("isExercise", false)) return;
  const int most = (*own)["hpMax"];  // he may have put off his gear meanwhile
  player.setHero(*own, {{"hp", std::min(men, most)}, {"battleType", 0}}, worldOf(form_));
  rest(player, *own, worldOf(form_));
}

// Starts at the second place because leave() refuses the first. Null if everybody behind the first
// is led.
const Troop* Field::lured() const {
  const auto& enemies = fight_.sides[1 - side_];
  for (std::size_t place = 1; place < enemies.size(); ++place) {
    if (!isLed(enemies[place].id)) return &enemies[place];
  }
  return nullptr;
}

Json Field::lure() {
  // Call this only when lured() finds somebody. The troop is copied because leave() erases it from
  // the line.
  const Troop troop = *lured();
  Json hero = (*battle_)["heroes"][troop.id];
  hero.update({{"hp", menOf(troop)}, {"lord", (*battle_)["records"][troop.id]["name"]}});
  leave(troop.id);
  return hero;
}

void Field::comeAndGo() {
  // One roll decides what happens and, by its parity, on which side. 0 to 9 brings a comrade, five
  // chances in a hundred for each side; 95 to 99 sends the last troop off if more than three stand
  // and nobody leads it. The limit of troops is checked here, not in join().
  const int chance = fight_.below(100), side = chance % 2;
  if (chance < 10 && fight_.sides[side].size() < MOST_TROOPS) {
    join(side, comrade(side, fight_.below(100)), "[援军|Reinforcement]");
  } else if (chance > 94 && fight_.sides[side].size() > 3 && !isLed(fight_.sides[side].back().id)) {
    leave(fight_.sides[side].back().id);
  }
}
