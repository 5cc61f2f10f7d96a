/*
 * Registers the black list window, and shows or hides the chat window whenever CHAT_SWITCH is
 * dispatched.
 */
#include "game/common/managers/WindowManager.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/WindowType.h"
#include "game/module/chat/ChatBlackListWindow.h"
#include "game/module/chat/ChatWindow.h"

void registChat() {
  WindowManager::registWindow<ChatBlackListWindow>(WindowType::WINDOW_CHATBLACKLIST);
  static Scope& life = *new Scope;
  static Ptr<ChatWindow>& chat = *new Ptr<ChatWindow>;  // made when it is first wanted
  // When this is called again, the former listener and window go first, so that CHAT_SWITCH isn't
  // answered twice.
  life.end();
  chat.reset();
  NResponder::add(ApplicationCMD::CHAT_SWITCH, life, [](bool shows, bool showChattip) {
    // A chat that was never made needn't be hidden.
    if (!chat && !shows) return;
    if (!chat) chat = make<ChatWindow>();
    shows ? chat->show() : chat->hide(showChattip);
  });
}
