// Gold from heroes for whoever has come far enough, and how much of it there has been.
#pragma once

#include "game/component/GProgressBar.h"
#include "game/component/window/Dialog.h"
#include "game/module/rewards/ReWardItem.h"

class ReWardWindow final : public TabWindow {
 protected:
  void initialize() override;
  void onOpen() override;

 private:
  void addCards();
  void showArrows();
  void fill(int leftTime, const List<int>& calibers, int current,
            const List<ClearanceInfoData>& rewards);

  AwaitedPrizes prizes_;
  Ptr<GSeparateProgressBar> steps_;
  Ptr<GList<ReWardItem>> cards_;
  Ptr<GButton> back_, on_;
};
