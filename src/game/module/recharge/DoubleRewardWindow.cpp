/*
 * Lets the player choose between two prices and runs the callback that the opener supplied for the
 * button pressed. One DoubleRewardOpening carries the texts and both callbacks: onData writes the
 * texts, and a press looks up its callback later. The buttons themselves do not hide the window;
 * it goes when statusMask turns true or the recharge group closes.
 */
#include "game/module/recharge/DoubleRewardWindow.h"

#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/resource/ResourcePath.h"
#include "game/component/GIcon.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/WindowType.h"
#include "game/module/recharge/Till.h"

void DoubleRewardWindow::initialize() {
  Dialog::initialize();
  const auto scene = add(make<Container>(), {14, 52});
  scene->setClip(Rect{0, 0, 692, 354});
  scene->add(image("4/recharge_ground", {692, 354}));
  scene->add(image("4/recharge_rays", {420, 420}), {136, -60})->setAlpha(0.8f);
  // A negative scale mirrors the picture leftwards from its point. The right hero therefore stands
  // at 734, which is 692 + 42, to match the left one at -42, and the clip cuts off what sticks
  // out.
  const auto addHero = [&](const char* id, Point place, float across) {
    const auto hero = scene->add(icon(ResourcePath::getHeroHalfImage(id)), place);
    hero->setScaleX(across), hero->setScaleY(0.62f);
  };
  addHero("20023", {-42, 18}, 0.62f);
  addHero("20038", {734, 18}, -0.62f);
  scene->add(image("namebg", {380, 150}), {156, 80});
  add(image("4/doubleReward"), {150, -6});  // on the dialog's head
  content_ = add(label("black-24", "",
                       {.color = ColorUtil::LABEL_TITLE, .align = Align::Center, .maxWidth = 340}),
                 {190, 138});
  content_->setMaxHeight(140);
  const auto addButton = [this](const char* style, float x) {
    const auto made = add(button(style, ""), {x, 338});
    made->setSize(210, 50);
    Till::join(made);
    return made;
  };
  cancel_ = addButton(StyleManager::STYLE_BUTTON_GREEN, 143);
  confirm_ = addButton(StyleManager::STYLE_BUTTON_YELLOW, 367);
  // The data is read at the press and not captured here, so the callback belongs to the opening
  // that is current then. An empty callback does nothing.
  const auto choose = [this](std::function<void()> DoubleRewardOpening::*handler) {
    const auto* opening = data<DoubleRewardOpening>();
    if (opening && opening->*handler) (opening->*handler)();
  };
  confirm_->on(TRIGGERED, this, [=] { choose(&DoubleRewardOpening::valBtnConfirmHandler); });
  cancel_->on(TRIGGERED, this, [=] { choose(&DoubleRewardOpening::valBtnCancelHandler); });
  PlayerModelLocator::instance().bind(&PlayerModelLocator::statusMask, this, [this](bool isMade) {
    if (isMade && isOpen()) hide();
  });
  always(ApplicationCMD::ON_WINDOW_CLOSE, [this](int windowID) {
    if (windowID == WindowType::GROUP_RECHARGE && isShown()) hide();
  });
}

// The window must be opened with a DoubleRewardOpening, since its fields are read without a null
// check. In the alert text the price is substituted first and the name second.
void DoubleRewardWindow::onData() {
  const auto* opening = data<DoubleRewardOpening>();
  content_->setText(StringUtil::substitute(localText("Recharge.firstRechargeAlert"),
                                           opening->maxPrice, opening->maxName));
  confirm_->setText(opening->maxPrice);
  cancel_->setText(opening->lblCancel);
}
