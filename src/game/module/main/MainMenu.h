// The way to most windows: a switch in the corner folds out a row and a column of buttons.
#pragma once

#include <span>

#include "game/component/common/Menu.h"

struct MenuEntry;

class MainMenu final : public Container {
 protected:
  void initialize() override;

 private:
  enum class Fold { Later, Never };

  void makeGroup(const Ptr<MenuGroup>& group, std::span<const MenuEntry> entries);
  void switchTo(bool open, std::function<void()> onComplete = nullptr, Fold fold = Fold::Later);
  void stand();  // where the groups belong now
  void foldLater();
  void showFunction(Menu& entry, const std::string& picture, std::function<void()> onComplete,
                    const std::string& tip);
  void crossWorldChanged(bool inside);

  Ptr<Container> drawer_;
  Ptr<GButton> switch_;
  Ptr<MenuGroup> row_, column_;
  Scope folding_;
  std::function<void()> onStands_;  // once it stands still, whatever it was told meanwhile
  bool open_ = false, stays_ = false;
};
