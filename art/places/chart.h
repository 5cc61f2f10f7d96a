// What the pictures or sheets of the maps and the game's server both know of the land: cities,
// roads, chests and clouded regions by their numbers, which begin at 1, and the way through a
// chapter.
#pragma once
#include "art.h"

namespace places {
const std::vector<std::size_t>& charted();  // the cities in the order of their numbers
int numberOf(std::size_t city);
const string& latinOf(const City& city);  // its name for those who read no Chinese

int terrainOf(std::size_t city);        // as the pictures of cities are numbered

// The part of the land where two servers fight. Its cities have numbers of their own, and those in
// one corner are barred for a while.
constexpr double warX = 1536, warY = 1024, warSize = 1536;
const std::vector<std::size_t>& warCities();
int warNumberOf(std::size_t city);  // or 0
bool isBarred(std::size_t city);
constexpr int barredRows = 2, barredColumn = 3;  // of the war's blocks, from the upper right
int chestOf(std::size_t road);                   // that lies beside it, or 0

struct Region {
  int city;
  std::vector<int> others;
};
const std::vector<Region>& regions();

// Points of a chapter's road, all equally far from the next, on its map of 1280 by 800.
Line chapterWay(unsigned chapter, int points);
}  // namespace places
