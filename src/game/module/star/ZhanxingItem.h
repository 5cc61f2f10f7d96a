// One of the seven stars that are read.
#pragma once

#include "game/net/protocol/Herostar.h"
#include "platform/display/Container.h"

class GLabel;

class ZhanxingItem final : public Container {
 public:
  static constexpr int STARS = 7;
  static constexpr float SIZE = 64;
  static Point placeOf(int star);  // its corner; stars count from 1
  static Point middleOf(int star) { return placeOf(star) + Point{SIZE / 2, SIZE / 2}; }

  explicit ZhanxingItem(int star) : star_(star) {}
  void setContent(const GuessStarLvlTemplateData& star);
  void setShine(bool shines) { shine_->setVisible(shines); }

 protected:
  void initialize() override;

 private:
  int star_;
  Ptr<Node> shine_;
  Ptr<GLabel> name_, value_;
};
