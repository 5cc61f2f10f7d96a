/*
 * Lists goods that are sold for gold for a limited time, with a countdown and the player's gold
 * below the list. initialize() builds the controls and binds the gold, and onData() takes over
 * each shop message: its id, its time and its products. The rows do the buying themselves, with
 * the id and the record of purchases that this window holds for them.
 */
#include "game/module/activities/TemporaryShopWindow.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/component/common/Countdown.h"
#include "game/component/common/SimpleLabel.h"
#include "game/constant/CapitalType.h"
#include "game/constant/ClockType.h"
#include "game/constant/WindowType.h"
#include "game/module/activities/FestiveScene.h"

void TemporaryShopWindow::initialize() {
  // Room for four rows of 88 with gaps of 5 between them: 4 * 93 - 5 = 367, as no gap follows the
  // last.
  constexpr Point LIST{TemporaryShopRender::SIZE.x, 4 * 93 - 5};
  constexpr float LEFT = 215, TOP = 70;
  SimpleWindow::initialize();
  addFestiveGround(*windowContainer, "4/temporary_shop_text");
  windowContainer->add(image("itemBox", {LIST.x + 24, 464}), {LEFT - 12, 24});
  windowContainer->add(image("4/temporary_shop_title"), {LEFT, 28});

  const auto caption =
      windowContainer->add(label("black-20", localText("TemporaryShop.limitTime") + ":",
                                 {.color = ColorUtil::LABEL_TITLE}),
                           {LEFT + 270, 34});
  windowContainer->add(countdown("black-20", ClockType::CLOCK_TEMPORARY_SHOP,
                                 {.color = ColorUtil::WHITE, .maxWidth = 110}),
                       {caption->x() + caption->width() + 8, 34});
  // Every row keeps a reference to bought_, so it has to live as long as the rows do.
  products_ =
      windowContainer->add(list<TemporaryShopRender>(LIST, vertical(5), &bought_), {LEFT, TOP});
  products_->setSelects(ListView::Selects::Nothing);

  gold_ = windowContainer->add(make<SimpleLabel>("", SimpleLabelLook{.style = "black-30"}),
                               {LEFT, 442});
  windowContainer->add(StyleManager::createButton("btn_recharge"), {LEFT + 352, 437})
      ->on(TRIGGERED, this, [] { WindowManager::showWindow(WindowType::WINDOW_RECHARGE); });
  // A change in either purse has to refresh the one figure that is shown.
  for (const auto purse : {&PlayerModelLocator::goldOfCharge, &PlayerModelLocator::goldOfGift}) {
    PlayerModelLocator::instance().bind(purse, this, [this](int) { showGold(); });
  }
}

void TemporaryShopWindow::showGold() {
  const auto& player = PlayerModelLocator::instance();
  gold_->setCapital(CapitalType::TYPE_GOLD_CHARGE, player.gold());
}

void TemporaryShopWindow::onData() {
  const auto* shop = data<IntentionGCMessage::GC_TEMPORARY_SHOP>();
  // Static, because the rows read it without knowing their window. They send it with the product
  // when the player buys.
  IntentionId = shop->intentionId;
  // Time that has already run out counts as 0, so -5 starts the clock at 0.
  TimerManager::addClock(ClockType::CLOCK_TEMPORARY_SHOP, std::max(shop->leftTime, 0));
  products_->fill(shop->products, Select::None);
}
