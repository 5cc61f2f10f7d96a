#include "Echo.h"

#include <algorithm>
#include <chrono>
#include <thread>

#include "framework/bus/NResponder.h"
#include "game/constant/ApplicationCMD.h"
#include "game/net/MessageManager.h"
#include "game/net/protocol/Common.h"
#include "platform/core/Loop.h"

Echo::Echo() {
  NResponder::add(ApplicationCMD::PING, life_,
                  [this](int mark) { heard_ = std::max(heard_, mark); });
}

void Echo::await() {
  using Clock = std::chrono::steady_clock;
  auto& link = MessageManager::instance();
  if (!link.isInited() || !link.connected() || !link.socket().isShaken) return;
  const bool isSilent = heard_ < sent_;  // such a server is waited for once
  CommonCGMessage::CG_PING(++sent_);
  const auto limit = Clock::now() + (isSilent ? 0s : 2s);
  while (heard_ < sent_ && link.connected() && Clock::now() < limit) {
    std::this_thread::sleep_for(50us);
    Loop::turn(Time{});
  }
}
