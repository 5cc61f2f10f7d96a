// A hero whom the tavern offers, with the form into which he may awaken.
#pragma once

#include "game/net/protocol/Hero.h"

struct MilitaryHeroAllInfoData : MilitaryHeroInfoData {
  Ptr<MilitaryHeroInfoData> awakeInfo;  // none: he has no other one
  bool unlock = false, waked = false;   // a legend has to be unlocked before he can be hired
};

// The forms of the list, each with the other one that it names. What says nothing about itself is
// not for hire.
List<MilitaryHeroAllInfoData> formatHeros(const List<MilitaryHeroInfoData>& heros);
