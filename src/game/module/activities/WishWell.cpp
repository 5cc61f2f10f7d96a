/*
 * Runs one well, from the wish to the material that rises out of it. wish() pays and, once paid,
 * starts the wait in wishing_. The result is not shown until setWell() brings the next data: if
 * the wait has been answered by then, grant() plays the coin and the material.
 */
#include "game/module/activities/WishWell.h"

#include "framework/util/NumberFormatter.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/model/SoundModelLocator.h"
#include "game/component/GIcon.h"
#include "game/component/common/Burst.h"
#include "game/component/common/Payment.h"
#include "game/component/common/SimpleLabel.h"
#include "game/constant/ConsumeType.h"
#include "game/constant/ItemType.h"
#include "platform/motion/Tween.h"

namespace {
constexpr float MATERIAL = 96, MATERIAL_Y = 2;
constexpr Point WATER{WishWell::SIZE.x / 2, 108};
}  // namespace

void WishWell::initialize() {
  const float width = SIZE.x;
  add(image("4500/wish_well", {width, 120}), {0, 62});
  material_ = add(icon("", {MATERIAL, MATERIAL}), {(width - MATERIAL) / 2, MATERIAL_Y});
  amount_ = add(label("blackgrow-30", "",
                      {.color = ColorUtil::WHITE, .align = Align::Center, .maxWidth = width}),
                {0, 96});
  wish_ = add(button(StyleManager::STYLE_BUTTON_GREEN, localText("WishPondWindow.btnGetWish")),
              {(width - 152) / 2, SIZE.y - 50});
  wish_->on(TRIGGERED, this, &WishWell::wish);
  cost_ =
      add(make<SimpleLabel>(
              "", SimpleLabelLook{.maxWidth = width, .align = Align::Center, .style = "black-24"}),
          {0, 180});
}

void WishWell::setWell(const WishWellInfoData* well) {
  // Asked before end(), which closes the wait and with it the reason to grant. A well that is not
  // on stage ends its wait without the show.
  if (wishing_.answered() && isOnStage()) grant();
  wishing_.end();
  setVisible(well != nullptr);
  if (!well) return;
  index_ = well->index;
  material_->setSource(MaterialType::getLargeIcon(well->icon));
  amount_->setText("×" + NumberFormatter::formatRound(well->num));
  cost_->setCapital(CapitalType::TYPE_GOLD_CHARGE, well->cost);
}

void WishWell::wish() {
  pay(*wish_, ConsumeType::OPEN_WISH_BOX, {index_},
      {.onPaid = [this] { wishing_.begin(*wish_, true); }});
}

void WishWell::grant() {
  SoundModelLocator::playSound(SoundType::SOUND_SACRIFICE);
  // Starts above the well. WATER is the middle of the surface, so half of the coin's 40 is taken
  // off to let its centre meet that point.
  const auto coin = add(image("capital_1", {40, 40}), {WATER.x - 20, -40});
  tween(*coin, {.y = WATER.y - 20}, 350ms,
        {.ease = Ease::in, .done = [this, coin = coin.get()] {
           // The plain pointer does not keep the coin alive; it is the well that holds it until it
           // is removed here.
           coin->removeFromParent();
           burst(*this, WATER, {"4500/wish_drop"},
                 {.count = 22, .size = 20, .height = 120, .sound = nullptr});
           // The material starts invisible with its centre on the water, at 108 - 48 = 60, and
           // rises to its usual place at 2. By now setWell() has gone on to set the new picture.
           material_->setY(WATER.y - MATERIAL / 2);
           material_->setAlpha(0);
           tween(*material_, {.y = MATERIAL_Y, .alpha = 1}, 600ms, {.ease = Ease::backOut});
         }});
}
