// The army's weapons, and what can be done with the chosen one.
#pragma once

#include "game/component/window/Dialog.h"
#include "game/module/weapon/WeaponRender.h"

class WeaponGradeupPanel;
class WeaponLevelupPanel;
class WeaponMakePanel;

class WeaponWindow final : public TabWindow {
 protected:
  void initialize() override;
  void onOpen() override;
  void onClose() override { weapons_->reset(); }

 private:
  enum Detail { LVUPPANEL, GRADEUPPANEL };  // of one that is forged

  void fill(List<WeaponInfoData> weapons);
  void update(const Ptr<WeaponInfoData>& weapon, int multiple);
  void showDetail();

  int currType_ = LVUPPANEL;
  Ptr<GList<WeaponRender>> weapons_;
  Ptr<WeaponMakePanel> make_;
  Ptr<WeaponLevelupPanel> levelUp_;
  Ptr<WeaponGradeupPanel> gradeUp_;
};
