// A running battle, as the realm keeps it. It lives for one request or timer:
//
//   if (Json* battle = shownBattle(player)) Field(player, *battle).leave(hero);
//
// Its commanders are the players whose heroes fight there, each of them on his side and for
// himself. It goes on whoever of them is here, and ends for all of them at once.
#pragma once

#include "Battle.h"
#include "Fight.h"
#include "Fighters.h"

// Silver to lure an enemy out; gold for the first loan of troops, and the tally in its place.
inline constexpr int DUEL_PRICE = 200, LOAN_PRICE = 10, LOAN_TALLY = 5024;

Json* runningBattle(Realm& realm, const Json& id);  // or null
Json* shownBattle(Visitor& player);                 // that he watches, or null
// His hero's, or null. A hero may fight in both worlds at once.
Json* battleOf(Visitor& player, const Json& heroUUID, std::optional<WorldType> world = {});
Json* ledBattle(Visitor& player, const std::function<bool(const Json& battle)>& isMeant);
std::string whyNotLead(Visitor& player);  // what he sees, or an empty text

class Field {
 public:
  Field(Realm& realm, Json& battle);
  Field(Visitor& player, Json& battle);  // as he sees it
  ~Field();
  Field(const Field&) = delete;
  Field& operator=(const Field&) = delete;

  // One player's, with these heroes.
  static void begin(Visitor& player, const Json& form, const std::string& over, const Json& heroes);

  // One of many players. It is empty until all have come, and begins when it first asks them.
  static Json& open(Realm& realm, const Json& form, const std::string& over);
  void command(Visitor& player, int side, const Json& brings);         // to him, if he wins
  void take(Visitor& player, Json& hero);                              // a commander's
  void lineUp(int side, const Json& heroes, const std::string& lord);  // the computer's
  void ask();

  void show(Visitor& player);  // from now on he watches this one
  void choose(Visitor& player, const Json& hero, Choice choice);
  void goOn();                      // the choice's time is over, or the round was seen
  void playAll();                   // without any pause
  void decide(int winner);          // with the next blow
  void parade(const Json& rounds);  // written ones, see Parade.h

  // Who comes now is told; `isPhantom` copies a player's. Nobody comes once it is decided.
  void join(int side, const Json& hero, const std::string& lord, bool isPhantom = false);
  Json comrade(int side, int number) const;     // of its country's army, first who isn't there yet
  void reinforce(Visitor& player, Json& hero);  // one of a commander's, who comes later
  std::string leave(const Json& hero);          // not who stands in front; returns why not
  std::string whyNotLeave(const Json& hero) const;
  // The first enemy who waits and has no player leaves; returns him with the men that he has left.
  Json lure();
  bool canLure() const { return lured() != nullptr; }

  const Json& form() const { return form_; }
  int side() const { return side_; }  // of whoever sees it
  int countryOf(int side) const { return form_["countries"][side]; }
  bool isDecided() const { return fight_.isOver(); }
  bool isLed(const Json& hero) const { return !lordOf(hero).empty(); }  // also if he has fallen
  bool isFollowed() const;  // somebody is here who fights in it or looks on
  Json tips(const Troop& troop, int side) const;
  const Troop* find(const Json& hero) const;

 private:
  using Sides = std::array<std::vector<Troop>, 2>;

  void bringRival(int side);
  std::string nextID();  // for somebody who has no player
  Troop enlist(int side, const Json& hero, const std::string& lord, int role);
  void arm(Troop& troop, int side, const Json& hero) const;
  int menOf(const Troop& troop) const;  // of his hero, whom this ground may have changed
  const Troop* lured() const;
  int sideOf(Visitor& player) const;
  std::string lordOf(const std::string& hero) const;          // the player who leads him, or empty
  std::string creditFor(int side, const Troop& troop) const;  // who has done what he does, or empty
  bool isAsked(int side) const;  // the player of its first hero is here and watches
  Json recordOf(int side, std::size_t place) const;
  void advance(int side);
  std::vector<Visitor*> watchers() const;
  void describe(Visitor& reader);
  void say(const std::string& message, const Json& fields) const;
  bool tellWords() const;  // returns whether there is something to read
  void tellCounts() const;
  void tellChoice(Visitor::Time time) const;  // how long the first two may still choose
  void tellTips(const Troop& troop, int side) const;
  void tellLast(int side);  // who has just joined
  std::optional<Choice> advised(int side) const;
  void play();
  void tell(const Json& actions, const Sides& before);
  void count(const Json& actions, const Sides& before);
  void tellFallen(const std::string& role, const std::string& hero) const;
  void plunder(int side, const Sides& before);
  void comeAndGo();
  void finish();
  void conclude(Visitor& player, const Json& battle, const Json& commander);
  void tellEnd(Visitor& reader, const Json& battle, const Json& commander,
               const Json& brings) const;
  Json enemyOf(int side, const Json& commanders) const;  // the name of whom this side fights
  Json enemiesOf(int side, const Json& records) const;   // heroes' ids; players' with their "lord"
  void release(Visitor& player, const std::string& hero, int men) const;
  void wait(Visitor::Time time);

  Realm& realm_;
  Json* battle_;  // null once it is over
  const Json form_;
  Fight fight_;
  int side_;
  Visitor* reader_ = nullptr;  // while he alone is told
};
