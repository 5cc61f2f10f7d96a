// Days begin at midnight. A role hears of each, also of those on which its player was away.
#include "Days.h"

#include "../Realm.h"
#include "../Rules.h"

namespace {

constexpr const char* ASKED = "daily answers";

void awaitMidnight(Visitor& player) {
  player.timers().start("day", std::chrono::seconds(player.realm.clock.secondsToMidnight()));
}

void answer(Visitor& player, const std::string& request, const Json& asked) {
  if (const Rule* rule = Requests::find(request)) (*rule)(player, asked);
  if (const Json* messages = player.realm.script.answer(request, asked))
    player.realm.tellAll(player, *messages, asked);
}

void begin(Visitor& player, const Json&) {
  awaitMidnight(player);
  player.report("new day");
  if (!player.isPlaying) return;
  const Json all = player.told[ASKED];
  for (const auto& [request, asked] : all.items()) answer(player, request, asked);
}

void enter(Visitor& player, const std::string&, const Json&) {
  player.told[ASKED] = Json::object();
  if (player.timers().left("day") == 0) awaitMidnight(player);
}

void remember(Visitor& player, const std::string& deed, const Json& details) {
  if (DailyAnswers::all().contains(deed)) player.told[ASKED][deed] = details;
}

const RoleEnds ENDS{{"day", begin}};
void awaitNext(Visitor& player, const std::string&, const Json&) {
  if (player.timers().left("day") > 0) awaitMidnight(player);
}

const Deeds DEEDS{{"login", enter}, {"clock set back", awaitNext}, {"", remember}};

}  // namespace
