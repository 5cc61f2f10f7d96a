// The ground on which the tournament's windows stand.
#pragma once

#include "game/component/window/Screen.h"

class SupremeScreen final : public Screen {
 public:
  SupremeScreen();

 protected:
  void initialize() override;
  void onData() override;
  void onOpen() override;
  void onClose() override;
  void onResize() override;

 private:
  void awaitWindow();

  Ptr<Node> ground_;
  Scope waiting_;
};
