#include "game/component/window/SimpleWindow.h"

#include "platform/display/Picture.h"

void SimpleWindow::initialize() {
  if (const auto back = add(image("windowBg"))) back->setTouchable(false);
  windowBox = add(image("windowBox", {940, 526}, {10, 10, 180, 180}), {10 + offsetX, 64});
  windowContainer = add(make<Container>(), {10 + offsetX, 64});
  addCloseButton("close", {901, 0});
  setViewPort(Rect{0, 0, 960, 600});
}
