// What players say to one another, at once or by letter.
#include <algorithm>
#include <ctime>

#include "../Realm.h"
#include "../Rules.h"
#include "Court.h"
#include "Letters.h"
#include "Names.h"
#include "Quests.h"
#include "game/constant/CapitalType.h"
#include "game/constant/GameFuncType.h"

namespace {

constexpr int PRIVATE = 1, TO_WORLD = 4, WORLD_COST = 5;
constexpr int PLAYER = 1, SYSTEM = 4, UNREAD = 1, READ = 2;
constexpr std::size_t MOST_LETTERS = 100, LONGEST_LINE = 200;
constexpr std::size_t MOST_AT_ONCE = 65000;  // bytes of a message
constexpr const char* LISTENS = "listens";

std::string nameOf(Visitor& player) { return player.role()["character"]["name"]; }

std::string now(const Realm& realm) {
  const std::time_t time =
      std::chrono::duration_cast<std::chrono::seconds>(realm.clock.now()).count();
  std::tm date{};
  localtime_r(&time, &date);
  char text[20];
  return {text, std::strftime(text, sizeof text, "%m-%d %H:%M", &date)};
}

std::string say(Visitor& player, const Json& asked) {
  const int scope = asked["scope"], country = player.number(ROLEBASE_COUNTRY);
  Visitor* to = nullptr;
  if (scope == PRIVATE) {
    to = player.realm.player(asked["destRoleUUID"]);
    if (!to) return "[对方不在线|They aren't here now]";
  }
  if (scope == TO_WORLD) {
    if (!hasOpened(player, GameFuncType::WORLD_CHAT))
      return "[此功能尚未开启|This isn't open to you yet]";
    const std::string lacking = player.pay({WORLD_COST, CapitalType::TYPE_GOLD_CHARGE});
    if (!lacking.empty()) return lacking;
  }
  const Json line = {{"content", cut(asked["content"], LONGEST_LINE)},
                     {"fromRoleName", nameOf(player)},
                     {"fromRoleUUID", player.id()},
                     {"scope", scope},
                     {"toRoleName", to ? nameOf(*to) : ""},
                     {"toRoleUUID", to ? to->id() : Json("0")},
                     {"extraInfo", {{"country", country}, {"title", titleOf(player)}}}};
  player.realm.announce("GC_CHAT_MSG", line, [&](Visitor& other) {
    if (scope == PRIVATE) return &other == &player || &other == to;
    return scope == TO_WORLD || other.number(ROLEBASE_COUNTRY) == country;
  });
  return {};
}

// A lord whom nobody plays is known, and never there.
std::string find(Visitor& player, const Json& asked) {
  constexpr const char *NOBODY = "0", *LORD = "1";
  const Json* role = player.realm.accounts.role("name", asked["playerName"]);
  const char* other = Names(player.realm).isLord(asked["playerName"]) ? LORD : NOBODY;
  player.say("GC_CHAT_PLAYER_INFO_RESULT",
             {{"findRoleUUID", role ? (*role)["character"]["roleUUID"] : Json(other)},
              {"findRoleName", role ? (*role)["character"]["name"] : asked["playerName"]}});
  return {};
}

Json& letters(Json& role) {
  Json& all = role["letters"];
  if (all.is_null()) all = Json::array();
  return all;
}

std::string tellLetters(Visitor& player, const Json&) {
  player.say("GC_MAIL_LIST", {{"mailInfos", letters(player.role())}});
  return {};
}

void deliver(Realm& realm, Json& role, Json letter) {
  Json& last = realm.state["lastLetter"];
  last = last.is_null() ? 1 : last.get<int>() + 1;
  letter.update({{"uuid", "l" + std::to_string(last.get<int>())},
                 {"mailStatus", UNREAD},
                 {"createTime", now(realm)}});
  Json& all = letters(role);
  all.insert(all.begin(), letter);
  while (all.size() > MOST_LETTERS || all.dump().size() > MOST_AT_ONCE) all.erase(all.size() - 1);
  if (Visitor* there = realm.player(role["character"]["roleUUID"])) {
    there->say("GC_HAS_NEW_MAIL");
    there->say("GC_MAIL_UPDATE", {{"mail", letter}});
  }
}

std::string write(Visitor& player, const Json& asked) {
  Json* to = player.realm.accounts.role("name", asked["recName"]);
  if (!to && !Names(player.realm).isLord(asked["recName"])) {
    player.say("GC_SEND_MAIL", {{"resultCode", 2}, {"resultMsg", "[查无此人|No such player]"}});
    return {};
  }
  player.say("GC_SEND_MAIL", {{"resultCode", 1}});
  if (!to) return {};  // a lord whom nobody plays reads it, and is silent
  deliver(player.realm, *to,
          {{"title", cut(asked["title"], 60)},
           {"sendName", nameOf(player)},
           {"content", cut(asked["content"], 400)},
           {"mailType", PLAYER}});
  return {};
}

std::string readLetter(Visitor& player, const Json& asked) {
  for (Json& letter : letters(player.role())) {
    if (letter["uuid"] != asked["uuid"]) continue;
    letter["mailStatus"] = READ;
    player.say("GC_MAIL_UPDATE", {{"mail", letter}});
  }
  return {};
}

std::string burn(Visitor& player, const Json& asked) {
  Json& all = letters(player.role());
  Json gone = Json::array();
  for (std::size_t i = all.size(); i-- > 0;) {
    const auto& wanted = asked["uuidlist"];
    if (std::find(wanted.begin(), wanted.end(), all[i]["uuid"]) == wanted.end()) continue;
    gone.push_back(all[i]["uuid"]);
    all.erase(i);
  }
  player.say("GC_DEL_MAIL_SUCCESS", {{"uuidlist", gone}});
  return {};
}

std::string tellNotices(Visitor& player, const Json&) {
  Json& kept = player.role()["notices"];
  if (kept.is_null()) kept = player.realm.script.table("notices");
  player.say("GC_PLAYER_PUSH_CONFIG", {{"configs", kept}});
  return {};
}

std::string keepNotices(Visitor& player, const Json& asked) {
  for (const Json& wanted : asked["configs"]) {
    for (Json& known : player.role()["notices"]) {
      if (known["pushTypeId"] == wanted["pushTypeId"]) known["isNotice"] = wanted["isNotice"];
    }
  }
  return {};
}

const Requests REQUESTS{{"CG_CHAT_MSG", say},
                        {"CG_REQUEST_CHAT_PLAYER_INFO", find},
                        {"CG_MAIL_LIST", tellLetters},
                        {"CG_SEND_MAIL", write},
                        {"CG_READ_MAIL", readLetter},
                        {"CG_DEL_ALL_MAIL", burn},
                        {"CG_REQUEST_PUSH_CONFIG", tellNotices},
                        {"CG_PLAYER_PUSH_CONFIG_UPDATE", keepNotices}};

// Who was never heard finds out where he can be: the chat shows itself only by its latest line.
void greet(Visitor& player, const std::string&, const Json&) {
  constexpr int TALK = 11, OWN_COUNTRY = 2;
  const Json& quests = player.role()["story"]["open"];
  const bool isAsked = std::any_of(quests.begin(), quests.end(),
                                   [](const Json& quest) { return quest["id"] == TALK; });
  if (!isAsked || std::exchange(player.told["greeting"], true) == true) return;
  player.say("GC_CHAT_MSG",
             {{"content", "[点击这里即可交谈！|Tap here and speak!]"},
              {"fromRoleName", "[系统|System]"},  // nobody to whom a tap could write
              {"scope", OWN_COUNTRY},
              {"extraInfo", {{"country", player.number(ROLEBASE_COUNTRY)}, {"title", ""}}}});
}

// Those that waited for a new role come with its first day.
void bringLetters(Visitor& player, const std::string&, const Json&) {
  bool waits = false;
  for (Json& letter : letters(player.role())) {
    if (!letter.contains("createTime")) letter["createTime"] = now(player.realm);
    waits = waits || letter["mailStatus"] == UNREAD;
  }
  if (waits) player.say("GC_HAS_NEW_MAIL");
}

// The game forgets all lines as it begins, and asks for the quests then.
void bringNews(Visitor& player, const std::string&, const Json&) {
  player.told[LISTENS] = true;
  const Json all = std::exchange(player.role()["news"], Json::array());
  for (const std::string news : all) player.tell(news);
}

void openWorldChat(Visitor& player, const std::string&, const Json&) {
  player.role()["functions"].push_back(GameFuncType::WORLD_CHAT);
}

const Deeds DEEDS{{"show all-functions", openWorldChat},
                  {"CG_REQUEST_QUEST_LIST", greet},
                  {"CG_REQUEST_QUEST_LIST", bringNews},
                  {"login", bringLetters}};

}  // namespace

std::string cut(std::string text, std::size_t longest) {
  if (text.size() <= longest) return text;
  while (longest > 0 && (text[longest] & 0xc0) == 0x80) --longest;  // between letters
  return text.substr(0, longest);
}

void inform(Visitor& player, const std::string& news) {
  constexpr std::size_t MOST = 10;
  if (player.isPlaying && player.told.contains(LISTENS)) return player.tell(news);
  Json& all = player.role()["news"];
  if (all.is_null()) all = Json::array();
  all.push_back(news);
  if (all.size() > MOST) all.erase(0);
}

void informOnce(Visitor& player, const std::string& news) {
  const Json& waiting = player.role()["news"];
  if (waiting.empty() || waiting.back() != news) inform(player, news);
}

void writeTo(Visitor& player, const std::string& title, const std::string& content) {
  deliver(player.realm, player.role(),
          {{"title", title},
           {"sendName", "[军师|Your advisor]"},
           {"content", content},
           {"mailType", SYSTEM}});
}
