// The entries along the top: activities, orders, daily matters, and the column at the right.
#pragma once

#include "game/common/model/GameFuncModelLocator.h"
#include "game/component/common/Menu.h"

class TopMenu final : public Container {
 protected:
  void initialize() override;

 private:
  Ptr<MenuGroup> group_;
};

class RightTopMenu final : public Container {
 protected:
  void initialize() override;

 private:
  void checkDock();

  Ptr<MenuGroup> group_;
};
