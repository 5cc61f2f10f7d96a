// The desktop's secret service, by libsecret.
#include <libsecret/secret.h>

#include <memory>

#include "platform/files/Keyring.h"

namespace {

class LibSecret final : public Keyring {
 public:
  LibSecret() {
    schema_.name = "game.warlords.Secret";
    schema_.flags = SECRET_SCHEMA_DONT_MATCH_NAME;  // what is locked isn't found by it
    schema_.attributes[0] = {"key", SECRET_SCHEMA_ATTRIBUTE_STRING};
  }

  bool read(const std::string& key, std::optional<std::string>& secret) override {
    Error error;
    const std::unique_ptr<char, decltype(&secret_password_free)> found(
        secret_password_lookup_sync(&schema_, nullptr, &error.what, "key", key.c_str(), nullptr),
        secret_password_free);
    if (found) secret = found.get();
    return found || (!error.what && !isLocked(key));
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
  // It is there, but the player wasn't willing to open it.
  bool isLocked(const std::string& key) {
    Error error;
    GList* const found = secret_password_search_sync(&schema_, SECRET_SEARCH_NONE, nullptr,
                                                     &error.what, "key", key.c_str(), nullptr);
    g_list_free_full(found, g_object_unref);
    return found != nullptr;
  }

  struct Error {
    GError* what = nullptr;
    ~Error() { g_clear_error(&what); }
  };
  SecretSchema schema_{};
};

}  // namespace

extern "C" Keyring* openKeyring() { return new LibSecret; }
