#include "game/common/managers/WindowManager.h"

void registActivityList() {}
