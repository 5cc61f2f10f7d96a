#include "game/component/common/Cooldown.h"

#include "game/common/ColorUtil.h"

void Cooldown::initialize() {
  time_ = boxedCountdown(*this, {0, 6}, id_);
  time_->setMaxWidth(66);
  setSpeedUp(add(StyleManager::createButton("speedup"), {104, 0}));
  clock_ = TimerManager::getClock(id_, TimerManager::Missing::IsMade);
  clock_->started().add(scope(), [this] { follow(); });
  clock_->registCallBack(
      scope(), [this] { follow(); }, [this](double) { follow(); });
  follow();
}

void Cooldown::setLimit(double seconds, std::function<void(bool isOver)> onChange) {
  limit_ = seconds * 1000;
  onChange_ = std::move(onChange);
  isOver_.reset();
  follow();
}

void Cooldown::payAtLimit(const Ptr<GButton>& button) {
  speedUp_->removeFromParent();
  time_->setMaxWidth(90);
  paysAtLimit_ = true;
  setSpeedUp(button);
  follow();
}

void Cooldown::setSpeedUp(const Ptr<GButton>& button) {
  speedUp_ = button;
  speedUp_->on(TRIGGERED, this, [this] { pay(*speedUp_, consumeType_, parameters_, payment_); });
}

void Cooldown::follow() {
  const double left = clock_->leftTime();
  const bool isOver = onChange_ && left > 0 && left >= limit_;
  speedUp_->setVisible(paysAtLimit_ ? isOver : left > 0);
  if (!onChange_ || std::exchange(isOver_, isOver) == isOver) return;
  time_->setColor(isOver ? ColorUtil::RED : ColorUtil::WHITE);
  onChange_(isOver);
}
