// What all cards of the markets begin with: a name above a large picture.
#pragma once

#include "game/common/ColorUtil.h"
#include "game/component/item/ItemIcon.h"

class GoodsCard : public Container {
 public:
  static constexpr Point SIZE{221, 326};
  static constexpr Color TITLE = rgb(0xffcc00);

  explicit GoodsCard(Point size = SIZE) : size_(size) {}

  static std::string materialName(int type);  // of each kind that can be traded

  void setTitle(const std::string& title, Color color = TITLE);
  void setGoods(const std::string& name, int amount, Color color = TITLE);  // "Wood × 500"
  void setPicture(const std::string& url) { picture_->setSource(url); }
  void showTitle(bool isShown) { title_->setVisible(isShown); }
  ItemIcon& picture() { return *picture_; }

 protected:
  void initialize() override;

 private:
  Point size_;
  Ptr<GLabel> title_;
  Ptr<ItemIcon> picture_;
};
