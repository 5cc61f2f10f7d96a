#include "Link.h"

#include <asio/buffer.hpp>
#include <asio/write.hpp>
#include <stdexcept>
#include <utility>

namespace {

constexpr std::size_t HEAD = 4;  // the length of the whole frame, and the message's id
constexpr std::chrono::seconds PATIENCE{10};

int number(std::string_view bytes) {
  return static_cast<std::uint8_t>(bytes[0]) << 8 | static_cast<std::uint8_t>(bytes[1]);
}

std::string two(std::size_t value) {
  return {static_cast<char>(value >> 8), static_cast<char>(value)};
}

}  // namespace

void Link::start() {
  // Else the second message of an answer waits until the game has confirmed the first.
  asio::error_code ignored;
  socket_.set_option(asio::ip::tcp::no_delay(true), ignored);
  patience_.expires_after(PATIENCE);
  patience_.async_wait([weak = weak_from_this()](asio::error_code error) {
    const auto self = weak.lock();
    if (self && !error) self->drop();
  });
  read();
}

void Link::send(int id, std::string_view body) {
  if (body.size() + HEAD > 65535) {
    throw std::length_error("message " + std::to_string(id) + " has " +
                            std::to_string(body.size()) + " bytes: too many for a frame");
  }
  sendBytes(two(body.size() + HEAD) + two(id) + std::string(body));
}

void Link::sendBytes(const std::string& bytes) {
  output_ += bytes;
  if (sending_.empty()) write();
}

void Link::write() {
  if (output_.empty() || !socket_.is_open()) return;
  sending_ = std::exchange(output_, {});
  asio::async_write(socket_, asio::buffer(sending_),
                    [self = shared_from_this()](asio::error_code error, std::size_t) {
                      self->sending_.clear();
                      error ? self->drop() : self->write();
                    });
}

void Link::drop() {
  asio::error_code ignored;
  socket_.close(ignored);
  onRequest = nullptr;
  if (const auto call = std::exchange(onEnd, nullptr)) call();
}

void Link::read() {
  socket_.async_read_some(asio::buffer(bytes_),
                          [self = shared_from_this()](asio::error_code error, std::size_t size) {
                            if (error) return self->drop();
                            self->input_.append(self->bytes_, size);
                            self->take();
                            if (self->socket_.is_open()) self->read();
                          });
}

void Link::take() {
  // A gateway's head may stand before the first message.
  if (input_.starts_with("tgw_")) {
    const std::size_t end = input_.find("\r\n\r\n");
    if (end == input_.npos) return input_.size() > 1024 ? drop() : void();
    input_.erase(0, end + 4);
  }
  while (socket_.is_open() && input_.size() >= HEAD) {
    const auto length = static_cast<std::size_t>(number(input_));
    if (length < HEAD) return drop();
    if (input_.size() < length) return;
    patience_.cancel();
    const std::string frame = input_.substr(0, length);
    input_.erase(0, length);
    if (const auto call = onRequest)
      call(number(std::string_view(frame).substr(2)), std::string_view(frame).substr(HEAD));
  }
}
