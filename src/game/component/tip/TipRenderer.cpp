#include "game/component/tip/TipRenderer.h"

#include "game/common/managers/StageManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/component/GIcon.h"
#include "game/component/common/Menu.h"

namespace {
constexpr float EDGE = 14, PITCH = 80;
}

void SimpleTipRenderer::initialize() {
  back_ = add(image("tip_bg", {100, 50}));
  text_ = add(label("black-20", "", {.color = rgb(0xffffff), .maxWidth = maxWidth_ - 2 * EDGE}),
              {EDGE, EDGE});
  text_->setMarkup(true);
}

void SimpleTipRenderer::onData() {
  const auto* text = data<std::string>();
  if (!text) return;
  text_->setText(*text);
  const Point size{std::min(maxWidth_, text_->width() + 2 * EDGE), text_->height() + 2 * EDGE};
  back_->setSize(size.x, size.y);
  setViewPort(Rect{0, 0, size.x, size.y});
}

void ImageTipRenderer::initialize() {
  add(StageManager::createStageModalBlocker());
  picture_ = add(make<GIcon>(Point{}, GIcon::Memory::Kept));
  NResponder::add(ResizeManager::RESIZED, this, &ImageTipRenderer::onResize);
}

void ImageTipRenderer::onData() {
  const auto* address = data<std::string>();
  picture_->setSource(address ? *address : "");
  picture_->registCallBack([this] { onResize(); });
}

void ImageTipRenderer::onResize() {
  const Rect stage = StageManager::stageLayoutBounds();
  setViewPort(stage);
  picture_->setPosition(
      {(stage.width - picture_->width()) / 2, (stage.height - picture_->height()) / 2});
}

void MenuTipRenderer::initialize() {
  const bool four = rows_ == Rows::OfFour;
  back_ = add(image("tip_bg", {four ? 330.f : 108.f, 90}));
  const auto arrow = add(image("upArrow"), four ? Point{153, -14} : Point{-4, 130});
  if (arrow && !four) arrow->setRotation(-1.5708f);
}

void MenuTipRenderer::onData() {
  for (const auto& menu : menus_) remove(menu);
  const auto* menus = data<std::vector<Ptr<Menu>>>();
  menus_ = menus ? *menus : std::vector<Ptr<Menu>>();
  int count = 0;
  for (const auto& menu : menus_) {
    if (!menu->showAvailable()) continue;
    const int place = count++;
    const bool four = rows_ == Rows::OfFour;
    const auto column = static_cast<float>(four ? place % 4 : 0);
    const auto row = static_cast<float>(four ? place / 4 : place);
    add(menu, {column * PITCH + (four ? 7 : 14), row * PITCH + 7});
  }
  const int rows = rows_ == Rows::OfFour ? (std::max(count, 1) + 3) / 4 : std::max(count, 1);
  const float height = static_cast<float>(rows) * PITCH + 12;
  back_->setHeight(height);
  setViewPort(Rect{0, 0, back_->width(), height});
}
