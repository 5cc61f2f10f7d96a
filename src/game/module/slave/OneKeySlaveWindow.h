// What the captives can do together.
#pragma once

#include "game/component/window/Dialog.h"

class OneKeySlaveItem;

class OneKeySlaveWindow final : public TabWindow {
 public:
  OneKeySlaveWindow() { setTextures("slave", "7000", Memory::GivenBack); }

 protected:
  void initialize() override;
  void onOpen() override;

 private:
  std::vector<Ptr<OneKeySlaveItem>> works_;
};
