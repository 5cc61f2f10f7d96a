// Both sides' queues, which slide in from the edges of the screen, and a word about when the
// player's own turn comes.
#pragma once

#include "game/component/GButton.h"
#include "game/component/GLabel.h"

class BattleSide;
class BattleSoldierItem;

// One side's: eight heroes at a time, and the next ones by a drag or the wheel.
class BattleQueueList final : public Container {
 public:
  static constexpr int PAGE = 8;

  explicit BattleQueueList(int location) : location_(location) {}

  int pageIndex() const { return page_; }
  void setPageIndex(int page);  // pulled back to what there is
  void showCount();
  void place();  // at its edge of the screen
  void open();
  void close();
  void closeAtOnce();
  bool isOpen() const { return isOpen_; }
  Button& toggle() { return *toggle_; }

 protected:
  void initialize() override;

 private:
  const BattleSide& side() const;
  int lastPage() const;
  float openX() const;
  float closedX() const;
  void drag(Touch& touch);
  void turnWheel(WheelTurn& turn);

  int location_, page_ = 0;
  float turned_ = 0;  // of the next notch
  bool isOpen_ = false;
  Ptr<Container> panel_, rows_;
  std::vector<Ptr<BattleSoldierItem>> items_;
  Ptr<GButton> toggle_;
  Ptr<GLabel> count_;
};

class BattleSoliderLayer final : public Container {
 public:
  void init();  // for the field that has been entered
  void closeList();
  bool isOpen() const { return left_->isOpen() || right_->isOpen(); }

 protected:
  void initialize() override;

 private:
  void place();
  void update();
  void showTurn();

  Ptr<BattleQueueList> left_, right_;
  Ptr<Container> turn_;
  Ptr<GLabel> turnText_;
  Scope turnTime_;
};
