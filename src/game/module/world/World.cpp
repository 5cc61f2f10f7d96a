#include "game/module/world/WorldWindows.h"

void registWorld() { registWorldWindows(); }
