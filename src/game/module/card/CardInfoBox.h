// The card of one place, or all cards that could take it.
#pragma once

#include "game/component/GList.h"
#include "game/net/protocol/Cardhero.h"

class ChangeCardItem;
class DeputyHeroInfoPanel;
class GLabel;

class CardInfoBox final : public Container {
 public:
  void setCard(const Ptr<CardHeroData>& card);  // a worn one
  void getCard(int place);

 protected:
  void initialize() override;

 private:
  void prepare(int place);
  void showList(bool isList);

  Ptr<Container> details_, choice_;
  Ptr<DeputyHeroInfoPanel> panel_;
  Ptr<GLabel> count_;
  Ptr<GList<ChangeCardItem>> cards_;
};
