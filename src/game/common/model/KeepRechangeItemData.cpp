#include "game/common/model/KeepRechangeItemData.h"

#include "framework/model/Data.h"
#include "game/constant/CapitalType.h"

std::string KeepRechangeItemData::name() const {
  const Data extra = Data::parse(extraInfo);
  return extra.has("name") ? extra.text("name")
                           : CapitalType::getName(bonus ? bonus->bonusType : 0);
}

void KeepRechangeItemData::setData(const KeepRechangeItemData& changed) {
  bonus = changed.bonus;
  state = changed.state;
  extraInfo = changed.extraInfo;
}
