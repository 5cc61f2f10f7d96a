// Rare things that come with a deed, once in a life.
#include "../Realm.h"
#include "Goods.h"
#include "Items.h"
#include "Story.h"

namespace {

void find(Visitor& player, const std::string& deed, const Json& details) {
  for (const Json& form : player.realm.script.table("finds")) {
    Json& had = player.role()["finds"];
    if (!isMeant(form, deed, details) || std::ranges::count(had, form["id"]) > 0) continue;
    had.push_back(form["id"]);
    gainGoods(player, form["id"]);
    const std::string name = goodsOf(player.realm, form["id"])["name"];
    player.bubble("[获得珍品：|A rare find: ]" + name);
  }
}

const Deeds DEEDS{{"", find}};

}  // namespace
