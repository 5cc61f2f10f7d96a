#include "game/component/window/MaterialWindow.h"

#include "game/common/managers/StyleManager.h"
#include "game/common/resource/ResourceManager.h"
#include "game/component/common/Capital.h"

void MaterialWindow::initialize() {
  TabWindow::initialize();
  resource = ResourceManager::getTextureResource("1000");
  add(image("dialog_line", {898, 0}), {14, 48});
  initHead();
}

void MaterialWindow::initHead() { add(make<Capital>(), {176, 6}); }
