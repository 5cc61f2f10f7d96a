// What a map's sheets tell: its cities and roads, and what covers them.
#pragma once

#include <string>
#include <vector>

struct WorldCity {
  int id = 0;
  std::string name;
  int intro = 0;    // whose barbarians live there, or 0
  int terrain = 0;  // its picture is "terrain" and this number
  int x = 0, y = 0;
  bool precondition = false;  // barred until the war's hidden part opens

  // From 1, a plain, to 5, a forest. Cities with pictures of their own count as cities.
  int terrainClass() const { return terrain > 10 || terrain == 6 ? 4 : terrain; }
};

struct WorldRoad {
  std::string city;    // both ends, such as "1-7"
  std::string points;  // first those ends, then the way between them
};

struct WorldBox {  // a chest beside a road
  int id = 0, x = 0, y = 0;
};

struct WorldFog {  // a region that has to be cleared
  int id = 0, city = 0;
  std::vector<int> cities;  // the others that it covers
};

struct HideBlock {  // from 1: its row and its column
  int x = 0, y = 0;
};
