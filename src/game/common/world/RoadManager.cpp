#include "game/common/world/RoadManager.h"

#include "framework/logger/Log.h"
#include "game/common/world/DijkstraEntity.h"
#include "game/common/world/WorldModel.h"
#include "platform/data/Text.h"

void RoadManager::initRoadData() {
  Log::log(nullptr, "initRoadData:" + textOf(model_.isCrossWorld()));
  if (!vertexObjList.empty()) return;
  for (const auto& city : model_.cityList) {
    vertexList[city->id];
    vertexObjList.emplace(city->id, city);
  }
  for (const auto& road : model_.roadList) {
    const auto ends = split(road->city, '-');
    if (ends.size() < 2) continue;
    const auto first = vertexList.find(integerOf(ends[0])),
               second = vertexList.find(integerOf(ends[1]));
    if (first == vertexList.end() || second == vertexList.end()) continue;
    first->second.push_back(second->first);
    second->second.push_back(first->first);
    roadList[road->city] = road->points;
  }
  for (const auto& box : model_.boxList) boxBojList[box->id] = box;
  for (const auto& fog : model_.fogList) fogObjList[fog->id] = fog;
}

std::vector<Point> RoadManager::getRoads(const std::string& points) {
  std::vector<Point> road;
  for (const std::string& point : split(points, ';')) {
    auto parts = split(point, '|');
    parts.resize(2);
    road.push_back(
        {static_cast<float>(integerOf(parts[0])), static_cast<float>(integerOf(parts[1]))});
  }
  return road;
}

std::vector<int> RoadManager::getPathByAStar(int start, int end) const {
  return DijkstraEntity(model_).getPath(start, end);
}

std::vector<int> RoadManager::getHangupPathByAStar(int start, int end) const {
  return DijkstraEntity(model_).getPath(start, end, DijkstraEntity::Rule::Hangup);
}
