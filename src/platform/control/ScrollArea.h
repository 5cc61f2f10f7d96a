// Shows a part of something larger, and lets the finger move it.
#pragma once

#include "platform/control/Button.h"
#include "platform/control/Scroller.h"

inline constexpr Event<> SCROLLED{"scrolled"};  // on every movement, by code too

// What one pulls a bar by. It is touched only while it is seen.
class ScrollThumb : public Button {
 protected:
  Ptr<Node> hitInside(Point own) override { return alpha() > 0 ? Button::hitInside(own) : nullptr; }
};

class ScrollArea : public Control {
 public:
  enum class Scrolls { Never, Always, WhenLarger };
  enum class Bar {
    None,
    Floating,
    Fixed
  };  // floating ones are seen while it moves or is pointed at

  void setScrolling(Scrolls across, Scrolls down);
  void setElastic(bool elastic);
  void setBar(Bar bar);
  ScrollThumb& thumb() { return *thumb_; }

  Container& inside() const { return *inside_; }  // what is scrolled

  Point scrollPosition() const { return {across_.position(), down_.position()}; }
  Point scrollLimit() const;
  void setScrollPosition(Point position);
  void scrollTo(Point position, Time duration = 500ms);

  // Comes to rest at whole pages. There is none before the first layout: -1.
  void setPaged(bool paged);
  int pageCount() const;
  int page() const;
  void showPage(int page, Time duration = 500ms);
  // Buttons that turn the pages; each hides where there is no more.
  void setArrows(Ptr<Button> back, Ptr<Button> on);

  void advance(Time passed) override;

 protected:
  void initialize() override;
  Point arrange(Point wish) override;
  void arranged() override;
  virtual Point pageSize() const { return size_; }

  virtual Point contentSize() const;  // the far edge of all that is inside
  virtual void scrolled() {}          // before anybody is told

 private:
  bool scrollsAcross() const;
  bool scrollsDown() const;
  void refresh();
  void touched(Touch& touch);
  void drag(Touch& touch);
  void pull(Touch& touch);
  void turnWheel(WheelTurn& turn);
  void sample();
  void moveContent();
  void tellScrolled();
  void showThumb();
  void placeThumb();
  void showArrows();
  const Scroller& paging() const { return scrollsAcross() ? across_ : down_; }
  float pageStep() const { return scrollsAcross() ? pageSize().x : pageSize().y; }

  Ptr<Container> inside_;
  Ptr<ScrollThumb> thumb_;
  Scroller across_, down_;
  Scrolls allowsAcross_ = Scrolls::WhenLarger, allowsDown_ = Scrolls::WhenLarger;
  Bar bar_ = Bar::Floating;
  Point pressed_, size_, content_, told_;
  Time sampled_{};
  float pulledBy_ = 0;  // how far below the thumb's top
  bool dragging_ = false, pulling_ = false, paged_ = false, arranged_ = false;
  Ptr<Button> back_, on_;
};
