#include "game/common/world/DijkstraEntity.h"

#include <deque>

#include "game/common/world/WorldMediator.h"
#include "game/net/protocol/Shared.h"

bool DijkstraEntity::admits(int city, int end, Rule rule) const {
  const auto& map = model_.mediator();
  const auto info = map.getCityInfoDataById(city);
  if (!info || info->unlocked <= 0 || map.isPreconditionCity(city)) return false;
  const bool isOwn = info->country == model_.country();
  return isOwn || (rule == Rule::Player ? city == end : !map.isCapital(city));
}

std::vector<int> DijkstraEntity::getPath(int start, int end, Rule rule) const {
  const auto& neighbours = model_.roadManager().vertexList;
  std::map<int, int> reachedFrom{{start, start}};
  std::deque<int> open{start};
  while (!open.empty() && open.front() != end) {
    const auto roads = neighbours.find(open.front());
    open.pop_front();
    if (roads == neighbours.end()) continue;
    for (const int city : roads->second) {
      if (!admits(city, end, rule)) continue;
      if (reachedFrom.emplace(city, roads->first).second) open.push_back(city);
    }
  }
  if (open.empty()) return {};
  std::vector<int> path{end};
  while (path.back() != start) path.push_back(reachedFrom[path.back()]);
  std::ranges::reverse(path);
  return path;
}
