#include <gtest/gtest.h>

#include "game/common/managers/WindowManager.h"
#include "game/common/model/BattleModelLocator.h"
#include "game/common/model/CrossCountryModelLocator.h"
#include "game/common/model/CrossWorldModelLocator.h"
#include "support/SmallWorld.h"

namespace {

using Json = Talk::Json;

struct CrossWarTest : testing::Test {
  void SetUp() override { WorldModel::of(WorldMap::War).clear(); }
  void TearDown() override {
    status(0, 0);
    quest.isInBattle = false;
    WorldModel::of(WorldMap::War).clear();
    WorldModel::of(WorldMap::Quest).clear();
    WorldModel::leave();
    war.entered = WorldMap::War;
  }
  static void status(int activity, int round) {
    Talk::say("GC_CROSS_ACTIVITY_STATUS", {{"activityOpen", activity}, {"roundOpen", round}});
  }
  static void tellCities(int country) {
    Talk::say("GC_CROSS_CITY_UPDATE",
              {{"cityInfos", {SmallWorld::city(1, 6), SmallWorld::city(2, 5)}},
               {"capitals", {1}},
               {"selfCountry", country}});
  }

  SmallWorld world;
  CrossWorldModelLocator& war = CrossWorldModelLocator::getInstance();
  CrossCountryModelLocator& quest = CrossCountryModelLocator::getInstance();
};

TEST_F(CrossWarTest, CitiesBelongToTheMapThatWasEnteredLast) {
  WorldModel::of(WorldMap::Quest).enter();
  tellCities(6);
  const auto& map = WorldModel::of(WorldMap::Quest);
  EXPECT_EQ(map.totalCityCount, 1);
  EXPECT_TRUE(WorldModel::of(WorldMap::War).cityInfos.empty());
  EXPECT_TRUE(map.mediator().isCapital(1));
  Talk::say("GC_CROSS_WORLD_CITY_UPDATE", {{"cityInfo", SmallWorld::city(2, 6)}});
  EXPECT_EQ(map.mediator().getCityInfoDataById(2)->country, 6);
}

TEST_F(CrossWarTest, AnOpeningThatIsGivenUpLeavesThePlayerWhereHeWas) {
  WorldModel::of(WorldMap::War).enter();
  const auto stepBack = WorldModel::of(WorldMap::Quest).enter();
  EXPECT_TRUE(world.player.inCrossCountry);
  stepBack();
  EXPECT_FALSE(world.player.inCrossCountry);
  EXPECT_TRUE(world.player.inCrossWorld);
  EXPECT_EQ(war.entered, WorldMap::War);
  WorldModel::of(WorldMap::Home).enter()();
  EXPECT_TRUE(world.player.inCrossWorld);
}

TEST_F(CrossWarTest, OnlyTheCityThatWasAskedAboutIsDescribed) {
  auto& map = WorldModel::of(WorldMap::War);
  map.enter();
  tellCities(6);
  map.currentCityInfoData = map.mediator().getCityInfoDataById(2);
  const auto describe = [](int city, const char* text) {
    Talk::say("GC_CROSS_WORLD_CITY_EXTRA_INFO", {{"cityID", city}, {"description1", text}});
  };
  describe(1, "late");
  EXPECT_EQ(map.description1, "");
  map.currentCityInfoData = nullptr;
  describe(2, "late");
  EXPECT_EQ(map.description1, "");
}

TEST_F(CrossWarTest, ARoundIsToldOnceAndItsEndCallsHeroesOff) {
  Owner view;
  int told = -1;  // the first one is how things stand
  war.bind(&CrossWorldModelLocator::roundOpen, &view, [&] { ++told; });
  auto& hangup = HangupMediator::of(WorldType::Cross);
  const auto goOnDuty = [] { Talk::say("GC_HANGUP_STATE", {{"state", 1}, {"cross", 1}}); };
  status(1, 1);
  status(1, 1);
  EXPECT_EQ(told, 1);
  goOnDuty();
  status(1, 1);
  EXPECT_TRUE(hangup.isInHangup());
  status(1, 0);
  EXPECT_FALSE(hangup.isInHangup());
  quest.isInBattle = true;
  goOnDuty();
  status(0, 0);
  EXPECT_TRUE(hangup.isInHangup()) << "the quest has the same heroes";
  hangup.doStopHangup();
}

TEST_F(CrossWarTest, SummonsesAndOrdersAreCounted) {
  auto& battles = BattleModelLocator::getInstance();
  Talk::say("GC_CROSS_OFFICIAL_TOKEN_COUNT", {{"count", 3}});
  EXPECT_EQ(battles.crossOfficalTokenCount, 3);
  Talk::say("GC_CROSS_OFFICIAL_TOKEN_LIST", {{"tokens", {{{"tokenID", 7}}}}});
  EXPECT_EQ(battles.officalTokens(WorldType::Cross).size(), 1);
  status(1, 1);
  EXPECT_EQ(battles.officalTokens(WorldType::Cross).size(), 0);
  battles.crossOfficalTokenCount = 0;
}

}  // namespace
