// Three reels, once a day: gold, free offerings, and how many times over.
#include "../Realm.h"
#include "../Rules.h"
#include "game/constant/CapitalType.h"

namespace {

constexpr const char* DRAWN = "dailyBonusDrawn";

// What lies on a reel, in the order of its symbols.
struct Reel {
  int firstIcon;
  int values[3];
};
constexpr Reel FACTOR{1000, {1, 2, 3}}, GOLD{1003, {5, 10, 20}}, OFFERINGS{1006, {1, 2, 3}};

std::string draw(Visitor& player, const Json&) {
  if (player.role().value(DRAWN, false)) return "[今日奖励已领取|You have had today's reward]";
  const auto drawn = [&](const Reel& reel) {
    const int place = player.realm.draw(3);
    return std::pair{reel.firstIcon + place, reel.values[place]};
  };
  const auto [factorIcon, factor] = drawn(FACTOR);
  const auto [goldIcon, gold] = drawn(GOLD);
  const auto [offeringIcon, offerings] = drawn(OFFERINGS);
  player.role()[DRAWN] = true;
  player.gain(CapitalType::TYPE_GOLD_GIFT, gold * factor);
  player.report("offerings won", {{"count", offerings * factor}});
  player.say(
      "GC_ASK_DAILY_BONUS",
      {{"dailyBonusList",
        {{{"bonusType", CapitalType::TYPE_GOLD_GIFT}, {"bonusValue", gold}, {"iconId", goldIcon}},
         {{"bonusType", 0}, {"bonusValue", offerings}, {"iconId", offeringIcon}}}},
       {"multiple", factor},
       {"multIconId", factorIcon}});
  return {};
}

const Requests REQUESTS{{"CG_ASK_DAILY_BONUS", draw}};
const Deeds DEEDS{{"new day", [](Visitor& player, const std::string&, const Json&) {
                     player.role()[DRAWN] = false;
                   }}};

}  // namespace
