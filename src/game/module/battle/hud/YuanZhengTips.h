// News of far armies in battles between the servers, each beside its side of the field.
#pragma once

#include "game/common/managers/ResizeManager.h"
#include "game/component/GLabel.h"

class YuanZhengTips final : public Container {
 protected:
  void initialize() override;

 private:
  struct Box {
    Ptr<Container> box;
    Ptr<GLabel> text;
    Scope showing;
  };
  void makeBox(Box& box, Anchor anchor);
  static void tell(Box& box, const std::string& hint);

  Box left_, right_;
};
