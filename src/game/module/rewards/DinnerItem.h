// A hero's seat at the feast.
#pragma once

#include "game/component/GIcon.h"
#include "game/component/GLabel.h"

class GProgressBar;
struct UserHeroData;

class DinnerItem final : public Container {
 public:
  // The edge at which the health bar and the state sign stand.
  enum class Side { Left, Right };
  explicit DinnerItem(Side side) : side_(side) {}

  void setHero(Ptr<UserHeroData> hero);  // none leaves the seat empty
  // Null while the seat is empty, and then the item is hidden too.
  const Ptr<UserHeroData>& hero() const { return hero_; }
  void showGain(int hp);

 protected:
  void initialize() override;

 private:
  void showHero();

  Side side_;
  Ptr<UserHeroData> hero_;
  // Bindings to the present hero, ended whenever the seat changes hands.
  Scope bound_;
  Ptr<GIcon> head_;
  Ptr<Picture> state_;
  Ptr<GProgressBar> hp_;
  Ptr<GLabel> name_, gained_;
  // The strip behind gained_, hidden except while a gain is shown.
  Ptr<Container> gain_;
};
