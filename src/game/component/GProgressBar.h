// A bar with a text on it, such as how much there is of how much.
#pragma once

#include "game/component/GLabel.h"
#include "platform/control/ProgressBar.h"

class GProgressBar : public ProgressBar {
 public:
  void setStateText(const std::string& text);  // shown as soon as the bar is dressed
  void setStateTextFormat(const TextFormat& format);

 protected:
  Point arrange(Point wish) override;

 private:
  Ptr<GLabel> state_;
  std::string text_;
};

// A bar in equal parts, each of which stands for the step from one threshold to the next.
class GSeparateProgressBar : public Container {
 public:
  explicit GSeparateProgressBar(float width = 410, float height = 28)
      : width_(width), height_(height) {}

  void setWidth(float width) override;
  void setHeight(float height) override;
  void setThresholds(std::vector<int> thresholds);
  int value() const { return value_; }
  void setValue(int value);  // without thresholds it does nothing

 protected:
  void initialize() override;

 private:
  void drawMarks();

  Ptr<GProgressBar> bar_;
  Ptr<Container> marks_;
  std::vector<int> thresholds_;
  float width_, height_;
  int value_ = 0;
};
