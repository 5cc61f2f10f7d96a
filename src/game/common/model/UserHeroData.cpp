/*
 * Merges the server's data into a hero, and answers hp, city and state for the world the player is
 * in. These methods hide the HeroData fields of the same names.
 */
#include "game/common/model/UserHeroData.h"

#include "framework/model/ModelData.h"
#include "game/common/model/PlayerModelLocator.h"

namespace {
WorldType here() { return PlayerModelLocator::instance().world(); }
}  // namespace

int UserHeroData::hp() const { return in(here()).hp; }
int UserHeroData::cityID() const { return in(here()).cityID; }
int UserHeroData::heroState() const { return in(here()).heroState; }

void UserHeroData::inject(const HeroData& data, WorldType world) {
  ::inject(static_cast<HeroData&>(*this), data);
  // Only the given world's values change; those of the other world stay.
  HeroPlace& place = in(world);
  place.setProperty(&HeroPlace::hp, data.hp);
  place.setProperty(&HeroPlace::cityID, data.cityID);
  place.setProperty(&HeroPlace::heroState, data.heroState);
}
