#include "platform/files/Secrets.h"

#include <dlfcn.h>
#include <openssl/evp.h>
#include <openssl/rand.h>

#include <memory>
#include <nlohmann/json.hpp>
#include <set>

#include "platform/core/Report.h"
#include "platform/files/Files.h"

namespace {

using nlohmann::json;

// The desktop's own service. The library is only loaded when the first secret is asked for.
class Service {
 public:
  static Service* find() {
    static Service service;
    return service.works_ ? &service : nullptr;
  }
  static void disable() { disabled = true; }

  std::optional<std::string> read(const std::string& key) {
    void* error = nullptr;
    char* found = lookup_(&schema_, nullptr, &error, "key", key.c_str(), nullptr);
    if (error) return fail(), std::nullopt;
    if (!found) return std::nullopt;
    std::string secret = found;
    free_(found);
    return secret;
  }
  bool write(const std::string& key, const std::string& secret) {
    void* error = nullptr;
    const int done = store_(&schema_, "default", "Warlords", secret.c_str(), nullptr, &error, "key",
                            key.c_str(), nullptr);
    return (done && !error) || fail();
  }
  bool remove(const std::string& key) {
    void* error = nullptr;
    clear_(&schema_, nullptr, &error, "key", key.c_str(), nullptr);
    return !error || fail();
  }

 private:
  // As the library lays it out: a name, flags, and attributes that end with an empty one.
  struct Schema {
    const char* name = "game.warlords.Secret";
    int flags = 0;
    struct {
      const char* name;
      int type;
    } attributes[32] = {{"key", 0}};
    int reserved = 0;
    void* more[7] = {};
  };

  Service() {
    if (disabled || !std::getenv("DBUS_SESSION_BUS_ADDRESS")) return;
    void* library = dlopen("libsecret-1.so.0", RTLD_NOW | RTLD_LOCAL);
    if (!library) return;
    const auto take = [&](auto& function, const char* name) {
      function =
          reinterpret_cast<std::remove_reference_t<decltype(function)>>(dlsym(library, name));
      return function != nullptr;
    };
    works_ = take(lookup_, "secret_password_lookup_sync") &&
             take(store_, "secret_password_store_sync") &&
             take(clear_, "secret_password_clear_sync") && take(free_, "secret_password_free");
  }

  bool fail() {
    report(Severity::Warning, "Secrets", "the secret service can't be used");
    return works_ = false;
  }

  static inline bool disabled = false;
  bool works_ = false;
  Schema schema_;
  char* (*lookup_)(const Schema*, void*, void**, ...) = nullptr;
  int (*store_)(const Schema*, const char*, const char*, const char*, void*, void**, ...) = nullptr;
  int (*clear_)(const Schema*, void*, void**, ...) = nullptr;
  void (*free_)(char*) = nullptr;
};

// One file for all secrets: a nonce, a tag and the encrypted text. Its key lies beside it, so this
// keeps secrets from copies and from careless eyes, not from whoever reads all of the player's
// files.
class Vault {
 public:
  std::optional<json> read() const {
    const auto bytes = Files::read(file());
    if (!bytes) return json::object();
    const auto key = Files::read(keyFile());
    if (!key || key->size() != KEY || bytes->size() < NONCE + TAG) return std::nullopt;
    const std::string nonce = bytes->substr(0, NONCE);
    std::string tag = bytes->substr(NONCE, TAG), text(bytes->size() - NONCE - TAG, '\0');
    const Cipher cipher(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
    int size = 0, rest = 0;
    const bool good =
        EVP_DecryptInit_ex(cipher.get(), EVP_aes_256_gcm(), nullptr, raw(*key), raw(nonce)) &&
        EVP_DecryptUpdate(cipher.get(), raw(text), &size, raw(*bytes) + NONCE + TAG,
                          static_cast<int>(text.size())) &&
        EVP_CIPHER_CTX_ctrl(cipher.get(), EVP_CTRL_GCM_SET_TAG, TAG, tag.data()) &&
        EVP_DecryptFinal_ex(cipher.get(), raw(text) + size, &rest) > 0;
    json secrets = good ? json::parse(text, nullptr, false) : json();
    if (!secrets.is_object()) return std::nullopt;
    return secrets;
  }

  bool write(const json& secrets) const {
    std::string key = Files::read(keyFile()).value_or("");
    if (key.size() != KEY) {
      key = random(KEY);
      if (!Files::write(keyFile(), key, Files::Access::PlayerOnly)) return false;
    }
    const std::string text = secrets.dump(), nonce = random(NONCE);
    std::string hidden(text.size(), '\0'), tag(TAG, '\0');
    const Cipher cipher(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
    int size = 0, rest = 0;
    const bool good =
        EVP_EncryptInit_ex(cipher.get(), EVP_aes_256_gcm(), nullptr, raw(key), raw(nonce)) &&
        EVP_EncryptUpdate(cipher.get(), raw(hidden), &size, raw(text),
                          static_cast<int>(text.size())) &&
        EVP_EncryptFinal_ex(cipher.get(), raw(hidden) + size, &rest) &&
        EVP_CIPHER_CTX_ctrl(cipher.get(), EVP_CTRL_GCM_GET_TAG, TAG, tag.data());
    return good && Files::write(file(), nonce + tag + hidden, Files::Access::PlayerOnly);
  }

 private:
  using Cipher = std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)>;
  static constexpr int KEY = 32, NONCE = 12, TAG = 16;

  static std::string file() { return Files::in(Folder::Storage, "secrets"); }
  static std::string keyFile() { return Files::in(Folder::Storage, "secrets.key"); }
  static unsigned char* raw(std::string& text) {
    return reinterpret_cast<unsigned char*>(text.data());
  }
  static const unsigned char* raw(const std::string& text) {
    return reinterpret_cast<const unsigned char*>(text.data());
  }
  static std::string random(int size) {
    std::string bytes(static_cast<std::size_t>(size), '\0');
    RAND_bytes(raw(bytes), size);
    return bytes;
  }
};

std::string keyOf(const std::string& store, const std::string& field) {
  return store + "." + field;
}

// What this run has read or written. The service doesn't tell a locked secret from none.
std::set<std::string>& known() {
  static auto& known = *new std::set<std::string>;
  return known;
}

std::optional<std::string> find(const std::string& key) {
  // The file only holds what the service could not take, so that is the newer one.
  const auto secrets = Vault().read();
  if (secrets && secrets->contains(key)) return secrets->value(key, std::string());
  Service* service = Service::find();
  return service ? service->read(key) : std::nullopt;
}

bool forget(const std::string& key) {
  auto secrets = Vault().read();
  return secrets && (secrets->erase(key) == 0 || Vault().write(*secrets));
}

}  // namespace

std::optional<std::string> Secrets::read(const std::string& store, const std::string& field) {
  const std::string key = keyOf(store, field);
  const auto secret = find(key);
  if (secret) known().insert(key);
  return secret;
}

bool Secrets::write(const std::string& store, const std::string& field, const std::string& secret) {
  const std::string key = keyOf(store, field);
  if (secret.empty()) return !known().contains(key) || remove(store, field);
  known().insert(key);
  Service* service = Service::find();
  if (service && service->write(key, secret)) {
    forget(key);
    return true;
  }
  auto secrets = Vault().read();
  if (!secrets) {
    report(Severity::Error, "Secrets", "the stored secrets are unreadable and stay as they are");
    return false;
  }
  (*secrets)[key] = secret;
  return Vault().write(*secrets);
}

bool Secrets::remove(const std::string& store, const std::string& field) {
  const std::string key = keyOf(store, field);
  Service* service = Service::find();
  const bool gone = !service || service->remove(key);
  return forget(key) && gone;
}

void Secrets::useFileOnly() { Service::disable(); }
