#include "platform/device/Device.h"

#include <arpa/inet.h>
#include <ifaddrs.h>
#include <linux/ethtool.h>
#include <linux/sockios.h>
#include <malloc.h>
#include <net/if.h>
#include <netinet/in.h>
#include <sys/ioctl.h>
#include <sys/utsname.h>
#include <sys/wait.h>
#include <unistd.h>

#include <array>
#include <fstream>
#include <optional>
#include <thread>

#include "platform/core/Report.h"
#include "platform/device/Program.h"
#include "platform/net/Http.h"

namespace {

template <typename... Args>
using Listeners = std::array<Callbacks<Args...>, 2>;  // the first, and the others

struct State {
  Device::Facts facts;
  std::optional<std::vector<NetworkInterface>> interfaces;
  bool active = true;
  double frameRate = 40;
  Listeners<> activated, deactivated, suspended, exiting;
  Listeners<std::reference_wrapper<DeviceKeyPress>> keys;
  Callbacks<> waiting;
  std::function<void()> quit = [] {};
  std::function<void(bool)> keepAwake = [](bool) {};
  std::function<void(const std::string&)> browser;
  Callbacks<std::string> unopened;
};

State& state() {
  static State& state = *new State;
  return state;
}

std::size_t placeOf(Device::Order order) { return order == Device::Order::First ? 0 : 1; }

// A call that fails keeps nobody else from hearing of it.
void tell(Listeners<>& listeners) {
  for (auto& list : listeners) list.each([](auto& callback) { guarded(callback.call); });
}

// The address that the hardware was made with: wireless ones take up others at random.
std::string hardwareOf(const std::string& name) {
  std::uint32_t answer[10] = {ETHTOOL_GPERMADDR, 32};  // command, size, then the address
  ifreq request{};
  name.copy(request.ifr_name, IFNAMSIZ - 1);
  request.ifr_data = reinterpret_cast<char*>(answer);
  const int asked = ::socket(AF_INET, SOCK_DGRAM, 0);
  const bool known = ::ioctl(asked, SIOCETHTOOL, &request) == 0 && answer[1] == 6;
  ::close(asked);
  const auto* bytes = reinterpret_cast<const unsigned char*>(answer + 2);
  std::string text;
  for (int i = 0; known && i < 6; ++i) {
    char digits[4];
    std::snprintf(digits, sizeof digits, i ? ":%02x" : "%02x", bytes[i]);
    text += digits;
  }
  if (text.find_first_not_of("0:") == text.npos) {
    std::ifstream("/sys/class/net/" + name + "/address") >> text;
  }
  return text;
}

// Real devices come first. What the system makes up has a new address at each start.
int rankOf(const NetworkInterface& interface) {
  if (interface.address.starts_with("127.")) return 3;
  if (interface.hardware.find_first_not_of("0:") == std::string::npos) return 2;
  return ::access(("/sys/class/net/" + interface.name + "/device").c_str(), F_OK) == 0 ? 0 : 1;
}

std::vector<NetworkInterface> readInterfaces() {
  std::vector<NetworkInterface> found;
  ifaddrs* all = nullptr;
  if (::getifaddrs(&all) != 0) return found;
  for (const ifaddrs* entry = all; entry; entry = entry->ifa_next) {
    auto known = std::ranges::find(found, entry->ifa_name, &NetworkInterface::name);
    if (known == found.end()) {
      known = found.insert(known, {entry->ifa_name, hardwareOf(entry->ifa_name), {}});
    }
    if (!entry->ifa_addr || entry->ifa_addr->sa_family != AF_INET || !known->address.empty()) {
      continue;
    }
    char address[INET_ADDRSTRLEN] = "";
    const auto* place = reinterpret_cast<const sockaddr_in*>(entry->ifa_addr);
    known->address = ::inet_ntop(AF_INET, &place->sin_addr, address, sizeof address);
  }
  ::freeifaddrs(all);
  std::ranges::stable_sort(found, {}, rankOf);
  return found;
}

void openBrowser(const std::string& url) {
  const pid_t process = startProgram({"xdg-open", url});
  if (process == 0) {
    report(Severity::Error, "Device", "no browser to open " + url);
    return state().unopened.call(url);
  }
  std::thread([process] { ::waitpid(process, nullptr, 0); }).detach();
}

}  // namespace

std::string Device::systemName() {
  utsname system{};
  ::uname(&system);
  return std::string(system.sysname) + " " + system.release;
}

Device::Facts& Device::facts() { return state().facts; }

bool Device::pretend(const std::string& kind) {
  const std::pair<std::string_view, Facts> KINDS[] = {
      {"pc", {}},
      {"android", {.runtime = "AND 1", .model = "GT-1", .version = "13"}},
      {"ios", {.system = "iPhone OS", .runtime = "IOS 1"}}};
  for (const auto& [name, facts] : KINDS) {
    if (name != kind) continue;
    Facts& own = Device::facts();
    own.system = facts.system;
    own.runtime = facts.runtime;
    own.model = facts.model;
    own.version = facts.version;
    return true;
  }
  return false;
}

Callbacks<>& Device::activated(Order order) { return state().activated[placeOf(order)]; }
Callbacks<>& Device::deactivated(Order order) { return state().deactivated[placeOf(order)]; }
Callbacks<>& Device::suspended(Order order) { return state().suspended[placeOf(order)]; }
Callbacks<>& Device::exiting(Order order) { return state().exiting[placeOf(order)]; }
Callbacks<std::reference_wrapper<DeviceKeyPress>>& Device::keys(Order order) {
  return state().keys[placeOf(order)];
}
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
  tell(active ? state().activated : state().deactivated);
  if (active) state().waiting.each([](auto& callback) { guarded(callback.call); });
}

void Device::suspend() { tell(state().suspended); }

bool Device::press(DeviceKey key) {
  DeviceKeyPress press{key};
  for (auto& list : state().keys) {
    list.each([&](auto& callback) {
      if (!press.stopped) guarded([&] { callback.call(press); });
    });
  }
  return press.prevented;
}

void Device::quit() {
  tell(state().exiting);
  state().quit();
}
void Device::setQuit(std::function<void()> quit) { state().quit = std::move(quit); }

double Device::frameRate() { return state().frameRate; }
void Device::setFrameRate(double framesPerSecond) { state().frameRate = framesPerSecond; }
void Device::setAwake(bool awake) { state().keepAwake(awake); }
void Device::setWakeLock(std::function<void(bool)> keep) { state().keepAwake = std::move(keep); }
void Device::trimMemory() { ::malloc_trim(0); }
void Device::setBrowser(std::function<void(const std::string&)> open) {
  state().browser = std::move(open);
}

Callbacks<std::string>& Device::unopened() { return state().unopened; }

bool Device::browse(const std::string& url) {
  if (!Http::isWebAddress(url)) {
    report(Severity::Warning, "Device", "no web address: " + url);
    return false;
  }
  state().browser ? state().browser(url) : openBrowser(url);
  return true;
}
