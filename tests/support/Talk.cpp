#include "support/Talk.h"

#include "game/net/MessageManager.h"
#include "game/net/protocol/Common.h"
#include "game/net/protocol/Connection.h"
#include "protocol/BookCodec.h"
#include "support/ProjectFile.h"
#include "support/Until.h"

namespace {

bool isLinked() {
  const auto& link = MessageManager::instance();
  return link.connected() && link.isInited();
}

int numberAt(std::string_view bytes, std::size_t at) {
  return static_cast<std::uint8_t>(bytes[at]) << 8 | static_cast<std::uint8_t>(bytes[at + 1]);
}

}  // namespace

const Book& Talk::book() {
  static const Book& book = *new Book(Book::read(projectFile("src/game/net/protocol")));
  return book;
}

Talk::Talk() : peer_([this](const std::string& bytes) { return listen(bytes); }) {
  bool isUp = false;
  MessageManager::instance().initialize("127.0.0.1", {peer_.port()}, [&] { isUp = true; });
  if (!until([&] { return isUp; })) throw std::runtime_error("no connection");
  asked();
}

Talk::~Talk() { MessageManager::instance().close(); }

std::string Talk::listen(const std::string& bytes) {
  const std::lock_guard lock(mutex_);
  std::string answer = Peer::SILENCE;
  pending_ += bytes;
  while (pending_.size() >= 4 &&
         pending_.size() >= static_cast<std::size_t>(numberAt(pending_, 0))) {
    const auto length = static_cast<std::size_t>(numberAt(pending_, 0));
    const BookMessage& message = *book().message(numberAt(pending_, 2));
    if (message.id == MessageType::CG_HANDSHAKE) answer = std::string("\0\4\1\xff", 4);
    const Json fields = decodeMessage(book(), message, pending_.substr(4, length - 4));
    const bool isMark =
        message.id == MessageType::CG_PING && fields["clientTimeStamp"] > FIRST_MARK;
    if (isMark) heard_ = fields["clientTimeStamp"];
    if (!isMark) requests_.emplace_back(message.name, fields);
    pending_.erase(0, length);
  }
  return answer;
}

void Talk::say(const std::string& name, const Json& fields) {
  const BookMessage& message = *book().message(name);
  if (!findMessage(message.id)->take(encodeMessage(book(), message, fields))) {
    throw std::runtime_error(name + " was not taken");
  }
}

bool Talk::hasHeard(int mark) {
  const std::lock_guard lock(mutex_);
  return heard_ >= mark;
}

std::string Talk::asked() {
  if (isLinked()) {
    CommonCGMessage::CG_PING(++mark_);
    until([this] { return hasHeard(mark_); });
  }
  const std::lock_guard lock(mutex_);
  std::string names;
  for (; told_ < requests_.size(); ++told_)
    names += (names.empty() ? "" : " ") + requests_[told_].first;
  return names;
}

Talk::Json Talk::fields(const std::string& request) {
  // The game's time stands still meanwhile.
  if (isLinked()) CommonCGMessage::CG_PING(++mark_);
  const auto limit = std::chrono::steady_clock::now() + PATIENCE;
  while (!hasHeard(mark_) && std::chrono::steady_clock::now() < limit)
    std::this_thread::sleep_for(100us);
  const std::lock_guard lock(mutex_);
  for (auto known = requests_.rbegin(); known != requests_.rend(); ++known) {
    if (known->first == request) return known->second;
  }
  return nullptr;
}

Ptr<Tips> Tips::shown() {
  const auto tips = std::make_shared<Tips>();
  TipManager::setView(tips);
  return tips;
}
