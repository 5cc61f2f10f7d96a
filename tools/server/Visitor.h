// Somebody at the game port, from the handshake to the end of the link.
#pragma once

#include <chrono>
#include <functional>
#include <map>
#include <nlohmann/json.hpp>
#include <string>
#include <vector>

#include "Timers.h"
#include "game/constant/RoleProperties.h"
#include "game/constant/WorldType.h"
#include "platform/text/Language.h"

using Json = nlohmann::json;
using namespace std::chrono_literals;
using namespace RoleProperties;

class Realm;

// JSON has the role's values under texts: {"410": 90} is {{ROLEBASE_SILVER, 90}}.
template <typename Value>
std::map<int, Value> byProperty(const Json& json) {
  std::map<int, Value> values;
  for (const auto& [key, value] : json.items()) values[std::stoi(key)] = value.get<Value>();
  return values;
}
int numberOf(const Json& role, int property);

struct Price {
  int amount = 0;
  int currency = 1;         // a `CapitalType`; 1 and 2 are gold
  Json extraInfo = Json();  // for the client's question, such as {"desc": "[...|...]"}
};

class Visitor {
 public:
  using Time = ServerClock::Time;

  explicit Visitor(Realm& itsRealm) : realm(itsRealm) {}

  // What the link does. Whatever waits ends with it; what must not is a timer.
  std::function<void(int id, const std::string& body)> send;
  std::function<void(Time, std::function<void()>)> after;
  std::function<void(const std::string& bytes)> sendBytes;
  std::function<void()> drop;

  void say(const std::string& message, const Json& fields = Json::object());
  void refuse(const std::string& why);
  void tell(const std::string& news);    // a line among his messages
  void bubble(const std::string& news);  // floats up before him: what he has just got

  bool hasRole() const;
  Json& role();
  const Json& id() { return role()["character"]["roleUUID"]; }  // of the role
  Timers timers();

  // Values of the role by their `RoleProperties`. The client is told of changes.
  int number(int property);
  int gold();  // given and bought
  std::string text(int property);
  void add(int property, int amount);
  void setNumbers(const std::map<int, int>& values);  // {{ROLEBASE_SILVER, 90}}
  void setTexts(const std::map<int, std::string>& values);

  // {"hp": 90, "extraAtk": 5}; the names are in Visitor.cpp. The client is told. In the world
  // between servers a hero has troops, a city and a state of his own: hero["cross"].
  void setHero(Json& hero, const Json& fields, WorldType world = WorldType::Home);
  void tellHero(const Json& hero);                     // what his record in a list doesn't say
  Json* hero(const std::string& key, const Json& id);  // by "heroID" or "heroUUID", or null

  // Currencies, experience and levels by the kind of a reward; a list may also hold goods.
  void gain(int kind, int amount);
  void gain(const Json& bonuses);
  std::string pay(const Price& price);  // returns what lacks, or an empty text: then it is taken
  std::string pay(const std::vector<Price>& prices);  // all of them or nothing
  std::string lacks(const Price& price);              // the same word, and nothing is taken

  // Tells the rules that want to know what the player has done, such as "stage won".
  void report(const std::string& deed, const Json& details = {});

  Realm& realm;
  std::string account;  // its name; empty before the login
  Language language = Language::of("zh_CN");
  bool hasShakenHands = false;
  bool isPlaying = false;      // he has been told his role
  Json told = Json::object();  // rewards that this link has heard of

 private:
  void tellChange(const char* message, int role, const Json& id, const Json& properties);
  void gainExperience(int amount);
};
