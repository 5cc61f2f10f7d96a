/*
 * Checks the shop and the window for buying back sold things. Both windows ask the server first
 * and open only when it has answered, which openWith plays through; after that a test tells new
 * goods or waiting times, taps a button and compares the request. Silver, level, bag and open
 * functions are shared models: SetUp gives them values with which a purchase just succeeds, and a
 * test alters one of them to make it fail.
 */
#include "game/common/model/GameFuncModelLocator.h"
#include "game/common/model/ItemModelLocator.h"
#include "game/common/model/UIModelLocator.h"
#include "game/component/GButton.h"
#include "support/CityTest.h"

namespace {

using Json = Talk::Json;

// The id is also the template and part of the name, so piece(2, 9) can be found on the screen as
// "Blade2". Each piece costs 100, and skills says how many entries specAttrs gets.
Json piece(int id, int position, int rarity = 1, int skills = 0) {
  Json list = Json::array();
  for (int i = 0; i < skills; ++i) list.push_back({{"name", "Assault"}, {"level", 1}});
  return {{"shopId", id},         {"name", "Blade" + textOf(id)},
          {"price", 100},         {"templateId", id},
          {"position", position}, {"rarity", rarity},
          {"itemType", 1},        {"specAttrs", list}};
}

struct ShopTest : CityTest {
  void SetUp() override {
    CityTest::SetUp();
    if (IsSkipped()) return;
    tips = Tips::shown();
    // The silver is exactly the price of a piece and the bag has a single place, so taking away
    // one of either is enough for a refusal.
    player.silver = 100;
    player.level = 20;
    ItemModelLocator::instance().bagSize = 1;
    GameFuncModelLocator::instance().setProperty(&GameFuncModelLocator::shopRefresh, true);
    WindowManager::setWindowOpenList({1301, 1303});
  }
  void TearDown() override {
    // After a skipped SetUp there is no talk, and the item model was not touched.
    if (talk) ItemModelLocator::instance().clear();
    CityTest::TearDown();
  }

  // Tells the window's name for what it asks, and answers it.
  void openWith(int window, const std::string& request, const std::function<void()>& answer) {
    WindowManager::setCurrentWindow(window);
    std::string asked;
    // The requests are collected over several steps, since the awaited one may come late or among
    // others. The window must still be closed at that moment, because it needs the answer before
    // it can be shown.
    ASSERT_TRUE(until([&] { return (asked += talk->asked()).find(request) != std::string::npos; }));
    EXPECT_FALSE(WindowManager::isOpen(window));
    answer();
    ASSERT_TRUE(until([=] { return WindowManager::isOpen(window); }, 5ms));
  }
  void openShop(const Json& goods, int wait = 0) {
    openWith(1301, "CG_SHOP_UPDATE", [&] {
      Talk::say("GC_SHOP_INFO",
                {{"maxCd", 60},
                 {"refreshLimit", {{{"rarityId", 4}, {"roleLevel", 20}, {"skillQuantity", 1}}}},
                 {"shopOpenLevel", {{{"roleLevel", 1}, {"rarity", 1}}}}});
      tellGoods(goods, wait);
    });
    talk->asked();
  }
  static void tellGoods(const Json& goods, int wait = 0) {
    Talk::say("GC_SHOP_UPDATE", {{"shopLevel", 1}, {"shopItems", goods}, {"curCd", wait}});
    Loop::step();
  }

  static Ptr<Button> button(const char* name) {
    // The cast is not checked at run time, so the name must belong to a Button.
    return std::static_pointer_cast<Button>(UIModelLocator::getUI(name));
  }
  std::string tap(const char* name) {
    tapOn(*button(name));
    return talk->asked();
  }

  PlayerModelLocator& player = PlayerModelLocator::instance();
  Ptr<Tips> tips;
};

}  // namespace

TEST_F(ShopTest, GoodsStandByTheirPositionAndTheFirstIsChosen) {
  // Position 9 comes before 10 although its piece is told second. Compared as text, "10" would
  // come first.
  openShop({piece(1, 10), piece(2, 9)});
  ASSERT_TRUE(appears("Blade1"));
  EXPECT_TRUE(read("Blade2", *button("rdr_shopItem_0")));
  tap("btn_shopBuy");
  EXPECT_EQ(talk->fields("CG_BUY_SHOP_ITEM")["shopId"], 2);
}

TEST_F(ShopTest, WhatIsChosenStaysChosenUntilThereAreOtherGoods) {
  openShop({piece(1, 1), piece(2, 2)});
  settle();
  tapOn(*button("rdr_shopItem_1"));
  // The same goods are told again, and the second piece must remain chosen. Goods with other ids
  // move the choice back to the first, which is shopId 3.
  tellGoods({piece(1, 1), piece(2, 2)});
  tap("btn_shopBuy");
  EXPECT_EQ(talk->fields("CG_BUY_SHOP_ITEM")["shopId"], 2);
  // The refusal ends the purchase that is still open; without it the next tap would send nothing.
  Talk::say("GC_FAILED_MSG", {{"msg", "no"}});
  tellGoods({piece(3, 1), piece(4, 2)});
  tap("btn_shopBuy");
  EXPECT_EQ(talk->fields("CG_BUY_SHOP_ITEM")["shopId"], 3);
}

TEST_F(ShopTest, OnlyAnOpenWorldLeadsOutOfTheShopToItsCity) {
  constexpr Point GO{400, 420};
  openShop(Json::array({piece(1, 1)}));
  Talk::say("GC_SHOP_INFO", {{"shopSpecialCityId", 4}, {"shopSpecialCityName", "许昌"}});
  tips->take();
  const auto shop = WindowManager::getWindow(1301);
  // The point is given in the window's own coordinates and must be converted, as the window need
  // not start at the corner of the stage.
  pressAt(shop->toStage(GO));
  EXPECT_EQ(tips->take(), text("system.tipNotOpen") + " ");
  EXPECT_TRUE(WindowManager::isOpen(1301));
  GameFuncModelLocator::instance().setProperty(&GameFuncModelLocator::world, true);
  pressAt(shop->toStage(GO));
  EXPECT_TRUE(until([] { return !WindowManager::isOpen(1301); }, 5ms));
  // The world is closed again because the function model is shared with later tests.
  GameFuncModelLocator::instance().setProperty(&GameFuncModelLocator::world, false);
}

TEST_F(ShopTest, TheShopRestsFromItsLimitOn) {
  openShop(Json::array({piece(1, 1)}));
  // The limit is the maxCd of 60: at 59 a refresh is still possible, at 60 it is not. The button
  // for the waiting time is visible from the first second.
  for (const auto& [wait, isOpen] : {std::pair{0, true}, {59, true}, {60, false}, {61, false}}) {
    Talk::say("GC_UPDATE_CD", {{"curCd", wait}});
    EXPECT_EQ(button("btn_shopRefresh")->isEnabled(), isOpen) << wait;
    EXPECT_EQ(button("btn_shopRefreshCD")->visible(), wait > 0) << wait;
  }
  // The last wait told was 61 seconds. Two seconds later it is 59, below the limit, so the button
  // must wake up without another message.
  Loop::step(2s);
  EXPECT_TRUE(button("btn_shopRefresh")->isEnabled());
}

TEST_F(ShopTest, OnlyWhatIsPreciousIsAskedAbout) {
  const struct {
    const char* what;
    Json goods;
    int level, state;
    // Each case after "precious" changes one thing: no skill, a player at level 21, or a piece
    // already bought. Each of these alone is enough for a refresh without a question.
    bool asks;
  } cases[] = {{"plain", piece(1, 1, 3, 1), 20, 0, false},
               {"precious", piece(1, 1, 4, 1), 20, 0, true},
               {"without a skill", piece(1, 1, 4, 0), 20, 0, false},
               {"for a higher player", piece(1, 1, 4, 1), 21, 0, false},
               {"bought", piece(1, 1, 4, 1), 20, 1, false}};
  player.heros = {std::make_shared<UserHeroData>()};
  openShop(Json::array({piece(9, 1)}));
  for (auto [what, goods, level, state, asks] : cases) {
    player.level = level;
    goods["state"] = state;
    tellGoods(Json::array({goods}));
    tips->question.reset();
    EXPECT_EQ(tap("btn_shopRefresh"), asks ? "" : "CG_REFRESH_SHOP") << what;
    EXPECT_EQ(tips->question.has_value(), asks) << what;
    // Accepting sends the refresh itself, so the next tap finds that request and adds none.
    // Without a question the first tap has sent it, and the second must stay silent until new
    // goods arrive.
    if (asks) tips->question->accept.callBack();
    EXPECT_EQ(tap("btn_shopRefresh"), asks ? "CG_REFRESH_SHOP" : "")
        << "goods that nobody has seen";
  }
  player.heros.clear();
}

TEST_F(ShopTest, APieceIsBoughtOnceAndCanBeTriedAgainAfterARefusal) {
  openShop(Json::array({piece(1, 1)}));
  EXPECT_EQ(tap("btn_shopBuy"), "CG_BUY_SHOP_ITEM") << "for the last silver";
  EXPECT_EQ(tap("btn_shopBuy"), "");
  Talk::say("GC_FAILED_MSG", {{"msg", "no"}});
  EXPECT_EQ(tap("btn_shopBuy"), "CG_BUY_SHOP_ITEM");
  // The server reports the piece as bought with state 1, and its buy button has to disappear.
  Json bought = piece(1, 1);
  bought["state"] = 1;
  Talk::say("GC_SHOPITEM_UPDATE", {{"shopItem", bought}});
  EXPECT_FALSE(button("btn_shopBuy")->visible());
}

TEST_F(ShopTest, WhatLacksIsSaidAndNothingIsSent) {
  openShop(Json::array({piece(1, 1)}));
  // One silver too few brings the question that leads to more silver. With enough silver and no
  // place in the bag there is only a tip.
  player.silver = 99;
  EXPECT_EQ(tap("btn_shopBuy"), "");
  ASSERT_TRUE(tips->question);
  EXPECT_EQ(tips->question->text, text("dialog.dialogSilverGoto"));
  player.silver = 100;
  ItemModelLocator::instance().bagSize = 0;
  tips->take();
  EXPECT_EQ(tap("btn_shopBuy"), "");
  EXPECT_EQ(tips->take(), text("dialog.dialogBagFull") + " ");
}

TEST_F(ShopTest, ASoldThingIsBoughtBackWhereThePlayerSawIt) {
  const auto sold = [](const char* id, int index) {
    return Json{{"bagId", 3}, {"index", index}, {"uuid", id},
                {"name", id}, {"price", 100},   {"expire", 90}};
  };
  openWith(1303, "CG_REQ_BAGINFO", [&] {
    Talk::say("GC_BAG_UPDATE", {{"bagId", 1}, {"capacity", 5}});
    // The second gives the window time to open wrongly on the news of bag 1; only bag 3 is the one
    // it waits for.
    Loop::step(1s);
    EXPECT_FALSE(WindowManager::isOpen(1303)) << "that was another bag";
    Talk::say("GC_BAG_UPDATE", {{"bagId", 3}, {"capacity", 20}, {"items", {sold("sword", 4)}}});
  });
  ASSERT_TRUE(appears("sword"));
  EXPECT_TRUE(read("1/20"));
  talk->asked();
  const std::string words = text("EquipmentWindow.btnLabelReperchase");
  tapOn(*read(words));
  EXPECT_EQ(talk->asked(), "CG_BUY_BACK_ITEM");
  // The sword is the only thing listed, yet its place in the bag is 4, and that is what must be
  // sent.
  EXPECT_EQ(talk->fields("CG_BUY_BACK_ITEM")["itemIndex"], 4);
  tapOn(*read(words));
  EXPECT_EQ(talk->asked(), "") << "something else may lie there by now";
  // The bow takes the same place 4. Until this news comes the button must stay silent, or the
  // player could buy something he has not seen.
  Talk::say("GC_ITEM_UPDATE", {{"item", sold("bow", 4)}});
  ASSERT_TRUE(appears("bow"));
  EXPECT_FALSE(read("sword"));
  // With the place empty, the count falls to 0/20 and the label of the remaining time must go as
  // well.
  Talk::say("GC_REMOVE_ITEM", {{"bagId", 3}, {"index", 4}});
  ASSERT_TRUE(appears("0/20"));
  EXPECT_FALSE(read(text("EquipmentWindow.reperchaseOuttime") + ":"));
}
