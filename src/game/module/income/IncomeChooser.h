// How much more an area shall yield, for how long, and for how much gold.
#pragma once

#include "game/component/common/SimpleLabel.h"
#include "game/net/protocol/Area.h"

class GButton;
class RadioGroup;

class IncomeChooser final : public Container {
 public:
  static constexpr Point SIZE{371, 240};

  explicit IncomeChooser(std::string texts)
      : texts_(std::move(texts)) {}  // their group: "resInfo."

  // Nothing can be bought until the list of this area has come.
  void setArea(int areaType);
  void setModes(const AreaGCMessage::GC_INCOME_MODE_LIST& list);

  std::function<void()> onBought;

 protected:
  void initialize() override;

 private:
  std::string text(const char* name) const;
  int price() const;
  void showPrice();
  void showRates();
  void ask();
  void buy();

  std::string texts_;
  AreaGCMessage::GC_INCOME_MODE_LIST list_;
  int areaType_ = 0;
  Ptr<RadioGroup> modes_, times_;
  std::vector<Ptr<GLabel>> captions_, rates_;
  std::vector<Ptr<Node>> grounds_;
  Ptr<SimpleLabel> price_;
  Ptr<GButton> confirm_;
};
