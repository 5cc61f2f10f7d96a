#include "game/module/world/CrossWorldScreen.h"

#include "game/common/managers/Leisure.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/CrossWorldModelLocator.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/component/tutorial/TutorialModal.h"
#include "game/constant/WindowType.h"
#include "game/module/world/OfficialPanel.h"
#include "game/module/world/WorldTitle.h"

void CrossWorldScreen::initialize() {
  WorldBase::initialize();
  add(make<WorldTitle>(model));
  add(make<OfficialPanel>(OfficialPanel::Orders::AlsoFarArmy));
  auto& war = CrossWorldModelLocator::getInstance();
  war.bind(&CrossWorldModelLocator::roundOpen, this, [this, &war](bool isOpen) {
    spoils_.end();
    if (isOpen || !war.activityOpen) return;
    whenAtLeisure(spoils_, [] {
      // Whoever is at home goes on with what he did.
      const bool isAbroad = PlayerModelLocator::instance().inCrossWorld;
      WindowManager::showWindow(
          WindowType::WINDOW_CROSS_REWARD, {},
          isAbroad ? WindowManager::Below::Hidden : WindowManager::Below::Kept);
    });
  });
}

void CrossWorldScreen::onOpen() {
  TutorialModal::instance().hide();
  WorldBase::onOpen();
}
