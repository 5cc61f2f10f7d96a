/*
 * Starts a helper process for the page and talks with it over a pair of sockets. initialize()
 * hands one end to the helper, sends the rectangle and then the address, and from then on update()
 * looks for messages at a fixed pace. What comes back is the word "escape", which becomes a key
 * press, or a location for the listener. Once the helper is gone, the looking stops and the
 * listener hears how it ended.
 */
#include "platform/web/WebPage.h"

#include <sys/socket.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>

#include "platform/core/Loop.h"
#include "platform/device/Device.h"
#include "platform/device/Plugin.h"
#include "platform/device/Program.h"
#include "platform/net/Http.h"
#include "platform/web/WindowNumber.h"

namespace {

constexpr Time LOOKS_EVERY = 50ms;

}  // namespace

WebPage::WebPage(const Rect& place, const std::string& address, Listener listener)
    : place_(place), address_(address), listener_(std::move(listener)) {}

void WebPage::initialize() {
  int ends[2];
  // SOCK_SEQPACKET keeps the borders of messages, so one send() arrives as one recv() and needs no
  // separator.
  if (socketpair(AF_UNIX, SOCK_SEQPACKET | SOCK_CLOEXEC, 0, ends) == 0) {
    socket_ = ends[0];
    start(ends[1]);
    // As long as this copy stayed open, recv() would never give 0 after the helper had closed its
    // end.
    close(ends[1]);
    moveTo(place_);
    tell(address_);  // not as an argument: every user of a computer can read those
  }
  Loop::clock().every(scope(), LOOKS_EVERY, [this](int) { update(); });
}

WebPage::~WebPage() {
  if (socket_ >= 0) close(socket_);
  if (!helper_) return;
  kill(-helper_, SIGKILL);  // with all that it has started
  kill(helper_, SIGKILL);
  waitpid(helper_, nullptr, 0);
}

void WebPage::start(int socket) {
  const unsigned long window = windowNumber();
  if (window == 0 || !Http::isWebAddress(address_)) return;
  helper_ = startProgram({Plugin::folder() + "/web-page", std::to_string(window)}, socket);
}

void WebPage::moveTo(const Rect& place) {
  std::string message = "place";
  for (const float value : {place.x, place.y, place.width, place.height}) {
    message += " " + std::to_string(static_cast<int>(value));
  }
  tell(message);
}

void WebPage::open(const std::string& address) {
  if (Http::isWebAddress(address)) tell(address);
}

void WebPage::tell(const std::string& message) const {
  // A full socket drops the message instead of holding up the game, and a closed one gives an
  // error instead of SIGPIPE.
  send(socket_, message.data(), message.size(), MSG_DONTWAIT | MSG_NOSIGNAL);
}

void WebPage::update() {
  char message[8000];
  const ssize_t size = helper_ ? recv(socket_, message, sizeof message, MSG_DONTWAIT) : 0;
  if (size < 0) return;
  const auto listener = listener_;  // it may let go of the page
  if (size > 0) {
    const std::string location(message, static_cast<std::size_t>(size));
    if (location != "escape") return listener(News::Location, location);
    Device::press(DeviceKey::Escape);
    return;
  }
  // Without a helper this stays as it is, so a start that failed is told as Failed at the first
  // look.
  int status = EXIT_FAILURE;
  // The socket can close a little before the process ends; then the next look asks again.
  if (helper_ && waitpid(helper_, &status, WNOHANG) == 0) return;
  // The process is already reaped, so the destructor must not send signals to its number.
  helper_ = 0;
  scope().end();
  listener(status == EXIT_SUCCESS ? News::Closed : News::Failed, "");
}
