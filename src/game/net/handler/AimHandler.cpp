#include "framework/model/ModelData.h"
#include "game/common/model/GameFuncModelLocator.h"
#include "game/net/protocol/Aim.h"

void AimHandler::GC_AIM(int showAimIcon, const std::string& extraInfo) {
  auto& functions = GameFuncModelLocator::instance();
  const bool shown = showAimIcon != 0;
  functions.setProperty(&GameFuncModelLocator::openAims, shown);
  const Data extras = Data::parse(extraInfo);
  if (!extras.json().is_object()) return;
  functions.conditionOpen(&GameFuncModelLocator::openAims, shown,
                          {{"shine", extras.flag("shine")}});
}
