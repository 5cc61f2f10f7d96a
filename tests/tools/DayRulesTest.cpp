// What a new day does to who is playing: his open windows tell it, and nobody pays for what is
// free.
#include <gtest/gtest.h>

#include "game/constant/CapitalType.h"
#include "game/constant/ConsumeType.h"
#include "game/constant/GameFuncType.h"
#include "server/rules/Days.h"
#include "support/ServerPlayer.h"

namespace {

struct DayRulesTest : testing::Test {
  void SetUp() override { player.comeBack(); }

  // As by a link, so that the rules hear of it.
  void look(const std::string& request, const Json& asked = Json::object()) {
    EXPECT_EQ(player.ask(request, asked), "") << request;
    player.visitor.report(request, asked);
  }
  void beginDay() {
    player.heard.clear();
    player.pass(std::chrono::seconds(player.realm.clock.secondsToMidnight()) + 1s);
  }
  int price(int kind, const Json& of = Json::array()) {
    return PaidActions::find(kind)->price(player.visitor, of).amount;
  }
  std::string buy(int kind, const Json& of = Json::array()) {
    return player.ask("CG_CONFIRM_CONSUME", {{"consumeType", kind}, {"consumeParameters", of}});
  }

  ServerPlayer player;
};

}  // namespace

TEST_F(DayRulesTest, MidnightAnswersAgainWhatWasAskedOfADaysCounters) {
  Json& role = player.visitor.role();
  for (const char* request : {"CG_ARENA", "CG_EXPEDITION_PANEL", "CG_TOWER"}) look(request);
  role["arena"].update({{"free", 0}, {"forSale", 3}});
  role["expedition"].update({{"fights", 0}, {"resets", 2}});
  role["tower"].update({{"power", 0}, {"bought", 2}});
  beginDay();
  EXPECT_EQ(player.told("GC_ARENA_PANEL")["freeChallenge"], 1);
  EXPECT_GT(player.told("GC_EXPEDITION_CHALLGE_INFO_PANEL")["remainChallengeCount"], 0);
  EXPECT_GT(player.told("GC_EXPEDITION_MAP_PANEL")["remainFreeResetCount"], 0);
  EXPECT_EQ(player.told("GC_TOWER_BARRIER")["power"], player.told("GC_TOWER_BARRIER")["powerMax"]);
  EXPECT_TRUE(player.told("GC_COMMERCE_PANEL").is_null()) << "he has never looked at it";
}

TEST_F(DayRulesTest, EachRequestThatADayAnswersAnewIsKnown) {
  for (const std::string& request : DailyAnswers::all()) {
    const BookMessage* message = nullptr;
    for (int id = 0; id < 20000 && !message; ++id) {
      const BookMessage* each = player.realm.book.message(id);
      if (each && each->name == request) message = each;
    }
    EXPECT_TRUE(message) << request;
  }
}

TEST_F(DayRulesTest, NobodyPaysWhileAFreeOneIsLeft) {
  constexpr int SILVER_OFFERING = 1;
  Json& role = player.visitor.role();
  player.visitor.setNumbers({{ROLEBASE_GOLDOFGIFT, 1000}, {ROLEBASE_GOLDOFCHARGE, 0}});
  role["expedition"]["resets"] = 99;
  role["freeOfferings"] = 0;
  role["reading"].update({{"star", 2}, {"changes", 0}});
  role["freeLegions"] = 0;
  const std::vector<std::pair<int, Json>> all{{ConsumeType::EXPEDITION_RESET, Json::array()},
                                              {ConsumeType::SACRIFICE, {SILVER_OFFERING, 0}},
                                              {ConsumeType::MONEY_GAIGUA, Json::array()}};
  for (const auto& [kind, of] : all) EXPECT_GT(price(kind, of), 0) << kind;
  beginDay();
  for (const auto& [kind, of] : all) {
    EXPECT_EQ(price(kind, of), 0) << kind;
    EXPECT_EQ(buy(kind, of), "") << kind;
  }
  // The question about a fight that is for sale may still be open.
  for (const int kind :
       {ConsumeType::ARENA_COUNT, ConsumeType::EXPEDITION_CHALLEGE, ConsumeType::PA_TA_BUY_STREING})
    EXPECT_NE(buy(kind), "") << kind;
  EXPECT_EQ(player.visitor.gold(), 1000);
}

TEST_F(DayRulesTest, CouponsOfTheTreasureHuntOutliveTheirDay) {
  player.visitor.role()["treasure"] = {
      {"free", 0}, {"today", 10}, {"claimed", 5}, {"prize", nullptr}};
  const int before = player.visitor.number(ROLEBASE_COUPON);
  for (int day = 0; day < 2; ++day) {
    beginDay();
    EXPECT_EQ(player.visitor.number(ROLEBASE_COUPON), before + 10);
  }
}

TEST_F(DayRulesTest, FreeOfferingsThatWereWonCountAmongAll) {
  player.visitor.report("offerings won", {{"count", 4}});
  look("CG_REQUEST_SACRIFICE_LIST");
  const auto counts = [&] {
    const Json list = player.told("GC_SACRIFICE_LIST");
    return std::pair<int, int>(list["leftFreeTimes"], list["totalFreeTimes"]);
  };
  EXPECT_EQ(counts(), std::pair(19, 19));
  beginDay();
  EXPECT_EQ(counts(), std::pair(15, 15));
}

TEST_F(DayRulesTest, TheKingsGiftsWaitForTheFirstThingThatOneDoesOnADay) {
  const auto gifts = [&] {
    look("CG_REQUEST_KING_REWARDS");
    return player.told("GC_KING_REWARDS")["rewards"].size();
  };
  const std::size_t all = gifts();
  EXPECT_GT(all, 0u);
  player.pass(10h);
  EXPECT_EQ(gifts(), 0u) << "too late";
  beginDay();
  for (const char* request : {"CG_PING", "CG_START_MOVE"})  // the window was left open
    player.visitor.report(request);
  player.pass(10h);
  EXPECT_EQ(player.ask("CG_GET_KING_REWARD", {{"rewardID", "b"}}), "") << "as it stands there";
  EXPECT_EQ(gifts(), all - 1);
}

TEST_F(DayRulesTest, WhoComesOnceADaySeesThatEventsHaveBegun) {
  player.visitor.role()["functions"].push_back(GameFuncType::GAME_ACTIVITY);
  for (int day = 0; day < 3; ++day) {
    player.leave();
    player.pass(24h);
    player.visitor.told = Json::object();  // by a new link
    player.heard.clear();
    player.comeBack();
    const bool isTold = std::ranges::any_of(player.heard, [](const auto& heard) {
      return heard.first == "GC_CONDITION_CHAR_FUNC_STATES" &&
             heard.second["funcs"][0]["funcId"] == GameFuncType::GAME_ACTIVITY;
    });
    EXPECT_TRUE(isTold) << day;
  }
}

TEST_F(DayRulesTest, NoticesOpenByThemselvesOnceUntilTheirTextChanges) {
  const auto opens = [&] {
    look("CG_POP_MESSAGE");
    return player.visitor.role()["popsNotices"];
  };
  EXPECT_EQ(opens(), 1);
  EXPECT_EQ(opens(), 0);
  player.visitor.role()["noticesMet"] = 7;  // another text
  EXPECT_EQ(opens(), 1);
}
