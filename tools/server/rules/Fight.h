// A battle by its numbers alone: the first troops of two lines meet, round by round, until a line
// is empty. The same seed and choices bring the same battle.
#pragma once

#include <array>
#include <chrono>
#include <map>
#include <nlohmann/json.hpp>
#include <string>
#include <vector>

using Json = nlohmann::json;

// What a hero does in a round: his skill, or one of three tactics of which each beats another.
struct Choice {
  int type = 0, id = 0;  // an `ACTION_TYPE_` and an `ACTION_SKILL_`; 0: none yet

  NLOHMANN_DEFINE_TYPE_INTRUSIVE(Choice, type, id)
};
using Choices = std::array<Choice, 2>;

inline constexpr Choice SKILL{1, 4};
Choice tacticAgainst(int tactic);

struct Troop {
  std::string id;  // its hero's
  int most = 0, left = 0, attack = 0, defence = 0;
  int skillAttack = 0, skillDefence = 0;
  int block = 0;        // percent of a plain blow that his men stop
  int kind = 1;         // foot, archers, riders, engines
  int effect = 1;       // what his skill does, as in heroes.json
  int skills = 0;       // how often he may still use it
  int landTactic = 0;   // the icon of the tactic that this ground favours
  int spirit = 100;     // percent of his strength, by the states that were put on him
  bool isFresh = true;  // until he has fought a round
  Choice plan;          // what he holds to when nobody commands him; none: he tries this and that
  std::map<std::string, int> percents;  // what else strengthens him here, as in Effects.h

  int percent(const std::string& value) const {
    const auto found = percents.find(value);
    return found == percents.end() ? 0 : found->second;
  }

  NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(Troop, id, most, left, attack, defence, skillAttack,
                                              skillDefence, block, kind, effect, skills, landTactic,
                                              spirit, isFresh, plan, percents)
};

// What burns or confuses on one side's ground, for some rounds.
struct Ground {
  int type = 0, count = 0;

  NLOHMANN_DEFINE_TYPE_INTRUSIVE(Ground, type, count)
};

struct Fight {
  using Time = std::chrono::milliseconds;

  unsigned seed = 1;
  std::array<std::vector<Troop>, 2> sides;  // attackers and defenders, who meet first in front
  std::array<Ground, 2> grounds;
  int spared = -1;  // a side whose last hero can't fall
  int first = -1;   // a side that strikes first when tactics don't decide it

  int below(int end);  // by chance
  Choice anyTactic() { return {2, 1 + below(3)}; }
  Choice decide(int side);  // for a hero whom nobody commands

  bool isOver() const { return sides[0].empty() || sides[1].empty(); }
  int winner() const { return sides[0].empty() ? 1 : 0; }
  bool hasBrokenGround(int side) const;  // by the enemy's engines: no ground favours him

  // Lets the first two meet. Returns the round's actions as the client hears of them; who fell is
  // gone.
  Json play(const Choices& choices);
  static Time lasts(const Json& actions);  // until the client has shown them

  NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(Fight, seed, sides, grounds, spared, first)
};
