// The pieces that a suit holds, behind a button that unfolds them.
#pragma once

#include "game/net/protocol/Item.h"
#include "platform/display/Container.h"

class GButton;
class GLabel;

class BagSuitDescPanel final : public Container {
 public:
  void setPieces(List<CommonItem> pieces);  // folds it

 protected:
  void initialize() override;

 private:
  void unfold(bool unfolds);

  List<CommonItem> pieces_;
  Ptr<GButton> toggle_;
  Ptr<Container> panel_;
  Ptr<GLabel> names_, skills_;
};
