/*
 * Sets whether the aims function is open, then the shine of its menu; extra text that doesn't
 * parse to an object leaves the shine as it was.
 */
#include "framework/model/Data.h"
#include "game/common/model/GameFuncModelLocator.h"
#include "game/net/protocol/Aim.h"

void AimHandler::GC_AIM(int showAimIcon, const std::string& extraInfo) {
  auto& functions = GameFuncModelLocator::instance();
  const bool shown = showAimIcon != 0;
  functions.setProperty(&GameFuncModelLocator::openAims, shown);
  const Data extras = Data::parse(extraInfo);
  if (!extras.isObject()) return;
  functions.menu(&GameFuncModelLocator::openAims)
      .setProperty(&MenuState::shine, extras.flag("shine"), Push::Always);
}
