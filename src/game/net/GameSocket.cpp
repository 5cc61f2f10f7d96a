#include "game/net/GameSocket.h"

#include "framework/logger/Log.h"
#include "game/net/protocol/Wire.h"
#include "platform/core/Report.h"

void GameSocket::initialize() {
  tcp_ = make<Tcp>();
  tcp_->onConnect = [this] {
    if (const auto call = onConnect) call();
  };
  tcp_->onClose = [this] {
    if (const auto call = onClose) call();
  };
  tcp_->onError = [this] {
    if (const auto call = onError) call();
  };
  tcp_->onData = [this](std::string_view bytes) { received(bytes); };
}

void GameSocket::connect(const std::string& host, int port) {
  pending_.clear();  // a tail of the old connection
  tcp_->connect(host, port);
}

void GameSocket::close() { tcp_->close(); }

void GameSocket::registerHandler(int id, std::function<void(std::string_view)> handle) {
  if (!handle) return;
  if (handlers_.contains(id)) {
    Log::debug(nullptr,
               "Warning  " + std::to_string(id) + " has already been registed to GameSocket");
  }
  handlers_[id] = std::move(handle);
}

void GameSocket::unRegister(int id) {
  if (handlers_.erase(id) == 0) Log::debug(nullptr, "Cannot find the type: ", id);
}

bool GameSocket::sendPackage(int id, std::string_view body) {
  Log::debug(nullptr, "Send: " + std::to_string(id));
  if (body.size() > LARGEST_BODY) {
    Log::error(nullptr, "too long to be sent: " + std::to_string(id));
    return false;
  }
  Writer frame;
  frame.i16(static_cast<std::int32_t>(body.size()) + HEAD);
  frame.i16(id);
  return tcp_->send(frame.bytes() + std::string(body));
}

bool GameSocket::sendQQHead(const std::string& host) {
  return tcp_->send("tgw_l7_forward\r\nHost:" + host + "\r\n\r\n");
}

void GameSocket::received(std::string_view bytes) {
  pending_ += bytes;
  const std::string stream = std::exchange(pending_, {});  // a handler may connect anew
  const auto number = [&](std::size_t at) {
    return static_cast<std::uint8_t>(stream[at]) << 8 | static_cast<std::uint8_t>(stream[at + 1]);
  };
  std::size_t at = 0;
  while (stream.size() - at >= HEAD) {
    const auto length = static_cast<std::size_t>(number(at));
    if (length < HEAD) {
      Log::error(nullptr, "the server's stream is broken");
      close();
      if (const auto call = onClose) call();
      return;
    }
    if (stream.size() - at < length) break;
    take(static_cast<std::int16_t>(number(at + 2)),
         std::string_view(stream).substr(at + HEAD, length - HEAD));
    if (!connected()) return;
    at += length;
  }
  pending_ = stream.substr(at);
}

void GameSocket::take(int id, std::string_view body) {
  Log::debug(nullptr, "Recived: " + std::to_string(id));
  const auto own = handlers_.find(id);
  if (own != handlers_.end()) {
    const auto handle = own->second;
    return guarded([&] { handle(body); });
  }
  const MessageInfo* message = findMessage(id);
  if (!message || !message->take) {
    Log::debug(nullptr, "Warning  No handle was found for type: " + std::to_string(id));
    return;
  }
  // One that fails costs only itself.
  guarded([&] {
    if (!message->take(body)) Log::error(nullptr, "too short and dropped:", message->name);
  });
}
