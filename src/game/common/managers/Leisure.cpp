#include "game/common/managers/Leisure.h"

#include "framework/bus/NResponder.h"
#include "game/common/managers/EffectManager.h"
#include "game/common/managers/ScreenManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/managers/WindowTable.h"
#include "game/component/common/InTurn.h"
#include "game/component/common/LateAnswer.h"
#include "game/constant/ApplicationCMD.h"
#include "platform/core/Loop.h"
#include "platform/text/Keyboard.h"

namespace {

constexpr Time PERIOD = 100ms, LOOK = 2s;
constexpr int QUIET = 5;         // periods: the way back from a battle may lead on to a window
constexpr int MOST_SHOWS = 600;  // a minute: no show lasts that long

struct State {
  State() {
    NResponder::add(ApplicationCMD::ON_WINDOW_OPEN, life,
                    [this](int) { looksUntil = Loop::clock().now() + LOOK; });
    NResponder::add(ApplicationCMD::ON_DISCONNECT, life, [this] { ++link; });
  }
  Time looksUntil{};                  // at the window that has just opened
  int brought = ViewNavigator::NONE;  // the window that came by itself before
  int link = 0;
  Scope life;
};

State& state() {
  static auto& state = *new State;
  return state;
}

// A window that has just opened, a wheel that turns, a drawn card, a new level, a function's flight
// to its place.
bool isWatching() {
  const int window = WindowManager::currentWindow();
  const bool isNew = window != ViewNavigator::NONE &&
                     (!WindowManager::isOpen(window) || Loop::clock().now() < state().looksUntil);
  return isNew || isAnswerAwaited() || EffectManager::isShowing() || isNewsShown() ||
         isAnyOpen(&WindowTraits::isCelebration);
}

// What came by itself before, or a notice, a page of the guide: such closes for any other window.
bool isReading() {
  const int window = WindowManager::currentWindow();
  return WindowManager::isActiving(state().brought) ||
         (window != ViewNavigator::NONE && traitsOf(window).singleShow);
}

void bring(const std::function<void()>& come) {
  const int before = WindowManager::currentWindow();
  come();
  if (const int now = WindowManager::currentWindow(); now != before) state().brought = now;
}

enum class Until { Answered, Free, AtLeisure };

bool isKept(Until until) {
  if (until == Until::Answered) return TipManager::isAsking();
  return isPlayerBusy() || (until == Until::AtLeisure && isReading());
}

void wait(Scope& scope, Until until, std::function<void()> come, int quiet = 0, int shows = 0) {
  Loop::clock().after(scope, PERIOD, [=, &scope, link = state().link, come = std::move(come)] {
    if (link != state().link) return;
    const bool isBusy = isKept(until);
    const bool isShown = until == Until::AtLeisure && !isBusy && shows < MOST_SHOWS && isWatching();
    if (!isBusy && !isShown && quiet + 1 >= QUIET)
      return until == Until::AtLeisure ? bring(come) : come();
    wait(scope, until, come, isBusy || isShown ? 0 : quiet + 1, isShown ? shows + 1 : shows);
  });
}

}  // namespace

void watchPlayer() { state(); }

bool isPlayerBusy() {
  return ScreenManager::currentScreen() == ScreenType::BATTLE_SCREEN ||
         isAnyOpen(&WindowTraits::isLineUp) || TipManager::isAsking() || Keyboard::isWriting();
}

void whenAnswered(std::function<void()> come) {
  isKept(Until::Answered) ? wait(state().life, Until::Answered, std::move(come)) : come();
}

void whenFree(Scope& scope, std::function<void()> come) {
  isKept(Until::Free) ? wait(scope, Until::Free, std::move(come)) : come();
}

void whenAtLeisure(Scope& scope, std::function<void()> come) {
  isKept(Until::AtLeisure) || isWatching() ? wait(scope, Until::AtLeisure, std::move(come))
                                           : bring(come);
}

void whenAtLeisure(std::function<void()> come) { whenAtLeisure(state().life, std::move(come)); }
