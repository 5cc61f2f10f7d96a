// Eggs of silver and gold. Gold that is spent brings hammers for them.
#include "Activities.h"
#include "Markup.h"
#include "Prizes.h"
#include "game/constant/CapitalType.h"

namespace {

constexpr const char* EGGS = "eggs";
constexpr int FREE = 3, GOLD_FOR_HAMMER = 10;  // hammers from the start; what one more takes
const struct Egg {
  const char* name;
  int cost;
} SILVER{"silver", 1}, GOLDEN{"golden", 3};
constexpr int GOLDEN_TYPE = 2;
const std::string GOLD = std::to_string(GOLD_FOR_HAMMER);

int known(Visitor& player, const char* key) { return activityOf(player, EGGS).value(key, 0); }

int toDraw(Visitor& player) {
  return FREE + known(player, "gold") / GOLD_FOR_HAMMER - known(player, "drawn");
}

std::string textOf(const Json& prize) {
  return prize["name"].get<std::string>() + " ×" + amountText(prize["amount"]);
}

Json contents(const Realm& realm) {
  std::string text;
  for (const auto& [egg, title] :
       {std::pair(GOLDEN, "[金蛋|Golden egg]"), std::pair(SILVER, "[银蛋|Silver egg]")}) {
    text += std::string(text.empty() ? "" : "<br>") + "<font color='#ffe377'>" + title + "</font>";
    for (const Json& each : realm.script.table("eggs")[egg.name]) text += "<br>" + textOf(each);
  }
  return text;
}

void tellEggs(Visitor& player) {
  player.say("GC_EGG_INTENTION",
             {{"title", "[砸开金蛋，好礼不断|Smash an Egg, Win a Prize]"},
              {"hammerLeft", known(player, "hammers")},
              {"seniorCost", GOLDEN.cost},
              {"juniorCost", SILVER.cost},
              {"notice", "[赠送三把金锤，每消费" + GOLD +
                             "金币再得一把|3 hammers are free, and every " + GOLD +
                             " gold spent brings one more]"},
              {"detail", contents(player.realm)},
              {"prizeIcon", "5044"},
              {"statType", 2},
              {"statis", known(player, "gold")},
              {"hammerDraw", toDraw(player)},
              {"prizeType", PRIZE_GOODS}});
}

std::string drawHammers(Visitor& player, const Json&) {
  if (!isOn(player.realm, EGGS)) return OVER;
  const int count = toDraw(player);
  if (count <= 0) return "[没有可领取的金锤|No hammers to claim]";
  activityOf(player, EGGS)["drawn"] = known(player, "drawn") + count;
  activityOf(player, EGGS)["hammers"] = known(player, "hammers") + count;
  tellEggs(player);
  return {};
}

std::string smash(Visitor& player, const Json& asked) {
  if (!isOn(player.realm, EGGS)) return OVER;
  const Egg& egg = asked["eggType"] == GOLDEN_TYPE ? GOLDEN : SILVER;
  const int left = known(player, "hammers") - egg.cost;
  if (left < 0) return "[金锤不足|Not enough hammers]";
  const Json& inside = player.realm.script.table("eggs")[egg.name];
  const Json& found = inside[player.realm.draw(static_cast<int>(inside.size()))];
  activityOf(player, EGGS)["hammers"] = left;
  givePrize(player, found);
  player.say("GC_SMASH_EGG", {{"eggType", asked["eggType"]},
                              {"detail", "[获得：|You found: ]" + textOf(found)},
                              {"hammerLeft", left}});
  return {};
}

void countGold(Visitor& player, const std::string&, const Json& paid) {
  const int currency = paid["currency"];
  const bool isGold =
      currency == CapitalType::TYPE_GOLD_CHARGE || currency == CapitalType::TYPE_GOLD_GIFT;
  if (isGold && isOn(player.realm, EGGS))
    activityOf(player, EGGS)["gold"] = known(player, "gold") + paid["amount"].get<int>();
}

const Panels PANELS{{EGGS, tellEggs}};
const Requests REQUESTS{{"CG_DRAW_HAMMER", drawHammers}, {"CG_SMASH_EGG", smash}};
const Deeds DEEDS{{"spent", countGold}};

}  // namespace
