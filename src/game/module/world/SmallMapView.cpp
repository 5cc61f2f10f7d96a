#include "game/module/world/SmallMapView.h"

#include <cmath>

#include "game/common/ColorUtil.h"
#include "game/common/managers/ActivityManager.h"
#include "game/common/managers/StageManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/resource/ResourcePath.h"
#include "game/common/world/Pixels.h"
#include "game/component/GIcon.h"
#include "game/net/protocol/Randomevent.h"
#include "game/net/protocol/Shared.h"
#include "platform/core/Loop.h"

namespace {

constexpr int MARK = 10;  // a city's, with its border

// A small octagon with a dark rim, in the colour of whoever holds the city.
std::uint32_t pixelOfMark(int x, int y, std::uint32_t rim, std::uint32_t inside) {
  const int across = std::min(x, MARK - 1 - x), down = std::min(y, MARK - 1 - y);
  const int fromCorner = across + down;
  if (across == 0 || down == 0) return fromCorner < 3 ? 0 : rim;
  if (fromCorner <= 3) return rim;
  return fromCorner == 4 && across != down ? pixelOf(rgb(0x333333)) : inside;
}

void drawMark(Bitmap& picture, Point at, std::uint32_t rim, std::uint32_t inside) {
  const int left = static_cast<int>(at.x), top = static_cast<int>(at.y);
  for (int y = 0; y < MARK; ++y) {
    for (int x = 0; x < MARK; ++x) {
      const bool isIn = left + x >= 0 && left + x < picture.width && top + y >= 0 &&
                        top + y < picture.height;
      const auto pixel = pixelOfMark(x, y, rim, inside);
      if (isIn && pixel != 0) picture.at(left + x, top + y) = pixel;
    }
  }
}

}  // namespace

void SmallMapView::initialize() {
  WorldModel& map = mediator_.model();
  const bool isWar = map.map == WorldMap::War;
  setClip(Rect{0, 0, WIDTH, HEIGHT});
  const auto ground = add(make<GIcon>(Point{WIDTH, HEIGHT}));
  const auto showGround = [=](bool isOpen) {
    ground->setSource(ResourcePath::getWorldBlockImage(isWar && isOpen ? "block_p_bg" : "block_bg",
                                                       isWar ? WorldType::Cross : WorldType::Home));
  };
  isWar ? map.bind(&WorldModel::precondition, ground.get(), showGround) : showGround(false);
  cities_ = add(make<Picture>());
  events_ = add(make<Container>());
  events_->setTouchable(false);
  box_ = add(image("7/sj_xuyu", {}, {15, 15, 75, 30}));
  position_ = add(image("7/image 1220", {24, 24}));
  position_->setTouchable(false);

  map.bind(&WorldModel::cityInfos, this, &SmallMapView::follow);
  map.bind(&WorldModel::randomEventData, this, &SmallMapView::drawEvents);
  map.bind(&WorldModel::currentCityID, this, &SmallMapView::showPosition);
  on(TOUCHED, this, &SmallMapView::drag);
}

Point SmallMapView::placeOf(const WorldCity& city) const {
  const float size = mediator_.worldSize();
  return {static_cast<float>(city.x) * WIDTH / size, static_cast<float>(city.y) * HEIGHT / size};
}

void SmallMapView::follow() {
  const WorldModel& map = mediator_.model();
  std::vector<Mark> marks;
  for (const auto& city : map.cityInfos) {
    marks.push_back({city->cityID, city->country, city->fighting > 0});
  }
  const bool isAnew = std::exchange(refreshTime_, map.refreshTime) != map.refreshTime;
  if (marks == marks_ && !isAnew) return;
  marks_ = std::move(marks);
  if (isAnew) return draw();
  isStale_ = true;
  quiet_.end();
  if (!isOpen_ || map.map == WorldMap::Quest) return;
  Loop::clock().after(quiet_, 5500ms, [this] { draw(); });  // wars come in bursts
}

void SmallMapView::setOpen(bool open) {
  isOpen_ = open;
  quiet_.end();
  if (!open) return;
  isStale_ ? draw() : drawEvents();
}

void SmallMapView::draw() {
  isStale_ = false;
  Bitmap picture{static_cast<int>(WIDTH), static_cast<int>(HEIGHT),
                 std::vector<std::uint32_t>(static_cast<std::size_t>(WIDTH * HEIGHT))};
  for (const Mark& mark : marks_) {
    const auto city = mediator_.getCityDataById(mark.city);
    if (!city) continue;
    drawMark(picture, placeOf(*city), pixelOf(mark.isFighting ? ColorUtil::RED : ColorUtil::BLACK),
             pixelOf(ColorUtil::getColorByCountry(mark.country)));
  }
  cities_->setTexture(std::make_shared<Texture>(make<Sheet>(picture)));
  drawEvents();
  showPosition();
}

void SmallMapView::drawEvents() {
  events_->removeAll();
  for (const auto& event : mediator_.model().randomEventData) {
    const auto city = mediator_.getCityDataById(event->cityId);
    if (!city || ActivityManager::instance().hasAtkAndDefTaskByCityId(event->cityId)) continue;
    const Point at = placeOf(*city);
    events_->add(image("7/random_event_small"), {std::floor(at.x) - 4, std::floor(at.y) - 4});
  }
}

void SmallMapView::showPosition() {
  const auto city = mediator_.getCityDataById(mediator_.model().currentCityID);
  if (city) position_->setPosition(placeOf(*city) - Point{7, 7});
}

void SmallMapView::resize() {
  const auto part = [this](int stage) {
    return std::min(1.f, static_cast<float>(stage) / mediator_.worldWidth());
  };
  box_->setSize(std::floor(WIDTH * part(StageManager::stageLayoutWidth)),
                std::floor(HEIGHT * part(StageManager::stageLayoutHeight)));
}

void SmallMapView::resetBox(Point place) {
  place_ = place;
  const float size = mediator_.worldWidth();
  box_->setPosition({std::floor(std::max(0.f, -place.x) * WIDTH / size),
                     std::floor(std::max(0.f, -place.y) * HEIGHT / size)});
}

void SmallMapView::drag(Touch& touch) {
  if (touch.phase() == Phase::Cancelled) return resetBox(place_);
  const Point finger = touch.in(*this);
  const auto around = [](float at, float size, float room) {
    return std::floor(std::clamp(at - size / 2, 0.f, room - size));
  };
  const Point corner{around(finger.x, box_->width(), WIDTH),
                     around(finger.y, box_->height(), HEIGHT)};
  box_->setPosition(corner);
  if (touch.phase() != Phase::Ended) return;
  const float size = mediator_.worldWidth();
  mediator_.resetPlace({-corner.x * size / WIDTH, -corner.y * size / HEIGHT});
}
