#include "game/module/world/WorldWindows.h"

#include "game/common/managers/WindowManager.h"
#include "game/constant/WindowType.h"
#include "game/module/world/CityInfoDialog.h"
#include "game/module/world/HangupDialogs.h"
#include "game/module/world/NoticeWindows.h"
#include "game/module/world/OtherCityDialogs.h"
#include "game/module/world/SupplyWindow.h"
#include "game/net/protocol/World.h"

void registWorldWindows() {
  WindowManager::registWindow<CityInfoDialog>(WindowType::WINDOW_CITY_INFO);
  WindowManager::registWindow<TribeCityInfoDialog>(WindowType::WINDOW_CITY_TRIBE);
  WindowManager::registWindow<CapitalCityInfoDialog>(WindowType::WINDOW_CITY_CAPITAL);
  WindowManager::registWindow<FogFinishWindow>(WindowType::WINDOW_FOG_FINISH, needs<int>());
  WindowManager::registWindow<RandomEventWindow>(WindowType::WINDOW_RANDOM_EVENT,
                                                 needs<Ptr<EventInfoData>>());
  WindowManager::registWindow<HangupBeginDialog>(WindowType::WINDOW_HANGUP_BEGIN);
  WindowManager::registWindow<HangupDialog>(WindowType::WINDOW_HANGUP,
                                            needs<WorldGCMessage::GC_AUTO_HANGUP_PANEL_INFO>());
  WindowManager::registWindow<SupplyWindow>(WindowType::WINDOW_JUN_ZI);
}
