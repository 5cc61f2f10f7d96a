// Carving gives an adornment other properties: all but those that the player locks.
#pragma once

#include "game/component/window/Dialog.h"
#include "game/module/adorn/AdornCarvePropItem.h"

class ItemIcon;
class RadioGroup;
class ScrollText;

class AdornCarveDialog final : public Dialog {
 public:
  AdornCarveDialog();

 protected:
  void initialize() override;
  void onData() override;
  void onOpen() override;
  void closeDialog() override;

 private:
  enum Mode { Free, Gold, Jade };

  void makeHead();
  void makeRows();
  void makePayment();
  void updateSigleItem(const Ptr<CommonItem>& item);
  void askCosts() const;
  void showItem();
  void showRows(const Data& extra);
  void showSkill(const Data& extra);
  void showPayment();
  void checkLocks();
  void unlockAll();
  Mode mode() const;

  void ask();
  void carve();
  void activate(int row);
  void change();
  void buy(int consumeType, const List<int>& parameters, int currency);

  CommonItem item_;  // as the player sees it
  int freeCaveTimes_ = 0, baseGoldCost_ = 0, baseJadeCost_ = 0;
  std::size_t active_ = 0;

  Ptr<ItemIcon> icon_;
  Ptr<SimpleLabel> govern_, brave_, price_;
  Ptr<ScrollText> skill_;
  Ptr<AdornCarvePropItem> rows_[UtilsAdorn::ROWS];
  Ptr<GButton> change_, restore_, carve_;
  Ptr<GLabel> free_;
  Ptr<RadioGroup> payment_;
};
