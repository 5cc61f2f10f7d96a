// The lucky wheel: one turn a day is free. What was drawn waits until it is taken, also when the
// link is lost or the days are over.
#include "Luck.h"

namespace {

enum State { BEGIN = 1, TURNING, WAITING };
enum Option { TURN = 1, RECEIVE };
constexpr const char* DRAWN = "wheelPrize";  // its place, in the role

const Json& prizes(const Realm& realm) { return gameOf(realm, "prizes")["wheel"]; }

bool hasFreeTurn(Visitor& player) {
  return activityOf(player, "wheel").value("turnedOn", -1) != player.realm.clock.day();
}

void tellWheel(Visitor& player, State state) {
  const Json& wheel = gameOf(player.realm, "wheel");
  Json details = Json::array();
  for (const Json& prize : prizes(player.realm)) {
    details.push_back({{"prizeType", prize["prizeType"]},
                       {"iconId", prize["iconId"]},
                       {"itemName", nameOf(prize)},
                       {"amount", prize["amount"]}});
  }
  const int post = player.role().value(DRAWN, activityOf(player, "wheel").value("post", 0));
  player.say("GC_ROULETTE_INTENTION", {{"intentionId", intentionOf(player.realm, "wheel")},
                                       {"state", state},
                                       {"goldCost", wheel["gold"]},
                                       {"freeCount", hasFreeTurn(player) ? 1 : 0},
                                       {"post", post},
                                       {"rewardDetails", details},
                                       {"notice", wheel["notice"]}});
}

std::string turn(Visitor& player) {
  if (!isOn(player.realm, "wheel")) return OVER;
  if (player.role().contains(DRAWN)) return "[请先领取奖品|Take your prize first]";
  Json& own = activityOf(player, "wheel");
  if (hasFreeTurn(player)) {
    own["turnedOn"] = player.realm.clock.day();
  } else if (const std::string lacking = player.pay({gameOf(player.realm, "wheel")["gold"]});
             !lacking.empty()) {
    return lacking;
  }
  own["post"] = player.realm.draw(static_cast<int>(prizes(player.realm).size()));
  player.role()[DRAWN] = own["post"];
  tellWheel(player, TURNING);
  return {};
}

std::string receive(Visitor& player) {
  if (!player.role().contains(DRAWN)) return NOTHING_TO_CLAIM;
  const std::size_t drawn = player.role()[DRAWN];
  player.role().erase(DRAWN);
  activityOf(player, "wheel")["post"] = drawn;  // it may come from earlier days
  Json prize = prizes(player.realm)[drawn];
  win(player, prize);
  tellWheel(player, BEGIN);
  return {};
}

std::string play(Visitor& player, const Json& asked) {
  return asked["option"] == TURN ? turn(player) : receive(player);
}

const Panels PANELS{{"wheel", [](Visitor& player) {
                       tellWheel(player, player.role().contains(DRAWN) ? WAITING : BEGIN);
                     }}};
const Requests REQUESTS{{"CG_ROULETTE", play}};

}  // namespace
