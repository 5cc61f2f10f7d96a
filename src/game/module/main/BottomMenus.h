// Everything along the bottom: the main menu that folds out, the three places, mail, contests.
#pragma once

#include <span>

#include "game/component/common/Menu.h"
#include "platform/display/Picture.h"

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
  void showFunction(const std::string& name, const std::string& picture,
                    std::function<void()> onComplete, const std::string& tip);
  void crossWorldChanged(bool inside);

  Ptr<GButton> switch_;
  Ptr<MenuGroup> row_, column_;
  Scope folding_;
  bool open_ = false, stays_ = false;
};

class Bottom final : public Container {
 protected:
  void initialize() override;

 private:
  void layout();
  void chosen(int place);

  Ptr<Picture> left_, right_, middle_;
  std::vector<Ptr<GButton>> places_;
};

class LeftBottomMenu final : public Container {
 public:
  int getVisibleMenuCount() const;

 protected:
  void initialize() override;

 private:
  Ptr<MenuGroup> group_;
};

class RightBottomMenu final : public Container {
 public:
  void setVisible(bool visible) override;  // it gives way to the main menu

 protected:
  void initialize() override;
};

// Invitations and ranking of one channel.
class KakaoBottomMenu final : public Container {
 protected:
  void initialize() override;
};
