// Somebody at the game port, from the handshake to the end of the link.
#pragma once

#include <chrono>
#include <functional>
#include <nlohmann/json.hpp>
#include <string>

using Json = nlohmann::json;
using namespace std::chrono_literals;

class Realm;

struct Price {
  int amount = 0;
  int currency = 1;  // the kind of a reward; 1 and 2 are gold
};

class Visitor {
 public:
  using Time = std::chrono::milliseconds;

  explicit Visitor(Realm& itsRealm) : realm(itsRealm) {}

  // What the link does. Whatever waits ends with it.
  std::function<void(int id, const std::string& body)> send;
  std::function<void(Time, std::function<void()>)> after;
  std::function<void(const std::string& bytes)> sendBytes;
  std::function<void()> drop;

  void say(const std::string& message, const Json& fields = Json::object());
  void refuse(const std::string& why);

  bool hasRole() const;
  Json& role();

  // A value by its property key, such as "410" for silver.
  int number(const std::string& key);
  void setNumbers(const Json& values);  // {"410": 90}
  void setHero(Json& hero, const Json& fields);
  Json* hero(const std::string& key, const Json& id);

  // Currencies, experience and levels by the kind of a reward; a list may also hold goods.
  void gain(int kind, int amount);
  void gain(const Json& bonuses);
  bool canPay(const Price& price);
  bool pay(const Price& price);  // false when there isn't enough

  // Tells the rules that want to know what the player has done, such as "stage won".
  void report(const std::string& deed, const Json& details = {});

  Realm& realm;
  std::string account;  // its name; empty before the login
  bool isChinese = true;
  bool hasShakenHands = false;
  Json told = Json::object();  // rewards that this link has heard of
  std::map<int, int> marches;  // the number of each hero's march, so that an old one stops

 private:
  void gainExperience(int amount);
};
