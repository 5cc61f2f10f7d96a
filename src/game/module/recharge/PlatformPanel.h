// A platform's offers, balance and web page. The server's answers don't say for which platform they
// are: of each kind one question is asked at a time, and its answer goes to the panel that asked.
// What nobody has asked for goes to the one that is seen.
#pragma once

#include "game/module/recharge/RechargePanel.h"
#include "game/net/protocol/Charge.h"

class PlatformPanel : public RechargePanel {
 public:
  virtual void takeOffers(const List<ChargeInfoData>&) {}
  virtual void takeBalance(int) {}
  virtual void takePage(const std::string&) {}

 protected:
  explicit PlatformPanel(int platform) : platform_(platform) {}
  void initialize() override;

  int platform() const { return platform_; }
  void askForOffers();
  void askForBalance();
  void askForPage();

 private:
  int platform_;
};
