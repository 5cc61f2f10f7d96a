#include "game/module/recharge/RechargeWindow.h"

#include "framework/logger/Log.h"
#include "game/common/GameConfig.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/ManagerRecharge.h"
#include "game/common/managers/PlatformSDKManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/model/ServiceModelLocator.h"
#include "game/common/sdk/AndroidIABManager.h"
#include "game/component/common/Panels.h"
#include "game/module/recharge/ChannelPanels.h"
#include "game/module/recharge/PlatformRechargePanel.h"
#include "game/module/recharge/StorePanels.h"
#include "game/module/recharge/VipPanels.h"

namespace {

struct Way {
  bool (*isTaken)();
  Ptr<RechargePanel> (*make)();
};

template <typename Panel>
Ptr<RechargePanel> panel() {
  return make<Panel>();
}

bool isKorean() {
  const std::string& channel = GameConfig::loginSdk;
  return !channel.empty() && (GameConfig::language == "ko_KR" || channel == "cnosny");
}

bool hasKit() {
  return PlatformSDKManager::isPlatformSDK() && GameConfig::language != "vi_VN" &&
         GameConfig::language != "th_TH";
}

// The first that is taken.
constexpr Way WAYS[] = {
    {[] { return GameConfig::loginSdk == "osnyios"; }, panel<KRIOSRechargePanel>},
    {[] { return ManagerRecharge::isIOSRecharge() && !ManagerRecharge::isOtherStore(); },
     panel<IOSRechargePanel>},
    {[] { return ServiceModelLocator::getInstance().rechargeType == 0; }, nullptr},
    {isKorean, panel<OsnyRechargePanel>},
    {hasKit, panel<SDKRechargePanel>},
    {[] { return GameConfig::platform == 2; }, panel<QQRechargePanel>},
    {[] { return true; }, panel<PlatformRechargePanel>}};

constexpr int REVIEW = 38, PLAYERS = 39;

void logStep(int step) { Log::fatal(nullptr, "RechargeWindow:level:" + textOf(step)); }

}  // namespace

void RechargeWindow::initialize() {
  TabWindow::initialize();
  const Way* way = std::ranges::find_if(WAYS, [](const Way& known) { return known.isTaken(); });
  logStep(static_cast<int>(way - WAYS) + 1);
  if (!way->make) return;
  panel_ = add(way->make(), {24, 10});
  const bool isReview = ServiceModelLocator::getInstance().isCheckVersion;
  logStep(isReview ? REVIEW : PLAYERS);
  if (!isReview) return addVipPanels(*this, Bubble::Shown);
  add(image("windowBox2", {371, 480}), {546, 10});
  const auto guide = add(make<NpcTalker>(), {560, 120});
  guide->setScale(0.66f);
  guide->talk(localText("Recharge.imgVip"));
}

void RechargeWindow::onOpen() {
  if (panel_) panel_->onOpen();
  AndroidIABManager::getInstance().loadPlayerInventory();
}

void RechargeWindow::onClose() {
  if (panel_) panel_->onClose();
}
