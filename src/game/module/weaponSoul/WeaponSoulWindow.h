// The souls of the army's weapons, each of which makes one hero stronger.
#pragma once

#include "game/component/window/Dialog.h"
#include "game/module/weaponSoul/WeaponSoulRender.h"

class HelpButton;
class WeaponAndSoulPanel;

class WeaponSoulWindow final : public TabWindow {
 protected:
  void initialize() override;
  void onOpen() override;
  void onClose() override { souls_->reset(); }

 private:
  void fill(const List<EquipSoulUnLockInfoData>& open, const List<EquipSoulLockInfoData>& locked,
            const std::string& extraInfo);
  void update(const Ptr<EquipSoulUnLockInfoData>& soul);
  void showDetail();

  int allStarNum_ = -1;
  Ptr<GList<WeaponSoulRender>> souls_;
  Ptr<WeaponAndSoulPanel> detail_;
  Ptr<HelpButton> help_;
};
