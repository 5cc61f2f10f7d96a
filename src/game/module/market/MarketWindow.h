// The bazaar: materials for silver, so many times. Purchases come back one by one, and the goods
// change.
#pragma once

#include "game/component/GList.h"
#include "game/component/window/MaterialWindow.h"
#include "game/net/protocol/Material.h"

class Countdown;
class MaketBottomPanel;
class MarketRender;
class SimpleLabel;

class MarketWindow final : public MaterialWindow {
 public:
  static inline int LeftBuyTimes = 0;

 protected:
  void initialize() override;
  void onOpen() override;
  void onClose() override;

 private:
  void fill(const MaterialGCMessage::GC_BAZAAR_LIST& bazaar);

  Ptr<SimpleLabel> purchases_;
  Ptr<Countdown> time_;
  Ptr<GList<MarketRender>> goods_;
  Ptr<MaketBottomPanel> city_;
};
