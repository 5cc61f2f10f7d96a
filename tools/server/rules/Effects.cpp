#include "Effects.h"

#include <algorithm>

#include "../Realm.h"

namespace {

bool isTrueOf(const Json& about, const Json& where) {
  return std::ranges::all_of(where.items(), [&](const auto& each) {
    const Json is = about.value(each.key(), Json());
    return each.value().is_array() ? std::ranges::count(each.value(), is) > 0 : is == each.value();
  });
}

}  // namespace

Json effectsOn(Visitor& player) {
  Json all = Json::object();
  for (const auto& [group, has] : Effects::all()) all[group] = has(player);
  return all;
}

Json effectsOn(Visitor& player, const Json& hero) {
  Json all = effectsOn(player);
  for (const auto& [group, has] : HeroEffects::all()) all[group] = has(player, hero);
  return all;
}

std::map<std::string, int> percentsOf(const Realm& realm, const Json& about) {
  std::map<std::string, int> percents;
  for (const auto& [group, effects] : realm.script.table("effects").items()) {
    for (const Json& id : about.value(group, Json::array())) {
      const Json& effect = effects.at(id.dump());
      if (isTrueOf(about, effect.value("where", Json::object())))
        percents[effect["raises"]] += effect["by"].get<int>();
    }
  }
  return percents;
}

int raised(Visitor& player, const std::string& value, int amount, Json about) {
  about.update(effectsOn(player));
  return amount * (100 + percentsOf(player.realm, about)[value]) / 100;
}

std::string effectText(const Realm& realm, const std::string& group, int id) {
  const Json& effect = realm.script.table("effects")[group].at(std::to_string(id));
  return withAmount(effect["text"], std::abs(effect["by"].get<int>()));
}

std::string withAmount(std::string text, int amount) {
  for (auto at = text.find('#'); at != text.npos; at = text.find('#', at))
    text.replace(at, 1, std::to_string(amount));
  return text;
}
