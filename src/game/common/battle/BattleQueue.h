// What the server has told of the field and nobody has seen yet, in the order in which it came.
#pragma once

#include <deque>
#include <optional>
#include <variant>

#include "game/net/protocol/Battle.h"
#include "platform/core/Sequence.h"

class BattleQueue {
 public:
  struct Troops {
    int location;
    List<HeroSoldierData> soldiers;
  };
  struct Leaving {
    int location;
    Long heroUUID;
  };
  struct Actions {
    List<BattleResultData> actions;
  };
  struct Bonus {
    List<BonusInfoData> bonuses;
  };
  struct Result {};
  using News = std::variant<Troops, Leaving, Actions, Bonus, Result>;

  bool isOpen() const { return isOpen_; }
  void open();   // empty
  void close();  // whatever still comes is dropped
  void add(News news);
  bool holdsTroop(const Long& heroUUID) const;

  // The next that can take effect; none as long as a round has to wait. A round needs troops on
  // both sides: those that came after it step forward, and without any it is passed over once the
  // result is there.
  std::optional<News> take(bool bothSidesStand);
  // After rounds that came while the game was in the background the player sees the last one only.
  bool isOutdated() const { return isOutdated_; }

  Wait more();  // until something else has come

 private:
  struct Entry {
    News news;
    bool isUnseen;
  };

  std::deque<Entry> entries_;
  Callbacks<> added_;
  bool isOpen_ = false, isOutdated_ = false;
};
