// A map's cities and the roads between them, by their ids.
#pragma once

#include <map>

#include "game/common/world/WorldSheets.h"
#include "game/net/protocol/Wire.h"
#include "platform/display/Geometry.h"

class WorldModel;

class RoadManager {
 public:
  explicit RoadManager(const WorldModel& model) : model_(model) {}

  void initRoadData();  // once, from the model's sheets

  std::map<int, std::vector<int>> vertexList;  // a city's neighbours, in the order of their roads
  std::map<int, Ptr<WorldCity>> vertexObjList;
  std::map<std::string, std::string> roadList;  // the points of "1-7"
  std::map<int, Ptr<WorldFog>> fogObjList;
  std::map<int, Ptr<WorldBox>> boxBojList;

  static std::vector<Point> getRoads(const std::string& points);

  // From start to end, both named; nothing where no way leads. A player's order passes only through
  // his own cities; heroes who march by themselves also through others.
  std::vector<int> getPathByAStar(int start, int end) const;
  std::vector<int> getHangupPathByAStar(int start, int end) const;

 private:
  const WorldModel& model_;
};
