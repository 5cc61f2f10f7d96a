// Everything along the bottom: the main menu that folds out, the three places, mail, contests.
#pragma once

#include "game/component/common/Menu.h"
#include "platform/core/Sequence.h"

class TabBar;

class MainMenu final : public Container {
 protected:
  void initialize() override;

 private:
  enum class Fold { Later, Never, Now };

  void switchMenu(int state, std::function<void()> onComplete, bool tutorial);
  void foldAfter(Fold fold);
  void placeGroups(bool open, Time duration, std::function<void()> done);
  void openFunction(const struct MenuEntry& entry, std::function<void()> onComplete,
                    const std::string& tip);
  void crossWorldChanged(bool inside);

  Ptr<GButton> switch_;
  Ptr<MenuGroup> row_, column_;
  Scope folding_;
  bool open_ = false, tutorial_ = false;
};

class Bottom final : public Container {
 protected:
  void initialize() override;

 private:
  void layout();
  void chosen();

  Ptr<Picture> left_, right_, middle_;
  Ptr<TabBar> tabs_;
};

class LeftBottomMenu final : public Container {
 protected:
  void initialize() override;
};

class RightBottomMenu final : public Container {
 public:
  void setVisible(bool visible) override;

 protected:
  void initialize() override;
};
