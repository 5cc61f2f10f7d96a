// The challenge of the stars: one battle after the other, each of which pays star luck.
#pragma once

#include <map>

#include "game/component/window/Dialog.h"

class SimpleLabel;
class StarMapPages;

class JiangXingChallengeWindow final : public TabWindow {
 public:
  JiangXingChallengeWindow() { setTextures("jiangxing", "5003", Memory::GivenBack); }

 protected:
  void initialize() override;
  void onOpen() override;

 private:
  void fill();
  void select(int point, int state, const std::string& name);

  int finishedPoint_ = 0, nextPoint_ = 0;
  std::map<int, int> rewards_;

  Ptr<Container> content_;
  Ptr<StarMapPages> pages_;
  Ptr<SimpleLabel> luck_, reward_;
  Ptr<GLabel> current_, state_;
  Ptr<GButton> challenge_;
};
