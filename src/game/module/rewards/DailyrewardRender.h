// A reel with what it stands for. Once it rests, its amount stands before the words.
#pragma once

#include "game/component/GLabel.h"
#include "game/module/rewards/DailyrewardRoll.h"

class DailyrewardRender final : public Container {
 public:
  static constexpr Point SIZE{150, 175};

  DailyrewardRender(const char* words, std::vector<std::string> icons)
      : words_(words), icons_(std::move(icons)) {}

  void reset();
  bool rollTo(int icon, int amount, Time delay);  // false when it has no such symbol
  void rested(const std::string& icon);           // one of the reels

 protected:
  void initialize() override;

 private:
  const char* words_;
  const std::vector<std::string> icons_;
  std::string icon_;
  int amount_ = 0;
  Ptr<DailyrewardRoll> reel_;
  Ptr<GLabel> label_;
};
