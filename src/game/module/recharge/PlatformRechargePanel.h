// Gold for money, as the server offers it for a platform. The offers are the role's: they are asked
// for at each opening until they have come.
#pragma once

#include "game/common/model/PlayerModelLocator.h"
#include "game/module/recharge/PlatformPanel.h"
#include "game/module/recharge/RechargeItem.h"

class OfferPanel : public PlatformPanel {
 public:
  void onOpen() override;

 protected:
  struct Kind {
    int platform;
    const char* money;  // the key of the words around an amount of it
    List<ChargeInfoData> PlayerModelLocator::*offers;
    enum Account { None, Asked, Shown } account;  // the player's balance of its money
    RechargeItem::Look look = {};
    const char* heading = nullptr;  // a picture above the offers
  };
  explicit OfferPanel(Kind kind) : PlatformPanel(kind.platform), kind_(kind) {}

  void initialize() override;
  void takeOffers(const List<ChargeInfoData>& charges) override;
  void takeBalance(int balance) override;
  void takePage(const std::string& url) override;
  virtual void buy(const ChargeInfoData& offer) = 0;
  const List<ChargeInfoData>& charges() const {
    return PlayerModelLocator::instance().*kind_.offers;
  }

 private:
  void addAccount();
  void showOffers();
  std::string money(int amount) const;

  Kind kind_;
  Ptr<GLabel> balance_;
  Ptr<OfferList> offers_;
};

struct PlatformRechargePanel final : OfferPanel {
  PlatformRechargePanel();
  void takeOffers(const List<ChargeInfoData>& charges) override;
  void buy(const ChargeInfoData& offer) override;
};

// In the maker's own points, beside whatever else an edition takes.
struct PelloqRechargePanel final : OfferPanel {
  PelloqRechargePanel();
  void buy(const ChargeInfoData& offer) override;
};

struct QQRechargePanel final : OfferPanel {
  QQRechargePanel();
  void takeOffers(const List<ChargeInfoData>& charges) override;
  void buy(const ChargeInfoData& offer) override;
};
