// Contests between servers: who takes part, and which phase each contest is in. The file of its
// rules registers it:
//
//   const Contests CONTESTS{{"supreme",
//                            {.phases = {{"sign-up", 60s}, {"last-sixteen", 60s}, {"over"}},
//                             .begin = [](Realm& realm, const std::string& phase) { … },
//                             .tell = [](Visitor& player) { player.say("GC_X", { … }); }}}};
//
// Its phases follow each other, after the last one the first; one without a time lasts until the
// contest is moved. `begin` changes what the realm holds of it, in `contestOf(realm, "supreme")`:
// draws the pairs, plays a round. `end`, which may be left out, decides what can't outlast a phase,
// and counts for it as yet. `tell` says what the real server says unasked, at the login and
// whenever a phase begins; it comes after `begin`, and may be left out.
//
// Contests with `ways` share one place on the main screen, so they take turns: the next one begins
// with the end of the last phase, in which prizes are claimed, and meanwhile waits in its first
// one. Players see the way to the one whose turn it is, once a quest has opened it.
//
// `contest supreme last-sixteen` on the control port moves the contests on to that phase and opens
// the way there: all between begin, too, but only the last is told. `contest` lists them. `pass 60`
// lets time do it.
#pragma once

#include <vector>

#include "../Realm.h"
#include "../Rules.h"

struct ContestPhase {
  std::string name;  // one word, such as "last-sixteen"
  Timers::Time lasts{0};
};

struct Contest {
  std::vector<ContestPhase> phases;
  std::function<void(Realm& realm, const std::string& phase)> begin;
  std::function<void(Realm& realm, const std::string& phase)> end;
  std::function<void(Visitor& player)> tell;
  std::vector<int> ways = {};  // functions: the button that leads there, and its windows
};
struct Contests : Rules<Contests, std::string, Contest> {
  using Rules::Rules;
};

bool isItsTurn(const Realm& realm, const std::string& contest);
bool isBefore(const Realm& realm, const std::string& contest, const std::string& phase);
std::function<bool(Visitor&)> inTurn(const char* contest);  // for its button, see Turns.h
std::string phaseOf(Realm& realm, const std::string& contest);
// Of its phase, also before its turn has come; 0 when it has no time.
int secondsLeftOf(Realm& realm, const std::string& contest);
void nextPhase(Realm& realm, const std::string& contest);
void endPhaseIn(Realm& realm, const std::string& contest, Timers::Time time);  // whatever it had
Json& contestOf(Realm& realm, const std::string& contest);  // what else the realm holds of it

// Players of all other servers, by turns, so that the first eight come from eight servers:
//
//   {"roleUUID": "2000101", "name": "[…|…]", "level": 88, "face": 1, "country": 3,
//    "countryName": "[吴|Wu]", "server": 0, "serverName": "[赤壁|Red Cliffs]"}
Json rivalsOf(const Realm& realm);
Json entryOf(Visitor& player);  // his own, in the same form; "server" is -1

// For fight(): his "lord", "enemies" and "level". Against a player, those of other servers are no
// stronger than he can beat.
Json leadsOf(Realm& realm, const Json& rival);
Json leadsAgainst(Visitor& player, const Json& rival);

// {"name": "[赤壁|Red Cliffs]", "country": 3}, the country being the one that it sends to war.
const Json& serversOf(const Realm& realm);
inline constexpr const char* HOME_SERVER = "[洛阳|Luoyang]";  // the players' own, as at the login
std::string countryName(int country);
