#include "game/common/managers/WindowManager.h"
#include "game/constant/WindowType.h"
#include "game/module/market/BlackMarketWindow.h"
#include "game/module/market/CouponWindow.h"
#include "game/module/market/MarketWindow.h"
#include "game/module/market/PeddlerBuyDialog.h"
#include "game/module/market/PeddlerWindow.h"

void registMarket() {
  WindowManager::registWindow<MarketWindow>(WindowType::WINDOW_MARKET);
  WindowManager::registWindow<BlackMarketWindow>(WindowType::WINDOW_BLACKMARKET);
  WindowManager::registWindow<CouponWindow>(WindowType::WINDOW_COUPON);
  WindowManager::registWindow<PeddlerWindow>(WindowType::WINDOW_PEDDLER);
  WindowManager::registWindow<PeddlerBuyDialog>(WindowType::WINDOW_PEDDLER_BUY_DIALOG,
                                                needs<HuolangItemData>());
}
