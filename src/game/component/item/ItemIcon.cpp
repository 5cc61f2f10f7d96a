#include "game/component/item/ItemIcon.h"

#include "game/common/managers/StyleManager.h"
#include "game/common/model/ItemModelLocator.h"
#include "game/common/resource/ResourcePath.h"
#include "game/component/common/Capital.h"

namespace {
constexpr float MARGIN = 4;
}

void ItemIcon::initialize() {
  add(image("itemIcon_bg", size_, {4, 4, 72, 72}));
  picture_ = add(make<GIcon>(size_ - Point{2 * MARGIN, 2 * MARGIN}), {MARGIN, MARGIN});
  if (style_ != Stars::None) {
    stars_ = add(make<Star>(style_ == Stars::Small ? Star::Size::Small : Star::Size::Normal));
  }
  if (extras_ & Count) {
    count_ = add(
        label("black-bf-22", "",
              {.color = rgb(0xffffff), .align = Align::Right, .maxWidth = size_.x - 2 * MARGIN}),
        {MARGIN, size_.y - 26});
  }
}

void ItemIcon::setSource(const std::string& url) {
  picture_->setSource(url);
  showExtras(0, 0);
}

void ItemIcon::setSource(Ptr<const Texture> texture) {
  picture_->setSource(std::move(texture));
  showExtras(0, 0);
}

void ItemIcon::showItem(const std::string& icon, int itemType, int stars, int count) {
  const bool hasPicture = !icon.empty() || (extras_ & EmptyPicture);
  picture_->setSource(hasPicture ? ResourcePath::getItemImage(icon.empty() ? "0" : icon) : "");
  showExtras(ItemModelLocator::getItemType(itemType) == ItemType::TYPE_SUIT ? 0 : stars, count);
}

void ItemIcon::showExtras(int stars, int count) {
  if (count_) count_->setText(count > 1 ? textOf(count) : "");
  if (!stars_) return;
  stars_->setStar(stars);
  stars_->setPosition(size_ - Point{stars_->width() + MARGIN + 1, stars_->height() + MARGIN + 1});
}

void WeaponIcon::setWeapon(const std::string& icon) {
  setSource(icon.empty() ? "" : ResourcePath::getWeaponIcon(icon));
}
