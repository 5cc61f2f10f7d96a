/*
 * Builds the pages for particular ways of paying, each with a panel or a text on the left and the
 * VIP panels added to it. The MyCard page takes the longest path: a press notes the kind and
 * places an order, the server answers with a uid and an order number, and pay makes a web address
 * of them. The Mol page asks the SDK manager for an order ID, the CpiTw page starts its own SDK,
 * and the other two leave paying to their panels.
 */
#include "game/module/recharge/PaymentTabs.h"

#include "framework/logger/Log.h"
#include "game/common/ColorUtil.h"
#include "game/common/GameConfig.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/LoginManager.h"
#include "game/common/managers/PlatformSDKManager.h"
#include "game/common/managers/SDKManager.h"
#include "game/common/managers/ServiceManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/UIFaceManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/LoginModelLocator.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/openings/WebPage.h"
#include "game/common/sdk/Advertising.h"
#include "game/component/common/Answer.h"
#include "game/constant/WindowType.h"
#include "game/module/recharge/ChannelPanels.h"
#include "game/module/recharge/PlatformRechargePanel.h"
#include "game/module/recharge/Till.h"
#include "game/module/recharge/VipPanels.h"
#include "game/net/MessageManager.h"
#include "platform/core/Loop.h"
#include "platform/data/Text.h"

namespace {

constexpr Point LEFT{24, 10}, SIZE{508, 480};
constexpr const char* PRODUCT = "VEL";

// A text under its title, with room for what is pressed below it.
void addText(Container& page, const std::string& title, const std::string& text) {
  // The dark box of 439 starts 34 into the page's 508, and the text of 399 lies 20 inside it. At
  // most 190 high from y 110, the text ends by 300, clear of the buttons at 370 or 380.
  page.add(image("windowBox2", SIZE), LEFT);
  page.add(label("black-24", title,
                 {.color = ColorUtil::LABEL_TITLE, .align = Align::Center, .maxWidth = SIZE.x}),
           {LEFT.x, 40});
  page.add(image("4/js-heidi", {439, 230}), {LEFT.x + 34, 90});
  const auto words =
      page.add(label("black-22", "",
                     {.color = ColorUtil::LABEL_NORMAL, .align = Align::Center, .maxWidth = 399}),
               {LEFT.x + 54, 110});
  words->setMaxHeight(190);
  words->setMarkup(true);
  words->setBalanced(true);
  words->setText(text);
}

}  // namespace

void MyCardWindow::initialize() {
  TabWindow::initialize();
  addText(*this, localText("Recharge.myCardTitle"), localText("Recharge.myCardInfo"));
  addWay(Card, {LEFT.x + 95, 380});
  addWay(Wallet, {LEFT.x + 261, 380});
  addVipPanels(*this, Bubble::Shown);
  always(ApplicationCMD::GC_TW_MYCARD_CHARGE_INFO, &MyCardWindow::pay);
}

// The kind's number is part of the text key here and of titem in address, so renumbering the enum
// changes both what the button says and which item is sent.
void MyCardWindow::addWay(Kind kind, Point position) {
  const auto way = add(button(StyleManager::STYLE_BUTTON_GREEN,
                              localText("Recharge.myCardBtn" + textOf(static_cast<int>(kind)))),
                       position);
  Till::join(way);
  way->on(TRIGGERED, this, [this, kind] {
    // The answer that reaches pay holds only the uid and the order number, so the kind is kept
    // here until then.
    kind_ = kind;
    Till::order(ChargeCGMessage::CG_REQUEST_TW_MYCARD_CHARGE_INFO(),
                ApplicationCMD::GC_TW_MYCARD_CHARGE_INFO);
  });
}

void MyCardWindow::pay(const std::string& uid, const std::string& orderID) {
  Log::log(this, "orderID:" + orderID + ", uid:" + uid);
  // With None there is no way of paying to build an address for.
  if (kind_ == None) return;
  UIFaceManager::showWebPage({.url = address(uid, orderID), .onClose = [] {
                                // The page may stay open longer than the connection lasts, so
                                // closing it does nothing once that is gone. Otherwise the balance
                                // is asked for again and the player returns to this window.
                                if (!MessageManager::instance().connected()) return;
                                ChargeCGMessage::CG_REFRESH_MYCARD_BALLANCE_INFO();
                                WindowManager::setCurrentWindow(WindowType::WINDOW_MY_CARD);
                              }});
}

std::string MyCardWindow::address(const std::string& uid, const std::string& orderID) const {
  const std::string &key = GameConfig::cardKey, &device = LoginManager::deviceUdid;
  // For ts only the first ten characters of the time are kept: 1234567890123 in milliseconds
  // becomes 1234567890 in seconds. The values stand here as they are and are escaped when the
  // address is put together.
  const std::pair<const char*, std::string> values[] = {
      {"appid", PRODUCT},
      {"uid", uid},
      {"devid", device},
      {"ts", textOf(Loop::date()).substr(0, 10)},
      {"sign", md5(key + PRODUCT + uid + device + key)},
      {"tserver", SDKManager::getServerID()},
      {"trol", PlayerModelLocator::instance().roleUUID.toString()},
      {"titem", "mycard" + textOf(static_cast<int>(kind_))},
      {"order", orderID},
      {"fvalue", ServiceManager::getFValue().value_or("")}};
  // pay has turned None away before this, so the second path serves Wallet.
  std::string url = GameConfig::cardAddress + "/MyCardPayment/" +
                    (kind_ == Card ? "InGamePurchase" : "CPStart") + "?";
  for (const auto& [name, value] : values)
    url += std::string("&") + name + "=" + escapedValue(value);
  return url;
}

void RechargeCardWindow::initialize() {
  TabWindow::initialize();
  add(make<CardPanel>(), LEFT);
  addVipPanels(*this, Bubble::None);
}

void RechargeMolWindow::initialize() {
  TabWindow::initialize();
  addText(*this, localText("Recharge.myCardTitle"), localText("RechargeHalo.tip"));
  addCard();
  addVipPanels(*this, Bubble::None);
}

void RechargeMolWindow::addCard() {
  const std::string PICTURE = "4/btn_chongzhika";
  if (!StyleManager::texture(PICTURE + "_up")) Log::error(this, "mol 资源缺失");
  const auto card = StyleManager::createButton(PICTURE);
  // The button is centred on the text's page: one 200 wide starts at 24 + (508 - 200) / 2 = 178.
  add(card, {LEFT.x + (SIZE.x - card->width()) / 2, 370});
  Till::join(card);
  card->on(TRIGGERED, this, [] {
    // In other editions the press ends here, before the flag is set or an order begun.
    if (GameConfig::loginSdk != "publicth") return;
    LoginModelLocator::instance().isMolPay = true;
    PlatformSDKManager::requestOrderID();
    Till::order(true, ApplicationCMD::GC_ORDER_ID);
  });
}

void PelloqWindow::initialize() {
  TabWindow::initialize();
  panel_ = add(make<PelloqRechargePanel>(), LEFT);
  addVipPanels(*this, Bubble::None);
}

// The panel is a child of this tab, so the tab passes its own opening on to it.
void PelloqWindow::onOpen() { panel_->onOpen(); }

void CpiTwWindow::initialize() {
  TabWindow::initialize();
  // The line breaks between the two texts work because addText turns markup on.
  addText(*this, localText("CpiTwWindow.lbl1"),
          localText("CpiTwWindow.lbl2") + "<br><br>" + localText("CpiTwWindow.lbl3"));
  add(button(StyleManager::STYLE_BUTTON_GREEN, localText("CpiTwWindow.btnCpiTw")),
      {LEFT.x + 178, 380})
      ->on(TRIGGERED, this, [this] {
        Log::fatal(this, "btnCpiTwHandler:" + LoginModelLocator::instance().userID);
        CpiTwSdkManager::init();
      });
  addVipPanels(*this, Bubble::Shown);
}
