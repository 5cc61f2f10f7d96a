#include "platform/device/Device.h"

#include <arpa/inet.h>
#include <ifaddrs.h>
#include <netinet/in.h>
#include <spawn.h>
#include <sys/wait.h>

#include <fstream>
#include <optional>

#include "platform/core/Report.h"
#include "platform/net/Http.h"

extern char** environ;

namespace {

struct State {
  Device::Facts facts;
  std::optional<std::vector<NetworkInterface>> interfaces;
  bool active = true;
  double frameRate = 40;
  Callbacks<> activated, deactivated, suspended, exiting, waiting;
  Callbacks<std::reference_wrapper<DeviceKeyPress>> keys;
  std::function<void()> quit = [] {};
  std::function<void(bool)> keepAwake = [](bool) {};
  std::function<void(const std::string&)> browser;
};

State& state() {
  static State& state = *new State;
  return state;
}

std::vector<NetworkInterface> readInterfaces() {
  std::vector<NetworkInterface> found;
  ifaddrs* all = nullptr;
  if (::getifaddrs(&all) != 0) return found;
  for (const ifaddrs* entry = all; entry; entry = entry->ifa_next) {
    if (!entry->ifa_addr || entry->ifa_addr->sa_family != AF_INET) continue;
    char address[INET_ADDRSTRLEN] = "";
    const auto* place = reinterpret_cast<const sockaddr_in*>(entry->ifa_addr);
    ::inet_ntop(AF_INET, &place->sin_addr, address, sizeof address);
    NetworkInterface interface {
      entry->ifa_name, {}, address
    };
    std::ifstream("/sys/class/net/" + interface.name + "/address") >> interface.hardware;
    found.push_back(std::move(interface));
  }
  ::freeifaddrs(all);
  std::ranges::stable_sort(found, {}, [](const NetworkInterface& interface) {
    return interface.hardware.find_first_not_of("0:") == std::string::npos;
  });
  return found;
}

void openBrowser(const std::string& url) {
  std::string program = "xdg-open", address = url;
  char* const arguments[] = {program.data(), address.data(), nullptr};
  pid_t process = 0;
  if (::posix_spawnp(&process, "xdg-open", nullptr, nullptr, arguments, environ) != 0) {
    report(Severity::Error, "Device", "no browser to open " + url);
  }
}

}  // namespace

Device::Facts& Device::facts() { return state().facts; }
Callbacks<>& Device::activated() { return state().activated; }
Callbacks<>& Device::deactivated() { return state().deactivated; }
Callbacks<>& Device::suspended() { return state().suspended; }
Callbacks<>& Device::exiting() { return state().exiting; }
Callbacks<std::reference_wrapper<DeviceKeyPress>>& Device::keys() { return state().keys; }
bool Device::isActive() { return state().active; }

std::vector<NetworkInterface> Device::networkInterfaces() {
  return state().interfaces ? *state().interfaces : readInterfaces();
}

void Device::setNetworkInterfaces(std::vector<NetworkInterface> interfaces) {
  state().interfaces = std::move(interfaces);
}

void Device::whenActive(Scope& scope, std::function<void()> call) {
  if (isActive()) return call();
  const auto wait = std::make_shared<Ptr<Activity>>();
  *wait = state().waiting.add(scope, [wait, call = std::move(call)] {
    if (const auto entry = std::exchange(*wait, nullptr)) entry->over = true;
    call();
  });
}

void Device::setActive(bool active) {
  if (std::exchange(state().active, active) == active) return;
  (active ? state().activated : state().deactivated).call();
  if (active) state().waiting.call();
}

void Device::suspend() { state().suspended.call(); }

bool Device::press(DeviceKey key) {
  DeviceKeyPress press{key};
  state().keys.each([&](auto& callback) {
    if (!press.stopped) guarded([&] { callback.call(press); });
  });
  return press.prevented;
}

void Device::quit() {
  state().exiting.call();
  state().quit();
}
void Device::setQuit(std::function<void()> quit) { state().quit = std::move(quit); }

double Device::frameRate() { return state().frameRate; }
void Device::setFrameRate(double framesPerSecond) { state().frameRate = framesPerSecond; }
void Device::setAwake(bool awake) { state().keepAwake(awake); }
void Device::setWakeLock(std::function<void(bool)> keep) { state().keepAwake = std::move(keep); }
void Device::setBrowser(std::function<void(const std::string&)> open) {
  state().browser = std::move(open);
}

bool Device::browse(const std::string& url) {
  if (!Http::isWebAddress(url)) {
    report(Severity::Warning, "Device", "no web address: " + url);
    return false;
  }
  state().browser ? state().browser(url) : openBrowser(url);
  return true;
}
