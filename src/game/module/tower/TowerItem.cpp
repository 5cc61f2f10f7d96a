#include "game/module/tower/TowerItem.h"

#include <numbers>

#include "framework/bus/NResponder.h"
#include "game/common/managers/StyleManager.h"
#include "game/component/core/StyleWather.h"
#include "game/constant/ApplicationCMD.h"
#include "platform/data/Numbers.h"

void TowerItem::initialize() {
  GListItemRenderer::initialize();
  mark_ = add(image("5000/slt_shown"), {66, 45});
  mark_->setRotation(-std::numbers::pi_v<float> / 2);  // towards the tower
  NResponder::add(ApplicationCMD::GC_TOWER_CUR_FLOOR, scope(), [this] { setSelected(true); });
}

void TowerItem::show(const int* floor) {
  if (floor)
    StyleWather::styleButton(*this, &StyleManager::findTexture, "5000/slt_btn_" + textOf(*floor));
  setSelected(true);
}

void TowerItem::setSelected(bool) {
  const bool isShown = data() && *data() == *shownFloor_;
  GListItemRenderer::setSelected(isShown);
  mark_->setVisible(isShown);
}
