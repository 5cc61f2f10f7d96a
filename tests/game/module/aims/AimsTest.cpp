#include "game/common/model/GameFuncModelLocator.h"
#include "game/common/model/UIModelLocator.h"
#include "support/CityTest.h"

namespace {

using Json = Talk::Json;

struct AimsTest : CityTest {
  void SetUp() override {
    CityTest::SetUp();
    WindowManager::setWindowOpenList({5301, 5302});
  }
  void TearDown() override {
    PlayerModelLocator::instance().setProperty(&PlayerModelLocator::level, 0);
    CityTest::TearDown();
  }
};

}  // namespace

TEST_F(AimsTest, AnAimIsClaimedOnceItIsReached) {
  const Json aims{{{"id", 1}, {"target", 3}},
                  {{"id", 2}, {"target", 4}},
                  {{"id", 3}, {"target", 2}, {"getPrize", 2}}};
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
    Talk::say(std::string("GC") + (c.request + 2), c.list);
    ASSERT_TRUE(appears(award)) << c.request;
    tapOn(*read(award));
    EXPECT_EQ(talk->asked(), c.claim);
    EXPECT_EQ(talk->fields(c.claim)["aimId"], 1);
    EXPECT_TRUE(read(award)) << "until the server agrees";
    Talk::say(c.update, {{"aimId", 1}, {"getPrize", 1}});
    EXPECT_FALSE(read(award));
    EXPECT_TRUE(read(had));
    tapOn(*read(had));
    EXPECT_EQ(talk->asked(), "");
  }
}

TEST_F(AimsTest, ALevelThatIsReachedMeanwhileCanBeClaimedAtOnce) {
  auto& player = PlayerModelLocator::instance();
  player.setProperty(&PlayerModelLocator::level, 3);
  ASSERT_TRUE(open(5302));
  Talk::say("GC_AIM_LEVEL", Json::object({{"aims", {{{"id", 2}, {"target", 4}}}}}));
  ASSERT_TRUE(appears(text("AimsLevel.unfinishstate")));
  player.setProperty(&PlayerModelLocator::level, 4);
  EXPECT_TRUE(appears(text("AimsLevel.btnAward")));
}

TEST_F(AimsTest, TheServerShowsTheAimsButtonAndLetsItShine) {
  auto& functions = GameFuncModelLocator::instance();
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
