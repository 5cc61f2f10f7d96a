#include <cstdlib>

#include "game/common/Options.h"
#include "game/common/Startup.h"
#include "game/module/Modules.h"
#include "platform/device/Device.h"
#include "platform/device/DeviceWindow.h"

int main(int count, char** arguments) {
  auto options = Options::read({arguments + 1, arguments + count});
  if (!options) return 2;
  if (!DeviceWindow::open(Device::facts().appName, options->width, options->height)) return 1;
  options->startup.registViews = &registModules;
  Startup::begin(options->startup);
  DeviceWindow::run();
  DeviceWindow::close();
  // At once: a load that is still under way would meet libraries that have ended before it.
  std::_Exit(Startup::failed() ? 1 : 0);
}
