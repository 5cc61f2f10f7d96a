#include "game/common/managers/WindowManager.h"
#include "game/constant/WindowType.h"
#include "game/module/bloc/AddBlocPanel.h"
#include "game/module/bloc/BlocBattleDialog.h"
#include "game/module/bloc/BlocWindow.h"

void registBloc() {
  WindowManager::registWindow<BlocWindow>(WindowType::WINDOW_BLOC);
  WindowManager::registWindow<AddBlocPanel>(WindowType::WINDOW_BLOC_JOIN);
  WindowManager::registWindow<BlocBattleDialog>(WindowType::WINDOW_BLOC_BATTLE);
  WindowManager::registWindow<BlocAlertWindow>(WindowType::WINDOW_BLOC_ALERT);
}
