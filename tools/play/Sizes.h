// Changes the size of the game's window while one of its own is open, and compares: everything has
// to stand where it does when it is opened in that size.
#pragma once

#include "Player.h"

bool keepsPlaces(const Player& player, int firstID, int lastID);
