// What stands along the bottom beside the main menu: the three places, mail, contests.
#pragma once

#include "game/component/common/Menu.h"
#include "platform/display/Picture.h"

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
