// A line below the goods: a city, what it brings to whoever holds it, and what comes of that.
#pragma once

#include <vector>

#include "platform/display/Container.h"

class GLabel;
class GButton;

class CityBonusBar : public Container {
 public:
  static constexpr float WIDTH = 893;

  void setData(int cityID, const std::string& cityName, bool isCaptured);

 protected:
  explicit CityBonusBar(const char* bonus) : bonus_(bonus) {}
  void initialize() override;

  // What stands at the end of the line.
  template <typename Part>
  Ptr<Part> append(Ptr<Part> part) {
    return line_->add(part);
  }
  void appendGain(const char* key);  // it shines while the city is held

 private:
  const char* bonus_;  // the text's key
  int cityID_ = 0;
  Ptr<GButton> go_;
  Ptr<Container> line_;
  Ptr<GLabel> city_;
  std::vector<Ptr<GLabel>> gains_;
};

class MaketBottomPanel final : public CityBonusBar {
 public:
  MaketBottomPanel() : CityBonusBar("MaterialWindow.marketTransactionsDoubled") {}

 protected:
  void initialize() override;
};

// With the wait that exchanges add up to.
class BlackMarketBottomPanel final : public CityBonusBar {
 public:
  BlackMarketBottomPanel() : CityBonusBar("MaterialWindow.blackExchangeCDReduce") {}
  void setDataCD(int seconds);

 protected:
  void initialize() override;
};
