#include "game/common/managers/WindowManager.h"

void registActivityGames() {}
