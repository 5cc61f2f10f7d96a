// Days begin at midnight. A role hears of each, also of those on which its player was away.
#include "../Realm.h"
#include "../Rules.h"

namespace {

void awaitMidnight(Visitor& player) {
  player.timers().start("day", std::chrono::seconds(player.realm.clock.secondsToMidnight()));
}

void begin(Visitor& player, const Json&) {
  awaitMidnight(player);
  player.report("new day");
}

void enter(Visitor& player, const std::string&, const Json&) {
  if (player.timers().left("day") == 0) awaitMidnight(player);
}

const RoleEnds ENDS{{"day", begin}};
const Deeds DEEDS{{"login", enter}};

}  // namespace
