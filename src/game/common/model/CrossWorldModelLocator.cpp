/*
 * Closes the war and its round when the role ends; `entered` and maxPhantomAmount keep their
 * values.
 */
#include "game/common/model/CrossWorldModelLocator.h"

#include "framework/bus/NResponder.h"
#include "game/constant/ApplicationCMD.h"

CrossWorldModelLocator::CrossWorldModelLocator() {
  NResponder::add(ApplicationCMD::ROLE_END, life_, [this] {
    setProperty(&CrossWorldModelLocator::activityOpen, false);
    setProperty(&CrossWorldModelLocator::roundOpen, false);
  });
}
