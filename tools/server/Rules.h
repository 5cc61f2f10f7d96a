// What a file in rules/ brings: tables that register themselves, so that nobody keeps a list of the
// files. What two files bring under one name ends the server at its start.
//
//   const Requests REQUESTS{{"CG_FIRE_HERO", dismiss}, {"CG_SPEED_RECRUIT", fillAtOnce}};
//   const PaidActions PAID{{ConsumeType::RECRUIT_CD, {5, fillPaid}}};
//   const Deeds DEEDS{{"stage won", unlockNext}};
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

 private:
  static std::map<Key, Entry>& all() {
    static std::map<Key, Entry> all;
    return all;
  }
};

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

// Hears what players do: "CG_X" for each answered request, and what rules report with
// `Visitor::report`, such as "stage won". Several may hear of the same.
class Deeds {
 public:
  using Hear = std::function<void(Visitor& player, const std::string& deed, const Json& details)>;

  Deeds(std::initializer_list<std::pair<std::string, Hear>> entries);  // "" hears all
  static void tell(Visitor& player, const std::string& deed, const Json& details);
};
