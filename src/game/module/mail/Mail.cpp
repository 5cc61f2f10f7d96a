/*
 * Ties each of the three tab windows of the mailbox to the window type that it is opened by.
 */
#include "game/common/managers/WindowManager.h"
#include "game/constant/WindowType.h"
#include "game/module/mail/MailTabWindow.h"

void registMail() {
  WindowManager::registWindow<MailWindowGM>(WindowType::WINDOW_GM);
  WindowManager::registWindow<MailWindowSys>(WindowType::WINDOW_SYS);
  WindowManager::registWindow<MailWindowPlayer>(WindowType::WINDOW_PLAYER);
}
