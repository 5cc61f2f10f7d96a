#include "game/common/ColorUtil.h"
#include "game/common/world/WorldModel.h"
#include "game/constant/WindowType.h"
#include "support/CityTest.h"

namespace {

using Json = Talk::Json;

struct CrossCountryTest : CityTest {
  void SetUp() override {
    CityTest::SetUp();
    WindowManager::setWindowOpen(WindowType::WINDOW_CROSS_COUNTRY_TASK, true);
  }
  Json claimed() {
    press("countryTask.btnGetReward");
    talk->asked();
    return talk->fields("CG_CROSS_QUEST_BONUS_RECEIVE")["cityId"];
  }
  static void showCity(int id, int received = 0) {
    const Json rank = {{"bonusReceived", received},
                       {"rankBonuses", {{{"bonusType", 8}, {"bonusValue", 60}}}}};
    Talk::say("GC_CROSS_QUEST_ONE_DETAILINFOS",
              {{"cityId", id}, {"win", 1}, {"characterRankInfo", rank}, {"cityIds", {4, 14}}});
  }
};

}  // namespace

TEST_F(CrossCountryTest, EachCitysRewardIsClaimedForThatCity) {
  showCity(4);
  ASSERT_TRUE(appears(text("countryTask.btnGetReward")));
  EXPECT_EQ(claimed(), 4);
  showCity(4, 1);
  EXPECT_FALSE(read(text("countryTask.btnGetReward")));
  showCity(14);  // at once, though the former answer was another message
  EXPECT_EQ(claimed(), 14);
}

TEST_F(CrossCountryTest, ACityHasAWinnerOnceItIsDecidedOrTheWarIsOver) {
  const auto isWon = [] {
    Talk::say(
        "GC_CROSS_QUEST_TWO_DETAILINFOS",
        {{"cityId", 14}, {"leftTime", 90}, {"winCountryFullName", "Wei"}, {"cityIds", {4, 14}}});
    return read("Wei") != nullptr;
  };
  const auto tell = [](int state) {
    Talk::say("GC_CROSS_QUEST_INFO",
              {{"questCityIds", {4, 14}}, {"questCityStatus", {1, state}}, {"leftTime", 90}});
  };
  showCity(14);
  ASSERT_TRUE(appears(text("countryTask.btnGetReward")));
  Talk::say("GC_CROSS_QUEST_START", {{"start", 1}});
  EXPECT_FALSE(isWon()) << "nobody has told yet";
  tell(0);
  EXPECT_FALSE(isWon());
  EXPECT_TRUE(read("01:30"));
  tell(1);
  EXPECT_TRUE(isWon());
  EXPECT_TRUE(read("00:00"));
  tell(0);
  Talk::say("GC_CROSS_QUEST_START", {{"start", 0}});
  EXPECT_TRUE(isWon());
}

TEST_F(CrossCountryTest, AWayLeadsToTheCityOnlyWhileTheWarIsOn) {
  auto& known = WorldModel::of(WorldMap::Quest).roadManager().vertexObjList;
  const auto before =
      std::exchange(known, {{14, std::make_shared<WorldCity>(WorldCity{14, "Xiangyang"})}});
  const std::string way = text("countryTask.enter") + "<u>" +
                          ColorUtil::addHtmlColor(ColorUtil::GREEN, "Xiangyang") + "</u>";
  for (const int isOn : {1, 0}) {
    Talk::say("GC_CROSS_QUEST_START", {{"start", isOn}});
    showCity(14);
    EXPECT_TRUE(appears(text("countryTask.btnGetReward")));
    EXPECT_EQ(read(way) != nullptr, isOn == 1);
  }
  known = before;
}

TEST_F(CrossCountryTest, TheRulesAreAskedForOnceAndGoWithTheirButton) {
  constexpr Point HELP{888, 113};
  Talk::say("GC_TRAILER_PANEL_INFO", {{"leftStartTime", 60}});
  ASSERT_TRUE(appears("01:00"));
  talk->asked();
  pressAt(HELP);
  EXPECT_EQ(talk->asked(), "CG_GET_HELP_DESC");
  Talk::say("GC_GET_HELP_DESC", {{"id", 1}, {"descs", {"Three camps"}}});
  EXPECT_TRUE(read("Three camps"));
  pressAt(HELP);
  EXPECT_FALSE(read("Three camps"));
  pressAt(HELP);
  EXPECT_TRUE(read("Three camps"));
  EXPECT_EQ(talk->asked(), "");
  showCity(4);
  EXPECT_FALSE(read("Three camps"));
}

TEST_F(CrossCountryTest, TheScoresAreThereOnlyBeforeTheWar) {
  Talk::say("GC_TRAILER_PANEL_INFO", {{"leftStartTime", 60}});
  ASSERT_TRUE(open(WindowType::WINDOW_CROSS_COUNTRY_SCORE));
  Talk::say("GC_CROSS_SCROCE_RANK_PANEL", {{"models", {{{"rank", 4}, {"serverName", "Heroes"}}}}});
  EXPECT_TRUE(appears("Heroes"));
  Talk::say("GC_CROSS_SCROCE_RANK_PANEL", {{"models", {{{"rank", 4}, {"serverName", "Lords"}}}}});
  EXPECT_TRUE(appears("Lords")) << "as many rows, but new ones";
  showCity(4);
  ASSERT_TRUE(appears(text("countryTask.btnGetReward")));
  EXPECT_FALSE(WindowManager::isOpen(WindowType::WINDOW_CROSS_COUNTRY_SCORE));
}

TEST_F(CrossCountryTest, EachPhaseLeadsToTheNextWhileTheWindowIsOpen) {
  const auto passes = [&] {
    talk->asked();
    Loop::turn(7s);
    return talk->asked();
  };
  Talk::say("GC_TRAILER_PANEL_INFO", {{"leftStartTime", 5}});
  ASSERT_TRUE(appears(text("CrossQuest.untilCamps")));
  EXPECT_EQ(passes(), "CG_OPEN_CROSS_QUEST_PANEL");
  Talk::say("GC_MATCH_PANEL_INFO", {{"leftTime", 5}});
  EXPECT_EQ(passes(), "CG_OPEN_CROSS_QUEST_PANEL");
  WindowManager::hideAllWindow();
  showCity(4);
  ASSERT_TRUE(appears(text("countryTask.btnGetReward")));
  talk->asked();
  Talk::say("GC_CROSS_QUEST_INFO", {{"leftTime", 5}});
  EXPECT_EQ(talk->asked(), "CG_CROSS_QUEST_PANEL") << "how this city stands now";
  EXPECT_EQ(passes(), "CG_OPEN_CROSS_QUEST_PANEL") << "the war is decided early";
  Talk::say("GC_MATCH_PANEL_INFO", {{"leftTime", 5}});
  WindowManager::hideAllWindow();
  EXPECT_EQ(passes(), "");
}
