// Ten figures fence on the drill field. Nothing is drawn for them while it is closed.
#include "../Scene.h"

#include "game/constant/WindowType.h"
#include "support/City.h"

namespace {

constexpr int FIELD = WindowType::WINDOW_YANWU;

bool open() {
  WindowManager::setCurrentWindow(FIELD);
  const bool opens = until([] { return WindowManager::isOpen(FIELD); }, 5ms);
  until([] { return false; }, 5ms, 1s);  // the figures are loaded
  return opens;
}

int framesDrawn() {
  DeviceWindow::step();  // what has changed before
  const int before = Stage::drawn().frames;
  for (int step = 0; step < 200; ++step) DeviceWindow::step();
  return Stage::drawn().frames - before;
}

bool figuresFence() {
  WindowManager::setWindowOpenList({FIELD});
  const bool moves = open() && framesDrawn() > 0;
  WindowManager::hideAllWindow();
  until([] { return !WindowManager::isOpen(FIELD); }, 5ms);
  const int closed = framesDrawn();
  if (!moves || closed > 0)
    return std::printf("%d frames of a closed drill field\n", closed), false;
  return open() && costsPartOfAll(
                       "ten figures fence, processor", [](int) {}, 0.4);
}

const Scene DRILL{"drill", figuresFence};

}  // namespace
