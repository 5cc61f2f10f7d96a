/*
 * Holds back the joined buttons while an order is on its way. It knows them by weak references, so
 * joining doesn't keep a closed window's button alive. The first join also starts a watch that
 * turns changes of goldOfCharge into GOLD_CHANGED, which an order can name as its answer.
 */
#include "game/module/recharge/Till.h"

#include "game/common/model/PlayerModelLocator.h"

namespace {

std::vector<std::weak_ptr<Control>>& buttons() {
  // Never destroyed, so it can still be used while other statics are torn down at exit.
  static auto& buttons = *new std::vector<std::weak_ptr<Control>>;
  return buttons;
}

void watchGold() {
  static auto& watcher = *new Ptr<Owner>;
  if (watcher) return;
  watcher = make<Owner>();
  PlayerModelLocator::instance().bind(&PlayerModelLocator::goldOfCharge, watcher.get(),
                                      [] { NResponder::dispatch(GOLD_CHANGED); });
}

}  // namespace

void Till::join(const Ptr<Control>& button) {
  watchGold();
  // Dead entries go at each join, or the list would grow with every window that is built anew.
  std::erase_if(buttons(), [](const auto& known) { return known.expired(); });
  buttons().push_back(button);
}

void Till::order(bool isSent, const Answer& answer) {
  std::vector<Ptr<Control>> living;
  for (const auto& known : buttons()) {
    if (auto button = known.lock()) living.push_back(std::move(button));
  }
  if (!living.empty()) awaitAnswer(Controls(living), isSent, answer);
}
