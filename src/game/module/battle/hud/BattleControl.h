// The player chooses a tactic for his hero at the front, against the clock. It chooses by itself
// when he wants that, and shows beginners what beats the enemy.
#pragma once

#include "game/common/battle/BattleTactic.h"
#include "game/component/GButton.h"
#include "game/component/GIcon.h"
#include "game/component/GLabel.h"

class BattleControl final : public Container {
 public:
  // Nothing is pointed at while the player reads something else, and nothing is chosen for him
  // while an advisor speaks.
  BattleControl(std::function<bool()> isReading, std::function<bool()> isAdvised)
      : isReading_(std::move(isReading)), isAdvised_(std::move(isAdvised)) {}

  void initSkillFlags();  // takes the countdowns that came before there was a chooser
  void stop();

 protected:
  void initialize() override;

 private:
  struct Timer {
    Time end{};
    std::string words = {};
    Ptr<GLabel> label = nullptr;
    int left() const;  // milliseconds
    void show() const;
    void stop();
  };

  void start(const Long& heroUUID, int milliseconds);
  void showTactics();
  void want(bool isWanted);
  void showTime();
  void chooseByItself();
  void choose(const BattleTactic& tactic);
  void endChoice();
  void point();
  void hidePointer();
  void tellChoice();  // that the server made for a player who let his time run out
  Ptr<GButton> tactic(int attackId, Point middle);

  std::function<bool()> isReading_, isAdvised_;
  Long hero_;      // whose tactic is to be chosen
  Long unchosen_;  // who got the buttons, and no tactic yet
  Timer own_, other_;
  Scope ticking_;
  bool isTicking_ = false, isWanted_ = false;
  Ptr<Container> buttons_;
  Ptr<GButton> tactics_[3], skill_;  // rush, attack, defence
  Ptr<GIcon> head_;
  Ptr<Node> confused_;
};
