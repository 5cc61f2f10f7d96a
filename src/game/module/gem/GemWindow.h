// The player's gems, and what can be made of them.
#pragma once

#include "game/component/item/ItemChoice.h"
#include "game/component/window/Dialog.h"
#include "game/module/gem/GemRender.h"
#include "platform/core/OncePerTurn.h"

class GemDescPanel;
class GemHelpPanel;
class SimpleLabel;

class GemWindow final : public TabWindow {
 protected:
  void initialize() override;
  void onOpen() override;
  void onClose() override;

 private:
  void picked();
  void changed();
  void fill();
  int placeOfChosen(const List<CommonItem>& gems) const;

  Ptr<GList<GemRender>> cells_;
  Ptr<SimpleLabel> own_;
  Ptr<Container> tip_;
  Ptr<GemDescPanel> panel_;
  Ptr<GemHelpPanel> help_;
  std::string chosen_;   // the id of the gem on show, which the selection follows
  int selectLevel_ = 0;  // after a combination, until the player chooses himself
  OncePerTurn refill_{[this] { fill(); }};
};
