// The trading house, with its five merchants.
#pragma once

#include "game/component/common/HelpButton.h"
#include "game/component/common/SimpleLabel.h"
#include "game/component/window/Dialog.h"
#include "game/net/protocol/Commerce.h"

class CommerceItem;

class CommerceWindow final : public TabWindow {
 protected:
  void initialize() override;
  void onOpen() override;

 private:
  void fill(const CommerceGCMessage::GC_COMMERCE_PANEL& house);

  std::vector<Ptr<CommerceItem>> merchants_;
  Ptr<GLabel> name_;
  Ptr<SimpleLabel> coins_;
  Ptr<GButton> levelUp_, shop_;
  Ptr<HelpButton> help_;
};
