#include "game/module/mail/MailBox.h"

#include "framework/bus/NResponder.h"
#include "game/common/model/GameFuncModelLocator.h"
#include "game/constant/ApplicationCMD.h"

MailBox::MailBox() {
  NResponder::add(ApplicationCMD::GC_MAIL_LIST, life_,
                  [this](const List<MailInfoData>& all) { set(all); });
  NResponder::add(ApplicationCMD::GC_MAIL_UPDATE, life_, [this](const Ptr<MailInfoData>& mail) {
    auto all = mails;
    const auto same = std::ranges::find(all, mail->uuid, [](const auto& one) { return one->uuid; });
    same == all.end() ? all.push_back(mail) : void(*same = mail);
    set(std::move(all));
  });
  NResponder::add(
      ApplicationCMD::GC_DEL_MAIL_SUCCESS, life_, [this](const std::vector<std::string>& uuids) {
        auto all = mails;
        std::erase_if(all,
                      [&](const auto& mail) { return std::ranges::count(uuids, mail->uuid) > 0; });
        set(std::move(all));
      });
  NResponder::add(ApplicationCMD::ROLE_END, life_,
                  [this] { setProperty(&MailBox::mails, {}, Push::Always); });
}

List<MailInfoData> MailBox::of(int mailType) const {
  List<MailInfoData> found;
  std::ranges::copy_if(mails, std::back_inserter(found),
                       [=](const auto& mail) { return mail->mailType == mailType; });
  return found;
}

// The sign on the main screen shines for the operators' letters alone.
void MailBox::set(List<MailInfoData> changed) {
  setProperty(&MailBox::mails, std::move(changed), Push::Always);
  const bool waits = std::ranges::any_of(of(MailType::GM),
                                         [](const auto& mail) { return mail->mailStatus != READ; });
  GameFuncModelLocator::instance().setProperty(&GameFuncModelLocator::openEmail, waits);
}
