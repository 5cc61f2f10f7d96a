#include "game/component/window/GroundView.h"

#include "game/common/managers/StageManager.h"
#include "game/common/resource/ResourcePath.h"

namespace {
constexpr Rect LAND{0, 0, 1280, 800};
constexpr float OF_THE_SKY = 0.75f;  // of what is too high for a wide stage; the rest from the foot
}

void GroundView::initialize() {
  land_ = add(make<Container>());
  ground_ = land_->add(make<GIcon>(Point{LAND.width, LAND.height}, memory_));
  setViewPort(LAND);  // whatever is loaded by then
}

// A picture that can't be had must not keep the player out.
void GroundView::prepareOpen(const std::any& opening, Call onPrepared) {
  checkInitialize();
  setGround(groundOf(opening));
  ground_->fetch(std::move(onPrepared));
}

void GroundView::setGround(int number) {
  ground_->setSource(ResourcePath::getAreaBackgroundPath(number));
}

void GroundView::onResize() {
  if (!land_) return;
  StageManager::cover(*land_, LAND.width, LAND.height);
  land_->setY(land_->y() * 2 * OF_THE_SKY);
}
