#include "game/module/world/WorldBase.h"

#include <cmath>

#include "game/common/managers/BattleManager.h"
#include "game/common/managers/EffectManager.h"
#include "game/common/managers/LayerManager.h"
#include "game/common/managers/StageManager.h"
#include "game/common/managers/WorldMessageManager.h"
#include "game/common/model/CrossWorldModelLocator.h"
#include "game/common/model/SoundModelLocator.h"
#include "game/common/resource/ResourcePath.h"
#include "game/common/world/WorldMediator.h"
#include "game/component/GIcon.h"
#include "game/constant/ApplicationCMD.h"
#include "game/module/world/CityLayer.h"
#include "game/module/world/FogLayer.h"
#include "game/module/world/Hangup.h"
#include "game/module/world/SmallMap.h"
#include "game/module/world/SoldierLayer.h"
#include "game/module/world/StrategyButton.h"
#include "game/module/world/WorldCityItem.h"
#include "game/net/protocol/Buff.h"
#include "game/net/protocol/Cross.h"
#include "game/net/protocol/World.h"
#include "platform/control/Button.h"
#include "platform/display/Touch.h"

WorldBase::WorldBase(WorldMap map) : model(WorldModel::of(map)), mediator(model.mediator()) {
  setTextures("world", "7", Memory::GivenBack);
}

void WorldBase::initialize() {
  Screen::initialize();
  container_ = add(make<Container>());
  container_->setScale(WorldMediator::scaleValue());
  container_->on(TOUCHED, this, &WorldBase::drag);
  const float size = mediator.worldSize();
  backIcon_ = container_->add(make<GIcon>(Point{size, size}, GIcon::Memory::Kept));
  backIcon_->setSource(ResourcePath::getWorldBlockImage(
      "block_bg", model.map == WorldMap::War ? WorldType::Cross : WorldType::Home));
  mediator.setBigMap(std::static_pointer_cast<WorldBase>(shared_from_this()));
  if (model.isCrossWorld()) {
    always(ApplicationCMD::GC_WORLD_CITY_INFO_UPDATECROSS, [this] {
      if (CrossWorldModelLocator::getInstance().entered == model.map) arrived();
    });
  } else {
    always(ApplicationCMD::GC_WORLD_CITY_INFO_UPDATE, &WorldBase::arrived);
  }
}

void WorldBase::prepareOpen(const std::any&, Call onPrepared) {
  stepBack_ = model.enter();
  if (model.isCrossWorld()) model.needRefreshWorld = true;
  checkInitialize();
  if (cityLayer_ && !model.needRefreshWorld) return onPrepared();
  onPrepared_ = std::move(onPrepared);
  opening_.end();
  if (cityLayer_) return ask();
  loading_ = 2;
  model.loadConfigs(opening_, [this] { loaded(); });
  backIcon_->fetch([this] { loaded(); });
}

void WorldBase::letGo() {
  Screen::letGo();
  if (const auto stepBack = std::exchange(stepBack_, nullptr)) stepBack();
}

void WorldBase::loaded() {
  if (--loading_ > 0) return;
  if (!cityLayer_) initComponent();
  ask();
}

void WorldBase::ask() {
  if (model.needRefreshWorld) {
    WorldMessageManager::CG_ENTER_WORLD(model.world());
  } else if (const auto prepared = std::exchange(onPrepared_, nullptr)) {
    arrived();
    prepared();
  }
}

void WorldBase::initComponent() {
  cityLayer_ = container_->add(make<CityLayer>(mediator));
  container_->add(make<SoldierLayer>(mediator));
  container_->add(make<FogLayer>(mediator));
  strategyBtn_ = add(make<StrategyButton>(mediator));
  smallMap_ = make<SmallMap>(mediator);
  add(make<Hangup>(model.hangupMediator()));
  placeParts();
  model.bind(&WorldModel::precondition, this, [this] {
    if (isOpen()) setBlocksImage();
  });
}

void WorldBase::arrived() {
  if (!cityLayer_ || !isLoaded()) return;  // the next opening shows how things stand
  cityLayer_->initBoxes();
  mediator.resetMapPlaceByID(model.currentCityID);
  setBlocksImage();
  BuffCGMessage::CG_REQUEST_CIVIL_LIST();
  if (const auto prepared = std::exchange(onPrepared_, nullptr)) prepared();
}

void WorldBase::onOpen() {
  stepBack_ = nullptr;
  model.enter();  // the screen before this one has closed, and may have led home
  model.needRefreshWorld = false;
  cityLayer_->initBoxes();
  SoundModelLocator::playMusic(SoundType::MUSIC_RAIDFACE);
  LayerManager::addToLayer(smallMap_, Layer::Ui);
  placeParts();
  mediator.resetPlace(container_->position());
  model.showFinishedFog();
  NResponder::dispatch(ApplicationCMD::ENTER_WORLD_MAP);
  model.guideToWorldCity();
}

void WorldBase::onClose() {
  if (model.isCrossWorld()) WorldModel::leave();
  opening_.end();
  onPrepared_ = nullptr;
  if (smallMap_) {
    smallMap_->stopTimer();
    smallMap_->closeBar();
    smallMap_->removeFromParent();
  }
  mediator.stopPutStrategy();
  model.needRefreshCivils = true;
  NResponder::dispatch(ApplicationCMD::EXIT_WORLD_MAP);
}

void WorldBase::onResize() {
  if (!smallMap_) return;
  placeParts();
  smallMap_->onResize();
  mediator.resetPlace(container_->position());
}

void WorldBase::placeParts() {
  const auto width = static_cast<float>(StageManager::stageLayoutWidth),
             height = static_cast<float>(StageManager::stageLayoutHeight);
  setViewPort(Rect{0, 0, width, height});
  smallMap_->setPosition({width - 53, std::floor((height - 640) / 2)});
  strategyBtn_->setPosition({width - 333, 132});  // below the menus
}

void WorldBase::setBlocksImage() { cityLayer_->setVisible(container_->position()); }

void WorldBase::resetPlace(Point place) {
  container_->setPosition({std::trunc(place.x), std::trunc(place.y)});
  if (!cityLayer_) return;
  setBlocksImage();
  smallMap_->resetBox(place);
}

// Buttons that lie on the map are let go as soon as the finger drags.
void WorldBase::drag(Touch& touch) {
  constexpr float DRAGS = 20;
  const float pixels = StageManager::scaleFactor;
  const Point at = touch.position() * (1 / pixels);
  if (touch.phase() == Phase::Began) {
    dragged_ = at;
    claimed_ = false;
    return;
  }
  if (touch.phase() != Phase::Moved) return resetPlace(container_->position());
  const Point way = touch.position() - touch.start();
  if (!claimed_ && std::hypot(way.x, way.y) > DRAGS * pixels &&
      dynamic_cast<Button*>(touch.target())) {
    claimed_ = true;
    touch.claim(*container_);
  }
  const Point wanted = container_->position() + at - dragged_, place = mediator.clamped(wanted);
  if (place.x == wanted.x) dragged_.x = at.x;  // at an edge it waits for the finger to return
  if (place.y == wanted.y) dragged_.y = at.y;
  container_->setPosition(place);
}

Ptr<Node> WorldBase::getCityItem(int cityID) {
  return cityLayer_ ? cityLayer_->getCityItem(cityID) : nullptr;
}

void WorldBase::playEffect(int effectID, int cityID) {
  const auto city = getCityItem(cityID);
  if (!city) return;
  const Point at = fromStage(city->toStage({59, 140})) - Point{0, 100};
  EffectManager::playEffect(*this, at, "jiceEffect", BattleManager::getEffectNameByID(effectID));
}

void WorldBase::openBoxByID(int boxID) {
  if (cityLayer_) cityLayer_->openBoxByID(boxID);
}

void WorldBase::closeSmallMap() {
  if (smallMap_) smallMap_->closeBar();
}
