// Summons tokens: officials call their country, and everybody his friends, to the battle of a city.
// Whoever holds a city that the tribes attack is called there, too.
#include "Tokens.h"

#include "Contests.h"
#include "Court.h"
#include "Field.h"
#include "World.h"
#include "game/constant/BattleType.h"
#include "game/constant/CapitalType.h"
#include "game/constant/ConsumeType.h"
#include "game/constant/GameFuncType.h"

namespace {

constexpr auto LASTS = 300s;
constexpr int BONUS = 100;  // grain for each hero sent
const std::string OVER = "[征召已过期|This summons is over]";

// What a kind of token is called by.
struct Kind {
  const char *fresh, *expired;
  int cross;
};
constexpr Kind KINDS[] = {{"GC_NEW_OFFICIAL_TOKEN", "GC_OFFICIAL_TOKEN_EXPIRED", 0},
                          {"GC_NEW_CROSS_OFFICIAL_TOKEN", "GC_CROSS_OFFICIAL_TOKEN_EXPIRED", 1},
                          {"GC_NEW_PERSONAL_TOKEN", "GC_PERSONAL_TOKEN_EXPIRED", 0},
                          {"GC_NEW_PERSONAL_TOKEN", "GC_PERSONAL_TOKEN_EXPIRED", 1},
                          {nullptr, nullptr, 0}};  // always told as a whole list
enum { OFFICIAL, CROSS_OFFICIAL, PERSONAL, CROSS_PERSONAL, AGAINST_TRIBES };

Json& tokens(Realm& realm) { return realm.state["tokens"]; }

Json& openTokens(Realm& realm) { return tokens(realm)["open"]; }

// The quest's officials call before anybody has attacked, until the rebels have lost the city.
bool isFought(Realm& realm, int kind, int city) {
  const Map map = mapOf(realm, KINDS[kind].cross == 1 ? WorldType::Cross : WorldType::Home);
  if (city < 1 || city > cityCount(map)) return false;
  const Json& record = cityOf(realm, city, map);
  return record["fighting"] == 1 ||
         (kind == CROSS_OFFICIAL && record["country"] == BattleType::COUNTRY_HUANGJIN);
}

Json tokenOf(Realm& realm, const Json& call) {
  Json token = call["token"];
  token["tokenLeftTimeInSeconds"] = realm.timers().left("token", token["tokenID"]);
  return token;
}

// Those that he may still answer.
Json callsFor(Visitor& player, int kind) {
  const std::string id = player.id();
  Json list = Json::array();
  for (const Json& open : openTokens(player.realm)) {
    const bool isHis = open["kind"] == kind && open["country"] == player.number(ROLEBASE_COUNTRY);
    if (!isHis || open["answered"].contains(id)) continue;
    if (!isFought(player.realm, kind, open["token"]["cityID"])) continue;
    list.push_back(tokenOf(player.realm, open));
  }
  return list;
}

// Their button is there as long as they attack.
void tellTribes(Visitor& player) {
  const Json calls = callsFor(player, AGAINST_TRIBES);
  player.say("GC_BARBARIAN_KING_TOKEN_LIST", {{"tokens", calls}});
  player.say("GC_CONDITION_CHAR_FUNC_STATES",
             {{"funcs",
               {{{"funcId", GameFuncType::QUICK_TRIBE_TOKEN}, {"state", calls.empty() ? 0 : 1}}}}});
}

void tellAllOfTribes(Realm& realm) {
  for (Visitor* player : realm.players()) {
    if (player->isPlaying) tellTribes(*player);
  }
}

struct Call {
  int kind;
  Json office, name, city, cityName;
  int country = 0;
  Json answered = Json::object();  // by whom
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
                                           {"answered", call.answered}};
  realm.timers().start("token", LASTS, id);
  if (call.kind == AGAINST_TRIBES) return tellAllOfTribes(realm);
  realm.announce(KINDS[call.kind].fresh, {{"token", token}, {"cross", KINDS[call.kind].cross}},
                 isMeant);
}

std::function<bool(Visitor&)> isOf(int country) {
  return [country](Visitor& player) { return player.number(ROLEBASE_COUNTRY) == country; };
}

Call callOf(Visitor& player, int kind, const Json& city) {
  const Json* battle = shownBattle(player);
  const std::string title = titleOf(player);
  return {.kind = kind,
          .office = title.empty() ? player.text(ROLEBASE_OFFICIUM_NAME) : title,
          .name = player.role()["character"]["name"],
          .city = city,
          .cityName = battle ? (*battle)["form"]["title"] : Json("")};
}

void tellCount(Visitor& player, const char* message) {
  player.say(message, {{"tokens", player.number(ROLEBASE_OFFICIAL_TOKEN)}});
}

bool isAlone(Visitor& player) {  // of those who play for his country
  const auto isFriend = isOf(player.number(ROLEBASE_COUNTRY));
  return std::ranges::none_of(player.realm.players(), [&](Visitor* other) {
    return other != &player && other->isPlaying && isFriend(*other);
  });
}

// Its last round may still be shown: nobody comes in time.
bool isDecided(Visitor& player) {
  Json* battle = shownBattle(player);
  return battle && Field(player, *battle).isDecided();
}

// To who plays alone for his country two of its lords come. Returns whether he fights in a battle
// that they can join.
bool bringLords(Visitor& player) {
  if (!isAlone(player) || !whyNotLead(player).empty()) return false;
  Field field(player, *shownBattle(player));
  for (const int lord : {0, 1})
    field.join(field.side(), field.comrade(field.side(), lord), "[盟友|An ally]");
  return true;
}

std::string callCountry(Visitor& player, const Json& city, int kind, const char* count) {
  if (player.number(ROLEBASE_OFFICIAL_TOKEN) < 1)
    return "[官员令已用完|You have no official token left]";
  if (!isFought(player.realm, kind, city)) return "[此城并无战事|Nobody fights there]";
  if (isDecided(player)) return whyNotLead(player);
  player.add(ROLEBASE_OFFICIAL_TOKEN, -1);
  if (!bringLords(player)) {
    Call call = callOf(player, kind, city);
    call.country = player.number(ROLEBASE_COUNTRY);
    publish(player.realm, call, isOf(call.country));
  }
  tellCount(player, count);
  return {};
}

// The others of his country get it. Who plays alone for it gets it himself outside of his battle.
std::string callFriends(Visitor& player, const Json& parameters) {
  if (parameters.size() < 2) return OVER;
  const int kind = parameters[0] == 0 ? PERSONAL : CROSS_PERSONAL;
  if (!isFought(player.realm, kind, parameters[1])) return OVER;
  if (isDecided(player)) return whyNotLead(player);
  if (bringLords(player)) return {};
  Call call = callOf(player, kind, parameters[1]);
  call.country = player.number(ROLEBASE_COUNTRY);
  const bool isForHimself = isAlone(player);
  if (!isForHimself) call.answered[player.id().get<std::string>()] = true;
  publish(player.realm, call, [&, isFriend = isOf(call.country)](Visitor& other) {
    return isFriend(other) && (isForHimself || &other != &player);
  });
  return {};
}

void expire(Realm& realm, const Json& id) {
  Json& open = openTokens(realm);
  if (!open.contains(id.dump())) return;
  const Kind& kind = KINDS[open[id.dump()]["kind"].get<int>()];
  open.erase(id.dump());
  if (!kind.expired) return tellAllOfTribes(realm);
  realm.announce(kind.expired, {{"tokenID", id}, {"cross", kind.cross}});
}

void endThose(Realm& realm, const std::function<bool(const Json&)>& isOver) {
  const Json open = openTokens(realm);
  for (const auto& [id, call] : open.items()) {
    if (!isOver(call)) continue;
    const Json& token = call["token"]["tokenID"];
    realm.timers().stop("token", token);
    expire(realm, token);
  }
}

void tellWhoComes(Visitor& player, const std::string&, const Json&) {
  const Json country = callsFor(player, OFFICIAL), friends = callsFor(player, PERSONAL);
  if (!country.empty()) player.say("GC_OFFICIAL_TOKEN_LIST", {{"tokens", country}});
  if (!friends.empty()) player.say("GC_PERSONAL_TOKEN_LIST", {{"tokens", friends}, {"cross", 0}});
  if (!callsFor(player, AGAINST_TRIBES).empty()) tellTribes(player);
}

// Whoever answers is there at once.
std::string answer(Visitor& player, const Json& token, const Json& heroes) {
  if (heroes.empty()) return "[请选择武将|Choose a hero]";
  Json& open = openTokens(player.realm);
  const std::string id = player.id();
  if (!open.contains(token.dump()) || open[token.dump()]["answered"].contains(id)) return OVER;
  const Json known = open[token.dump()];
  if (known["country"] != player.number(ROLEBASE_COUNTRY)) return OVER;
  if (!isFought(player.realm, known["kind"], known["token"]["cityID"])) {
    expire(player.realm, token);
    return OVER;
  }
  const Kind& kind = KINDS[known["kind"].get<int>()];
  const WorldType world = kind.cross == 0 ? WorldType::Home : WorldType::Cross;
  bool hasSent = false;
  for (const Json& hero : std::set<Json>(heroes.begin(), heroes.end())) {
    if (!sendAtOnce(player, hero, known["token"]["cityID"], world)) continue;
    player.gain(CapitalType::TYPE_FOOD, BONUS);
    hasSent = true;
  }
  if (!hasSent) {
    if (kind.fresh)  // his game has put it away with his answer
      player.say(kind.fresh, {{"token", tokenOf(player.realm, known)}, {"cross", kind.cross}});
    return "[所选武将此刻无法出征|None of these heroes can go now]";
  }
  open[token.dump()]["answered"][id] = true;
  if (kind.expired) {
    player.say(kind.expired, {{"tokenID", token}, {"cross", kind.cross}});
  } else {
    tellTribes(player);
  }
  return {};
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
    {"CG_RECEIVE_BARBARIAN_KING_TOKEN", [](Visitor& player, const Json& asked) {
       return answer(player, asked["tokenID"], asked["heroIds"]);
     }}};
const PaidActions PAID{{ConsumeType::PERSONAL_TOKEN, {20, callFriends}}};
const RealmEnds ENDS{{"token", expire}};
const Deeds DEEDS{{"login", tellWhoComes}};

}  // namespace

void callAgainstTribes(Realm& realm, int city) {
  publish(realm,
          {.kind = AGAINST_TRIBES,
           .name = "",
           .city = city,
           .cityName = cityName(city),
           .country = cityOf(realm, city)["country"]},
          nullptr);
}

void callCountryTo(Realm& realm, int country, int city, const std::string& cityName) {
  for (const Json& rival : rivalsOf(realm)) {
    if (rival["country"] != country) continue;
    return publish(
        realm, {CROSS_OFFICIAL, "[大将军|Grand General]", rival["name"], city, cityName, country},
        isOf(country));
  }
}

void tellCalls(Visitor& player) {
  player.say("GC_CROSS_OFFICIAL_TOKEN_LIST", {{"tokens", callsFor(player, CROSS_OFFICIAL)}});
}

void endCalls(Realm& realm) {
  endThose(realm, [](const Json& call) { return KINDS[call["kind"].get<int>()].cross == 1; });
}

void endCallsTo(Realm& realm, int city, WorldType world) {
  const Json record = cityOf(realm, city, mapOf(realm, world));
  const auto isTheirs = [&](const Json& country) {  // the next siege, if it has begun
    return world == WorldType::Cross || country == record["country"] ||
           country == record.value("attacker", Json());
  };
  endThose(realm, [&](const Json& call) {
    const int kind = call["kind"];
    return KINDS[kind].cross == (world == WorldType::Cross) && call["token"]["cityID"] == city &&
           (kind == AGAINST_TRIBES || !isTheirs(call["country"]) || !isFought(realm, kind, city));
  });
}
