// What lies in the player's bag, and what can be done with it.
#pragma once

#include "game/component/item/ItemChoice.h"
#include "game/component/item/SmallItemRender.h"
#include "game/component/window/Dialog.h"
#include "platform/core/OncePerTurn.h"

class BagDescPanel;
class SimpleLabel;

class BagWindow final : public TabWindow {
 protected:
  void initialize() override;

 private:
  void fill();

  Ptr<GList<SmallItemRender>> cells_;
  Ptr<SimpleLabel> size_;
  Ptr<BagDescPanel> panel_;
  ItemChoice choice_;
  OncePerTurn refill_{[this] { fill(); }};
};
