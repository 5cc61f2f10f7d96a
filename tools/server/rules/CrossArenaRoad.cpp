// What all rounds of the arena between servers bring together.
#include "CrossArena.h"
#include "game/constant/CapitalType.h"
#include "game/constant/ConsumeType.h"

namespace {

const Json& table(const Realm& realm) { return realm.script.table("crossarena"); }
Json& own(Visitor& player) { return player.role()["crossArena"]; }

// A round that was missed counts as lost once all have been fought.
struct Road {
  Json rounds = Json::array();
  int score = 0, coupons = 0;
  bool isComplete = true;
};
Road roadOf(Visitor& player) {
  Road road;
  const bool isAtEnd = isOver(phaseOf(player.realm, CROSS_ARENA));
  for (int round = 1; round <= table(player.realm)["rounds"]; ++round) {
    const Json fought = own(player)["rounds"].value(std::to_string(round), Json::object());
    const bool isFinished = isAtEnd || !fought.empty();
    Json told = fought.empty() ? Json({{"oppName", "[缺席|Missed]"}}) : fought;
    told.update({{"round", round}, {"finish", isFinished ? 1 : 0}});
    road.rounds.push_back(told);
    road.score += fought.value("score", 0);
    road.isComplete = road.isComplete && isFinished;
  }
  road.coupons = static_cast<int>(road.score * table(player.realm)["road"]["factor"].get<double>());
  return road;
}

std::string tellRoad(Visitor& player, const Json&) {
  const Road road = roadOf(player);
  const Json& rules = table(player.realm)["road"];
  const int draws = own(player)["draws"], left = rules["draws"].get<int>() - draws;
  player.say("GC_CROSS_ARENA_BRIEF_PANEL",
             {{"roundRecords", road.rounds},
              {"scoreTotal", road.score},
              {"coupon", road.coupons},
              {"complete", road.isComplete ? 1 : 0},
              {"gold", rules["gold"]},
              {"rewardState", road.isComplete && left > 0 ? 1 : 0},
              {"couponCoeff", rules["factor"]},
              {"drawLeft", left},
              {"free", draws == 0 ? 1 : 0},
              {"extraInfo", {{"leftTime", secondsLeftOf(player.realm, CROSS_ARENA)}}}});
  return {};
}

Price priceOfRoad(Visitor& player, const Json&) {
  return {own(player)["draws"] == 0 ? 0 : table(player.realm)["road"]["gold"].get<int>()};
}
std::string drawRoad(Visitor& player, const Json&) {
  const Road road = roadOf(player);
  const int draws = own(player)["draws"];
  if (!isInCrossArena(player) || !road.isComplete || draws >= table(player.realm)["road"]["draws"])
    return NOTHING_TO_CLAIM;
  own(player)["draws"] = draws + 1;
  player.gain(CapitalType::TYPE_COUPON, road.coupons);
  return tellRoad(player, {});
}

const Requests REQUESTS{{"CG_CROSS_ARENA_BRIEF_PANEL", tellRoad}};
const PaidActions PAID{{ConsumeType::CROSS_ROAD_REWARD, {priceOfRoad, drawRoad}}};

}  // namespace

int unclaimedRoad(Visitor& player) {
  return own(player)["draws"] == 0 ? roadOf(player).coupons : 0;
}
