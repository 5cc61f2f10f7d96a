// The maker's accounts, over the web: quick ones for this device, own ones, their passwords.
// Whatever fails is told to the player here.
#pragma once

#include <functional>
#include <string>

#include "platform/core/Scope.h"

class AccountService {
 public:
  static void quickUserRegister(const std::string& platformUid = {});
  static void createAccount(const std::string& userName, const std::string& password,
                            std::function<void()> onComplete = nullptr);
  static void changePassword(const std::string& userName, const std::string& password,
                             const std::string& newPassword);
  // Calls back with why a name can't be had; with nothing when it is free. Of several questions
  // only the latest is answered.
  static void checkUserName(const std::string& userName,
                            std::function<void(const std::string& why)> onChecked);
  static void startReport();
  static void loginByFacebookAccount(const std::string& userId, const std::string& token);
  static void openTerms();

  static inline std::string changedUserName, changedPassword;  // of the last password change
};
