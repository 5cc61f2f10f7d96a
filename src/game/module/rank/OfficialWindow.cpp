/*
 * Sets a table of officials beside a panel for the player's own post and feeds both from the
 * server's messages: the list fills the table, the own-rank message updates the panel. The request
 * sent for the window is paired with the message about the player's own post, not with the list.
 */
#include "game/module/rank/OfficialWindow.h"

#include "game/constant/ApplicationCMD.h"
#include "game/constant/OfficialEnum.h"
#include "game/module/rank/OfficialDetailsPanel.h"

void OfficialWindow::initialize() {
  TabWindow::initialize();
  using Official = OfficialRankInfoData;
  // The columns add up to 508, so from x 24 the table ends at 532, 14 short of the panel at 546.
  board_ = add(
      table<Official>(
          470,
          {{"official.rank", 72, &Official::rank},
           {"official.level", 72, &Official::level},
           {"official.name", 150, &Official::playerName},
           {"official.grade", 92,
            [](const Official& one) { return OfficialEnum::getOfficialGrade(one.grade); }},
           {"official.type", 122,
            [](const Official& one) { return OfficialEnum::getOfficialType(one.officialType); }}},
          {.isOwn = &RankWindow::isOwn<Official>}),
      {24, 10});
  panel_ = add(make<OfficialDetailsPanel>(), {546, 10});
  always(ApplicationCMD::GC_OFFICIAL_RANK,
         [this](const List<Official>& officials) { board_->fill(officials); });
  always(ApplicationCMD::GC_SELF_OFFICIAL_RANK_INFO,
         [this](const RankGCMessage::GC_SELF_OFFICIAL_RANK_INFO& own) { panel_->updateView(own); });
  opensOn(ApplicationCMD::GC_SELF_OFFICIAL_RANK_INFO, &RankCGMessage::CG_REQUEST_OFFICIAL_RANK);
}
