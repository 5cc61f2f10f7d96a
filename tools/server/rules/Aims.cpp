// Goals for logins and levels, and what they earn.
#include <algorithm>

#include "../Realm.h"
#include "Days.h"
#include "Prizes.h"
#include "game/constant/GameFuncType.h"

namespace {

std::string claim(Visitor& player, const char* list, const Json& reached, const Json& id) {
  Json& aims = player.role()[list];
  const auto aim =
      std::find_if(aims.begin(), aims.end(), [&](const Json& each) { return each["id"] == id; });
  if (aim == aims.end() || (*aim)["getPrize"] != 0 || (*aim)["target"] > reached)
    return NOTHING_TO_CLAIM;
  if (const std::string refusal = givePrizes(player, (*aim)["rewards"]); !refusal.empty())
    return refusal;
  (*aim)["getPrize"] = 1;
  return {};
}

std::string claimLogins(Visitor& player, const Json& asked) {
  return claim(player, "signAims", player.role()["signTimes"], asked["aimId"]);
}

std::string claimLevel(Visitor& player, const Json& asked) {
  return claim(player, "levelAims", player.number(ROLEBASE_LEVEL), asked["aimId"]);
}

// Once for each day on which he plays.
void countDay(Visitor& player, const std::string&, const Json&) {
  if (!player.isPlaying) return;
  Json& role = player.role();
  const int day = player.realm.clock.day();
  if (role.value("lastSign", day) < day) role["signTimes"] = role["signTimes"].get<int>() + 1;
  role["lastSign"] = day;
}

// The goals' button shines while something may be claimed.
void tellWaiting(Visitor& player, const std::string&, const Json&) {
  const auto waits = [&](const char* list, const Json& reached) {
    return std::ranges::any_of(player.role()[list], [&](const Json& aim) {
      return aim["getPrize"] == 0 && aim["target"] <= reached;
    });
  };
  const int shines = waits("signAims", player.role()["signTimes"]) ||
                     waits("levelAims", player.number(ROLEBASE_LEVEL));
  if (!player.isPlaying || player.told.value("aims", -1) == shines) return;
  player.told["aims"] = shines;
  player.say("GC_CONDITION_CHAR_FUNC_STATES", {{"funcs",
                                                {{{"funcId", GameFuncType::OPEN_AIMS},
                                                  {"state", 1},
                                                  {"extraInfo", {{"shine", shines}}}}}}});
}

const Deeds DEEDS{{"login", countDay}, {"new day", countDay}, {"", tellWaiting}};
const Requests REQUESTS{{"CG_AIM_SIGN_REWARD", claimLogins}, {"CG_AIM_LEVEL_REWARD", claimLevel}};
const DailyAnswers DAILY_ANSWERS{"CG_AIM_SIGN"};

}  // namespace
