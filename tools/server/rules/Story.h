// Which quests a role meets, and what they open. Each feature tells its part in a file of its own,
// data/quests-FEATURE.json:
//
//   {"tavern": {"after": 251, "opens": [27], "quests": [
//     {"id": 301, "title": "[中文|English]", "text": "[…|…]", "opens": [1102],
//      "guide": ["2", "1102"], "ends": "CG_RECURIT_HERO", "with": {"heroType": 1}, "times": 2,
//      "brings": {"3": 500, "5001": 2}}
//   ]}}
//
// A quest comes `after` another one or several, by default the one above it, from a `level` on, and
// once the role `owns` some goods. It opens functions and windows, and `sets` numbers of the role.
// It `ends` with a deed: a request that was answered, or what a rule reports (or one of several),
// `with` these details, of which [1, 30] is a range, so many `times`, also when it was done before
// the quest came. `guide` is a link for the client's JumpManager; the city "foreign" is the nearest
// one of another country. `brings` are rewards as in Goods.h, with less experience than a victory
// of that level earns. One of a `contest` comes and goes with its turn, or with phases of it: it
// comes `from` this one on, and lasts `until` that one begins.
//
// The city shows one that `leads` before all others, and one that `lasts` for many fights behind
// them. A fight that `calls` comes before all of these, so that nobody clicks through more than six
// windows in a row; who is beaten there does another quest first.
//
// `steps` lead through the game before, by hand: {"talk": [parameters]}, battle, jump, point, open
// or close. Those `inside` a window come again with the step that opens it. Without `ends` the last
// step ends the quest.
#pragma once

#include <map>
#include <set>
#include <vector>

#include "../Realm.h"

// Whether a quest of this form ends with it.
bool isMeant(const Json& form, const std::string& deed, const Json& details);

class Story {
 public:
  explicit Story(const Realm& realm);

  // What a role holds of it: {"open": [{"id": 1, "steps": 2}], "done": [], "counts": {"6": 2}}
  void mend(Json& role) const;                   // one from the days of other tables
  std::vector<int> due(const Json& role) const;  // quests that come now
  std::vector<int> opened(const Json& role) const;
  bool isDone(const Json& role, const Json& open) const;
  bool opensByHand(const Json& role, const Json& open) const;  // a step ahead opens a function
  bool isTimely(int id) const;  // no contest is needed, or its turn has come
  void count(Json& role, const std::string& deed, const Json& details) const;

  std::set<int> before(int id) const;  // what leads to this quest; 0: all but the contests
  const Json& quest(int id) const { return *quests_.at(id).form; }
  Json told(const Json& role, const Json& open) const;  // as the client hears of it

 private:
  struct Quest {
    const Json* form;
    std::vector<int> after;
  };

  Json stepsAhead(const Json& role, const Json& open) const;

  const Realm& realm_;
  const Json& chapters_;
  std::map<int, Quest> quests_;
};
