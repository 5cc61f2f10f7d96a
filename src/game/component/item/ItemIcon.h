// An item's picture in its frame, with a star for each of its special attributes.
#pragma once

#include "game/component/GIcon.h"
#include "game/component/GLabel.h"

class Star;
struct BonusInfoData;

class ItemIcon : public Container {
 public:
  enum class Stars { None, Small, Large };
  enum Extras { Plain = 0, EmptyPicture = 1, Count = 2, CountOfOne = 4 };  // what it shows beside

  explicit ItemIcon(Point size = {160, 160}, Stars stars = Stars::Large, int extras = Plain)
      : size_(size), style_(stars), extras_(extras) {}

  void setSource(const std::string& url);  // a picture's address; empty: none
  void setSource(Ptr<const Texture> texture);

  // Any record that has an icon: of bags, shops and rewards.
  template <typename Item>
  void setItem(const Item* item) {
    if (!item) return showItem("", 0, 0, 0);
    int itemType = 0, stars = 0, count = 0;
    if constexpr (requires { item->itemType; }) itemType = item->itemType;
    if constexpr (requires { item->specAttrs; }) stars = static_cast<int>(item->specAttrs.size());
    if constexpr (requires { item->count; }) count = item->count;
    showItem(item->icon, itemType, stars, count);
  }

  // What is given: a currency, an item or a hero, by any record that has a `prizeType`.
  template <typename Prize>
    requires requires(const Prize& prize) { prize.prizeType; }
  void setPrize(const Prize& prize) {
    int amount = 0;
    if constexpr (requires { prize.amount; }) amount = prize.amount;
    setPrize(prize.prizeType, prize.iconId, amount);
  }
  void setPrize(int prizeType, const std::string& iconId, int amount = 0);
  void setPrize(const BonusInfoData& bonus);

 protected:
  void initialize() override;
  GIcon& picture() { return *picture_; }

 private:
  void showItem(const std::string& icon, int itemType, int stars, int count);
  void showExtras(int stars, const std::string& count = {});

  Point size_;
  Stars style_;
  int extras_;
  Ptr<GIcon> picture_;
  Ptr<Star> stars_;
  Ptr<GLabel> count_;
};

class WeaponIcon : public ItemIcon {
 public:
  explicit WeaponIcon(Point size = {168, 168}) : ItemIcon(size, Stars::None) {}
  void setWeapon(const std::string& icon);  // its id; empty: none
};
