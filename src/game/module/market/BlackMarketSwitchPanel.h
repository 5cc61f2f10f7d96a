// Chooses another material to give: a button on the card of the present one, and a list over it.
#pragma once

#include "game/component/GList.h"

class GButton;
class GLabel;

// One of them, by its place in BlackMarketWindow::DataArray.
class BlackMarketSwitchButton final : public GListItemRenderer<int> {
 protected:
  void initialize() override;
  void show(const int* index) override;

 private:
  Ptr<GButton> choose_;
};

class BlackMarketSwitchPanel final : public Container {
 public:
  std::function<void(bool isShown)> showFonts;  // of the card beneath

  void updateData();
  void close();

 protected:
  void initialize() override;

 private:
  Ptr<Button> toggle_;
  Ptr<Container> drop_;
  Ptr<GLabel> title_;
  Ptr<GList<BlackMarketSwitchButton>> others_;
};
