#include "Player.h"

#include <cstdio>
#include <sstream>
#include <thread>

#include <asio.hpp>

#include "Tour.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/ScreenManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/UIModelLocator.h"
#include "platform/core/Loop.h"
#include "platform/data/Numbers.h"
#include "platform/device/Device.h"
#include "platform/device/DeviceWindow.h"
#include "platform/display/Stage.h"
#include "platform/files/Files.h"
#include "platform/text/Keyboard.h"
#include "platform/text/Label.h"

namespace {

constexpr Time PATIENCE = 60s;  // of the game's time

std::vector<std::string> split(const std::string& line) {
  std::vector<std::string> words;
  for (std::size_t at = 0; (at = line.find_first_not_of(' ', at)) != std::string::npos;) {
    const bool quoted = line[at] == '"';
    const std::size_t from = at + quoted,
                      to = std::min(line.find(quoted ? '"' : ' ', from), line.size());
    words.push_back(line.substr(from, to - from));
    at = std::min(to + quoted, line.size());
  }
  return words;
}

Time timeOf(const std::string& word) {
  const double number = realOf(word.substr(0, word.find_first_not_of("0123456789.")));
  return std::chrono::duration_cast<Time>(std::chrono::duration<double>(number) *
                                          (word.ends_with("ms") ? 0.001 : 1));
}

Ptr<Node> search(const Ptr<Node>& node, const std::string& text) {
  if (!node->visible() || node->alpha() <= 0) return nullptr;
  if (const auto label = std::dynamic_pointer_cast<Label>(node)) {
    return label->text().find(text) == std::string::npos ? nullptr : node;
  }
  const auto container = std::dynamic_pointer_cast<Container>(node);
  if (!container) return nullptr;
  const auto& children = container->children();
  for (auto child = children.rbegin(); child != children.rend(); ++child) {
    if (const auto found = search(*child, text)) return found;
  }
  return nullptr;
}

// In the language that is played.

void tapAt(Point point) {
  Stage::touches().press(point);
  DeviceWindow::step();
  Stage::touches().release(point);
  DeviceWindow::step();
}

}  // namespace

Ptr<Node> findText(const std::string& text) {
  return search(std::static_pointer_cast<Node>(Stage::root().shared_from_this()), text);
}

void Player::shoot(const std::string& name) const {
  DeviceWindow::step(1us);
  savePng(Stage::picture(), pictures_ + "/" + name + ".png");
}

bool Player::isThere(const std::vector<std::string>& words) const {
  const auto& [kind, what] = std::tie(words.at(1), words.at(2));
  if (kind == "text") return findText(what) != nullptr;
  if (kind == "words") return findText(localText(what)) != nullptr;
  if (kind == "screen") return ScreenManager::isOpen(integerOf(what));
  if (kind == "window") return WindowManager::isOpen(integerOf(what));
  const auto node = kind == "ui" ? UIModelLocator::getUI(what) : nullptr;
  return node && node->isOnStage();
}

bool Player::until(const std::vector<std::string>& words) {
  const bool gone = words.at(1) == "no";
  const std::vector<std::string> rest(words.begin() + gone, words.end());
  const Time limit = Loop::clock().now() + PATIENCE;
  while (isThere(rest) == gone) {
    if (Loop::clock().now() > limit) return false;
    DeviceWindow::step();
    std::this_thread::sleep_for(1ms);  // the server needs real time
  }
  return true;
}

bool Player::tap(const std::vector<std::string>& words) {
  if (words.at(1) != "ui" && words[1] != "text" && words[1] != "words") {
    tapAt({static_cast<float>(realOf(words[1])), static_cast<float>(realOf(words.at(2)))});
    return true;
  }
  if (!until(words)) return false;
  const std::string& what = words.at(2);
  const auto node = words[1] == "ui"     ? UIModelLocator::getUI(what)
                    : words[1] == "text" ? findText(what)
                                         : findText(localText(what));
  const Rect area = node->bounds(nullptr);
  tapAt({area.x + area.width / 2, area.y + area.height / 2});
  return true;
}

std::string Player::askServer(const std::string& command) const {
  asio::ip::tcp::iostream server("127.0.0.1", std::to_string(controlPort_));
  server << command << std::endl;
  std::string answer;
  std::getline(server, answer);
  return answer;
}

bool Player::tellServer(const std::string& command) const {
  const std::string answer = askServer(command);
  return !answer.empty() && answer.find("\"error\"") == std::string::npos;
}

bool Player::run(const std::string& line) {
  const auto words = split(line);
  if (words.empty() || words[0].starts_with('#')) return true;
  const std::string& what = words[0];
  if (what == "until") return until(words);
  if (what == "tap") return tap(words);
  if (what == "server") return tellServer(line.substr(7));
  if (what == "tour") {
    return !Tour(*this, integerOf(words.at(1)), integerOf(words.at(2))).hasTroubles();
  }
  if (what == "shot") return shoot(words.at(1)), true;
  if (what == "type") return Keyboard::focus() ? Keyboard::type(words.at(1)), true : false;
  if (what == "back") return Device::press(DeviceKey::Back), true;
  if (what == "leave") return Device::setActive(false), true;
  if (what == "return") return Device::setActive(true), true;
  if (what == "wait") {
    const Time end = Loop::clock().now() + timeOf(words.at(1));
    while (Loop::clock().now() < end) DeviceWindow::step();
    return true;
  }
  return false;
}

bool Player::play(const std::string& script) {
  std::istringstream lines(Files::read(script).value_or(""));
  int number = 0;
  for (std::string line; std::getline(lines, line);) {
    ++number;
    if (run(line)) continue;
    std::fprintf(stderr, "%s:%d: can't do: %s\n", script.c_str(), number, line.c_str());
    shoot("failed");
    return false;
  }
  return number > 0;
}
