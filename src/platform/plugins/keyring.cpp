// The desktop's secret service, by libsecret.
#include <libsecret/secret.h>

#include <memory>

#include "platform/files/Keyring.h"

namespace {

class LibSecret final : public Keyring {
 public:
  LibSecret() {
    schema_.name = "game.warlords.Secret";
    schema_.attributes[0] = {"key", SECRET_SCHEMA_ATTRIBUTE_STRING};
  }

  bool read(const std::string& key, std::optional<std::string>& secret) override {
    Error error;
    const std::unique_ptr<char, decltype(&secret_password_free)> found(
        secret_password_lookup_sync(&schema_, nullptr, &error.what, "key", key.c_str(), nullptr),
        secret_password_free);
    if (found) secret = found.get();
    return !error.what;
  }
  bool write(const std::string& key, const std::string& secret) override {
    Error error;
    return secret_password_store_sync(&schema_, SECRET_COLLECTION_DEFAULT, "Warlords",
                                      secret.c_str(), nullptr, &error.what, "key", key.c_str(),
                                      nullptr);
  }
  bool remove(const std::string& key) override {
    Error error;
    secret_password_clear_sync(&schema_, nullptr, &error.what, "key", key.c_str(), nullptr);
    return !error.what;
  }

 private:
  struct Error {
    GError* what = nullptr;
    ~Error() { g_clear_error(&what); }
  };
  SecretSchema schema_{};
};

}  // namespace

extern "C" Keyring* openKeyring() { return new LibSecret; }
