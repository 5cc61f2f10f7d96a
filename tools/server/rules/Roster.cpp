#include "Roster.h"

#include <algorithm>
#include <stdexcept>

#include "../Realm.h"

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

// So much more, or less, than he had.
void add(Visitor& player, Json& hero, const Json& former, const Json& now) {
  Json changed = Json::object();
  for (const Json& values : {former, now}) {
    for (const auto& [name, amount] : values.items()) {
      const int more = now.value(name, 0) - former.value(name, 0);
      if (more != 0) changed[name] = hero.value(name, 0) + more;
    }
  }
  if (changed.empty()) return;
  const int most = changed.value("hpMax", hero["hpMax"].get<int>());
  if (hero["hp"] > most) changed["hp"] = most;
  player.setHero(hero, changed);
}

}  // namespace

Json heroValues(const Realm& realm, int id, int level) {
  const Json& form = formOf(realm, id);
  const int quality = form["quality"], govern = form["govern"], brave = form["brave"];
  const int troops = 600 + 300 * quality + 12 * brave + (100 + 20 * quality) * (level - 1);
  return {{"level", level},
          {"atk", 60 + govern + 10 * quality + (8 + quality) * (level - 1)},
          {"defence", 40 + brave + 10 * quality + (6 + quality) * (level - 1)},
          {"hpMax", troops},
          {"matrixSoldier", troops / 10},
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
               {"brave", form["brave"]},
               {"govern", form["govern"]},
               {"block", 10 + form["quality"].get<int>()},
               {"currentExp", 0},
               {"soldierType", form["troop"]},
               {"soldierName", troop["name"]},
               {"recruitCostGrain", troop["grain"]},
               {"cityID", 1},
               {"heroState", IDLE},
               {"terrainTalentName", land["name"]},
               {"terrainTalentSuffix", "[壹|I]"},
               {"terrainTalentDesc", land["effect"]},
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
  hero["cityID"] = player.number(ROLEBASE_COUNTRY);  // its capital
  hero["order"] = heroes.size() + 1;
  heroes.push_back(hero);
  player.say(waits ? "GC_WAITING_HERO_ADD" : "GC_HERO_ADD", {{"hero", hero}});
  if (waits) player.setHero(heroes.back(), {{"isWaiting", 1}});
  return {};
}

void strengthen(Visitor& player, Json& hero, const std::string& by, const Json& values) {
  const Json former = hero.value("given", Json::object()).value(by, Json::object());
  hero["given"][by] = values;
  add(player, hero, former, values);
}

int teachHero(Visitor& player, Json& hero, int amount) {
  const int most = player.number(ROLEBASE_LEVEL), form = formOf(hero), before = hero["level"];
  if (before >= most) return 0;
  int level = before, held = hero["currentExp"].get<int>() + amount;
  while (level < most) {
    const int next = heroValues(player.realm, form, level)["expMax"];
    if (held < next) break;
    held -= next;
    ++level;
  }
  const Json values = heroValues(player.realm, form, level);
  add(player, hero, heroValues(player.realm, form, before), values);
  player.setHero(hero, {{"currentExp", std::min<int>(held, values["expMax"].get<int>() - 1)}});
  return amount;
}

void turnInto(Visitor& player, Json& hero, int form) {
  const int level = hero["level"];
  const Json former = heroOf(player.realm, formOf(hero), level);
  Json now = heroOf(player.realm, form, level);
  for (const char* own : {"heroUUID", "heroID", "currentExp", "cityID", "heroState", "isWaiting"})
    now[own] = hero[own];
  for (const char* value : {"atk", "defence", "brave", "govern", "hpMax", "matrixSoldier"}) {
    now[value] =
        hero[value].get<int>() + now[value].get<int>() - former[value].get<int>();  // and his gear
  }
  now["hp"] = std::min(hero["hp"].get<int>(), now["hpMax"].get<int>());
  hero.update(now);
  hero["form"] = form;
  player.say("GC_HERO_UPDATE", {{"hero", hero}});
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
