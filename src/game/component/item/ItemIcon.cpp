/*
 * Draws a picture in a frame, with stars in its lower right corner and a count at its foot where
 * the constructor asked for them. initialize() makes only those extras, so stars_ and count_ may
 * be null later. The setters choose the picture first and then end in showExtras(), which
 * overwrites both extras, so that nothing of the former item stays on an icon that is used again.
 */
#include "game/component/item/ItemIcon.h"

#include "framework/model/Data.h"
#include "framework/util/NumberFormatter.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/model/ItemModelLocator.h"
#include "game/common/resource/ResourcePath.h"
#include "game/component/common/Capital.h"
#include "game/constant/CapitalType.h"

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
    count_ = add(label("blackgrow-24", "",
                       {.color = rgb(0xffffff),
                        .align = Align::Right,
                        .maxWidth = size_.x - 2 * MARGIN,
                        .size = 22}),
                 {MARGIN, size_.y - 26});
  }
}

void ItemIcon::setSource(const std::string& url) {
  picture_->setSource(url);
  showExtras(0);
}

void ItemIcon::setSource(Ptr<const Texture> texture) {
  picture_->setSource(std::move(texture));
  showExtras(0);
}

void ItemIcon::setPrize(int prizeType, const std::string& iconId, int amount) {
  constexpr int CURRENCY = 1, ITEM = 2, HERO = 3;
  if (prizeType == CURRENCY) {
    // For a currency iconId holds the number of its type as text, not the name of a picture.
    picture_->setSource(StyleManager::texture(CapitalType::getIcon(integerOf(iconId))));
  } else if (iconId.empty() || (prizeType != ITEM && prizeType != HERO)) {
    picture_->setSource("");
  } else {
    picture_->setSource(prizeType == ITEM ? ResourcePath::getItemImage(iconId)
                                          : ResourcePath::getHeroHeadImage(iconId));
  }
  // An amount of 1 is written only with CountOfOne; the default amount of 0 leaves the label empty
  // either way.
  const int least = extras_ & CountOfOne ? 1 : 2;
  showExtras(0, amount >= least ? NumberFormatter::formatRound(amount) : "");
}

void ItemIcon::setPrize(const BonusInfoData& bonus) {
  constexpr int CURRENCY = 1, ITEM = 2;
  const bool isItem = bonus.extraInfo.size() > 2;  // "{}" says nothing
  isItem ? setPrize(ITEM, Data::parse(bonus.extraInfo).text("icon"), bonus.bonusValue)
         : setPrize(CURRENCY, textOf(bonus.bonusType), bonus.bonusValue);
}

void ItemIcon::showItem(const std::string& icon, int itemType, int stars, int count) {
  // An item without an icon gets the picture "0" if EmptyPicture is set, and none otherwise.
  const bool hasPicture = !icon.empty() || (extras_ & EmptyPicture);
  picture_->setSource(hasPicture ? ResourcePath::getItemImage(icon.empty() ? "0" : icon) : "");
  // Suits show no stars, whatever number of attributes came with them.
  showExtras(ItemModelLocator::getItemType(itemType) == ItemType::TYPE_SUIT ? 0 : stars,
             count > 1 ? textOf(count) : "");
}

void ItemIcon::showExtras(int stars, const std::string& count) {
  if (count_) count_->setText(count);
  if (!stars_) return;
  stars_->setStar(stars);
  // Placed after setStar(), so that the size read here belongs to the new number.
  stars_->setPosition(size_ - Point{stars_->width() + MARGIN + 1, stars_->height() + MARGIN + 1});
}

void WeaponIcon::setWeapon(const std::string& icon) {
  setSource(icon.empty() ? "" : ResourcePath::getWeaponIcon(icon));
}
