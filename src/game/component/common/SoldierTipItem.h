// What a troop's lasting state does, beside its picture. Several stand below each other in a box
// that grows with them.
//
//   tips_ = add(make<SoldierTipBox>(), {110, 70});
//   tips_->show(tips);
#pragma once

#include "game/component/GLabel.h"
#include "game/net/protocol/Battle.h"
#include "platform/display/Picture.h"

class SoldierTipItem : public Container {
 public:
  void setData(const BattleTipInfoData& tip);
  float getHeight() const { return text_->height() + 6; }

 protected:
  void initialize() override;

 private:
  Ptr<Picture> icon_;
  Ptr<GLabel> text_;
};

class SoldierTipBox : public Container {
 public:
  static constexpr float WIDTH = 400;
  void show(const List<BattleTipInfoData>& tips);

 protected:
  void initialize() override;

 private:
  Ptr<Picture> back_;
  std::vector<Ptr<SoldierTipItem>> rows_;
};
