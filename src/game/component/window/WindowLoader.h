// Turns while a view is on its way, and keeps touches from what lies beneath.
#pragma once

#include "game/component/window/Window.h"

class WindowLoader : public Window {
 public:
  enum class Blocks { Touches, Nothing };
  explicit WindowLoader(Blocks blocks = Blocks::Touches, Ptr<Container> container = nullptr)
      : blocks_(blocks), container_(std::move(container)) {}

  void show(Container& named);  // on the top layer, unless it has a place of its own

 protected:
  void initialize() override;

 private:
  Blocks blocks_;
  Ptr<Container> container_;
};
