// A box in which one thing is shown on light, with its name below.
//
//   showcase_ = add(make<Showcase>(Point{384, 218}));
//   icon_ = showcase_->present(make<WeaponIcon>());
//   showcase_->setTitle(weapon->name);
#pragma once

#include "game/component/GLabel.h"

class Showcase final : public Container {
 public:
  explicit Showcase(Point size) : size_(size) {}

  template <typename Thing>
  Ptr<Thing> present(Ptr<Thing> thing) {
    place(thing);
    return thing;
  }
  void setTitle(const std::string& title) { title_->setText(title); }
  const std::string& title() const { return title_->text(); }

 protected:
  void initialize() override;

 private:
  void place(const Ptr<Node>& thing);

  Point size_;
  Ptr<GLabel> title_;
};
