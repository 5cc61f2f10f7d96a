#include "game/constant/ConsumeType.h"
#include "platform/control/ScrollArea.h"
#include "support/CityTest.h"

namespace {

using Json = Talk::Json;

struct ExpeditionTest : CityTest {
  void SetUp() override {
    CityTest::SetUp();
    if (IsSkipped()) return;
    WindowManager::setWindowOpenList({5501});
    ASSERT_TRUE(open(5501));
    EXPECT_EQ(talk->asked(), "CG_EXPEDITION_PANEL");
  }
  static void tellMap(int freeResets, int goldResets, const Json& bars = Json::array()) {
    Talk::say("GC_EXPEDITION_MAP_PANEL", {{"remainFreeResetCount", freeResets},
                                          {"remainGoldResetCount", goldResets},
                                          {"expeditionBarInfo", bars}});
  }
  static Json bar(int id, int x, int state) {
    return {
        {"id", id}, {"barIcon", 71}, {"positionX", x}, {"positionY", 200}, {"passState", state}};
  }
  static float scrolled() {
    for (const auto& part : WindowManager::getWindow(5501)->children())
      if (const auto map = std::dynamic_pointer_cast<ScrollArea>(part))
        return map->scrollPosition().x;
    return -1;
  }
  static void tellFights(int left, int purchases) {
    Talk::say("GC_EXPEDITION_CHALLGE_INFO_PANEL",
              {{"remainChallengeCount", left}, {"canBuyChallengeCount", purchases}});
  }
};

TEST_F(ExpeditionTest, TheMapShowsWhereThePlayerIs) {
  constexpr float HALF = 65;  // of a picture
  for (const auto& [x, scroll] : {std::pair{100, 0}, {1400, 580}, {700, 240}}) {
    tellMap(0, 0, {bar(1, 0, 2), bar(2, static_cast<int>(x - HALF), 1), bar(3, 900, 0)});
    EXPECT_EQ(scrolled(), scroll);
  }
}

TEST_F(ExpeditionTest, WhatWasInAChestIsCelebratedOnce) {
  int sounds = 0;
  Scope life;
  SoundManager::getInstance().played().add(life, [&](const std::string& name) {
    sounds += name == SoundType::SOUND_TASKCOMPLETE;
  });
  tellMap(0, 0, {bar(1, 0, 2), bar(2, 300, 1)});
  Talk::say("GC_CHESTS_PANEL",
            {{"barId", 2}, {"bonuses", {{{"bonusType", 3}, {"bonusValue", 10}}}}});
  ASSERT_TRUE(until([] { return WindowManager::isOpen(5502); }));
  tapOn(*read(text("Expedition.btnGetAward")));
  EXPECT_EQ(talk->asked(), "CG_DRAW_CHESTS_BONUS");
  EXPECT_EQ(sounds, 0);
  for (int i = 0; i < 2; ++i) tellMap(0, 0, {bar(1, 0, 2), bar(2, 300, 2)});
  EXPECT_EQ(sounds, 1);
}

TEST_F(ExpeditionTest, AFreeResetAsksFirstAndTellsHowManyFightsAreLeftForIt) {
  const auto tips = Tips::shown();
  tellMap(1, 2);
  for (const int fights : {8, 0}) {
    tellFights(fights, 3);
    ASSERT_TRUE(appears(text("Expedition.btnFreeReset")));
    tapOn(*read(text("Expedition.btnFreeReset")));
    ASSERT_TRUE(tips->question);
    EXPECT_NE(tips->question->text.find(std::to_string(fights)), std::string::npos);
    EXPECT_EQ(talk->asked(), "");
  }
}

TEST_F(ExpeditionTest, ARefusedPurchaseCanBeTriedAgainAndAPaidOneWaitsForItsFight) {
  PlayerModelLocator::instance().goldOfCharge = 100;
  const auto tips = Tips::shown();
  const std::string buy = text("Expedition.btnAddChallengeCount");
  const auto price = [] {
    Talk::say("GC_CONSUME_COST", {{"consumeType", ConsumeType::EXPEDITION_CHALLEGE}, {"cost", 5}});
  };
  tellFights(2, 3);
  EXPECT_FALSE(read(buy));
  tellFights(0, 3);
  ASSERT_TRUE(appears(buy));
  tapOn(*read(buy));
  EXPECT_EQ(talk->asked(), "CG_REQUEST_CONSUME");
  price();
  ASSERT_TRUE(tips->question);
  tips->question->refuse.callBack();
  tapOn(*read(buy));
  EXPECT_EQ(talk->asked(), "CG_REQUEST_CONSUME");
  price();
  tips->question->accept.callBack();
  EXPECT_EQ(talk->asked(), "CG_CONFIRM_CONSUME");
  tapOn(*read(buy));
  EXPECT_EQ(talk->asked(), "") << "it is on its way";
  tellFights(0, 2);
  tapOn(*read(buy));
  EXPECT_EQ(talk->asked(), "CG_REQUEST_CONSUME");
  tellFights(0, 0);
  talk->asked();
  tapOn(*read(buy));
  EXPECT_EQ(talk->asked(), "");
}

}  // namespace
