#include "game/component/common/Cooldown.h"

#include "game/common/ColorUtil.h"

void Cooldown::initialize() {
  add(image("zm_kuang_time", {140, 34}), {0, 6});
  time_ = add(countdown("black-20", id_, {.color = ColorUtil::WHITE, .maxWidth = 66}), {38, 10});
  time_->setShrinks(true);  // with hours
  speedUp_ = add(StyleManager::createButton("speedup"), {104, 0});
  speedUp_->on(TRIGGERED, this, [this] { pay(*speedUp_, consumeType_, parameters_, payment_); });
  clock_ = TimerManager::getClock(id_, TimerManager::Missing::IsMade);
  clock_->started().add(scope(), [this] { follow(); });
  clock_->registCallBack(
      scope(), [this] { follow(); }, [this](double) { follow(); });
  follow();
}

void Cooldown::setPayment(List<int> parameters, Payment payment) {
  parameters_ = std::move(parameters);
  payment_ = std::move(payment);
}

void Cooldown::setLimit(double seconds, std::function<void(bool isOver)> onChange) {
  limit_ = seconds * 1000;
  onChange_ = std::move(onChange);
  isOver_.reset();
  follow();
}

void Cooldown::follow() {
  const double left = clock_->leftTime();
  speedUp_->setVisible(left > 0);
  const bool isOver = onChange_ && left > 0 && left >= limit_;
  if (!onChange_ || std::exchange(isOver_, isOver) == isOver) return;
  time_->setColor(isOver ? ColorUtil::RED : ColorUtil::WHITE);
  onChange_(isOver);
}
