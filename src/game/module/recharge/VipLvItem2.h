// What one VIP level grants.
#pragma once

#include "game/component/GList.h"
#include "game/net/protocol/Player.h"

class ContentItem;

class VipLvItem2 final : public GListItemRenderer<VipInfoData> {
 public:
  // The rows in the .cpp take their width from this, and VipPanel2 its cell size.
  static constexpr Point SIZE{355, 166};

 protected:
  void initialize() override;
  void show(VipInfoData* level) override;

 private:
  Ptr<GList<ContentItem>> privileges_;
  // Both stand at the same place; show() reveals at most one.
  Ptr<Node> reached_, closed_;
};
