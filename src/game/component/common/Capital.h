// What the player has, what something costs, what is given, and how many stars.
#pragma once

#include "game/component/GList.h"
#include "game/component/item/ItemIcon.h"
#include "game/net/protocol/Shared.h"

class NumberText;

// Gold, silver, wood, food and steel, always as they are now. What is full shows in red.
class Capital : public Container {
 protected:
  void initialize() override;
};

// A row of prices, without what costs nothing.
class CapitalCostor : public Container {
 public:
  struct Cost {
    int silver = 0, wood = 0, steel = 0, food = 0, gold = 0;
  };
  void updateCost(const Cost& cost);
};

class BonusItem : public GListItemRenderer<BonusInfoData> {
 protected:
  void initialize() override;
  void show(BonusInfoData* bonus) override;

 private:
  Ptr<ItemIcon> icon_;
  Ptr<Node> strip_;
  Ptr<GLabel> name_, amount_;
};

// A strip of rewards, in the middle of its width. More than fit there are drawn smaller.
class Bonus : public Container {
 public:
  enum class Back { Shown, None };
  explicit Bonus(float maxWidth = 500, Back back = Back::Shown, float gap = 85)
      : maxWidth_(maxWidth), gap_(gap), back_(back) {}

  void setData(List<BonusInfoData> bonuses);
  void setMaxWidth(float width);

 protected:
  void initialize() override;

 private:
  Ptr<GList<BonusItem>> list_;
  float maxWidth_, gap_;
  Back back_;
};

// Stars that are won, and dim ones up to the most.
class Star : public Container {
 public:
  static constexpr int MOST = 20;
  enum class Size { Small = 15, Normal = 30 };
  explicit Star(Size size = Size::Normal, float gap = 2)
      : Star("star", static_cast<float>(size), gap) {}
  Star(const char* picture, float size, float gap = 0)
      : picture_(picture), size_(size), gap_(gap) {}

  int maxStar = 0;
  void setStar(int star);
  int star() const { return star_; }

 private:
  const char* picture_;
  float size_, gap_;
  int star_ = 0;
};
