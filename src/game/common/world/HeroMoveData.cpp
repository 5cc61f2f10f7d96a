#include "game/common/world/HeroMoveData.h"

#include <cmath>

#include "framework/logger/Log.h"
#include "game/common/managers/WorldMessageManager.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/world/WorldMediator.h"
#include "game/constant/Patience.h"
#include "platform/core/Loop.h"

namespace {

constexpr double USUAL_SPEED = 50;

}  // namespace

Ptr<UserHeroData> HeroMoveData::hero() const {
  return PlayerModelLocator::instance().getUserHeroDataByHeroID(heroID_);
}

Point HeroMoveData::place() const {
  const std::chrono::duration<float> passed = Loop::clock().now() - since_, whole = duration_;
  return prePoint_ + (currPoint_ - prePoint_) * std::min(passed / whole, 1.f);
}

void HeroMoveData::runTo(List<WorldHop> path) {
  if (path.empty()) return;
  if (runs_) {
    path.insert(path.begin(), runPath_.front());
    runPath_ = std::move(path);
    return mediator_.moved().call(heroID_);
  }
  runPath_ = std::move(path);
  request();
}

void HeroMoveData::request() {
  const int city = runPath_.front()->destCityId;
  waits_ = true;
  since_ = Loop::clock().now();
  Log::fatal(nullptr, "cgStartMove:heroID=" + textOf(heroID_) + ", toCityID=" + textOf(city));
  going_.end();
  Loop::clock().after(going_, LONGEST_ANSWER, [this] { clear(); });
  if (!WorldMessageManager::CG_START_MOVE(mediator_.model().world(), heroID_, city)) return clear();
  mediator_.moved().call(heroID_);
}

void HeroMoveData::walkOneRoad(int targetCityID, int boxID) {
  if (!waits_ || runPath_.front()->destCityId != targetCityID) return;
  waits_ = false;
  runs_ = true;
  boxID_ = boxID;
  next_ = 1;
  currPoint_ = runPath_.front()->points.front();
  if (const auto he = hero()) he->setCityID(targetCityID, mediator_.model().world());
  step();
}

void HeroMoveData::step() {
  const auto& points = runPath_.front()->points;
  do {
    if (next_ >= points.size()) return arrive();
    prePoint_ = std::exchange(currPoint_, points[next_++]);
    if (points.size() - next_ == (points.size() + 2) / 2) mediator_.openBoxByID(boxID_);
  } while (prePoint_ == currPoint_);
  const double speed = PlayerModelLocator::instance().heroMoveSpeed;
  const Point way = currPoint_ - prePoint_;
  since_ = Loop::clock().now();
  duration_ = std::chrono::round<Time>(
      std::chrono::duration<double>(std::hypot(way.x, way.y) / (speed > 0 ? speed : USUAL_SPEED)));
  going_.end();
  Loop::clock().after(going_, duration_, [this] { step(); });
  mediator_.moved().call(heroID_);
}

void HeroMoveData::arrive() {
  runs_ = false;
  runPath_.erase(runPath_.begin());
  runPath_.empty() ? clear() : request();
}

void HeroMoveData::stop() {
  if (!runs_) return clear();
  runPath_.resize(1);
  mediator_.moved().call(heroID_);
}

void HeroMoveData::clear() {
  going_.end();
  waits_ = runs_ = false;
  runPath_.clear();
  mediator_.moved().call(heroID_);
}
