// The plots of the home city: what stands there, what it brings, who builds, and what of all that
// the player is told.
#pragma once

#include <vector>

#include "../Realm.h"

inline constexpr int AREAS = 5, PLOTS = 16, FIRST_STORE = 12;
inline constexpr const char* BUILDING = "building";  // the timer of each plot under work

struct Plot {
  int area, index;

  bool operator==(const Plot&) const = default;
  static Plot of(const Json& id) { return {id[0], id[1]}; }
  Json id() const { return Json::array({area, index}); }
  bool isStore() const { return index >= FIRST_STORE && area != 4; }
};

bool isThere(const Plot& plot);
Json& levelOf(Visitor& player, const Plot& plot);
int outputOf(Visitor& player, const Plot& plot);
int silverFor(int level);
int woodFor(int level);
int secondsFor(int level);

int left(Visitor& player, const Plot& plot);        // seconds until it is finished
bool canStrike(Visitor& player, const Plot& plot);  // with the free hammer
bool isBusy(Visitor& player, const Plot& plot);
std::vector<Plot> underWork(Visitor& player);
std::size_t builders(Visitor& player);

void tellPlots(Visitor& player, int area);
void tellChanges(Visitor& player, const std::vector<Plot>& plots);
void tellBuilders(Visitor& player);
