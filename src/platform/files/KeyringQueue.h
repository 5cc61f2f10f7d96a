// What the game asks of the desktop's keyring. That may want a password of the player first, who
// takes his time: so it is asked on another thread, one thing after the other.
#pragma once

#include <deque>
#include <functional>
#include <memory>

#include "platform/core/Scope.h"
#include "platform/files/Keyring.h"

class KeyringQueue {
 public:
  explicit KeyringQueue(OpenKeyring* open = nullptr);  // none: the plugin's

  // `done` runs in the loop, and only if the job has said that it is done. Once one has failed,
  // such as by the player's "Cancel", the keyring isn't asked again.
  void add(std::function<bool(Keyring&)> job, std::function<void()> done);

 private:
  struct Errand {
    std::function<bool(Keyring&)> job;
    std::function<void()> done;
  };

  void next();
  void finish(bool isDone);

  std::shared_ptr<Keyring> keyring_;
  std::deque<Errand> errands_;
  Scope life_;
};
