// Points the player at something, and keeps touches away while the server is asked.
//
//   TutorialModal::instance().pointTarget(button, {.tip = text, .direction = Pointer::Above});
#pragma once

#include <optional>
#include <string>

#include "platform/core/Clock.h"
#include "platform/display/Container.h"

class TutorialGraphics;
class TutorialTip;

// Where the arrow stands. The numbers stand in data too.
enum class Pointer { Right = 1, Left, Below, Above };

struct Pointing {
  std::optional<std::string> tip = {};  // no box without one
  Pointer direction = Pointer::Right;
  Point offset = {};
  bool hasModal = false;  // darkens all but the target
  float alpha = 0.7f;
  std::string picture = {};  // for TutorialGraphics, as long as the arrow is seen
};

class TutorialModal : public Owner {
 public:
  static TutorialModal& instance();

  // Whoever locks the stage waits for an answer. It opens again by itself when none comes.
  void lockStage();
  void unlockStage();

  // As soon as it is there, and while a tap reaches it.
  void pointTarget(const Ptr<Node>& target, Pointing how = {});
  void pointBounds(Rect bounds, const Pointing& how);  // in the top layer's units
  bool isPointing() const { return watch_ != nullptr; }
  bool isPointingInto(const Node& node) const;
  void hide();  // the lock too

 protected:
  void initialize() override;

 private:
  void follow();
  void darken(const Rect& around, float alpha);
  void heard(const Touch& touch);
  void clear();  // of all that points

  std::weak_ptr<Node> target_;
  Pointing how_;
  Rect pointed_;  // what is pointed at now
  Ptr<TutorialTip> tip_;
  Ptr<TutorialGraphics> picture_;
  Ptr<Container> dark_;
  Ptr<Node> lock_;
  Ptr<Owner> watch_;  // of the target and of the stage, as long as it points
  Scope locking_;
};
