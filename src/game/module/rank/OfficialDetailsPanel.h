// The player's own office: its pay, and the way out of it.
#pragma once

#include "game/component/GIcon.h"
#include "game/component/common/SimpleLabel.h"
#include "game/net/protocol/Rank.h"

class GButton;

class OfficialDetailsPanel final : public Container {
 public:
  void updateView(const RankGCMessage::GC_SELF_OFFICIAL_RANK_INFO& own);

 protected:
  void initialize() override;

 private:
  void giveUp();

  Ptr<GIcon> head_;
  Ptr<SimpleLabel> rank_, grade_, post_, material_, steel_, pay_;
  Ptr<GButton> salary_, giveUp_;
};
