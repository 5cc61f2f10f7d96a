#include "game/module/world/Hangup.h"

#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/ResizeManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/model/GameFuncModelLocator.h"
#include "game/common/world/HangupMediator.h"
#include "game/component/common/Countdown.h"
#include "platform/display/Touch.h"

void Hangup::initialize() {
  Container::initialize();
  setUnit(true);
  add(image("7/sj_jc_di2", {204, 78}), {2, 16});
  add(image("7/hangup_icon"), {10, 22});
  label_ = add(label("black-22"), {85, 30});
  timeLabel_ = add(countdown("black-22", {}, {.color = rgb(0xffffff)}), {85, 54});
  on(TOUCHED, this, [this](Touch& touch) {
    if (touch.phase() == Phase::Ended && touch.isOver(*this)) mediator_.openHangupPanel();
  });
  mediator_.bind(&HangupMediator::state, this, &Hangup::show);
  GameFuncModelLocator::instance().bind(&GameFuncModelLocator::autoHangUp, this, &Hangup::show);
  ResizeManager::add(std::static_pointer_cast<Node>(shared_from_this()),
                     {.anchor = Anchor::BottomLeft, .offset = {0, -150}});
}

void Hangup::show() {
  setVisible(mediator_.state != HangupMediator::None &&
             GameFuncModelLocator::instance().autoHangUp);
  label_->setText(localText(mediator_.isInHangup() ? "Hangup.autoing" : "Hangup.stoped"));
  label_->setY(mediator_.isInHangup() ? 30 : 40);
  timeLabel_->setVisible(mediator_.isInHangup());
  if (mediator_.isInHangup()) timeLabel_->setClock(mediator_.clockName);
}
