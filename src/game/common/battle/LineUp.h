// The player's heroes in the order in which they fight, before a battle.
#pragma once

#include "game/common/model/UserHeroData.h"

class LineUp {
 public:
  static constexpr int SLOTS = 5;
  struct Slot {
    Ptr<UserHeroData> hero;
    bool canBattle = false;  // a copy always can
    bool rests = false;
    bool isActive() const { return hero && canBattle && !rests; }
  };

  // As the player has left them, the fit ones first.
  static List<UserHeroData> ownHeros();
  static bool hasEnoughSoldiers(const UserHeroData& hero);
  static std::string busyText(const UserHeroData& hero);  // what keeps him, or nothing

  void fill(const List<UserHeroData>& heros);
  const Slot& at(int index) const { return slots_[static_cast<std::size_t>(index)]; }
  bool exchange(int from, int to);  // unless the other place is empty or its hero can't fight now
  int toggleRest(int index);        // behind those who fight, or back to them; his new place
  List<Long> chosen() const;        // who fights, in this order

 private:
  Slot& slot(int index) { return slots_[static_cast<std::size_t>(index)]; }
  void swap(int one, int other);

  Slot slots_[SLOTS];
};
