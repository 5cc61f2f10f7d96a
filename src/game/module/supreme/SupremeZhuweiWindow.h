// A match of others: cheers for one of its sides, and what they bring.
#pragma once

#include "game/module/supreme/SupremeDialogBase.h"

class SimpleLabel;

class SupremeZhuweiWindow final : public SupremeDialogBase {
 protected:
  void initialize() override;
  void onData() override;

 private:
  void showState(const Panel& panel);
  void updateCheersButton(std::size_t side);
  void cheer(std::size_t side);

  int currentId_ = -1;
  List<SupremeContestantInfoData> contestants_;
  std::array<Ptr<GButton>, 2> cheers_;
  std::array<Ptr<SimpleLabel>, 2> prizes_;
  Ptr<GLabel> words_;
};
