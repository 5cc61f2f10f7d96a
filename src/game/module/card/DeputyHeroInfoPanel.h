// All about one card: its values, the heroes it suits, and the skills that it has with others.
#pragma once

#include "game/common/model/CardHeroModelLocator.h"
#include "platform/control/Control.h"

class CardHeroInfo;
class GButton;
class GLabel;
class ScrollArea;
class SimpleLabel;
struct UserHeroData;

class DeputyHeroInfoPanel final : public Container {
 public:
  // What can be put on the hero whose cards are shown. CHANGED tells that the card itself was.
  enum class Acts { Nothing, Members, Itself };
  explicit DeputyHeroInfoPanel(Acts acts) : acts_(acts) {}

  void setData(const Ptr<CardHeroData>& card);  // none leaves what it shows

 protected:
  void initialize() override;

 private:
  void showValues(const CardheroXmlData& row);
  void showBonds(const CardheroXmlData& row);
  void offer();
  bool hasPlaceOn(const UserHeroData& hero) const;
  Ptr<UserHeroData> lord() const;

  Acts acts_;
  Ptr<CardHeroData> card_;
  Ptr<CardHeroInfo> face_;
  std::vector<Ptr<SimpleLabel>> values_;
  Ptr<ScrollArea> bonds_;
  Ptr<GButton> putOn_, putOff_;
  Ptr<GLabel> wearer_, lord_;
};
