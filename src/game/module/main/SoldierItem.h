// One hero in the list at the edge: how he is, what he does, and what can be done about it.
#pragma once

#include "game/common/model/UserHeroData.h"
#include "game/component/GButton.h"
#include "game/component/GIcon.h"
#include "game/component/GLabel.h"
#include "game/component/GProgressBar.h"

inline constexpr Event<> SELECT_CITY{"selectCity"};  // the player chooses this hero
inline constexpr Event<> LOCATE_CITY{"locateCity"};  // who was chosen already

class SoldierItem final : public Container {
 public:
  const Ptr<UserHeroData>& hero() const { return hero_; }
  void setHero(Ptr<UserHeroData> hero);

  bool isSelected() const { return selected_; }
  void setSelected(bool selected);
  void onOpen(bool open);  // of the list
  void setHeroBattleType(int battleType);

 protected:
  void initialize() override;

 private:
  void showHero();
  void showState();
  void showEscape();
  void show(const char* action);  // none: nothing
  bool canGather() const;
  bool obeys(const char* refusal) const;  // not while he marches by himself
  void touched(Touch& touch);

  void speedUp();
  void check();
  void halt();
  void gather();
  void quitBloc();
  void escape();

  Ptr<UserHeroData> hero_;
  Scope bound_, fleeing_;  // to that hero, and to his flight
  Ptr<Picture> back_;
  Ptr<GIcon> head_;
  Ptr<GProgressBar> troops_;
  Ptr<GLabel> level_, state_, units_, escape_;
  Ptr<Node> hangup_;
  std::map<std::string, Ptr<GButton>> actions_;  // by their pictures
  bool selected_ = false;
};
