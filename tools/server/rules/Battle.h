// Battles, which any rule may start:
//
//   fight(player, {{"type", 0}, {"enemies", {46, 44}}, {"level", 3}, {"of", raid}}, "raid");
//   const BattleEnds ENDS{{"raid", [](Visitor& player, bool isWon, const Json& raid) { … }}};
//
// The player is shown the line-up of the type and sends his heroes, or leaves. Then the battle goes
// on by itself, also while he looks elsewhere or is away, until its end calls the rule by that
// name.
//
// What isn't said is as data/battles.json has it for the type:
//
//   "enemies"    ids of heroes.json, the first one in front; the last one leads them, or a "lord".
//                "level" is theirs, by default the player's, and "strength" what percent of their
//                troops and force they have. Those of another player are as `heroesOf` has them.
//   "worth"      in place of "strength": what percent of five ordinary heroes the enemies are
//                together, however few they are, and however great
//   "rival"      a player of this realm, who leads the enemies himself: whoever of the two comes
//                second finds the battle of the first
//   "friends"    who fights beside the player's heroes, led by "ally"
//   "country"    for which the enemies fight, or "countries": the attackers' and the defenders'
//   "title", "text", "map" (1 to 6), "terrain" (1 to 5, as in `BattleType`)
//   "city"       whose stratagems count, and whose tribes come
//   "cityInfo"   {"cityID": 19} when a city is at stake
//   "grain", "gold", "price": {"amount": 5, "currency": 9}, taken when the battle begins
//   "brings"     rewards for a victory, as in Goods.h; by default also the experience of his level
//   "ifWon", "ifLost"  words for the end; or "ends": if the attackers win, and if they don't
//   "says"       a dialogue for the first choice of a tactic; then "battle words" is reported
//   "extraInfo"  of the line-up, such as {"towerFloor": "3"}; "endInfo" of the end. With
//                {"showArray": 1} it is only looked at.
//   "of"         what it is about, for the rule that hears of the end
//   "watched"    a match of others: its red side's "enemies" and "level"
//   "starts"     without a line-up, with all heroes who can
//   "isUnseen"   it begins while the player watches something else
//   "isExercise" with full copies of the heroes, who stay what they are
//   "isOpen"     others come and go
//   "isCross"    in the world between servers
//   "isForCity"  whoever falls there counts for heroes on duty
//   "lends"      false: nobody lends troops here
//   "spoils"     silver for each enemy who falls
//   "isSure"     the player wins whatever he does
//   "seed"       the same one, with the same choices, brings the same battle
#pragma once

#include <optional>

#include "../Rules.h"

struct BattleEnds
    : Rules<BattleEnds, std::string, std::function<void(Visitor&, bool isWon, const Json& of)>> {
  using Rules::Rules;
};

// Of a battle of many players, such as a siege, once each of them knows how it ended for him.
struct SharedEnds
    : Rules<SharedEnds, std::string, std::function<void(Realm&, int winner, const Json& battle)>> {
  using Rules::Rules;
};

// Returns why he can't, or an empty text. One that he still fights, over the same and "of" the
// same, is shown to him again: it runs once and pays once.
std::string fight(Visitor& player, const Json& battle, const std::string& over = "");
bool comeBackTo(Visitor& player, const std::string& over, const Json& of);  // false: it doesn't run

// Whom a player of this realm sends, each as he is and with all his troops; none if nobody has this
// id.
Json heroesOf(Realm& realm, const Json& roleUUID);

// What somebody fights against another player, that one may be fighting, too. The first result
// counts for both.
void shareResult(Realm& realm, const Json& rival, const std::string& over, const Json& of,
                 bool isWon);

// Begins at once with these heroes, wherever they are. Without any he only looks on.
void lead(Visitor& player, const Json& battle, const std::string& over, const Json& heroes);

// A contest's battle begins by itself: its player asks when his countdown has ended. Begins the one
// that he is offered, or tells it again while it has time left; nothing when there is none. `now`
// is that battle as it stands by then, where others may have changed it.
std::optional<std::string> enterOffered(Visitor& player, int type,
                                        const std::function<Json()>& now = {});
