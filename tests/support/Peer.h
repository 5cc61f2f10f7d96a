// The other end of a connection on this machine, with an answer to whatever arrives.
#pragma once

#include <atomic>
#include <functional>
#include <string>
#include <thread>

class Peer {
 public:
  inline static const std::string SILENCE, HANG_UP = "\x01hang up";

  explicit Peer(std::function<std::string(const std::string& said)> answer);
  Peer(const Peer&) = delete;
  Peer& operator=(const Peer&) = delete;
  ~Peer();

  int port() const { return port_; }
  int links() const { return links_; }  // that stand now

 private:
  void serve();

  std::function<std::string(const std::string&)> answer_;
  int listener_ = -1, port_ = 0, stop_[2];
  std::atomic<int> links_ = 0;
  std::thread thread_;
};
