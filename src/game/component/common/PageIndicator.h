// A row of signs, one for each page of a list, of which the one that is shown looks different. A
// touch on one turns to its page. In a width that is set they stand in the middle.
#pragma once

#include "platform/control/ScrollArea.h"

class PageIndicator : public Control {
 public:
  PageIndicator(Ptr<const Texture> current, Ptr<const Texture> other)
      : current_(std::move(current)), other_(std::move(other)) {}

  void follow(ScrollArea& pages);
  void setPages(int count, int current);

 protected:
  Point arrange(Point wish) override;

 private:
  void turn(int page);

  Ptr<const Texture> current_, other_;
  std::weak_ptr<Owner> pages_;
  int count_ = 1, page_ = 0;
};
