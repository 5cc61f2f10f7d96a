/*
 * Sends one window through a shuffled run of messages with extreme fields. The constructor lets
 * the server tell its script, teaches extremes_ from what was heard and then connects the server
 * to the game. pass logs in afresh, opens the window, presses its controls if it has no data, and
 * feeds it the messages, opening it again whenever it has closed. begins_ is asked before each
 * opening, press and message, so the caller can note it or leave it out. Order and bodies follow
 * from seed, window and data, so a pass can be repeated.
 */
#include "Storm.h"

#include <algorithm>

#include "framework/bus/NResponder.h"
#include "game/common/managers/WindowTable.h"
#include "game/constant/ApplicationCMD.h"
#include "support/City.h"

namespace {

constexpr int LAST_WINDOW = 8999, FIRST_WINDOW = 1000, FIRST_QUEST_BEHIND_THE_TUTORIAL = 2;
constexpr int MESSAGES_AT_ONCE = 100;
constexpr unsigned VARIANTS = 2;  // of each message, before the next frame

void step() { DeviceWindow::step(25ms, DeviceWindow::Frame::Hidden); }

// As it comes from the server.
void take(int id, const std::string& body) {
  guarded([&] { findMessage(id)->take(body); });
}

void tap(const Node& node) {
  Stage::touches().press(middleOf(node));
  step();
  Stage::touches().release(middleOf(node));
  step();
}

// Parents come before their children. The pointers are weak because a press may do away with
// controls whose turn is still to come.
void collect(const Ptr<Node>& node, std::vector<std::weak_ptr<Control>>& controls) {
  if (const auto control = std::dynamic_pointer_cast<Control>(node)) controls.push_back(control);
  const auto container = std::dynamic_pointer_cast<Container>(node);
  if (!container) return;
  for (const auto& child : container->children()) collect(child, controls);
}

}  // namespace

Storm::Storm(unsigned seed, Begins begins)
    : seed_(seed), begins_(std::move(begins)), extremes_(Talk::book()) {
  Visitor& player = server_.visitor;
  player.hasShakenHands = true;
  player.role()["story"] = {{"open", Json::array()}, {"done", Json::array()}};
  server_.realm.state["firstQuest"] = FIRST_QUEST_BEHIND_THE_TUTORIAL;
  role_ = player.role();
  for (const char* table : {"shows", "answers"}) {
    for (const Json& messages : server_.realm.script.table(table)) {
      if (messages.is_array()) server_.realm.tellAll(player, messages);
    }
  }
  for (const auto& [name, said] : server_.heard)
    extremes_.learn(Talk::book().message(name)->fields, said);
  // Set last: the script's messages above were there to learn from, while later ones go into the
  // game.
  player.send = take;
}

std::vector<int> Storm::windows() {
  std::vector<int> windows;
  // The workers in main share indices into this list, so its order must not differ between
  // processes.
  for (int id = FIRST_WINDOW; id <= LAST_WINDOW; ++id) {
    if (WindowManager::hasWindow(id) && !WindowManager::openTabs(id)) windows.push_back(id);
  }
  return windows;
}

void Storm::logIn() {
  otherScreens_.reset();
  leaveCity();
  talk_.reset();  // what was asked in the storm stays without an answer
  talk_.emplace();
  NResponder::dispatch(ApplicationCMD::ROLE_END);
  server_.leave();
  server_.visitor.role() = role_;
  server_.visitor.told = Json::object();
  server_.comeBack();
  enterCity();
  std::vector<int> others;
  for (int id = ScreenType::LOADING_SCREEN; id < FIRST_WINDOW; ++id) {
    if (id != ScreenType::GAMEWORLD_SCREEN && ScreenManager::hasScene(id)) others.push_back(id);
  }
  otherScreens_.emplace(others);
  for (int questions = 0; questions < 10 && answer(); ++questions) step();  // one leads to others
  WindowManager::hideAllWindow();
}

bool Storm::answer() {
  const Book& book = Talk::book();
  const std::string asked = talk_->asked();
  std::istringstream names(asked);
  for (std::string name; names >> name;) {
    const BookMessage& request = *book.message(name);
    server_.realm.take(server_.visitor, request.id,
                       encodeMessage(book, request, talk_->fields(name)));
  }
  return !asked.empty();
}

bool Storm::open(int window, Data data) {
  if (!ScreenManager::isOpen(ScreenType::GAMEWORLD_SCREEN)) logIn();
  WindowManager::setWindowOpen(window, true);
  if (data == Data::Told) {
    const Json& shows = server_.realm.script.table("shows");
    if (const auto own = shows.find(textOf(window)); own != shows.end()) {
      server_.realm.tellAll(server_.visitor, *own);
      server_.visitor.report("show " + textOf(window));
      step();
    }
  }
  // A window that is activating isn't asked for again. After 20 turns without success the caller
  // decides what to do.
  for (int turns = 0; turns < 20 && !WindowManager::isOpen(window); ++turns) {
    if (!WindowManager::isActiving(window)) WindowManager::setCurrentWindow(window);
    if (data == Data::Told) answer();
    step();
  }
  // For what was asked in the last step, when the loop had already ended.
  if (data == Data::Told) answer();
  return WindowManager::isOpen(window);
}

void Storm::pressAll(int window) {
  const WindowGroupData* group = groupWith(window);
  std::vector<std::weak_ptr<Control>> controls;
  collect(WindowManager::getWindow(group ? group->id : window), controls);
  for (std::size_t i = 0; i < controls.size(); ++i) {
    if (!WindowManager::isOpen(window) && !open(window, Data::None)) return;
    // begins_ comes last, so only a control that can be pressed is announced. Its number is its
    // place in the first collection, even if the window has been opened again since.
    const auto control = controls[i].lock();
    if (control && control->isOnStage() && control->isEnabled() &&
        begins_("press " + std::to_string(i)))
      tap(*control);
  }
}

void Storm::pass(int window, Data data) {
  if (!begins_("open")) return;
  logIn();
  if (!open(window, data)) return;
  if (data == Data::None) pressAll(window);

  std::vector<const BookMessage*> messages;
  for (const BookPage& page : Talk::book().pages()) {
    for (const BookMessage& message : page.messages) {
      const MessageInfo* info = findMessage(message.id);
      if (info && info->take) messages.push_back(&message);
    }
  }
  // Differs for each window and mode: seed 3 and window 1200 with its data give 302401. Windows
  // add less than 100,000, so they don't run into the next seed.
  const unsigned weather = seed_ * 100'000 + static_cast<unsigned>(window) * 2 +
                           static_cast<unsigned>(data == Data::Told);
  std::ranges::shuffle(messages, std::mt19937(weather));
  int left = 0;
  for (const BookMessage* message : messages) {
    if (!begins_(message->name)) continue;
    // left begins at 0, so the first message hides the window, too, and it is opened anew below.
    if (--left < 0) {  // some message may have brought it its data
      WindowManager::hideAllWindow();
      left = MESSAGES_AT_ONCE;
    }
    // One fresh login is tried before the window is given up.
    if (!WindowManager::isOpen(window) && !open(window, data)) {
      logIn();
      if (!open(window, data)) return;
    }
    // Made from the message's id and not from its place in the shuffle: sent alone, a message gets
    // the same bodies as among all others.
    const unsigned own = weather ^ static_cast<unsigned>(message->id) << 16;
    for (unsigned i = 0; i < VARIANTS; ++i) {
      take(message->id, extremes_.body(*message, own + i));
      Loop::turn(1ms);  // what waits for the end of a turn sees each of them
    }
    step();
  }
}
