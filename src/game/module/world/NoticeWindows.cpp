#include "game/module/world/NoticeWindows.h"

#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StageManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/model/WorldModelLocator.h"
#include "game/common/resource/ResourcePath.h"
#include "game/common/world/WorldMediator.h"
#include "game/component/GIcon.h"
#include "game/module/world/RandomEventPanels.h"
#include "game/net/MessageManager.h"
#include "platform/display/Touch.h"
#include "platform/motion/Tween.h"

namespace {

constexpr Point CONTENT{RandomEventContentBase::WIDTH, 454};

}  // namespace

void RandomEventWindow::initialize() {
  content_ = add(make<Container>());
  hero_ = content_->add(make<GIcon>(Point{419, 394}), {154, 0});
  const auto close = add(StyleManager::createButton("close"));
  close->on(TRIGGERED, this, [this] { hide(); });
  close_ = close;
  setPlacement({.anchor = Anchor::TopLeft});  // it is as large as the stage
  onResize();
  WorldModelLocator::instance().bind(&WorldModel::randomEventData, this,
                                     &RandomEventWindow::closeWhenOver);
}

void RandomEventWindow::onData() {
  const auto* event = data<Ptr<EventInfoData>>();
  content_->remove(std::exchange(panel_, nullptr));
  hero_->setSource("");
  if (!event || !*event) return;
  const auto hero = WorldModelLocator::instance().getRandomHeroInCity((*event)->cityId);
  if (!hero) return;
  constexpr int FIGHT = 4, BANDIT = 20045;
  hero_->setSource(
      ResourcePath::getHeroHalfImage((*event)->eventType == FIGHT ? BANDIT : hero->headIconID));
  panel_ = RandomEventContentBase::of(*event);
  if (panel_) content_->add(panel_, {0, CONTENT.y - panel_->height()});
  closeWhenOver();  // it may have ended while the pictures were loaded
}

void RandomEventWindow::closeWhenOver() {
  const auto* event = data<Ptr<EventInfoData>>();
  if (!isShown() || !event || !*event) return;
  const auto running = WorldModelLocator::instance().randomEventOf((*event)->cityId);
  if (running && running->eventId == (*event)->eventId) return;
  hide();
  if (MessageManager::instance().connected()) TipManager::bubble(localText("NewHand.activityEnd"));
}

void RandomEventWindow::onResize() {
  const auto width = static_cast<float>(StageManager::stageLayoutWidth),
             height = static_cast<float>(StageManager::stageLayoutHeight);
  setViewPort(Rect{0, 0, width, height});
  content_->setPosition(
      {std::trunc((width - CONTENT.x) / 2), std::trunc((height - CONTENT.y) / 2)});
  close_->setPosition({width - close_->width(), 0});
}

void FogFinishWindow::initialize() {
  notice_ = add(make<Container>());
  notice_->add(make<ColorBox>(760.f, 374.f, rgb(0, 0)));  // all of it can be touched
  notice_->add(icon(ResourcePath::getHeroHalfImage("20151"), {373, 351}));
  notice_->add(image("7/sj_bg_1", {760, 84}), {0, 290});
  notice_->add(image("7/mu_wujiang"), {330, 311});
  notice_->setAlpha(0);
  notice_->on(TOUCHED, this, [this](Touch& touch) {
    if (touch.phase() == Phase::Ended) {
      tween(*notice_, {.alpha = 0}, 500ms, {.done = [this] { hide(); }});
    }
  });
}

void FogFinishWindow::onOpen() {
  tween(*notice_, {.alpha = 1}, 200ms);
  const auto* fogID = data<int>();
  const WorldModel& map = PlayerModelLocator::instance().currentWorldModel();
  const auto& regions = map.roadManager().fogObjList;
  const auto region = fogID ? regions.find(*fogID) : regions.end();
  if (region != regions.end()) map.mediator().resetMapPlaceByID(region->second->city);
}

void FogFinishWindow::onClose() {
  if (const auto* fogID = data<int>()) {
    PlayerModelLocator::instance().currentWorldModel().deleteFogByID(*fogID);
  }
}
