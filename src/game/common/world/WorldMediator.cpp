#include "game/common/world/WorldMediator.h"

#include <cmath>

#include "framework/bus/NResponder.h"
#include "framework/logger/Log.h"
#include "game/common/GameConfig.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StageManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/managers/WorldMessageManager.h"
#include "game/common/model/BattleModelLocator.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/constant/ApplicationCMD.h"
#include "game/net/protocol/Buff.h"
#include "game/net/protocol/Player.h"
#include "game/net/protocol/Shared.h"
#include "game/net/protocol/World.h"
#include "platform/data/Text.h"

namespace {

PlayerModelLocator& player() { return PlayerModelLocator::instance(); }

// Each time the nearest of those that are left.
std::vector<Point> inWalkingOrder(std::vector<Point> points) {
  constexpr std::size_t MOST = 1000;  // an update may bring more, and 400,000 take minutes
  if (points.size() > MOST) return points;
  std::vector<Point> ordered;
  while (!points.empty()) {
    const Point at = ordered.empty() ? points.front() : ordered.back();
    const auto nearest = std::ranges::min_element(points, {}, [at](Point point) {
      const Point way = point - at;
      return way.x * way.x + way.y * way.y;
    });
    ordered.push_back(*nearest);
    points.erase(nearest);
  }
  return ordered;
}

}  // namespace

void WorldMediator::initialize() {
  player().bind(&PlayerModelLocator::heros, this, &WorldMediator::followHeros);
  model_.bind(&WorldModel::currentSelectedHeroID, this, &WorldMediator::markCities);
  NResponder::add(ApplicationCMD::ON_DISCONNECT, this, &WorldMediator::clearMoves);
  NResponder::add(ApplicationCMD::GC_LOGIN_RESULT, this, &WorldMediator::clearMoves);
  NResponder::add(ApplicationCMD::GC_FAILED_MSG, this, &WorldMediator::refused);
  NResponder::add(ApplicationCMD::GC_START_MOVE, this,
                  [this](int heroID, int, int target, int box, WorldType world) {
                    const auto move = moveOf(heroID);
                    if (move && world == model_.world()) move->walkOneRoad(target, box);
                  });
  NResponder::add(ApplicationCMD::GC_STOP_MOVE, this, [this](int heroID, int, WorldType world) {
    const auto move = moveOf(heroID);
    if (move && world == model_.world()) move->stop();
  });
}

float WorldMediator::worldSize() const { return model_.map == WorldMap::War ? 1536 : 4096; }
int WorldMediator::blockCount() const { return static_cast<int>(worldSize() / BLOCK_SIZE); }
float WorldMediator::scaleValue() { return GameConfig::platform > 0 ? 0.8f : 1; }

Point WorldMediator::clamped(Point place) const {
  const auto fit = [map = worldWidth()](float at, int size) {
    const auto stage = static_cast<float>(size);
    return map < stage ? (stage - map) / 2 : std::clamp(at, stage - map, 0.f);
  };
  return {fit(place.x, StageManager::stageLayoutWidth),
          fit(place.y, StageManager::stageLayoutHeight)};
}

void WorldMediator::resetPlace(Point place) const {
  if (const auto screen = bigMap_.lock()) screen->resetPlace(clamped(place));
}

void WorldMediator::resetMapPlaceByID(int cityID) const {
  constexpr float TO_ITS_MIDDLE = 40;
  Log::log(nullptr, "resetMapPlaceByID:" + textOf(cityID));
  const auto city = getCityDataById(cityID);
  if (!city) return;
  const auto at = [](int value, int stage) {
    return static_cast<float>(stage) / 2 -
           (std::floor(static_cast<float>(value) * scaleValue()) + TO_ITS_MIDDLE);
  };
  resetPlace(
      {at(city->x, StageManager::stageLayoutWidth), at(city->y, StageManager::stageLayoutHeight)});
}

void WorldMediator::viewBattle(int cityID) const {
  BattleModelLocator::getInstance().countryBattleCityID = cityID;
  WorldMessageManager::CG_VIEW_WORLD_BATTLE(model_.world(), cityID);
}

// As players type it.
bool WorldMediator::gotoCityByName(const std::string& name) const {
  const std::string wanted = lowerCase(trimmed(name));
  const auto city = std::ranges::find(model_.cityList, wanted,
                                      [](const auto& each) { return lowerCase(each->name); });
  if (city == model_.cityList.end()) return false;
  resetMapPlaceByID((*city)->id);
  return true;
}

bool WorldMediator::gotoWorldCityPlaceByName(const std::string& name) const {
  const auto city = std::ranges::find(model_.cityList, name, &WorldCity::name);
  if (city == model_.cityList.end()) return false;
  model_.guideToWorldCity((*city)->id);
  return true;
}

Ptr<Node> WorldMediator::getCityItem(int cityID) const {
  const auto screen = bigMap_.lock();
  return screen ? screen->getCityItem(cityID) : nullptr;
}

Ptr<WorldCity> WorldMediator::getCityDataById(int cityID) const {
  const auto& cities = model_.roadManager().vertexObjList;
  const auto found = cities.find(cityID);
  return found == cities.end() ? nullptr : found->second;
}

Ptr<WorldCityInfoData> WorldMediator::getCityInfoDataById(int cityID) const {
  const auto found = model_.cityInfoArr.find(cityID);
  return found == model_.cityInfoArr.end() ? nullptr : found->second;
}

bool WorldMediator::isCapital(int cityID) const {
  return std::ranges::count(model_.capitals, cityID) > 0;
}

bool WorldMediator::isPreconditionCity(int cityID) const {
  const auto city = getCityDataById(cityID);
  return city && city->precondition && !model_.precondition;
}

void WorldMediator::gotoCityByID(int from, int to, int heroID, Order order) {
  const auto present = moveOf(heroID);
  if (from == to || (present && present->isMoving())) return;
  const bool isTold = order == Order::Gather;
  const auto path = model_.roadManager().getPathByAStar(from, to);
  auto walk = getWalkPath(path);
  if (walk.empty()) {
    if (path.empty() || isTold) TipManager::bubble(localText("World.haveNoPath"));
    return;
  }
  WorldMessageManager::CG_REQUEST_MOVE(model_.world(), heroID, to, path);
  runTo(std::move(walk), heroID);
  if (isTold) TipManager::bubble(localText("Battle.conveneSuccessful"));
}

void WorldMediator::setHerosMove(const List<HeroMoveInfoData>& heros) {
  clearMoves();
  for (const auto& hero : heros) runTo(getWalkPath(hero->pathes), hero->heroID);
}

void WorldMediator::runTo(List<WorldHop> path, int heroID) {
  const auto isHe = [=](const auto& hero) { return hero->heroID == heroID; };
  if (std::ranges::none_of(player().heros, isHe)) return;
  auto& move = moves_[heroID];
  if (!move) move = make<HeroMoveData>(*this, heroID);
  Ptr<HeroMoveData>(move)->runTo(std::move(path));  // whoever is told may end it
}

Ptr<HeroMoveData> WorldMediator::moveOf(int heroID) const {
  const auto found = moves_.find(heroID);
  return found == moves_.end() || found->second->runPath().empty() ? nullptr : found->second;
}

void WorldMediator::clearMoves() {
  for (const auto& [heroID, move] : std::exchange(moves_, {})) move->clear();
}

// The server doesn't say which request it refuses.
void WorldMediator::refused() {
  Ptr<HeroMoveData> longest;
  for (const auto& [heroID, move] : moves_) {
    const bool isLonger = !longest || move->waitingSince() < longest->waitingSince();
    if (move->isMoving() && isLonger) longest = move;
  }
  if (longest) longest->clear();
}

List<WorldHop> WorldMediator::getWalkPath(const std::vector<int>& cities) const {
  List<WorldHop> path;
  for (std::size_t i = 1; i < cities.size(); ++i) {
    auto points = getPath(cities[i - 1], cities[i]);
    if (points.empty()) continue;
    path.push_back(std::make_shared<WorldHop>(
        WorldHop{cities[i - 1], cities[i], inWalkingOrder(std::move(points))}));
  }
  return path;
}

// From one city's end of the road to the other's.
std::vector<Point> WorldMediator::getPath(int from, int to) const {
  const auto& roads = model_.roadManager().roadList;
  const auto moveToEnd = [](std::vector<Point> points, std::size_t end) {
    if (end < points.size())
      std::rotate(points.begin() + end, points.begin() + end + 1, points.end());
    return points;
  };
  const auto road = roads.find(textOf(from) + "-" + textOf(to));
  if (road != roads.end()) return moveToEnd(RoadManager::getRoads(road->second), 1);
  const auto back = roads.find(textOf(to) + "-" + textOf(from));
  return back == roads.end() ? std::vector<Point>()
                             : moveToEnd(RoadManager::getRoads(back->second), 0);
}

void WorldMediator::openBoxByID(int boxID) const {
  if (boxID <= 0) return;
  std::erase_if(model_.chests, [=](const auto& chest) { return chest->chestID == boxID; });
  if (const auto screen = bigMap_.lock()) screen->openBoxByID(boxID);
}

void WorldMediator::playEffect(int effectID, int cityID) const {
  if (const auto screen = bigMap_.lock()) screen->playEffect(effectID, cityID);
}

void WorldMediator::startPutStrategy(Ptr<CivilOfficialData> civil) const {
  model_.setProperty(&WorldModel::currentCivilData, std::move(civil));
}

void WorldMediator::stopPutStrategy() const { startPutStrategy(nullptr); }

void WorldMediator::closeSmallMap() const {
  if (const auto screen = bigMap_.lock()) screen->closeSmallMap();
}

// Roads end with the service of who marched there, and each change of place changes what is near.
void WorldMediator::followHeros() {
  const auto isGone = [](const auto& entry) {
    return std::ranges::none_of(player().heros,
                                [&](const auto& hero) { return hero->heroID == entry.first; });
  };
  std::vector<Ptr<HeroMoveData>> gone;
  for (const auto& entry : moves_) {
    if (isGone(entry)) gone.push_back(entry.second);
  }
  std::erase_if(moves_, isGone);
  for (const auto& move : gone) move->clear();

  standing_ = make<Owner>();
  const auto changed = [this](const int& city, const int& before) {
    if (city != before) markCities();
  };
  for (const auto& hero : player().heros) {
    hero->in(model_.world()).bind(&HeroPlace::cityID, standing_.get(), changed);
  }
  markCities();
}

void WorldMediator::markCities() const {
  std::set<int> taken, near;
  int selected = -1;
  for (const auto& hero : player().heros) {
    const int city = hero->getCityID(model_.world());
    if (hero->heroID == model_.currentSelectedHeroID) selected = city;
    if (model_.isCrossWorld() || !taken.insert(city).second) continue;
    const auto neighbours = model_.roadManager().vertexList.find(city);
    if (neighbours == model_.roadManager().vertexList.end()) continue;
    near.insert(neighbours->second.begin(), neighbours->second.end());
  }
  model_.setProperty(&WorldModel::moveCities, std::move(near));
  model_.setProperty(&WorldModel::currentCityID, selected);
}
