#include "game/module/recharge/PlatformRechargePanel.h"

#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/GameConfig.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/ServiceManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/UIFaceManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/ServiceModelLocator.h"
#include "game/common/openings/WebPage.h"
#include "game/module/recharge/Orders.h"
#include "game/net/MessageManager.h"

namespace {
constexpr float HEIGHT = 480, ACCOUNT = 60;
constexpr const char* PUBLIC = "public";
}  // namespace

void OfferPanel::initialize() {
  PlatformPanel::initialize();
  if (kind_.account == Kind::Shown) addAccount();
  if (kind_.heading) add(image(kind_.heading), {0, 6});
  const float top = kind_.account == Kind::Shown || kind_.heading ? ACCOUNT : 0;
  offers_ = add(offerList(HEIGHT - top, kind_.look), {0, top});
  PlayerModelLocator::instance().bind(kind_.offers, this, [this] { showOffers(); });
}

void OfferPanel::addAccount() {
  add(image("namebg", {508, 52}));
  const auto words =
      add(label("black-22", localText("Recharge.balance"), {.color = ColorUtil::LABEL_TITLE}),
          {14, 11});
  const float x = 20 + words->width();
  balance_ = add(label("black-24", "", {.color = ColorUtil::WHITE, .maxWidth = 280 - x}), {x, 9});
  balance_->setShrinks(true);
  add(StyleManager::createButton("4/refresh"), {288, 3})->on(TRIGGERED, this, [this] {
    askForBalance();
  });
  add(button(StyleManager::STYLE_BUTTON_GREEN, localText("Recharge.btnRecharge")), {344, 1})
      ->on(TRIGGERED, this, [this] { askForPage(); });
}

void OfferPanel::onOpen() {
  if (charges().empty()) askForOffers();
  if (kind_.account != Kind::None) askForBalance();
}

void OfferPanel::takeOffers(const List<ChargeInfoData>& charges) {
  if (this->charges().empty()) PlayerModelLocator::instance().setProperty(kind_.offers, charges);
}

void OfferPanel::takeBalance(int balance) {
  if (balance_) balance_->setText(money(balance));
}

// Back from there one exchanges here what was paid in.
void OfferPanel::takePage(const std::string& url) {
  UIFaceManager::showWebPage({.url = url, .onClose = [window = WindowManager::currentPage()] {
                                if (MessageManager::instance().connected())
                                  WindowManager::setCurrentWindow(window);
                              }});
}

void OfferPanel::showOffers() {
  List<GoldOffer> offers;
  for (const auto& charge : charges()) {
    offers.push_back(std::make_shared<GoldOffer>(
        GoldOffer{goldLabel(charge->gold), money(charge->platformMoney),
                  goldLabel(std::int64_t{2} * charge->gold), [this, charge] { buy(*charge); }}));
  }
  offers_->fill(std::move(offers), Select::None);
}

std::string OfferPanel::money(int amount) const {
  return StringUtil::substitute(localText(kind_.money), amount);
}

PlatformRechargePanel::PlatformRechargePanel()
    : OfferPanel({.platform = ServiceModelLocator::getInstance().rechargeType,
                  .money = "Recharge.platformMoney",
                  .offers = &PlayerModelLocator::androidRechargeArr,
                  .account = GameConfig::loginSdk == PUBLIC ? Kind::Shown : Kind::Asked,
                  .look = {.showsPrice =
                               ServiceManager::getGlobalValueByName("hideRechargeMoney") != "1"}}) {
}

void PlatformRechargePanel::takeOffers(const List<ChargeInfoData>& charges) {
  if (GameConfig::loginSdk != "qidian") return OfferPanel::takeOffers(charges);
  List<ChargeInfoData> inPoints;
  for (const auto& charge : charges) {
    inPoints.push_back(std::make_shared<ChargeInfoData>(*charge));
    inPoints.back()->platformMoney *= 100;
  }
  OfferPanel::takeOffers(inPoints);
}

void PlatformRechargePanel::buy(const ChargeInfoData& offer) {
  GameConfig::loginSdk == PUBLIC ? exchange(offer, platform()) : orderFromChannel(offer);
}

PelloqRechargePanel::PelloqRechargePanel()
    : OfferPanel({.platform = PlatformID::PLATFORM_PELLOQ,
                  .money = "Recharge.pointMoney",
                  .offers = &PlayerModelLocator::pelloqRechargeArr,
                  .account = Kind::Shown}) {}

void PelloqRechargePanel::buy(const ChargeInfoData& offer) { exchange(offer, platform()); }

QQRechargePanel::QQRechargePanel()
    : OfferPanel({.platform = PlatformID::PLATFORM_QQ,
                  .money = "Recharge.qqPlatformMoney",
                  .offers = &PlayerModelLocator::androidRechargeArr,
                  .account = Kind::None,
                  .heading = "4/zhuan_info"}) {}

// Each list that comes takes the place of the last one.
void QQRechargePanel::takeOffers(const List<ChargeInfoData>& charges) {
  PlayerModelLocator::instance().setProperty(&PlayerModelLocator::androidRechargeArr, charges);
}

void QQRechargePanel::buy(const ChargeInfoData& offer) { orderFromPage(offer); }
