// A whole window as most are: it asks the server, fills a list, counts down, and takes gold.
#include <gtest/gtest.h>

#include "game/component/GList.h"
#include "game/component/common/Countdown.h"
#include "game/component/common/Payment.h"
#include "game/component/item/ItemIcon.h"
#include "game/component/window/Dialog.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/ClockType.h"
#include "game/constant/ConsumeType.h"
#include "game/net/protocol/Shop.h"
#include "support/City.h"

namespace {

constexpr int TRIAL = 9901;  // no window of the game

class GoodsRow final : public GListItemRenderer<HuolangItemData> {
 protected:
  void initialize() override {
    GListItemRenderer::initialize();
    add(image("itemBox", {860, 66}));
    name_ = add(label("black-22"), {24, 22});
    price_ = add(label("black-22", "", {.align = Align::Right, .maxWidth = 100}), {420, 22});
    buy_ = add(button(StyleManager::STYLE_BUTTON_GREEN, "买"), {540, 10});
    buy_->on(TRIGGERED, this, [this] { ShopCGMessage::CG_BUY_HUOLANG_ITEM(data()->index); });
  }
  void show(HuolangItemData* item) override {
    if (!item) return;
    name_->setText(item->name);
    price_->setText(textOf(item->price));
    buy_->setEnabled(item->soldOut == 0);
  }

 private:
  Ptr<GLabel> name_, price_;
  Ptr<GButton> buy_;
};

class MerchantWindow final : public TabWindow {
 protected:
  void initialize() override {
    TabWindow::initialize();
    add(countdown("black-22", ClockType::CLOCK_YOUHUO_LANG_REF), {40, 24});
    refresh_ = add(button(StyleManager::STYLE_BUTTON_YELLOW, "刷新"), {740, 16});
    refresh_->on(TRIGGERED, this, [this] { pay(*refresh_, ConsumeType::HUOLANG_REFRESH); });
    rows_ = add(list<GoodsRow>({860, 420}, vertical(5)), {40, 80});
    always(ApplicationCMD::GC_HUOLANG_SHOP_ITEMS, &MerchantWindow::fill);
  }
  void onOpen() override { ShopCGMessage::CG_REQUEST_HUOLANG_SHOP(); }

 private:
  void fill(const List<HuolangItemData>& items, int nextRefreshTime) {
    rows_->fill(items, Select::None);
    TimerManager::addClock(ClockType::CLOCK_YOUHUO_LANG_REF, nextRefreshTime);
  }

  Ptr<GList<GoodsRow>> rows_;
  Ptr<GButton> refresh_;
};

struct TrialWindowTest : testing::Test {
  void SetUp() override {
    if (!enterCity()) GTEST_SKIP() << "tools/edition has not run";
    tips = Tips::shown();
    WindowManager::registWindow<MerchantWindow>(TRIAL);
    WindowManager::setWindowOpen(TRIAL, true);
    WindowManager::setCurrentWindow(TRIAL);
    ASSERT_TRUE(until([] { return WindowManager::isOpen(TRIAL); }));
    Talk::say("GC_HUOLANG_SHOP_ITEMS",
              {{"nextRefreshTime", 61},
               {"items",
                {{{"index", 3}, {"name", "青龙偃月刀"}, {"price", 900}, {"soldOut", 1}},
                 {{"index", 4}, {"name", "赤兔马"}, {"price", 1200}}}}});
    ASSERT_TRUE(appears("赤兔马"));
    talk.asked();
  }
  void TearDown() override { leaveCity(); }

  static bool isOn(const char* words) {
    return std::static_pointer_cast<GButton>(read(words)->parent()->shared_from_this())
        ->isEnabled();
  }

  Talk talk;
  Ptr<Tips> tips;
};

}  // namespace

TEST_F(TrialWindowTest, AWindowFillsCountsDownAndSells) {
  savePicture("trial-window");
  EXPECT_TRUE(read("01:01") || read("01:00"));
  Loop::step(10s);
  EXPECT_TRUE(read("00:50") || read("00:51"));
  tapOn(*read("买"));
  EXPECT_EQ(talk.asked(), "CG_BUY_HUOLANG_ITEM");
}

TEST_F(TrialWindowTest, APaidButtonIsOffUntilThePriceIsDecidedWhateverHappens) {
  PlayerModelLocator::instance().goldOfCharge = 100;
  const auto cost = [] {
    Talk::say("GC_CONSUME_COST", {{"consumeType", ConsumeType::HUOLANG_REFRESH}, {"cost", 5}});
  };
  const std::pair<const char*, std::function<void()>> endings[] = {
      {"accepted after a while",
       [&] {
         cost();
         Loop::step(60s);
         EXPECT_FALSE(isOn("刷新"));
         tips->question->accept.callBack();
       }},
      {"refused",
       [&] {
         cost();
         tips->question->refuse.callBack();
       }},
      {"impossible",
       [] {
         Talk::say("GC_FAILED_MSG", {{"msg", "不行"}});
       }},
      {"no answer", [] { Loop::step(16s); }},
      {"the link is lost", [] { NResponder::dispatch(ApplicationCMD::ON_DISCONNECT, ""); }},
  };
  for (const auto& [what, ends] : endings) {
    tapOn(*read("刷新"));
    EXPECT_EQ(talk.asked(), "CG_REQUEST_CONSUME") << what;
    EXPECT_FALSE(isOn("刷新")) << what;
    ends();
    EXPECT_TRUE(isOn("刷新")) << what;
    talk.asked();
  }
}
