#include "game/module/battle/hud/BattleSoliderLayer.h"

#include "framework/bus/NResponder.h"
#include "framework/util/StringUtil.h"
#include "game/common/managers/BattleTypeManager.h"
#include "game/common/managers/Escape.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/ResizeManager.h"
#include "game/common/managers/StageManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/model/BattleModelLocator.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/constant/ApplicationCMD.h"
#include "game/module/battle/hud/BattleSoldierItem.h"
#include "platform/core/Loop.h"
#include "platform/motion/Tween.h"

namespace {

constexpr float WIDTH = 484, HEIGHT = 400, TOP = 130, EDGE = 100, DRAG = 100;
constexpr Time SLIDE = 200ms, TURN = 700ms;

BattleModelLocator& battle() { return BattleModelLocator::getInstance(); }
float stageWidth() { return static_cast<float>(StageManager::stageLayoutWidth); }

}  // namespace

const BattleSide& BattleQueueList::side() const { return battle().side(location_); }

void BattleQueueList::initialize() {
  const bool isLeft = location_ == BattleType::LOCATION_ATTRACK;
  panel_ = add(make<Container>());
  const auto back = panel_->add(image("zd-shunxudikuang", {WIDTH, HEIGHT}));
  if (!isLeft) {
    back->setRotation(std::numbers::pi_v<float>);
    back->setPosition({WIDTH, HEIGHT});
  }
  const auto window = panel_->add(make<Container>(), {isLeft ? 42.f : 32.f, 40});
  window->setClip(Rect{0, 0, BattleSoldierItem::WIDTH, BattleSoldierItem::HEIGHT * PAGE});
  rows_ = window->add(make<Container>());
  panel_->setUnit(true);
  panel_->on(TOUCHED, this, &BattleQueueList::drag);
  panel_->on(WHEEL_TURNED, this, &BattleQueueList::turnWheel);
  escapeCloses(scope(), *panel_, [this] { close(); });
  toggle_ = add(StyleManager::createButton(isLeft ? "zd-sx" : "zd-sx1"));
  toggle_->setToggle(true);
  count_ = add(label("blackgrow-24", "", {.align = Align::Center, .maxWidth = 50}));
  count_->setTouchable(false);
  closeAtOnce();
}

float BattleQueueList::openX() const {
  return location_ == BattleType::LOCATION_ATTRACK ? EDGE : stageWidth() - EDGE - WIDTH;
}

float BattleQueueList::closedX() const {
  return location_ == BattleType::LOCATION_ATTRACK ? -WIDTH : stageWidth();
}

void BattleQueueList::place() {
  const float x = location_ == BattleType::LOCATION_ATTRACK ? 0 : stageWidth() - toggle_->width();
  toggle_->setPosition({x, TOP + 5});
  count_->setPosition({x + (toggle_->width() - 50) / 2, TOP + toggle_->height() - 12});
  stopTweens(*panel_);
  panel_->setPosition({isOpen_ ? openX() : closedX(), TOP});
  panel_->setVisible(isOpen_);
}

void BattleQueueList::open() {
  isOpen_ = true;
  panel_->setVisible(true);
  tween(*panel_, {.x = openX()}, SLIDE);
}

void BattleQueueList::close() {
  if (!std::exchange(isOpen_, false)) return;
  toggle_->setSelected(false);
  tween(*panel_, {.x = closedX()}, SLIDE, {.done = [this] { panel_->setVisible(false); }});
}

void BattleQueueList::closeAtOnce() {
  isOpen_ = false;
  toggle_->setSelected(false);
  place();
}

int BattleQueueList::lastPage() const {
  return std::max((static_cast<int>(side().awaitHeros.size()) + PAGE - 1) / PAGE - 1, 0);
}

void BattleQueueList::setPageIndex(int page) {
  page_ = std::clamp(page, 0, lastPage());
  const auto& heros = side().awaitHeros;
  for (int i = 0; i < PAGE; ++i) {
    const auto place = static_cast<std::size_t>(page_ * PAGE + i);
    const auto row = static_cast<std::size_t>(i);
    if (row == items_.size()) {
      if (place >= heros.size()) return;
      items_.push_back(rows_->add(make<BattleSoldierItem>(),
                                  {0, BattleSoldierItem::HEIGHT * static_cast<float>(i)}));
    }
    items_[row]->show(place < heros.size() ? heros[place].get() : nullptr,
                      static_cast<int>(place) + 1);
  }
}

void BattleQueueList::showCount() {
  count_->setText(textOf(std::max(side().count, static_cast<int>(side().awaitHeros.size()))));
}

void BattleQueueList::drag(Touch& touch) {
  const float moved = touch.in(*this).y - fromStage(touch.start()).y;
  if (touch.phase() == Phase::Moved) return rows_->setY(moved);
  rows_->setY(0);
  if (touch.phase() != Phase::Ended || std::abs(moved) <= DRAG) return;
  setPageIndex(page_ + (moved > 0 ? -1 : 1));
}

// A touchpad turns it in small parts.
void BattleQueueList::turnWheel(WheelTurn& turn) {
  turn.taken = true;
  turned_ += turn.notches.y;
  const float whole = std::trunc(turned_);
  turned_ -= whole;
  if (whole != 0) setPageIndex(page_ + static_cast<int>(whole));
}

void BattleSoliderLayer::initialize() {
  left_ = add(make<BattleQueueList>(BattleType::LOCATION_ATTRACK));
  right_ = add(make<BattleQueueList>(BattleType::LOCATION_DEFANCE));
  for (const auto& [own, other] :
       {std::pair(left_.get(), right_.get()), std::pair(right_.get(), left_.get())}) {
    own->toggle().on(PICKED, this, [own, other] {
      if (!own->toggle().isSelected()) return own->close();
      own->open();
      other->close();
    });
  }
  turn_ = add(make<Container>());
  turn_->setTouchable(false);
  turn_->setVisible(false);
  turn_->add(image("jiugong-buff", {340, 50}, {20, 20, 160, 160}));
  turnText_ = turn_->add(label("black-24", "", {.maxWidth = 300}), {30, 10});
  turnText_->setShrinks(true);
  NResponder::add(ApplicationCMD::GC_JOIN_WAITQUEUE, this, &BattleSoliderLayer::update);
  NResponder::add(ApplicationCMD::BATTLE_HIDE_SOLDIER_LIST, this, &BattleSoliderLayer::closeList);
  NResponder::add(ApplicationCMD::GC_BATTLEFIELD_QUANTITY, this, [this] {
    if (!battle().queue.isOpen()) return;
    left_->showCount();
    right_->showCount();
  });
  NResponder::add(ResizeManager::RESIZED, this, &BattleSoliderLayer::place);
  setVisible(false);
}

void BattleSoliderLayer::place() {
  left_->place();
  right_->place();
}

void BattleSoliderLayer::init() {
  setVisible(!BattleTypeManager::check(BattleTypeManager::Mission));
  turn_->setVisible(false);
  closeList();
  for (const auto& list : {left_, right_}) {
    list->setPageIndex(0);
    list->showCount();
  }
}

void BattleSoliderLayer::closeList() {
  left_->closeAtOnce();
  right_->closeAtOnce();
}

void BattleSoliderLayer::update() {
  if (BattleTypeManager::check(BattleTypeManager::Mission) || !battle().queue.isOpen()) return;
  for (const auto& list : {left_, right_}) {
    list->setPageIndex(list->pageIndex());
    list->showCount();
  }
  showTurn();
}

void BattleSoliderLayer::showTurn() {
  const auto& player = PlayerModelLocator::instance();
  for (const auto* side : {&battle().attackers, &battle().defenders}) {
    const auto& heros = side->awaitHeros;
    const auto mine = std::ranges::find_if(heros, [&](const auto& hero) {
      return player.getUserHeroDataByHeroUUID(hero->heroUUID) != nullptr;
    });
    if (mine == heros.end()) continue;
    const int place = static_cast<int>(mine - heros.begin()) + 1;
    turnText_->setText(StringUtil::substitute(localText("Battle.tipFightTurn"), place));
    turn_->setPosition({side == &battle().attackers ? EDGE : stageWidth() - 460, 65});
    turn_->setVisible(true);
    turnTime_.end();
    Loop::clock().after(turnTime_, TURN, [this] { turn_->setVisible(false); });
    return;
  }
}
