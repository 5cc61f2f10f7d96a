// Who logs in, and where: what the game remembers of the player's account between runs.
#pragma once

#include "framework/util/SingletonFactory.h"
#include "game/net/protocol/Common.h"

class LoginModelLocator : public ModelStoreable {
 public:
  static LoginModelLocator& instance() { return singleton<LoginModelLocator>(); }
  LoginModelLocator() : ModelStoreable("loginInfo") {}

  std::string userName, quickUserName, userServer, userServerId, platformUid;
  std::string userPassword, quickUserPassword, fbToken;  // in the secret store, nowhere else
  bool isQuickUser = false, isThirdLogin = false, isFacebook = false;
  std::vector<std::string> serverArr;  // ids, or addresses, of servers played on, the latest first

  // Of this run.
  std::string userID;
  List<GameNoticeData> notices;                      // for whoever looks them up
  std::optional<List<GameNoticeData>> dataEventtip;  // those to show after the login
  bool isLorwickPay = false, isMolPay = false;

  void addServer();  // the chosen one, to the front
  void recallSecrets();  // that the desktop has unlocked since
  void load(const nlohmann::json& data) override;
  void save(nlohmann::json& data) const override;
};
