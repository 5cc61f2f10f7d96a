#include "game/component/window/SimpleWindow.h"

#include "platform/display/Picture.h"

namespace {
constexpr float WIDTH = 960, HEIGHT = 600;
}

void SimpleWindow::initialize() {
  if (const auto back = add(image("windowBg"))) back->setTouchable(false);
  windowBox = add(image("windowBox", {940, 526}, {10, 10, 180, 180}), {10 + offsetX, 64});
  windowContainer = add(make<Container>(), {10 + offsetX, 64});
  addCorners();
  addCloseButton("close", {901, 0});
  setViewPort(Rect{0, 0, WIDTH, HEIGHT});
}

// The ornaments of the lower corners lie above all that the window holds.
void SimpleWindow::addCorners() {
  constexpr float CORNER = 48;
  for (const float x : {0.f, WIDTH - CORNER}) {
    const auto corner = add(make<Container>());
    corner->setClip(Rect{x, HEIGHT - CORNER, CORNER, CORNER});
    corner->setTouchable(false);
    corner->add(image("windowBg"));
  }
}
