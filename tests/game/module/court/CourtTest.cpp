#include "framework/bus/NResponder.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/WindowType.h"
#include "platform/text/Keyboard.h"
#include "support/CityTest.h"

namespace {

using Json = Talk::Json;

struct CourtTest : CityTest {
  void SetUp() override {
    CityTest::SetUp();
    for (const int tab : {WindowType::WINDOW_COUNTRY_PRIZE, WindowType::WINDOW_COUNTRY_NOTICE}) {
      WindowManager::setWindowOpen(tab, true);
    }
  }
  static Json proposal(int id, const char* name, int gold = 0) {
    return {{"eventId", id}, {"name", name}, {"bonusType", 3}, {"amount", 100}, {"gold", gold}};
  }
  static void tellAffair(const Json& proposals) {
    Talk::say("GC_UPDATE_EVENT_INFO", {{"politicsAmount", 2}, {"events", proposals}});
    settle();
  }
  static void tap(const char* words) {
    const auto found = read(words);
    ASSERT_TRUE(found) << words;
    tapOn(*found);
    settle();
  }
};

}  // namespace

TEST_F(CourtTest, ATapOnAProposalAdoptsItOnceAndOnlyWhileItIsThere) {
  ASSERT_TRUE(open(WindowType::WINDOW_GOVER));
  tellAffair({proposal(1, "Peace"), proposal(2, "War", 20)});
  talk->asked();
  tap("Peace");
  tap("Peace");
  EXPECT_EQ(talk->asked(), "CG_ADOPT_EVENT");
  Talk::say("GC_ADOPT_EVENT", {{"bonuses", Json::array()}});
  EXPECT_EQ(talk->asked(), "CG_REQUEST_EVENT_INFO");
  tellAffair({proposal(4, "Grain"), proposal(2, "War", 20)});
  tap("Grain");
  EXPECT_EQ(talk->asked(), "") << "a quick second tap adopts nothing unread";
  tap("War");
  EXPECT_EQ(talk->asked(), "CG_REQUEST_CONSUME") << "it costs gold";
  tellAffair(Json::array({proposal(3, "Trade")}));
  EXPECT_FALSE(read("War"));
  NResponder::dispatch(ApplicationCMD::ROLE_END);
  EXPECT_FALSE(read("Trade"));
}

TEST_F(CourtTest, OnlyWhoMayWritesTheCountrysNotice) {
  ASSERT_TRUE(open(WindowType::WINDOW_COUNTRY_NOTICE));
  const auto tell = [](int canSend) {
    Talk::say("GC_COUNTRY_ANNOUNCEMENT", {{"contents", "To arms"}, {"canSend", canSend}});
  };
  tell(0);
  EXPECT_TRUE(read("To arms"));
  press("CountryNotice.btnBeginEdit");
  EXPECT_FALSE(read(text("CountryNotice.btnPublish")));
  tell(1);
  press("CountryNotice.btnBeginEdit");
  EXPECT_TRUE(Keyboard::focus()) << "he sees where he writes";
  talk->asked();
  press("CountryNotice.btnPublish");
  EXPECT_EQ(talk->asked(), "CG_MODIFY_COUNTRY_ANNOUNCEMENT") << "an empty one ends it";
  EXPECT_TRUE(read("To arms")) << "until the server has told";
  NResponder::dispatch(ApplicationCMD::ROLE_END);
  EXPECT_FALSE(read("To arms"));
}

TEST_F(CourtTest, TheKingsGiftsGoOneByOne) {
  ASSERT_TRUE(open(WindowType::WINDOW_COUNTRY_PRIZE));
  EXPECT_FALSE(read(text("CountryPrize.lblNoPrize"))) << "nobody knows yet";
  Talk::say("GC_KING_REWARDS",
            {{"rewards",
              {{{"rewardID", "a"}, {"rewardName", "Silk"}, {"leftTimeInSeconds", 65}},
               {{"rewardID", "b"}, {"rewardName", "Jade"}, {"leftTimeInSeconds", 5}}}}});
  ASSERT_TRUE(appears("Silk"));
  Loop::turn(6s);
  EXPECT_FALSE(read("00:00")) << "too late, but it may still be tried";
  Talk::say("GC_GET_KING_REWARD_RESULT", {{"rewardID", "a"}});
  settle();
  EXPECT_FALSE(read("Silk"));
  EXPECT_TRUE(read("Jade"));
  Talk::say("GC_GET_KING_REWARD_RESULT", {{"rewardID", "b"}});
  EXPECT_TRUE(read(text("CountryPrize.lblNoPrize")));
}
