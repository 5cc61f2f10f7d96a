// One of the role's own heroes.
#pragma once

#include "game/constant/WorldType.h"
#include "game/net/protocol/Hero.h"

// What a hero has once in each world.
struct HeroPlace : Model {
  int hp = 0, cityID = 0, heroState = 0;
};

struct UserHeroData : HeroData {
  UserHeroData() { isPersistant = true; }

  bool adornState = false, isWaiting = false;
  int damageRate = 0, decrdamageRate = 0, skillAtk = 0, skillDefence = 0, skillDamageRate = 0,
      skillDecrdamageRate = 0, cardSkillID = 0, extraAtk = 0, extraDef = 0, extraHp = 0;

  HeroPlace& in(WorldType world) { return world == WorldType::Home ? home_ : cross_; }
  const HeroPlace& in(WorldType world) const { return world == WorldType::Home ? home_ : cross_; }

  // In the world where the player is.
  int hp() const;
  int cityID() const;
  int heroState() const;
  int getHeroState(WorldType world) const { return in(world).heroState; }
  int getCityID(WorldType world) const { return in(world).cityID; }
  void setCityID(int city, WorldType world) { in(world).setProperty(&HeroPlace::cityID, city); }

  // Takes over what the server tells of this hero, who is in that world; whoever is bound hears of
  // it.
  void inject(const HeroData& data, WorldType world);

 private:
  HeroPlace home_, cross_;
};
