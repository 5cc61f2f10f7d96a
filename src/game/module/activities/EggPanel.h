// An egg on its plate, how many hammers a strike takes, and what becomes of it.
#pragma once

#include "platform/control/Button.h"

class EggPanel final : public Container {
 public:
  static constexpr Point SIZE{250, 330};
  enum Type { Silver = 1, Golden = 2 };

  EggPanel(Type type, int cost) : type_(type), cost_(cost) {}

  void changeState();  // it is broken, and whole again after a while

 protected:
  void initialize() override;

 private:
  class Shell;

  Ptr<Container> egg(const Ptr<Node>& shell);
  void smash(Shell& shell);
  void swing();

  Type type_;
  int cost_;
  Ptr<Node> whole_, broken_, hammer_;
};
