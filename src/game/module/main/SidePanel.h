// A panel that a switch at the left edge slides out, until something else is touched.
#pragma once

#include "game/component/GButton.h"
#include "platform/display/Container.h"

class SidePanel : public Container {
 public:
  explicit SidePanel(float height) : height_(height) {}

 protected:
  void initialize() override;
  virtual void onOpen(bool) {}  // open once it stands there, closed at once

  GButton& toggle() { return *switch_; }
  Container& panel() { return *panel_; }
  bool isOpen() const { return open_; }

 private:
  void slide(bool open);

  float height_;
  Ptr<GButton> switch_;
  Ptr<Container> panel_;
  bool open_ = false;
};
