#include "game/component/window/Dialog.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/StyleManager.h"
#include "game/constant/UINameType.h"
#include "platform/data/Numbers.h"

void Dialog::initialize() {
  background = add(image("dialogBg", size_));
  titleGround_ = add(image("top_bg", {size_.x, 0}, {20, 20, 160, 14}));
  closeBtn = StyleManager::createButton("close");
  closeBtn->setName(std::string(UINameType::BUTTON_WINDOW_CLOSE) + "_" + textOf(windowID));
  closeBtn->on(TRIGGERED, this, &Dialog::closeDialog);
  add(closeBtn, {size_.x - closeBtn->width(), 0});
  titleLabel_ =
      add(label("black-22", "",
                {.color = ColorUtil::LABEL_TITLE, .align = Align::Center, .maxWidth = size_.x}),
          {0, 13});
  setTitle(title_);
  setViewPort(Rect{0, 0, size_.x, size_.y});
}

void Dialog::setTitle(const std::string& title) {
  title_ = title;
  if (!titleLabel_) return;
  titleLabel_->setText(title);
  titleGround_->setVisible(!title.empty());
}
