// A hero on light, behind what a box says. For a long text he steps aside.
//
//   scene_ = add(make<HeroScene>(Point{540, 498}, "20038", Rect{252, 134, 260, 364}), {334, 31});
//   scene_->makeRoom(*text_);
#pragma once

#include "platform/display/Container.h"

class GIcon;
class ScrollText;

class HeroScene final : public Container {
 public:
  HeroScene(Point size, std::string hero, Rect place)
      : size_(size), hero_(std::move(hero)), place_(place) {}

  void makeRoom(const ScrollText& text);              // which stands in the same container
  void show(const std::string& picture, Rect place);  // of somebody else

 protected:
  void initialize() override;

 private:
  Point size_;
  std::string hero_;
  Rect place_;
  Ptr<GIcon> person_;
};
