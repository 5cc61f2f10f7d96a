// The one connection to the game server. It cuts the stream into messages and hands them on in
// order.
#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <unordered_map>

#include "platform/net/Tcp.h"

class GameSocket : public Owner {
 public:
  static constexpr int HEAD = 4;  // the length of the whole frame, and the message's id
  static constexpr std::size_t LARGEST_BODY = 65535 - HEAD;

  std::function<void()> onConnect, onClose, onError;
  bool isShaken = false;  // before, only the handshake's answer counts

  void connect(const std::string& host, int port);
  void close();
  bool connected() const { return tcp_->isConnected(); }

  // Takes a message in place of the decoder from the protocol's pages. The last function for an id
  // holds.
  void registerHandler(int id, std::function<void(std::string_view body)> handle);
  void unRegister(int id);

  bool sendPackage(int id, std::string_view body);
  bool sendQQHead(const std::string& host);  // what a gateway reads before the first message

 protected:
  void initialize() override;

 private:
  void tell(const char* event, std::function<void()> listener);
  void received(std::string_view bytes);
  void take(int id, std::string_view body);

  Ptr<Tcp> tcp_;
  std::string pending_;
  std::unordered_map<int, std::function<void(std::string_view)>> handlers_;
};
