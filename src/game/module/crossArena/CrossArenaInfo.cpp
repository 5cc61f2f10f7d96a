/*
 * Draws one contestant as a card, with the server and player names centred above the score and
 * rank. The labels are built once in initialize; afterwards only their texts change, so setData
 * and freeData can alternate as often as the card is reused.
 */
#include "game/module/crossArena/CrossArenaInfo.h"

#include "framework/util/NumberFormatter.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"

void CrossArenaInfo::initialize() {
  // The names start at 10 and are WIDTH - 20 = 250 wide, which leaves 10 free on either side.
  add(image("4/arena_rankbg", {WIDTH, 150}));
  const auto name = [this](float y, Color color) {
    const auto made =
        add(label("black-22", "", {.color = color, .align = Align::Center, .maxWidth = WIDTH - 20}),
            {10, y});
    made->setShrinks(true);
    return made;
  };
  server_ = name(10, ColorUtil::LABEL_NORMAL);
  player_ = name(42, ColorUtil::WHITE);
  const auto value = [this](const char* key, float y) {
    return add(make<SimpleLabel>(localText(key),
                                 SimpleLabelLook{.maxWidth = WIDTH - 40, .align = Align::Center}),
               {20, y});
  };
  score_ = value("CrossAreana.totalCoin", 80);
  rank_ = value("CrossAreana.rank", 112);
}

void CrossArenaInfo::setData(const ContestantInfoData& value) {
  server_->setText(value.serverName);
  player_->setText(value.playerName);
  score_->setText(NumberFormatter::formatRound(value.score));
  rank_->setText(textOf(value.rank));
}

void CrossArenaInfo::freeData() {
  server_->setText("");
  player_->setText("");
  score_->setText("");
  rank_->setText("");
}
