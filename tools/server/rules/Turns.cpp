#include "Turns.h"

#include <algorithm>

#include "Quests.h"

bool hasTurn(Visitor& player, int function) {
  return hasOpened(player, function) && (*Turns::find(function))(player);
}

bool canClaim(Visitor& player, std::initializer_list<int> windows) {
  return std::ranges::any_of(windows, [&](int window) {
    return hasOpened(player, window) && (*Claims::find(window))(player);
  });
}

void tellTurns(Visitor& player) {
  if (!player.isPlaying) return;
  Json changes = Json::array();
  for (const auto& [function, isNext] : Turns::all()) {
    if (!hasOpened(player, function)) continue;
    const bool shows = isNext(player);
    Json& told = player.told["turns"][std::to_string(function)];
    if (told.is_null()) told = true;  // since its function was opened
    if (std::exchange(told, shows) == shows) continue;
    changes.push_back({{"funcId", function}, {"state", shows ? 1 : 0}});
  }
  if (!changes.empty()) player.say("GC_CONDITION_CHAR_FUNC_STATES", {{"funcs", changes}});
}

namespace {

void hear(Visitor& player, const std::string& deed, const Json&) {
  if (deed == "login") player.told.erase("turns");  // the list of functions has opened them all
  tellTurns(player);
}

const Deeds DEEDS{{"", hear}};

}  // namespace
