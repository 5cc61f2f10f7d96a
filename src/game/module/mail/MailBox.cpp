/*
 * Keeps the player's letters in step with the server's messages and tells the bound views of
 * changes. Updates and removals count only once a full list has come; closing the mailbox ends
 * that state, so the next ask() fetches the list again. Lists, updates and removals all pass
 * through set(), which also works out the sign for unread letters.
 */
#include "game/module/mail/MailBox.h"

#include "framework/bus/NResponder.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/GameFuncModelLocator.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/WindowType.h"

MailBox::MailBox() {
  NResponder::add(ApplicationCMD::GC_MAIL_LIST, life_, [this](const List<MailInfoData>& all) {
    isKnown_ = true;
    // Searched before set(), so that wanted() already names the letter when the bound views hear
    // of the list; the tab is switched afterwards, when the letters are there. The exchange makes
    // one request good for one list.
    const int tab = std::exchange(seeks_, false) ? findUnread(all) : ViewNavigator::NONE;
    set(all);
    if (tab != ViewNavigator::NONE) WindowManager::setCurrentWindow(tab);
  });
  NResponder::add(ApplicationCMD::GC_MAIL_UPDATE, life_,
                  [this](const Ptr<MailInfoData>& mail) { update(mail); });
  NResponder::add(ApplicationCMD::GC_DEL_MAIL_SUCCESS, life_,
                  [this](const std::vector<std::string>& uuids) { remove(uuids); });
  NResponder::add(ApplicationCMD::ON_WINDOW_CLOSE, life_, [this](int windowID) {
    if (windowID != WindowType::GROUP_MAILS) return;
    isKnown_ = seeks_ = false;
    forgetWanted();
  });
  // The letters go with the role, or the next one would hold them until its own list came.
  NResponder::add(ApplicationCMD::ROLE_END, life_, [this] {
    isKnown_ = false;
    setProperty(&MailBox::mails, {}, Push::Always);
  });
}

void MailBox::ask() {
  if (!isKnown_) MailCGMessage::CG_MAIL_LIST();
}

List<MailInfoData> MailBox::of(int mailType) const {
  List<MailInfoData> found;
  std::ranges::copy_if(mails, std::back_inserter(found),
                       [=](const auto& mail) { return mail->mailType == mailType; });
  return found;
}

// The order of TABS decides, not that of the letters: with an unread player's letter first and an
// unread system one after it, the system tab opens.
int MailBox::findUnread(const List<MailInfoData>& all) {
  constexpr std::pair<int, int> TABS[] = {{MailType::GM, WindowType::WINDOW_GM},
                                          {MailType::SYSTEM, WindowType::WINDOW_SYS},
                                          {MailType::PLAYER, WindowType::WINDOW_PLAYER}};
  for (const auto& [type, tab] : TABS) {
    for (const auto& mail : all) {
      if (mail->mailType != type || mail->mailStatus != MailStatus::UNREAD) continue;
      wanted_ = mail->uuid;
      return tab;
    }
  }
  return ViewNavigator::NONE;
}

// What comes while the mailbox is closed is in the next list, and its sign shines until then.
void MailBox::update(const Ptr<MailInfoData>& mail) {
  if (!isKnown_) return;
  auto all = mails;
  const auto same = std::ranges::find(all, mail->uuid, [](const auto& one) { return one->uuid; });
  // A letter with a known uuid takes the old one's place and isn't announced.
  const bool isNew = same == all.end();
  isNew ? all.push_back(mail) : void(*same = mail);
  set(std::move(all));
  // Sent after set(), so that listeners find the letter in mails.
  if (isNew) NResponder::dispatch(MAIL_ARRIVED, mail->uuid);
}

void MailBox::remove(const std::vector<std::string>& uuids) {
  if (!isKnown_) return;
  auto all = mails;
  std::erase_if(all, [&](const auto& mail) { return std::ranges::count(uuids, mail->uuid) > 0; });
  set(std::move(all));
}

// Its sign stands on the main screen until all letters are read.
void MailBox::set(List<MailInfoData> changed) {
  setProperty(&MailBox::mails, std::move(changed), Push::Always);
  const bool waits = std::ranges::any_of(
      mails, [](const auto& mail) { return mail->mailStatus == MailStatus::UNREAD; });
  GameFuncModelLocator::instance().setProperty(&GameFuncModelLocator::openEmail, waits);
}
