// Passwords and tokens: in the system's secret service, or else in an encrypted file.
#pragma once

#include <optional>
#include <string>

#include "platform/core/Scope.h"
#include "platform/files/Keyring.h"

class Secrets {
 public:
  // Nothing when there is none, and also while their place is locked or broken: `arrived` tells of
  // one that comes later. So saving an empty secret only forgets one that was read or written
  // before in this run.
  static std::optional<std::string> read(const std::string& store, const std::string& field);
  static bool write(const std::string& store, const std::string& field, const std::string& secret);
  static bool remove(const std::string& store, const std::string& field);

  static Callbacks<>& arrived();

  static void use(OpenKeyring* open);  // a test brings its own
  static void useFileOnly();           // for tests, and for players without a secret service
};
