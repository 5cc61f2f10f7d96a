// The connection as the game sees it: through which port it came about, its handshake, and the way
// back to the login when it is lost. Nobody connects again but a new login.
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

  // A logout that the player asked for needs no notice.
  void logout();
  // The server has said already why it will close the link.
  void expectClose();

  // Ends at the return to the login and at a new one: the old role's countdowns, questions and
  // pending answers hang on it.
  static Scope& session();

  // What a request finds out when nobody is there any more.
  void lossConnect();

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
