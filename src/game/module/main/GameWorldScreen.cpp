/*
 * Prepares the home screen and refreshes it whenever the player comes back. initialize() starts
 * the activity and quest managers and the SDK and builds the lasting interface; onOpen() chooses
 * the view and requests activities and quests anew. The first opening after an account switch also
 * sends the login messages and asks for the spoils of the last war round.
 */
#include "game/module/main/GameWorldScreen.h"

#include "framework/bus/NResponder.h"
#include "game/common/managers/ActivityManager.h"
#include "game/common/managers/Leisure.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/LoginManager.h"
#include "game/common/managers/QuestManager.h"
#include "game/common/managers/SDKManager.h"
#include "game/common/managers/ScreenManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/CrossWorldModelLocator.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/openings/Main.h"
#include "game/common/sdk/KakaoSdkManager.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/WindowType.h"
#include "game/module/main/Hud.h"
#include "game/net/protocol/Common.h"
#include "game/net/protocol/Cross.h"
#include "game/net/protocol/Player.h"

namespace {

constexpr int ASKS_FOR_ACCOUNT = 74;  // the level from which a quick account is a risk

// A round of the war may have ended while he was away. Whoever has had its spoils could only pay
// for more.
void bringSpoils() {
  // The scope is never destroyed, so it can hold listeners for as long as the program runs. Ending
  // it first drops those of an earlier request, which would otherwise answer twice.
  static auto& asked = *new Scope;
  asked.end();
  const auto& war = CrossWorldModelLocator::getInstance();
  // There is something to ask for only while the war is on but no round is being fought.
  if (!war.activityOpen || war.roundOpen) return;
  // Either answer ends the scope and so removes both listeners. They are in place before the
  // request goes out, so its answer finds them.
  NResponder::add(ApplicationCMD::GC_NON_CROSS_BATTLE_BONUS, asked, [] { asked.end(); });
  NResponder::add(ApplicationCMD::GC_CROSS_BATTLE_BONUS, asked,
                  [](const CrossGCMessage::GC_CROSS_BATTLE_BONUS& spoils) {
                    if (spoils.consumeGold == 0) {
                      // The window waits for a quiet moment instead of covering what the player is
                      // doing.
                      whenAtLeisure([] {
                        WindowManager::showWindow(WindowType::WINDOW_CROSS_REWARD, {},
                                                  WindowManager::Below::Kept);
                      });
                    }
                    asked.end();
                  });
  CrossCGMessage::CG_CROSS_BATTLE_BONUS();
}

}  // namespace

void GameWorldScreen::initialize() {
  Screen::initialize();
  ActivityManager::instance().initialize();
  QuestManager::instance().initialize();
  // From now on it warns whoever turns questions about gold off.
  WindowManager::setCurrentWindow(WindowType::WINDOW_SETTING);
  WindowManager::hideWindow(WindowType::WINDOW_SETTING);
  SDKManager::initGame();
  // This belongs here and not in onOpen(): a second build would add the elements and their
  // listeners again.
  Hud::build();
}

void GameWorldScreen::onOpen() {
  const auto* opening = data<ViewOpening>();
  // No opening data, or a view type of 0, leads to the main city.
  views().setCurrentView(opening && opening->viewType != 0 ? opening->viewType
                                                           : ScreenViewType::VIEW_MAIN_CITY);
  auto& player = PlayerModelLocator::instance();
  // The flag is read and cleared in one step, so coming back from another screen does not send
  // these messages again.
  if (std::exchange(player.isSwitchAccount, false)) {
    PlayerCGMessage::CG_LOGIN_BRAND_NEW();
    CommonCGMessage::CG_POP_MESSAGE();
    bringSpoils();
  }
  ActivityManager::instance().requestActivities();
  QuestManager::instance().requestQuestes();
  // The question comes on each opening from level 74 on; at 73 it doesn't yet.
  if (player.level >= ASKS_FOR_ACCOUNT) {
    LoginManager::checkQuickUser(localText("login.quickUserTipTwo"));
  }
  if (KakaoSdkManager::isEdition()) KakaoSdkManager::getInstance().reportKakaoInfo();
}
