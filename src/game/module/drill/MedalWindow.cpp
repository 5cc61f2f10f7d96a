/*
 * Lays a ranking table beside a rewards panel and fills both from one achievement message, which
 * is asked for each time the window opens.
 */
#include "game/module/drill/MedalWindow.h"

#include "game/common/managers/StyleManager.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/module/drill/MedalRewardPanel.h"

void MedalWindow::initialize() {
  TabWindow::initialize();
  const auto isMe = [](const AchievementRankData& rank) {
    // The player's own row is found by character id, not by name or rank.
    return rank.charId == PlayerModelLocator::instance().roleUUID;
  };
  add(image("windowBox2", {390, 480}), {24, 10});
  ranks_ = add(
      table<AchievementRankData>(
          456,
          {{"Medal.rankLabel", 82, PLACE},
           {"Medal.levelLabel", 82, &AchievementRankData::charLevel},
           {"Medal.nameLable", 202, &AchievementRankData::charName}},
          {.medal = PLACE, .isOwn = isMe, .style = {.stripes = TableStyle::Stripes::LightFirst}}),
      {36, 22});
  rewards_ = add(make<MedalRewardPanel>(), {428, 10});
}

void MedalWindow::onOpen() {
  rewards_->closeHelp();
  // The handler goes in before the request is sent, so that an answer has somewhere to go.
  whileOpen(ApplicationCMD::GC_ACHIEVEMENT_PANEL, &MedalWindow::fill);
  AchievementCGMessage::CG_ACHIEVEMENT_PANEL();
}

void MedalWindow::fill(const AchievementGCMessage::GC_ACHIEVEMENT_PANEL& panel) {
  ranks_->fill(panel.ranks);
  rewards_->setRewardPanelData(panel);
}
