#include "game/module/world/FogLayer.h"

#include <cmath>

#include "game/common/managers/BattleManager.h"
#include "game/common/managers/StageManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/model/SoundModelLocator.h"
#include "game/common/world/WorldMediator.h"
#include "game/constant/CapitalType.h"
#include "game/net/protocol/World.h"
#include "platform/control/ProgressBar.h"
#include "platform/display/Touch.h"
#include "platform/motion/Tween.h"

void WorldForItem::initialize() {
  Container::initialize();
  add(image("7/mw_di"));
  progressBar_ = add(make<ProgressBar>(), {52, 19});
  progressBar_->setBack(image("7/zd-jdtb_back"));
  progressBar_->setFill(image("7/zd-jdtb_fill", {14, 14}, {7, 5, 90, 2}));
  progressBar_->setSize(104, 14);
  progressBar_->setRange(0, 100);
  add(image("7/sj_zhan"), {59, 50});
  on(TOUCHED, this, &WorldForItem::touched);
}

void WorldForItem::setData(const Ptr<WorldFogInfoData>& data) {
  data_ = data;
  progressBar_->setValue(100 - data->percentage);
  const auto texture = StyleManager::texture(CapitalType::getIcon(data->dropType));
  if (!inputImg_) inputImg_ = add(make<Picture>(texture), {1, 1});
  inputImg_->setTexture(texture);
  inputImg_->setSize(50, 50);
}

void WorldForItem::touched(Touch& touch) {
  constexpr float TAP_ENDS = 20;
  if (touch.phase() == Phase::Moved) return;
  setAlpha(touch.phase() == Phase::Began ? 0.7f : 1);
  if (touch.phase() != Phase::Ended) return;
  SoundModelLocator::playSound(SoundType::SOUND_CLICK);
  const Point way = touch.position() - touch.start();
  if (std::hypot(way.x, way.y) < TAP_ENDS * StageManager::scaleFactor) open();
}

void WorldForItem::open() const {
  if (!data_) return;
  if (data_->unlocked > 0) return mediator_.model().deleteFogByID(fogID_);
  if (BattleManager::canBattle()) BattleManager::requestFogBattleInfo(fogID_);
}

void FogLayer::initialize() {
  Container::initialize();
  clouds_ = add(make<Container>());
  clouds_->setTouchable(false);
  marks_ = add(make<Container>());
  mediator_.model().bind(&WorldModel::fogCities, this, &FogLayer::showClouds);
  mediator_.model().bind(&WorldModel::fogInfos, this, &FogLayer::showItems);
}

void FogLayer::enterStage() {
  Container::enterStage();
  showClouds();
  showItems();
}

void FogLayer::showClouds() {
  if (!isOnStage()) return;
  const auto& covered = mediator_.model().fogCities;
  std::erase_if(fogImgs_, [&](const auto& entry) {
    if (covered.contains(entry.first)) return false;
    const auto raw = entry.second.get();
    tween(*raw, {.alpha = 0}, 800ms, {.done = [raw] { raw->removeFromParent(); }});
    return true;
  });
  const auto isMain = [this](int cityID) {
    return std::ranges::any_of(mediator_.model().roadManager().fogObjList,
                               [=](const auto& entry) { return entry.second->city == cityID; });
  };
  for (const int cityID : covered) {
    const auto city = mediator_.getCityDataById(cityID);
    if (!city || fogImgs_.contains(cityID)) continue;
    const Point at{static_cast<float>(city->x), static_cast<float>(city->y)};
    fogImgs_[cityID] = isMain(cityID)
                           ? clouds_->add(image("7/wu", {855, 355}), at - Point{380, 150})
                           : clouds_->add(image("7/wu_2", {414, 132}), at - Point{150, 20});
  }
}

void FogLayer::showItems() {
  if (!isOnStage()) return;
  const auto& regions = mediator_.model().fogInfos;
  std::erase_if(items_, [&](const auto& entry) {
    const auto isThat = [&](const auto& fog) { return fog->fogID == entry.first; };
    if (std::ranges::any_of(regions, isThat)) return false;
    entry.second->removeFromParent();
    return true;
  });
  for (const auto& fog : regions) {
    const auto& known = mediator_.model().roadManager().fogObjList;
    const auto region = known.find(fog->fogID);
    const auto city =
        region == known.end() ? nullptr : mediator_.getCityDataById(region->second->city);
    if (!city) continue;
    auto& item = items_[fog->fogID];
    if (!item) {
      item = marks_->add(make<WorldForItem>(mediator_, fog->fogID),
                         {static_cast<float>(city->x), static_cast<float>(city->y)});
    }
    item->setData(fog);
  }
}
