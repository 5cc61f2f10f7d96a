// Records around a centre, clockwise from the top, of which one may be lit. Each view has `show`
// and `setLight`, and draws what stands at the top.
//
//   ring_ = add(make<CircleList<LuckyRotaryRender>>(), {255, 255});
//   ring_->setData(prizes);
//   ring_->setLightIndex(4);
#pragma once

#include <numbers>

#include "platform/display/Container.h"

template <typename Render>
class CircleList final : public Container {
 public:
  static constexpr int NONE = -1;

  template <typename Record>
  void setData(const std::vector<Ptr<Record>>& records) {
    while (renders_.size() > records.size()) {
      remove(renders_.back());
      renders_.pop_back();
    }
    while (renders_.size() < records.size()) renders_.push_back(add(make<Render>()));
    const float step = 2 * std::numbers::pi_v<float> / static_cast<float>(records.size());
    for (std::size_t i = 0; i < records.size(); ++i) {
      renders_[i]->show(*records[i]);
      renders_[i]->setLight(false);
      renders_[i]->setRotation(step * static_cast<float>(i));
    }
    lightIndex_ = NONE;
  }

  int lightIndex() const { return lightIndex_; }
  void setLightIndex(int index) {  // goes on after the last one
    if (renders_.empty() || index == lightIndex_) return;
    if (const auto lit = at(lightIndex_)) lit->setLight(false);
    lightIndex_ = index;
    if (const auto lit = at(lightIndex_)) lit->setLight(true);
  }

  Ptr<Render> at(int index) const {
    return index < 0 || renders_.empty()
               ? nullptr
               : renders_[static_cast<std::size_t>(index) % renders_.size()];
  }

 private:
  std::vector<Ptr<Render>> renders_;
  int lightIndex_ = NONE;
};
