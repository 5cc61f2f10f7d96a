/*
 * Checks the server's rules for payments and their bonuses, using one simulated player and the
 * realm behind him. Money comes in through web pages, called by page() and fill(), and turns into
 * gold through the player's messages. The tests compare his numbers before and after, and read the
 * server's answers with told(). An empty result of ask() stands for success, and any other for a
 * refusal. Time moves only by pass(), so runs of several days can be played through at once.
 */
#include <openssl/evp.h>

#include "game/constant/GameFuncType.h"
#include "support/ServerPlayer.h"

namespace {

struct RechargeRulesTest : testing::Test {
  // The path must be a known page, as the result of find() is called without a check.
  std::string page(const std::string& path, const Json& query) {
    return (*Pages::find(path))(player.realm, query);
  }
  void fill(int money) {
    page("/wallet", {{"account", "Liu Bei"}, {"platform", "1"}, {"fill", std::to_string(money)}});
  }
  std::string exchange(int offer) {
    return player.ask("CG_CHARGE_EXCHANGE", {{"chargeID", offer}, {"platformID", 1}});
  }
  Json told(const std::string& message) {
    Json fields;
    // Goes through everything heard and keeps the last match, so the newest answer wins. A message
    // that never came gives a null Json.
    for (const auto& [name, body] : player.heard) {
      if (name == message) fields = body;
    }
    return fields;
  }
  int number(int property) { return player.visitor.number(property); }
  void open(int function) { player.visitor.role()["functions"].push_back(function); }

  ServerPlayer player;
};

}  // namespace

TEST_F(RechargeRulesTest, PlayMoneyBecomesGoldAndTheFirstTimeTwiceAsMuch) {
  const int before = number(ROLEBASE_GOLDOFCHARGE);
  EXPECT_NE(exchange(1), "") << "nothing is there yet";
  fill(12);
  EXPECT_EQ(exchange(1), "");
  // The first purchase pays 60 gold twice, but only 60 points count towards the VIP level.
  EXPECT_EQ(number(ROLEBASE_GOLDOFCHARGE), before + 120);
  EXPECT_EQ(number(ROLEBASE_TOTAL_CHARGE_POINT), 60);
  EXPECT_EQ(number(ROLEBASE_VIP_LEVEL), 1);
  EXPECT_EQ(number(ROLEBASE_VIP_UP_POINT), 300);
  EXPECT_EQ(exchange(1), "");
  EXPECT_EQ(number(ROLEBASE_GOLDOFCHARGE), before + 180);
  // The 12 filled in paid for two exchanges at 6 each, so nothing is left for a third.
  EXPECT_NE(exchange(1), "");
  EXPECT_NE(exchange(0), "");
  EXPECT_EQ(number(ROLEBASE_GOLDOFCHARGE), before + 180);
}

TEST_F(RechargeRulesTest, AReceiptIsPaidOnceHoweverOftenItComes) {
  const int before = number(ROLEBASE_GOLDOFCHARGE);
  page("/store/pay", {{"of", "gold60"}});
  const Json& purchase = player.realm.state["storePurchases"].front();
  ASSERT_EQ(purchase["product"], "gold60");
  const auto check = [&](const std::string& receipt) {
    player.ask("CG_IOS_CHARGE_CHECK", {{"chargeData", receipt}});
    return told("GC_IOS_CHARGE_CHECK")["pass"];
  };
  // Base64 turns each 3 bytes into 4 characters, so 64 hold a receipt of up to 48 bytes.
  // EVP_EncodeBlock returns the length without its closing zero, and resize cuts the string to
  // that.
  std::string receipt(64, '\0');
  const std::string plain = purchase["receipt"];
  receipt.resize(static_cast<std::size_t>(EVP_EncodeBlock(
      reinterpret_cast<unsigned char*>(receipt.data()),
      reinterpret_cast<const unsigned char*>(plain.data()), static_cast<int>(plain.size()))));
  EXPECT_EQ(check("forged"), 0);
  EXPECT_EQ(number(ROLEBASE_GOLDOFCHARGE), before);
  EXPECT_EQ(check(receipt), 1);
  // The same receipt passes again, so a client that missed the answer can finish, but the gold
  // below rises only once.
  EXPECT_EQ(check(receipt), 1);
  EXPECT_EQ(number(ROLEBASE_GOLDOFCHARGE), before + 120);
}

TEST_F(RechargeRulesTest, ACardIsPaidOnItsPageAndCollectedOnce) {
  const int before = number(ROLEBASE_GOLDOFCHARGE);
  player.ask("CG_REQUEST_TW_MYCARD_CHARGE_INFO", {});
  const Json order = told("GC_TW_MYCARD_CHARGE_INFO")["orderID"];
  player.ask("CG_REFRESH_MYCARD_BALLANCE_INFO", {});
  EXPECT_EQ(number(ROLEBASE_GOLDOFCHARGE), before) << "closed without paying";
  // Asking for the balance closed the unpaid order, so a payment that comes afterwards is not
  // accepted.
  EXPECT_EQ(page("/card-payment", {{"order", order}, {"card", "1"}}), "{}") << "over";
  player.ask("CG_REQUEST_TW_MYCARD_CHARGE_INFO", {});
  const Json next = told("GC_TW_MYCARD_CHARGE_INFO")["orderID"];
  page("/card-payment", {{"order", next}, {"card", "1"}});
  // A second card on a paid order must change nothing: the gold below is one purchase of 60,
  // doubled as the first.
  page("/card-payment", {{"order", next}, {"card", "6"}});
  player.ask("CG_REFRESH_MYCARD_BALLANCE_INFO", {});
  player.ask("CG_REFRESH_MYCARD_BALLANCE_INFO", {});
  EXPECT_EQ(number(ROLEBASE_GOLDOFCHARGE), before + 120);
  player.ask("CG_REQUEST_TW_MYCARD_CHARGE_INFO", {});
  page("/card-payment", {{"order", told("GC_TW_MYCARD_CHARGE_INFO")["orderID"]}, {"card", "1"}});
  // Coming back collects the paid order without a balance request, and the second return must not
  // pay it again. The first purchase is used up, so it adds just 60.
  player.comeBack();
  player.comeBack();
  EXPECT_EQ(number(ROLEBASE_GOLDOFCHARGE), before + 180)
      << "the link was lost while the page was open";
}

// Money waits in three places when the account is bound: 6 in the wallet, a paid card not yet
// collected, and an order paid after the player left. All of it has to reach the new account.
TEST_F(RechargeRulesTest, WhatWasPaidForIsNotLostWithTheQuickAccount) {
  fill(6);
  player.ask("CG_REQUEST_TW_MYCARD_CHARGE_INFO", {});
  page("/card-payment", {{"order", told("GC_TW_MYCARD_CHARGE_INFO")["orderID"]}, {"card", "1"}});
  player.ask("CG_REQUEST_ORDER_ID", {{"platformID", 20}, {"token", "0"}, {"chargeKindsID", 0}});
  player.leave();
  page("/order-paid", {{"order", told("GC_ORDER_ID")["orderID"]}});
  player.realm.accounts.add("liubei", "peach-garden");
  player.ask("CG_QUICKER_BIND", {{"quickAccount", "Liu Bei"},
                                 {"quickPassword", "peach-garden"},
                                 {"account", "liubei"},
                                 {"password", "peach-garden"}});
  ASSERT_EQ(player.visitor.account, "Liu Bei") << "he has left";
  fill(24);  // on the page that was open before
  player.visitor.account = "liubei";
  player.comeBack();
  // The card and the order bring 60 points each.
  EXPECT_EQ(number(ROLEBASE_TOTAL_CHARGE_POINT), 120);
  // Offer 2 adds 300 points. At 6 for 60 points that costs 30, which is just the 6 from before the
  // binding and the 24 filled in after it.
  EXPECT_EQ(exchange(2), "");
  EXPECT_EQ(number(ROLEBASE_TOTAL_CHARGE_POINT), 420);
}

TEST_F(RechargeRulesTest, AMissedDayCostsTheGrandPrize) {
  const auto states = [&] {
    player.ask("CG_OPEN_CR_BONUS_PANEL", {});
    return told("GC_CR_BONUS_INFOS")["state"];
  };
  // Moves to noon of the next day, so that each later step of 24h lands in the middle of a day and
  // not at its edge.
  player.pass(std::chrono::seconds(player.realm.clock.secondsToMidnight()) + 12h);
  player.comeBack();
  fill(600);
  exchange(1);
  player.pass(24h);  // before its tab is there
  open(7803);
  exchange(1);
  // The first seven states are the days and the eighth is the grand prize. The purchase made
  // before the function was open does not count as a day of the run.
  EXPECT_EQ(states(), Json({1, 0, 0, 0, 0, 0, 0, 0}));
  EXPECT_EQ(player.ask("CG_RECEIVE_CR_BONUS", {{"dayIndex", 1}}), "");
  EXPECT_NE(player.ask("CG_RECEIVE_CR_BONUS", {{"dayIndex", 1}}), "");
  EXPECT_NE(player.ask("CG_RECEIVE_CR_BONUS", {{"dayIndex", 0}}), "");
  player.pass(48h);
  // Day 1 is claimed, day 2 passed without a purchase, and day 3 can still be won. One missed day
  // already costs the grand prize.
  EXPECT_EQ(states(), Json({2, 3, 0, 0, 0, 0, 0, 3}));
  player.pass(5 * 24h);
  EXPECT_GT(told("GC_CR_BONUS_INFOS")["dayIndex"], 0);
  EXPECT_EQ(states()[6], 3);
  const int left = told("GC_CR_BONUS_INFOS")["leftTime"];
  EXPECT_GT(left, 0) << "time to claim what was reached";
  // One second past the time to claim, the states start over and day 1 is open again.
  player.pass(std::chrono::seconds(left + 1));
  EXPECT_EQ(states()[0], 0) << "the next run";
}

TEST_F(RechargeRulesTest, NoRunBeginsBeforeItsPlayerKnowsOfIt) {
  player.comeBack();
  for (const int function : {7803, GameFuncType::TIP_SLAVE}) open(function);
  player.visitor.role()["camp"]["level"] = 1;
  // Three days go by before the panel is first opened, yet the run must then stand at day 1.
  player.pass(72h);
  player.ask("CG_OPEN_CR_BONUS_PANEL", {});
  EXPECT_EQ(told("GC_CR_BONUS_INFOS")["dayIndex"], 1);
}

TEST_F(RechargeRulesTest, EveryDayOfARunWinsTheGrandPrize) {
  player.comeBack();
  open(7803);
  fill(600);
  // Buys once on each of the seven days, 42 of the 600 in all; the prize is then claimed as day 8.
  for (int day = 1; day <= 7; ++day) {
    exchange(1);
    player.pass(24h);
  }
  EXPECT_EQ(player.ask("CG_RECEIVE_CR_BONUS", {{"dayIndex", 8}}), "");
}

TEST_F(RechargeRulesTest, TheFirstGiftIsClaimedOnce) {
  open(59);
  EXPECT_NE(player.ask("CG_FIRST_CHARGE_PRIZE", {}), "");
  fill(6);
  exchange(1);
  EXPECT_EQ(player.ask("CG_FIRST_CHARGE_PRIZE", {}), "");
  EXPECT_EQ(told("GC_FIRST_CHARGE_PANEL")["state"], 3);
  // Claiming also has to switch off the button of function 59, which is told in a message of its
  // own.
  const Json button = told("GC_CONDITION_CHAR_FUNC_STATES")["funcs"][0];
  EXPECT_EQ(button["funcId"], 59);
  EXPECT_EQ(button["state"], 0);
  EXPECT_NE(player.ask("CG_FIRST_CHARGE_PRIZE", {}), "");
}

TEST_F(RechargeRulesTest, AServerThatStartsAnewLosesNoPayment) {
  const int before = number(ROLEBASE_GOLDOFCHARGE);
  const auto startAnew = [&] {
    player.leave();
    // Sends the kept state through text and back, as a real restart would, so whatever kept()
    // leaves out is lost here.
    player.realm.restore(Json::parse(player.realm.kept().dump()));
  };
  fill(12);
  player.ask("CG_REQUEST_TW_MYCARD_CHARGE_INFO", {});
  const Json order = told("GC_TW_MYCARD_CHARGE_INFO")["orderID"];
  startAnew();
  // The order was opened before the restart and must still be payable after it.
  page("/card-payment", {{"order", order}, {"card", "1"}});
  startAnew();
  player.comeBack();
  EXPECT_EQ(number(ROLEBASE_GOLDOFCHARGE), before + 120) << "the card, doubled as a first purchase";
  EXPECT_EQ(exchange(1), "");
  startAnew();
  player.comeBack();
  // Just 60 more, as the server has to remember across the restarts that the first purchase was
  // made.
  EXPECT_EQ(number(ROLEBASE_GOLDOFCHARGE), before + 180);
  player.ask("CG_GET_ACCOUNT_BALANCE", {{"platformID", 1}});
  // Of the 12 filled in, one exchange took 6, and the rest survived both later restarts.
  EXPECT_EQ(told("GC_ACCOUNT_BALANCE")["balance"], 6);
}
