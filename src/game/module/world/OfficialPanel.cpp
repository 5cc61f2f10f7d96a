#include "game/module/world/OfficialPanel.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/ResizeManager.h"
#include "game/common/managers/StyleManager.h"

namespace {

constexpr float WIDTH = 104, HEIGHT = 42;

}  // namespace

void OfficialPanel::initialize() {
  Container::initialize();
  setTouchable(false);
  addOrder("4/order_1", &BattleState::crossOfficalTokenCount, 0);
  if (orders_ == Orders::AlsoFarArmy) {
    addOrder("4/order_2", &BattleState::farArmyCount, HEIGHT + 6);
  }
  setViewPort(Rect{0, 0, WIDTH, 2 * HEIGHT});
  ResizeManager::add(std::static_pointer_cast<Node>(shared_from_this()),
                     {.anchor = Anchor::TopRight, .offset = {-8, 40}});
}

void OfficialPanel::addOrder(const char* icon, int BattleState::*count, float y) {
  const auto order = add(make<Container>(), {0, y});
  order->add(image("7/oder_bg", {WIDTH, HEIGHT}));
  order->add(image(icon, {34, 34}), {8, 4});
  const auto left = order->add(label("black-22", "", {.color = ColorUtil::WHITE}), {48, 6});
  BattleModelLocator::getInstance().bind(count, order.get(),
                                         [order = order.get(), left = left.get()](int value) {
                                           order->setVisible(value > 0);
                                           left->setText("×" + textOf(value));
                                         });
}
