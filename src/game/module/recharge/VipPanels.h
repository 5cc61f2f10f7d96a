// How much the player has recharged, and what each VIP level grants. Every way to pay shows both at
// its right.
#pragma once

#include "game/component/GList.h"
#include "game/net/protocol/Player.h"

class GIcon;
class GLabel;
class GProgressBar;
class PageIndicator;
class SimpleLabel;
class VipLvItem2;

class VipPanel final : public Container {
 protected:
  void initialize() override;

 private:
  void showProgress();

  Ptr<GIcon> head_;
  Ptr<GLabel> level_;
  Ptr<SimpleLabel> total_, next_;
  Ptr<GProgressBar> bar_;
};

class VipPanel2 final : public Container {
 public:
  void updateView(const List<VipInfoData>& levels);

 protected:
  void initialize() override;

 private:
  void showPage();

  Ptr<GLabel> level_, total_;
  Ptr<GList<VipLvItem2>> levels_;
  Ptr<PageIndicator> pages_;
};

enum class Bubble { Shown, None };  // that a first purchase is doubled
void addVipPanels(Container& page, Bubble bubble);
