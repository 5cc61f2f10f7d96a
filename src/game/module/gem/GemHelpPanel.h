// A button that opens a box with what gems of each level are worth.
#pragma once

#include "game/net/protocol/Gem.h"
#include "platform/control/Control.h"

class ScrollText;

class GemHelpPanel final : public Container {
 public:
  GemHelpPanel(Point place, Point size) : place_(place), size_(size) {}  // of the box

  bool isOpen() const { return box_->visible(); }
  void setOpen(bool open);  // CHANGED tells of it

 protected:
  void initialize() override;

 private:
  void fill(List<GemCompoundDesc> levels);

  Point place_, size_;
  bool isKnown_ = false;
  Ptr<Container> box_;
  Ptr<ScrollText> text_;
};
