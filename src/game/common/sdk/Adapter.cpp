/*
 * Holds the one map of adapters made so far and lets an adapter listen to the news of a single
 * kit, by its name.
 */
#include "game/common/sdk/Adapter.h"

#include "framework/logger/Log.h"

std::map<std::type_index, Ptr<Adapter>>& Adapter::all() {
  // Allocated and not freed, so leaving the program destroys no adapter.
  static auto& all = *new std::map<std::type_index, Ptr<Adapter>>;
  return all;
}

void Adapter::hear(const char* kit,
                   std::function<void(const std::string&, const std::string&)> take) {
  Kits::news().add(scope(), [kit = std::string(kit), take = std::move(take)](const auto& news) {
    if (news.kit != kit) return;
    Log::fatal(nullptr, kit + ": " + news.code);
    take(news.code, news.level);
  });
}
