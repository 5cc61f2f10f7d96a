// Small pictures that spring up from a point and fall, with a sound, as when a chest opens. Nothing
// is seen or heard of it when that view has closed meanwhile.
//
//   burst(*this, {460, 200}, {"capital_1", "4/redBoxSmall"});
//   burst(*claim_, {"capital_1"});  // from its middle, also out of a list's row
//
// What closes its window, or comes without one, is celebrated in the middle of the screen, with a
// line that names it:
//
//   celebrate(CapitalType::getAmount(CapitalType::TYPE_COUPON, 40), {"capital_8"});
#pragma once

#include <string>
#include <vector>

#include "game/common/managers/SoundManager.h"
#include "platform/display/Container.h"

struct BurstLook {
  int count = 18;
  float size = 30;
  float height = 150;  // how high they spring
  const char* sound = SoundType::SOUND_COINS;
};

void burst(Container& where, Point from, const std::vector<std::string>& pictures,
           BurstLook look = {});
void burst(Node& from, const std::vector<std::string>& pictures, BurstLook look = {});
void celebrate(const std::string& what, const std::vector<std::string>& pictures);
