#include "game/module/world/CityLayer.h"

#include "framework/logger/Log.h"
#include "game/common/managers/ActivityManager.h"
#include "game/common/managers/StageManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/model/CrossCountryModelLocator.h"
#include "game/common/resource/ResourcePath.h"
#include "game/common/world/WorldMediator.h"
#include "game/component/GIcon.h"
#include "game/constant/ActivityType.h"
#include "game/module/world/ActBarItem.h"
#include "game/module/world/WorldCityItem.h"
#include "game/net/protocol/World.h"
#include "platform/motion/Tween.h"

namespace {

constexpr float BLOCK = WorldMediator::BLOCK_SIZE;

}  // namespace

void CityLayer::initialize() {
  Container::initialize();
  const WorldModel& model = mediator_.model();
  ground_ = add(make<Container>());
  cities_ = add(make<Container>());
  boxes_ = add(make<Container>());
  boxes_->setTouchable(false);
  for (int row = 0; row < mediator_.blockCount(); ++row) {
    for (int column = 0; column < mediator_.blockCount(); ++column) {
      const auto picture = make<GIcon>(Point{BLOCK, BLOCK});
      picture->setPosition({static_cast<float>(column) * BLOCK, static_cast<float>(row) * BLOCK});
      const bool isHidden = std::ranges::any_of(model.hideBlockList, [=](const auto& hidden) {
        return hidden->x == row + 1 && hidden->y == column + 1;
      });
      blocks_.push_back({picture, row, column, isHidden});
    }
  }
  Log::log(this, "initCities:" + textOf(model.cityList.size()));
  for (const auto& city : model.cityList) {
    items_[city->id] = cities_->add(make<WorldCityItem>(mediator_, city));
  }
  initActivity();
}

Ptr<WorldCityItem> CityLayer::getCityItem(int cityID) const {
  const auto found = items_.find(cityID);
  return found == items_.end() ? nullptr : found->second;
}

std::string CityLayer::pictureOf(const Block& block) const {
  const auto& model = mediator_.model();
  const std::string kind = block.isHidden && model.precondition ? "block_p" : "block";
  return ResourcePath::getWorldBlockImage(
      kind + textOf(block.row + 1) + "_" + textOf(block.column + 1),
      model.map == WorldMap::War ? WorldType::Cross : WorldType::Home);
}

void CityLayer::setVisible(Point corner) {
  const float scale = WorldMediator::scaleValue();
  const Rect stage{0, 0, static_cast<float>(StageManager::stageLayoutWidth),
                   static_cast<float>(StageManager::stageLayoutHeight)};
  for (const Block& block : blocks_) {
    const Point at = corner + block.picture->position() * scale;
    const bool isSeen = at.x < stage.width && at.y < stage.height && at.x + BLOCK * scale > 0 &&
                        at.y + BLOCK * scale > 0;
    if (!isSeen) {
      block.picture->removeFromParent();
      continue;
    }
    if (const auto path = pictureOf(block); path != block.picture->url()) {
      block.picture->setSource(path);
    }
    if (!block.picture->parent()) ground_->add(block.picture);
  }
  for (const auto& [id, city] : items_) {  // each lies within a block's size of its point
    const Point at = corner + city->position() * scale;
    const float room = BLOCK * scale;
    city->setVisible(at.x > -room && at.y > -room && at.x < stage.width + room &&
                     at.y < stage.height + room);
  }
}

void CityLayer::initBoxes() {
  const auto& known = mediator_.model().roadManager().boxBojList;
  boxes_->removeAll();
  boxImgs_.clear();
  for (const auto& chest : mediator_.model().chests) {
    const auto box = known.find(chest->chestID);
    if (box == known.end()) continue;
    const Point middle{static_cast<float>(box->second->x), static_cast<float>(box->second->y)};
    boxImgs_[chest->chestID] = boxes_->add(image("7/image 1360", {50, 50}), middle - Point{25, 25});
  }
}

void CityLayer::openBoxByID(int boxID) {
  const auto found = boxImgs_.find(boxID);
  if (found == boxImgs_.end()) return;
  const auto box = found->second;
  boxImgs_.erase(found);
  if (!isOnStage()) return box->removeFromParent();
  box->setTexture(StyleManager::texture("7/image 386"));
  tween(*box, {.alpha = 0}, 1s, {.done = [raw = box.get()] { raw->removeFromParent(); }});
}

// Over each city that is fought for in an activity there is a bar.
void CityLayer::initActivity() {
  const auto show = [this](const List<ActivityInfoData>& activities, bool isRunning) {
    constexpr int RUNS = 1;
    if (!actContainer_) actContainer_ = add(make<Container>());
    actContainer_->removeAll();
    if (!isRunning) return;
    for (const auto& activity : activities) {
      if (activity->activityType != ActivityType::CITY_ATK_DEF || activity->status != RUNS)
        continue;
      actContainer_->add(make<ActBarItem>(mediator_, activity));
    }
  };
  if (mediator_.model().map == WorldMap::Home) {
    auto& home = ActivityManager::instance();
    home.bind(&ActivityManager::activities, this,
              [=, &home] { show(home.activities, home.isRunning); });
  } else if (mediator_.model().map == WorldMap::Quest) {
    auto& quest = CrossCountryModelLocator::getInstance();
    quest.bind(&CrossCountryModelLocator::activities, this,
               [=, &quest] { show(quest.activities, quest.isInBattle); });
  }
}
