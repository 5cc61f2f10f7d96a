#include "support/Peer.h"

#include <netinet/in.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <vector>

Peer::Peer(std::function<std::string(const std::string&)> answer) : answer_(std::move(answer)) {
  listener_ = ::socket(AF_INET, SOCK_STREAM, 0);
  sockaddr_in place{};
  place.sin_family = AF_INET;
  place.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
  socklen_t size = sizeof place;
  auto* address = reinterpret_cast<sockaddr*>(&place);
  if (::bind(listener_, address, size) != 0 || ::listen(listener_, 16) != 0 || ::pipe(stop_) != 0)
    return;
  ::getsockname(listener_, address, &size);
  port_ = ntohs(place.sin_port);
  thread_ = std::thread([this] { serve(); });
}

Peer::~Peer() {
  ::close(stop_[1]);
  thread_.join();
  ::close(stop_[0]);
  ::close(listener_);
}

void Peer::serve() {
  std::vector<pollfd> places{{stop_[0], POLLIN, 0}, {listener_, POLLIN, 0}};
  while (::poll(places.data(), places.size(), -1) >= 0 && !places[0].revents) {
    if (places[1].revents) places.push_back({::accept(listener_, nullptr, nullptr), POLLIN, 0});
    for (std::size_t i = 2; i < places.size(); ++i) {
      if (!places[i].revents) continue;
      char bytes[65536];
      const ssize_t size = ::recv(places[i].fd, bytes, sizeof bytes, 0);
      const std::string said =
          size > 0 ? answer_({bytes, static_cast<std::size_t>(size)}) : HANG_UP;
      if (said != HANG_UP && said != SILENCE) {
        ::send(places[i].fd, said.data(), said.size(), MSG_NOSIGNAL);
      }
      // An answer with less body than it promises ends there.
      const bool half = said.find("\r\n\r\nhalf") != said.npos;
      if (said != HANG_UP && !half) continue;
      ::close(places[i].fd);
      places.erase(places.begin() + static_cast<std::ptrdiff_t>(i--));
    }
    links_ = static_cast<int>(places.size()) - 2;
  }
  for (std::size_t i = 2; i < places.size(); ++i) ::close(places[i].fd);
}
