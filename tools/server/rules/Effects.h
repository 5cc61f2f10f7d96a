// What strengthens whom, and by how much. data/effects.json says it once, for rules and for
// readers:
//
//   yield = raised(player, "yield", yield, {{"area", 3}});
//   effectText(realm, "technologies", 4);  // "[农田产量提高10%|Farms yield 10% more]"
//
// A feature tells the ids of those of its effects that a player has, or one of his heroes. What is
// there twice counts twice:
//
//   const Effects EFFECTS{{"technologies", researched}};
//   const HeroEffects HERO_EFFECTS{{"stars", [](Visitor& player, const Json& hero) { … }}};
#pragma once

#include "../Rules.h"

struct Effects : Rules<Effects, std::string, std::function<Json(Visitor& player)>> {
  using Rules::Rules;
};
struct HeroEffects
    : Rules<HeroEffects, std::string, std::function<Json(Visitor& player, const Json& hero)>> {
  using Rules::Rules;
};

// All in force for him, as {"technologies": [1, 4]}.
Json effectsOn(Visitor& player);
Json effectsOn(Visitor& player, const Json& hero);

// The percent by what they raise. `about` has effects in that form, and what "where" asks for.
std::map<std::string, int> percentsOf(const Realm& realm, const Json& about);

int raised(Visitor& player, const std::string& value, int amount, Json about = Json::object());

std::string effectText(const Realm& realm, const std::string& group, int id);
std::string withAmount(std::string text, int amount);  // in the place of each "#"
