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

// What is reached at the end of a part: a text above the bar, beside its picture if it has one, and
// one below. That is the threshold where nothing else is said.
struct BarStep {
  int threshold = 0;
  std::string above = {}, picture = {}, below = {};
};

// A bar in equal parts, each of which stands for the step from one threshold to the next.
//
//   steps_->setSteps(chests, [](const FestivalChestInfoData& chest) {
//     return BarStep{chest.itemAmount, "x" + textOf(chest.chestAmount), "4/js-baoxiangxiao"};
//   });
class GSeparateProgressBar : public Container {
 public:
  explicit GSeparateProgressBar(float width = 410, float height = 28)
      : width_(width), height_(height) {}

  void setWidth(float width) override;
  void setHeight(float height) override;
  void setThresholds(const std::vector<int>& thresholds);
  void setSteps(std::vector<BarStep> steps);
  template <typename Record, typename Describe>
  void setSteps(const std::vector<Record>& records, Describe describe) {
    std::vector<BarStep> steps;
    for (const Record& record : records) {
      if constexpr (std::is_invocable_v<Describe, const Record&>) {
        steps.push_back(describe(record));
      } else {
        steps.push_back(describe(*record));
      }
    }
    setSteps(std::move(steps));
  }
  int value() const { return value_; }
  void setValue(int value);  // without thresholds it stays empty

 protected:
  void initialize() override;

 private:
  void drawMarks();
  void describe(const BarStep& step, float middle);

  Ptr<GProgressBar> bar_;
  Ptr<Container> marks_;
  std::vector<BarStep> steps_;
  float width_, height_;
  int value_ = 0;
};
