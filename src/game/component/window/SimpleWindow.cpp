#include "game/component/window/SimpleWindow.h"

#include "game/common/managers/StyleManager.h"
#include "platform/data/Numbers.h"

void SimpleWindow::initialize() {
  if (const auto back = add(image("windowBg"))) back->setTouchable(false);
  windowBox = add(image("windowBox", {940, 526}, {10, 10, 180, 180}), {10 + offsetX, 64});
  windowContainer = add(make<Container>(), {10 + offsetX, 64});
  const auto close = add(StyleManager::createButton("close"), {901, 0});
  close->on(TRIGGERED, this, &SimpleWindow::hide);
  close->setName("btn_windowClose_" + textOf(windowID));
  setViewPort(Rect{0, 0, 960, 600});
}
