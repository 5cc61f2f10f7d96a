// A message that swells, rises and goes. Battles show many, so they are used again.
#pragma once

#include "game/common/managers/TipManager.h"
#include "platform/core/Sequence.h"
#include "platform/display/Container.h"
#include "platform/display/Picture.h"
#include "platform/text/Label.h"

class GBubble final : public Container {
 public:
  // Above a node, or in the middle of the screen. Several at one place stand below each other.
  static void show(Container& layer, const std::string& text, const Ptr<Node>& target,
                   const BubbleArgs& args, std::function<void()> onComplete);

 protected:
  void initialize() override;

 private:
  void say(const std::string& text, const BubbleArgs& args);
  Sequence rise(BubbleArgs args, Ptr<void> counted, std::function<void()> onComplete);

  Ptr<Picture> ground_, icon_;
  Ptr<Label> message_;
};
