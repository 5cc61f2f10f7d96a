#include "game/module/world/SmallMap.h"

#include "game/common/managers/Escape.h"
#include "game/common/managers/StageManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/model/GameFuncModelLocator.h"
#include "game/constant/UINameType.h"
#include "game/module/world/SituationFace.h"
#include "game/module/world/StrategyFace.h"
#include "platform/motion/Tween.h"

namespace {

constexpr float STRIP = 53, WIDTH = 480, HEIGHT = 640;

}  // namespace

void SmallMap::initialize() {
  add(image("7/map_diban", {WIDTH - STRIP, HEIGHT}), {STRIP, 0});
  situation_ = add(make<SituationFace>(mediator_), {STRIP, 0});
  strategy_ = add(make<StrategyFace>(mediator_), {STRIP + 24, 20});
  tricks_ = toggle("7/jice", UINameType::BUTTON_TRICKS, 190, Face::Strategy);
  view_ = toggle("7/shiju", UINameType::BUTTON_SITUATION, 252, Face::Situation);
  situation_->on(FACE_LEFT, this, &SmallMap::closeBar);
  escapeCloses(scope(), *situation_, [this] { closeBar(); });
  escapeCloses(scope(), *strategy_, [this] { closeBar(); });

  auto& functions = GameFuncModelLocator::instance();
  const auto showTricks = [this] {
    tricks_->setVisible(GameFuncModelLocator::instance().tricks &&
                        !mediator_.model().isCrossWorld());
  };
  functions.bind(&GameFuncModelLocator::situation, view_.get(), &GButton::setVisible);
  functions.bind(&GameFuncModelLocator::tricks, this, showTricks);
  mediator_.model().bind(&WorldModel::currentCivilData, this,
                         [this](const Ptr<CivilOfficialData>& placed) { setVisible(!placed); });
  situation_->setVisible(false);
  strategy_->setVisible(false);
  onResize();
}

Ptr<GButton> SmallMap::toggle(const char* picture, const char* name, float y, Face face) {
  const auto made = add(StyleManager::createButton(picture), {0, y});
  made->setName(name);
  made->setToggle(true);
  made->on(TRIGGERED, this, [this, face] {
    stopTimer();
    open(face_ == face ? Face::None : face);
  });
  return made;
}

void SmallMap::open(Face face) {
  const bool isSame = std::exchange(face_, face) == face;
  tricks_->setSelected(face == Face::Strategy);
  view_->setSelected(face == Face::Situation);
  if (isSame) return;
  if (face != Face::None) {  // the one that shuts is seen until it has gone
    situation_->setVisible(face == Face::Situation);
    strategy_->setVisible(face == Face::Strategy);
  }
  face == Face::Situation ? situation_->open() : situation_->close();
  if (face == Face::Strategy) strategy_->open();
  tween(*this, {.x = placeOf(face)}, 250ms, {.done = [this] {
    if (face_ != Face::None) return;
    situation_->setVisible(false);
    strategy_->setVisible(false);
  }});
}

float SmallMap::placeOf(Face face) const {
  const auto edge = static_cast<float>(StageManager::stageLayoutWidth);
  return edge - (face == Face::None ? STRIP : WIDTH);
}

void SmallMap::onResize() {
  stopTweens(*this);
  const auto height = static_cast<float>(StageManager::stageLayoutHeight);
  setPosition({placeOf(face_), std::trunc((height - HEIGHT) / 2)});
  situation_->resize();
}

void SmallMap::resetBox(Point place) { situation_->resetBox(place); }

void SmallMap::stopTimer() { situation_->stopTimer(); }
