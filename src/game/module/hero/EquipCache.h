// What a change of gear does for a hero, in bubbles one above the other.
#pragma once

#include "game/common/model/UserHeroData.h"
#include "platform/display/Node.h"

class EquipCache final : public Owner {
 public:
  explicit EquipCache(Node& tipParent) : tipParent_(tipParent) {}

  void setHero(const Ptr<UserHeroData>& hero);  // or nobody any more
  void resetBubbleCount() { bubbleCount_ = 0; }

 private:
  static constexpr std::size_t VALUES = 5;
  std::array<int, VALUES> read() const;
  void changed();

  Node& tipParent_;
  Ptr<UserHeroData> hero_;
  Scope bound_;
  std::array<int, VALUES> before_{};
  int bubbleCount_ = 0;
};
