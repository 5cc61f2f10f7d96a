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
    hero->name = "赵云";
    hero->in(WorldType::Home).cityID = cities[static_cast<std::size_t>(id) % cities.size()];
    heroes.push_back(hero);
  }
  PlayerModelLocator::instance().heroMoveSpeed = 50;
  PlayerModelLocator::instance().setHeros(heroes);
}

// There and back on a road that begins at his city, twice.
Ptr<HeroMoveInfoData> wayOf(const UserHeroData& hero) {
  const int home = hero.in(WorldType::Home).cityID;
  const auto& neighbours = mediator().model().roadManager().vertexList[home];
  const int away = neighbours[static_cast<std::size_t>(hero.heroID) % neighbours.size()];
  const auto way = std::make_shared<HeroMoveInfoData>();
  way->heroID = hero.heroID;
  way->pathes = {home, away, home, away, home};
  return way;
}

// Allows what the server would allow: whoever waits for his next road may begin it, and all set out
// again when a quarter is back.
class Marches : public Owner {
 public:
  void goOn() {
    for (const int heroID : std::exchange(moved_, {})) {
      const auto move = mediator().moveOf(heroID);
      if (!move) ++back_;
      if (move && move->isMoving()) move->walkOneRoad(move->runPath().front()->destCityId, 0);
    }
    if (back_ > HEROES / 4) sendOut();
  }

 protected:
  void initialize() override {
    mediator().moved().add(scope(), [this](int heroID) { moved_.push_back(heroID); });
    sendOut();
  }

 private:
  void sendOut() {
    List<HeroMoveInfoData> ways;
    for (const auto& hero : PlayerModelLocator::instance().heros) ways.push_back(wayOf(*hero));
    mediator().setHerosMove(ways);
    std::erase_if(moved_, [](int heroID) { return !mediator().moveOf(heroID); });
    back_ = 0;
  }

  std::vector<int> moved_;
  int back_ = 0;
};

bool heroesMarch() {
  if (!openMap()) return false;
  const auto cities = denseCities();
  hireHeroes(cities);
  mediator().resetMapPlaceByID(cities.front());
  const auto marches = make<Marches>();
  const auto goOn = [&](int) { marches->goOn(); };
  for (int frame = 0; frame < 80; ++frame) goOn(frame), DeviceWindow::step();
  until([] { return false; }, 1ms, 2s);  // the ground and the figures are loaded
  return costsLikeBareLoop("200 heroes march, processor", goOn, 4);
}

const Scene MARCHES{
    "marches", heroesMarch, {.width = 1920, .height = 1080, .isRasterised = false}};

}  // namespace
