// Passwords and tokens: in the system's secret service, or else in an encrypted file.
#pragma once

#include <optional>
#include <string>

class Secrets {
 public:
  // Nothing when there is none, and also while their place is locked or broken. So saving an empty
  // secret only forgets one that was read or written before in this run.
  static std::optional<std::string> read(const std::string& store, const std::string& field);
  static bool write(const std::string& store, const std::string& field, const std::string& secret);
  static bool remove(const std::string& store, const std::string& field);

  static void useFileOnly();  // for tests, and for players without a secret service
};
