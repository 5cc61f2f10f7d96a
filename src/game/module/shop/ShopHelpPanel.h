// From which level the shop sells gear of which grade: a help button with that list.
#pragma once

#include "game/component/common/HelpButton.h"

class ShopHelpPanel final : public HelpButton {
 public:
  ShopHelpPanel();
  void dataUpdate();  // once the shop has told its grades, or the player has another level

 protected:
  void initialize() override;
};
