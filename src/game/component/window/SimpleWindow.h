// The frame of large windows: paper in a lacquered frame, and a close button.
#pragma once

#include "game/component/window/TextureWindow.h"

class SimpleWindow : public TextureWindow {
 protected:
  void initialize() override;

  Ptr<Container> windowContainer;  // for the content
  Ptr<Node> windowBox;             // the inner frame
  float offsetX = 0;               // set before the first showing

 private:
  void addCorners();
};
