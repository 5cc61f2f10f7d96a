// A card that came again and grew.
#pragma once

#include "game/module/card/CardPopWindow.h"

class CardHeroInfo;
class GLabel;
class SimpleLabel;

class CardPrayLevelupWindow final : public CardPopWindow {
 protected:
  void initialize() override;
  void onData() override;

 private:
  // One attribute: its title with the present value, and the value one level further.
  struct Row {
    Ptr<SimpleLabel> now;
    Ptr<GLabel> next;
  };

  Ptr<CardHeroInfo> face_;
  Ptr<Node> extra_;
  Ptr<SimpleLabel> progress_;
  std::vector<Row> rows_;
  Ptr<GLabel> message_;
};
