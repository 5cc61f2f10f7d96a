// The vendors' kits, as the game's stand-in for them asks over the web:
// /kit/ID/FUNCTION?with=[...]. kits.json says what each function answers:
//
//   "news"   [["OnLogin", "channel-lu"], ...]; a level may also be an object
//   "known"  what its kit says at once from now on, {"isLoggedIn": "1"}
//   "pays"   which argument is the number of an order that is paid now; "latest" where none is
//   "again"  the code under which the last sign-in is told once more
//
// A kit that is only a text is like the one of that name.
#include "Kits.h"

#include <algorithm>

#include "Recharge.h"

namespace {

Json& tableIn(Realm& realm, const char* name) {
  Json& table = realm.state[name];
  if (table.is_null()) table = Json::object();
  return table;
}

const Json* kitOf(const Realm& realm, const std::string& id) {
  const Json& kits = realm.script.table("kits");
  const auto found = kits.find(id);
  if (found == kits.end()) return nullptr;
  return found->is_string() ? kitOf(realm, *found) : &*found;
}

// However a kit takes them: one by one, in a list, or in a text with "|" behind each.
std::vector<std::string> argumentsOf(const Json& query) {
  Json given = Json::parse(query.value("with", std::string("[]")), nullptr, false);
  if (given.size() == 1 && given[0].is_array()) given = Json(given[0]);
  std::vector<std::string> all;
  for (const Json& one : given)
    all.push_back(one.is_string() ? one.get<std::string>() : one.dump());
  if (all.size() != 1 || !all[0].ends_with('|')) return all;
  const std::string joined = std::exchange(all, {})[0];
  for (std::size_t from = 0, to; (to = joined.find('|', from)) != joined.npos; from = to + 1)
    all.push_back(joined.substr(from, to - from));
  return all;
}

// Gold comes once, at the next login if the player has left meanwhile.
void collect(Visitor& player) {
  for (auto& [id, order] : tableIn(player.realm, "orders").items()) {
    if (order["account"] != player.account || order["state"] != "paid") continue;
    order["state"] = "given";
    receivePayment(player, order["gold"]);
  }
}

bool pay(Realm& realm, const std::string& id) {
  Json& orders = tableIn(realm, "orders");
  if (!orders.contains(id) || orders[id]["state"] != "open") return false;
  orders[id]["state"] = "paid";
  for (Visitor* player : std::vector(realm.players())) {
    if (player->isPlaying && orders[id]["account"] == player->account) collect(*player);
  }
  return true;
}

// For danal.html, where players without a kit pay.
std::string payOnPage(Realm& realm, const Json& query) {
  return pay(realm, query.value("order", std::string())) ? "ok" : "no such order";
}

std::string orderOf(const Realm& realm, const Json& place, const Json& query) {
  if (place == "latest") return "o" + realm.state.value("lastOrder", Json(0)).dump();
  const auto arguments = argumentsOf(query);
  const auto index = place.get<std::size_t>();
  return index < arguments.size() ? arguments[index] : "";
}

Json said(Realm& realm, const std::string& kit, const Json& function, const Json& query) {
  Json& tokens = tableIn(realm, "kitSignIns");
  Json news = function.value("news", Json::array());
  for (Json& one : news) {
    if (!one[1].is_string()) one[1] = one[1].dump();
    if (one[0] == "OnLogin") tokens[kit] = one[1];
    if (one[0] == "OnLogout") tokens.erase(kit);
  }
  if (function.contains("again") && tokens.contains(kit))
    news.push_back({function["again"], tokens[kit]});
  if (function.contains("pays")) pay(realm, orderOf(realm, function["pays"], query));
  Json answer{{"news", news}};
  if (function.contains("known")) answer["known"][kit] = function["known"];
  return answer;
}

std::string play(Realm& realm, const Json& query) {
  const std::string path = query.value("path", std::string());
  if (path == "known") return Json{{"known", realm.script.table("kits")["known"]}}.dump();
  if (const auto* function = KitFunctions::find(path))
    return (*function)(realm, argumentsOf(query)).dump();
  const std::size_t parts = std::min(path.find('/'), path.size());
  const std::string kit = path.substr(0, parts);
  const Json* functions = kitOf(realm, kit);
  if (!functions) return "";
  const std::string name = path.substr(std::min(parts + 1, path.size()));
  return said(realm, kit, functions->value(name, Json::object()), query).dump();
}

// Who has signed in at a channel that tells only the number of the sign-in.
std::string tellUser(Realm&, const Json& query) {
  const std::string id = query.value("sid", std::string());
  return id.empty() ? "fail:1" : "ok:" + id;
}

const Pages PAGES{{"/kit/", play}, {"/order-paid", payOnPage}, {"/center/userinfo", tellUser}};
const Deeds DEEDS{
    {"login", [](Visitor& player, const std::string&, const Json&) { collect(player); }}};

}  // namespace
