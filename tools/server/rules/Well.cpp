// Wells that give material for gold, chests for many wishes, and one gift more.
#include "Goods.h"
#include "Luck.h"
#include "game/constant/ConsumeType.h"

namespace {

enum State { NOT_YET, CLAIMABLE, CLAIMED };

const Json& wellsOf(const Realm& realm) { return gameOf(realm, "well"); }
int wishesOf(Visitor& player) { return activityOf(player, "well").value("wishes", 0); }

int freeWishes(Visitor& player) {
  return std::max(0, wellsOf(player.realm)["free"].get<int>() - wishesOf(player));
}

State giftState(Visitor& player) {
  if (activityOf(player, "well").value("isClaimed", false)) return CLAIMED;
  return wishesOf(player) >= wellsOf(player.realm)["aim"] ? CLAIMABLE : NOT_YET;
}

void tellWells(Visitor& player) {
  const Json& table = wellsOf(player.realm);
  Json wells = Json::array(), steps = Json::array();
  for (Json well : table["wells"]) {
    well["index"] = wells.size() + 1;
    well.erase("kind");
    wells.push_back(well);
  }
  for (const Json& step : table["steps"]) {
    steps.push_back({{"wishNum", step}, {"rewardStat", wishesOf(player) >= step ? 1 : 0}});
  }
  player.say("GC_WISH_WELL_INTENTION", {{"leftTime", secondsLeft(player.realm, "well")},
                                        {"freeNum", freeWishes(player)},
                                        {"currNum", wishesOf(player)},
                                        {"desc", table["rules"]},
                                        {"wells", wells},
                                        {"levels", steps},
                                        {"rewardTemplateId", 1},
                                        {"aimWishNum", table["aim"]},
                                        {"reward", rewardsOf(player.realm, table["reward"])},
                                        {"rewardStat", giftState(player)},
                                        {"notice", table["notice"]}});
}

const Json* wellOf(const Realm& realm, const Json& parameters) {
  const Json& wells = wellsOf(realm)["wells"];
  const int index = parameters.empty() ? 0 : parameters[0].get<int>();
  return index >= 1 && index <= static_cast<int>(wells.size())
             ? &wells[static_cast<std::size_t>(index - 1)]
             : nullptr;
}

Price priceOf(Visitor& player, const Json& parameters) {
  const Json* well = wellOf(player.realm, parameters);
  return {well && freeWishes(player) == 0 ? (*well)["cost"].get<int>() : 0};
}

std::string wish(Visitor& player, const Json& parameters) {
  const Json* well = wellOf(player.realm, parameters);
  if (!isOn(player.realm, "well")) return OVER;
  if (!well) return "[没有此许愿池|No such well]";
  const int wishes = wishesOf(player) + 1;
  activityOf(player, "well")["wishes"] = wishes;
  player.gain((*well)["kind"], (*well)["num"]);
  const Json& steps = wellsOf(player.realm)["steps"];
  if (std::find(steps.begin(), steps.end(), wishes) != steps.end()) winOneOf(player, "chest");
  tellWells(player);
  return {};
}

std::string claim(Visitor& player, const Json&) {
  if (!isOn(player.realm, "well")) return OVER;
  if (giftState(player) != CLAIMABLE) return NOTHING_TO_CLAIM;
  activityOf(player, "well")["isClaimed"] = true;
  player.gain(rewardsOf(player.realm, wellsOf(player.realm)["reward"]));
  tellWells(player);
  return {};
}

const Panels PANELS{{"well", tellWells}};
const Requests REQUESTS{{"CG_WISH_WELL_EXTRA_REWARD", claim}};
const PaidActions PAID{{ConsumeType::OPEN_WISH_BOX, {priceOf, wish}}};

}  // namespace
