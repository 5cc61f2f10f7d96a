// Why none of the player's heroes can fight, and the way out.
#pragma once

#include <functional>

#include "platform/display/Node.h"

// Whoever serves elsewhere is called back, once the player agrees.
void tellWhatBindsHeros(const Ptr<Node>& where, std::function<void()> onCalledBack);
