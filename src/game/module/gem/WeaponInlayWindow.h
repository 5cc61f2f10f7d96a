// A gem is chosen for a weapon's socket.
#pragma once

#include "game/component/window/TextureWindow.h"
#include "game/module/gem/GemRender.h"

// Keeps the weapon's id from the opening data until a gem is confirmed, so the list and the panel
// need not know the weapon; 0 stands for none.
class WeaponInlayDesc;

class WeaponInlayWindow final : public TextureWindow {
 public:
  WeaponInlayWindow() { setTextures("weapon", "1600", Memory::GivenBack); }

 protected:
  void initialize() override;
  void onData() override;
  void onOpen() override;
  void onClose() override;

 private:
  void setIn(const CommonItem& gem);

  int weaponID_ = 0;
  Ptr<GList<GemRender>> cells_;
  Ptr<WeaponInlayDesc> panel_;
};
