#include "platform/files/Secrets.h"

#include <gcrypt.h>
#include <unistd.h>

#include <memory>
#include <nlohmann/json.hpp>
#include <set>

#include "platform/core/Report.h"
#include "platform/device/Plugin.h"
#include "platform/files/Files.h"
#include "platform/files/Keyring.h"

namespace {

using nlohmann::json;

bool usesFileOnly = false;

// Until it fails for the first time.
Keyring*& service() {
  static Keyring* service = [] {
    const bool isThere = !usesFileOnly && std::getenv("DBUS_SESSION_BUS_ADDRESS");
    const auto open = isThere ? Plugin::find<OpenKeyring>("keyring", "openKeyring") : nullptr;
    return open ? open() : nullptr;
  }();
  return service;
}

// Whether the service did it.
template <typename Ask>
bool ask(Ask ask) {
  if (!service()) return false;
  if (ask(*service())) return true;
  report(Severity::Warning, "Secrets", "the secret service can't be used");
  service() = nullptr;
  return false;
}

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
    const std::string nonce = bytes->substr(0, NONCE), tag = bytes->substr(NONCE, TAG);
    std::string text(bytes->size() - NONCE - TAG, '\0');
    const Cipher cipher = open(*key, nonce);
    const bool good = cipher &&
                      !gcry_cipher_decrypt(cipher.get(), text.data(), text.size(),
                                           bytes->data() + NONCE + TAG, text.size()) &&
                      !gcry_cipher_checktag(cipher.get(), tag.data(), TAG);
    json secrets = good ? json::parse(text, nullptr, false) : json();
    if (!secrets.is_object()) return std::nullopt;
    return secrets;
  }

  bool write(const json& secrets) const {
    std::string key = Files::read(keyFile()).value_or(""), nonce(NONCE, '\0');
    if (getentropy(nonce.data(), NONCE) != 0) return false;
    if (key.size() != KEY) {
      key.resize(KEY);
      if (getentropy(key.data(), KEY) != 0) return false;
      if (!Files::write(keyFile(), key, Files::Access::PlayerOnly)) return false;
    }
    const std::string text = secrets.dump();
    std::string hidden(text.size(), '\0'), tag(TAG, '\0');
    const Cipher cipher = open(key, nonce);
    const bool good = cipher &&
                      !gcry_cipher_encrypt(cipher.get(), hidden.data(), hidden.size(), text.data(),
                                           text.size()) &&
                      !gcry_cipher_gettag(cipher.get(), tag.data(), TAG);
    return good && Files::write(file(), nonce + tag + hidden, Files::Access::PlayerOnly);
  }

 private:
  using Cipher = std::unique_ptr<gcry_cipher_handle, decltype(&gcry_cipher_close)>;
  static constexpr int KEY = 32, NONCE = 12, TAG = 16;

  static std::string file() { return Files::in(Folder::Storage, "secrets"); }
  static std::string keyFile() { return Files::in(Folder::Storage, "secrets.key"); }
  static Cipher open(const std::string& key, const std::string& nonce) {
    gcry_check_version(nullptr);  // makes it ready
    gcry_cipher_hd_t opened = nullptr;
    gcry_cipher_open(&opened, GCRY_CIPHER_AES256, GCRY_CIPHER_MODE_GCM, 0);
    Cipher cipher(opened, gcry_cipher_close);
    const bool good = cipher && !gcry_cipher_setkey(opened, key.data(), key.size()) &&
                      !gcry_cipher_setiv(opened, nonce.data(), nonce.size());
    return good ? std::move(cipher) : Cipher(nullptr, gcry_cipher_close);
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
  std::optional<std::string> secret;
  ask([&](Keyring& service) { return service.read(key, secret); });
  return secret;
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
  if (ask([&](Keyring& service) { return service.write(key, secret); })) {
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
  const bool gone = !service() || ask([&](Keyring& keeper) { return keeper.remove(key); });
  return forget(key) && gone;
}

void Secrets::useFileOnly() { usesFileOnly = true; }
