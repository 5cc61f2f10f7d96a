/*
 * Plays a script line by line: run splits a line, looks up its first word in Commands::ALL, and
 * the command drives the game through its stage, window and device calls, or the server through
 * askServer. Waiting goes through stepUntil, which passes game time in frames and calls
 * hearServer, set by the constructor, so that the game hears the answers meanwhile. A failure
 * comes back as false; a lacking word throws out_of_range, which run turns into false too.
 */
#include "Player.h"

#include <cstdio>
#include <map>
#include <ranges>
#include <sstream>

#include "Account.h"
#include "OtherGame.h"
#include "Sizes.h"
#include "Steps.h"
#include "Tour.h"
#include "game/common/GameConfig.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/ScreenManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/UIModelLocator.h"
#include "platform/control/Control.h"
#include "platform/data/Numbers.h"
#include "platform/device/Device.h"
#include "platform/device/Kits.h"
#include "platform/display/Stage.h"
#include "platform/files/Files.h"
#include "platform/text/Keyboard.h"
#include "platform/text/Label.h"
#include "platform/text/Language.h"

namespace {

constexpr Time PATIENCE = 60s;  // of the game's time

constexpr const char* WAY_TO_A_ROLE[] = {
    "until ui dl-jinru",       "wait 1s", "tap ui dl-jinru",
    "until ui dl_kaishiyouxi", "wait 1s", "tap ui dl_kaishiyouxi",
    "until ui btnCreate",      "wait 2s", "tap ui btnCreate"};
constexpr const char* WAY_INTO_THE_CITY[] = {"until screen 4", "until window 3101",
                                             "tap ui btn_windowClose_3101", "until no window 3101",
                                             "wait 1s"};
constexpr const char* FIRST_QUEST_BEHIND_THE_TUTORIAL = "2";

const std::map<std::string, Key> KEYS{
    {"enter", Key::Enter},         {"escape", Key::Escape}, {"tab", Key::Tab},
    {"backspace", Key::Backspace}, {"delete", Key::Delete}, {"left", Key::Left},
    {"right", Key::Right},         {"up", Key::Up},         {"down", Key::Down},
    {"home", Key::Home},           {"end", Key::End}};

// A quoted word loses its quotes, keeps its spaces and may be empty: type "a b" gives two words,
// type and a b. Without a closing quote it reaches to the end of the line.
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

// Only the ending "ms" is looked at: "250ms" is 250 * 0.001 = 0.25 seconds, while "2s" and a bare
// "2" are both two seconds.
Time timeOf(const std::string& word) {
  const double number = realOf(word.substr(0, word.find_first_not_of("0123456789.")));
  return std::chrono::duration_cast<Time>(std::chrono::duration<double>(number) *
                                          (word.ends_with("ms") ? 0.001 : 1));
}

enum class Match { Whole, Part };

// A hidden or fully transparent node cuts off all below it. Children are searched from last to
// first, so that a later one, which lies above its siblings, is found first.
Ptr<Node> search(const Ptr<Node>& node, const std::string& text, Match match) {
  if (!node->visible() || node->alpha() <= 0) return nullptr;
  if (const auto label = std::dynamic_pointer_cast<Label>(node)) {
    const bool isFound = match == Match::Whole ? label->text() == text
                                               : label->text().find(text) != std::string::npos;
    return isFound ? node : nullptr;
  }
  const auto container = std::dynamic_pointer_cast<Container>(node);
  if (!container) return nullptr;
  const auto& children = container->children();
  for (auto child = children.rbegin(); child != children.rend(); ++child) {
    if (const auto found = search(*child, text, match)) return found;
  }
  return nullptr;
}

Point pointOf(const std::string& x, const std::string& y) {
  return {static_cast<float>(realOf(x)), static_cast<float>(realOf(y))};
}

// One frame of game time without the count and the hearServer call of stepOnce.
void stepHidden() { DeviceWindow::step(25ms, DeviceWindow::Frame::Hidden); }

void tapAt(Point point) {
  Stage::touches().press(point);
  stepHidden();
  Stage::touches().release(point);
  stepHidden();
}

// Makes 13 moves with a frame after each, the first still at the start and the last at the end:
// from x 480 to 200 a move covers 280 / 12, about 23.
void drag(Point from, Point to) {
  constexpr int STEPS = 12;
  Stage::touches().press(from);
  for (int i = 0; i <= STEPS; ++i) {
    const float part = static_cast<float>(i) / STEPS;
    Stage::touches().move({from.x + (to.x - from.x) * part, from.y + (to.y - from.y) * part});
    stepHidden();
  }
  Stage::touches().release(to);
  stepHidden();
}

bool press(const std::string& name) {
  const auto key = KEYS.find(name);
  if (key == KEYS.end()) return false;
  const KeyPress press{.key = key->second};
  const bool isWanted = DeviceWindow::press(press);
  Keyboard::release(press);
  DeviceWindow::step();
  return isWanted;
}

// Takes whole steps of 25ms, so "wait 30ms" takes two of them.
void wait(Time time) {
  for (const Time end = Loop::clock().now() + time; Loop::clock().now() < end;) stepOnce();
}

// A node's own flag doesn't tell whether a parent is hidden, so the whole way up is asked.
bool isSeen(const Node& node) {
  for (const Node* at = &node; at; at = at->parent()) {
    if (!at->visible()) return false;
  }
  return node.isOnStage();
}

// A button that waits for an answer is off, and so is all that it holds.
bool takesTaps(const Node& node) {
  for (const Node* at = &node; at; at = at->parent()) {
    const auto control = dynamic_cast<const Control*>(at);
    if (control && !control->isEnabled()) return false;
  }
  return true;
}

}  // namespace

// Tries each text as a whole before any as a part: for "wood|stone" a label "stone" wins over one
// that says "wood for sale".
Ptr<Node> findText(const std::string& texts) {
  const auto root = std::static_pointer_cast<Node>(Stage::root().shared_from_this());
  for (const Match match : {Match::Whole, Match::Part}) {  // a button before words about it
    for (const auto text : std::views::split(texts, '|')) {
      if (const auto found = search(root, {text.begin(), text.end()}, match)) return found;
    }
  }
  return nullptr;
}

Player::Player(std::string pictures, int controlPort, Words otherGame)
    : pictures_(std::move(pictures)), controlPort_(controlPort), otherGame_(std::move(otherGame)) {
  // stepOnce calls this at every tenth step, thus after 250ms of game time. The echo turns the
  // loop directly and not through stepOnce, so the call doesn't nest.
  hearServer = [this] {
    askServer("lead 15");
    echo_.await();
  };
  Device::exiting().add(life_, [this] { isOver_ = true; });
}
// hearServer is global and holds this player's address; left set, the next stepOnce could call
// into a destroyed object.
Player::~Player() { hearServer = nullptr; }

void Player::shoot(const std::string& name) const {
  DeviceWindow::step(1us);
  DeviceWindow::step(1us);  // with what the first one asked for
  savePng(Stage::picture(), pictures_ + "/" + name + ".png");
}

// Needs a kind and a name, which is why "game" has "over" behind it. For "ui" it is enough to be
// on the stage; "seen" also asks that neither the node nor a parent is hidden.
bool Player::isThere(const Words& words) const {
  const auto& [kind, what] = std::tie(words.at(1), words.at(2));
  if (kind == "text") return findText(what) != nullptr;
  if (kind == "words") return findText(localText(what)) != nullptr;
  if (kind == "screen") return ScreenManager::isOpen(integerOf(what));
  if (kind == "game") return isOver_;
  if (kind == "window") return WindowManager::isOpen(integerOf(what));
  const auto node = kind == "ui" || kind == "seen" ? UIModelLocator::getUI(what) : nullptr;
  return node && (kind == "seen" ? isSeen(*node) : node->isOnStage());
}

bool Player::until(const Words& words) {
  const bool gone = words.at(1) == "no";
  // Drops one word for the opposite: "until no window 5" becomes "no window 5", so the kind and
  // the name stand at 1 and 2 either way.
  const Words rest(words.begin() + gone, words.end());
  return stepUntil(PATIENCE, [&] { return isThere(rest) != gone; });
}

bool Player::tap(const Words& words) {
  if (words.at(1) != "ui" && words[1] != "text" && words[1] != "words") {
    tapAt(pointOf(words[1], words.at(2)));
    return true;
  }
  if (!until(words)) return false;
  const std::string& what = words.at(2);
  if (words[1] == "words") {  // a hint may name the button before that is there
    const auto root = std::static_pointer_cast<Node>(Stage::root().shared_from_this());
    // The result isn't needed: if no label has exactly these words in time, findText below takes
    // one that contains them.
    stepUntil(3s, [&] { return search(root, localText(what), Match::Whole) != nullptr; });
  }
  const auto node = words[1] == "ui"     ? UIModelLocator::getUI(what)
                    : words[1] == "text" ? findText(what)
                                         : findText(localText(what));
  stepUntil(PATIENCE, [&] { return takesTaps(*node) && !ScreenManager::loadingState(); });
  // Measured after the waiting, because the node may have moved since it was found.
  const Rect area = node->bounds(nullptr);
  tapAt({area.x + area.width / 2, area.y + area.height / 2});
  return true;
}

// Each command has a connection of its own, with one line out and one line back. If the connection
// fails or closes without a line, the answer is empty.
std::string Player::askServer(const std::string& command) const {
  asio::ip::tcp::iostream server("127.0.0.1", std::to_string(controlPort_));
  server << command << std::endl;
  std::string answer;
  std::getline(server, answer);
  return answer;
}

// Being nested in Player, the commands reach its private members, and Player.h has to know no more
// than the name.
struct Player::Commands {
  struct Line {
    Words words;
    std::string rest;  // all behind the command, as it stands
  };

  static bool city(Player& player, const Line& line) {
    const auto go = [&player](const char* step) { return player.run(step); };
    const auto isEntering = [] {
      return ScreenManager::currentScreen() == ScreenType::GAMEWORLD_SCREEN;
    };
    // The server puts the tutorial behind him before he hears of it.
    const std::string quest = line.rest.empty() ? FIRST_QUEST_BEHIND_THE_TUTORIAL : line.rest;
    // The && and all_of stop at the first step that fails, so no later one is tried. "city 7"
    // sends "quest 7" before the login.
    return player.run("server quest " + quest) && std::ranges::all_of(WAY_TO_A_ROLE, go) &&
           stepUntil(PATIENCE, isEntering) && std::ranges::all_of(WAY_INTO_THE_CITY, go);
  }
  static bool server(Player& player, const Line& line) {
    // Lets what the game has sent so far arrive first, so that the command finds the server in the
    // state the script expects.
    player.echo_.await();
    // Sends the command anew after each step until the answer is neither empty nor holds "error",
    // for up to 60s of game time. This is how "server" and "done" wait for something to become
    // possible.
    const bool isDone = stepUntil(PATIENCE, [&] {
      const std::string answer = player.askServer(line.rest);
      return !answer.empty() && answer.find("\"error\"") == std::string::npos;
    });
    player.echo_.await();
    stepHidden();
    return isDone;
  }
  static bool same(Player& player, const Line&) {
    std::string found;
    // found is overwritten each time, so a failure prints the differences of the last try; on
    // success it is empty and nothing is printed.
    const bool isSame = stepUntil(
        PATIENCE, [&] { return (found = differences(player.askServer("role"))).empty(); });
    std::fputs(found.c_str(), stderr);
    return isSame;
  }
  static bool other(Player& player, const Line& line) {
    const bool isAgain = line.rest == "again";
    // The old game has to end first: its destructor waits for the process, while a plain
    // assignment would start the new one beside it.
    if (isAgain) player.other_.reset();
    if (!player.other_) player.other_ = std::make_unique<OtherGame>(player.otherGame_);
    return isAgain || player.other_->run(line.rest);
  }
  static bool tour(Player& player, const Line& line) {
    return !Tour(player, integerOf(line.words.at(1)), integerOf(line.words.at(2))).hasTroubles();
  }
  static bool sizes(Player& player, const Line& line) {
    return keepsPlaces(player, integerOf(line.words.at(1)), integerOf(line.words.at(2)));
  }
  static bool type(Player&, const Line& line) {
    if (!Keyboard::focus()) return false;
    Keyboard::type(inLanguage(line.words.at(1), GameConfig::language));
    return true;
  }

  using Command = std::function<bool(Player&, const Line&)>;
  // Where a command ends in ", true" the call's own result is dropped; such a line fails only by
  // an exception.
  static inline const std::map<std::string, Command> ALL{
      {"city", city},
      {"server", server},
      {"same", same},
      {"other", other},
      {"tour", tour},
      {"sizes", sizes},
      {"type", type},
      {"done",
       [](Player& player, const Line& line) { return player.run("server done " + line.rest); }},
      {"open",
       [](Player&, const Line& line) {
         WindowManager::setCurrentWindow(integerOf(line.words.at(1)));
         return true;
       }},
      {"until", [](Player& player, const Line& line) { return player.until(line.words); }},
      {"still",
       [](Player& player, const Line& line) {
         const bool gone = line.words.at(1) == "no";
         // Asks once and lets no time pass, unlike until.
         return player.isThere({line.words.begin() + gone, line.words.end()}) != gone;
       }},
      {"tap", [](Player& player, const Line& line) { return player.tap(line.words); }},
      {"doing",
       [](Player& player, const Line& line) { return player.meetings_.addDoing(line.rest), true; }},
      {"news",
       [](Player& player, const Line& line) { return player.meetings_.addNews(line.rest), true; }},
      {"meet",
       [](Player& player, const Line&) {
         return player.meetings_.play([&](const std::string& text) { return player.run(text); });
       }},
      {"key", [](Player&, const Line& line) { return press(line.words.at(1)); }},
      {"shot",
       [](Player& player, const Line& line) { return player.shoot(line.words.at(1)), true; }},
      {"wait", [](Player&, const Line& line) { return wait(timeOf(line.words.at(1))), true; }},
      {"size",
       [](Player&, const Line& line) {
         return Stage::open(integerOf(line.words.at(1)), integerOf(line.words.at(2))), true;
       }},
      {"drag",
       [](Player&, const Line& line) {
         const Words& at = line.words;
         return drag(pointOf(at.at(1), at.at(2)), pointOf(at.at(3), at.at(4))), true;
       }},
      {"wheel",
       [](Player&, const Line& line) {
         const Words& at = line.words;
         // The second point isn't a place but the turn: 0 sideways and the notches as y.
         Stage::touches().turnWheel(pointOf(at.at(1), at.at(2)), pointOf("0", at.at(3)));
         return wait(500ms), true;
       }},
      {"point",
       [](Player&, const Line& line) {
         Stage::touches().point(pointOf(line.words.at(1), line.words.at(2)));
         return wait(1s), true;
       }},
      {"kit",
       [](Player&, const Line& line) {
         return Kits::tell({line.words.at(1), line.words.at(2), line.words.at(3)}), true;
       }},
      {"back", [](Player&, const Line&) { return Device::press(DeviceKey::Back), true; }},
      {"leave", [](Player&, const Line&) { return Device::setActive(false), true; }},
      {"return", [](Player&, const Line&) { return Device::setActive(true), true; }}};
};

bool Player::run(const std::string& text) {
  Commands::Line line{split(text), {}};
  if (line.words.empty() || line.words[0].starts_with('#')) return true;
  // Cut from the text and not joined from the words, so quotes and inner spaces last: other type
  // "a b" hands on type "a b", which the second game splits again.
  const auto rest = text.find_first_not_of(' ', text.find(line.words[0]) + line.words[0].size());
  if (rest != std::string::npos) line.rest = text.substr(rest);
  const auto command = Commands::ALL.find(line.words[0]);
  // Covers the at calls of the commands and the cell count in Meetings; other exceptions pass
  // through.
  try {
    return command != Commands::ALL.end() && command->second(*this, line);
  } catch (const std::out_of_range&) {  // a word lacks
    return false;
  }
}

// Every play begins at noon and with the same luck.
void Player::setRealm() const {
  const std::time_t now = Loop::date() / 1000;
  std::tm noon{};
  localtime_r(&now, &noon);
  // From twelve on, the next day's noon is taken, so the difference isn't negative: 9:00 gives
  // 10800 seconds, 15:30 gives 73800 on a day without a clock change. mktime carries a day past
  // the month's end over.
  if (noon.tm_hour >= 12) ++noon.tm_mday;
  noon.tm_hour = 12;
  noon.tm_min = noon.tm_sec = 0;
  // Lets mktime find out whether summer time holds at that noon, which may differ from now.
  noon.tm_isdst = -1;
  askServer("pass " + std::to_string(std::mktime(&noon) - now));
  askServer("seed 1");
}

bool Player::play(const std::string& script) {
  setRealm();
  std::istringstream lines(Files::read(script).value_or(""));
  int number = 0;
  for (std::string line; std::getline(lines, line);) {
    ++number;
    if (run(line)) continue;
    std::fprintf(stderr, "%s:%d: can't do: %s\n", script.c_str(), number, line.c_str());
    shoot("failed");
    return false;
  }
  // A script that can't be read has no lines and so counts as failed, like an empty one.
  return number > 0;
}
