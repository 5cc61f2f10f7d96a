// One side of a match: who it is, his wins, and how many cheer for him.
#pragma once

#include "game/component/GLabel.h"

class SimpleLabel;
struct SupremeContestantInfoData;

class SupremeInfoItem final : public Container {
 public:
  static constexpr float WIDTH = 280;

  void setData(const SupremeContestantInfoData& contestant);
  void clearData();

 protected:
  void initialize() override;

 private:
  Ptr<GLabel> server_, role_;
  Ptr<SimpleLabel> wins_, cheers_;
};
