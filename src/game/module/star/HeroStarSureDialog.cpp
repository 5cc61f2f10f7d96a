#include "game/module/star/HeroStarSureDialog.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/Escape.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/component/common/SimpleLabel.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/CapitalType.h"
#include "game/net/protocol/Herostar.h"

void HeroStarSureDialog::initialize() {
  constexpr Point SIZE{440, 290};
  add(image("dialogBg", SIZE, {36, 36, 126, 126}));
  add(label("black-24", localText("HeroStarImage.backRest"),
            {.color = ColorUtil::WHITE, .align = Align::Center, .maxWidth = SIZE.x - 60}),
      {30, 36})
      ->setShrinks(true);
  add(image("dialog_line", {SIZE.x - 80, 0}), {40, 78});
  const auto refund = [this](const char* key, float y) {
    return add(make<SimpleLabel>(localText(key),
                                 SimpleLabelLook{.align = Align::Center, .style = "black-24"}),
               {SIZE.x / 2, y});
  };
  spirit_ = refund("HeroStarImage.backHeroHun", 98);
  luck_ = refund("HeroStarImage.backLuckly", 142);
  confirm_ = add(button(StyleManager::STYLE_BUTTON_GREEN, localText("common.confirm")), {61, 206});
  confirm_->on(TRIGGERED, this, [this] {
    HerostarCGMessage::CG_CLEAR_STAR_MAP(hero_);
    hide();
  });
  const auto cancel =
      add(button(StyleManager::STYLE_BUTTON_GREEN, localText("common.cancel")), {227, 206});
  cancel->on(TRIGGERED, this, [this] { hide(); });
  escapePresses(*cancel);
  always(ApplicationCMD::GC_GET_STAR_MAP_COST, [this](int spirit, int luck) {
    spirit_->setCapital(CapitalType::TYPE_HERO_SPIRIT, spirit);
    luck_->setCapital(CapitalType::TYPE_XINGYUN, luck);
    confirm_->setEnabled(true);
  });
}

// What comes back must have been seen before it can be agreed to.
void HeroStarSureDialog::onData() {
  const auto* opening = data<StarClearOpening>();
  hero_ = opening->hero;
  confirm_->setEnabled(false);
  for (const auto& refund : {spirit_, luck_}) refund->setText("");
  HerostarCGMessage::CG_GET_STAR_MAP_COST(hero_);
}
