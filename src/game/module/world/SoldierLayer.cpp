#include "game/module/world/SoldierLayer.h"

#include <cmath>

#include "framework/animation/FrameMoviePlayer.h"
#include "framework/bus/NResponder.h"
#include "framework/logger/Log.h"
#include "game/common/managers/StageManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/resource/ResourceManager.h"
#include "game/common/world/WorldMediator.h"
#include "game/constant/ApplicationCMD.h"
#include "platform/display/Gpu.h"
#include "platform/display/Touch.h"

namespace {

PlayerModelLocator& player() { return PlayerModelLocator::instance(); }

std::string prefixOf(int soldierType) {
  constexpr const char* KINDS[] = {"foot_", "foot_", "shoot_", "rider_", "instrument_"};
  return KINDS[soldierType >= 0 && soldierType < 5 ? soldierType : 0];
}

// The way he looks: down, and on from there against the clock.
const char* poseOf(Point from, Point to) {
  constexpr float EIGHTH = 0.3925f;
  constexpr const char *RIGHTS[] = {"d5", "d4", "d3", "d2", "d1"},
                       *LEFTS[] = {"d5", "d6", "d7", "d8", "d1"};
  if (from == to) return "d0";
  const float across = std::abs(to.x - from.x), angle = std::atan2(to.y - from.y, across);
  const int step = angle > 3 * EIGHTH    ? 4
                   : angle > EIGHTH      ? 3
                   : angle > -EIGHTH     ? 2
                   : angle > -3 * EIGHTH ? 1
                                         : 0;
  return (to.x >= from.x ? RIGHTS : LEFTS)[step];
}

// A dashed line along one road.
class RoadLine final : public Node {
 public:
  explicit RoadLine(const std::vector<Point>& points) {
    constexpr float STEP = 15, DASH = 0.75f, HALF = 1.5f;
    constexpr std::size_t MOST = 10'000;  // an update may lead a road anywhere
    for (std::size_t i = 1; i < points.size(); ++i) {
      const Point way = points[i] - points[i - 1];
      const float length = std::hypot(way.x, way.y);
      const int count = static_cast<int>(length / STEP);
      if (count == 0 || dashes_.size() + count > MOST) continue;
      const Point step = way * (1 / static_cast<float>(count)), dash = step * DASH;
      const Point aside = Point{-way.y, way.x} * (HALF / length);
      for (int n = 0; n < count; ++n) {
        const Point at = points[i - 1] + step * static_cast<float>(n);
        dashes_.push_back({at + aside, at + dash + aside, at + dash - aside, at - aside});
      }
    }
    if (dashes_.empty()) return;
    area_ = ::bounds(dashes_.front());
    for (const Corners& dash : dashes_) area_ = area_.joinedWith(::bounds(dash));
  }

  Rect content() const override { return area_.rect(); }

 protected:
  void paint(const Place& place, Canvas& canvas) const override {
    if (!place.lens->clip.overlaps(::bounds(place.matrix * area_))) return;
    const Texels white = Texels::of(Gpu::white(), {1, 1, 1, 1});
    for (const auto& [a, b, c, d] : dashes_) {
      const Matrix& at = place.matrix;
      canvas.draw(place, Corners{at * a, at * b, at * c, at * d}, white, rgb(0xbb0000));
    }
  }

 private:
  std::vector<Corners> dashes_;
  Box area_;
};

}  // namespace

WorldSoldierItem::WorldSoldierItem(WorldMediator& mediator, Ptr<UserHeroData> hero)
    : mediator_(mediator), hero_(std::move(hero)) {}

void WorldSoldierItem::initialize() {
  Container::initialize();
  soldierTypeName_ = prefixOf(hero_->soldierType);
  const auto figures = [pack = ResourceManager::getTextureResource("7")](const std::string& pose) {
    return pack ? pack->getTextures(pose) : std::vector<Ptr<const Texture>>();
  };
  std::vector<std::string> poses;
  for (int pose = 0; pose <= 8; ++pose) poses.push_back(soldierTypeName_ + "d" + textOf(pose));
  movie_ = add(make<FrameMoviePlayer>(figures, poses, poses.front(), 9.f), {25, 0});
  movie_->setScale(0.75f);
  movie_->setTouchable(false);  // the city lies beneath
  namebarImg_ = add(image("7/namebg"), {0, -26});
  namebarImg_->on(TAPPED, this, &WorldSoldierItem::choose);
  constexpr float EMBLEM = 22;
  const auto name = add(label("black-bf-16", hero_->name,
                              {.align = Align::Center, .maxWidth = namebarImg_->width() - EMBLEM}));
  name->setShrinks(true);
  name->setTouchable(false);
  name->setPosition({EMBLEM, std::floor((namebarImg_->height() - name->height()) / 2) - 26});
  hero_->in(mediator_.model().world()).bind(&HeroPlace::cityID, this, &WorldSoldierItem::follow);
}

void WorldSoldierItem::choose(const Touch& touch) {
  constexpr float DRAGS = 20;
  const Point way = touch.position() - touch.start();
  if (std::hypot(way.x, way.y) > DRAGS * StageManager::scaleFactor) return;
  mediator_.model().setProperty(&WorldModel::currentSelectedHeroID, hero_->heroID);
  NResponder::dispatch(ApplicationCMD::CITY_SELECT_SOLDIER_LIST);
}

void WorldSoldierItem::setSelected(bool selected) {
  namebarImg_->setTexture(StyleManager::texture(selected ? "7/namebar2" : "7/namebg"));
}

void WorldSoldierItem::playAnimation(const char* pose, int loopCount) {
  const std::string animation = soldierTypeName_ + pose;
  if (movie_->currentAnimation() != animation) movie_->playAnimation(animation, loopCount);
}

void WorldSoldierItem::follow() {
  move_ = mediator_.moveOf(hero_->heroID);
  if (move_ && !move_->isRuning()) move_ = nullptr;
  setAnimated(move_ != nullptr);
  if (move_) {
    playAnimation(poseOf(move_->prePoint(), move_->currPoint()));
    return advance({});
  }
  playAnimation("d0", 1);
  const auto city = mediator_.getCityDataById(hero_->getCityID(mediator_.model().world()));
  if (city) setPosition({static_cast<float>(city->x) + 20, static_cast<float>(city->y) + 20});
}

void WorldSoldierItem::advance(Time) {
  if (move_ && move_->isRuning()) setPosition(move_->place() - Point{50, 50});
}

// Most heroes are out of sight on a large map.
void WorldSoldierItem::paint(const Place& place, Canvas& canvas) const {
  constexpr Rect ROOM{-20, -40, 170, 120};
  const Box room = ::bounds(place.matrix * Box(ROOM));
  if (place.lens->clip.overlaps(room)) Container::paint(place, canvas);
}

void SoldierLayer::initialize() {
  Container::initialize();
  lines_ = add(make<Container>());
  lines_->setTouchable(false);
  figures_ = add(make<Container>());
  mediator_.moved().add(scope(), [this](int heroID) { moved(heroID); });
  player().bind(&PlayerModelLocator::heros, this, &SoldierLayer::resetHeros);
  mediator_.model().bind(&WorldModel::currentSelectedHeroID, this, &SoldierLayer::select);
}

void SoldierLayer::enterStage() {
  Container::enterStage();
  resetHeros();
}

void SoldierLayer::resetHeros() {
  if (!isOnStage()) return select();
  figures_->removeAll();
  items_.clear();
  for (const auto& hero : player().heros) {
    if (hero->getCityID(mediator_.model().world()) <= 0) {
      Log::error(this, "有武将城池数据为0");
    }
    const auto item = make<WorldSoldierItem>(mediator_, hero);
    items_[hero->heroID] = item;
    figures_->insert(item, 0);
  }
  for (const auto& [heroID, drawn] : std::exchange(paths_, {})) dropRoads(drawn);
  for (const auto& [heroID, move] : mediator_.moves()) drawRoads(heroID);
  select();
}

void SoldierLayer::select() {
  auto& model = mediator_.model();
  const auto isChosen = [&](const auto& hero) {
    return hero->heroID == model.currentSelectedHeroID;
  };
  if (std::ranges::none_of(player().heros, isChosen)) {
    const int first = player().heros.empty() ? -1 : player().heros.front()->heroID;
    if (model.currentSelectedHeroID != first) {
      return model.setProperty(&WorldModel::currentSelectedHeroID, first);
    }
  }
  for (const auto& [heroID, item] : items_) {
    const bool isSelected = heroID == model.currentSelectedHeroID;
    item->setSelected(isSelected);
    if (isSelected) figures_->add(item);
  }
}

void SoldierLayer::moved(int heroID) {
  if (const auto item = items_.find(heroID); item != items_.end()) item->second->follow();
  drawRoads(heroID);
}

void SoldierLayer::drawRoads(int heroID) {
  static const List<WorldHop> NONE;
  const auto move = mediator_.moveOf(heroID);
  const auto& path = move ? move->runPath() : NONE;
  auto& drawn = paths_[heroID];
  if (drawn == path) return;
  for (const auto& hop : path) {
    Road& road = roads_[{hop->fromCityId, hop->destCityId}];
    if (++road.marches == 1) road.line = lines_->add(make<RoadLine>(hop->points));
  }
  dropRoads(std::exchange(drawn, path));
}

void SoldierLayer::dropRoads(const List<WorldHop>& path) {
  for (const auto& hop : path) {
    const auto road = roads_.find({hop->fromCityId, hop->destCityId});
    if (--road->second.marches > 0) continue;
    road->second.line->removeFromParent();
    roads_.erase(road);
  }
}
