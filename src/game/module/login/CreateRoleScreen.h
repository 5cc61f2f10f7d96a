// A new player chooses a country and makes a role; one with several roles chooses which to play.
#pragma once

#include "game/common/openings/Login.h"
#include "game/component/window/Screen.h"

class CreateRoleScreen final : public Screen {
 public:
  static constexpr int VIEW_SELECT_FORCE = 1, VIEW_CREATE_ROLE = 2, VIEW_SELECT_ROLE = 3;
  CreateRoleScreen();

 protected:
  void initialize() override;
  void onData() override;
  void onOpen() override;
  void onClose() override;
  void onResize() override;

 private:
  Ptr<Picture> backdrop_;
};
