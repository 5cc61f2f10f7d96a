#include "game/module/star/JiangXingProgressItem.h"

#include <cmath>

#include "framework/bus/NResponder.h"
#include "game/common/managers/StyleManager.h"
#include "game/constant/ApplicationCMD.h"

void JiangXingProgressItem::initialize() {
  constexpr float LINE = 6;
  const Point way = to_ - from_;
  const float length = std::hypot(way.x, way.y);
  setPosition(from_);
  setRotation(std::atan2(way.y, way.x));

  const HeroStarPointInfo& info = *point_->heroStarPointInfo;
  const std::string icon = "_" + textOf(info.icon);
  const bool isBig = info.hasSkill != 0, isAhead = point_->state == HeroStarPointEachInfo::Ahead;
  std::string ball = isBig ? "5003/bigBarrier" : "5003/barrier";
  if (point_->state == HeroStarPointEachInfo::Done) {
    ball += icon + (isBig ? "_enabled" : "_complete");
  } else {
    ball += isAhead ? "_disabled" : "_enabled";
  }
  if (length > 0) {
    add(image(isAhead ? "5003/barrier_line_disabled" : "5003/barrier" + icon + "_line_enabled",
              {length, LINE}),
        {0, -LINE / 2});
  }
  const auto star = add(StyleManager::createButton(ball));
  star->setPosition({length - star->width() / 2, -star->height() / 2});
  star->setLeastTouch(56, 56);
  star->on(TRIGGERED, this, [this] { select(false); });
}

void JiangXingProgressItem::selectItself() {
  const bool isNext = point_->state == HeroStarPointEachInfo::Next,
             isEnd = point_->isEnd && point_->state == HeroStarPointEachInfo::Done;
  if (isNext || isEnd) select(true);
}

void JiangXingProgressItem::select(bool isAuto) {
  const HeroStarPointInfo& info = *point_->heroStarPointInfo;
  NResponder::dispatch(ApplicationCMD::JIANGXING_CLICK_ACTION, info.id, point_->state, info.name,
                       isAuto);
}
