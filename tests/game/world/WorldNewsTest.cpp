#include <gtest/gtest.h>

#include "framework/bus/NResponder.h"
#include "framework/model/Data.h"
#include "game/common/managers/ScreenManager.h"
#include "game/common/managers/StageManager.h"
#include "game/common/managers/TimerManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/BattleModelLocator.h"
#include "game/common/model/CrossWorldModelLocator.h"
#include "game/common/model/GameFuncModelLocator.h"
#include "game/constant/ApplicationCMD.h"
#include "game/net/protocol/Randomevent.h"
#include "game/net/protocol/Shared.h"
#include "game/net/protocol/World.h"
#include "support/Edition.h"
#include "support/Packs.h"
#include "support/SmallWorld.h"
#include "support/TemporaryFolders.h"

namespace {

struct WorldNewsTest : testing::Test {
  void TearDown() override {
    ScreenManager::setCurrentScreen(ViewNavigator::NONE);
    ScreenManager::unRegisterScene(ScreenType::WORLD_SCREEN);
    WindowManager::forgetWindows();
    GameFuncModelLocator::instance().world = false;
    world.player.inCrossWorld = false;
  }
  static Talk::Json buff(int kind, int seconds) {
    return {{"buffTmplId", kind}, {"leftTime", seconds}};
  }
  std::string buffs(int city) const {
    std::string text;
    for (const auto& each : world.mediator.getCityInfoDataById(city)->buffs) {
      text += textOf(each->buffTmplId) + ":" + textOf(each->leftTime) + " ";
    }
    return text;
  }

  SmallWorld world;
};

TEST_F(WorldNewsTest, NewsOfOneCityKeepWhatIsOpenAndItsBuffs) {
  int told = 0;
  Owner view;
  world.enter();
  EXPECT_EQ(world.map.totalCityCount, 5);
  EXPECT_EQ(world.mediator.getSituation(), "111121");
  world.map.bind(&WorldModel::cityInfos, &view, [&] { ++told; });
  Talk::say("GC_BUFF_ADD", {{"targetId", 2}, {"buff", buff(3, 60)}});
  Talk::say("GC_BUFF_ADD", {{"targetId", 2}, {"buff", buff(4, 60)}});
  Talk::say("GC_BUFF_ADD", {{"targetId", 2}, {"buff", buff(3, 90)}});
  EXPECT_EQ(buffs(2), "3:90 4:60 ");
  Talk::say("GC_WORLD_CITY_UPDATE", {{"cityInfo", SmallWorld::city(2, 10, 0, 1)}});
  const auto city = world.mediator.getCityInfoDataById(2);
  EXPECT_EQ(city->country, 10);
  EXPECT_EQ(city->unlocked, 1);
  EXPECT_EQ(world.map.cityInfos[1], city);
  EXPECT_EQ(world.mediator.getSituation(), "1A1121");
  Talk::say("GC_BUFF_REMOVE", {{"targetId", 2}, {"buffTmplId", 3}});
  EXPECT_EQ(buffs(2), "4:60 ");
  EXPECT_EQ(told, 6);
  for (const char* news : {"GC_BUFF_ADD", "GC_BUFF_REMOVE"}) Talk::say(news, {{"targetId", 999}});
  Talk::say("GC_WORLD_CITY_UPDATE", {{"cityInfo", SmallWorld::city(999)}});
  Talk::say("GC_WORLD_FOG_UPDATE", {{"fogID", 999}, {"percentage", 100}});
  EXPECT_EQ(world.map.cityInfos.size(), 6u);
  NResponder::dispatch(ApplicationCMD::ROLE_END);
  EXPECT_TRUE(world.map.cityInfos.empty());
  EXPECT_TRUE(world.map.needRefreshWorld);
}

TEST_F(WorldNewsTest, ARegionStaysUnderItsCloudsUntilItIsCleared) {
  world.enter();
  EXPECT_EQ(world.map.fogCities, (std::set{3, 5, 6}));
  Talk::say("GC_WORLD_FOG_UPDATE", {{"fogID", 1}, {"percentage", 40}});
  EXPECT_EQ(world.map.fogInfos[0]->percentage, 40);
  for (const int fog : {2, 1, 2}) {
    Talk::say("GC_WORLD_FOG_UPDATE", {{"fogID", fog}, {"unlocked", 1}, {"percentage", 100}});
  }
  EXPECT_EQ(world.map.finishedFogs, (std::vector{2, 1})) << "each is told once";
  EXPECT_EQ(world.map.fogCities.size(), 3u);
  world.map.deleteFogByID(2);
  EXPECT_EQ(world.map.fogCities, (std::set{6}));
  world.map.deleteFogByID(1);
  EXPECT_TRUE(world.map.finishedFogs.empty());
  EXPECT_GT(world.mediator.getCityInfoDataById(6)->unlocked, 0);
}

TEST_F(WorldNewsTest, AnEventLastsUntilItsOwnTimeIsUp) {
  const auto event = [](int city, int seconds, int id = 1) -> Talk::Json {
    return {{"eventId", id}, {"cityId", city}, {"eventFinishTime", seconds}};
  };
  Talk::say("GC_EVENT_INFOS", {{"eventInfos", {event(2, 60)}}});
  EXPECT_EQ(world.map.randomEventCount, 0) << "the map was never opened";
  world.enter();
  Talk::say("GC_EVENT_INFOS", {{"eventInfos", {event(2, 5), event(3, 60), event(2, 10, 7)}}});
  Talk::say("GC_EVENT_INFOS", {{"eventInfos", {event(2, 0, 8), event(4, 60)}}});
  EXPECT_EQ(world.map.randomEventCount, 3);
  EXPECT_EQ(world.map.randomEventOf(2)->eventId, 7);
  for (int second = 0; second < 12; ++second) Loop::step(1001ms);
  EXPECT_EQ(world.map.randomEventCount, 2);
  Talk::say("GC_EVENT_FINISH", {{"cityId", 3}});
  Talk::say("GC_EVENT_FINISH", {{"cityId", 999}});
  EXPECT_EQ(world.map.randomEventCount, 1);
  NResponder::dispatch(ApplicationCMD::ON_DISCONNECT, "");
  EXPECT_EQ(world.map.randomEventCount, 0);
  EXPECT_FALSE(TimerManager::getClock(2004));
}

TEST_F(WorldNewsTest, HeroesWhoFightForAnEventAreFreeForTheNext) {
  auto& battles = BattleModelLocator::getInstance().heros(WorldType::Home);
  world.hire(1, 2, 4), world.hire(2, 2, 2), world.hire(3, 2, 2), world.hire(4, 3, 4);
  battles = {{Long(2).toString(), 14}, {Long(3).toString(), 3}};
  EXPECT_EQ(world.map.getTheCountOfIdleHerosInCity(2), 2);
  EXPECT_EQ(world.map.getTheCountOfIdleHerosInCity(0), 0);
  EXPECT_EQ(world.map.getRandomHeroInCity(3)->heroID, 4);
  EXPECT_FALSE(world.map.getRandomHeroInCity(4));
  battles.clear();
}

struct Shown final : Window {};
struct MapScreen final : Screen {
  void onOpen() override { WorldModelLocator::instance().guideToWorldCity(); }
};

TEST_F(WorldNewsTest, ACitysWindowOpensOnlyForTheCityThatWasAskedFor) {
  WindowManager::forgetWindows();
  for (const int window : {1901, 1902, 1903}) WindowManager::registWindow<Shown>(window);
  Talk talk;
  world.enter({{"cityInfos",
                {SmallWorld::city(1), SmallWorld::city(2), SmallWorld::city(3, 4),
                 SmallWorld::city(5, 4)}}});
  const auto answer = [](int city) {
    Talk::say("GC_WORLD_CITY_EXTRA_INFO", {{"cityID", city}, {"output", 100 + city}});
  };
  answer(2);
  EXPECT_EQ(WindowManager::currentWindow(), ViewNavigator::NONE) << "nobody has asked";
  for (const auto& [city, window] : {std::pair{2, 1901}, {3, 1902}, {5, 1903}}) {
    world.map.requestCity(city);
    EXPECT_EQ(talk.asked(), "CG_REQUEST_WORLD_CITY_EXTRA_INFO");
    answer(1);
    EXPECT_EQ(WindowManager::currentWindow(), ViewNavigator::NONE);
    answer(city);
    EXPECT_EQ(WindowManager::currentWindow(), window);
    EXPECT_EQ(world.map.output, 100 + city);
    WindowManager::hideAllWindow();
  }
}

TEST_F(WorldNewsTest, WhoeverIsLedToACityFindsItOnItsMap) {
  StageManager::stageLayoutWidth = 960, StageManager::stageLayoutHeight = 640;
  const auto sight = std::make_shared<Sight>();
  world.mediator.setBigMap(sight);
  ScreenManager::unRegisterScene(ScreenType::WORLD_SCREEN);
  ScreenManager::registScreen<MapScreen>(ScreenType::WORLD_SCREEN);
  const auto guide = [](int city) {
    NResponder::dispatch(ApplicationCMD::GUIDE_TO_CITY, WorldType::Home, city, "");
  };
  guide(5);
  EXPECT_FALSE(ScreenManager::isOpen(ScreenType::WORLD_SCREEN)) << "the map isn't open to him yet";
  GameFuncModelLocator::instance().world = true;
  guide(5);
  ASSERT_TRUE(until([] { return ScreenManager::isOpen(ScreenType::WORLD_SCREEN); }));
  EXPECT_EQ(sight->place, (Point{480 - 1540, 0}));
  EXPECT_TRUE(world.mediator.gotoCityByName(" C1"));
  EXPECT_EQ(sight->place, Point());
  EXPECT_FALSE(world.mediator.gotoCityByName("nowhere"));
  world.mediator.resetPlace({-9999, -9999});
  EXPECT_EQ(sight->place, (Point{960 - 4096, 640 - 4096}));
  StageManager::stageLayoutWidth = 1600;
  EXPECT_EQ(WorldModel::of(WorldMap::War).mediator().clamped({-500, -9999}),
            (Point{32, 640 - 1536}))
      << "a map that is smaller than the stage lies in its middle";
}

TEST_F(WorldNewsTest, BetweenTheServersTheMapEnteredLastCounts) {
  auto& player = world.player;
  for (const WorldMap map : {WorldMap::Quest, WorldMap::War, WorldMap::Home}) {
    WorldModel::of(map).enter();
    EXPECT_EQ(&player.currentWorldModel(), &WorldModel::of(map));
  }
  EXPECT_FALSE(player.inCrossWorld);
}

struct SheetsTest : testing::Test {
  SheetsTest() { useEdition(); }
  static void write(const std::string& sheet, const std::string& xml) {
    Files::write(Files::folder(Folder::App) + "/media/zh_CN/config/world/" + sheet + ".xml", xml);
  }
  TemporaryFolders folders;
  WorldModel map{WorldMap::Home};
};

TEST_F(SheetsTest, TheyAreReadOnceForAllWhoStillWait) {
  std::string called;
  Scope asker;
  const auto ask = [&](Scope& scope, const char* name) {
    map.loadConfigs(scope, [&called, name] { called += name; });
  };
  ask(asker, "early");
  until([] { return !Loop::hasErrands(); });
  Loop::step();
  EXPECT_EQ(called, "") << "a map without cities never opens";

  write("city",
        "\xef\xbb\xbf<?xml version='1.0'?><cities><!-- x --><city id='1' name='a' x='493.75' "
        "terrain='61'/><city id='2' intro='null'/><city id='1' name='b'/></cities>");
  write("road",
        "<config><road city='1-2' points='1|2;3|4'/><road city='2-9' points=''/>"
        "<road city='2-1' points='5|6'/></config>");
  write("fog", "<config><fog id='1' city='1' cities='2,2'/></config>");
  auto gone = std::make_unique<Scope>();
  ask(asker, "1");
  ask(*gone, "gone");
  ask(asker, "2");
  gone.reset();
  EXPECT_TRUE(until([&] { return !called.empty(); }));
  ask(asker, "3");
  EXPECT_EQ(called, "123");
  EXPECT_EQ(map.cityList.size(), 3u);
  EXPECT_TRUE(map.fogList.empty()) << "a single element is no list";
  const auto& roads = map.roadManager();
  EXPECT_EQ(roads.vertexObjList.at(1)->name, "a");
  EXPECT_EQ(roads.vertexObjList.at(1)->x, 493);
  EXPECT_EQ(roads.vertexObjList.at(1)->terrainClass(), 4);
  EXPECT_EQ(roads.vertexList.at(1), (std::vector{2, 2}));
  EXPECT_EQ(roads.roadList.size(), 2u);
  EXPECT_EQ(RoadManager::getRoads("10|20;x|30"), (std::vector<Point>{{10, 20}, {0, 30}}));
  EXPECT_EQ(RoadManager::getRoads(""), (std::vector<Point>{{}}));
}

TEST_F(WorldNewsTest, WindowsShowWhoHoldsEachCity) {
  if (!usePacks("zh_CN")) GTEST_SKIP() << "tools/edition has not run";
  Scope asker;
  std::string told;
  Ptr<const Texture> picture;
  world.mediator.getWorldTexture(asker, "12A?1111", {2, 5},
                                 [&](const std::string& name, int count, const auto& texture) {
                                   told = name + " " + textOf(count);
                                   picture = texture;
                                 });
  EXPECT_EQ(told, "c5 5");
  EXPECT_EQ(picture->width(), 240);
  const auto box = make<Container>();
  world.mediator.drawCityiesToContainer(box, {3, 99, 5});
  EXPECT_EQ(box->children().size(), 2u);

  std::vector<int> tapped;
  Stage::root().add(box);
  world.mediator.drawCityiesToContainer(box, {3, 5}, [&](int city) { tapped.push_back(city); });
  const auto tap = [&](Point place) {
    Stage::touches().press(place);
    Stage::touches().release(place);
  };
  const Point dot = box->children()[1]->position();
  tap(dot + Point{14, 3});
  tap(dot + Point{3, 60});
  EXPECT_EQ(tapped, std::vector{5}) << "the nearest one, unless all are far away";
  Stage::root().remove(box);
}

// Heroes walk from each point to the nearest one that is left.
TEST(WorldRoadsTest, EachRoadOfTheEditionIsWalkedFromEndToEnd) {
  if (!usePacks("zh_CN")) GTEST_SKIP() << "tools/edition has not run";
  Scope asker;
  for (const WorldMap which : {WorldMap::Home, WorldMap::War}) {
    WorldModel map(which);
    bool isRead = false;
    map.loadConfigs(asker, [&] { isRead = true; });
    ASSERT_TRUE(until([&] { return isRead; }));
    for (const auto& [key, text] : map.roadManager().roadList) {
      auto along = RoadManager::getRoads(text);
      const int first = integerOf(key.substr(0, key.find('-'))),
                second = integerOf(key.substr(key.find('-') + 1));
      std::rotate(along.begin() + 1, along.begin() + 2, along.end());
      for (const bool isBack : {false, true}) {
        const auto walk = isBack ? map.mediator().getWalkPath({second, first})
                                 : map.mediator().getWalkPath({first, second});
        EXPECT_EQ(walk.at(0)->points, along) << key;
        std::ranges::reverse(along);
      }
    }
  }
}

}  // namespace
