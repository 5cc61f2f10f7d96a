// What a base, materials and jade become together.
#pragma once

#include "game/net/protocol/Item.h"
#include "platform/display/Container.h"

class GButton;
class GLabel;
class ItemIcon;

class AdornComposePanel final : public Container {
 public:
  static constexpr Point SIZE{489, 480};

  void setData(const List<CommonItemShort>& items, int needJadeNum);  // two materials, the result
  void setComposeCommonItem(const CommonItem& base);                  // or an empty cell
  void countMaterials();

 protected:
  void initialize() override;

 private:
  struct Place {
    Ptr<ItemIcon> icon;
    Ptr<GLabel> name;
  };

  Place addPlace(Point position, float size, float nameWidth);
  static void show(const Place& place, const CommonItemShort* item, const std::string& count = {});
  void ask();

  CommonItem base_;
  Ptr<CommonItemShort> material_;
  Place first_, second_, jade_, result_;
  Ptr<GButton> compose_;
};
