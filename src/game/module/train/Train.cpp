#include "game/common/managers/WindowManager.h"
#include "game/constant/WindowType.h"
#include "game/module/train/NewTrainWindow.h"
#include "game/module/train/PanelSelectHero.h"

void registTrain() {
  WindowManager::registWindow<NewTrainWindow>(WindowType::WINDOW_TRAIN_HERO);
  WindowManager::registWindow<PanelSelectHero>(WindowType::WINDOW_SELECT_HERO,
                                               needs<SelectHeroOpening>());
}
