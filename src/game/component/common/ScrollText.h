// A text with markup that scrolls when it is long. A new one starts at its top.
//
//   desc_ = add(make<ScrollText>(Point{242, 430}), {20, 62});
//   desc_->setText(brief);
#pragma once

#include "game/common/managers/StyleManager.h"
#include "platform/control/ScrollArea.h"

class ScrollText : public ScrollArea {
 public:
  explicit ScrollText(Point size, const char* style = "black-20", LabelLook look = {})
      : box_(size), style_(style), look_(look) {}

  void setText(const std::string& text);
  void setWholeLines();  // no line is cut in half at the end; a fixed bar tells that there is more

 protected:
  void initialize() override;

 private:
  Point box_;
  const char* style_;
  LabelLook look_;
  Ptr<GLabel> text_;
  bool hasWholeLines_ = false;
};
