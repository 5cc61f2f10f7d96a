// What lies under the troops of one side for some rounds: pitfalls, a maze.
#pragma once

#include <map>

#include "platform/display/Container.h"

class GroundEffectField : public Container {
 public:
  static constexpr int ALL = -1;

  void playEffect(int type, bool isLeft);  // once, however often it is asked for
  void clearEffect(int type = ALL);
  // These, and no others.
  void show(const std::vector<int>& types, bool isLeft);

 private:
  std::map<int, Ptr<Container>> effects_;
};
