/*
 * Sends pings with rising marks and turns the loop by zero time until the highest mark heard has
 * caught up with the last one sent. Before the link is shaken it waits for the loop's errands
 * instead.
 */
#include "Echo.h"

#include <algorithm>
#include <chrono>
#include <thread>

#include "framework/bus/NResponder.h"
#include "game/constant/ApplicationCMD.h"
#include "game/net/MessageManager.h"
#include "game/net/protocol/Common.h"
#include "platform/core/Loop.h"

namespace {

template <typename IsSo>
bool turnUntil(IsSo isSo, std::chrono::seconds longest) {
  using Watch = std::chrono::steady_clock;
  const auto limit = Watch::now() + longest;
  while (!isSo() && Watch::now() < limit) {
    std::this_thread::sleep_for(50us);
    Loop::turn(Time{});
  }
  return isSo();
}

}  // namespace

Echo::Echo() {
  NResponder::add(ApplicationCMD::PING, life_,
                  [this](int mark) { heard_ = std::max(heard_, mark); });
}

// Whoever was silent before isn't waited for again.
void Echo::await() {
  auto& link = MessageManager::instance();
  if (!link.isInited() || !link.connected() || !link.socket().isShaken) {
    isWebSilent_ = !turnUntil([] { return !Loop::hasErrands(); }, isWebSilent_ ? 0s : 10s);
    return;
  }
  // Asked before sent_ rises: if the last mark is still unheard, the new ping goes out but isn't
  // waited for.
  const bool isSilent = heard_ < sent_;
  CommonCGMessage::CG_PING(++sent_);
  turnUntil([&] { return heard_ >= sent_ || !link.connected(); }, isSilent ? 0s : 2s);
}
