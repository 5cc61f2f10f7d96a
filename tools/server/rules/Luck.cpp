#include "Luck.h"

#include "Markup.h"
#include "Prizes.h"

namespace {

// For scripts, what "Go" in the list of activities leads to.
Deeds::Hear tell(const char* activity) {
  return [activity](Visitor& player, const std::string&, const Json&) {
    (*Panels::find(activity))(player);
  };
}

const Deeds DEEDS{{"show 4200", tell("wheel")},
                  {"show 4301", tell("festival")},
                  {"show 4501", tell("well")},
                  {"show 5701", tell("boxes")},
                  {"show 8301", tell("tree")}};

}  // namespace

const Json& gameOf(const Realm& realm, const std::string& activity) {
  return realm.script.table("games").at(activity);
}

void winOneOf(Visitor& player, const std::string& prizes) {
  const Json& all = gameOf(player.realm, "prizes")[prizes];
  win(player, all[static_cast<std::size_t>(player.realm.draw(static_cast<int>(all.size())))]);
}

std::string nameOf(const Json& prize) {
  const int amount = prize["amount"];
  return prize["name"].get<std::string>() + (amount > 1 ? " ×" + amountText(amount) : "");
}

void win(Visitor& player, const Json& prize) {
  givePrize(player, prize);
  player.bubble("[恭喜获得|You won] " + nameOf(prize));
}
