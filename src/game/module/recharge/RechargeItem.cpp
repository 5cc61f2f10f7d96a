#include "game/module/recharge/RechargeItem.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/model/ServiceModelLocator.h"
#include "game/constant/CapitalType.h"
#include "game/constant/WindowType.h"
#include "game/module/recharge/DoubleRewardWindow.h"
#include "game/module/recharge/Till.h"

namespace {
constexpr int HEAPS = 5;
}

void RechargeItem::initialize() {
  SimpleListItem::initialize();
  heap_ = add(make<Picture>(), {12, 8});
  add(image("namebg", {250, 86}), {94, 3});
  add(image(CapitalType::getIcon(CapitalType::TYPE_GOLD_CHARGE)), {104, 12});
  label_ =
      add(label("black-24", "", {.color = ColorUtil::LABEL_TITLE, .maxWidth = 196}), {144, 11});
  label_->setShrinks(true);
  price_ = add(label("black-22", "", {.color = ColorUtil::WHITE, .maxWidth = 230}), {108, 50});
  price_->setShrinks(true);
  price_->setVisible(look_.showsPrice);
  buy_ = add(button(StyleManager::STYLE_BUTTON_GREEN, localText(look_.button)), {344, 22});
  buy_->on(TRIGGERED, this, &RechargeItem::press);
  Till::join(buy_);
}

void RechargeItem::show(GoldOffer* offer) {
  heap_->setTexture(StyleManager::texture("4/cz_" + textOf(std::clamp(index() + 1, 1, HEAPS))));
  label_->setText(offer ? offer->label : "");
  price_->setText(offer ? offer->price : "");
  buy_->setEnabled(offer != nullptr);
}

// The gold of a first purchase is doubled, so the largest offer is named before it is made.
void RechargeItem::press() {
  const bool isReview = look_.sellsInReview && ServiceModelLocator::getInstance().isCheckVersion;
  if (isReview || PlayerModelLocator::instance().statusMask) return data()->buy();
  const auto& largest = static_cast<OfferList*>(ownerList())->all().entries().back();
  WindowManager::showWindow(WindowType::WINDOW_DOUBLE_REWARD,
                            DoubleRewardOpening{.maxPrice = largest->price,
                                                .maxName = largest->doubled,
                                                .lblCancel = data()->price,
                                                .valBtnConfirmHandler = largest->buy,
                                                .valBtnCancelHandler = data()->buy},
                            WindowManager::Below::Kept);
}

Ptr<OfferList> offerList(float height, RechargeItem::Look look) {
  const auto made = list<RechargeItem>({508, height}, vertical(7), look);
  made->setSelects(ListView::Selects::Nothing);
  return made;
}
