// A reel of symbols that spins and comes to rest on the one that was drawn.
#pragma once

#include "game/module/rewards/RollImageMap.h"
#include "platform/core/Sequence.h"

class DailyrewardRoll final : public Container {
 public:
  static constexpr float SIZE = 128;

  void setIcons(std::vector<std::string> icons);  // it stands at the first one, and is still
  const std::vector<std::string>& icons() const { return icons_; }

  // Tells DAILY_BONUS_ROLL_COMMPLETE in the end. False when it has no such symbol: it stays still.
  bool rollTo(const std::string& icon, Time delay = {});

 protected:
  void initialize() override;

 private:
  Sequence roll(std::size_t index, Time delay);
  Wait move(double by, Time time, double (*ease)(double));

  std::vector<std::string> icons_;
  Ptr<RollImageMap> strip_;
  double speed_ = 0;  // in each frame
  Scope spinning_;
};
