// Summons tokens: officials call their country, and everybody his friends, to the battle of a city.
#include "../Realm.h"
#include "Field.h"
#include "game/constant/CapitalType.h"
#include "game/constant/ConsumeType.h"

namespace {

constexpr auto LASTS = 300s;
constexpr int BONUS = 100;  // grain for each hero sent
constexpr const char *OFFICIAL_TOKENS = "446", *COUNTRY = "405";
const std::string OVER = "[征召已过期|These summons are over]";

// What a kind of token is called by.
struct Kind {
  const char *fresh, *expired;
  int cross;
};
constexpr Kind KINDS[] = {{"GC_NEW_OFFICIAL_TOKEN", "GC_OFFICIAL_TOKEN_EXPIRED", 0},
                          {"GC_NEW_CROSS_OFFICIAL_TOKEN", "GC_CROSS_OFFICIAL_TOKEN_EXPIRED", 1},
                          {"GC_NEW_PERSONAL_TOKEN", "GC_PERSONAL_TOKEN_EXPIRED", 0},
                          {"GC_NEW_PERSONAL_TOKEN", "GC_PERSONAL_TOKEN_EXPIRED", 1}};
enum { OFFICIAL, CROSS_OFFICIAL, PERSONAL, CROSS_PERSONAL };

Json& tokens(Realm& realm) { return realm.state["tokens"]; }

void publish(Visitor& player, int kind, const Json& city,
             const std::function<bool(Visitor&)>& isMeant) {
  Json& all = tokens(player.realm);
  const int id = all["last"].get<int>() + 1;
  all["last"] = id;
  all["open"][std::to_string(id)] = {{"kind", kind}, {"city", city}, {"answered", Json::object()}};
  player.realm.timers().start("token", LASTS, id);
  Json* battle = shownBattle(player);
  const Json token = {{"tokenID", id},
                      {"publisherOfficialName", player.role()["texts"]["508"]},
                      {"publisherPlayerName", player.role()["character"]["name"]},
                      {"tokenLeftTimeInSeconds", std::chrono::seconds(LASTS).count()},
                      {"bonus", BONUS},
                      {"cityID", city},
                      {"cityName", battle ? (*battle)["form"]["title"] : Json("")}};
  player.realm.announce(KINDS[kind].fresh, {{"token", token}, {"cross", KINDS[kind].cross}},
                        isMeant);
}

void tellCount(Visitor& player, const char* message) {
  player.say(message, {{"tokens", player.number(OFFICIAL_TOKENS)}});
}

std::string callCountry(Visitor& player, const Json& city, int kind, const char* count) {
  const int left = player.number(OFFICIAL_TOKENS);
  if (left < 1) return "[官员令已用完|You have no official token left]";
  player.setNumbers({{OFFICIAL_TOKENS, left - 1}});
  const int country = player.number(COUNTRY);
  publish(player, kind, city,
          [country](Visitor& other) { return other.number(COUNTRY) == country; });
  tellCount(player, count);
  return {};
}

// His friends get it; who plays alone gets it himself.
std::string callFriends(Visitor& player, const Json& parameters) {
  if (parameters.size() < 2) return OVER;
  const bool isAlone = std::ranges::count(player.realm.players(), true, &Visitor::isPlaying) == 1;
  publish(player, parameters[0] == 0 ? PERSONAL : CROSS_PERSONAL, parameters[1],
          [&](Visitor& other) { return isAlone || &other != &player; });
  return {};
}

std::string answer(Visitor& player, const Json& token, const Json& heroes) {
  if (heroes.empty()) return "[请选择武将|Choose a hero]";
  Json& open = tokens(player.realm)["open"];
  const std::string id = player.role()["character"]["roleUUID"];
  if (!open.contains(token.dump()) || open[token.dump()]["answered"].contains(id)) return OVER;
  open[token.dump()]["answered"][id] = true;
  const Json known = open[token.dump()];
  const Kind& kind = KINDS[known["kind"].get<int>()];
  player.say(kind.expired, {{"tokenID", token}, {"cross", kind.cross}});
  const char* way = kind.cross == 0 ? "CG_REQUEST_MOVE" : "CG_CROSS_REQUEST_MOVE";
  for (const Json& hero : heroes) {
    const Rule* march = Requests::find(way);
    const Json asked = {
        {"heroID", hero}, {"targetCityID", known["city"]}, {"passByCities", Json::array()}};
    if (march && (*march)(player, asked).empty()) player.gain(CapitalType::TYPE_FOOD, BONUS);
  }
  return {};
}

// Only the tribes' own king sends these, and only shows-*.json have any yet.
std::string answerKing(Visitor& player, const Json&) {
  player.say("GC_BARBARIAN_KING_TOKEN_LIST");
  return {};
}

void expire(Realm& realm, const Json& id) {
  Json& open = tokens(realm)["open"];
  if (!open.contains(id.dump())) return;
  const Kind& kind = KINDS[open[id.dump()]["kind"].get<int>()];
  open.erase(id.dump());
  realm.announce(kind.expired, {{"tokenID", id}, {"cross", kind.cross}});
}

const Requests REQUESTS{
    {"CG_REQUEST_OFFICIAL_TOKEN",
     [](Visitor& player, const Json&) {
       tellCount(player, "GC_OFFICIAL_TOKEN");
       return std::string();
     }},
    {"CG_REQUEST_CROSS_OFFICIAL_TOKEN",
     [](Visitor& player, const Json&) {
       tellCount(player, "GC_CROSS_OFFICIAL_TOKEN");
       return std::string();
     }},
    {"CG_PUBLISH_OFFICIAL_TOKEN",
     [](Visitor& player, const Json& asked) {
       return callCountry(player, asked["cityID"], OFFICIAL, "GC_OFFICIAL_TOKEN");
     }},
    {"CG_PUBLISH_CROSS_OFFICIAL_TOKEN",
     [](Visitor& player, const Json& asked) {
       return callCountry(player, asked["cityID"], CROSS_OFFICIAL, "GC_CROSS_OFFICIAL_TOKEN");
     }},
    {"CG_RECEIVE_OFFICIAL_TOKEN",
     [](Visitor& player, const Json& asked) {
       return answer(player, asked["tokenID"], asked["heros"]);
     }},
    {"CG_RECEIVE_CROSS_OFFICIAL_TOKEN",
     [](Visitor& player, const Json& asked) {
       return answer(player, asked["tokenID"], asked["heros"]);
     }},
    {"CG_RECEIVE_PERSONAL_TOKEN",
     [](Visitor& player, const Json& asked) {
       return answer(player, asked["tokenID"], asked["heroIDs"]);
     }},
    {"CG_RECEIVE_BARBARIAN_KING_TOKEN", answerKing}};
const PaidActions PAID{{ConsumeType::PERSONAL_TOKEN, {20, callFriends}}};
const RealmEnds ENDS{{"token", expire}};

}  // namespace
