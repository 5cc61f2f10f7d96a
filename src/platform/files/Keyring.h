// The desktop's own keeper of secrets, in the plugin "keyring".
#pragma once

#include <optional>
#include <string>

class Keyring {
 public:
  virtual ~Keyring() = default;

  // False when the service can't be used, or the player keeps it locked.
  virtual bool read(const std::string& key, std::optional<std::string>& secret) = 0;
  virtual bool write(const std::string& key, const std::string& secret) = 0;
  virtual bool remove(const std::string& key) = 0;
};

using OpenKeyring = Keyring*();
