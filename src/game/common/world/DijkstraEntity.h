// Finds the way with the fewest roads, by who holds the cities now.
#pragma once

#include <vector>

class WorldModel;

class DijkstraEntity {
 public:
  explicit DijkstraEntity(const WorldModel& model) : model_(model) {}

  enum class Rule { Player, Hangup };
  std::vector<int> getPath(int start, int end, Rule rule = Rule::Player) const;

 private:
  bool admits(int city, int end, Rule rule) const;

  const WorldModel& model_;
};
