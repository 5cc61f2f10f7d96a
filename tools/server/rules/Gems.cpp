// Gems: combined, polished, refined with others, and set into weapons. Whatever changes, the whole
// bag of gems is told.
#include <algorithm>
#include <array>

#include "../Realm.h"
#include "Effects.h"
#include "Goods.h"
#include "Items.h"
#include "Weapons.h"

namespace {

constexpr int GEMS = 4, NEEDED = 4, TOP_LEVEL = 9, TOP_REFINED = 6, MOST_FED = 4;
constexpr int FIRST_POLISHED = 5;  // the lowest level that can be polished
// By the gem's level, and by the refined one's.
constexpr std::array WORTH = {0, 10, 25, 60, 140, 320, 700, 1500, 3200, 7000};
constexpr std::array PROGRESS = {0, 100, 250, 600, 1400, 3200, 7000},
                     PERCENT = {0, 100, 140, 185, 240, 300, 375};
const std::string NO_GEM = "[没有这颗宝石|No such gem]";

const Json& formOf(const Visitor& player, int templateId) {
  return player.realm.script.table("goods")["goods"].at(std::to_string(templateId));
}

bool isLoose(const Json& gem) {
  return gem["bagId"] == GEMS && !gem["extraInfo"].value("isWeared", false);
}

Json* looseAt(Visitor& player, const Json& index) {
  Json* gem = itemAt(player, GEMS, index);
  return gem && isLoose(*gem) ? gem : nullptr;
}

void take(Visitor& player, const Json* gem, int count) {
  Json& items = player.role()["items"];
  Json& stack = items[static_cast<std::size_t>(gem - &items[0])];
  const int left = stack["count"].get<int>() - count;
  if (left > 0) {
    stack["count"] = left;
  } else {
    items.erase(items.begin() + (gem - &items[0]));
  }
}

void put(Visitor& player, int templateId) {
  for (Json& gem : player.role()["items"]) {
    if (gem["templateId"] != templateId || !isLoose(gem)) continue;
    gem["count"] = gem["count"].get<int>() + 1;
    return;
  }
  makeItem(player.realm, player.role(), templateId, 1);
}

std::string tellRules(Visitor& player, const Json&) {
  Json rules = Json::array();
  for (const auto& [id, form] : player.realm.script.table("goods")["goods"].items()) {
    if (form["kind"] == "gem" && form["level"] < TOP_LEVEL)
      rules.push_back({{"needTemplate", std::stoi(id)}, {"needNum", NEEDED}, {"compoundNum", 1}});
  }
  player.say("GC_GEM_INFO", {{"topLevel", TOP_LEVEL}, {"compoundInfos", rules}});
  return {};
}

std::string combine(Visitor& player, const Json& asked) {
  const int id = asked["templateId"];
  const Json& goods = player.realm.script.table("goods")["goods"];
  const auto form = goods.find(std::to_string(id));
  if (form == goods.end() || (*form)["kind"] != "gem" || (*form)["level"] >= TOP_LEVEL)
    return "[无法合成|This can't be combined]";
  if (countGoods(player, id) < NEEDED) return "[宝石不足|Not enough gems]";
  for (int lacking = NEEDED; lacking > 0;) {
    const Json& items = player.role()["items"];
    const auto stack = std::find_if(items.begin(), items.end(), [id](const Json& item) {
      return item["templateId"] == id && isLoose(item);
    });
    const int taken = std::min(lacking, (*stack)["count"].get<int>());
    take(player, &*stack, taken);
    lacking -= taken;
  }
  put(player, id + 1);
  tellGems(player);
  return {};
}

// What polishing turns it into; null when it can't be polished.
Json polished(Visitor& player, const Json& index) {
  const Json* gem = looseAt(player, index);
  if (!gem || !(*gem)["extraInfo"].value("canRefine", false)) return nullptr;
  Json refined = goodsOf(player.realm, (*gem)["templateId"].get<int>() / 100 * 100 + 50);
  refined["extraInfo"]["refineLevel"] = (*gem)["level"].get<int>() - FIRST_POLISHED + 1;
  shapeRefinedGem(player, refined);
  return refined;
}

std::string previewPolish(Visitor& player, const Json& asked) {
  const Json gem = polished(player, asked["index"]);
  if (gem.is_null()) return NO_GEM;
  player.say("GC_GEM_REFINE_PREVIEW", {{"aimRefineGem", gem}});
  return {};
}

std::string polish(Visitor& player, const Json& asked) {
  const Json gem = polished(player, asked["index"]);
  if (gem.is_null()) return NO_GEM;
  const Json& items = player.role()["items"];
  if (std::count_if(items.begin(), items.end(), &isRefinedGem) >= MOST_REFINED_GEMS)
    return "[晶石已达上限|You can't have more crystals]";
  take(player, looseAt(player, asked["index"]), 1);
  makeItem(player.realm, player.role(), gem["templateId"], 1).update(gem);
  player.say("GC_GEM_REFINE_CONFIRM", {{"success", 1}});
  tellGems(player);
  return {};
}

bool canFeed(Visitor& player, const Json& indexes) {
  if (indexes.size() > MOST_FED) return false;
  return std::all_of(indexes.begin(), indexes.end(), [&](const Json& index) {
    const Json* gem = looseAt(player, index);
    return gem && !isRefinedGem(*gem) &&
           std::count(indexes.begin(), indexes.end(), index) <= (*gem)["count"].get<int>();
  });
}

int worthAt(Visitor& player, const Json& index) {
  return WORTH.at((*looseAt(player, index))["level"]);
}

// In the order in which they are used: once the refined gem is full, the rest comes back.
Json strongestFirst(Visitor& player, Json indexes) {
  std::stable_sort(indexes.begin(), indexes.end(), [&](const Json& one, const Json& other) {
    return worthAt(player, one) > worthAt(player, other);
  });
  return indexes;
}

// The refined gem as these would leave it, with "remainGemNum", how many are too many.
Json refined(Visitor& player, const Json& index, const Json& fed) {
  const Json* before = looseAt(player, index);
  if (!before || !isRefinedGem(*before) || !canFeed(player, fed)) return nullptr;
  Json gem = *before;
  Json& extra = gem["extraInfo"];
  int level = extra["refineLevel"], progress = extra["currRefineLevel"], spare = 0;
  const auto isFull = [&] { return level == TOP_REFINED; };
  for (const Json& each : strongestFirst(player, fed)) {
    if (isFull()) {
      ++spare;
      continue;
    }
    progress += worthAt(player, each);
    for (; level < TOP_REFINED && progress >= PROGRESS.at(level); ++level)
      progress -= PROGRESS.at(level);
  }
  extra.update({{"refineLevel", level},
                {"currRefineLevel", isFull() ? PROGRESS.back() : progress},
                {"isRefineGemFull", isFull() ? 1 : 0},
                {"remainGemNum", spare}});
  shapeRefinedGem(player, gem);
  return gem;
}

std::string previewRefine(Visitor& player, const Json& asked) {
  const Json gem = refined(player, asked["index"], asked["gems"]);
  if (gem.is_null()) return NO_GEM;
  player.say("GC_REFINE_GEM_PREVIEW", {{"aimRefineGem", gem}});
  return {};
}

std::string refine(Visitor& player, const Json& asked) {
  Json gem = refined(player, asked["index"], asked["gems"]);
  if (gem.is_null() || asked["gems"].empty()) return NO_GEM;
  const int spare = gem["extraInfo"]["remainGemNum"];
  gem["extraInfo"].erase("remainGemNum");
  *looseAt(player, asked["index"]) = gem;
  const Json fed = strongestFirst(player, asked["gems"]);
  for (std::size_t i = 0; i + static_cast<std::size_t>(spare) < fed.size(); ++i)
    take(player, looseAt(player, fed[i]), 1);
  player.say("GC_REFINE_GEM_CONFIRM", {{"success", 1}, {"remainGemNum", spare}});
  tellGems(player);
  return {};
}

std::string setIn(Visitor& player, const Json& asked) {
  Json* weapon = weaponAt(player, asked["weaponId"]);
  Json* gem = looseAt(player, asked["index"]);
  if (!weapon || weapon->value("level", 0) == 0 || !gem) return NO_GEM;
  if (weapon->contains("gem")) return "[兵器上已有宝石|There is a gem in it already]";
  if ((*gem)["count"] > 1) {  // one of them leaves the stack
    (*gem)["count"] = (*gem)["count"].get<int>() - 1;
    gem = &makeItem(player.realm, player.role(), (*gem)["templateId"], 1);
  }
  (*gem)["extraInfo"]["isWeared"] = true;
  (*weapon)["gem"] = (*gem)["uuid"];
  tellGems(player);
  tellWeapon(player, asked["weaponId"]);
  return {};
}

std::string takeOut(Visitor& player, const Json& asked) {
  Json* weapon = weaponAt(player, asked["weaponId"]);
  Json& items = player.role()["items"];
  const auto gem = std::find_if(items.begin(), items.end(), [&](const Json& item) {
    return weapon && item["uuid"] == weapon->value("gem", Json());
  });
  if (gem == items.end()) return NO_GEM;
  weapon->erase("gem");
  if (isRefinedGem(*gem)) {
    (*gem)["extraInfo"].erase("isWeared");
  } else {
    const int templateId = (*gem)["templateId"];
    items.erase(gem);
    put(player, templateId);
  }
  tellGems(player);
  tellWeapon(player, asked["weaponId"]);
  return {};
}

const Requests REQUESTS{{"CG_GEM_INFO", tellRules},
                        {"CG_GEM_COMPOUND", combine},
                        {"CG_GEM_REFINE_PREVIEW", previewPolish},
                        {"CG_GEM_REFINE_CONFIRM", polish},
                        {"CG_REFINE_GEM_PREVIEW", previewRefine},
                        {"CG_REFINE_GEM_CONFIRM", refine},
                        {"CG_GEM_INLAY_EXT", setIn},
                        {"CG_GEM_TEARDOWN", takeOut}};

}  // namespace

void shapeRefinedGem(const Visitor& player, Json& gem) {
  const Json& form = formOf(player, gem["templateId"]);
  const int level = gem["extraInfo"]["refineLevel"];
  const int base = *form["attributes"].begin();
  const int now = base * PERCENT.at(level) / 100;
  gem["baseAttrs"][0]["mainValue"] = "+" + std::to_string(now);
  gem["desc"] = withAmount(form["text"], now);
  gem["extraInfo"].update({{"showStar", level}, {"refineMax", PROGRESS.at(level)}});
}
