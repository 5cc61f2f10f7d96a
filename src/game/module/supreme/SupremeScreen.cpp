/*
 * Holds the tournament's background and opens the schedule window when given an opening. Opening
 * the screen or closing a window starts a wait, and if no window is current when it ends, the
 * screen closes itself. Closing the screen ends the wait and clears the tournament's windows.
 */
#include "game/module/supreme/SupremeScreen.h"

#include "game/common/managers/StageManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/SupremeModelLocator.h"
#include "game/common/openings/Supreme.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/Patience.h"
#include "game/constant/WindowType.h"
#include "platform/core/Loop.h"

SupremeScreen::SupremeScreen() { setTextures("supreme", "10", Memory::GivenBack); }

void SupremeScreen::initialize() { ground_ = add(image("supreme_bg_schedule")); }

void SupremeScreen::onData() {
  if (const auto* opening = data<SupremeOpening>())
    WindowManager::showWindow(WindowType::WINDOW_SUPREME_SCHEDULE, *opening);
}

void SupremeScreen::onOpen() {
  whileOpen(ApplicationCMD::ON_WINDOW_CLOSE, &SupremeScreen::awaitWindow);
  awaitWindow();
}

// The server sends the next one. Without any, nothing here leads out.
void SupremeScreen::awaitWindow() {
  // Ending the old wait first leaves a single timer, so the latest closed window gets the full
  // LONGEST_ANSWER.
  waiting_.end();
  Loop::clock().after(waiting_, LONGEST_ANSWER, [] {
    if (WindowManager::currentWindow() == ViewNavigator::NONE)
      SupremeModelLocator::closeSupremeScreen();
  });
}

void SupremeScreen::onClose() {
  waiting_.end();
  SupremeModelLocator::clearSupremeWindows();
}

void SupremeScreen::onResize() {
  const Rect picture = ground_->content();
  StageManager::cover(*ground_, picture.width, picture.height);
}
