#include "game/module/commerce/CommerceWindow.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/ItemModelLocator.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/component/common/Answer.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/CapitalType.h"
#include "game/constant/WindowType.h"
#include "game/module/commerce/CommerceItem.h"

namespace {
constexpr int MERCHANTS = 5;
constexpr float GAP = 10.75f;
}  // namespace

void CommerceWindow::initialize() {
  TabWindow::initialize();
  name_ = add(label("black-24", "", {.maxWidth = 300}), {30, 18});
  const auto action = [this](const char* picture) {
    const auto made = add(StyleManager::createButton(picture));
    made->setVisible(false);
    return made;
  };
  levelUp_ = action("4/yanwu_update");
  levelUp_->setName("btn_commerceUpdate");
  levelUp_->on(TRIGGERED, this, [this] {
    awaitAnswer(*levelUp_, CommerceCGMessage::CG_COMMERCE_UPDATE(),
                ApplicationCMD::GC_COMMERCE_PANEL);
  });
  shop_ = action("4/yanwu_tuzhi");
  shop_->on(TRIGGERED, this, [] { WindowManager::setCurrentWindow(WindowType::WINDOW_COUPON); });
  coins_ = add(make<SimpleLabel>(localText("Commerce.commerceNum")), {580, 20});
  PlayerModelLocator::instance().bind(&PlayerModelLocator::commerce_money, this, [this](int coins) {
    coins_->setCapital(CapitalType::TYPE_COMMERCE, coins);
  });
  for (int i = 0; i < MERCHANTS; ++i) {
    merchants_.push_back(
        add(make<CommerceItem>(), {24 + (CommerceItem::SIZE.x + GAP) * static_cast<float>(i), 70}));
  }
  help_ = add(make<HelpButton>(localText("Commerce.commercehelpTitle")), {868, 14});
  always(ApplicationCMD::GC_COMMERCE_PANEL, &CommerceWindow::fill);
  always(ApplicationCMD::GC_MERCHANT_UPDATE, [this](const Ptr<MerchantInfo>& merchant) {
    const auto card =
        std::ranges::find(merchants_, merchant->merchantId, &CommerceItem::merchantId);
    if (card != merchants_.end()) (*card)->setMerchant(merchant);
  });
}

void CommerceWindow::onOpen() {
  help_->close();
  CommerceCGMessage::CG_COMMERCE_PANEL();
}

void CommerceWindow::fill(const CommerceGCMessage::GC_COMMERCE_PANEL& house) {
  name_->setText(house.name);
  name_->setColor(ColorUtil::getColorByQuality(house.rarity));
  help_->setLines(house.desc);
  for (std::size_t i = 0; i < std::min(merchants_.size(), house.merchantInfos.size()); ++i) {
    merchants_[i]->setMerchant(house.merchantInfos[i]);
  }
  const bool hasCoupon =
      ItemModelLocator::instance().getItemNumberByTemplateIdAndBagId(house.couponId) > 0;
  levelUp_->setVisible(house.couponId != 0 && hasCoupon);
  shop_->setVisible(house.couponId != 0 && !hasCoupon);
  for (const auto& action : {levelUp_, shop_}) action->setPosition({46 + name_->width(), 12});
}
