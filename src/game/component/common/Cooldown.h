// What is left of a wait, with the button that ends it for gold.
//
//   wait_ = add(make<Cooldown>(ClockType::CLOCK_SHOP_UPDATE, ConsumeType::SHOP_REFRESH_CD));
//   wait_->setLimit(maxCd, [this](bool isOver) { refresh_->setEnabled(!isOver); });
#pragma once

#include "game/component/common/Countdown.h"
#include "game/component/common/Payment.h"

class Cooldown : public Container {
 public:
  Cooldown(ClockID clock, int consumeType, List<int> parameters = {}, Payment payment = {})
      : id_(std::move(clock)),
        consumeType_(consumeType),
        parameters_(std::move(parameters)),
        payment_(std::move(payment)) {}

  // Waits that add up become red from so many seconds on. Told at once, and then of each change.
  void setLimit(double seconds, std::function<void(bool isOver)> onChange);

  // In place of the small button one that stands elsewhere, and is there only at the limit.
  void payAtLimit(const Ptr<GButton>& button);

  const Ptr<GButton>& speedUp() const { return speedUp_; }  // there only while there is a wait

 protected:
  void initialize() override;

 private:
  void setSpeedUp(const Ptr<GButton>& button);
  void follow();

  ClockID id_;
  int consumeType_;
  List<int> parameters_;
  Payment payment_;
  Ptr<TimerClock> clock_;
  Ptr<Countdown> time_;
  Ptr<GButton> speedUp_;
  double limit_ = 0;  // milliseconds
  std::function<void(bool isOver)> onChange_;
  std::optional<bool> isOver_;
  bool paysAtLimit_ = false;
};
