// What the window of online rewards shows: how many wait, how long until the next, or what came.
#pragma once

#include "game/component/common/Countdown.h"
#include "platform/display/Container.h"

class HourRewardPanel : public Container {
 public:
  static constexpr Point SIZE{545, 328};

 protected:
  void initialize() override;
  void addHeading(const char* key);
  Ptr<GButton> addButton(const char* key);
};

class HourRewardCountPanel final : public HourRewardPanel {
 public:
  void setCount(int count);

 protected:
  void initialize() override;

 private:
  Ptr<GLabel> count_;
};

class HourRewardTimePanel final : public HourRewardPanel {
 public:
  void setSeconds(int seconds);
  void rest();  // something else has come

 protected:
  void initialize() override;

 private:
  Ptr<Countdown> time_;
  Scope asking_;
  bool hasAsked_ = false;
};

class HourRewardCompletePanel final : public HourRewardPanel {
 public:
  void setReward(int currency, int amount, const std::string& iconId);

 protected:
  void initialize() override;

 private:
  Ptr<Picture> title_, currency_;
  Ptr<Container> line_;
  Ptr<GLabel> caption_, amount_;
};
