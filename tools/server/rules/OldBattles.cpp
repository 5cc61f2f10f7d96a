// Roles used to keep their battles themselves. At the next login they go on in the realm.
#include "../Realm.h"
#include "Field.h"
#include "Heroes.h"
#include "World.h"
#include "game/constant/BattleType.h"

namespace {

void adopt(Visitor& player, Json battle) {
  Json& form = battle["form"];
  const int own = form.value("defends", false) ? 1 : 0, country = player.number(ROLEBASE_COUNTRY);
  if (!form.contains("countries")) {
    form["countries"] = {country, country};
    form["countries"][1 - own] = form.value("country", country);
  }
  Json& kept = Field::open(player.realm, form, battle["over"]);
  battle.update({{"id", kept["id"]},
                 {"isChoosing", false},
                 {"commanders",
                  {{player.id(),
                    {{"side", own},
                     {"heroes", battle["own"]},
                     {"lost", battle["lost"]},
                     {"brings", form.value("brings", Json::object())}}}}}});
  kept = battle;
  player.realm.timers().start("battle", 1s, kept["id"]);
}

// Who fought for a city still stands there, with the men that he has left, and meets all the others
// in one battle. Unless it was decided meanwhile.
void takeBack(Visitor& player, const Json& siege) {
  const WorldType world = worldOf(siege["form"]);
  for (const auto& [id, men] : siege["own"].items()) {
    Json* hero = player.hero("heroUUID", id);
    if (!hero) continue;
    const Json& place = placeOf(*hero, world);
    const bool fights = (place.value("heroState", 0) & BattleType::SOLDIER_STATE_BATTLE) != 0;
    if (fights && men < place["hp"]) player.setHero(*hero, {{"hp", men}}, world);
  }
}

void adoptAll(Visitor& player) {
  Json& battles = player.role()["battles"];
  if (!battles.contains("running")) return;
  const Json old = battles["running"];
  battles.erase("running");
  battles["shown"] = 0;
  for (const Json& battle : old) {
    const bool isSiege = battle["over"] == "siege" || battle["over"] == "defence";
    isSiege ? takeBack(player, battle) : adopt(player, battle);
  }
}

// Whose battle is gone, as after a reset of the realm, is free again: also once nobody has an old
// one any more.
void release(Visitor& player) {
  for (Json& hero : player.role()["heroes"]) {
    const bool fights = (hero["heroState"].get<int>() & BattleType::SOLDIER_STATE_BATTLE) != 0;
    const int city = hero["cityID"];
    if (!fights || battleOf(player, hero["heroUUID"]) ||
        cityOf(player.realm, city)["fighting"] == 1)
      continue;
    if (!isOwn(player, city)) player.setHero(hero, {{"cityID", capitalOf(player, Map::Home)}});
    rest(player, hero);
  }
}

const Deeds DEEDS{{"login", [](Visitor& player, const std::string&, const Json&) {
                     adoptAll(player);
                     release(player);
                   }}};

}  // namespace
