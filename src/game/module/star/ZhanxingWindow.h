// Readings of the stars: one of seven is drawn, may be changed, and is picked up.
#pragma once

#include <array>

#include "game/component/common/Answer.h"
#include "game/component/window/Dialog.h"
#include "game/module/star/ZhanxingItem.h"
#include "platform/core/Sequence.h"

class HelpButton;
class SimpleLabel;

class ZhanxingWindow final : public TabWindow {
 protected:
  void initialize() override;
  void onOpen() override;
  void onClose() override;

 private:
  using Panel = HerostarGCMessage::GC_GUESS_STAR_PANEL;

  void makeSky();
  void makeActions();
  void showPanel(const Panel& panel);
  void showChanges();
  void showActions();
  void change();
  Sequence fly(int from, int to);
  void arrive(int star);
  void stopFlight();
  Controls actions() const;

  Panel panel_;
  int lit_ = 0;  // the star that was lit last
  Scope flight_;
  Waiting flying_;

  std::array<Ptr<ZhanxingItem>, ZhanxingItem::STARS> stars_;
  Ptr<Container> light_, changes_;
  Ptr<SimpleLabel> count_, price_, changePrice_;
  Ptr<GLabel> free_;
  Ptr<GButton> plain_, gold_, pick_, change_;
  Ptr<HelpButton> help_;
};
