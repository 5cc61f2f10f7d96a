#include "game/module/world/CrossWorldScreen.h"

#include "game/common/managers/WindowManager.h"
#include "game/common/model/CrossWorldModelLocator.h"
#include "game/component/tutorial/TutorialModal.h"
#include "game/module/world/OfficialPanel.h"
#include "game/module/world/WorldTitle.h"

void CrossWorldScreen::initialize() {
  WorldBase::initialize();
  add(make<WorldTitle>(model));
  add(make<OfficialPanel>(OfficialPanel::Orders::AlsoFarArmy));
  auto& war = CrossWorldModelLocator::getInstance();
  war.bind(&CrossWorldModelLocator::roundOpen, this, [&war](bool isOpen) {
    if (isOpen || !war.activityOpen) return;
    WindowManager::setCurrentWindow(WindowType::WINDOW_CROSS_REWARD);
  });
}

void CrossWorldScreen::onOpen() {
  TutorialModal::instance().hide();
  WorldBase::onOpen();
}
