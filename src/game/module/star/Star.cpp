#include "game/common/managers/WindowManager.h"
#include "game/constant/WindowType.h"
#include "game/module/star/HeroStarImageWindow.h"
#include "game/module/star/HeroStarPanel.h"
#include "game/module/star/HeroStarSureDialog.h"
#include "game/module/star/JiangXingChallengeWindow.h"
#include "game/module/star/ZhanxingWindow.h"

void registStar() {
  using namespace WindowType;
  WindowManager::registWindow<HeroStarImageWindow>(WINDOW_HERO_STAR_IMAGE);
  WindowManager::registWindow<HeroStarPanel>(WINDOW_HEROSTAR_DIALOG, needs<StarPointOpening>());
  WindowManager::registWindow<HeroStarSureDialog>(WINDOW_HEROSTAR_SURE_DIALOG,
                                                  needs<StarClearOpening>());
  WindowManager::registWindow<JiangXingChallengeWindow>(WINDOW_JIANG_XING);
  WindowManager::registWindow<ZhanxingWindow>(WINDOW_ZHANXING);
}
