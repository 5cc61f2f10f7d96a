// A running battle, as the role keeps it. It lives for one request or timer:
//
//   if (Json* battle = shownBattle(player)) Field(player, *battle).leave(hero);
#pragma once

#include "Battle.h"
#include "Fight.h"
#include "Fighters.h"

Json* shownBattle(Visitor& player);                     // his own that he watches, or null
Json* battleOf(Visitor& player, const Json& heroUUID);  // his hero's, or null
std::string whyNotLead(Visitor& player);                // what he sees, or an empty text

class Field {
 public:
  Field(Visitor& player, Json& battle);
  ~Field();
  Field(const Field&) = delete;
  Field& operator=(const Field&) = delete;

  static void begin(Visitor& player, const Json& form, const std::string& over, const Json& heroes);

  void show();                // from now on he watches this one
  void show(Visitor& guest);  // who has no hero here
  void choose(const Json& hero, Choice choice);
  void goOn();                      // the choice's time is over, or the round was seen
  void playAll();                   // without any pause
  void decide(int winner);          // with the next blow
  void parade(const Json& rounds);  // written ones, see Parade.h

  // Who comes now is told; `isPhantom` copies one of the player's.
  void join(int side, const Json& hero, const std::string& lord, bool isPhantom = false);
  Json comrade(int side, int number) const;  // somebody who marches for its country
  void reinforce(Json& hero);                // one of the player's, who comes later
  std::string leave(const Json& hero);       // not who stands in front; returns why not
  std::string whyNotLeave(const Json& hero) const;
  bool canLure() const { return fight_.sides[1 - side()].size() > 1; }
  Json lure();  // the first enemy who waits leaves; returns him with the men that he has left

  const Json& form() const { return form_; }
  int side() const { return form_.value("defends", false) ? 1 : 0; }  // the player's
  int countryOf(int side) const;
  bool isStanding(const Json& hero) const { return find(hero) != nullptr; }
  Json tips(const Troop& troop, int side) const;
  const Troop* find(const Json& hero) const;

 private:
  using Sides = std::array<std::vector<Troop>, 2>;

  void take(Json& hero);  // one of the player's
  Troop enlist(int side, const Json& hero, const std::string& lord, int role);
  void arm(Troop& troop, int side, const Json& hero, Json effects) const;
  Json recordOf(int side, std::size_t place) const;
  void advance(int side);
  bool isShown() const;
  std::vector<Visitor*> guests() const;
  void describe(Visitor& reader);
  bool isLed(const Troop& troop) const;  // by the player
  void say(const std::string& message, const Json& fields) const;
  void tellCounts() const;
  void tellChoice(Visitor::Time time) const;  // how long the first two may still choose
  void tellTips(const Troop& troop, int side) const;
  void tellLast(int side);  // who has just joined
  std::string nextID();     // for somebody who isn't the player's
  void ask();
  void play();
  void tell(const Json& actions, const Sides& before);
  void count(const Json& actions, const Sides& before);
  void comeAndGo();
  void finish();
  void tellEnd(Visitor& reader, const Json& battle, const Json& brings) const;
  void release(const std::string& hero, int left);
  void wait(Visitor::Time time);

  Visitor& player_;
  Json* battle_;  // null once it is over
  const Json form_;
  Fight fight_;
  Visitor* reader_ = nullptr;  // while he alone is told
};
