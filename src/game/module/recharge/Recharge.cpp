#include "game/common/managers/WindowManager.h"
#include "game/constant/WindowType.h"
#include "game/module/recharge/DoubleRewardWindow.h"
#include "game/module/recharge/FirstRechargeWindow.h"
#include "game/module/recharge/KeepRechargeWindow.h"
#include "game/module/recharge/PaymentTabs.h"
#include "game/module/recharge/Purchases.h"
#include "game/module/recharge/QQVipWindow.h"
#include "game/module/recharge/RechargeWindow.h"

void registRecharge() {
  using namespace WindowType;
  WindowManager::registWindow<RechargeWindow>(WINDOW_RECHARGE);
  WindowManager::registWindow<RechargeCardWindow>(WINDOW_LORWICK);
  WindowManager::registWindow<RechargeMolWindow>(WINDOW_MOL);
  WindowManager::registWindow<CpiTwWindow>(WINDOW_CPI_TW);
  WindowManager::registWindow<PelloqWindow>(WINDOW_PEL_LOQ);
  WindowManager::registWindow<MyCardWindow>(WINDOW_MY_CARD);
  WindowManager::registWindow<QQVipWindow>(WINDOW_QQ_VIP);
  WindowManager::registWindow<DoubleRewardWindow>(WINDOW_DOUBLE_REWARD,
                                                  needs<DoubleRewardOpening>());
  WindowManager::registWindow<FirstRechargeWindow>(WINDOW_FIRST_RECHARGE);
  WindowManager::registWindow<KeepRechargeWindow>(WINDOW_KEEPRECHARGE);
  celebratePurchases();
}
