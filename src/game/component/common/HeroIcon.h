// A hero's head on the colour of its quality.
#pragma once

#include "game/component/GIcon.h"
#include "game/component/GLabel.h"

class HeroIcon : public Container {
 public:
  static constexpr int PLAYER_BAG_HEROID = -300;  // a stand-in: the player's own bag

  explicit HeroIcon(Point size = {82, 82}) : size_(size) {}

  // Any record of a hero. Stand-ins for empty, closed and bag places have pictures of their own.
  template <typename Hero>
  void setHero(const Hero* hero) {
    hero ? show(hero->heroID, hero->quality, textOf(hero->headIconID)) : show(0, 0, "");
  }
  void setText(const std::string& text);  // on a strip over the head
  GIcon& head() { return *head_; }

 protected:
  void initialize() override;

 private:
  void show(int heroID, int quality, const std::string& picture);

  Point size_;
  Ptr<ColorBox> back_;
  Ptr<GIcon> head_;
  Ptr<Node> strip_;
  Ptr<GLabel> text_;
};
