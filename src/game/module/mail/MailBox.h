// All letters of the player, as the server keeps them.
#pragma once

#include "framework/util/SingletonFactory.h"
#include "game/net/protocol/Mail.h"

namespace MailType {
inline constexpr int PLAYER = 1, SYSTEM = 4, GM = 5;
}

class MailBox : public Model {
 public:
  static MailBox& instance() { return singleton<MailBox>(); }
  MailBox();

  static constexpr int READ = 2;
  List<MailInfoData> mails;  // binding tells of each change in it
  List<MailInfoData> of(int mailType) const;

 private:
  void set(List<MailInfoData> changed);

  Scope life_;
};
