// One button, which begins an order. What there is to buy, the channel shows itself.
#pragma once

#include "game/module/recharge/RechargePanel.h"

class ChannelPanel : public RechargePanel {
 protected:
  ChannelPanel(const char* name, const char* button, std::function<void()> order)
      : name_(name), button_(button), order_(std::move(order)) {}
  void initialize() override;

 private:
  const char *name_, *button_;  // the log's name for it, and the picture that is pressed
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
