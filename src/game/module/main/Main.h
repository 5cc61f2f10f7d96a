// The main screen, with everything that stays on top of the game's screens.
#pragma once

void registMain();
