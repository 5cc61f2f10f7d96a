// What a file in rules/ brings: tables that register themselves, so that nobody keeps a list of the
// files. What two files bring under one name ends the server at its start.
//
//   const Requests REQUESTS{{"CG_FIRE_HERO", dismiss}, {"CG_SPEED_RECRUIT", fillAtOnce}};
//   const PaidActions PAID{{ConsumeType::RECRUIT_CD, {5, fillPaid}}};
//   const Deeds DEEDS{{"login", tellPlots}, {"stage won", unlockNext}};
//   const RoleEnds ENDS{{"upgrade", finishUpgrade}};
//
// Data comes in files of its own as well, see Script.h: what a new role holds (role-*.json), what
// the realm holds (realm-*.json), answers, shows, and any other table.
//
// What the rules of one matter do for those of others is declared beside them: rules/Heroes.h.
#pragma once

#include <functional>
#include <initializer_list>
#include <iostream>
#include <map>
#include <string>
#include <utility>

#include "Visitor.h"

template <typename Kind, typename Key, typename Entry>
class Rules {
 public:
  Rules(std::initializer_list<std::pair<Key, Entry>> entries) {
    for (const auto& [key, entry] : entries) {
      if (all().emplace(key, entry).second) continue;
      std::cerr << "two rules for " << key << std::endl;
      std::abort();
    }
  }
  static const Entry* find(const Key& key) {
    const auto found = all().find(key);
    return found == all().end() ? nullptr : &found->second;
  }
  static std::map<Key, Entry>& all() {
    static std::map<Key, Entry> all;
    return all;
  }
};

inline constexpr auto NOTHING_TO_CLAIM = "[没有可领取的奖励|Nothing to claim]";

// What a request changes. Returns why it is refused, or an empty text; then the script's answer
// follows.
using Rule = std::function<std::string(Visitor& player, const Json& asked)>;
struct Requests : Rules<Requests, std::string, Rule> {
  using Rules::Rules;
};

// What costs something that only the server knows, by its `ConsumeType`.
struct PaidAction {
  using Ask = std::function<Price(Visitor& player, const Json& parameters)>;
  using Act = std::function<std::string(Visitor& player, const Json& parameters)>;

  PaidAction(int gold, Act itsAct)
      : price([gold](Visitor&, const Json&) { return Price{gold}; }), act(std::move(itsAct)) {}
  PaidAction(Ask itsPrice, Act itsAct) : price(std::move(itsPrice)), act(std::move(itsAct)) {}

  Ask price;
  Act act;  // returns why the player can't have it: then nothing is taken, changed or said
};
struct PaidActions : Rules<PaidActions, int, PaidAction> {
  using Rules::Rules;
};

// What happens when a timer ends (Timers.h). For a player who is away it happens before he is told
// his role at the next login, and nothing that is said then is heard.
struct RoleEnds : Rules<RoleEnds, std::string, std::function<void(Visitor&, const Json& of)>> {
  using Rules::Rules;
};
struct RealmEnds : Rules<RealmEnds, std::string, std::function<void(Realm&, const Json& of)>> {
  using Rules::Rules;
};

// A page of the web side by its path, such as "/pay.html"; `query` holds what was sent with it.
struct Pages : Rules<Pages, std::string, std::function<std::string(Realm&, const Json& query)>> {
  using Rules::Rules;
};

// Hears what players do. Several may hear of the same, and "" hears all:
//
//   "CG_X"       a request that was answered, with its fields
//   "login"      he has been told his role; features tell theirs now
//   "new day"    for each day, also those on which he was away
//   "clock set back"  the machine's was ahead; what ends at a certain hour waits for it anew
//   "show NAME"  a script wants more than the messages that shows-*.json has under this name
//   "spent"      {"currency": 1, "amount": 50}
//
// and whatever rules report with `Visitor::report`, such as "stage won". What goes wrong in one of
// them costs the others nothing.
class Deeds {
 public:
  using Hear = std::function<void(Visitor& player, const std::string& deed, const Json& details)>;

  Deeds(std::initializer_list<std::pair<std::string, Hear>> entries);  // "" hears all
  static void tell(Visitor& player, const std::string& deed, const Json& details);
};
