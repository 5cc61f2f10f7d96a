#include "framework/managers/SystemManager.h"

#include <map>
#include <nlohmann/json.hpp>

#include "framework/logger/Log.h"
#include "platform/core/Loop.h"
#include "platform/core/Report.h"
#include "platform/device/Device.h"
#include "platform/display/Stage.h"
#include "platform/files/Store.h"

namespace {

struct State {
  double normalFrameRate = 40;
  SystemManager::DeviceState calls;
  std::vector<Ptr<ModelStoreable>> models;
  std::map<std::string, nlohmann::json> known;  // what each model last read or wrote, by its path
  Scope life, landscape;
};

State& state() {
  static State& state = *new State;
  return state;
}

void call(const std::function<void()>& function) {
  if (const auto copy = function) copy();
}

// One that fails keeps no other from its turn.
void eachModel(void (*turn)(ModelStoreable&)) {
  for (const auto& model : std::vector(state().models)) guarded([&] { turn(*model); });
}

void saveAll() {
  eachModel([](ModelStoreable& model) { SystemManager::saveModel(model); });
}

void activate() {
  eachModel(&SystemManager::loadModel);
  Device::setFrameRate(state().normalFrameRate);
  Device::setAwake(true);
  call(state().calls.onActive);
}

void deactivate() {
  saveAll();
  Device::setFrameRate(SystemManager::deactivateFrameRate);
  Device::setAwake(false);
  call(state().calls.onDeactivate);
}

void takeKey(DeviceKeyPress& press) {
  if (press.key == DeviceKey::Escape) return;
  press.prevented = true;
  if (press.key != DeviceKey::Back) return;
  press.stopped = true;
  call(state().calls.onBack);
}

int platformOf(const Device::Facts& facts) {
  const auto runs = [&](const char* name) { return facts.system.find(name) != std::string::npos; };
  if (runs("Windows") || runs("Mac")) return SystemManager::Desktop;
  if (facts.runtime.starts_with("AND")) return SystemManager::Android;
  return facts.runtime.starts_with("IOS") ? SystemManager::IOS : SystemManager::Desktop;
}

}  // namespace

void SystemManager::initialize(std::function<void()> onInitialized) {
  const Device::Facts& facts = Device::facts();
  state().normalFrameRate = Device::frameRate();
  isNativeApplication = facts.isInstalled;
  isLocal = facts.isLocal;
  platform = platformOf(facts);

  state().landscape.end();
  Loop::clock().every(state().landscape, 100ms, [onInitialized = std::move(onInitialized)](int) {
    if (!isPC() && Stage::width() <= Stage::height()) return;
    const auto ready = onInitialized;
    state().landscape.end();
    call(ready);
  });

  constexpr auto FIRST = Device::Order::First;
  state().life.end();
  Device::exiting(FIRST).add(state().life, saveAll);
  if (!isNativeApplication) return;
  Device::setAwake(true);
  Device::activated(FIRST).add(state().life, activate);
  Device::deactivated(FIRST).add(state().life, deactivate);
  Device::keys(FIRST).add(state().life, &takeKey);
  if (isIOS()) Device::suspended().add(state().life, [] { call(state().calls.onSuspend); });
}

void SystemManager::registDiviceState(DeviceState calls) { state().calls = std::move(calls); }

int SystemManager::fullScreenWidth() {
  return isPC() ? static_cast<int>(Stage::width()) : Device::facts().screenWidth;
}
int SystemManager::fullScreenHeight() {
  return isPC() ? static_cast<int>(Stage::height()) : Device::facts().screenHeight;
}

std::string SystemManager::getClientIP() {
  if (!isPC()) return "127.0.0.1";
  const auto interfaces = Device::networkInterfaces();
  const bool known = !interfaces.empty() && !interfaces[0].address.empty();
  return known ? interfaces[0].address : "0.0.0.0";
}

void SystemManager::exit() { Device::quit(); }

void SystemManager::gc() {
  if (!isNativeApplication) return;
  Log::log(nullptr, "gc");
  Device::trimMemory();
}

void SystemManager::addStoreable(const Ptr<ModelStoreable>& model) {
  state().models.push_back(model);
  loadModel(*model);
}

void SystemManager::removeStoreable(const ModelStoreable& model) {
  std::erase_if(state().models, [&](const auto& known) { return known.get() == &model; });
}

void ModelStoreable::dispose() {
  Model::dispose();
  SystemManager::removeStoreable(*this);
}

void SystemManager::loadModel(ModelStoreable& model) {
  nlohmann::json data = Store::read(model.path());
  model.load(data);
  model.save(data);
  state().known[model.path()] = std::move(data);
}

// Another window of the game may have written since: what has not changed in this one stays.
void SystemManager::saveModel(const ModelStoreable& model) {
  const nlohmann::json stored = Store::read(model.path());
  nlohmann::json data = stored;
  model.save(data);
  const auto known = std::exchange(state().known[model.path()], data);
  for (const auto& [name, value] : stored.items()) {
    if (known.contains(name) && data.contains(name) && known[name] == data[name])
      data[name] = value;
  }
  Store::write(model.path(), data);
}
