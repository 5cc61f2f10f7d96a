/*
 * Lays the progress and the result of the level rush on the same spot and shows one at a time.
 * onOpen() sends the request, and the kind of message that comes in decides which panel is filled
 * and shown.
 */
#include "game/module/activities/RushWindow.h"

#include "game/common/managers/StyleManager.h"
#include "game/constant/ApplicationCMD.h"
#include "game/module/activities/FestiveScene.h"
#include "game/module/activities/RushPanel.h"
#include "game/module/activities/RushPanelTwo.h"

void RushWindow::initialize() {
  constexpr Point PANEL{220, 62};
  SimpleWindow::initialize();
  addFestiveGround(*windowContainer, "4/title_recharge");
  windowContainer->add(image("4/red_floor", RushPanel::SIZE), PANEL);
  progress_ = windowContainer->add(make<RushPanel>(), PANEL);
  reward_ = windowContainer->add(make<RushPanelTwo>(), PANEL);
  const auto show = [this](bool isOver) {
    progress_->setVisible(!isOver);
    reward_->setVisible(isOver);
  };
  // Until the first message both stay hidden, as they would otherwise lie empty on top of each
  // other.
  progress_->setVisible(false);
  reward_->setVisible(false);
  always(ApplicationCMD::GC_RUSH_UP_LEVEL_INTENTION, [=, this](const auto& rush) {
    progress_->setData(rush);
    show(false);
  });
  always(ApplicationCMD::GC_RUSH_UP_LEVEL_INTENTION_REWARD, [=, this](const auto& reward) {
    reward_->setData(reward);
    show(true);
  });
}

void RushWindow::onOpen() {
  constexpr int RUSH = 1, FIRST = 1;
  IntentionCGMessage::CG_INTENTIONB_IN(RUSH, FIRST);
}
