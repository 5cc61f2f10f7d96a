// Heroes train here: their places, and what makes them learn faster.
#pragma once

#include "game/component/window/Dialog.h"
#include "game/module/train/NewTrainItem.h"

class CheckBox;
class Cooldown;
class RadioGroup;
class SpecialCity2;

class NewTrainWindow final : public TabWindow {
 protected:
  void initialize() override;
  void onOpen() override;
  void onClose() override;

 private:
  void addLevel();
  void addWays();
  void chooseWay();
  void countBooks();
  void showPanel(const DrillGCMessage::GC_DRILL_UPDATE_PANEL& panel);
  void fill(const List<DrillUnLockInfoData>& open, const List<DrillLockInfoData>& locked);
  void update(const Ptr<DrillUnLockInfoData>& place);

  int woodExp_ = 0, goldExp_ = 0;
  Ptr<SimpleLabel> level_, books_, experience_;
  Ptr<GProgressBar> playerExp_;
  Ptr<Cooldown> wait_;
  Ptr<RadioGroup> ways_;
  Ptr<SimpleLabel> wood_, gold_;
  Ptr<CheckBox> ten_;
  Ptr<GList<NewTrainItem>> places_;
  Ptr<SpecialCity2> city_;
};
