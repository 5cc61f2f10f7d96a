#include "game/module/main/SidePanel.h"

#include "game/common/managers/Escape.h"
#include "game/common/managers/LayerManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/UIFaceManager.h"
#include "game/module/main/HudTips.h"
#include "platform/motion/Tween.h"

namespace {
constexpr float WIDTH = 270, OPEN = 102;
constexpr float ROOM = OPEN + 2;  // beside it, for four Chinese characters
constexpr float SWITCH = 225;  // its middle above the panel's foot, clear of the menu below

// The boxes that it would cover.
void makeRoom(const SidePanel& panel, bool open) {
  constexpr std::pair<int, float> BOXES[] = {{UIFaceType::QUESTTIP, QuestTip::WIDTH},
                                             {UIFaceType::ACTIVITY_TIP, ActivityTip::WIDTH}};
  for (const auto& [id, usual] : BOXES) {
    const auto box = UIFaceManager::getUIElement(id);
    if (box) box->setWidth(open && panel.y() < box->y() + box->height() ? ROOM : usual);
  }
}

}  // namespace

void SidePanel::initialize() {
  panel_ = add(make<Container>(), {-WIDTH, 0});
  panel_->add(image("dialogBg", {WIDTH, height_}));
  panel_->setAlpha(0);
  switch_ = add(StyleManager::createButton("zd-tc"));
  switch_->setToggle(true);
  switch_->setPosition({0, std::trunc(height_ - SWITCH - switch_->height() / 2)});
  switch_->on(TRIGGERED, this, [this] { slide(!open_); });
  LayerManager::getLayer(Layer::Screen).on(TOUCHED, this, [this](Touch& touch) {
    if (!open_ || touch.phase() != Phase::Ended || touch.isOver(*this)) return;
    slide(false);
    switch_->setSelected(false);
  });
  escapeCloses(scope(), *panel_, [this] {
    slide(false);
    switch_->setSelected(false);
  });
  setViewPort(Rect{0, 0, 373, height_});
}

void SidePanel::slide(bool open) {
  open_ = open;
  makeRoom(*this, open);
  if (!open) {
    onOpen(false);
    tween(*panel_, {.x = -WIDTH, .alpha = 0}, 200ms);
    return;
  }
  parent()->add(std::static_pointer_cast<Node>(shared_from_this()));  // above the tips
  tween(*panel_, {.x = OPEN, .alpha = 1}, 200ms, {.done = [this] { onOpen(true); }});
}
