// All letters of the player, as the server keeps them. The tabs of the mailbox show parts of it.
#pragma once

#include "framework/util/SingletonFactory.h"
#include "game/net/protocol/Mail.h"

namespace MailType {
inline constexpr int PLAYER = 1, SYSTEM = 4, GM = 5;
}
namespace MailStatus {
inline constexpr int UNREAD = 1, READ = 2;
}

// A letter that has come while the mailbox is open.
inline constexpr Event<std::string> MAIL_ARRIVED{"mailArrived"};

class MailBox : public Model {
 public:
  static MailBox& instance() { return singleton<MailBox>(); }
  MailBox();

  List<MailInfoData> mails;  // binding tells of each change in it
  List<MailInfoData> of(int mailType) const;

  // Until the answer has come, it holds what it held the last time.
  void ask();  // once for each time that the mailbox is opened
  bool isKnown() const { return isKnown_; }

  // Once all are known, the tab of a letter that isn't read yet opens, and shows that one first.
  void seekUnread(bool seeks) { seeks_ = seeks && !isKnown_; }
  const std::string& wanted() const { return wanted_; }
  void forgetWanted() { wanted_.clear(); }

 private:
  int findUnread(const List<MailInfoData>& all);  // its tab
  void set(List<MailInfoData> changed);
  void update(const Ptr<MailInfoData>& mail);
  void remove(const std::vector<std::string>& uuids);

  bool isKnown_ = false, seeks_ = false;
  std::string wanted_;
  Scope life_;
};
