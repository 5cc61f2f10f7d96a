// The travelling merchant: a few articles, each for its own currency, until new ones come.
#pragma once

#include "game/component/GList.h"
#include "game/component/window/Dialog.h"
#include "game/net/protocol/Shop.h"

class PeddlerRender;
class SimpleLabel;

class PeddlerWindow final : public TabWindow {
 public:
  static constexpr int PRODUCT_TYPE_MATERIAL = 0, PRODUCT_TYPE_ITEM = 1;
  static std::string pictureOf(const HuolangItemData& article);  // its address

  // Whether the merchant still has exactly this, at this price.
  static bool offers(const HuolangItemData& article);

 protected:
  void initialize() override;
  void onOpen() override;

 private:
  void fill(const List<HuolangItemData>& articles, int nextRefreshTime, int leftRefreshTimes);
  void update(const Ptr<HuolangItemData>& article);

  static inline List<HuolangItemData> stock_;
  Ptr<SimpleLabel> refreshes_;
  Ptr<GButton> refresh_;
  Ptr<GList<PeddlerRender>> articles_;
};
