// Which of the player's heroes a command of the battle can take, and how troops are borrowed.
#pragma once

#include "game/common/model/UserHeroData.h"
#include "platform/core/Clock.h"

class BattleCommand {
 public:
  // Each is empty when the command has to be refused.
  static List<UserHeroData> retreating();
  static List<UserHeroData> rushing();  // to the next city
  static bool outnumbers();             // twice the enemy, as a rush needs it
  static Ptr<UserHeroData> luring();    // the one with the most troops

  static bool isOnDuty(const UserHeroData& hero);  // marches and fights by himself
};

// The button is on when nothing is awaited and nothing forbidden.
class BattleBorrow : public Owner {
 public:
  enum class Payment { None, Free, Item, Gold };
  static Payment payment();  // how the next troops would be paid
  static bool isForbidden();

  // Asks for troops that cost no gold. The button is off until they are paid, or for 5 s.
  void ask();
  void paid(Payment by);  // free uses or the bag have changed
  bool isOn() const { return awaited_ == Payment::None && !isForbidden(); }
  Callbacks<>& changed() { return changed_; }

 private:
  void await(Payment payment);

  Payment awaited_ = Payment::None;
  Ptr<Activity> longest_;
  Callbacks<> changed_;
};
