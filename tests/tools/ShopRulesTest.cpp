// The shops as the server keeps account of them.
#include <gtest/gtest.h>

#include "game/constant/ConsumeType.h"
#include "game/constant/GameFuncType.h"
#include "game/constant/WindowType.h"
#include "server/rules/Items.h"
#include "support/ServerPlayer.h"

namespace {

struct ShopRulesTest : testing::Test {
  int number(int property) { return player.visitor.number(property); }
  const Json& heard(const std::string& message) {
    for (auto news = player.heard.rbegin(); news != player.heard.rend(); ++news) {
      if (news->first == message) return news->second;
    }
    static const Json none;
    return none;
  }
  std::string confirm(int type, const Json& parameters = Json::array()) {
    return player.ask("CG_CONFIRM_CONSUME",
                      {{"consumeType", type}, {"consumeParameters", parameters}});
  }
  std::size_t soldThings() {
    player.ask("CG_REQ_BAGINFO", {{"bagId", 3}, {"wearerId", "0"}});
    return heard("GC_BAG_UPDATE")["items"].size();
  }
  ServerPlayer player;
};

TEST_F(ShopRulesTest, EachPieceIsSoldOnceAndOtherGoodsMakeTheShopRest) {
  player.ask("CG_SHOP_UPDATE", {});
  const Json piece = heard("GC_SHOP_UPDATE")["shopItems"][0];
  const int silver = number(ROLEBASE_SILVER);
  EXPECT_EQ(player.ask("CG_BUY_SHOP_ITEM", {{"shopId", piece["shopId"]}}), "");
  EXPECT_EQ(number(ROLEBASE_SILVER), silver - piece["price"].get<int>());
  EXPECT_EQ(heard("GC_SHOPITEM_UPDATE")["shopItem"]["state"], 1);
  EXPECT_GT(heard("GC_SHOP_UPDATE")["shopExp"], 0) << "told at once";
  EXPECT_NE(player.ask("CG_BUY_SHOP_ITEM", {{"shopId", piece["shopId"]}}), "");
  for (int i = 0; i < 3; ++i) EXPECT_EQ(player.ask("CG_REFRESH_SHOP", {}), "");
  EXPECT_NE(player.ask("CG_REFRESH_SHOP", {}), "");
  player.pass(1s);
  EXPECT_EQ(player.ask("CG_REFRESH_SHOP", {}), "");
  EXPECT_EQ(confirm(ConsumeType::SHOP_REFRESH_CD), "");
  EXPECT_EQ(heard("GC_UPDATE_CD")["curCd"], 0);
}

TEST_F(ShopRulesTest, PurchasesAtTheBazaarComeBackWhileThePlayerIsAway) {
  player.visitor.setNumbers({{ROLEBASE_SILVER, 50000}});
  player.ask("CG_REQUEST_BAZAAR_LIST", {});
  const Json ware = heard("GC_BAZAAR_LIST")["items"][0];
  const auto buy = [&] { return player.ask("CG_BUY_BAZAAR_ITEM", {{"itemID", ware["itemID"]}}); };
  for (int i = 0; i < 10; ++i) EXPECT_EQ(buy(), "");
  EXPECT_EQ(heard("GC_BUY_BAZAAR_ITEM_RESULT")["boughtAmount"], ware["materialAmount"]);
  EXPECT_NE(buy(), "");
  player.leave();
  player.pass(11min);
  player.comeBack();
  player.ask("CG_REQUEST_BAZAAR_LIST", {});
  EXPECT_EQ(heard("GC_BAZAAR_LIST")["leftBuyTimes"], 2);
}

TEST_F(ShopRulesTest, SoldThingsRunOutAndReturnIntoAFullBagToo) {
  EXPECT_EQ(player.ask("CG_SELL_ITEM", {{"bagId", 1}, {"index", 0}}), "");
  player.pass(270s);
  EXPECT_EQ(player.ask("CG_SELL_ITEM", {{"bagId", 1}, {"index", 1}}), "");
  EXPECT_EQ(soldThings(), 2u);
  player.visitor.setNumbers({{ROLEBASE_BAG_SIZE, 1}});
  player.pass(31s);
  EXPECT_EQ(soldThings(), 1u);
  EXPECT_EQ(player.ask("CG_BUY_BACK_ITEM", {{"bagId", 3}, {"itemIndex", 1}}), "");
  EXPECT_EQ(player.ask("CG_SELL_ITEM", {{"bagId", 1}, {"index", 0}}), "");
  player.pass(299s);
  EXPECT_EQ(soldThings(), 1u);
  player.pass(1s);
  EXPECT_EQ(soldThings(), 0u);
}

TEST_F(ShopRulesTest, NothingIsSoldTwiceOrOutOfAWeapon) {
  EXPECT_EQ(player.ask("CG_SELL_ITEM", {{"bagId", 1}, {"index", 0}}), "");
  EXPECT_NE(player.ask("CG_SELL_ITEM", {{"bagId", 3}, {"index", 0}}), "");
  constexpr int GEM = 6101, GEMS = 4;
  const int gems = countGoods(player.visitor, GEM);
  const auto gem = [&]() -> Json& { return *itemAt(player.visitor, GEMS, 0); };
  const Json sale{{"bagId", GEMS}, {"index", 0}};
  gem()["extraInfo"]["isWeared"] = true;
  EXPECT_NE(player.ask("CG_SELL_ITEM", sale), "");
  gem()["extraInfo"].erase("isWeared");
  EXPECT_EQ(player.ask("CG_SELL_ITEM", sale), "");
  EXPECT_EQ(player.ask("CG_BUY_BACK_ITEM", {{"bagId", 3}, {"itemIndex", 1}}), "");
  EXPECT_EQ(countGoods(player.visitor, GEM), gems) << "among the gems again";
}

TEST_F(ShopRulesTest, AStackIsToldPaidAndBoughtBackForAllThatLiesInIt) {
  constexpr int BLUEPRINT = 5106, PRICE = 600;
  const auto silver = [&] { return player.visitor.number(ROLEBASE_SILVER); };
  const int before = silver();
  gainGoods(player.visitor, BLUEPRINT, 2);
  gainGoods(player.visitor, BLUEPRINT, 2);
  EXPECT_TRUE(payGoods(player.visitor, BLUEPRINT, 1));
  const Json stack = player.told("GC_ITEM_UPDATE")["item"];
  EXPECT_EQ(stack["price"], 3 * PRICE);
  EXPECT_EQ(player.ask("CG_SELL_ITEM", stack), "");
  EXPECT_EQ(silver(), before + 3 * PRICE);
  const Json sold = player.told("GC_ITEM_UPDATE")["item"];
  EXPECT_EQ(sold["price"], 3 * PRICE);
  EXPECT_EQ(player.ask("CG_BUY_BACK_ITEM", {{"bagId", 3}, {"itemIndex", sold["index"]}}), "");
  EXPECT_EQ(silver(), before);
}

TEST_F(ShopRulesTest, CouponsBuyOnceForGoodOrByTens) {
  player.visitor.setNumbers({{ROLEBASE_COUPON, 100}});
  const auto exchange = [&](const char* request, int type, int id) {
    return player.ask(request, {{"productType", type}, {"productId", id}});
  };
  EXPECT_EQ(exchange("CG_COUPON_EXCHANGE", 2, 1606), "");
  EXPECT_EQ(heard("GC_COUPON_EXCHANGE")["extraInfo"],
            Json({{"isShow", false}, {"templateId", 1606}}).dump());
  EXPECT_NE(exchange("CG_COUPON_EXCHANGE", 2, 1606), "");
  EXPECT_EQ(exchange("CG_COUPON_EXCHANGE_BAT", 1, 11), "");
  EXPECT_EQ(number(ROLEBASE_COUPON), 40);
  EXPECT_NE(exchange("CG_COUPON_EXCHANGE", 2, 5201), "") << "the first comes with the camp";
  player.visitor.role()["camp"]["level"] = 1;
  EXPECT_EQ(exchange("CG_COUPON_EXCHANGE", 2, 5201), "");
  player.visitor.role()["camp"]["level"] = 5;
  EXPECT_NE(exchange("CG_COUPON_EXCHANGE", 2, 5201), "") << "nothing is left to raise";
  player.visitor.role()["camp"]["level"] = 1;
  EXPECT_NE(exchange("CG_COUPON_EXCHANGE_BAT", 2, 5201), "");
  EXPECT_NE(exchange("CG_COUPON_EXCHANGE", 1, 8), "") << "the level is too low";
}

TEST_F(ShopRulesTest, ABlueprintThatComesWithAPlaceComesOnceAndIsForSaleOnceItIsGone) {
  constexpr std::pair<int, int> CASES[] = {{5201, GameFuncType::OPEN_SLAVE},
                                           {5204, WindowType::WINDOW_ADORN}};
  for (const auto& [blueprint, way] : CASES) {
    player.visitor.setNumbers({{ROLEBASE_COUPON, 100}});
    player.visitor.role()["functions"].push_back(way);
    player.comeBack();
    const auto exchange = [&, id = blueprint] {
      return player.ask("CG_COUPON_EXCHANGE", {{"productType", 2}, {"productId", id}});
    };
    EXPECT_EQ(countGoods(player.visitor, blueprint), 1);
    EXPECT_NE(exchange(), "") << "he has one";
    payGoods(player.visitor, blueprint);
    player.comeBack();
    EXPECT_EQ(countGoods(player.visitor, blueprint), 0);
    EXPECT_EQ(exchange(), "");
  }
}

TEST_F(ShopRulesTest, TheMerchantSellsEachArticleOnceForItsOwnCurrency) {
  player.ask("CG_REQUEST_HUOLANG_SHOP", {});
  const Json article = heard("GC_HUOLANG_SHOP_ITEMS")["items"][1];
  ASSERT_EQ(article["currency"], 3);
  const int silver = number(ROLEBASE_SILVER), gold = number(ROLEBASE_GOLDOFGIFT);
  EXPECT_EQ(confirm(ConsumeType::HUOLANG_BUY_ITEM, {2}), "");
  EXPECT_EQ(number(ROLEBASE_SILVER), silver - article["price"].get<int>());
  EXPECT_EQ(number(ROLEBASE_GOLDOFGIFT), gold);
  EXPECT_NE(confirm(ConsumeType::HUOLANG_BUY_ITEM, {2}), "");
  EXPECT_NE(confirm(ConsumeType::HUOLANG_BUY_ITEM, {7}), "");
  EXPECT_EQ(number(ROLEBASE_SILVER), silver - article["price"].get<int>());
  player.pass(4h);
  EXPECT_EQ(heard("GC_HUOLANG_SHOP_ITEMS")["items"][1]["soldOut"], 0) << "told unasked";
}

}  // namespace
