#include "game/module/Modules.h"

#include "game/module/login/Login.h"

void registModules() { registLogin(); }
