// Gives an adornment the properties and the skill back that it had before it was carved.
#pragma once

#include "game/component/window/Dialog.h"
#include "game/module/adorn/UtilsAdorn.h"

class ItemIcon;
class SimpleLabel;

class AdornHuifuDialog final : public Dialog {
 public:
  AdornHuifuDialog();

 protected:
  void initialize() override;
  void onData() override;

 private:
  void restore();
  void goBack();

  CommonItem item_;
  int freeCaveTimes_ = 0;
  Ptr<ItemIcon> icon_;
  Ptr<SimpleLabel> properties_[UtilsAdorn::ROWS], skill_;
};
