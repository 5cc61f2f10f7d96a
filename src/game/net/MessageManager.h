// The connection as the game sees it: it tries the ports, shakes hands, and leads back to the login
// when the link is lost. Only a new login connects again.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "game/net/GameSocket.h"

class MessageManager : public Owner {
 public:
  static MessageManager& instance();

  // Tries the ports in turn; calls back after the server has answered the handshake.
  void initialize(const std::string& host, std::vector<int> ports, std::function<void()> onSuccess);

  bool connected() const { return socket_->connected(); }
  bool isInited() const { return inited_; }
  int currentPort() const { return port_; }
  void close();
  GameSocket& socket() { return *socket_; }

  void logout();       // back to the login, without a notice
  void expectClose();  // the server has said why: when it closes the link, no notice comes

  // Ends when the link is lost and when a new one is made. What belongs to the role that plays
  // hangs on it.
  static Scope& session();

  void lossConnect();  // a request found no link

  void setConnectLimit(Time limit) { limit_ = limit; }

 protected:
  void initialize() override;

 private:
  enum class Notice { Shown, None };

  void tryNextPort();
  void connectFailed();
  void shakeHands();
  void lost(const char* reason);

  Ptr<GameSocket> socket_;
  std::string host_;
  std::vector<int> ports_;
  std::function<void()> onSuccess_;
  int port_ = 0;
  bool inited_ = false, isUp_ = false;
  Notice notice_ = Notice::Shown;
  Time limit_ = 8s;
  Scope attempt_;
};
