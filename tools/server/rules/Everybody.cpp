#include "Everybody.h"

namespace {

void visitAway(Realm& realm, const std::string& account,
               const std::function<void(Visitor&)>& visit) {
  Visitor away(realm);
  away.account = account;
  away.send = [](int, const std::string&) {};
  visit(away);
}

}  // namespace

void everybody(Realm& realm, const std::function<void(Visitor&)>& visit) {
  for (const auto& [name, account] : realm.accounts.all().items()) {
    if (!account.contains("role")) continue;
    const auto& players = realm.players();
    const auto playing = std::ranges::find_if(players, [&name](const Visitor* player) {
      return player->isPlaying && player->account == name;
    });
    playing != players.end() ? visit(**playing) : visitAway(realm, name, visit);
  }
}

void somebody(Realm& realm, const Json& roleUUID, const std::function<void(Visitor&)>& visit) {
  if (Visitor* playing = realm.player(roleUUID)) return visit(*playing);
  for (const auto& [name, account] : realm.accounts.all().items()) {
    if (account.contains("role") && account["role"]["character"]["roleUUID"] == roleUUID)
      return visitAway(realm, name, visit);
  }
}
