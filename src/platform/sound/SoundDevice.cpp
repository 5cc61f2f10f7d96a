#include "platform/sound/SoundDevice.h"

#include "platform/device/Plugin.h"

namespace {

struct Silence final : SoundDevice {
  Ptr<SoundChannel> play(const Ptr<const std::string>&, const Play&) override { return nullptr; }
};

Ptr<SoundDevice>& device() {
  static auto& device = *new Ptr<SoundDevice>;
  return device;
}

}  // namespace

SoundDevice& SoundDevice::instance() {
  if (!device()) {
    const auto open = Plugin::find<SoundDevice*()>("mixer", "openMixer");
    device().reset(open ? open() : nullptr);
    if (!device()) device() = std::make_shared<Silence>();
  }
  return *device();
}

void SoundDevice::set(Ptr<SoundDevice> next) { device() = std::move(next); }
