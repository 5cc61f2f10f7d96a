// The calendar of activities. data/activities.json says on which days of its week each runs, what
// the list tells of it, and which tab it opens. Whoever writes the rules of one registers what its
// own window shows; "Go" in the list leads there:
//
//   void tellEggs(Visitor& player) { player.say("GC_EGG_INTENTION", {...}); }
//   const Panels PANELS{{"eggs", tellEggs}};
//
// Its requests begin with `if (!isOn(player.realm, "eggs")) return OVER;`. What the player has done
// in it lies in `activityOf(player, "eggs")`, which is empty again when it begins anew.
//
// A new day turns the calendar, `pass 86400` too: the first day is the realm's first one, the
// seventh has none. `show activities` lets all of them run until midnight, and opens all that leads
// to activities and gifts.
#pragma once

#include "../Realm.h"
#include "../Rules.h"

struct Panels : Rules<Panels, std::string, std::function<void(Visitor& player)>> {
  using Rules::Rules;
};

extern const std::string OVER;  // why a request of an activity that isn't on is refused

bool isOn(const Realm& realm, const std::string& activity);
int secondsLeft(const Realm& realm, const std::string& activity);  // 0 when it isn't on
int intentionOf(const Realm& realm, const std::string& activity);  // its `intentionId`
Json& activityOf(Visitor& player, const std::string& activity);

// The name of the activity that a request means by its `intentionType` and `intentionId`, or none.
std::string activityIn(const Realm& realm, const Json& asked);

// How many rewards wait, on the button that leads to the list.
void tellActivityBadge(Visitor& player);
