// Which servers meet in the next round, and when it begins.
#pragma once

#include "game/component/GLabel.h"
#include "game/component/GList.h"
#include "game/net/protocol/Cross.h"

class BattleScheduleRecordRender;
class Countdown;

class BattleMatchScheduleDialog final : public Container {
 public:
  static constexpr const char* UNTIL_ROUND = "matchScheduleTime";
  void show(const CrossGCMessage::GC_CROSS_DATA& news);
  void count(const CrossGCMessage::GC_CROSS_DATA& news);  // only its time

 protected:
  void initialize() override;

 private:
  Ptr<GLabel> title_, caption_;
  Ptr<Node> timeGround_;
  Ptr<Countdown> time_;
  Ptr<GList<BattleScheduleRecordRender>> rows_;
};
