// Daily quests bring tokens of the festival, and tokens bring chests.
#include "Luck.h"

namespace {

int earnedChests(const Realm& realm, int tokens) {
  int chests = 0;
  for (const Json& step : gameOf(realm, "festival")["steps"]) {
    if (step["itemAmount"] <= tokens) chests += step["chestAmount"].get<int>();
  }
  return chests;
}

int chestsLeft(Visitor& player) {
  const Json& own = activityOf(player, "festival");
  return earnedChests(player.realm, own.value("tokens", 0)) - own.value("opened", 0);
}

void tellFestival(Visitor& player) {
  const Json& festival = gameOf(player.realm, "festival");
  player.say("GC_FESTIVAL_INTENTION",
             {{"intentionId", intentionOf(player.realm, "festival")},
              {"festivalItemName", festival["token"]},
              {"festivalItemIcon", festival["icon"]},
              {"festivalItemCount", activityOf(player, "festival").value("tokens", 0)},
              {"timerTitle", "[剩余时间|Time left]"},
              {"leftTime", secondsLeft(player.realm, "festival")},
              {"chests", festival["steps"]},
              {"title", festival["title"]},
              {"brief", festival["rules"]},
              {"chestLeft", chestsLeft(player)}});
}

std::string openChest(Visitor& player, const Json&) {
  if (!isOn(player.realm, "festival")) return OVER;
  if (chestsLeft(player) <= 0) return "[没有宝箱可开|No chests to open]";
  Json& own = activityOf(player, "festival");
  own["opened"] = own.value("opened", 0) + 1;
  winOneOf(player, "chest");
  tellFestival(player);
  return {};
}

void collect(Visitor& player, const std::string&, const Json&) {
  if (!isOn(player.realm, "festival")) return;
  Json& own = activityOf(player, "festival");
  own["tokens"] = own.value("tokens", 0) + gameOf(player.realm, "festival")["each"].get<int>();
}

const Panels PANELS{{"festival", tellFestival}};
const Requests REQUESTS{{"CG_DRAW_CHEST", openChest}};
const Deeds DEEDS{{"daily quest done", collect}, {"show lanterns", collect}};

}  // namespace
