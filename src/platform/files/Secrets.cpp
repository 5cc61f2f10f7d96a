#include "platform/files/Secrets.h"

#include <gcrypt.h>
#include <unistd.h>

#include <map>
#include <memory>
#include <nlohmann/json.hpp>
#include <set>

#include "platform/core/Report.h"
#include "platform/files/Files.h"
#include "platform/files/KeyringQueue.h"

namespace {

using nlohmann::json;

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

struct Desktop {
  explicit Desktop(OpenKeyring* open = nullptr) : keyring(open) {}

  KeyringQueue keyring;
  std::map<std::string, std::string> told;  // what it holds, as far as it has answered
  std::set<std::string> asked;
  // What this run has read or written. The service doesn't tell a locked secret from none.
  std::map<std::string, std::string> known;
};

std::unique_ptr<Desktop>& current() {
  static auto& desktop = *new std::unique_ptr<Desktop>;
  return desktop;
}

Desktop& desktop() {
  if (!current()) current() = std::make_unique<Desktop>();
  return *current();
}

void look(const std::string& key) {
  if (!desktop().asked.insert(key).second) return;
  const auto found = std::make_shared<std::optional<std::string>>();
  const auto arrived = [key, found] {
    if (*found && desktop().told.try_emplace(key, **found).second) Secrets::arrived().call();
  };
  desktop().keyring.add([=](Keyring& keyring) { return keyring.read(key, *found); }, arrived);
}

// The file only holds what the keyring has not taken, so that is the newer one. An empty secret is
// one that the keyring shall forget.
std::string find(const json& secrets, const std::string& key) {
  if (secrets.contains(key)) return secrets.value(key, std::string());
  const auto told = desktop().told.find(key);
  return told == desktop().told.end() ? "" : told->second;
}

void taken(const std::string& key, const std::string& secret) {
  desktop().told[key] = secret;
  auto secrets = Vault().read();
  if (!secrets || !secrets->contains(key) || secrets->at(key) != secret) return;
  secrets->erase(key);
  Vault().write(*secrets);
}

bool keep(const std::string& key, const std::string& secret) {
  auto secrets = Vault().read();
  if (!secrets) {
    report(Severity::Error, "Secrets", "the stored secrets are unreadable and stay as they are");
    return false;
  }
  if (!secret.empty() && find(*secrets, key) == secret) return true;
  (*secrets)[key] = secret;
  if (!Vault().write(*secrets)) return false;
  const auto tell = [=](Keyring& keyring) {
    return secret.empty() ? keyring.remove(key) : keyring.write(key, secret);
  };
  desktop().keyring.add(tell, [=] { taken(key, secret); });
  return true;
}

}  // namespace

std::optional<std::string> Secrets::read(const std::string& store, const std::string& field) {
  const std::string key = keyOf(store, field);
  const auto secrets = Vault().read();
  const std::string secret = find(secrets.value_or(json::object()), key);
  if (secret.empty()) {
    if (!secrets || !secrets->contains(key)) look(key);
    return std::nullopt;
  }
  desktop().known[key] = secret;
  return secret;
}

bool Secrets::write(const std::string& store, const std::string& field, const std::string& secret) {
  const std::string key = keyOf(store, field);
  if (secret.empty()) return !desktop().known.contains(key) || remove(store, field);
  auto& known = desktop().known;
  const auto before = known.find(key);
  if (before != known.end() && before->second == secret) return true;  // or there is a newer one
  if (!keep(key, secret)) return false;
  known[key] = secret;
  return true;
}

bool Secrets::remove(const std::string& store, const std::string& field) {
  const std::string key = keyOf(store, field);
  if (!keep(key, "")) return false;
  desktop().known.erase(key);
  return true;
}

Callbacks<>& Secrets::arrived() {
  static auto& arrived = *new Callbacks<>;
  return arrived;
}

void Secrets::use(OpenKeyring* open) { current() = std::make_unique<Desktop>(open); }

void Secrets::useFileOnly() {
  use([]() -> Keyring* { return nullptr; });
}
