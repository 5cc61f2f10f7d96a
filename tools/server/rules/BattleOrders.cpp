// What a player commands while his heroes fight.
#include "Effects.h"
#include "Field.h"
#include "Heroes.h"
#include "Items.h"
#include "Sieges.h"
#include "game/constant/BattleType.h"
#include "game/constant/CapitalType.h"
#include "game/constant/ConsumeType.h"

namespace {

constexpr auto HELP_WAIT = 60s, LOAN_WAIT = 30s;
constexpr int LOAN_EXPERIENCE = 20;
const std::string OVER = "[战斗已结束|The battle is over]";

std::string choose(Visitor& player, const Json& asked) {
  if (Json* battle = shownBattle(player))
    Field(player, *battle)
        .choose(player, asked["heroUUID"], {asked["actionType"], asked["attackId"]});
  return {};
}

// Heroes fight for a city also before anybody commands there.
template <WorldType world>
std::string watch(Visitor& player, const Json& asked) {
  if (Json* battle = battleOf(player, asked["heroUUID"], world)) {
    Field(player, *battle).show(player);
    return {};
  }
  Json* hero = player.hero("heroUUID", asked["heroUUID"]);
  const Json place = hero ? placeOf(*hero, world) : Json::object();
  const bool fights = (place.value("heroState", 0) & BattleType::SOLDIER_STATE_BATTLE) != 0;
  return fights ? watchSiege(player, place["cityID"], mapOf(player.realm, world)) : OVER;
}

std::string lookAway(Visitor& player, const Json&) {
  Json& battles = player.role()["battles"];
  battles["left"] = {{"id", std::exchange(battles["shown"], 0)},
                     {"at", player.realm.clock.now().count()}};
  return {};
}

// Whoever stands in front stays; the others go. Without another city they rest where the battle is.
template <WorldType world>
std::string march(Visitor& player, const Json& asked) {
  std::string refusal = asked["heros"].empty() ? "[请选择武将|Choose a hero]" : "";
  const int city = asked["cityId"];
  for (const Json& id : asked["heros"]) {
    Json* battle = battleOf(player, id, world);
    const std::string why = battle ? Field(player, *battle).leave(id) : OVER;
    if (!why.empty()) {
      refusal = why;
      continue;
    }
    Json& hero = *player.hero("heroUUID", id);
    const bool isThere = placeOf(hero, world).value("cityID", 0) == city;
    if (city > 0 && city <= cityCount(mapOf(player.realm, world)) && !isThere)
      sendAtOnce(player, hero["heroID"], city, world);
  }
  return refusal;
}

std::string tellTips(Visitor& player, const Json& asked) {
  Json* battle = shownBattle(player);
  if (!battle) return whyNotLead(player);
  const Field field(player, *battle);
  const Troop* troop = field.find(asked["heroUUID"]);
  if (!troop) return {};  // he fell while the player asked
  player.say(
      "GC_HEROBATTLE_DETAILTIPS",
      {{"heroUUID", troop->id}, {"tips", field.tips(*troop, asked["herolocation"] == 0 ? 0 : 1)}});
  return {};
}

std::string command(Visitor& player, const Json& asked) {
  player.setNumbers({{ROLEBASE_AUTO_BATTLE, asked["isAuto"]}});
  return {};
}

void tellHelp(Visitor& player) {
  player.say("GC_REIN_FORCE_CD", {{"success", 1}, {"cd", player.timers().left("help")}});
}

std::string askHelp(Visitor& player, const Json&) {
  tellHelp(player);
  return {};
}

std::string callHelp(Visitor& player, const Json&) {
  if (const std::string why = whyNotLead(player); !why.empty()) return why;
  Json* battle = shownBattle(player);
  if (player.timers().left("help") > 0) return "[援军尚未集结|Your friends aren't ready yet]";
  player.timers().start("help", HELP_WAIT);
  tellHelp(player);
  Field field(player, *battle);
  for (const int friendly : {0, 1})
    field.join(field.side(), field.comrade(field.side(), friendly), "[好友|A friend]");
  return {};
}

// What he commands of it; nothing when he looks on.
Json* commandOf(Visitor& player, Json* battle) {
  const std::string id = player.id();
  return battle && (*battle)["commanders"].contains(id) ? &(*battle)["commanders"][id] : nullptr;
}

Price loanPrice(Visitor& player, const Json&) {
  const Json* command = commandOf(player, shownBattle(player));
  return {LOAN_PRICE * (1 + (command ? command->value("phantoms", 0) : 0))};
}

bool isCross(const Json& battle) { return battle["form"].value("isCross", false); }

// Seconds until the next loan between servers; -1 where nobody lends.
int loanWait(Visitor& player) {
  const Json* battle = shownBattle(player);
  if (battle && !(*battle)["form"].value("lends", true)) return -1;
  return battle && isCross(*battle) ? player.timers().left("loan") : 0;
}

std::string tellCrossLoans(Visitor& player, const Json&) {
  player.say("GC_CROSS_PHANTOM_INFO",
             {{"leftTimeInSeconds", loanWait(player)}, {"leftPhantomCount", 3}});
  return {};
}

// A copy of the player's strongest hero joins his line.
std::string borrow(Visitor& player, const Json&) {
  if (const std::string why = whyNotLead(player); !why.empty()) return why;
  Json* battle = shownBattle(player);
  if (loanWait(player) != 0) return "[暂时无兵可借|Nobody lends you troops now]";
  const Json& heroes = player.role()["heroes"];
  if (heroes.empty()) return "[没有武将|You have no hero]";
  Json copy = *std::ranges::max_element(heroes, {},
                                        [](const Json& hero) { return hero["hpMax"].get<int>(); });
  copy.update({{"hp", copy["hpMax"]}, {"effects", effectsOn(player, copy)}});
  Json& command = *commandOf(player, battle);
  command["phantoms"] = command.value("phantoms", 0) + 1;
  Field field(player, *battle);
  field.join(field.side(), copy, player.role()["character"]["name"], true);
  player.say("GC_PHANTOM_BATTLE", {{"nextGold", loanPrice(player, {}).amount},
                                   {"extraInfo", {{"expBonus", LOAN_EXPERIENCE}}}});
  player.gain(CapitalType::TYPE_CHARACTER_EXP, LOAN_EXPERIENCE);
  if (isCross(*battle)) {
    player.timers().start("loan", LOAN_WAIT);
    tellCrossLoans(player, {});
  }
  return {};
}

std::string borrowFree(Visitor& player, const Json& asked) {
  const int free = player.number(ROLEBASE_FREE_PHANTOM_AMOUNT);
  if (free < 1 && countGoods(player, LOAN_TALLY) < 1) return "[没有免费借兵次数|No free loan left]";
  const std::string refusal = borrow(player, asked);
  if (!refusal.empty()) return refusal;
  if (free > 0) {
    player.add(ROLEBASE_FREE_PHANTOM_AMOUNT, -1);
  } else {
    payGoods(player, LOAN_TALLY);
  }
  return {};
}

const Requests REQUESTS{{"CG_CHOOSE_BATTLE", choose},
                        {"CG_CROSS_CHOOSE_BATTLE", choose},
                        {"CG_ENTER_BATTLEFIELD", watch<WorldType::Home>},
                        {"CG_CROSS_ENTER_BATTLEFIELD", watch<WorldType::Cross>},
                        {"CG_LEAVE_BATTLE", lookAway},
                        {"CG_CROSS_LEAVE_BATTLE", lookAway},
                        {"CG_AFFIRM_RETREAT_BATTLE", march<WorldType::Home>},
                        {"CG_CROSS_AFFIRM_RETREAT_BATTLE", march<WorldType::Cross>},
                        {"CG_AFFIRM_ASSAULT_BATTLE", march<WorldType::Home>},
                        {"CG_CROSS_AFFIRM_ASSAULT_BATTLE", march<WorldType::Cross>},
                        {"CG_HEROBATTLE_DETAILTIPS", tellTips},
                        {"CG_CROSS_HEROBATTLE_DETAILTIPS", tellTips},
                        {"CG_BATTLE_AUTO", command},
                        {"CG_REIN_FORCE_CD", askHelp},
                        {"CG_CALL_REINFORCE", callHelp},
                        {"CG_PHANTOM_BATTLE_NEW", borrowFree},
                        {"CG_CROSS_PHANTOM_BATTLE_NEW", borrowFree},
                        {"CG_CROSS_REQUEST_PHANTOM_INFO", tellCrossLoans}};
const PaidActions PAID{{ConsumeType::PHANTOM_GOLD, {loanPrice, borrow}}};

}  // namespace
