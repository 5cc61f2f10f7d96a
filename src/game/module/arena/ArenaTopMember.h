// The best players of the arena's two lists.
#pragma once

#include "game/component/GList.h"
#include "game/component/window/Window.h"
#include "game/net/protocol/Arena.h"

class TabBar;

class ArenaTopMember final : public Window {
 protected:
  void initialize() override;
  void onData() override;
  void onOpen() override;

 private:
  class TopMemberRender;

  void ask();

  Ptr<TabBar> lists_;
  Ptr<GList<TopMemberRender>> members_;
};
