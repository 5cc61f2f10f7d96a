// The land that the packer draws and in which the server lets heroes march: cities, roads, chests
// and clouded regions by their numbers, which begin at 1, and the way through a chapter.
#pragma once

#include <string>

#include "Lines.h"

namespace geography {

constexpr double WORLD_SIZE = 4096;
Line onMap(const Line& degrees);

// Between the servers two sides fight in their war, and three camps for the countries' quest.
enum class Country { wei, shu, wu, free, blue, red, north, west, east };

struct City {
  double x, y;
  int size;  // 1 to 6
  Country country;
  std::string name, latin;  // for those who read Chinese and for others
};
const std::vector<City>& cities();
const std::vector<std::size_t>& charted();  // the cities in the order of their numbers
int numberOf(std::size_t city);
int terrainOf(std::size_t city);  // as the pictures of cities are numbered

struct Road {
  int from, to;  // cities
  Line way;
};
const std::vector<Road>& roads();
int chestOf(std::size_t road);  // that lies beside it, or 0

// The shore, and round the land's other sides outside the map.
const Line& coast();

// The part of the land where two servers fight. Its cities have numbers of their own, and those in
// one corner are barred for a while.
constexpr double WAR_X = 1536, WAR_Y = 1024, WAR_SIZE = 1536;
constexpr int BARRED_ROWS = 2, BARRED_COLUMN = 3;  // of the war's blocks, from the upper right
const std::vector<std::size_t>& warCities();
int warNumberOf(std::size_t city);  // or 0
bool isBarred(std::size_t city);

struct Region {
  int city;
  std::vector<int> others;
};
const std::vector<Region>& regions();

// Points of a chapter's road, all equally far from the next, on its map of 1280 by 800.
Line chapterWay(unsigned chapter, int points);

}  // namespace geography
