// The two heroes of the tests, as the server tells of them: Zhao has the id 1 and Guan 9.
#pragma once

#include "support/Talk.h"

inline void tellHeroes() {
  const auto hero = [](int id, const char* name) {
    return Talk::Json{{"heroUUID", std::to_string(id)},
                      {"heroID", id},
                      {"name", name},
                      {"quality", 6},
                      {"level", 20},
                      {"modelID", 20053},
                      {"headIconID", 20053},
                      {"heroState", 4},
                      {"recruitCostGrain", 120},
                      {"hp", 3500},
                      {"hpMax", 5000}};
  };
  Talk::say("GC_HERO_LIST", {{"heros", {hero(1, "Zhao"), hero(9, "Guan")}}});
}
