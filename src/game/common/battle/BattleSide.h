// One side of a battle: who waits, who stands on the field, and who fights in front.
#pragma once

#include <set>

#include "game/net/protocol/Battle.h"

class BattleSide {
 public:
  static constexpr std::size_t SLOTS = 21;  // so many troops are seen, the others wait behind them

  explicit BattleSide(int side) : location(side) {}

  const int location;                   // LOCATION_ATTRACK on the left, LOCATION_DEFANCE
  List<HeroBattleInfoData> awaitHeros;  // all of this side's heroes in their order, fighting or not
  List<HeroSoldierData> soldiers;       // the troops on the field, the front one first
  Ptr<HeroBattleInfoData> currentHero;  // whom the display of both front heroes shows
  Ptr<HeroSoldierData> skillSoldier;    // whose tactic is seen over the front
  int count = 0;                        // troops, as the server counts them
  bool isWorse = false;                 // its front hero is weakened

  Ptr<HeroBattleInfoData> hero(const Long& heroUUID) const;
  Ptr<HeroSoldierData> front() const { return soldiers.empty() ? nullptr : soldiers.front(); }
  bool isConfused(const HeroSoldierData& troop) const { return confused_.contains(&troop); }

  // The playback calls these through `BattleModelLocator::nextNews` and `strike`.
  void add(const List<HeroSoldierData>& troops);  // without a hero here there is no troop
  void remove(const Long& heroUUID);              // the hero and his troops
  void choose(int actionType, int attackId);      // over the front troop
  void confuse(const HeroSoldierData& troop) { confused_.insert(&troop); }
  List<HeroSoldierData> removeFallen();  // whoever has no other troop goes with it
  void clear();

 private:
  void announce();
  void stepForward();

  std::set<const HeroSoldierData*> confused_;  // for the rest of their lives
};
