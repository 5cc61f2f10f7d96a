// The game behind all links: takes requests, answers them by rule or script, lets time pass, and
// keeps in mind what was asked. A console may spoil the answers.
#pragma once

#include <deque>
#include <functional>
#include <map>
#include <random>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "Accounts.h"
#include "Script.h"
#include "Visitor.h"
#include "protocol/Book.h"

class Realm {
 public:
  Realm(const std::string& pages, const std::string& script);

  void enter(Visitor& player) { players_.push_back(&player); }
  void leave(Visitor& player) { std::erase(players_, &player); }
  void welcome(Visitor& player);  // catches up with what ended while he was away
  void take(Visitor& player, int id, std::string_view body);
  void tell(Visitor& player, const std::string& message, const Json& fields);
  void tellAll(Visitor& player, const Json& messages, const Json& asked = Json::object());
  // Says one message to all who play, or to those of them who are meant.
  void announce(const std::string& message, const Json& fields,
                const std::function<bool(Visitor&)>& isMeant = nullptr);
  void spread(const std::string& news, const std::function<bool(Visitor&)>& isMeant = nullptr);

  const std::vector<Visitor*>& players() const { return players_; }
  // Who plays this role, or null; Accounts::role finds also who is away.
  Visitor* player(const Json& roleUUID) const;

  // What belongs to no role: the map, countries, contests. It begins as realm-*.json say, each
  // feature under a name of its own, and is kept as roles are.
  Json state;
  Timers timers() { return {state["timers"], clock}; }
  void reset();  // as on the first day; roles stay
  ServerClock clock;
  void live();  // lets happen what is due by now

  int draw(int below);  // from 0 on, by chance; the command "seed" makes it repeatable
  std::mt19937 chance{std::random_device{}()};

  // Players come back to it, so its countries fight on by themselves. Scripts want it quiet.
  bool isKept = false;
  Json kept() const;
  void restore(const Json& kept);

  // The fields of a request, in which nothing that a player has written is a mark of the server's.
  static Json asSaid(const std::string& request, const Json& asked);

  void note(Json entry);  // for the console's list of what was received

  // What the console spoils, by the request's name; "" for all.
  struct Spoils {
    std::set<std::string> silent;
    std::map<std::string, Json> answers;
    std::map<std::string, Visitor::Time> delays;
  } spoils;

  const Book book;
  const Script script;
  Accounts accounts;
  std::string web;  // the address of the web side
  std::deque<Json> received;

 private:
  void answer(Visitor& player, const std::string& request, const Json& asked);
  void obey(Visitor& player, const std::string& request, const Json& asked);
  bool isAnswered(const std::string& request, const Json& asked) const;
  void end(Timers timers, Visitor* whose);
  void keepWaits();

  std::vector<Visitor*> players_;
};
