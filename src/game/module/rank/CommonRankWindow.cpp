#include "game/module/rank/CommonRankWindow.h"

#include "game/constant/ApplicationCMD.h"
#include "game/module/rank/CommonRankPanel.h"

void CommonRankWindow::initialize() {
  TabWindow::initialize();
  board_ = add(table<CommonRankData>(
                   470,
                   {{heads_.rank, 87, &CommonRankData::rank},
                    {heads_.level, 74, &CommonRankData::level},
                    {heads_.name, 173, &CommonRankData::playerName},
                    {heads_.wins, 126, &CommonRankData::successCount}},
                   {.medal = &CommonRankData::rank, .isOwn = &RankWindow::isOwn<CommonRankData>}),
               {24, 10});
  panel_ = add(make<CommonRankPanel>(type_, texts_), {498, 10});
  always(ApplicationCMD::GC_COMMON_RANK, [this](const RankGCMessage::GC_COMMON_RANK& ranking) {
    if (ranking.rankType != type_) return;
    board_->fill(ranking.ranks);
    panel_->updateView(ranking);
  });
  always(ApplicationCMD::GC_RECEIVE_COMMON_RANK_BONUS_SUCCESS,
         [this](const RankGCMessage::GC_RECEIVE_COMMON_RANK_BONUS_SUCCESS& claimed) {
           if (claimed.rankType == type_) panel_->updateReceiveCommonRankBouns(claimed);
         });
  opensOn(
      ApplicationCMD::GC_COMMON_RANK, [this] { RankCGMessage::CG_REQUEST_COMMON_RANK(type_); },
      [this](const auto& ranking) { return ranking.rankType == type_; });
}
