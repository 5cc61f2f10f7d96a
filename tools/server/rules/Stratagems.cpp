// Officials put stratagems on cities; each then rests for a while.
#include "Stratagems.h"

#include "Effects.h"
#include "tools/world/Geography.h"

namespace {

constexpr const char *RESTS = "stratagem", *STRATAGEMS = "stratagems";

const Json* formOf(const Realm& realm, const Json& id) {
  for (const Json& form : realm.script.table(STRATAGEMS)) {
    if (form["civilTmplId"] == id) return &form;
  }
  return nullptr;
}

// Whoever knows it must serve the player; the first one every lord knows himself.
bool isKnown(Visitor& player, const Json& form) {
  const Json& serving = player.role()["advisors"];
  return !form.contains("advisor") ||
         std::find(serving.begin(), serving.end(), form["advisor"]) != serving.end();
}

std::string tellList(Visitor& player, const Json&) {
  Json list = Json::array();
  for (Json form : player.realm.script.table(STRATAGEMS)) {
    if (!isKnown(player, form)) continue;
    form["buffDesc"] = effectText(player.realm, STRATAGEMS, form["civilTmplId"]);
    form["leftCdTime"] = player.timers().left(RESTS, form["civilTmplId"]);
    list.push_back(form);
  }
  player.say("GC_CIVIL_BUFF_LIST", {{"civilOfficials", list}});
  return {};
}

// Each client takes what begins or ends for its own lord's; the list says which ones really rest.
void announce(Realm& realm, const std::string& message, const Json& fields) {
  realm.announce(message, fields);
  for (Visitor* player : std::vector(realm.players())) {
    if (player->isPlaying) tellList(*player, {});
  }
}

// From 1, a plain, to 5, a forest. What has a picture of its own counts as a city.
int terrainClass(int city) {
  const int terrain = geography::terrainOf(geography::charted()[city - 1]);
  return terrain > 5 ? 4 : terrain;
}

bool fits(Visitor& player, const Json& form, const Json& city) {
  const Json& terrains = form["suitTerrains"];
  if (std::ranges::count(terrains, Json(terrainClass(city["cityID"]))) == 0) return false;
  const bool isOwn = city["country"] == player.number(ROLEBASE_COUNTRY),
             fights = city["fighting"] == 1;
  const int belongs = form["cityBelong"], state = form["battleState"];
  return (belongs != 1 || isOwn) && (belongs != 2 || !isOwn) && (state != 0 || !fights) &&
         (state != 1 || fights);
}

std::string use(Visitor& player, const Json& asked) {
  const Json* form = formOf(player.realm, asked["civilTmplId"]);
  const int city = asked["targetId"];
  if (!form || !isKnown(player, *form) || city < 1 || city > cityCount())
    return "[计策无效|No such stratagem]";
  if (player.timers().left(RESTS, (*form)["civilTmplId"]) > 0) return "[计策冷却中|Not ready yet]";
  Json& record = cityOf(player.realm, city);
  if (!fits(player, *form, record)) return "[此城不可用此计|It doesn't fit this city]";
  const int lasts = (*form)["lifeTime"];
  const Json buff = {{"buffTmplId", (*form)["buffTmplId"]},
                     {"name", (*form)["buffName"]},
                     {"icon", (*form)["effectIconId"]},
                     {"desc", effectText(player.realm, STRATAGEMS, (*form)["civilTmplId"])},
                     {"leftTime", lasts},
                     {"visible", 1}};
  const Json of = {{"city", city}, {"buff", buff["buffTmplId"]}};
  std::erase_if(record["buffs"].get_ref<Json::array_t&>(),
                [&](const Json& each) { return each["buffTmplId"] == buff["buffTmplId"]; });
  record["buffs"].push_back(buff);
  player.timers().start(RESTS, std::chrono::seconds((*form)["cdTime"].get<int>()),
                        (*form)["civilTmplId"]);
  player.realm.timers().start(STRATAGEM, std::chrono::seconds(lasts), of);
  announce(player.realm, "GC_BUFF_ADD", {{"targetId", city}, {"buff", buff}});
  return {};
}

const Requests REQUESTS{{"CG_REQUEST_CIVIL_LIST", tellList}, {"CG_USE_BUFF", use}};

void lift(Realm& realm, const Json& of) {
  const int city = of["city"];
  std::erase_if(cityOf(realm, city)["buffs"].get_ref<Json::array_t&>(),
                [&](const Json& each) { return each["buffTmplId"] == of["buff"]; });
  announce(realm, "GC_BUFF_REMOVE", {{"targetId", city}, {"buffTmplId", of["buff"]}});
}

const RealmEnds ENDS{{STRATAGEM, lift}};

}  // namespace

const Json& stratagemOf(const Realm& realm, int advisor) {
  const Json& all = realm.script.table(STRATAGEMS);
  return *std::ranges::find_if(
      all, [=](const Json& each) { return each.value("advisor", 0) == advisor; });
}

void liftStratagems(Realm& realm, int city) {
  const Json buffs = cityOf(realm, city)["buffs"];
  for (const Json& buff : buffs) {
    const Json of = {{"city", city}, {"buff", buff["buffTmplId"]}};
    realm.timers().stop(STRATAGEM, of);
    lift(realm, of);
  }
}

Json stratagemsOn(Realm& realm, int city, bool defends) {
  Json ids = Json::array();
  for (const Json& buff : cityOf(realm, city)["buffs"]) ids.push_back(buff["buffTmplId"]);
  return {{STRATAGEMS, ids}, {"defends", defends}};
}

int worthOf(Realm& realm, int city, bool defends, int men) {
  int percent = 100;
  for (const auto& [value, by] : percentsOf(realm, stratagemsOn(realm, city, defends)))
    percent += value == "output" ? 0 : by;
  return static_cast<int>(std::int64_t(men) * percent / 100);
}
