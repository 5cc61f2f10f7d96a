#include "game/component/window/SimpleWindow.h"

#include "game/common/managers/StyleManager.h"
#include "game/common/resource/ResourceManager.h"
#include "platform/data/Numbers.h"
#include "platform/display/SlicedPicture.h"

void SimpleWindow::initialize() {
  const auto global = ResourceManager::getTextureResource("global");
  const auto image = [&](const char* name) { return global ? global->createImage(name) : nullptr; };
  if (const auto back = add(image("windowBg"))) back->setTouchable(false);
  windowBox = add(image("windowBox"), {10 + offsetX, 64});
  if (windowBox) windowBox->setSize(940, 526);
  windowContainer = add(make<Container>(), {10 + offsetX, 64});
  const auto close = add(StyleManager::createButton("close"), {901, 0});
  close->on(TRIGGERED, this, &SimpleWindow::hide);
  close->setName("btn_windowClose_" + textOf(windowID));
  setViewPort(Rect{0, 0, 960, 600});
}
