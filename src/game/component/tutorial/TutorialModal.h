// Points the player at something, and keeps touches away while the server is asked.
//
//   TutorialModal::instance().pointTarget(button, {.tip = text, .direction = Pointer::Above});
#pragma once

#include <optional>
#include <string>

#include "platform/core/Clock.h"
#include "platform/display/Container.h"

class TutorialTip;

// Where the arrow stands. The numbers stand in data too.
enum class Pointer { Right = 1, Left, Below, Above };

struct Pointing {
  std::optional<std::string> tip = {};  // no box without one
  Pointer direction = Pointer::Right;
  Point offset = {};
  bool hasModal = false;  // darkens all but the target
  float alpha = 0.7f;
};

class TutorialModal : public Owner {
 public:
  static TutorialModal& instance();

  // Whoever locks the stage waits for an answer. It opens again by itself when none comes.
  void lockStage();
  void unlockStage();

  void pointTarget(const Ptr<Node>& target, Pointing how = {});  // as soon as it is there
  void pointBounds(Rect bounds, const Pointing& how);            // in the top layer's units
  bool isPointingInto(const Node& node) const;
  void hide();  // the lock too

 protected:
  void initialize() override;

 private:
  bool tryPoint();
  void darken(const Rect& around, float alpha);
  void heard(const Touch& touch);
  void clear();  // of the arrow and the dark

  std::weak_ptr<Node> target_;
  Pointing how_;
  Ptr<TutorialTip> tip_;
  Ptr<Container> dark_;
  Ptr<Node> lock_;
  Ptr<Owner> watch_;  // of the target and of the stage, as long as it points
  Scope locking_;
};
