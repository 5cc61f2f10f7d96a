// What is told after the login: the server's notices, and its offer of the day.
#pragma once

#include "game/component/GLabel.h"
#include "game/component/GList.h"
#include "game/component/window/TextureWindow.h"
#include "game/net/protocol/Common.h"

class EventTipRender;
class GButton;
class HeroScene;
class ScrollText;

class EventTipWindow final : public TextureWindow {
 protected:
  void initialize() override;
  void onData() override;
  void onClose() override;

 private:
  void showNotice();

  List<GameNoticeData> notices_;  // the last that were sent, also for a later look
  Ptr<GList<EventTipRender>> tabs_;
  Ptr<HeroScene> scene_;
  Ptr<GLabel> title_;
  Ptr<ScrollText> text_;
};

class ActivityWindow final : public TextureWindow {
 protected:
  void initialize() override;
  void onData() override;
  void onClose() override;

 private:
  void follow();

  Ptr<Container> scene_;
  Ptr<ScrollText> text_;
  Ptr<GButton> link_;
};
