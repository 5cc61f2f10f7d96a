// From the login request into the game.
#include <algorithm>

#include "../Realm.h"
#include "Items.h"
#include "Names.h"
#include "Quests.h"
#include "Recharge.h"
#include "Roster.h"
#include "platform/data/Utf8.h"

namespace {

// Opens the game to a role that was made or chosen.
void enterGame(Visitor& player) {
  tellApart(player);
  player.realm.welcome(player);
  followTables(player);
  Json& role = player.role();
  player.say("GC_CHARACTER_DETAIL_INFO", {{"characterInfo", role["character"]}});
  player.setNumbers(byProperty<int>(role["numbers"]));
  player.setTexts(byProperty<std::string>(role["texts"]));
  Json active = Json::array(), waiting = Json::array();
  for (const Json& hero : role["heroes"])
    (hero["isWaiting"] == 1 ? waiting : active).push_back(hero);
  mendQuests(player);
  openFunctions(player);
  player.say("GC_OPEN_FUNC_LIST", {{"functions", role["functions"]}});
  player.say("GC_CONDITION_CHAR_FUNC_STATES", {{"funcs", role["states"]}});
  player.say("GC_HERO_LIST", {{"heros", active}});
  player.say("GC_WAITING_HERO_LIST", {{"heros", waiting}});
  for (const Json& hero : role["heroes"]) player.tellHero(hero);
  tellBags(player);
  player.report("login");
}

// A channel vouches for its players; here the name in the token is enough, such as "channel-lu".
std::string channelAccount(Accounts& accounts, const std::string& token) {
  if (!token.starts_with("channel-")) return accounts.findToken(token);
  std::string name = accounts.find("channel", token);
  if (name.empty()) {
    name = accounts.addQuick().first;
    accounts.at(name)["channel"] = token;
  }
  return name;
}

std::string login(Visitor& player, const Json& asked) {
  player.language = Language::of(asked["localeType"].get<std::string>());
  Accounts& accounts = player.realm.accounts;
  std::string name = asked["account"];
  const bool isRight = asked["cookieLogin"] == 1
                           ? !(name = channelAccount(accounts, asked["cookieValue"])).empty()
                           : accounts.isRight(name, asked["password"]);
  if (!isRight) {
    player.say("GC_LOGIN_FAILED", {{"errorMessage", "[账号或密码错误|Wrong account or password]"}});
    return {};
  }
  name = accounts.followed(name);
  const std::vector<Visitor*> others = player.realm.players();
  for (Visitor* other : others) {
    if (other == &player || other->account != name) continue;
    other->say("GC_ALERT_BOX",
               {{"alertType", 3},
                {"alertContent", "[您的账号已在别处登录|Your account logged in elsewhere]"}});
    other->isPlaying = false;
    other->account.clear();
    other->after(200ms, other->drop);
  }
  player.isPlaying = false;
  player.told = Json::object();
  player.account = name;
  player.say("GC_LOGIN_SUCCESS", {{"extraInfo", {{"userid", accounts.at(name)["id"].dump()}}}});
  player.say("GC_ROLE_LIST", {{"roles", player.hasRole() ? Json::array({player.role()["character"]})
                                                         : Json::array()}});
  return {};
}

// Letters that nobody sees would make two names look alike.
bool isVisible(char32_t letter) {
  struct Range {
    char32_t first, last;
  };
  constexpr Range UNSEEN[] = {
      {0x0, 0x1f},      {0x7f, 0xa0},     {0xad, 0xad},     {0x34f, 0x34f},     {0x61c, 0x61c},
      {0x115f, 0x1160}, {0x17b4, 0x17b5}, {0x180b, 0x180f}, {0x2000, 0x200f},   {0x2028, 0x202f},
      {0x205f, 0x206f}, {0x2800, 0x2800}, {0x3000, 0x3000}, {0x3164, 0x3164},   {0xfe00, 0xfe0f},
      {0xfeff, 0xfeff}, {0xffa0, 0xffa0}, {0xfff0, 0xfffd}, {0x1d173, 0x1d17a}, {0xe0000, 0xe0fff}};
  return std::ranges::none_of(
      UNSEEN, [&](const Range& range) { return letter >= range.first && letter <= range.last; });
}

bool isClean(const std::string& name) {
  if (name.find_first_of("<>[]|{\\\"") != name.npos) return false;
  for (std::size_t at = 0; at < name.size();) {
    if (!isVisible(nextCharacter(name, at))) return false;
  }
  return true;
}

std::string suggestName(Visitor& player, const Json& asked) {
  constexpr int MANY = 1000, MAN = 1;
  player.say(
      "GC_LOGIN_GET_NAME",
      {{"name", Names(player.realm).proposal(asked["sex"] != MAN, player.realm.draw(MANY))}});
  return {};
}

std::string whyNot(Visitor& player, const Json& asked, const Json* look) {
  const std::string name = asked["name"];
  const int country = asked["countryid"];
  if (player.account.empty()) return "[请先登录|Log in first]";
  if (player.hasRole()) return "[您已有角色|You have a role]";
  if (!look || country < 1 || country > 3) return "[请重新选择|Choose again]";
  if (name.empty()) return "[请输入名字|Enter a name]";
  if (name.size() > 30 || !isClean(name) || name.front() == ' ' || name.back() == ' ')
    return "[名字不合规范|Choose another name]";
  if (Names(player.realm).isTaken(name)) return "[名字已被使用|This name is taken]";
  return {};
}

// The hero whose picture stands for a country leads those who have chosen it, in the best gear.
void putFirst(Json& role, int country) {
  constexpr int CHOSEN[] = {0, 2, 1, 3};
  auto& heroes = role["heroes"].get_ref<Json::array_t&>();
  const auto chosen = std::ranges::find(heroes, Json(CHOSEN[country]),
                                        [](const Json& hero) { return hero["heroID"]; });
  std::rotate(heroes.begin(), chosen, chosen + 1);
  for (Json& hero : heroes) {  // the quest to refill troops points at the second
    if (&hero != &heroes[1]) hero.erase("hp");
  }
  for (Json& item : role["items"]) {
    if (item.contains("wearerId")) item["wearerId"] = std::to_string(5000 + CHOSEN[country]);
  }
}

std::string createRole(Visitor& player, const Json& asked) {
  const Json& templates =
      player.realm.script.table("answers")["CG_INITROLE_TEMPLATE"][0]["GC_INITROLE_TEMPLATE"];
  const Json* look = nullptr;
  for (const Json& one : templates["templates"]) {
    if (one["id"] == asked["id"]) look = &one;
  }
  const std::string refusal = whyNot(player, asked, look);
  player.say("GC_CREATE_ROLE_RESULT", {{"success", refusal.empty()}});
  if (!refusal.empty()) return refusal;

  Accounts& accounts = player.realm.accounts;
  Json& account = accounts.at(player.account);
  int id = 1000000 + account["id"].get<int>();
  // A role that went over to another account took its number along.
  while (accounts.role("roleUUID", std::to_string(id))) id += 100000;
  Json& role = account["role"] = player.realm.script.table("role");
  role["character"].update({{"roleUUID", std::to_string(id)},
                            {"name", asked["name"]},
                            {"icon", (*look)["hairImg"]},
                            {"hairImg", (*look)["hairImg"]},
                            {"country", asked["countryid"]}});
  player.setNumbers({{ROLEBASE_COUNTRY, asked["countryid"]},
                     {ROLEBASE_PHOTOID, (*look)["hairImg"]},
                     {ROLEBASE_SEX, (*look)["sex"]},
                     {ROLEBASE_ICON, (*look)["hairImg"]}});
  player.setTexts({{ROLEBASE_NAME, asked["name"]}});
  putFirst(role, asked["countryid"]);
  fillBags(player.realm, role);
  fillRoster(player.realm, role);
  if (asked["countryid"] == templates["recommendCountry"])
    player.add(ROLEBASE_GOLDOFGIFT, templates["reward"]);
  enterGame(player);
  return {};
}

std::string enterRole(Visitor& player, const Json& asked) {
  if (!player.hasRole() || player.id() != asked["roleUUID"]) return "[没有这个角色|No such role]";
  enterGame(player);
  return {};
}

std::string whyNotBound(Accounts& accounts, const Json& asked, const std::string& to) {
  const std::string from = asked["quickAccount"];
  const bool byToken = asked["password"] == "";
  if (!accounts.isRight(from, asked["quickPassword"]))
    return "[此设备的快速账号已失效|This device's quick account isn't valid any more]";
  if (from == to || !accounts.exists(to)) return "[没有这个账号|There is no such account]";
  if (!byToken && !accounts.isRight(to, asked["password"])) return "[密码错误|Wrong password]";
  if (accounts.at(to).contains("role"))
    return "[此账号已有主公，无法绑定|This account has a realm of its own already]";
  return {};
}

// The role of a quick account goes over to the player's own one.
std::string bind(Visitor& player, const Json& asked) {
  Accounts& accounts = player.realm.accounts;
  const std::string named = asked["account"];
  const std::string to = asked["password"] == "" ? accounts.findToken(named) : named;
  const std::string refusal = whyNotBound(accounts, asked, to);
  const std::string from = refusal.empty() ? accounts.followed(asked["quickAccount"]) : to;
  if (from != to) {
    for (const char* key : {"role", "device"}) {
      if (!accounts.at(from).contains(key)) continue;
      accounts.at(to)[key] = accounts.at(from)[key];
      accounts.at(from).erase(key);
    }
    handOverPayments(player.realm, from, to);
    accounts.at(from)["linkedTo"] = to;
    accounts.at(to).erase("linkedTo");
    for (Visitor* each : player.realm.players()) {  // who binds may have another link
      if (each->account == from) each->account = to;
    }
  }
  player.say("GC_QUICKER_BIND_RESULT", {{"success", refusal.empty()}, {"message", refusal}});
  return {};
}

const Requests REQUESTS{{"CG_PLAYER_LOGIN", login},         {"CG_PLAYER_LOGIN_V2", login},
                        {"CG_LOGIN_GET_NAME", suggestName}, {"CG_CREATE_ROLE", createRole},
                        {"CG_ROLE_ENTER", enterRole},       {"CG_QUICKER_BIND", bind}};

}  // namespace
