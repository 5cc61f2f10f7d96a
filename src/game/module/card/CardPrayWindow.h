// The prayer for cards: free once in a while, for an item or gold, and ten at once.
#pragma once

#include "game/component/common/Answer.h"
#include "game/component/common/CardPrayScrollText.h"
#include "game/component/window/Dialog.h"
#include "game/net/protocol/Cardhero.h"

class CardPrayEffects;
class Countdown;
class GButton;
class GProgressBar;
class SimpleLabel;

class CardPrayWindow final : public TabWindow {
 protected:
  void initialize() override;
  void onOpen() override;
  void onClose() override;

 private:
  using Panel = CardheroGCMessage::GC_CARD_HERO_PANEL;
  using News = std::optional<List<PrayCardHeroInfoData>>;

  void makeScene();
  void makePrayers();
  Ptr<CardPrayScrollText> makeNews(float y, float height);

  void showPanel(const Panel& panel);
  template <typename Prices>  // of the panel, or of its update
  void showPrices(const Prices& prices);
  void showItems();

  void prayFree();
  void pray(int kind, int price, bool hasItem);
  void await(bool isSent);
  void restore();
  void showNews(bool isShown);
  // The three buttons as one group, because a prayer by one of them holds back the others too.
  Controls prayers() const { return {free_, advanced_.button, tenTimes_.button}; }
  void showResult();

  // A prayer that is paid for; the free one has a countdown in place of a price.
  struct Prayer {
    Ptr<GButton> button;
    Ptr<SimpleLabel> price;
  };
  Ptr<CardPrayEffects> effects_;
  Ptr<GLabel> rule_;
  Ptr<Node> tip_;
  Ptr<GProgressBar> luck_;
  Ptr<Countdown> wait_;
  Ptr<GButton> free_;
  Prayer advanced_, tenTimes_;
  Ptr<GLabel> items_;
  Ptr<CardPrayScrollText> world_, own_;
  Ptr<GLabel> none_;

  // All are 0 until the panel's data has come, and pray takes a price of 0 as not payable.
  // itemCount_ is counted anew with each showing of the prices.
  int advancedGold_ = 0, tenTimesGold_ = 0, freeItem_ = 0, itemCount_ = 0;
  // Begun in await, told of the answer when the result comes, and ended in restore.
  Waiting praying_;
};
