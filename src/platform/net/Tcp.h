// One connection. What it tells comes from the loop, never from inside a call; its own `close`
// tells nothing, and after it nothing of the old connection arrives any more.
#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "platform/core/Clock.h"

class Tcp : public Owner {
 public:
  ~Tcp() override;

  std::function<void()> onConnect;
  std::function<void(std::string_view bytes)> onData;
  std::function<void()> onClose;  // by the other side, or by any fault after the connection stood
  std::function<void()> onError;  // it never came about

  void connect(const std::string& host, int port, Time limit = 8s);
  bool isConnected() const { return connected_; }
  bool send(std::string_view bytes);  // at once; false without a connection
  void close();

 private:
  struct Link;

  Ptr<Link> link_;
  bool connected_ = false;
};
