#include "game/module/world/CrossCountryScreen.h"

#include "game/common/model/CrossCountryModelLocator.h"
#include "game/module/world/CrossCountryFace.h"
#include "game/module/world/OfficialPanel.h"

namespace {

void setHere(bool isHere) {
  CrossCountryModelLocator::getInstance().setProperty(
      &CrossCountryModelLocator::isInCrossCountryScreen, isHere);
}

}  // namespace

void CrossCountryScreen::initialize() {
  WorldBase::initialize();
  add(make<OfficialPanel>(OfficialPanel::Orders::Summonses));
  add(make<CrossCountryFace>());
}

void CrossCountryScreen::onOpen() {
  setHere(true);
  WorldBase::onOpen();
}

void CrossCountryScreen::onClose() {
  setHere(false);
  WorldBase::onClose();
}
