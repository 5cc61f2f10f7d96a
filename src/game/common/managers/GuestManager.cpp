/*
 * Makes an account from the current time and a password of 13 random digits. Each name is checked
 * first; a refused one leads to the next number, until the tries run out and the refusal is shown.
 */
#include "game/common/managers/GuestManager.h"

#include "game/common/managers/LoginManager.h"
#include "game/common/managers/TipManager.h"
#include "platform/core/Loop.h"
#include "platform/data/Text.h"

namespace {

constexpr int NAMES = 5;  // tried before it is given up

Ptr<Callback<>> waiting;

void tryName(Scope& scope, std::int64_t time, int tries) {
  const std::string name = GuestManager::guestName = "guest" + std::to_string(time);
  // Keeps its own copy of waiting, so a late answer to an earlier init finds that call's callback,
  // marked over, and not the newer one.
  LoginManager::checkUserName(scope, name, [=, &scope, done = waiting](const std::string& refusal) {
    if (refusal.empty()) {
      return LoginManager::createAccount(name, GuestManager::guestPassword, [done] {
        if (!done->over) done->call();
      });
    }
    // From time 1000 the names run from guest1000 to guest1004.
    tries > 1 ? tryName(scope, time + 1, tries - 1) : TipManager::bubble(refusal);
  });
}

}  // namespace

void GuestManager::init(Scope& scope, std::function<void()> onComplete) {
  if (waiting) waiting->over = true;
  waiting = std::make_shared<Callback<>>(std::move(onComplete));
  scope.add(waiting);
  guestPassword.clear();
  for (int i = 0; i < 13; ++i) guestPassword += static_cast<char>('0' + secureNumber(10));
  tryName(scope, Loop::date(), NAMES);
}
