/*
 * Opens the windows for aims and quests in a running city, feeds them server messages through
 * Talk, taps what a player would tap and checks which requests go out. Buttons are found by their
 * text, which is looked up in the language data and not written into the tests. The city has to be
 * entered before Talk is made, and Talk is gone before the city is left. Without the data that
 * enterCity() needs, the tests are skipped.
 */
#include <gtest/gtest.h>

#include "game/common/model/GameFuncModelLocator.h"
#include "game/common/model/UIModelLocator.h"
#include "support/City.h"

namespace {

using Json = Talk::Json;

struct RewardTest : testing::Test {
  void SetUp() override {
    if (!enterCity()) GTEST_SKIP() << "tools/edition has not run";
    talk = std::make_unique<Talk>();
    WindowManager::setWindowOpenList({2301, 2302, 5301, 5302});
  }
  void TearDown() override {
    PlayerModelLocator::instance().level = 0;
    // GoogleTest runs TearDown also after a skip in SetUp; talk is then empty and reset() does
    // nothing.
    talk.reset();
    leaveCity();
  }
  // Answers what it asked.
  static bool open(int window) {
    WindowManager::setCurrentWindow(window);
    // The window need not be open when setCurrentWindow() returns, so its state is waited for and
    // the result says whether it came.
    return until([=] { return WindowManager::isOpen(window); }, 5ms);
  }
  // The key is given without its attribute: "AimsLevel.btnAward" is looked up as
  // "AimsLevel.btnAward.@text".
  static std::string text(const char* key) {
    return LocaleManager::getString(std::string(key) + ".@text");
  }

  std::unique_ptr<Talk> talk;
};

}  // namespace

TEST_F(RewardTest, AnAimIsClaimedOnceItIsReached) {
  // With a progress of 3, aim 1 is just reached, aim 2 is one short, and aim 3 is reached but
  // carries getPrize 2. Only aim 1 may therefore offer its award, which is why no award text is
  // left once it is claimed.
  const Json aims{{{"id", 1}, {"target", 3}},
                  {{"id", 2}, {"target", 4}},
                  {{"id", 3}, {"target", 2}, {"getPrize", 2}}};
  // The list for window 5302 carries no progress of its own, so the level of the player supplies
  // it; for 5301 signTimes does.
  PlayerModelLocator::instance().level = 3;
  const struct {
    int window;
    const char *request, *claim, *update;
    Json list;
  } cases[] = {{5301,
                "CG_AIM_SIGN",
                "CG_AIM_SIGN_REWARD",
                "GC_AIM_SIGN_UPDATE",
                {{"signTimes", 3}, {"aims", aims}}},
               {5302, "CG_AIM_LEVEL", "CG_AIM_LEVEL_REWARD", "GC_AIM_LEVEL_UPDATE",
                Json::object({{"aims", aims}})}};
  const std::string award = text("AimsLevel.btnAward"), had = text("AimsLevel.btnHadAward");
  for (const auto& c : cases) {
    ASSERT_TRUE(open(c.window));
    EXPECT_EQ(talk->asked(), c.request);
    // Skips the two letters "CG", so "CG_AIM_SIGN" is answered by "GC_AIM_SIGN".
    Talk::say(std::string("GC") + (c.request + 2), c.list);
    ASSERT_TRUE(appears(award)) << c.request;
    tapOn(*read(award));
    EXPECT_EQ(talk->asked(), c.claim);
    EXPECT_EQ(talk->fields(c.claim)["aimId"], 1);
    EXPECT_TRUE(read(award)) << "until the server agrees";
    Talk::say(c.update, {{"aimId", 1}, {"getPrize", 1}});
    EXPECT_FALSE(read(award));
    EXPECT_TRUE(read(had));
    // The text of a claimed aim can still be tapped, but must not claim it a second time.
    tapOn(*read(had));
    EXPECT_EQ(talk->asked(), "");
  }
}

TEST_F(RewardTest, TheServerShowsTheAimsButtonAndLetsItShine) {
  auto& functions = GameFuncModelLocator::instance();
  // The icon flag alone decides whether the button shows. The extra text decides the shine: "" and
  // "[1]" hold no object and the button goes on shining from the case before, while "{}" is an
  // object without shine and puts it out.
  const struct {
    int icon;
    const char* extra;
    bool shows, shines;
  } cases[] = {{1, R"({"shine":1})", true, true},
               {0, "", false, true},
               {1, "", true, true},
               {1, "[1]", true, true},
               {1, "{}", true, false},
               {0, R"({"shine":1})", false, true}};
  for (const auto& c : cases) {
    Talk::say("GC_AIM", {{"showAimIcon", c.icon}, {"extraInfo", c.extra}});
    EXPECT_EQ(UIModelLocator::getUI("btn_aims_2")->isOnStage(), c.shows) << c.icon << c.extra;
    EXPECT_EQ(functions.menu(&GameFuncModelLocator::openAims).shine, c.shines) << c.icon << c.extra;
  }
  functions.setOpenlist({});
}

TEST_F(RewardTest, ADailyQuestIsTakenThenPaid) {
  ASSERT_TRUE(open(2302));
  EXPECT_EQ(talk->asked(), "CG_REQUEST_DAILY_QUEST_LIST");
  // The buttons are fetched once, before there is a quest, so the same nodes have to serve all the
  // lists that follow.
  const Ptr<Node> buttons[] = {read(text("EveryDayMission.getm")),
                               read(text("EveryDayMission.rush")),
                               read(text("playerKilling.receive"))};
  // Taps all three buttons whatever the state of the quest; the requests that come out show which
  // of them were live.
  const auto press = [&] {
    for (const auto& button : buttons) tapOn(*button);
    return talk->asked();
  };
  EXPECT_EQ(press(), "") << "there is none yet";
  // The quest goes through its life in order: it can be accepted, then it is under way and nothing
  // is sent, then its bonus can be fetched, then nothing is left to do.
  const struct {
    int isAccept, isFinished, isBonusReceived;
    const char* asked;
  } cases[] = {{0, 0, 0, "CG_RECEIVE_DAILY_QUEST CG_REQUEST_CONSUME"},
               {1, 0, 0, ""},
               {1, 1, 0, "CG_RECEIVE_DAILY_QUEST_BONUS"},
               {1, 1, 1, ""}};
  for (const auto& c : cases) {
    Talk::say("GC_DAILY_QUEST_LIST", {{"freeRefreshCount", 2},
                                      {"quests",
                                       {{{"questID", 14},
                                         {"name", "练兵"},
                                         {"isAccept", c.isAccept},
                                         {"isFinished", c.isFinished},
                                         {"isBonusReceived", c.isBonusReceived},
                                         {"curCount", 7},
                                         {"requestCount", 5}}}}});
    EXPECT_EQ(press(), c.asked);
  }
  // The message says 7 of 5; the count shown stops at what is required.
  EXPECT_TRUE(read("5/5"));
  Talk::say("GC_DAILY_QUEST_LIST", {{"freeRefreshCount", 0}});
  EXPECT_TRUE(read("5/5")) << "a message without quests only tells what a refresh costs";
  EXPECT_TRUE(read("10"));
}

TEST_F(RewardTest, TheTutorialPointsAtTheQuestsThatAreInSight) {
  Talk::say("GC_QUEST_LIST", {{"questType", 1}, {"quests", {{{"questID", 1}, {"title", "向前"}}}}});
  // Going back to 2301 matters: both pages have a row of this name, and the lookup must again give
  // the one on the stage, not the one of the page just left.
  for (const int page : {2301, 2302, 2301}) {
    ASSERT_TRUE(open(page));
    if (page == 2302) {
      Talk::say("GC_DAILY_QUEST_LIST", {{"quests", {{{"questID", 14}, {"name", "练兵"}}}}});
    }
    DeviceWindow::step();
    const auto row = UIModelLocator::getUI("rdr_questItem_0");
    EXPECT_TRUE(row && row->isOnStage()) << page;
  }
}
