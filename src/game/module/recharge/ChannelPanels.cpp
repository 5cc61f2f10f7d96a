/*
 * Draws one shared scene with a button on it, and lets three panels differ by log name, button
 * picture and what a press does. A press that begins an order leaves the waiting to the Till,
 * which the button has joined and which is told to expect GC_ORDER_ID.
 */
#include "game/module/recharge/ChannelPanels.h"

#include "framework/logger/Log.h"
#include "game/common/GameConfig.h"
#include "game/common/managers/PlatformSDKManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/model/LoginModelLocator.h"
#include "game/common/resource/ResourcePath.h"
#include "game/component/GIcon.h"
#include "game/module/recharge/Orders.h"
#include "game/module/recharge/Till.h"

void ChannelPanel::initialize() {
  const auto scene = add(make<Container>());
  scene->setClip(Rect{0, 0, 508, 480});
  scene->add(image("4/osny_recharge_bg", {508, 480}));
  scene->add(image("4/recharge_rays", {460, 460}), {24, -20})->setAlpha(0.8f);
  scene->add(icon(ResourcePath::getHeroHalfImage("20038")), {84, 10})->setScale(0.84f);
  // Only the picture ending in "_up" is looked up; if it is missing that is logged, and the button
  // is made all the same.
  if (!StyleManager::texture(std::string(button_) + "_up")) {
    Log::error(this, std::string(name_) + " 资源缺失");
  }
  const auto pay = StyleManager::createButton(button_);
  pay->on(TRIGGERED, this, order_);
  Till::join(pay);
  // 254 is half the scene's width of 508, so a button 200 wide starts at 154.
  add(pay, {254 - pay->width() / 2, 396});
}

SDKRechargePanel::SDKRechargePanel()
    : ChannelPanel("渠道充值", "4/osny_button", [] {
        PlatformSDKManager::requestOrderID();
        // The ID is asked for through the SDK manager, so a plain true stands where Orders passes
        // the result of its message call.
        Till::order(true, ApplicationCMD::GC_ORDER_ID);
      }) {}

OsnyRechargePanel::OsnyRechargePanel() : ChannelPanel("韩国充值", "4/osny_button", &orderAnything) {}

CardPanel::CardPanel()
    : ChannelPanel("充值卡", "4/btn_chongzhika", [] {
        if (GameConfig::loginSdk != "publicvn") return;
        PlatformSDKManager::requestOrderID();
        LoginModelLocator::instance().isLorwickPay = true;
        Till::order(true, ApplicationCMD::GC_ORDER_ID);
      }) {}
