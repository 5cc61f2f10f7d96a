#include "game/component/window/WebAddress.h"

#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "platform/device/Device.h"

void WebAddress::initialize() {
  constexpr float BUTTON = 240;
  Container::initialize();
  address_ = add(label("black-22", "", {.align = Align::Center, .maxWidth = width_}));
  const auto browse = add(button(StyleManager::STYLE_BUTTON_GREEN, localText("common.openBrowser")),
                          {(width_ - BUTTON) / 2, 110});
  browse->setWidth(BUTTON);
  browse->on(TRIGGERED, this, [this] { Device::browse(address_->text()); });
}

void WebAddress::setAddress(const std::string& url) { address_->setText(url); }
