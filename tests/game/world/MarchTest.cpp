#include <gtest/gtest.h>

#include "framework/bus/NResponder.h"
#include "game/constant/ApplicationCMD.h"
#include "game/net/protocol/World.h"
#include "platform/core/Loop.h"
#include "support/SmallWorld.h"

namespace {

struct MarchTest : testing::Test {
  ~MarchTest() override { TipManager::setView(nullptr); }

  static void start(int hero, int from, int to, int chest = 0) {
    Talk::say(
        "GC_START_MOVE",
        {{"heroID", hero}, {"startCityID", from}, {"targetCityID", to}, {"chestWillOpen", chest}});
  }
  std::string hops(int hero) const {
    std::string text;
    const auto move = world.mediator.moveOf(hero);
    if (!move) return text;
    for (const auto& hop : move->runPath()) text += textOf(hop->destCityId) + " ";
    return text;
  }

  Talk talk;
  SmallWorld world;
  Ptr<Tips> tips = Tips::shown();
};

TEST_F(MarchTest, AHeroWalksRoadByRoadAsTheServerAllowsIt) {
  world.enter();
  const auto hero = world.hire(7, 1);
  world.map.setProperty(&WorldModel::currentSelectedHeroID, 7);
  EXPECT_EQ(world.map.moveCities, (std::set{2, 4, 6}));
  world.mediator.gotoCityByID(1, 3, 7);
  EXPECT_EQ(talk.asked(), "CG_REQUEST_MOVE CG_START_MOVE");
  EXPECT_EQ(talk.fields("CG_REQUEST_MOVE")["passByCities"], (Talk::Json{1, 2, 3}));
  EXPECT_EQ(talk.fields("CG_START_MOVE")["targetCityID"], 2);
  world.mediator.gotoCityByID(1, 4, 7);
  EXPECT_EQ(talk.asked(), "") << "he waits for an answer";
  start(7, 1, 3);
  EXPECT_FALSE(world.mediator.moveOf(7)->isRuning()) << "that isn't the road that he asked for";

  start(7, 1, 2, 9);
  EXPECT_EQ(hero->getCityID(WorldType::Home), 2);
  EXPECT_EQ(world.map.currentCityID, 2);
  EXPECT_EQ(world.map.moveCities, (std::set{1, 3}));
  Loop::step(500ms);
  EXPECT_FLOAT_EQ(world.mediator.moveOf(7)->place().x, 325);
  EXPECT_EQ(world.map.chests.size(), 2u);
  Loop::step(2500ms);
  ASSERT_EQ(world.map.chests.size(), 1u);
  EXPECT_EQ(world.map.chests[0]->chestID, 8);
  start(7, 1, 2, 8);
  start(7, 2, 3);
  EXPECT_FLOAT_EQ(world.mediator.moveOf(7)->place().x, 450) << "an answer counts once";
  EXPECT_EQ(hops(7), "2 3 ");
  Loop::step(3s);
  EXPECT_EQ(talk.asked(), "CG_START_MOVE");
  EXPECT_EQ(hops(7), "3 ");

  start(7, 2, 3);
  Loop::step(7s);
  EXPECT_FALSE(world.mediator.moveOf(7));
  EXPECT_EQ(hero->getCityID(WorldType::Home), 3);
  EXPECT_EQ(talk.asked(), "");
}

TEST_F(MarchTest, AMarchThatCannotGoOnLeavesNoRoadsAndTheHeroIsFreeAgain) {
  world.enter();
  const std::pair<const char*, std::function<void()>> ends[] = {
      {"no answer", [] { Loop::step(15s); }},
      {"refused",
       [] {
         Talk::say("GC_FAILED_MSG", {{"msg", "no"}});
       }},
      {"the link is lost", [] { NResponder::dispatch(ApplicationCMD::ON_DISCONNECT, ""); }},
      {"halted",
       [] {
         Talk::say("GC_STOP_MOVE", {{"heroID", 7}, {"currentCityID", 1}});
       }},
      {"dismissed", [&] { world.player.setHeros({}); }},
      {"another role", [&] { world.map.clear(), world.enter(); }}};
  for (const auto& [why, end] : ends) {
    world.player.setHeros({});
    const auto hero = world.hire(7, 1);
    int told = 0;
    Scope listening;
    world.mediator.moved().add(listening, [&](int id) { told = hops(id).empty() ? id : 0; });
    world.mediator.gotoCityByID(1, 3, 7);
    EXPECT_EQ(hops(7), "2 3 ") << why;
    end();
    EXPECT_EQ(hops(7), "") << why;
    EXPECT_EQ(told, 7) << why;
    start(7, 1, 2);
    EXPECT_EQ(hero->getCityID(WorldType::Home), 1) << why << ": the answer came too late";
  }
}

TEST_F(MarchTest, OnlyWhoHasWaitedLongestIsRefused) {
  world.enter();
  for (const int id : {8, 7}) {
    world.hire(id, 1);
    world.mediator.gotoCityByID(1, 2, id);
    Loop::step(1s);
  }
  Talk::say("GC_FAILED_MSG", {{"msg", "no"}});
  EXPECT_EQ(hops(8) + "/" + hops(7), "/2 ");
}

TEST_F(MarchTest, NewOrdersTakeEffectAtTheNextCity) {
  world.enter();
  const auto hero = world.hire(7, 1);
  world.mediator.gotoCityByID(1, 3, 7);
  start(7, 1, 2);
  Loop::step(1s);
  world.mediator.gotoCityByID(2, 4, 7);
  EXPECT_EQ(hops(7), "2 1 4 ");
  Talk::say("GC_STOP_MOVE", {{"heroID", 7}, {"currentCityID", 2}});
  EXPECT_EQ(hops(7), "2 ");
  Loop::step(6s);
  EXPECT_EQ(hops(7), "");
  EXPECT_EQ(hero->getCityID(WorldType::Home), 2);

  // What the server knows replaces everything, also in the middle of a road.
  world.mediator.gotoCityByID(2, 3, 7);
  start(7, 2, 3);
  Loop::step(1s);
  talk.asked();
  Talk::say("GC_WORLD_MOVING_HERO_LIST",
            {{"heroMoveInfos", {{{"heroID", 7}, {"pathes", {4, 1}}}, {{"heroID", 99}}}}});
  EXPECT_EQ(hops(7), "1 ");
  EXPECT_EQ(talk.asked(), "CG_START_MOVE");
  Loop::step(6s);
  EXPECT_FALSE(world.mediator.moveOf(7)->isRuning()) << "the old walk has ended";
}

TEST_F(MarchTest, TheWayHasTheFewestRoadsThroughCitiesThatMayBeEntered) {
  world.enter();
  const auto& roads = world.map.roadManager();
  const auto path = [](const std::vector<int>& cities) {
    std::string text;
    for (const int city : cities) text += textOf(city);
    return text;
  };
  const struct {
    int from, to;
    const char *own, *hangup;
  } cases[] = {{1, 3, "123", "123"}, {1, 5, "145", ""}, {4, 3, "4123", "4123"},
               {5, 1, "541", "541"}, {1, 6, "", ""},    {1, 99, "", ""},
               {99, 1, "", ""},      {2, 2, "2", "2"}};
  for (const auto& c : cases) {
    EXPECT_EQ(path(roads.getPathByAStar(c.from, c.to)), c.own) << c.from << c.to;
    EXPECT_EQ(path(roads.getHangupPathByAStar(c.from, c.to)), c.hangup) << c.from << c.to;
  }
  Talk::say("GC_WORLD_CITY_UPDATE", {{"cityInfo", SmallWorld::city(2, 2)}});
  EXPECT_EQ(path(roads.getPathByAStar(1, 3)), "");
  EXPECT_EQ(path(roads.getHangupPathByAStar(1, 3)), "123");
  world.hire(7, 1);
  world.mediator.gotoCityByID(1, 3, 7);
  EXPECT_EQ(talk.asked(), "");
  EXPECT_FALSE(tips->take().empty());
}

}  // namespace
