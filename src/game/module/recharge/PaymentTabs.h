// Other ways to pay, which only some editions have. Each is a page of the recharge.
#pragma once

#include "game/component/window/Dialog.h"

class GButton;
struct PelloqRechargePanel;

// Prepaid cards and the card maker's wallet, on a page of his.
class MyCardWindow final : public TabWindow {
 protected:
  void initialize() override;

 private:
  enum Kind { None = 0, Card = 1, Wallet = 3 };
  void addWay(Kind kind, Point position);
  void pay(const std::string& uid, const std::string& orderID);
  std::string address(const std::string& uid, const std::string& orderID) const;

  Kind kind_ = None;
};

struct RechargeCardWindow final : TabWindow {
  void initialize() override;
};

class RechargeMolWindow final : public TabWindow {
 protected:
  void initialize() override;

 private:
  void addCard();
};

class PelloqWindow final : public TabWindow {
 protected:
  void initialize() override;
  void onOpen() override;

 private:
  Ptr<PelloqRechargePanel> panel_;
};

struct CpiTwWindow final : TabWindow {
  void initialize() override;
};
