/*
 * Runs the registration functions of four features, one after another, login first.
 */
#include "game/module/Modules.h"

#include "game/module/aims/Aims.h"
#include "game/module/login/Login.h"
#include "game/module/main/Main.h"
#include "game/module/quest/Quest.h"

void registModules() {
  registLogin();
  registMain();
  registQuest();
  registAims();
}
