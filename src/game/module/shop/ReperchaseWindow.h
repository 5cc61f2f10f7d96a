// What the player has sold lies here for a while, and can be bought back.
#pragma once

#include "game/component/item/SmallItemRender.h"
#include "game/component/window/Dialog.h"
#include "platform/core/OncePerTurn.h"

class ReperchaseDescPanel;
class SimpleLabel;

class ReperchaseWindow final : public TabWindow {
 public:
  static constexpr std::size_t REPERCHASE_PAGE_NUM = 25;  // cells

 protected:
  void initialize() override;

 private:
  void fill();

  Ptr<GList<SmallItemRender>> cells_;
  Ptr<SimpleLabel> count_;
  Ptr<ReperchaseDescPanel> panel_;
  OncePerTurn refill_{[this] { fill(); }};
};
