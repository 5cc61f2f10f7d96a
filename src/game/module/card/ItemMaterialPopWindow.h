// What a prayer brought in place of a hero.
#pragma once

#include "game/module/card/CardPopWindow.h"
#include "game/module/card/ItemCard.h"

struct ItemMaterialOpening {
  CardItem item;
  std::function<void()> onClosed;
};

class ItemMaterialPopWindow final : public CardPopWindow {
 protected:
  void initialize() override;
  void onData() override;

 private:
  Ptr<ItemCard> card_;
};
