#include "Merits.h"

#include "game/constant/BattleType.h"

namespace {

constexpr std::size_t KEPT = 2;  // pages of a chapter

void add(Json& to, const Merits& merits) {
  const Merits before = to.is_null() ? Merits() : to.get<Merits>();
  to = Merits{.kills = before.kills + merits.kills,
              .duels = before.duels + merits.duels,
              .cities = before.cities + merits.cities,
              .silver = before.silver + merits.silver,
              .medals = before.medals + merits.medals,
              .tribesmen = before.tribesmen + merits.tribesmen,
              .forCities = before.forCities + merits.forCities};
}

const Chapters CHAPTERS{{"ever", [](Realm&, WorldType) { return Json(0); }},
                        {"day", [](Realm& realm, WorldType) { return Json(realm.clock.day()); }}};

// For scripts, which want him famous.
const Deeds DEEDS{{"show deeds", [](Visitor& player, const std::string&, const Json&) {
                     const Merits merits{.kills = 90000,
                                         .duels = 12,
                                         .cities = 12,
                                         .silver = 2000,
                                         .medals = 30,
                                         .tribesmen = 90000,
                                         .forCities = 90000};
                     const std::vector<Json*> heroes{&player.role()["heroes"][0]};
                     for (const WorldType world : {WorldType::Home, WorldType::Cross})
                       writeDown(player, merits, heroes, world);
                   }}};

}  // namespace

Merits killsOf(int country, bool isForCity, int kills) {
  return {.kills = kills,
          .tribesmen = country == BattleType::COUNTRY_MAN ? kills : 0,
          .forCities = isForCity ? kills : 0};
}

void writeDown(Visitor& player, const Merits& merits, const std::vector<Json*>& heroes,
               WorldType world) {
  for (Json* hero : heroes) add((*hero)["merits"], merits);
  for (const auto& [name, now] : Chapters::all()) {
    const Json page = now(player.realm, world);
    if (page.is_null()) continue;
    Json& pages = player.role()["merits"][name];
    if (pages.is_null()) pages = Json::array();
    if (pages.empty() || pages[0]["of"] != page)
      pages.insert(pages.begin(), Json::object({{"of", page}}));
    if (pages.size() > KEPT) pages.erase(KEPT);
    add(pages[0]["merits"], merits);
  }
}

Merits meritsOf(const Json& role, const std::string& chapter, const Json& page) {
  const Json book = role.value("merits", Json::object());
  for (const Json& each : book.value(chapter, Json::array())) {
    if (each["of"] == page) return each["merits"];
  }
  return {};
}

Merits meritsOfHero(const Json& hero) { return hero.value("merits", Merits()); }
