// Gear that is washed gets other skills.
#pragma once

#include "game/component/common/HeroHeadItem.h"
#include "game/component/item/ItemRow.h"
#include "game/component/window/Dialog.h"
#include "game/net/protocol/Item.h"
#include "platform/core/OncePerTurn.h"

class HelpButton;
class NpcTalker;
class WashDescPanel;

class WashWindow final : public TabWindow {
 public:
  // By an item's rarity: how many skills can be washed, and the level at which one is full.
  static constexpr int TOP_WASH_NUM[] = {0, 0, 0, 0, 1, 2, 3};
  static constexpr int TOP_WASH_LEVEL[] = {0, 0, 0, 0, 2, 3, 5};
  static int most(const int (&table)[7], int rarity) {
    return rarity >= 0 && rarity < 7 ? table[rarity] : 0;
  }
  static bool hasSecret(const CommonItem& item);  // one skill more than can be washed

 protected:
  void initialize() override;
  void onOpen() override;
  void onClose() override;

 private:
  class WashEquipRender;

  void showHero();
  void fill();
  void showItem();
  void changed();

  Ptr<UserHeroData> hero_;
  Ptr<GList<HeroHeadItem>> heads_;
  Ptr<GList<WashEquipRender>> equips_;
  Ptr<NpcTalker> adviser_;
  Ptr<WashDescPanel> panel_;
  Ptr<HelpButton> help_;
  OncePerTurn refill_{[this] { fill(); }};
};
