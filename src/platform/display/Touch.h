// One touch at a time: the first finger, or the left button.
#pragma once

#include "platform/display/Node.h"

enum class Phase { Began, Moved, Ended, Cancelled };

// What the listeners of TOUCHED get: first the target, on which the touch began, then its
// ancestors. The target hears the later phases wherever the finger is. A cancelled touch ends
// drags, and is no tap: the target left the stage, the system took the touch, or somebody claimed
// it.
class Touch {
 public:
  Phase phase() const { return phase_; }
  Point start() const { return start_; }  // in pixels of the stage
  Point position() const { return position_; }
  Point in(const Node& node) const { return node.fromStage(position_); }
  Node* target() const { return chain_.empty() ? nullptr : chain_.front().get(); }

  // Whether a press would land on that node, or inside it, just now.
  bool isOver(const Node& node) const;

  void stop() { stopped_ = true; }  // the rest of the chain doesn't hear this phase
  void claim(Node& node);  // from now on only that node hears it, for all others it is cancelled

  bool isSecondClick() const { return second_; }  // of a double click

 private:
  friend class TouchScreen;

  void tell(Phase phase);

  Phase phase_ = Phase::Ended;
  Point start_, position_;
  std::vector<Ptr<Node>> chain_;
  bool second_ = false, stopped_ = false;
};

// Behind the last phase of a touch that ends where it began.
inline constexpr Event<Touch&> TAPPED{"tapped"};

// A turn of the mouse's wheel, in notches to the right and down. It rises from the node under the
// pointer until somebody takes it.
struct WheelTurn {
  Point notches;
  bool taken = false;
};
inline constexpr Event<WheelTurn&> WHEEL_TURNED{"wheelTurned"};

// The mouse moves over a node, or over what is in it, with no button pressed.
inline constexpr Event<> POINTED_AT{"pointedAt"};

// Turns what the device reports into touches.
class TouchScreen {
 public:
  void press(Point position);
  void move(Point position);
  void release(Point position);
  void cancel();
  void cancel(
      const Node& inside);  // only if it began there: what was pressed is something else now

  // Of a mouse; nothing while it holds something.
  Point pointer() const { return pointer_; }  // also between two tellings of POINTED_AT
  void point(Point position);
  void turnWheel(Point position, Point notches);

 private:
  friend class Node;

  bool isDown() const { return !touch_.chain_.empty(); }
  void tell(Phase phase);
  void end(Phase phase);
  void left(const Node& node);

  Touch touch_;
  Time pressed_ = -1h;  // the last one, and where
  Point lastPlace_, pointer_;
  bool telling_ = false;
};
