// Several windows as the pages of one, chosen by tabs.
#pragma once

#include "game/component/window/SimpleWindow.h"
#include "game/component/window/ViewNavigator.h"
#include "platform/control/TabBar.h"

// Which page is asked for, and what it is given. No page is the first one.
struct GroupOpening {
  int selectedID = ViewNavigator::NONE;
  std::any data;
};

class WindowGroup : public SimpleWindow {
 public:
  explicit WindowGroup(Ptr<Collection<int>> tabs) : tabs_(std::move(tabs)) {}

  int plainPage() const;  // that is shown, if it was given nothing to show

 protected:
  void initialize() override;
  void onData() override;
  void onOpen() override;
  void onClose() override;

 private:
  class Pages;

  void registerPages();
  void fitTabs();
  void dress(Tab& tab, int index);
  void apply();
  void select(int index);
  void showPage();
  void markShownPage();

  Ptr<Collection<int>> tabs_;
  Ptr<TabBar> tabBar_;
  Ptr<ViewNavigator> pages_;
  std::map<int, std::any> given_;  // what each page got last
};
