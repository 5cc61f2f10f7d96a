#include "game/module/supreme/SupremeInfoItem.h"

#include "framework/util/NumberFormatter.h"
#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/model/SupremeModelLocator.h"
#include "game/component/common/SimpleLabel.h"

void SupremeInfoItem::initialize() {
  constexpr float LINE = 30;
  const auto name = [this](Color color, float y) {
    const auto made = add(
        label("black-22", "", {.color = color, .align = Align::Center, .maxWidth = WIDTH}), {0, y});
    made->setShrinks(true);
    return made;
  };
  const auto value = [this](const char* key, float y) {
    return add(make<SimpleLabel>(localText(key),
                                 SimpleLabelLook{.maxWidth = WIDTH, .align = Align::Center}),
               {0, y});
  };
  server_ = name(ColorUtil::LABEL_NORMAL, 0);
  role_ = name(ColorUtil::WHITE, LINE);
  wins_ = value("CrossAreana.successOrFailure", 2 * LINE);
  cheers_ = value("Supreme.cheers", 3 * LINE);
}

void SupremeInfoItem::setData(const SupremeContestantInfoData& contestant) {
  if (const auto player =
          SupremeModelLocator::instance().getParticipantInfoDataById(contestant.nodeId)) {
    server_->setText(player->serverName);
    role_->setText(StringUtil::substitute(localText("Supreme.roleNameFormat"), player->countryName,
                                          player->name));
  }
  wins_->setText(StringUtil::substitute(localText("Supreme.winCountFormat"), contestant.winCount));
  cheers_->setText(NumberFormatter::formatRound(contestant.cheersCount));
}

void SupremeInfoItem::clearData() {
  for (const auto& name : {server_, role_}) name->setText("");
  for (const auto& value : {wins_, cheers_}) value->setText("");
}
