// The black market: one material for another. Exchanges add up to a wait.
#pragma once

#include "game/component/GList.h"
#include "game/component/window/MaterialWindow.h"
#include "game/net/protocol/Material.h"

class BlackMarketBottomPanel;
class BlackMarketRender;
class BlackMarketSwitchPanel;
class ChangeOutRender;

class BlackMarketWindow final : public MaterialWindow {
 public:
  static constexpr int MAX_CD_TIME = 3600;  // seconds; above them nothing is exchanged
  static inline bool isLocked = false;

  // What can be given, and which of it is on show.
  static inline List<BlackMarketExchangeConfigInfoData> DataArray;
  static inline int CurrentIndex = 0;
  static Ptr<BlackMarketExchangeConfigInfoData> GetCurrentData();

 protected:
  void initialize() override;
  void onOpen() override;

 private:
  void fill(const MaterialGCMessage::GC_BLACK_MARKET_LIST& market);
  void showGoods(int index);

  Ptr<ChangeOutRender> given_;
  Ptr<BlackMarketSwitchPanel> switch_;
  Ptr<GList<BlackMarketRender>> goods_;
  Ptr<BlackMarketBottomPanel> city_;
};
