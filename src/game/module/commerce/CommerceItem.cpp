#include "game/module/commerce/CommerceItem.h"

#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/resource/ResourcePath.h"
#include "game/component/common/Payment.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/ConsumeType.h"

namespace {

using namespace CommerceConstant;

constexpr float PORTRAIT = 0.5f;
const Answer& news() {
  static const auto& news =
      *new Answer{ApplicationCMD::GC_MERCHANT_UPDATE, ApplicationCMD::GC_COMMERCE_PANEL};
  return news;
}

void showFirst(SimpleLabel& label, const List<BonusInfoData>& amounts, int currency) {
  if (amounts.empty()) return label.reset();
  label.setCapital(currency, amounts.front()->bonusValue, SimpleLabel::Side::Left);
}

}  // namespace

void CommerceItem::initialize() {
  add(image("windowBox2", SIZE));
  const auto stall = add(make<Container>(), {6, 6});
  stall->setClip(Rect{0, 0, SIZE.x - 12, 236});
  portrait_ = stall->add(make<GIcon>(), {-21, 6});
  portrait_->setScale(PORTRAIT);
  lock_ = add(image("4/businesslock"), {43, 96});
  strip_ = add(image("namebg", {SIZE.x - 12, 34}), {6, 8});
  name_ = add(label("black-22", "",
                    {.color = ColorUtil::LABEL_TITLE, .align = Align::Center, .maxWidth = 150}),
              {10, 10});
  name_->setShrinks(true);
  closed_ = add(label("black-20", "",
                      {.color = ColorUtil::LABEL_NORMAL, .align = Align::Center, .maxWidth = 146}),
                {12, 262});
  addGoods();
  addClosed();
  setMerchant(nullptr);
}

void CommerceItem::addGoods() {
  const SimpleLabelLook middle{.maxWidth = SIZE.x - 12, .align = Align::Center};
  trade_ = add(make<Container>());
  trade_->add(image("gz_heidi", {SIZE.x - 12, 34}), {6, 208});
  left_ = trade_->add(
      label("blackgrow-24", "",
            {.color = ColorUtil::WHITE, .align = Align::Center, .maxWidth = SIZE.x - 12}),
      {6, 208});
  SimpleLabelLook large = middle;
  large.style = "black-30";
  goods_ = trade_->add(make<SimpleLabel>("", large), {6, 254});
  price_ = trade_->add(make<SimpleLabel>(localText("Commerce.cost"), middle), {6, 306});
  exchange_ = trade_->add(
      button(StyleManager::STYLE_BUTTON_GREEN, localText("Commerce.exchangeBtn")), {9, 344});
  exchange_->on(TRIGGERED, this, [this] {
    awaitAnswer(*exchange_, CommerceCGMessage::CG_MERCHANT_EXCHANGE(merchantId()), news());
  });
  levelUp_ = trade_->add(StyleManager::createButton("4/businessLevel"), {114, 44});
  levelUp_->on(TRIGGERED, this, [this] {
    pay(*levelUp_, ConsumeType::MERCHANT_LEVELUP, {merchantId()}, {.until = news()});
  });
}

void CommerceItem::addClosed() {
  const SimpleLabelLook middle{.maxWidth = SIZE.x - 12, .align = Align::Center};
  restock_ = add(make<Container>());
  restock_->add(image("gz_heidi", {SIZE.x - 12, 40}), {6, 120});
  restock_->add(label("black-22", localText("Commerce.outSupply"),
                      {.color = ColorUtil::RED, .align = Align::Center, .maxWidth = SIZE.x - 12}),
                {6, 125});
  restocks_ =
      restock_->add(make<SimpleLabel>(localText("Commerce.supplyGoodNum"), middle), {6, 262});
  restockPrice_ = restock_->add(make<SimpleLabel>(localText("Commerce.cost"), middle), {6, 306});
  supply_ = restock_->add(
      button(StyleManager::STYLE_BUTTON_GREEN, localText("Commerce.supplyGood")), {9, 344});
  supply_->on(TRIGGERED, this, [this] {
    pay(*supply_, ConsumeType::MERCHANT_SUPPLY, {merchantId()}, {.until = news()});
  });
}

void CommerceItem::setMerchant(const Ptr<MerchantInfo>& merchant) {
  const int state = merchant ? merchant->state : COMMERCE_UNOPEN;
  if (state < COMMERCE_UNOPEN || state > COMMERCE_CLOASE) return;
  merchant_ = merchant;
  trade_->setVisible(state == HAVEGOODS);
  restock_->setVisible(state == SUPLYGOODS);
  lock_->setVisible(merchant && (state == COMMERCE_UNOPEN || state == COMMERCE_CLOASE));
  closed_->setText(!lock_->visible()          ? ""
                   : state == COMMERCE_UNOPEN ? localText("Commerce.lockTips")
                                              : localText("Commerce.notimetip"));
  name_->setText(state == COMMERCE_UNOPEN ? "" : merchant->name);
  strip_->setVisible(state != COMMERCE_UNOPEN);
  portrait_->setSource(state == HAVEGOODS ? ResourcePath::getHeroHalfImage(merchant->icon)
                                          : std::string());
  if (!merchant) return;
  left_->setText(StringUtil::substitute(localText("Commerce.times"), merchant->canExchangeNum));
  showFirst(*goods_, merchant->toResource, merchant->toIcon);
  showFirst(*price_, merchant->fromResource, merchant->fromIcon);
  levelUp_->setVisible(merchant->canUp != 0);
  restocks_->setText(textOf(merchant->canReplenishNum));
  restockPrice_->setCapital(CapitalType::TYPE_GOLD_CHARGE, merchant->replenishGold);
}
