#pragma once

#include "../Realm.h"

// Gold ends a wait. Returns that none is left, for then nobody pays, or an empty text.
inline std::string endWait(Visitor& player, const std::string& name, const Json& of = {}) {
  if (player.timers().left(name, of) == 0) return "[已无需等待|There is nothing to wait for]";
  player.timers().stop(name, of);
  return {};
}
