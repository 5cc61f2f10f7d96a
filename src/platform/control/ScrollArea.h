// Shows a part of something larger, and lets the finger move it.
#pragma once

#include "platform/control/Control.h"
#include "platform/control/Scroller.h"

inline constexpr Event<> SCROLLED{"scrolled"};

class ScrollArea : public Control {
 public:
  enum class Scrolls { Never, Always, WhenLarger };
  enum class Bar { None, Floating };

  void setScrolling(Scrolls across, Scrolls down);
  void setElastic(bool elastic);
  void setBar(Bar bar, Ptr<Node> thumb = nullptr);

  Container& inside() { return *inside_; }  // what is scrolled

  Point scrollPosition() const { return {across_.position(), down_.position()}; }
  Point scrollLimit() const;
  void setScrollPosition(Point position);
  void scrollTo(Point position, Time duration = 500ms);

  void advance(Time passed) override;

 protected:
  void initialize() override;
  Point arrange(Point wish) override;
  void touched(Touch& touch);

  virtual Point contentSize() const;  // the far edge of all that is inside
  virtual void scrolled() {}          // before anybody is told
  virtual void draggingEnded() {}

 private:
  bool scrollsAcross() const;
  bool scrollsDown() const;
  void moveContent();
  void placeThumb();

  Ptr<Container> inside_;
  Ptr<Node> thumb_;
  Scroller across_, down_;
  Scrolls allowsAcross_ = Scrolls::WhenLarger, allowsDown_ = Scrolls::WhenLarger;
  Bar bar_ = Bar::None;
  Point pressed_, last_, size_;
  Time lastTime_{};
  bool dragging_ = false;
};
