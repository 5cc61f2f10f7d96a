// A view of the main screen on a picture of the land, which covers the stage whatever its size.
// What stands there is added to `land()` and grows with it.
#pragma once

#include "game/component/GIcon.h"
#include "game/component/window/TextureWindow.h"

class GroundView : public TextureWindow {
 public:
  void prepareOpen(const std::any& opening, Call onPrepared) override;

 protected:
  explicit GroundView(GIcon::Memory memory = GIcon::Memory::GivenBack) : memory_(memory) {}

  void initialize() override;
  void onResize() override;

  virtual int groundOf(const std::any& opening) const = 0;  // the number of its picture
  void setGround(int number);
  Container& land() const { return *land_; }

 private:
  GIcon::Memory memory_;
  Ptr<Container> land_;
  Ptr<GIcon> ground_;
};
