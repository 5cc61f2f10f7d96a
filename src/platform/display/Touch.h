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

 private:
  friend class TouchScreen;

  void tell(Phase phase);

  Phase phase_ = Phase::Ended;
  Point start_, position_;
  std::vector<Ptr<Node>> chain_;
  bool stopped_ = false;
};

// Turns what the device reports into touches.
class TouchScreen {
 public:
  void press(Point position);
  void move(Point position);
  void release(Point position);
  void cancel();
  void cancel(
      const Node& inside);  // only if it began there: what was pressed is something else now

 private:
  friend class Node;

  bool isDown() const { return !touch_.chain_.empty(); }
  void tell(Phase phase);
  void end(Phase phase);
  void left(const Node& node);

  Touch touch_;
  bool telling_ = false;
};
