#include "game/net/MessageManager.h"

#include "framework/bus/NResponder.h"
#include "framework/logger/Log.h"
#include "framework/util/SingletonFactory.h"
#include "game/common/GameConfig.h"
#include "game/common/managers/TimerManager.h"
#include "game/constant/ApplicationCMD.h"
#include "game/net/protocol/Connection.h"
#include "platform/core/Loop.h"
#include "platform/device/Device.h"

MessageManager& MessageManager::instance() { return singleton<MessageManager>(); }

Scope& MessageManager::session() {
  static Scope& session = *new Scope;
  return session;
}

void MessageManager::initialize() {
  socket_ = make<GameSocket>();
  socket_->onConnect = [this] { shakeHands(); };
  socket_->onError = [this] { connectFailed(); };
  socket_->onClose = [this] {
    // A server that hangs up before it has shaken hands is no server to play on.
    if (!isUp_) return connectFailed();
    Log::log(nullptr, "onDisConnect", "已和服务器断开连接。");
    lost("system.tipDisconnect.@text");
  };
}

void MessageManager::initialize(const std::string& host, std::vector<int> ports,
                                std::function<void()> onSuccess) {
  close();
  session().end();
  host_ = host;
  ports_ = std::move(ports);
  std::erase_if(ports_, [](int port) { return port < 1 || port > 65535; });
  if (ports_.size() > 10) ports_.resize(10);  // the player waits for all of them
  onSuccess_ = std::move(onSuccess);
  inited_ = true;
  tryNextPort();
}

void MessageManager::close() {
  attempt_.end();
  isUp_ = false;
  socket_->close();
}

void MessageManager::tryNextPort() {
  attempt_.end();
  notice_ = Notice::Shown;
  if (ports_.empty()) {
    NResponder::dispatch(ApplicationCMD::ON_SERVER_CLOSED);
    return;
  }
  port_ = ports_.front();
  ports_.erase(ports_.begin());
  socket_->connect(host_, port_);
  // The handshake's answer is a part of the attempt.
  Loop::clock().after(attempt_, limit_, [this] {
    socket_->close();
    connectFailed();
  });
  Log::log(nullptr, "开始连接 host:" + host_ + " port:" + std::to_string(port_));
}

void MessageManager::connectFailed() {
  attempt_.end();
  Loop::clock().after(attempt_, 100ms, [this] { tryNextPort(); });
}

void MessageManager::shakeHands() {
  Log::log(nullptr, "连接成功!");
  socket_->isShaken = false;
  socket_->registerHandler(MessageType::GC_HANDSHAKE, [this](std::string_view) {
    attempt_.end();
    isUp_ = socket_->isShaken = true;
    if (const auto call = onSuccess_) call();
  });
  if (GameConfig::platform == 2) socket_->sendQQHead(GameConfig::qqSendHead);
  socket_->sendPackage(MessageType::CG_HANDSHAKE, {});
  Log::log(nullptr, "开始握手");
}

void MessageManager::expectClose() { notice_ = Notice::None; }

void MessageManager::logout() {
  notice_ = Notice::None;
  close();
  isUp_ = true;  // whoever waits for a link that is still being made hears of its end too
  lost("");
}

void MessageManager::lossConnect() {
  if (!isUp_) return;
  Log::log(nullptr, "lossConnect", "已和服务器断开连接,请重新登录!");
  lost("system.tipDisconnect.@text");
}

// Once for each lost connection, however many requests find out.
void MessageManager::lost(const char* reason) {
  if (!std::exchange(isUp_, false)) return;
  const std::string text = notice_ == Notice::Shown ? reason : "";
  Device::whenActive(scope(), [text] {
    session().end();
    TimerManager::reset();
    NResponder::dispatch(ApplicationCMD::ON_DISCONNECT, text);
    NResponder::dispatch(ApplicationCMD::PING_STOP);
  });
}
