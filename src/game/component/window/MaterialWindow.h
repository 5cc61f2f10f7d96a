// A page of the material windows, with what the player has at its top.
#pragma once

#include "game/component/window/Dialog.h"

class MaterialWindow : public TabWindow {
 protected:
  void made() override { setTextures(std::vector<std::string>{}, "1000"); }
  void initialize() override;
  virtual void initHead();
};
