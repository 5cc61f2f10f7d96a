/*
 * The constructor makes the whole tour: ids below 1000 are screens, the others windows, and those
 * that exist are opened, given time and pictured. Troubles from the log and from the checks gather
 * in one list, and report prints the new ones under the current id. openWindow and closeWindow
 * need no tour, so Sizes.cpp uses them too.
 */
#include "Tour.h"

#include <algorithm>
#include <cstdio>

#include "Steps.h"
#include "Wordless.h"
#include "framework/bus/NResponder.h"
#include "framework/logger/Log.h"
#include "game/common/managers/ScreenManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/managers/WindowTable.h"
#include "game/constant/ApplicationCMD.h"
#include "platform/device/Device.h"

namespace {

constexpr int FIRST_WINDOW = 1000;
constexpr Time PATIENCE = 20s, LOOK = 1500ms;

// What is always written down though nothing went wrong.
constexpr const char* MILESTONES[] = {"onGame", "网络监测", "/media/config.xml",
                                      "RechargeWindow:level:", "btnCpiTwHandler:"};

constexpr const char* LACKS_CHOICE = "it wasn't given what it shows";

// A milestone excuses a Fatal line but not an Error.
bool isTrouble(LogLevel level, const std::string& line) {
  const auto isIn = [&line](const char* text) { return line.find(text) != std::string::npos; };
  return level == LogLevel::Error ||
         (level == LogLevel::Fatal && !std::ranges::any_of(MILESTONES, isIn));
}

bool isGroup(int id) { return WindowManager::openTabs(id) != nullptr; }

}  // namespace

Tour::Tour(const Player& player, int firstID, int lastID) : player_(player) {
  Log::written().add(listening_, [this](LogLevel level, const std::string& line) {
    // Such a line is no trouble at any level; it is noted for visitWindow, which clears the flag
    // before it opens a window.
    const bool lacksChoice = line.find(LACKS_CHOICE) != std::string::npos;
    if (lacksChoice) lacksChoice_ = true;
    if (!lacksChoice && isTrouble(level, line)) troubles_.push_back(line);
  });
  // What was left unanswered before the tour would otherwise be put down to the first id.
  player.askServer("forget");
  for (int id = firstID; id <= lastID; ++id) {
    if (id < FIRST_WINDOW ? ScreenManager::hasScene(id) : WindowManager::hasWindow(id)) {
      id < FIRST_WINDOW ? visitScreen(id) : visitWindow(id);
      report(id);  // also what came at its end
    }
  }
}

void Tour::visitScreen(int screenID) {
  if (!ScreenManager::isOpen(screenID)) ScreenManager::setCurrentScreen(screenID);
  visit(screenID, [screenID] { return ScreenManager::isOpen(screenID); });
}

bool Tour::openWindow(const Player& player, int windowID) {
  WindowManager::setWindowOpen(windowID, true);
  // Its content may come unasked, and open it.
  const bool isPrepared = !player.askServer("show " + std::to_string(windowID)).starts_with('[');
  if (isPrepared) {
    stepUntil(500ms, [windowID] { return WindowManager::isActiving(windowID); });
  }
  // Not set again when its content has opened it already.
  if (!WindowManager::isActiving(windowID)) WindowManager::setCurrentWindow(windowID);
  return isPrepared;
}

void Tour::closeWindow(int windowID) {
  // A page of a group is closed through the group's id.
  const WindowGroupData* group = groupWith(windowID);
  WindowManager::hideWindow(group ? group->id : windowID);
  NResponder::dispatch(ApplicationCMD::CHAT_SWITCH, false,
                       true);  // to which one of them leads back
  stepUntil(1s, [windowID] { return !WindowManager::isOpen(windowID); });
}

void Tour::visitWindow(int windowID) {
  if (isGroup(windowID)) return;  // seen with its pages
  lacksChoice_ = false;
  const bool isPrepared = openWindow(player_, windowID);
  // Passed over only if the server had nothing prepared; with content sent, the window is visited
  // in spite of the message.
  if (lacksChoice_ && !isPrepared) return;
  visit(windowID, [windowID] { return WindowManager::isOpen(windowID); });
  escape(windowID);
  closeWindow(windowID);
}

void Tour::escape(int windowID) {
  const WindowTraits traits = traitsOf(windowID);
  if (!traits.hasModal || !traits.hideCurrentAble || ScreenManager::loadingState()) return;
  // Declared before watch and so destroyed after it: the listener writes to this flag and must not
  // outlast it.
  bool isClosed = false;
  Scope watch;
  NResponder::add(ApplicationCMD::ON_WINDOW_CLOSE, watch, [&](int) { isClosed = true; });
  Device::press(DeviceKey::Escape);
  stepUntil(500ms, [] { return false; });  // a window may lead back to the one before it
  if (!isClosed) troubles_.push_back("Escape leaves it open");
  WindowManager::hideAllWindow();
}

void Tour::visit(int id, const std::function<bool()>& isOpen) {
  // Goes on after a failure, so the picture shows what is there instead.
  if (!stepUntil(PATIENCE, isOpen)) troubles_.push_back("it doesn't open");
  stepUntil(LOOK, [] { return false; });
  askForUnanswered();
  player_.shoot(std::to_string(id));
  for (const std::string& picture : wordlessButtons()) {
    // insert tells whether the picture is new, so a button shared by several windows is reported
    // once in a tour.
    if (wordless_.insert(picture).second) {
      troubles_.push_back("a button has neither words nor a hint: " + picture);
    }
  }
  report(id);
}

void Tour::report(int id) {
  // reported_ isn't set back between ids, so a trouble is printed once, under the id at which
  // report next runs.
  for (; reported_ < troubles_.size(); ++reported_) {
    std::fprintf(stderr, "%d: %s\n", id, troubles_[reported_].c_str());
  }
}

void Tour::askForUnanswered() {
  const std::string answer = player_.askServer("unanswered");
  // Cleared after the question, so the next id doesn't answer for this one's requests.
  player_.askServer("forget");
  if (answer != "[]") troubles_.push_back("unanswered: " + answer);
}
