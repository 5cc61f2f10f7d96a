// Who holds a palace, what that brings them, and how to take their place.
#pragma once

#include "game/component/window/Dialog.h"
#include "game/net/protocol/Official.h"

class SimpleLabel;

class PanelOfficesInfo final : public Dialog {
 public:
  PanelOfficesInfo();

 protected:
  void initialize() override;
  void onData() override;

 private:
  void apply();
  void attack();

  Ptr<SimpleLabel> building_, official_, material_, steel_, aides_[2], aidesMaterial_, aidesSteel_;
  Ptr<GButton> attack_, apply_;
};
