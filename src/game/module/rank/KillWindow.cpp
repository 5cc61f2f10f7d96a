#include "game/module/rank/KillWindow.h"

#include "game/constant/ApplicationCMD.h"
#include "game/module/rank/KillDetailsPanel.h"

void KillWindow::initialize() {
  TabWindow::initialize();
  board_ = add(table<KillRankData>(
                   470,
                   {{"kill.rank", 92, &KillRankData::rank},
                    {"kill.level", 78, &KillRankData::level},
                    {"kill.name", 182, &KillRankData::playerName}},
                   {.medal = &KillRankData::rank, .isOwn = &RankWindow::isOwn<KillRankData>}),
               {24, 10});
  panel_ = add(make<KillDetailsPanel>(), {390, 10});
  always(ApplicationCMD::GC_KILL_RANK, [this](const RankGCMessage::GC_KILL_RANK& kills) {
    board_->fill(kills.ranks);
    panel_->updateView(kills);
  });
  opensOn(ApplicationCMD::GC_KILL_RANK, &RankCGMessage::CG_REQUEST_KILL_RANK);
}
