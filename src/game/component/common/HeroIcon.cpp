#include "game/component/common/HeroIcon.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/resource/ResourcePath.h"

void HeroIcon::initialize() {
  constexpr float STRIP = 23;
  back_ = add(make<ColorBox>(size_.x, size_.y, rgb(0xffffff)));
  head_ = add(make<GIcon>(size_ - Point{2, 2}), {1, 1});
  strip_ = add(image("hero_level_bg", {size_.x - 2, STRIP}), {1, size_.y - STRIP});
  text_ = add(label("black-bf-20", "", {.align = Align::Center, .maxWidth = size_.x - 2}),
              {1, size_.y - STRIP});
  text_->setMaxHeight(STRIP);
  setText("");
  show(0, 0, "");
}

void HeroIcon::show(int heroID, int quality, const std::string& picture) {
  const bool isBag = heroID == PLAYER_BAG_HEROID, isClosed = heroID >= -5 && heroID <= -3;
  const bool isHero = heroID != 0 && !isBag && !isClosed && !picture.empty() && picture != "0";
  back_->setVisible(isHero);
  if (isHero) {
    back_->setColor(ColorUtil::getColorByQuality(quality));
    return head_->setSource(ResourcePath::getHeroHeadImage(picture));
  }
  if (isBag) setText("");
  head_->setSource(StyleManager::texture(isBag      ? "xl_cangku"
                                         : isClosed ? "hero_head_null_1"
                                                    : "hero_head_null_0"));
}

void HeroIcon::setText(const std::string& text) {
  text_->setText(text);
  if (strip_) strip_->setVisible(!text.empty());
}
