#include <gtest/gtest.h>

#include "support/ServerPlayer.h"

namespace {

struct KitRulesTest : testing::Test {
  Json call(const std::string& path, const Json& with) {
    return Json::parse((*Pages::find("/kit/"))(realm, {{"path", path}, {"with", with.dump()}}));
  }
  std::string order() {
    player.ask("CG_REQUEST_ORDER_ID", {{"platformID", 20}, {"token", "0"}, {"chargeKindsID", 0}});
    return player.heard.back().second["orderID"];
  }
  int charged() { return player.visitor.number(ROLEBASE_TOTAL_CHARGE_POINT); }

  ServerPlayer player;
  Realm& realm = player.realm;
};

}  // namespace

TEST_F(KitRulesTest, AnOrderIsPaidOnceHoweverItsKitNamesIt) {
  const std::string first = order(), second = order(), third = order();
  EXPECT_EQ(charged(), 0);
  for (int time = 0; time < 2; ++time) {
    call("com.pelloq.xiaomi/pay", {"1", "2", "3", first, "x"});
    EXPECT_EQ(charged(), 60);
  }
  call("com.pelloq.ios.xy/pay", {"1|2|3|" + second + "||"});
  EXPECT_EQ(charged(), 120);
  player.visitor.isPlaying = false;  // he has left the game to pay
  call("cn.morvane.osny.ane/pay", Json::array({{"7", "1", "3", "30", "Liu Bei", third}}));
  EXPECT_EQ(charged(), 120);
  player.visitor.isPlaying = true;
  player.visitor.report("login");
  EXPECT_EQ(charged(), 180);
}

TEST_F(KitRulesTest, WhatAPhonesStoreHasSoldIsItsOwnersUntilItIsUsedUp) {
  const auto owned = [this] {
    return Json::parse(
        call("billing/loadPlayerInventory", Json::array())["news"][0][1].get<std::string>());
  };
  const std::string product = realm.script.table("recharge")["offers"][0][2];
  call("billing/purchaseItem", {product, order()});
  ASSERT_EQ(owned().size(), 1u);
  const Json purchase = owned()[0];
  Json asked{
      {"platformId", 18}, {"data", purchase["data"]}, {"extraInfo", R"({"sign": "forged"})"}};
  EXPECT_NE(player.ask("CG_PLATFORM_RECIEPT_VERIFY", asked), "");
  EXPECT_EQ(charged(), 0);
  asked["extraInfo"] = Json{{"sign", purchase["signature"]}}.dump();
  for (int time = 0; time < 2; ++time) {
    EXPECT_EQ(player.ask("CG_PLATFORM_RECIEPT_VERIFY", asked), "");
    EXPECT_EQ(charged(), 60);
  }
  call("billing/consumeItem", {product});
  EXPECT_TRUE(owned().empty());
  EXPECT_EQ(call("billing/consumeItem", {product})["news"][0][0], "consumeFailed");
  EXPECT_EQ((*Pages::find("/kit/"))(realm, Json::object()), "") << "no kit is named";
}
