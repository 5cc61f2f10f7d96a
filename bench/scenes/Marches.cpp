// A large window over the middle of the realm, where 200 heroes march to and fro.
#include "../Scene.h"
#include "game/common/model/WorldModelLocator.h"
#include "game/common/world/WorldMediator.h"
#include "game/net/protocol/World.h"
#include "support/City.h"
#include "support/ServerPlayer.h"

namespace {

constexpr int HEROES = 200;

WorldMediator& mediator() { return WorldModelLocator::instance().mediator(); }

bool openMap() {
  ScreenManager::setCurrentScreen(ScreenType::WORLD_SCREEN);
  ServerPlayer server;
  server.heard.clear();
  server.ask("CG_ENTER_WORLD", {});
  const auto isOpen = [] { return ScreenManager::isOpen(ScreenType::WORLD_SCREEN); };
  for (int turn = 0; turn < 100 && !until(isOpen, 5ms, 100ms); ++turn) {
    for (const auto& [message, fields] : server.heard) Talk::say(message, fields);
  }
  return isOpen();
}

// The cities with most others around.
std::vector<int> denseCities() {
  const auto& cities = WorldModelLocator::instance().cityList;
  std::vector<std::pair<int, int>> byNeighbours;
  for (const auto& city : cities) {
    const auto isNear = [&](const auto& other) {
      return std::hypot(other->x - city->x, other->y - city->y) < 1'000;
    };
    byNeighbours.emplace_back(-std::ranges::count_if(cities, isNear), city->id);
  }
  std::ranges::sort(byNeighbours);
  std::vector<int> dense;
  for (const auto& [neighbours, id] : byNeighbours) dense.push_back(id);
  dense.resize(12);
  return dense;
}

void hireHeroes(const std::vector<int>& cities) {
  List<UserHeroData> heroes;
  for (int id = 1; id <= HEROES; ++id) {
    const auto hero = std::make_shared<UserHeroData>();
    hero->heroID = id;
    hero->heroUUID = Long(id);
    hero->in(WorldType::Home).cityID = cities[static_cast<std::size_t>(id) % cities.size()];
    heroes.push_back(hero);
  }
  PlayerModelLocator::instance().heroMoveSpeed = 50;
  PlayerModelLocator::instance().setHeros(heroes);
}

// There and back on a road that begins at his city, and again. What the server would allow is allowed.
void march(int) {
  auto& roads = mediator().model().roadManager();
  const auto& heroes = PlayerModelLocator::instance().heros;
  const auto isOnTheWay = [](const auto& hero) { return mediator().moveOf(hero->heroID) != nullptr; };
  if (std::ranges::count_if(heroes, isOnTheWay) < HEROES * 3 / 4) {
    List<HeroMoveInfoData> marches;
    for (const auto& hero : heroes) {
      const int home = hero->in(WorldType::Home).cityID;
      const auto& neighbours = roads.vertexList[home];
      const int away = neighbours[static_cast<std::size_t>(hero->heroID) % neighbours.size()];
      const auto way = std::make_shared<HeroMoveInfoData>();
      way->heroID = hero->heroID;
      way->pathes = {home, away, home, away, home};
      marches.push_back(way);
    }
    mediator().setHerosMove(marches);
  }
  for (const auto& hero : heroes) {
    const auto move = mediator().moveOf(hero->heroID);
    if (move && move->isMoving()) move->walkOneRoad(move->runPath().front()->destCityId, 0);
  }
}

bool heroesMarch() {
  if (!openMap()) return false;
  const auto cities = denseCities();
  hireHeroes(cities);
  mediator().resetMapPlaceByID(cities.front());
  for (int frame = 0; frame < 80; ++frame) march(frame), DeviceWindow::step();
  until([] { return false; }, 1ms, 2s);  // the ground and the figures are loaded
  return costsPartOfTime("200 heroes march, of a frame's time", march, 0.1);
}

const Scene MARCHES{
    "marches", heroesMarch, {.width = 1920, .height = 1080, .isRasterised = false}};

}  // namespace
