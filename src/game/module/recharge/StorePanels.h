// What a phone's own store sells.
#pragma once

#include "game/module/recharge/RechargeItem.h"
#include "game/module/recharge/RechargePanel.h"

class WindowLoader;

// The common course of a store panel: a subclass supplies the products and the request, and fill()
// decides which of them is needed.
class StorePanel : public RechargePanel {
 public:
  void onOpen() override { fill(); }
  void onClose() override;

 protected:
  void initialize() override;
  virtual std::optional<List<GoldOffer>> offers()
      const = 0;  // nothing until the store has answered
  // The answer has to arrive as PRODUCTS_REC_SUCC, since that event is what calls fill() again and
  // takes the loader away.
  virtual void askStore() = 0;
  void fill();
  // Needs initialize() to have run, which creates the list.
  void empty() { offers_->reset(); }

 private:
  Ptr<OfferList> offers_;
  Ptr<WindowLoader> loading_;
};

class IOSRechargePanel final : public StorePanel {
 protected:
  void initialize() override;
  std::optional<List<GoldOffer>> offers() const override;
  void askStore() override;
};

class KRIOSRechargePanel final : public StorePanel {
 protected:
  std::optional<List<GoldOffer>> offers() const override;
  void askStore() override;
};
