// The player's rounds in the arena between servers, and what all of them together bring.
#pragma once

#include "game/component/common/AwaitedPrize.h"
#include "game/component/common/Table.h"
#include "game/component/window/Dialog.h"
#include "game/constant/ClockType.h"
#include "game/module/crossArena/PhaseClock.h"
#include "game/net/protocol/Crossarenaclient.h"

class SimpleLabel;

class CrossArenaRoad final : public TabWindow {
 protected:
  void initialize() override;
  void onOpen() override { CrossarenaclientCGMessage::CG_CROSS_ARENA_BRIEF_PANEL(); }
  void onClose() override;

 private:
  using Brief = CrossarenaclientGCMessage::GC_CROSS_ARENA_BRIEF_PANEL;

  void makeReward();
  void makeExplanation();
  void initData(const Brief& brief);

  PhaseClock clock_{ClockType::CLOCK_CROSSARENA_ROAD};
  int leftTime_ = 0;  // counts again for news without a time
  Ptr<Table<RoundRecordData>> rounds_;
  Ptr<Node> champion_;  // below few rounds
  Ptr<Container> reward_, explanation_;
  AwaitedPrize prize_;
  Ptr<GLabel> total_, left_;
  Ptr<SimpleLabel> coupons_, price_, score_, soFar_;
  Ptr<GButton> claim_;
};
