// A well that gives a material for each wish.
#pragma once

#include "game/component/GLabel.h"
#include "game/component/common/Answer.h"
#include "game/net/protocol/Intention.h"

class GButton;
class GIcon;
class SimpleLabel;

class WishWell final : public Container {
 public:
  static constexpr Point SIZE{204, 262};

  // None: blank, and nobody can wish. It grants what was wished for.
  void setWell(const WishWellInfoData* well);

 protected:
  void initialize() override;

 private:
  void wish();
  void grant();  // a coin sinks, and the material comes up

  Ptr<GIcon> material_;
  Ptr<GLabel> amount_;
  Ptr<SimpleLabel> cost_;
  Ptr<GButton> wish_;
  int index_ = 0;
  Waiting wishing_;
};
