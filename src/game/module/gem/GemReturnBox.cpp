#include "game/module/gem/GemReturnBox.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/module/gem/GemRender.h"

void GemReturnBox::initialize() {
  constexpr Point SIZE{495, 303};
  TextureWindow::initialize();
  add(image("dialogBg", SIZE));
  gems_ = add(make<GemCell>(GemCell::Counts::Shown), {(SIZE.x - GemCell::SIZE) / 2, 48});
  add(label("black-22", localText("GemNew.returnTip"),
            {.color = ColorUtil::LABEL_NORMAL, .align = Align::Center, .maxWidth = SIZE.x - 120}),
      {60, 146});
  add(button(StyleManager::STYLE_BUTTON_GREEN, localText("common.confirm")),
      {(SIZE.x - 152) / 2, SIZE.y - 74})
      ->on(TRIGGERED, this, &Window::hide);
  addCloseButton("close", {SIZE.x - 46, -8});
}

void GemReturnBox::onData() {
  const auto* opening = data<GemReturnOpening>();
  CommonItem gems;
  gems.icon = "20044";
  gems.count = static_cast<std::int16_t>(opening->num);
  gems.templateId = 1;
  gems_->setGem(&gems);
}
