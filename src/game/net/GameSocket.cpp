#include "game/net/GameSocket.h"

#include "framework/logger/Log.h"
#include "game/net/protocol/Wire.h"
#include "platform/core/Report.h"

void GameSocket::initialize() {
  tcp_ = make<Tcp>();
  tcp_->onConnect = [this] { tell("connect", onConnect); };
  tcp_->onClose = [this] { tell("close", onClose); };
  tcp_->onError = [this] { tell("ioError", onError); };
  tcp_->onData = [this](std::string_view bytes) { received(bytes); };
}

void GameSocket::tell(const char* event, std::function<void()> listener) {
  Log::debug(nullptr, std::string("Recived: ") + event);
  if (listener) listener();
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
  std::string joined = std::exchange(pending_, {});  // a handler may connect anew
  if (!joined.empty()) bytes = joined += bytes;
  while (bytes.size() >= HEAD) {
    Reader head(bytes);
    const std::size_t length = static_cast<std::uint16_t>(head.i16());
    if (length < HEAD) {
      Log::error(nullptr, "the server's stream is broken");
      close();
      return tell("close", onClose);
    }
    if (bytes.size() < length) break;
    take(head.i16(), bytes.substr(HEAD, length - HEAD));
    if (!connected()) return;
    bytes.remove_prefix(length);
  }
  pending_ = bytes;
}

void GameSocket::take(int id, std::string_view body) {
  Log::debug(nullptr, "Recived: " + std::to_string(id));
  const auto own = handlers_.find(id);
  if (own != handlers_.end()) {
    const auto handle = own->second;
    return guarded([&] { handle(body); });
  }
  if (!isShaken) return;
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
