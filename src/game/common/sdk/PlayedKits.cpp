#include "game/common/sdk/PlayedKits.h"

#include "framework/logger/Log.h"
#include "framework/model/Data.h"
#include "platform/data/Text.h"
#include "platform/device/Kits.h"
#include "platform/net/Http.h"

namespace {

Scope& life() {
  static auto& life = *new Scope;
  return life;
}

// {"known": {"KIT": {"FUNCTION": "what it says at once"}}, "news": [["CODE", "LEVEL"]]}
void take(const std::string& kit, const std::string& asked, const HttpResult& result) {
  if (result.outcome == HttpResult::Outcome::Missing) return Kits::setMissing(kit);
  const auto answer = Kits::Json::parse(result.body, nullptr, false);
  if (!result || !answer.is_object()) {
    const char* why = result          ? "the answer is none"
                      : result.status ? "the server refused it"
                                      : "no answer came";
    return Log::warn(nullptr, "kit " + kit + ", " + asked + ": " + why, result.status);
  }
  const auto known = answer.value("known", Kits::Json::object());
  for (const auto& [of, functions] : known.items()) {
    for (const auto& [function, said] : functions.items()) Kits::setAnswer(of, function, said);
  }
  for (const auto& news : answer.value("news", Kits::Json::array())) {
    Kits::tell({kit, news.at(0), news.at(1)});
  }
}

}  // namespace

void playKits(const std::string& address) {
  life().end();
  if (address.empty()) return Kits::setVendors(nullptr);
  const auto ask = [address](const std::string& kit, const std::string& function,
                             const std::string& path) {
    Http::get(life(), {.url = address + path, .isPrivate = true},
              [kit, function](const HttpResult& result) { take(kit, function, result); });
  };
  Kits::setVendors([ask](const std::string& kit, const std::string& function, const auto& with) {
    ask(kit, function, kit + "/" + function + "?with=" + escapedValue(with.dump()));
  });
  ask("", "known", "known");
}
