#include "game/component/window/Dialog.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/resource/ResourceManager.h"
#include "game/component/common/Capital.h"

void Dialog::initialize() {
  TextureWindow::initialize();
  background = add(image("dialogBg", size_, {36, 36, 126, 126}));
  add(image("top_bg", {size_.x, 0}));
  closeBtn = StyleManager::createButton("close");
  add(closeBtn, {size_.x - closeBtn->width(), 0});
  closeBtn->on(TRIGGERED, this, &Dialog::closeDialog);
  titleLabel_ = add(label("black-22", "", {.color = ColorUtil::LABEL_TITLE}), {0, 13});
}

void Dialog::onOpen() {
  TextureWindow::onOpen();
  setTitle(title_);
}

void Dialog::setTitle(const std::string& title) {
  title_ = title;
  if (!titleLabel_) return;
  titleLabel_->setText(title);
  titleLabel_->setPosition({std::floor((size_.x - titleLabel_->width()) / 2), 13});
}

void TabWindow::initialize() {
  TextureWindow::initialize();
  setX(x() + offsetX);
}

void MaterialWindow::initialize() {
  TabWindow::initialize();
  if (const auto pack = ResourceManager::getTextureResource("1000")) resource = pack;
  const auto line = add(image("dialog_line"), {14, 48});
  if (line) line->setWidth(898);
  initHead();
}

void MaterialWindow::initHead() { add(make<Capital>(), {130, 6}); }
