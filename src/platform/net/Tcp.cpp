#include "platform/net/Tcp.h"

#include <netinet/tcp.h>

#include <asio.hpp>
#include <thread>

#include "platform/core/Loop.h"

namespace {

asio::io_context& network() {
  static asio::io_context& context = *[] {
    auto* made = new asio::io_context;
    std::thread([made] {
      const auto forever = asio::make_work_guard(*made);
      made->run();
    }).detach();
    return made;
  }();
  return context;
}

// A link that nothing comes through any more would else stand for many minutes.
void endWhenSilent(asio::ip::tcp::socket& socket) {
#ifdef TCP_USER_TIMEOUT
  constexpr int MILLISECONDS = 30'000;
  setsockopt(socket.native_handle(), IPPROTO_TCP, TCP_USER_TIMEOUT, &MILLISECONDS,
             sizeof MILLISECONDS);
#endif
}

}  // namespace

// One attempt and what becomes of it. It lives on the network's thread until all its calls are
// back.
struct Tcp::Link : std::enable_shared_from_this<Tcp::Link> {
  explicit Link(std::weak_ptr<Owner> user) : owner(std::move(user)) {}

  // In the loop, and only while this is still the owner's link.
  void tell(std::function<void(Tcp&)> call) {
    Loop::post([self = shared_from_this(), call = std::move(call)] {
      const auto user = std::static_pointer_cast<Tcp>(self->owner.lock());
      if (user && user->link_ == self) call(*user);
    });
  }

  void connect(const std::string& host, int port, Time wait) {
    limit.expires_after(wait);
    limit.async_wait([self = shared_from_this()](std::error_code error) {
      if (!error && !self->stands) self->fail();
    });
    const auto connected = [self = shared_from_this()](std::error_code error, const auto&) {
      if (error || self->ended) return self->fail();
      self->stands = true;
      self->limit.cancel();
      self->socket.set_option(asio::ip::tcp::no_delay(true), error);
      endWhenSilent(self->socket);
      self->tell([](Tcp& user) {
        user.connected_ = true;
        if (user.onConnect) user.onConnect();
      });
      self->read();
    };
    resolver.async_resolve(
        host, std::to_string(port),
        [self = shared_from_this(), connected](std::error_code error, const auto& places) {
          if (error || self->ended) return self->fail();
          asio::async_connect(self->socket, places, connected);
        });
  }

  void read() {
    socket.async_read_some(asio::buffer(input),
                           [self = shared_from_this()](std::error_code error, std::size_t size) {
                             if (error) return self->fail();
                             Loop::post([self, bytes = std::string(self->input.data(), size)] {
                               const auto user = std::static_pointer_cast<Tcp>(self->owner.lock());
                               if (user && user->link_ == self && user->onData) user->onData(bytes);
                               asio::post(network(), [self, size = bytes.size()] {
                                 const bool paused = self->unread >= MOST_UNREAD;
                                 self->unread -= size;
                                 if (paused && self->unread < MOST_UNREAD) self->read();
                               });
                             });
                             self->unread += size;
                             if (self->unread < MOST_UNREAD) self->read();
                           });
  }

  void write(std::string bytes) {
    const bool idle = output.empty();
    output += bytes;
    if (idle) flush();
  }

  void flush() {
    const auto sent = std::make_shared<std::string>(output);
    asio::async_write(socket, asio::buffer(*sent),
                      [self = shared_from_this(), sent](std::error_code error, std::size_t size) {
                        if (error) return self->fail();
                        self->output.erase(0, size);
                        if (!self->output.empty()) self->flush();
                      });
  }

  void fail() {
    if (std::exchange(ended, true)) return;
    stop();
    const bool stood = stands;
    tell([stood](Tcp& user) {
      const auto told = stood ? user.onClose : user.onError;
      user.close();
      if (told) told();
    });
  }

  void stop() {
    ended = true;
    limit.cancel();
    resolver.cancel();
    std::error_code ignored;
    socket.close(ignored);
  }

  std::weak_ptr<Owner> owner;
  asio::ip::tcp::socket socket{network()};
  asio::ip::tcp::resolver resolver{network()};
  asio::steady_timer limit{network()};
  std::array<char, 16384> input;
  std::string output;
  static constexpr std::size_t MOST_UNREAD = 1 << 20;
  std::size_t unread = 0;  // what the loop has not taken yet
  bool stands = false, ended = false;
};

Tcp::~Tcp() { close(); }

void Tcp::connect(const std::string& host, int port, Time limit) {
  close();
  link_ = std::make_shared<Link>(weak_from_this());
  asio::post(network(), [link = link_, host, port, limit] { link->connect(host, port, limit); });
}

bool Tcp::send(std::string_view bytes) {
  if (!connected_) return false;
  asio::post(network(), [link = link_, copy = std::string(bytes)] { link->write(copy); });
  return true;
}

void Tcp::close() {
  connected_ = false;
  if (const auto link = std::exchange(link_, nullptr)) {
    asio::post(network(), [link] { link->stop(); });
  }
}
