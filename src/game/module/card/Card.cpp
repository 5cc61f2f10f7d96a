#include "game/common/managers/WindowManager.h"
#include "game/constant/WindowType.h"
#include "game/module/card/CardHeroInfoPopWindow.h"
#include "game/module/card/CardMajorWindow.h"
#include "game/module/card/CardPrayLevelupWindow.h"
#include "game/module/card/CardPrayWindow.h"
#include "game/module/card/DeputyHeroInfoPopWindow.h"
#include "game/module/card/DeputyHeroTabWindow.h"
#include "game/module/card/ItemMaterialPopWindow.h"

void registCard() {
  using namespace WindowType;
  WindowManager::registWindow<CardMajorWindow>(WINDOW_CARD_MAJOR);
  WindowManager::registWindow<DeputyHeroTabWindow>(WINDOW_CARD_SECOND);
  WindowManager::registWindow<CardPrayWindow>(WINDOW_CARD_GET);
  WindowManager::registWindow<DeputyHeroInfoPopWindow>(WINDOW_DEPUTY_HERO_INFO_POP,
                                                       needs<Ptr<CardHeroData>>());
  WindowManager::registWindow<::CardHeroInfoPopWindow>(WindowType::CardHeroInfoPopWindow,
                                                       needs(&CardOpening::card));
  WindowManager::registWindow<CardPrayLevelupWindow>(WINDOW_CARD_LEVELUP,
                                                     needs(&CardOpening::card));
  WindowManager::registWindow<ItemMaterialPopWindow>(WINDOW_CARD_ITEM_MATERIAL,
                                                     needs<ItemMaterialOpening>());
}
