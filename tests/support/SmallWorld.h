// A home map of six cities in the place of the edition's, and heroes on it.
//
//   1 --- 2 --- 3        5 belongs to another country and is its capital,
//    \         /         6 lies under fog beside 1
//     4 ----- 5
#pragma once

#include "game/common/managers/ScreenManager.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/model/WorldModelLocator.h"
#include "game/common/world/HangupMediator.h"
#include "game/common/world/WorldMediator.h"
#include "support/Talk.h"

// In the place of the map's screen: notes where it was moved to.
struct Sight final : BigMap {
  void resetPlace(Point at) override { place = at; }
  Ptr<Node> getCityItem(int) override { return nullptr; }
  void playEffect(int, int) override {}
  void openBoxByID(int) override {}
  void closeSmallMap() override {}
  Point place;
};

struct SmallWorld {
  using Json = Talk::Json;

  SmallWorld() {
    for (const int screen : {ScreenType::WORLD_SCREEN, ScreenType::CROSS_WORLD_SCREEN})
      ScreenManager::unRegisterScene(screen);  // they would ask the server, too
    forget();
    player.country = 1;
    player.heroMoveSpeed = 50;
    for (int id = 1; id <= 6; ++id) {
      map.cityList.push_back(std::make_shared<WorldCity>(
          WorldCity{.id = id, .name = "c" + textOf(id), .x = 300 * id, .y = 100}));
    }
    for (const char* ends : {"1-2", "2-3", "1-4", "4-5", "5-3", "6-1"}) {
      const std::string from = textOf(300 * (ends[0] - '0')) + "|0",
                        to = textOf(300 * (ends[2] - '0')) + "|0";
      map.roadList.push_back(
          std::make_shared<WorldRoad>(WorldRoad{ends, from + ";" + to + ";" + way(ends)}));
    }
    map.fogList = {std::make_shared<WorldFog>(WorldFog{1, 6, {}}),
                   std::make_shared<WorldFog>(WorldFog{2, 5, {3, 3}})};
    map.roadManager().initRoadData();
  }
  SmallWorld(const SmallWorld&) = delete;
  SmallWorld& operator=(const SmallWorld&) = delete;
  ~SmallWorld() {
    HangupMediator::of(WorldType::Home).doStopHangup();
    map.clear();
    player.clear();
    forget();
  }

  static Json city(int id, int country = 1, int unlocked = 1, int fighting = 0) {
    return {{"cityID", id},         {"initCountry", country}, {"country", country},
            {"unlocked", unlocked}, {"fighting", fighting},   {"buffs", Json::array()}};
  }
  // As the server tells it when the player enters.
  static void enter(const Json& changes = Json::object()) {
    Json news = {{"cityInfos", {city(1), city(2), city(3), city(4), city(5, 2), city(6, 1, 0)}},
                 {"fogInfos", {{{"fogID", 1}, {"fogCityID", 6}}, {{"fogID", 2}, {"fogCityID", 5}}}},
                 {"chests", {{{"chestID", 9}}, {{"chestID", 8}}}},
                 {"capitals", {1, 5}}};
    news.update(changes);
    Talk::say("GC_WORLD_CITY_INFO_UPDATE", news);
  }

  Ptr<UserHeroData> hire(int id, int cityID, int state = 4) const {
    auto hero = std::make_shared<UserHeroData>();
    hero->heroID = id;
    hero->heroUUID = Long(id);
    for (const WorldType world : {WorldType::Home, WorldType::Cross}) {
      hero->in(world).cityID = cityID;
      hero->in(world).heroState = state;
    }
    auto all = player.herosAll;
    all.push_back(hero);
    player.setHeros(all);
    return hero;
  }

  WorldModelLocator& map = WorldModelLocator::instance();
  WorldMediator& mediator = map.mediator();
  PlayerModelLocator& player = PlayerModelLocator::instance();

 private:
  static std::string way(const char* ends) {
    const int from = 300 * (ends[0] - '0'), to = 300 * (ends[2] - '0');
    std::string points;
    for (int part = 0; part <= 6; ++part) {
      points += (part ? ";" : "") + textOf(from + (to - from) * part / 6) + "|0";
    }
    return points;
  }
  // The next one who asks reads the edition's sheets.
  void forget() const {
    map.cityList.clear(), map.roadList.clear(), map.boxList.clear(), map.fogList.clear();
    auto& roads = map.roadManager();
    roads.vertexList.clear(), roads.vertexObjList.clear(), roads.roadList.clear();
    roads.fogObjList.clear(), roads.boxBojList.clear();
  }
};
