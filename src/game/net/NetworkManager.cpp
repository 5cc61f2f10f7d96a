/*
 * Sends a ping that carries its own sending time every five seconds; the PING event brings that
 * time back, and more than 1500 ms between the two raises ON_SLOW_NETWORK.
 */
#include "game/net/NetworkManager.h"

#include "framework/bus/NResponder.h"
#include "framework/logger/Log.h"
#include "framework/util/SingletonFactory.h"
#include "game/constant/ApplicationCMD.h"
#include "game/net/MessageManager.h"
#include "game/net/protocol/Common.h"
#include "platform/core/Loop.h"

namespace {

constexpr int SLOW = 1500;

int now() { return static_cast<int>(Loop::clock().now() / 1ms); }

}  // namespace

NetworkManager& NetworkManager::instance() { return singleton<NetworkManager>(); }

void NetworkManager::initialize() {
  NResponder::add(ApplicationCMD::PING_START, this, &NetworkManager::start);
  NResponder::add(ApplicationCMD::PING_STOP, this, &NetworkManager::stop);
}

void NetworkManager::start() {
  Log::fatal(nullptr, "启动网络监测");
  // Ends what an earlier start left behind, so that a second start doesn't leave two listeners and
  // two timers.
  checking_.end();
  NResponder::add(ApplicationCMD::PING, checking_, [this](int sent) { onPingBack(sent); });
  if (!MessageManager::instance().connected()) return;
  Loop::clock().every(checking_, 5s, [](int) { CommonCGMessage::CG_PING(now()); });
}

void NetworkManager::stop() {
  Log::fatal(nullptr, "停止网络监测");
  checking_.end();
}

void NetworkManager::onPingBack(int sent) {
  // Widened to 64 bits so that the subtraction can't overflow. A ping sent at 1000 is slow from
  // 2501 on.
  if (std::int64_t{now()} - sent > SLOW) NResponder::dispatch(ApplicationCMD::ON_SLOW_NETWORK);
}
