/*
 * Fills tips with a text, a picture or a group of menus. Each kind makes its fixed parts in
 * initialize() and takes what it shows from data() in onData(), which runs again for new content
 * and so has to replace the old. For texts and menus showBack() gives the view port and the panel
 * the same area, so whoever places the tip can go by what is seen.
 */
#include "game/component/tip/TipRenderer.h"

#include "game/common/managers/StageManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/component/GIcon.h"
#include "game/component/common/Menu.h"

namespace {
constexpr float EDGE = 14;  // of the panel
constexpr Point MENU_PITCH{78, 80};

void showBack(Window& tip, const Ptr<Picture>& back, const Rect& area) {
  tip.setViewPort(area);
  if (!back) return;
  back->setPosition({area.x, area.y});
  back->setSize(area.width, area.height);
}

}  // namespace

void SimpleTipRenderer::initialize() {
  back_ = add(image("tip_bg", size_));
  text_ = add(label("black-20", "",
                    {.color = rgb(0xffffff), .align = align_, .maxWidth = size_.x - 2 * EDGE}),
              offset_ + Point{EDGE, EDGE});
  text_->setMarkup(true);
}

void SimpleTipRenderer::onData() {
  const auto* text = data<std::string>();
  if (!text) return;
  text_->setText(*text);
  // The height only grows: a text of 60 raises a panel of 50 to 60 + 28 = 88, and a shorter text
  // after it keeps 88.
  height_ = std::max(height_, text_->height() + 2 * EDGE);
  text_->setMaxHeight(height_ - 2 * EDGE);
  // A text 100 wide gets a panel of 128, but never more than size_.x.
  showBack(*this, back_,
           {text_->x() - EDGE, offset_.y, std::min(size_.x, text_->width() + 2 * EDGE), height_});
}

void ImageTipRenderer::initialize() {
  if (around_ == Around::Dark) add(StageManager::createStageModalBlocker());
  picture_ = add(make<GIcon>(Point{}, GIcon::Memory::Kept));
  // The picture's size may change when it arrives, so it is centred again, or the tip laid out
  // anew.
  picture_->registCallBack(
      nullptr, [this] { around_ == Around::Dark ? onResize() : ResizeManager::refresh(*this); });
  NResponder::add(ResizeManager::RESIZED, this, &ImageTipRenderer::onResize);
}

void ImageTipRenderer::onData() {
  if (const auto* texture = data<Ptr<const Texture>>()) return picture_->setSource(*texture);
  const auto* address = data<std::string>();
  // Data of neither kind clears the former picture.
  picture_->setSource(address ? *address : "");
}

void ImageTipRenderer::onResize() {
  // Bare, it keeps its own place and does not fill the stage.
  if (around_ == Around::Bare) return;
  const Rect stage = StageManager::stageLayoutBounds();
  setViewPort(stage);
  picture_->setPosition(
      {(stage.width - picture_->width()) / 2, (stage.height - picture_->height()) / 2});
}

void MenuTipRenderer::initialize() {
  back_ = add(image("tip_bg", look_.size));
  add(image(look_.arrow), look_.arrowPlace);
}

void MenuTipRenderer::onData() {
  for (const auto& menu : menus_) remove(menu);
  const auto* menus = data<std::vector<Ptr<Menu>>>();
  menus_ = menus ? *menus : std::vector<Ptr<Menu>>();
  int count = 0;
  for (const auto& menu : menus_) {
    // One that is not available takes up no cell, as count moves on only for those added.
    if (!menu->showAvailable()) continue;
    // With four columns the fifth menu, at count 4, goes to column 0 of row 1, 80 below the first.
    const auto column = static_cast<float>(count % look_.columns);
    const auto row = static_cast<float>(count / look_.columns);
    add(menu, look_.first + Point{column * MENU_PITCH.x, row * MENU_PITCH.y});
    ++count;
  }
  // Rounds up: five menus in four columns make (5 + 3) / 4 = 2 rows and a height of 165. With
  // none, one row remains.
  const int rows = std::max(1, (count + look_.columns - 1) / look_.columns);
  showBack(*this, back_,
           {0, 0, look_.size.x, static_cast<float>(rows) * MENU_PITCH.y + look_.first.y});
}
