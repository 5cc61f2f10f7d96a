// Summons tokens: officials call their country, and everybody his friends, to the battle of a city.
#include "Tokens.h"

#include "Contests.h"
#include "Field.h"
#include "World.h"
#include "game/constant/CapitalType.h"
#include "game/constant/ConsumeType.h"

namespace {

constexpr auto LASTS = 300s;
constexpr int BONUS = 100;  // grain for each hero sent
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

Json& openTokens(Realm& realm) { return tokens(realm)["open"]; }

struct Call {
  int kind;
  Json office, name, city, cityName;
  int country = 0;  // 0 for friends
};

void publish(Realm& realm, const Call& call, const std::function<bool(Visitor&)>& isMeant) {
  Json& last = tokens(realm)["last"];
  const int id = last.get<int>() + 1;
  last = id;
  const Json token = {{"tokenID", id},
                      {"publisherOfficialName", call.office},
                      {"publisherPlayerName", call.name},
                      {"tokenLeftTimeInSeconds", std::chrono::seconds(LASTS).count()},
                      {"bonus", BONUS},
                      {"cityID", call.city},
                      {"cityName", call.cityName}};
  openTokens(realm)[std::to_string(id)] = {{"kind", call.kind},
                                           {"country", call.country},
                                           {"token", token},
                                           {"answered", Json::object()}};
  realm.timers().start("token", LASTS, id);
  realm.announce(KINDS[call.kind].fresh, {{"token", token}, {"cross", KINDS[call.kind].cross}},
                 isMeant);
}

std::function<bool(Visitor&)> isOf(int country) {
  return [country](Visitor& player) { return player.number(ROLEBASE_COUNTRY) == country; };
}

Call callOf(Visitor& player, int kind, const Json& city) {
  const Json* battle = shownBattle(player);
  return {.kind = kind,
          .office = player.text(ROLEBASE_OFFICIUM_NAME),
          .name = player.role()["character"]["name"],
          .city = city,
          .cityName = battle ? (*battle)["form"]["title"] : Json("")};
}

void tellCount(Visitor& player, const char* message) {
  player.say(message, {{"tokens", player.number(ROLEBASE_OFFICIAL_TOKEN)}});
}

std::string callCountry(Visitor& player, const Json& city, int kind, const char* count) {
  if (player.number(ROLEBASE_OFFICIAL_TOKEN) < 1)
    return "[官员令已用完|You have no official token left]";
  player.add(ROLEBASE_OFFICIAL_TOKEN, -1);
  Call call = callOf(player, kind, city);
  call.country = player.number(ROLEBASE_COUNTRY);
  publish(player.realm, call, isOf(call.country));
  tellCount(player, count);
  return {};
}

// His friends get it; who plays alone gets it himself.
std::string callFriends(Visitor& player, const Json& parameters) {
  if (parameters.size() < 2) return OVER;
  const bool isAlone = std::ranges::count(player.realm.players(), true, &Visitor::isPlaying) == 1;
  publish(player.realm,
          callOf(player, parameters[0] == 0 ? PERSONAL : CROSS_PERSONAL, parameters[1]),
          [&](Visitor& other) { return isAlone || &other != &player; });
  return {};
}

// Whoever answers is there at once.
std::string answer(Visitor& player, const Json& token, const Json& heroes) {
  if (heroes.empty()) return "[请选择武将|Choose a hero]";
  Json& open = openTokens(player.realm);
  const std::string id = player.role()["character"]["roleUUID"];
  if (!open.contains(token.dump()) || open[token.dump()]["answered"].contains(id)) return OVER;
  open[token.dump()]["answered"][id] = true;
  const Json known = open[token.dump()];
  const Kind& kind = KINDS[known["kind"].get<int>()];
  player.say(kind.expired, {{"tokenID", token}, {"cross", kind.cross}});
  const WorldType world = kind.cross == 0 ? WorldType::Home : WorldType::Cross;
  for (const Json& hero : heroes) {
    if (sendAtOnce(player, hero, known["token"]["cityID"], world))
      player.gain(CapitalType::TYPE_FOOD, BONUS);
  }
  return {};
}

// Only the tribes' own king sends these, and only shows-*.json have any yet.
std::string answerKing(Visitor& player, const Json&) {
  player.say("GC_BARBARIAN_KING_TOKEN_LIST");
  return {};
}

void expire(Realm& realm, const Json& id) {
  Json& open = openTokens(realm);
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

void callCountryTo(Realm& realm, int country, int city, const std::string& cityName) {
  for (const Json& rival : rivalsOf(realm)) {
    if (rival["country"] != country) continue;
    return publish(
        realm, {CROSS_OFFICIAL, "[大将军|Grand General]", rival["name"], city, cityName, country},
        isOf(country));
  }
}

void tellCalls(Visitor& player) {
  const std::string id = player.role()["character"]["roleUUID"];
  Json list = Json::array();
  for (const Json& open : openTokens(player.realm)) {
    const bool isHis =
        open["kind"] == CROSS_OFFICIAL && open["country"] == player.number(ROLEBASE_COUNTRY);
    if (!isHis || open["answered"].contains(id)) continue;
    Json token = open["token"];
    token["tokenLeftTimeInSeconds"] = player.realm.timers().left("token", token["tokenID"]);
    list.push_back(token);
  }
  player.say("GC_CROSS_OFFICIAL_TOKEN_LIST", {{"tokens", list}});
}

void endCalls(Realm& realm) {
  const Json open = openTokens(realm);
  for (const auto& [id, token] : open.items()) {
    if (KINDS[token["kind"].get<int>()].cross == 0) continue;
    realm.timers().stop("token", token["token"]["tokenID"]);
    expire(realm, token["token"]["tokenID"]);
  }
}
