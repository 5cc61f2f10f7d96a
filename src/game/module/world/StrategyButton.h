// Seen above the map while a stratagem is being placed; a tap gives that up.
#pragma once

#include "game/common/world/WorldMediator.h"
#include "platform/display/Container.h"

class GButton;

class StrategyButton : public Container {
 public:
  explicit StrategyButton(WorldMediator& mediator) : mediator_(mediator) {}

  // A stratagem's bar, without its name; grey while it is off.
  static constexpr float HEIGHT = 78;
  static Ptr<GButton> bar(float width);

 protected:
  void initialize() override;

 private:
  WorldMediator& mediator_;
};
