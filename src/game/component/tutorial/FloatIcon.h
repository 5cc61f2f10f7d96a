// The icon of a new function: it waits in the middle of the screen until it is touched, then flies
// to where the function is.
//
//   FloatIcon::create("menu3")->floatTarget(*menu, onComplete, FloatIcon::Space::Top, tip);
#pragma once

#include "game/common/managers/LayerManager.h"
#include "game/component/GIcon.h"

class FloatIcon : public GIcon {
 public:
  using Done = std::function<void()>;
  enum class Space { Parent, Top };  // what it flies in: the target's parent, or above everything

  using GIcon::GIcon;
  static Ptr<FloatIcon> create(Ptr<const Texture> texture, Point size = {});
  static Ptr<FloatIcon> create(const std::string& url, Point size = {});

  void floatTarget(const Node& target, Done onComplete, Space space = Space::Parent,
                   const std::string& tip = {});
  static void dismiss();  // the one that waits or flies; its function isn't told

  void floatPosition(Point position, Done onComplete,
                     Container& container = LayerManager::getLayer(Layer::Top),
                     const std::string& tip = {});

 private:
  void start(std::function<Point()> destination, Done onComplete, Container& container,
             const std::string& tip);
  void present();
  void center();
  void fly();
  void land();

  std::function<Point()> destination_;  // on the stage, which may change its size meanwhile
  std::string tip_;
  Done onComplete_;
  bool presented_ = false, flying_ = false;
};
