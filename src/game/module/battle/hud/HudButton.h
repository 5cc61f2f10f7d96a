// What the commands of a battle share.
#pragma once

#include "game/component/GButton.h"

inline constexpr Point HUD_BUTTON{104, 42};
Ptr<GButton> hudButton(const std::string& textKey);

bool isBattleOn();  // or the player is told that it is over
