// A client on the game port. It cuts the client's stream into requests.
#pragma once

#include <asio/ip/tcp.hpp>
#include <asio/steady_timer.hpp>
#include <functional>
#include <memory>
#include <string>
#include <string_view>

class Link : public std::enable_shared_from_this<Link> {
 public:
  explicit Link(asio::ip::tcp::socket socket)
      : socket_(std::move(socket)), patience_(socket_.get_executor()) {}

  std::function<void(int id, std::string_view body)> onRequest;
  std::function<void()> onEnd;  // once, whoever hung up

  void start();
  void send(int id, std::string_view body);
  void sendBytes(const std::string& bytes);
  void drop();

 private:
  void read();
  void take();
  void write();

  asio::ip::tcp::socket socket_;
  asio::steady_timer patience_;  // until the first message
  std::string input_, output_, sending_;
  char bytes_[16384];
};
