/*
 * Asks the page around the web edition for its query text and copies the known fields into the
 * static strings of QQManager. The answer comes later or at once through the listener of Page, and
 * read() takes it apart.
 */
#include "game/common/managers/QQManager.h"

#include "framework/logger/Log.h"
#include "game/common/GameConfig.h"
#include "game/common/sdk/Adapter.h"
#include "game/common/sdk/Vendors.h"
#include "platform/data/Text.h"

namespace {

// Maps the page's keys to the strings they fill; other keys are dropped.
const std::map<std::string, std::string*> FIELDS{{"seqid", &QQManager::seqid},
                                                 {"serverid", &QQManager::serverid},
                                                 {"platform", &QQManager::platform},
                                                 {"s", &QQManager::sTemp},
                                                 {"openid", &QQManager::openid},
                                                 {"openkey", &QQManager::openkey},
                                                 {"pf", &QQManager::pf},
                                                 {"pfkey", &QQManager::pfkey}};

void read(const std::string& query) {
  if (query.empty()) return;
  Log::log(nullptr, "[QQ] get url data");
  for (const std::string& pair : split(query, '&')) {
    const auto parts = split(pair, '=');
    // A part without a value leaves its field at the default. From "openid=abc&pf" only openid
    // changes.
    if (parts.size() < 2) continue;
    Log::log(nullptr, "[QQ]" + parts[0]);
    const auto field = FIELDS.find(parts[0]);
    if (field != FIELDS.end()) *field->second = parts[1];
  }
}

struct Page : Adapter {
  void initialize() override {
    hear(Vendors::PAGE, [](const std::string& code, const std::string& query) {
      if (code == "GetRequest") read(query);
    });
    // Called after hear(), so that an answer given at once is not missed.
    Kits::call(Vendors::PAGE, "GetRequest");
  }
};

}  // namespace

void QQManager::init() {
  Log::log(nullptr, "[QQ] init called");
  if (GameConfig::platform == 2) Adapter::of<Page>();
}
