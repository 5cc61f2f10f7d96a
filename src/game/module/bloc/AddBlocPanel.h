// Who of the player's heroes goes with a legion.
#pragma once

#include "game/component/window/Dialog.h"

class CheckBox;
class GHerosSelector;
class SimpleLabel;

class AddBlocPanel final : public Dialog {
 public:
  AddBlocPanel();

 protected:
  void initialize() override;
  void onOpen() override;
  void closeDialog() override;  // back to the legions

 private:
  void confirm();

  Ptr<CheckBox> all_;
  Ptr<GHerosSelector> heros_;
  Ptr<SimpleLabel> reward_;
};
