// Two servers that meet, each with the country that it sends.
#pragma once

#include "game/component/common/Panels.h"
#include "game/net/protocol/Cross.h"

struct ScheduleRecord {
  enum class Own { None, First, Second };  // which of them is the player's
  Ptr<CrossVSDataData> pair;
  Own own = Own::None;
};

class Picture;

class BattleScheduleRecordRender final : public SimpleListItem<ScheduleRecord> {
 public:
  static constexpr Point SIZE{893, 76};
  BattleScheduleRecordRender() : SimpleListItem(SIZE) {}

 protected:
  void initialize() override;
  void show(ScheduleRecord* record) override;

 private:
  struct Side {
    Ptr<Picture> flag;
    Ptr<Node> ownGround;
    Ptr<GLabel> name, ownName;
    void show(const std::string& server, int country, bool isOwn) const;
  };
  Side makeSide(Align align);

  Side first_, second_;
};
