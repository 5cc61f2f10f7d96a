// The camp of captives, and how well they work there.
#pragma once

#include "game/component/common/HelpButton.h"
#include "game/component/common/SimpleLabel.h"
#include "game/component/window/Dialog.h"

class SlaveItem;

class SlaveWindow final : public TabWindow {
 protected:
  void initialize() override;
  void onOpen() override;

 private:
  void bindLevels();
  void countBlueprints();
  void fill();
  void build();

  int blueprints_ = 0;  // when they were counted last
  Ptr<GLabel> camp_, work_, caught_;
  Ptr<GButton> build_, raise_;
  Ptr<SimpleLabel> cost_;
  Ptr<HelpButton> help_;
  Ptr<GList<SlaveItem>> slaves_;
};
