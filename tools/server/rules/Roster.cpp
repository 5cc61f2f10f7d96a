#include "Roster.h"

#include <algorithm>
#include <map>
#include <stdexcept>

#include "../Console.h"
#include "../Realm.h"
#include "Effects.h"

namespace {

constexpr int IDLE = 4;

const Json& formOf(const Realm& realm, int id) {
  return realm.script.table("heroes")["heroes"].at(std::to_string(id));
}

int formOf(const Json& hero) { return hero.value("form", hero["heroID"].get<int>()); }

bool isFrontFull(Visitor& player) {
  const Json& heroes = player.role()["heroes"];
  return std::count_if(heroes.begin(), heroes.end(), [](const Json& each) {
           return each["isWaiting"] == 0;
         }) >= player.number(ROLEBASE_MAX_HERO_COUNT);
}

std::string idOf(const Json& role, int hero) {
  constexpr long HEROES = 1000;
  return std::to_string(std::stol(role["character"]["roleUUID"].get<std::string>()) * HEROES +
                        hero);
}

void rename(Json& value, const std::map<std::string, std::string>& names) {
  if (value.is_string()) {
    const auto name = names.find(value);
    if (name != names.end()) value = name->second;
  } else if (value.is_array()) {
    for (Json& each : value) rename(each, names);
  } else if (value.is_object()) {
    Json renamed = Json::object();
    for (auto& [key, each] : value.items()) {
      rename(each, names);
      const auto name = names.find(key);
      renamed[name == names.end() ? key : name->second] = std::move(each);
    }
    value = std::move(renamed);
  }
}

// In what was kept in earlier days one man stands for ten. He would lose them while his values are
// added up anew, one part after the other.
void countMen(Json& hero) {
  constexpr int ROW = 10;
  const int men = hero["matrixSoldier"], most = hero["hpMax"];
  if (men * ROW / 2 > most) return;  // nothing else makes them several times as many
  hero["matrixSoldier"] = men * ROW;
  for (Json& values : hero["given"]) {
    if (values.contains("matrixSoldier"))
      values["matrixSoldier"] = values["matrixSoldier"].get<int>() * ROW;
  }
}

// All that he is: by himself, by what others give him, and by what strengthens his lord's heroes.
void feel(Visitor& player, Json& hero) {
  constexpr const char* RAISED[] = {"atk", "defence", "skillAtk", "skillDefence", "hpMax"};
  countMen(hero);
  Json now = heroValues(player.realm, formOf(hero), hero["level"]);
  const auto add = [&](const std::string& name, int amount) {
    now[name] = now.value(name, 0) + amount;
  };
  for (const Json& values : hero.value("given", Json::object())) {
    for (const auto& [name, amount] : values.items()) {
      add(name, amount);
      if (name == "govern") add("atk", amount), add("defence", amount);
      if (name == "brave") add("skillAtk", amount), add("skillDefence", amount);
      if (name == "matrixSoldier") add("hpMax", amount);
    }
  }
  auto percents = percentsOf(player.realm, effectsOn(player, hero));
  for (const char* name : RAISED) now[name] = now[name].get<int>() * (100 + percents[name]) / 100;
  now["matrixSoldier"] = now["hpMax"];
  now["hp"] = std::min(hero["hp"], now["hpMax"]);
  Json changed = Json::object();
  for (const auto& [name, value] : now.items()) {
    if (hero.value(name, Json()) != value) changed[name] = value;
  }
  if (!changed.empty()) player.setHero(hero, changed);
  if (hero.value("cross", Json::object()).value("hp", 0) > hero["hpMax"])
    player.setHero(hero, {{"hp", hero["hpMax"]}}, WorldType::Cross);
}

Json raiseHeroes(Desk& desk, Line& line) {
  const int level = std::stoi(line.word());
  return desk.each([&](Visitor& player) {
    for (Json& hero : player.role()["heroes"]) {
      player.setHero(hero, {{"level", level}, {"currentExp", 0}});
      feel(player, hero);
    }
  });
}

const Commands COMMANDS{
    {"heroes", {raiseHeroes, "LEVEL: all heroes have this level, without a deed of theirs"}}};

}  // namespace

Json heroValues(const Realm& realm, int id, int level) {
  const Json& form = formOf(realm, id);
  const int quality = form["quality"], govern = form["govern"], brave = form["brave"];
  const int troops = 600 + 300 * quality + 12 * brave + (100 + 20 * quality) * (level - 1);
  const int attack = 60 + 10 * quality + (8 + quality) * (level - 1),
            defence = 40 + 10 * quality + (6 + quality) * (level - 1);
  return {{"level", level},
          {"govern", govern},
          {"brave", brave},
          {"block", 10 + quality},
          {"atk", attack + govern},
          {"defence", defence + govern},
          {"skillAtk", attack + brave},
          {"skillDefence", defence + brave},
          {"hpMax", troops},
          {"matrixSoldier", troops},
          {"expMax", 1600 * level}};
}

Json heroOf(const Realm& realm, int id, int level) {
  const Json &table = realm.script.table("heroes"), &form = formOf(realm, id);
  const Json &troop = table["troops"][form["troop"].dump()],
             &land = table["lands"][form["land"].dump()];
  Json tactics = Json::array();
  for (const Json& each : form["tactics"]) {
    const Json& tactic = table["tactics"][each.dump()];
    tactics.push_back({{"tacticId", each},
                       {"icon", tactic["icon"]},
                       {"name", tactic["name"]},
                       {"suffix", "[壹|I]"}});
  }
  Json hero = {{"heroUUID", std::to_string(5000 + id)},
               {"heroID", id},
               {"name", form["name"]},
               {"headIconID", form["face"]},
               {"modelID", form["face"]},
               {"quality", form["quality"]},
               {"sex", form["sex"]},
               {"skillID", id},
               {"skillName", form["skill"]},
               {"skillSuffix", "[壹|I]"},
               {"tacticInfos", tactics},
               {"currentExp", 0},
               {"soldierType", form["troop"]},
               {"soldierName", troop["name"]},
               {"recruitCostGrain", troop["grain"]},
               {"cityID", 1},
               {"heroState", IDLE},
               {"terrainTalentName", land["name"]},
               {"terrainTalentSuffix", "[壹|I]"},
               {"terrainTalentDesc", effectText(realm, "lands", form["land"])},
               {"heroTalent", form["story"]},
               {"isWaiting", 0}};
  hero.update(heroValues(realm, id, level));
  hero["hp"] = hero["hpMax"];
  return hero;
}

int heroWithFace(const Realm& realm, int face) {
  for (const auto& [id, form] : realm.script.table("heroes")["heroes"].items()) {
    if (form["face"] == face) return std::stoi(id);
  }
  throw std::out_of_range("no hero has the face " + std::to_string(face));
}

std::string whyNotGainHero(Visitor& player, int id) {
  const Json& heroes = player.role()["heroes"];
  if (player.hero("heroID", id)) return "[他已在您麾下|He serves you already]";
  const int places =
      player.number(ROLEBASE_MAX_HERO_COUNT) + player.number(ROLEBASE_WAITING_MAX_HERO_COUNT);
  return static_cast<int>(heroes.size()) < places ? ""
                                                  : "[武将位已满|No free place for another hero]";
}

std::string gainHero(Visitor& player, int id, int level) {
  if (const std::string refusal = whyNotGainHero(player, id); !refusal.empty()) return refusal;
  Json& heroes = player.role()["heroes"];
  const bool waits = isFrontFull(player);
  Json hero = heroOf(player.realm, id, level);
  hero["heroUUID"] = idOf(player.role(), id);
  hero["cityID"] = player.number(ROLEBASE_COUNTRY);  // its capital
  hero["order"] = heroes.size() + 1;
  heroes.push_back(hero);
  player.say(waits ? "GC_WAITING_HERO_ADD" : "GC_HERO_ADD", {{"hero", hero}});
  if (waits) player.setHero(heroes.back(), {{"isWaiting", 1}});
  return {};
}

void strengthen(Visitor& player, Json& hero, const std::string& by, const Json& values) {
  countMen(hero);
  hero["given"][by] = values;
  feel(player, hero);
}

void strengthenHeroes(Visitor& player) {
  for (Json& hero : player.role()["heroes"]) feel(player, hero);
}

int roomToLearn(Visitor& player, const Json& hero) {
  int room = -1 - hero["currentExp"].get<int>();
  for (int level = hero["level"]; level <= player.number(ROLEBASE_LEVEL); ++level)
    room += heroValues(player.realm, formOf(hero), level)["expMax"].get<int>();
  return room;
}

int teachHero(Visitor& player, Json& hero, int amount) {
  const int most = player.number(ROLEBASE_LEVEL), form = formOf(hero), before = hero["level"];
  if (before >= most) return 0;
  amount = std::min(raised(player, "learning", amount), roomToLearn(player, hero));
  int level = before, held = hero["currentExp"].get<int>() + amount;
  while (level < most) {
    const int next = heroValues(player.realm, form, level)["expMax"];
    if (held < next) break;
    held -= next;
    ++level;
  }
  if (level > before) {
    player.setHero(hero, {{"level", level}});
    feel(player, hero);
  }
  player.setHero(hero, {{"currentExp", held}});
  for (int reached = before + 1; reached <= level; ++reached)
    player.report("hero level", {{"level", reached}});
  return amount;
}

void turnInto(Visitor& player, Json& hero, int form) {
  Json now = heroOf(player.realm, form, hero["level"]);
  for (const char* own :
       {"heroUUID", "heroID", "hp", "currentExp", "cityID", "heroState", "isWaiting"})
    now[own] = hero[own];
  hero.update(now);
  hero["form"] = form;
  feel(player, hero);
  player.say("GC_HERO_UPDATE", {{"hero", hero}});
}

void tellApart(Visitor& player) {
  Json& role = player.role();
  std::map<std::string, std::string> names;
  for (const Json& hero : role["heroes"]) {
    const std::string id = idOf(role, hero["heroID"]);
    if (hero["heroUUID"] != id) names[hero["heroUUID"]] = id;
  }
  if (names.empty()) return;
  for (const char* part : {"heroes", "items", "cards", "timers", "battles"})
    if (role.contains(part)) rename(role[part], names);
}

void fillRoster(const Realm& realm, Json& role) {
  int order = 0;
  for (Json& hero : role["heroes"]) {
    Json known = heroOf(realm, hero["heroID"], hero.value("level", 1));
    known["order"] = ++order;
    known["cityID"] = numberOf(role, ROLEBASE_COUNTRY);
    known.update(hero);
    hero = known;
  }
}
