// Why none of the player's heroes can fight, and the way out.
#pragma once

#include <functional>

#include "platform/display/Node.h"

// Once the player agrees, whoever serves elsewhere is called back, or the heroes' window opens above
// the line-up at one who lacks troops.
void tellWhatBindsHeros(const Ptr<Node>& where, std::function<void()> onHelped);
