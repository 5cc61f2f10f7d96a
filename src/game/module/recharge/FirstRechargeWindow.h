// What a first purchase of gold brings beside the gold.
#pragma once

#include "game/component/GList.h"
#include "game/component/common/AwaitedPrize.h"
#include "game/component/window/Dialog.h"
#include "game/net/protocol/Engage.h"

// Defined in the .cpp, where the list is made; here its name is enough.
class FirstRechargeRender;
class GButton;

class FirstRechargeWindow final : public Dialog {
 public:
  // The server's state: 1 offers recharge_, 2 offers claim_, 3 closes the window. Another value
  // would leave both buttons hidden.
  static constexpr int STATE_RECHARGE = 1, STATE_REWARD = 2, STATE_COMPLETE = 3;

  FirstRechargeWindow() : Dialog("", 900, 500) {}

 protected:
  void initialize() override;
  void onOpen() override;
  void onClose() override;

 private:
  void fill(int state, const std::string& title, const std::string& content,
            const List<ChargePrizeInfoData>& prizes);

  AwaitedPrize prize_;
  Ptr<GLabel> title_, content_;
  Ptr<GList<FirstRechargeRender>> prizes_;
  Ptr<GButton> recharge_, claim_;
};
