// An enemy is lured out of his line and meets one of the player's heroes alone.
#include "CrossMap.h"
#include "Field.h"
#include "Goods.h"
#include "Heroes.h"
#include "Levels.h"
#include "game/constant/BattleType.h"
#include "game/constant/CapitalType.h"

namespace {

constexpr const char* DUEL = "duel";
constexpr auto WAIT = 60s;

// He learns a quarter of what his whole siege would bring.
Json bringsTo(Visitor& player, const Json& hero) {
  const std::string type = std::to_string(BattleType::BATTLE_TYPE_SINGLE);
  Json brings = player.realm.script.table("battles")["types"][type]["brings"];
  brings.update(amounts({{CapitalType::TYPE_CHARACTER_EXP, experienceAt(hero["level"]) / 4}}));
  return brings;
}

std::string challenge(Visitor& player, const Json& asked) {
  if (const std::string why = whyNotLead(player); !why.empty()) return why;
  Json* battle = shownBattle(player);
  const std::string hero = asked["heroUUID"], own = player.id();
  if (!(*battle)["commanders"][own]["heroes"].contains(hero))
    return "[该武将不在战场|He isn't in this battle]";
  Field field(player, *battle);
  if (const std::string why = field.whyNotLeave(hero); !why.empty()) return why;
  if (player.timers().left("lure") > 0) return "[敌军已有防备|The enemy is on his guard]";
  if (!field.canLure()) return "[敌阵中无人可诱|Nobody in their line can be lured]";
  const std::string lack = player.pay({DUEL_PRICE, CapitalType::TYPE_SILVER});
  if (!lack.empty()) return lack;
  player.timers().start("lure", WAIT);
  player.say("GC_SINGLE_BATTLE", {{"heroUUID", hero}});

  const Json& form = field.form();
  const Json enemy = field.lure();
  Json duel = {{"type", BattleType::BATTLE_TYPE_SINGLE},
               {"map", form["map"]},
               {"terrain", 0},
               {"isCross", form.value("isCross", false)},
               {"isUnseen", true},
               {"defends", field.side() == 1},
               {"enemies", {enemy}},
               {"brings", bringsTo(player, *player.hero("heroUUID", hero))},
               {"of",
                {{"line", (*battle)["id"]},
                 {"hero", hero},
                 {"enemy", enemy},
                 {"isCross", form.value("isCross", false)}}}};
  for (const char* same : {"countries", "lord", "isForCity"}) {
    if (form.contains(same)) duel[same] = form[same];
  }
  field.leave(hero);
  (*battle)["commanders"][own]["hasDueled"] = true;
  lead(player, duel, DUEL, {hero});
  return {};
}

// Heroes on duty ask by themselves, also during sieges that nobody commands.
template <WorldType world>
std::string lure(Visitor& player, const Json& asked) {
  const std::string why = challenge(player, asked);
  Json* hero = player.hero("heroUUID", asked["heroUUID"]);
  return hero && isOnDuty(*hero, world) ? "" : why;
}

// The victor goes back into his line while it stands. A hero who has nothing left to fight for
// there goes home.
void end(Visitor& player, bool isWon, const Json& of) {
  Json* hero = player.hero("heroUUID", of["hero"]);
  if (!hero) return;
  player.tell((*hero)["name"].get<std::string>() +
              (isWon ? "[单挑获胜。| has won his duel.]" : "[单挑落败。| has lost his duel.]"));
  const WorldType world = of["isCross"] == true ? WorldType::Cross : WorldType::Home;
  if (Json* line = runningBattle(player.realm, of["line"])) {
    Field field(player, *line);
    if (isWon && !field.isDecided()) return field.reinforce(player, *hero);
    if (!isWon) field.join(1 - field.side(), of["enemy"], of["enemy"]["lord"]);
  }
  const Map map = mapOf(player.realm, world);
  const int home = capitalOf(player, map);
  if (!isOwn(player, placeOf(*hero, world).value("cityID", home), map))
    sendAtOnce(player, (*hero)["heroID"], home, world);
}

const Requests REQUESTS{{"CG_SINGLE_BATTLE", lure<WorldType::Home>},
                        {"CG_CROSS_SINGLE_BATTLE", lure<WorldType::Cross>}};
const BattleEnds ENDS{{DUEL, end}};

}  // namespace
