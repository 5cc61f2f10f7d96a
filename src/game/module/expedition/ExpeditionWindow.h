// The expedition's road on its map, and what is left of fights and of ways to start over.
#pragma once

#include "game/component/common/AwaitedPrize.h"
#include "game/component/window/Dialog.h"
#include "game/net/protocol/Wire.h"

class GIcon;
class ScrollArea;
class SimpleLabel;
struct ExpeditionBarInfoData;

class ExpeditionWindow final : public TabWindow {
 public:
  int RemainChallengeCount = 0, CanBuyChallengeCount = 0;

 protected:
  void initialize() override;
  void onOpen() override;
  void onClose() override;

 private:
  void makeMap();
  void makeResets();
  void makeFights();
  void showMap(int freeResets, int goldResets, const List<ExpeditionBarInfoData>& bars,
               const std::string& desc);
  void showFights(int left, int purchases);
  void resetFree();
  void buyFight();

  Ptr<ScrollArea> map_;
  Ptr<GIcon> picture_;
  Ptr<Container> bars_;
  Ptr<SimpleLabel> resets_, fights_, purchases_;
  Ptr<GButton> help_, freeReset_, goldReset_, buy_;
  AwaitedPrize prize_;
  int chest_ = 0;                    // the stop where it was
  std::vector<std::string> spoils_;  // what springs up there
};
