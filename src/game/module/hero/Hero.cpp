/*
 * Registers the hero windows by type and states which opening data two of them need: the training
 * dialog the hero himself, EquipWindow the hero inside an EquipOpening.
 */
#include "game/common/managers/WindowManager.h"
#include "game/constant/WindowType.h"
#include "game/module/hero/EquipWindow.h"
#include "game/module/hero/HeroWindow.h"
#include "game/module/hero/TrainHeroDialog.h"

void registHero() {
  WindowManager::registWindow<HeroWindow>(WindowType::WINDOW_HERO);
  WindowManager::registWindow<TrainHeroDialog>(WindowType::WINDOW_TRAIN,
                                               needs<Ptr<UserHeroData>>());
  WindowManager::registWindow<EquipWindow>(WindowType::WINDOW_CHANGING_EQUIP,
                                           needs(&EquipOpening::hero));
}
