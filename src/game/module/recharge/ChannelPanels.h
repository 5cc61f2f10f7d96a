// One button, which begins an order. What there is to buy, the channel shows itself.
#pragma once

#include "game/module/recharge/RechargePanel.h"

class ChannelPanel : public RechargePanel {
 protected:
  ChannelPanel(const char* button, std::function<void()> order)
      : button_(button), order_(std::move(order)) {}
  void initialize() override;

 private:
  const char* button_;
  std::function<void()> order_;
};

struct SDKRechargePanel final : ChannelPanel {
  SDKRechargePanel();
};
struct OsnyRechargePanel final : ChannelPanel {
  OsnyRechargePanel();
};
// Prepaid cards, which only one edition takes.
struct CardPanel final : ChannelPanel {
  CardPanel();
};
