#include "Everybody.h"

void everybody(Realm& realm, const std::function<void(Visitor&)>& visit) {
  for (const auto& [name, account] : realm.accounts.all().items()) {
    if (!account.contains("role")) continue;
    const auto& players = realm.players();
    const auto playing = std::ranges::find_if(players, [&name](const Visitor* player) {
      return player->isPlaying && player->account == name;
    });
    if (playing != players.end()) {
      visit(**playing);
    } else {
      Visitor away(realm);
      away.account = name;
      away.send = [](int, const std::string&) {};
      visit(away);
    }
  }
}

void somebody(Realm& realm, const Json& roleUUID, const std::function<void(Visitor&)>& visit) {
  everybody(realm, [&](Visitor& player) {
    if (player.id() == roleUUID) visit(player);
  });
}
