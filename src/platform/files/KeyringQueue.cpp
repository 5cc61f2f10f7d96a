#include "platform/files/KeyringQueue.h"

#include <cstdlib>

#include "platform/core/Loop.h"
#include "platform/core/Report.h"
#include "platform/device/Plugin.h"

KeyringQueue::KeyringQueue(OpenKeyring* open) {
  if (!open && std::getenv("DBUS_SESSION_BUS_ADDRESS")) {
    open = Plugin::find<OpenKeyring>("keyring", "openKeyring");
  }
  if (open) keyring_.reset(open());
}

void KeyringQueue::add(std::function<bool(Keyring&)> job, std::function<void()> done) {
  if (!keyring_) return;
  errands_.push_back({std::move(job), std::move(done)});
  if (errands_.size() == 1) next();
}

void KeyringQueue::next() {
  Loop::work(
      life_, [keyring = keyring_, job = errands_.front().job] { return job(*keyring); },
      [this](bool isDone) { finish(isDone); });
}

void KeyringQueue::finish(bool isDone) {
  if (!isDone) {
    report(Severity::Warning, "Secrets", "the secret service can't be used");
    keyring_ = nullptr;
    return errands_.clear();
  }
  const auto done = std::move(errands_.front().done);
  errands_.pop_front();
  if (!errands_.empty()) next();
  done();
}
