#include "game/common/managers/TimerManager.h"
#include "game/common/model/UIModelLocator.h"
#include "game/component/GButton.h"
#include "game/constant/ClockType.h"
#include "game/constant/ConsumeType.h"
#include "platform/control/ListView.h"
#include "support/CityTest.h"

namespace {

using Json = Talk::Json;

struct MarketTest : CityTest {
  void SetUp() override {
    CityTest::SetUp();
    if (IsSkipped()) return;
    tips = Tips::shown();
    player.silver = 1000;
    WindowManager::setWindowOpenList({1002, 1003, 1004, 1413, 1414});
  }
  void TearDown() override {
    if (talk) TimerManager::reset();
    CityTest::TearDown();
  }

  std::string tap(const std::string& words) {
    tapOn(*read(words));
    return talk->asked();
  }
  bool isOn(const std::string& words) {
    return std::static_pointer_cast<GButton>(read(words)->parent()->shared_from_this())
        ->isEnabled();
  }

  PlayerModelLocator& player = PlayerModelLocator::instance();
  Ptr<Tips> tips;
};

struct PeddlerTest : MarketTest {
  void SetUp() override {
    MarketTest::SetUp();
    if (IsSkipped()) return;
    player.goldOfCharge = player.goldOfGift = 0;
    ASSERT_TRUE(open(1413));
    tellStock(900);
    ASSERT_TRUE(appears("Horse"));
    tapOn(*read("Horse"));
    ASSERT_TRUE(until([] { return WindowManager::isOpen(1414); }, 5ms));
    talk->asked();
  }
  static Json horse(int price, int soldOut = 0) {
    return {{"index", 3},        {"name", "Horse"}, {"currency", 3}, {"price", price},
            {"shopItemType", 1}, {"icon", "1003"},  {"count", 1},    {"soldOut", soldOut}};
  }
  static void tellStock(int price) {
    Talk::say("GC_HUOLANG_SHOP_ITEMS", {{"items", {horse(price)}}, {"leftRefreshTimes", 1}});
  }
  void priced(int cost) {
    EXPECT_EQ(tap(text("EquipmentWindow.btnLabelBuy")), "CG_REQUEST_CONSUME");
    Talk::say("GC_CONSUME_COST", {{"consumeType", ConsumeType::HUOLANG_BUY_ITEM},
                                  {"consumeParameters", {3}},
                                  {"cost", cost}});
  }
};

}  // namespace

TEST_F(MarketTest, TheBazaarShowsAsBoughtOnlyWhatWasTappedAndGranted) {
  ASSERT_TRUE(open(1002));
  Talk::say(
      "GC_BAZAAR_LIST",
      {{"items",
        {{{"itemID", 7}, {"materialType", 2}, {"materialAmount", 400}, {"silverCost", 1000}},
         {{"itemID", 8}, {"materialType", 3}, {"materialAmount", 500}, {"silverCost", 1001}}}},
       {"leftBuyTimes", 2},
       {"maxBuyTimes", 10}});
  const std::string wood = text("MaterialWindow.typeName2");
  ASSERT_TRUE(appears(wood + text("common.x") + "400"));
  talk->asked();
  const auto tapCard = [&](int index) {
    tapOn(*UIModelLocator::getUI("rdr_marketItem_" + textOf(index)));
    return talk->asked();
  };
  EXPECT_EQ(tapCard(1), "");
  EXPECT_EQ(tips->take(), text("dialog.dialogSilverNotEnough") + " ");
  EXPECT_EQ(tapCard(0), "CG_BUY_BAZAAR_ITEM");
  EXPECT_EQ(tapCard(0), "") << "one purchase at a time";
  Talk::say("GC_FAILED_MSG", {{"msg", "no"}});
  tips->take();
  Talk::say("GC_BUY_BAZAAR_ITEM_RESULT", {{"boughtMaterialType", 3}});
  EXPECT_EQ(tips->take(), "") << "that one was refused";
  EXPECT_EQ(tapCard(0), "CG_BUY_BAZAAR_ITEM");
  Talk::say("GC_BUY_BAZAAR_ITEM_RESULT", {{"boughtMaterialType", 2}});
  EXPECT_EQ(tips->take(), wood + " +400 ");
}

TEST_F(MarketTest, TheBazaarAsksForNewGoodsWhenTheirTimeComesButNotWithoutEnd) {
  ASSERT_TRUE(open(1002));
  talk->asked();
  Talk::say("GC_BAZAAR_LIST", {{"itemRefreshLeftTime", 0}});
  EXPECT_EQ(talk->asked(), "");
  Loop::step(2s);
  EXPECT_EQ(talk->asked(), "CG_REQUEST_BAZAAR_LIST");
  Talk::say("GC_BAZAAR_LIST", {{"itemRefreshLeftTime", 5}});
  WindowManager::hideWindow(1000);
  Loop::step(10s);
  EXPECT_EQ(talk->asked(), "") << "it is closed";
}

TEST_F(MarketTest, TheBlackMarketLocksAboveAnHourAndOpensByItself) {
  ASSERT_TRUE(open(1003));
  Talk::say("GC_BLACK_MARKET_LIST",
            {{"exchangeConfigs",
              {{{"typeOfMaterialForExchange", 2},
                {"materialWillExchange", {{{"materialType", 4}, {"materialAmount", 9}}}}}}},
             {"leftExchangeCDTime", 3602}});
  const std::string exchange = text("MaterialWindow.btnLabelExchange");
  ASSERT_TRUE(appears(exchange));
  talk->asked();
  EXPECT_FALSE(isOn(exchange));
  EXPECT_EQ(tap(exchange), "");
  Loop::step(3s);
  EXPECT_TRUE(isOn(exchange));
  EXPECT_EQ(tap(exchange), "CG_BLACK_MARKET_EXCHANGE");
  const Json asked = talk->fields("CG_BLACK_MARKET_EXCHANGE");
  EXPECT_EQ(asked["typeOfMaterialForExchange"], 2);
  EXPECT_EQ(asked["typeOfMaterialToExChange"], 4);
  tips->take();
  Talk::say("GC_BLACK_MARKET_EXCHANGE",
            {{"typeOfMaterialToExChange", 4}, {"countOfMaterialToExChange", 9}});
  EXPECT_EQ(tips->take(), text("MaterialWindow.typeName4") + " +9 ");
  for (const int left : {3601, 3600}) {
    Talk::say("GC_BLACK_MARKET_CD_TIME_UPDATE", {{"leftExchangeCDTime", left}});
    EXPECT_EQ(isOn(exchange), left == 3600);
  }
}

TEST_F(MarketTest, TheNameOfWhatIsGivenOpensTheOthers) {
  ASSERT_TRUE(open(1003));
  Talk::say("GC_BLACK_MARKET_LIST",
            {{"exchangeConfigs",
              {{{"typeOfMaterialForExchange", 2}}, {{"typeOfMaterialForExchange", 3}}}}});
  const std::string given = text("MaterialWindow.typeName2"),
                    other = text("MaterialWindow.typeName3");
  ASSERT_TRUE(appears(given));
  EXPECT_FALSE(read(other));
  tap(given);
  ASSERT_TRUE(appears(other));
  tap(other);
  EXPECT_TRUE(appears(other));
  EXPECT_FALSE(read(given)) << "the list has closed";
}

TEST_F(MarketTest, AProductGoesOnlyWhenTheServerSaysSo) {
  WindowManager::setCurrentWindow(1004);
  std::string asked;
  ASSERT_TRUE(
      until([&] { return (asked += talk->asked()).find("CG_COUPON") != std::string::npos; }));
  Talk::say("GC_COUPON_PANEL",
            {{"products",
              {{{"productId", 5}, {"title", "Plan"}, {"productType", 2}, {"iconId", "5201"}},
               {{"productId", 6}, {"title", "Jade"}, {"productType", 2}, {"iconId", "1606"}}}}});
  ASSERT_TRUE(appears("Plan"));
  const std::pair<Json, bool> cases[] = {{"", true},
                                         {"no JSON", true},
                                         {{{"isShow", false}}, true},
                                         {{{"isShow", true}, {"templateId", 5}}, true},
                                         {{{"isShow", false}, {"templateId", 9}}, true},
                                         {{{"isShow", false}, {"templateId", 5}}, false}};
  for (const auto& [extraInfo, stays] : cases) {
    tips->take();
    Talk::say("GC_COUPON_EXCHANGE", {{"info", "Done"}, {"extraInfo", extraInfo}});
    DeviceWindow::step();
    EXPECT_EQ(tips->take(), "Done ");
    EXPECT_EQ(read("Plan") != nullptr, stays) << extraInfo;
    EXPECT_TRUE(read("Jade"));
  }
}

TEST_F(MarketTest, TheCouponShopOpensWithItsFirstPage) {
  Json products;
  for (const char* title : {"Plan", "Jade", "Steel", "Stone", "Token", "Pattern"})
    products.push_back({{"productId", 5}, {"title", title}, {"productType", 1}, {"iconId", "3"}});
  const auto enter = [&] {
    WindowManager::setCurrentWindow(1004);
    std::string asked;
    return until([&] { return (asked += talk->asked()).find("CG_COUPON") != std::string::npos; }) &&
           (Talk::say("GC_COUPON_PANEL", {{"products", products}}), appears("Plan"));
  };
  ASSERT_TRUE(enter());
  ListView* shelf = nullptr;
  for (Node* node = read("Plan").get(); node && !shelf; node = node->parent())
    shelf = dynamic_cast<ListView*>(node);
  ASSERT_TRUE(shelf);
  shelf->setScrollPosition({500, 0});
  ASSERT_GT(shelf->scrollPosition().x, 0);
  WindowManager::hideWindow(1000);
  ASSERT_TRUE(until([] { return !WindowManager::isOpen(1004); }, 5ms));
  ASSERT_TRUE(enter());
  EXPECT_EQ(shelf->scrollPosition().x, 0) << "where the blueprints are";
}

TEST_F(PeddlerTest, AnArticleForSilverNeedsNoGold) {
  priced(900);
  ASSERT_TRUE(tips->question);
  EXPECT_FALSE(WindowManager::isOpen(1414));
  tips->question->accept.callBack();
  EXPECT_EQ(talk->asked(), "CG_CONFIRM_CONSUME");
  Talk::say("GC_HUOLANG_ITEM_UPDATE", {{"item", horse(900, 1)}});
  Loop::step();
  tapOn(*read("Horse"));
  Loop::step(1s);
  EXPECT_FALSE(WindowManager::isOpen(1414)) << "it is sold out";
}

TEST_F(PeddlerTest, ANewStockClosesWhatIsNotThereAnyMore) {
  tellStock(900);
  EXPECT_TRUE(WindowManager::isOpen(1414)) << "the same lies there";
  tellStock(950);
  EXPECT_TRUE(until([] { return !WindowManager::isOpen(1414); }, 5ms));
}

TEST_F(PeddlerTest, AYesCountsOnlyForWhatWasShown) {
  priced(900);
  ASSERT_TRUE(tips->question);
  tellStock(950);
  tips->take();
  tips->question->accept.callBack();
  EXPECT_EQ(talk->asked(), "");
  EXPECT_EQ(tips->take(), text("consume.changed") + " ");
}

TEST_F(PeddlerTest, NothingIsSoldFromAnOldStock) {
  WindowManager::hideWindow(1414);
  WindowManager::hideWindow(1415);
  ASSERT_TRUE(until([] { return !WindowManager::isOpen(1413); }, 5ms));
  ASSERT_TRUE(open(1413));
  Loop::step(1s);
  EXPECT_FALSE(read("Horse"));
}
