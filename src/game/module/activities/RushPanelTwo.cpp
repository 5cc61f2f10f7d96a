/*
 * Shows where the level rush began and ended for the player, what it brings, and the button to
 * claim it. setData() keeps the id that the button sends and derives the button's text and state
 * from the draw state, so it has to run before a claim makes sense.
 */
#include "game/module/activities/RushPanelTwo.h"

#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/module/activities/RushPanel.h"

void RushWindow::RushPanelTwo::initialize() {
  constexpr Point SIZE = RushPanel::SIZE;
  const auto line = [&](const char* style, float y, std::optional<Color> color = {}) {
    const auto made =
        add(label(style, "", {.color = color, .align = Align::Center, .maxWidth = SIZE.x - 24}),
            {12, y});
    made->setShrinks(true);
    return made;
  };
  line("blackgrow-30", 24, ColorUtil::LABEL_TITLE)->setText(localText("RushActivity.actent"));
  add(::image("4/rw_xian2", {SIZE.x - 60, 0}), {30, 80});
  begin_ = line("black-22", 112);
  end_ = line("black-22", 152);
  reward_ = line("black-30", 206, ColorUtil::WHITE);
  claim_ = add(button(StyleManager::STYLE_BUTTON_GREEN, ""), {(SIZE.x - 152) / 2, 296});
  // The id is read through this when the button is pressed, so it is that of the latest message
  // and not the 0 from the time of building.
  claim_->on(TRIGGERED, this, [this] {
    prize_.claim(*claim_, IntentionCGMessage::CG_DRAW_RUSH_UP_REWARD(intentionId_),
                 ApplicationCMD::GC_RUSH_UP_LEVEL_INTENTION_REWARD);
  });
}

void RushWindow::RushPanelTwo::setData(
    const IntentionGCMessage::GC_RUSH_UP_LEVEL_INTENTION_REWARD& reward) {
  enum { UNEARNED = 1, EARNED = 2 };
  const auto words = [](const char* key, const std::string& value) {
    return StringUtil::substitute(localText(key), value);
  };
  intentionId_ = reward.intentionId;
  begin_->setText(words("RushActivity.beginlv", reward.beginLevel));
  end_->setText(words("RushActivity.endlv", reward.endLevel));
  reward_->setText(words("RushActivity.gold", rushReward(reward.rewardExp, reward.extraInfo)));
  // Only 1 and 2 leave the reward open, and only 2 lets it be claimed. Any other state counts as
  // received: the text changes, the button is disabled and prize_ is told of the arrival.
  const bool isOpen = reward.drawState == UNEARNED || reward.drawState == EARNED;
  claim_->setText(localText(isOpen ? "Quest.getRewards" : "playerKilling.hadReceive"));
  claim_->setEnabled(reward.drawState == EARNED);
  if (!isOpen)
    prize_.arrive(*reward_, {"star_selected", "capital_20"}, {.count = 30, .height = 200});
}
