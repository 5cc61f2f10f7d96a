/*
 * Draws one prize as a light, an icon and a name, placed around the render's own origin. A call to
 * show fills in the picture and the name, setLight turns the light on or off, and celebrate lets
 * the icon shrink from a larger size into its place.
 */
#include "game/module/activities/LuckyRotaryRender.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/resource/ResourcePath.h"
#include "game/constant/CapitalType.h"
#include "platform/motion/Tween.h"

namespace {
constexpr float ICON = 55, MIDDLE = -156;  // of the picture
}

void LuckyRotaryRender::initialize() {
  constexpr float WIDTH = 94;
  light_ = add(image("luckyrotary_light"));
  light_->setPosition({-light_->width() / 2, -255.5f});
  icon_ = add(icon("", {ICON, ICON}), {-ICON / 2, MIDDLE - ICON / 2});
  title_ = add(
      label("black-20", "", {.color = ColorUtil::WHITE, .align = Align::Center, .maxWidth = WIDTH}),
      {-WIDTH / 2, -218});
  title_->setShrinks(true);
}

void LuckyRotaryRender::show(const RouletteRewardInfoData& prize) {
  enum { CURRENCY = 1, ITEM, HERO };
  title_->setText(prize.itemName);
  if (prize.prizeType == CURRENCY) {
    icon_->setSource(StyleManager::texture(CapitalType::getIcon(integerOf(prize.iconId))));
  } else if (prize.prizeType == ITEM) {
    icon_->setSource(ResourcePath::getItemImage(prize.iconId));
  } else {
    icon_->setSource(prize.prizeType == HERO ? ResourcePath::getHeroHeadImage(prize.iconId) : "");
  }
}

void LuckyRotaryRender::celebrate() {
  constexpr float LARGE = ICON * 1.5f;
  // Position and scale change together to keep the icon's middle at x 0: at 82.5 wide it starts at
  // -41.25, at 55 it ends at -27.5.
  icon_->setPosition({-LARGE / 2, MIDDLE - LARGE / 2});
  icon_->setScale(1.5f);
  tween(*icon_, {.x = -ICON / 2, .y = MIDDLE - ICON / 2, .scale = 1}, 900ms,
        {.ease = Ease::backInOut});
}
