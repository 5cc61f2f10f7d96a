// Gold that is spent brings golden chests, and many of those bring gifts.
#include "Luck.h"
#include "game/constant/CapitalType.h"

namespace {

enum Kind { BOX = 1, RED_BAG };
constexpr int SPENT = 2;  // what is counted

int boxesOf(Visitor& player) {
  return activityOf(player, "boxes").value("spent", 0) /
         gameOf(player.realm, "boxes")["gold"].get<int>();
}

int giftsOf(Visitor& player) {
  int gifts = 0;
  for (const Json& step : gameOf(player.realm, "boxes")["steps"]) {
    if (step["boxCount"] <= boxesOf(player)) gifts += step["redBagCount"].get<int>();
  }
  return gifts;
}

// How many wait to be opened.
int left(Visitor& player, Kind kind) {
  const Json& own = activityOf(player, "boxes");
  return kind == BOX ? boxesOf(player) - own.value("openedBoxes", 0)
                     : giftsOf(player) - own.value("openedGifts", 0);
}

void tellBoxes(Visitor& player) {
  const Json& boxes = gameOf(player.realm, "boxes");
  player.say("GC_GOLD_BOX_INTENTION", {{"statType", SPENT},
                                       {"leftTime", secondsLeft(player.realm, "boxes")},
                                       {"currNum", activityOf(player, "boxes").value("spent", 0)},
                                       {"desc", boxes["rules"]},
                                       {"totalBox", boxesOf(player)},
                                       {"currBoxNum", left(player, BOX)},
                                       {"currRedBagNum", left(player, RED_BAG)},
                                       {"levels", boxes["steps"]}});
}

std::string open(Visitor& player, const Json& asked) {
  if (!isOn(player.realm, "boxes")) return OVER;
  const Kind kind = asked["randomType"] == BOX ? BOX : RED_BAG;
  if (left(player, kind) <= 0) return "[没有宝箱可开|No chests to open]";
  Json& own = activityOf(player, "boxes");
  const char* opened = kind == BOX ? "openedBoxes" : "openedGifts";
  own[opened] = own.value(opened, 0) + 1;
  winOneOf(player, kind == BOX ? "chest" : "red box");
  player.say("GC_GOLD_BOX_UPDATE",
             {{"currBoxNum", left(player, BOX)}, {"currRedBagNum", left(player, RED_BAG)}});
  return {};
}

void count(Visitor& player, const std::string&, const Json& spent) {
  const int currency = spent["currency"];
  const bool isGold =
      currency == CapitalType::TYPE_GOLD_CHARGE || currency == CapitalType::TYPE_GOLD_GIFT;
  if (!isGold || !isOn(player.realm, "boxes")) return;
  Json& own = activityOf(player, "boxes");
  own["spent"] = own.value("spent", 0) + spent["amount"].get<int>();
}

const Panels PANELS{{"boxes", tellBoxes}};
const Requests REQUESTS{{"CG_GOLD_BOX_RANDOM", open}};
const Deeds DEEDS{{"spent", count}};

}  // namespace
