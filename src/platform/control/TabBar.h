// A row of buttons, of which one is chosen. It follows its list.
#pragma once

#include "platform/control/Button.h"
#include "platform/control/Collection.h"

class Tab : public Button {};  // a class of its own, so that it can be dressed

class TabBar : public Control {
 public:
  // Called for each tab that is made: looks, icons and names.
  using Dress = std::function<void(Tab&, int index)>;

  void setTabs(Ptr<AnyCollection> tabs);
  void setDress(Dress dress) { dress_ = std::move(dress); }
  void setGap(float gap);

  // It chooses its first tab by itself, at its first layout with tabs. -1 is none.
  int selectedIndex() const { return selected_; }
  void setSelectedIndex(int index);

  Ptr<Tab> tabAt(int index) const;

 protected:
  Point arrange(Point wish) override;

 private:
  void refill();
  void tapped(const Tab* tab);

  Ptr<AnyCollection> entries_;
  Ptr<Activity> following_;
  std::vector<Ptr<Tab>> tabs_;
  Dress dress_;
  float gap_ = 0;
  int selected_ = -1;
  bool refill_ = false, chosen_ = false;
};
