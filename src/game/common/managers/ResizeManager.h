// Keeps what was registered at its side or corner of the screen, whatever size that has.
#pragma once

#include <functional>
#include <optional>

#include "platform/core/Event.h"
#include "platform/display/Node.h"

// Messages and data files use these numbers too.
enum class Anchor {
  TopLeft = 1,
  TopCenter,
  TopRight,
  CenterLeft,
  Center,
  CenterRight,
  BottomLeft,
  BottomCenter,
  BottomRight
};

struct Placement {
  Anchor anchor = Anchor::Center;
  Point offset = {};                  // in the target's own units
  std::weak_ptr<Owner> space = {};    // a node whose area takes the place of the screen's
  std::function<void()> placed = {};  // called after each placement
};

class ResizeManager {
 public:
  static constexpr Event<> RESIZED{"resized"};

  // Places the target now, or as soon as it enters the stage, and again at each change of size, as
  // long as it lives. The first registration of a target holds.
  static void add(const Ptr<Node>& target, Placement placement = {});
  static void replace(const Ptr<Node>& target, Placement placement);
  static void remove(const Node& target);
  static bool hasResize(const Node& target);

  static void refresh();  // everything, then the listeners, then RESIZED
  static void refresh(Node& target);
  static Callbacks<>& resizeListeners();

  // Where a placement would put it, in its parent's units; nothing when it is off the stage.
  static std::optional<Point> countPosition(const Node& target, const Placement& placement = {});
};
