#include "game/common/managers/ScreenManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/constant/WindowType.h"
#include "game/module/supreme/SupremeResultWindow.h"
#include "game/module/supreme/SupremeRewardDoubleWindow.h"
#include "game/module/supreme/SupremeRewardWindow.h"
#include "game/module/supreme/SupremeScheduleWindow.h"
#include "game/module/supreme/SupremeScreen.h"
#include "game/module/supreme/SupremeZhuweiWindow.h"
#include "game/module/supreme/ZhuweiDoubleWindow.h"

void registSupreme() {
  using News = CrosssupremeclientGCMessage;
  using namespace WindowType;
  ScreenManager::registScreen<SupremeScreen>(ScreenType::SUPREME_SCREEN);
  WindowManager::registWindow<SupremeScheduleWindow>(WINDOW_SUPREME_SCHEDULE);
  WindowManager::registWindow<SupremeRewardWindow>(WINDOW_SUPREME_REWARD,
                                                   needs<News::GC_CROSS_SUPREME_REWARDS_PANEL>());
  WindowManager::registWindow<SupremeZhuweiWindow>(WINDOW_SUPREME_ZHUWEI,
                                                   needs<News::GC_CROSS_SUPREME_CONTEST_PANEL>());
  WindowManager::registWindow<ZhuweiDoubleWindow>(WINDOW_SUPREME_DOUBLEREWARD,
                                                  needs<News::GC_CROSS_SUPREME_CHEERS_PANEL>());
  WindowManager::registWindow<SupremeResultWindow>(WINDOW_SUPREME_RESULT,
                                                   needs<News::GC_CROSS_SUPREME_CONTEST_PANEL>());
  WindowManager::registWindow<SupremeRewardDoubleWindow>(
      WINDOW_SUPREME_DOUBLE_SELF, needs<News::GC_CROSS_SUPREME_CONTEST_PANEL>());
}
