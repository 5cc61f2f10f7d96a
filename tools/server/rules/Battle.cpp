// Battles from their offer to their field, and the commands that start them.
#include "Battle.h"

#include "../Console.h"
#include "Effects.h"
#include "Everybody.h"
#include "Field.h"
#include "Goods.h"
#include "Heroes.h"
#include "Levels.h"
#include "game/constant/BattleType.h"
#include "game/constant/CapitalType.h"

using namespace BattleType;

namespace {

const std::string NO_HERO = "[没有可出战的武将|None of your heroes can fight]";

Json complete(Visitor& player, const Json& battle) {
  Json form = player.realm.script.table("battles")["types"].at(battle["type"].dump());
  const int own = player.number(ROLEBASE_LEVEL);
  if (!form.contains("level")) form["level"] = own;
  form["brings"].update(amounts({{CapitalType::TYPE_CHARACTER_EXP, experienceAt(own)}}));
  form.update(battle);
  if (form.contains("worth")) form["strength"] = strengthFor(player.realm, form);
  return form;
}

Json& offer(Visitor& player) { return player.role()["battles"]["offer"]; }

Json opponents(const Realm& realm, const Json& form) {
  Json list = Json::array();
  for (const Json& id : form["enemies"]) {
    const Json hero = opponentOf(realm, id, form);
    const int land = landTacticOf(hero, form["terrain"]);
    list.push_back({{"name", hero["name"]},
                    {"level", hero["level"]},
                    {"currentHp", hero["hp"]},
                    {"hpMax", hero["hpMax"]},
                    {"headIconID", hero["headIconID"]},
                    {"soldierType", hero["soldierType"]},
                    {"skillName", hero["skillName"]},
                    {"tacticInfos", land == 0 ? Json::array() : Json::array({{{"icon", land}}})},
                    {"quality", hero["quality"]}});
  }
  return list;
}

// All who can fight, in the order in which the player has put them.
Json ableHeroes(Visitor& player, const Json& form) {
  std::vector<const Json*> able;
  for (const Json& hero : player.role()["heroes"]) {
    if (hero.value("isWaiting", 0) == 0 && canFight(hero, form)) able.push_back(&hero);
  }
  std::ranges::stable_sort(able, {}, [](const Json* hero) { return (*hero)["order"].get<int>(); });
  Json ids = Json::array();
  for (const Json* hero : able) {
    if (ids.size() < 5) ids.push_back((*hero)["heroUUID"]);
  }
  return ids;
}

// Those in the order in which he has put them for a contest, and behind them who has come since.
Json lineUpOf(Visitor& player, const Json& form) {
  Json heroes = ableHeroes(player, form);
  const Json& order = player.role()["battles"]["formation"];
  std::ranges::stable_sort(heroes.get_ref<Json::array_t&>(), {}, [&](const Json& id) {
    return std::ranges::find(order, id) - order.begin();
  });
  return heroes;
}

// Who watches a match is shown both sides.
void tellWatched(Visitor& player, Json form) {
  form.update(Json(form["watched"]));
  player.say("GC_CROSS_SUPREME_FORMATION",
             {{"id", form["match"]}, {"battleRoles", opponents(player.realm, form)}});
}

void tellFormation(Visitor& player, const Json& form) {
  if (form.contains("watched")) return tellWatched(player, form);
  const Json heroes = lineUpOf(player, form);
  if (form["type"] == BATTLE_TYPE_CROSSARENA)
    player.say("GC_CROSS_ARENA_FORMATION", {{"formation", heroes}});
  if (form["type"] == BATTLE_TYPE_SUPREME)
    player.say("GC_CROSS_SUPREME_FORMATION",
               {{"id", form.value("match", 1)}, {"myself", 1}, {"formation", heroes}});
}

void tellOffer(Visitor& player) {
  const Json& form = offer(player);
  tellFormation(player, form);
  Json extra = form.value("extraInfo", Json::object());
  if (form.contains("waits")) extra["leftTime"] = player.timers().left("contest");
  if (form.contains("price"))
    extra.update(
        {{"costAmount", form["price"]["amount"]}, {"costCurrency", form["price"]["currency"]}});
  player.say("GC_BATTLE_INFO", {{"battleRoles", opponents(player.realm, form)},
                                {"id", form["id"]},
                                {"mapID", form["map"]},
                                {"battleType", form["type"]},
                                {"raidName", form["title"]},
                                {"terrain", form["terrain"]},
                                {"grainCost", form.value("grain", 0)},
                                {"goldCost", form.value("gold", 0)},
                                {"description", form.value("text", "")},
                                {"extraInfo", extra.empty() ? Json() : extra}});
}

std::string payFor(Visitor& player, const Json& form) {
  const Json more = form.value("price", Json::object());
  const Price prices[] = {{form.value("gold", 0), CapitalType::TYPE_GOLD_GIFT},
                          {form.value("grain", 0), CapitalType::TYPE_FOOD},
                          {more.value("amount", 0), more.value("currency", 0)}};
  for (const Price& price : prices) {
    const std::string lack = player.pay(price);
    if (lack.empty()) continue;
    for (const Price* paid = prices; paid != &price; ++paid)
      player.gain(paid->currency, paid->amount);
    return lack;
  }
  return {};
}

std::string begin(Visitor& player, const Json& heroes) {
  const Json form = offer(player);
  if (heroes.empty()) return NO_HERO;
  for (const Json& id : heroes) {
    const Json* hero = player.hero("heroUUID", id);
    if (!hero || !canFight(*hero, form))
      return "[有武将无法出战，请重新布阵|One of these heroes can't fight: choose again]";
  }
  const std::string lack = payFor(player, form);
  if (!lack.empty()) return lack;
  int order = 0;
  for (const Json& id : heroes) (*player.hero("heroUUID", id))["order"] = order++;
  for (Json& hero : player.role()["heroes"]) {
    if (std::ranges::find(heroes, hero["heroUUID"]) == heroes.end()) hero["order"] = order++;
  }
  offer(player) = nullptr;
  Field::begin(player, form, form["over"], heroes);
  return {};
}

bool areDifferent(const Json& heroes) {
  return std::set<Json>(heroes.begin(), heroes.end()).size() == heroes.size();
}

std::string start(Visitor& player, const Json& asked) {
  const Json& form = offer(player);
  if (form.is_null() || form["id"] != asked["id"])
    return "[战机已失，请重新挑战|This battle is no longer on offer]";
  if (form.value("extraInfo", Json::object()).contains("showArray"))
    return "[此阵容仅供查看|You may only look at this line-up]";
  if (form.contains("waits"))
    return "[倒计时结束后自动开战|It begins by itself when its time has come]";
  Json heroes = asked["joinBattleHeros"];
  if (!areDifferent(heroes)) return NO_HERO;
  // The arena asks with an empty list as well.
  if (heroes.empty() && form["type"] == BATTLE_TYPE_ARENA) heroes = ableHeroes(player, form);
  return begin(player, heroes);
}

std::string saveFormation(Visitor& player, const Json& asked) {
  for (const Json& id : asked["orders"]) {
    if (!player.hero("heroUUID", id)) return NO_HERO;
  }
  if (!areDifferent(asked["orders"])) return NO_HERO;
  player.role()["battles"]["formation"] = asked["orders"];
  player.bubble("[阵容已保存！|Line-up saved!]");
  if (!offer(player).is_null()) tellFormation(player, offer(player));
  return {};
}

// The higher one strikes first. It is that of the lords, whoever fights for them.
void drawInitiative(Visitor& player, Json& form) {
  if (!form.value("hasInitiative", false)) return;
  const int own = 100 + player.number(ROLEBASE_LEVEL), enemy = 100 + form["level"].get<int>();
  form["extraInfo"].update({{"priorSelf", own}, {"priorOpp", enemy}});
  form["first"] = own >= enemy ? LOCATION_ATTRACK : LOCATION_DEFANCE;
}

std::string practise(Visitor& player, const Json&) {
  return fight(player, {{"type", BATTLE_TYPE_GUIDE}}, "practice");
}

// Who has only looked on finds his city.
void comeBack(Visitor& player, const std::string&, const Json&) {
  Json* battle = shownBattle(player);
  if (battle && (*battle)["commanders"].contains(player.id().get<std::string>())) {
    Field(player, *battle).show(player);
  } else {
    player.role()["battles"]["shown"] = 0;
  }
}

// Scripts start one after the other: what was left half way ends, and everybody is fit again.
void makeReady(Visitor& player) {
  player.role()["battles"]["shown"] = 0;
  while (Json* battle = ledBattle(player, [](const Json&) { return true; }))
    Field(player, *battle).playAll();
  for (Json& hero : player.role()["heroes"]) {
    if (hero.value("isWaiting", 0) == 0 && !canFight(hero, Json::object())) {
      player.setHero(hero, {{"heroState", SOLDIER_STATE_IDLE}});
      fillRanks(player, hero);
    }
    hero.erase("cross");
  }
}

Json battle(Desk& desk, Line& line) {
  const std::string type = line.word();
  const bool isParade = type == "parade";
  const Json& parade = desk.realm.script.table("parade");
  Json form = isParade ? parade["battle"] : Json({{"type", std::stoi(type)}});
  bool isBurst = false, isNext = false;
  for (std::string word = line.word(); !word.empty(); word = line.word()) {
    if (word == "cross") {
      form["isCross"] = true;
    } else if (word == "now") {
      form["starts"] = true;
    } else if (word == "next") {
      isNext = true;
    } else if (word == "defend") {
      form["defends"] = true;
    } else if (word == "burst") {
      isBurst = form["starts"] = true;
    } else {
      form["seed"] = std::stoul(word);
    }
  }
  Json refusals = Json::array();
  desk.each([&](Visitor& player) {
    if (!isNext) makeReady(player);
    const std::string refusal = fight(player, form);
    if (!refusal.empty()) return refusals.push_back(refusal);
    if (isParade) Field(player, *shownBattle(player)).parade(parade["rounds"]);
    if (isBurst) Field(player, *shownBattle(player)).playAll();
  });
  return refusals.empty() ? Json(true) : refusals;
}

enum class Outcome { Won, Lost };

Json decide(Desk& desk, Outcome outcome) {
  int decided = 0;
  desk.each([&](Visitor& player) {
    Json* battle = shownBattle(player);
    if (!battle) return;
    Field field(player, *battle);
    field.decide(outcome == Outcome::Won ? field.side() : 1 - field.side());
    ++decided;
  });
  if (decided == 0) throw std::runtime_error("nobody watches a battle");
  return decided;
}

const Requests REQUESTS{{"CG_START_BATTLE", start},
                        {"CG_REQUEST_NEWBIE_BATTLE", practise},
                        {"CG_SAVE_FORMATION", saveFormation},
                        {"CG_SAVE_CROSS_SUPREME_FORMATION", saveFormation}};
const Deeds DEEDS{{"CG_ENTER_GAME", comeBack}};
const Commands COMMANDS{
    {"battle",
     {battle,
      "TYPE [SEED] [cross] [defend] [now] [next] [burst], or parade: offers every player a battle; "
      "now: without a line-up; next: while the last one goes on; burst: all of it at once; parade: "
      "a written one that shows everything"}},
    {"win",
     {[](Desk& desk, Line&) { return decide(desk, Outcome::Won); },
      "every player wins the battle that he watches, with its next blow"}},
    {"lose",
     {[](Desk& desk, Line&) { return decide(desk, Outcome::Lost); }, "and so he loses it"}}};

Json prepare(Visitor& player, const Json& battle, const std::string& over) {
  Json& battles = player.role()["battles"];
  const int id = battles["last"].get<int>() + 1;
  battles["last"] = id;
  Json form = complete(player, battle);
  form.update({{"id", id}, {"over", over}});
  drawInitiative(player, form);
  return battles["offer"] = form;
}

}  // namespace

void lead(Visitor& player, const Json& battle, const std::string& over, const Json& heroes) {
  Field::begin(player, complete(player, battle), over, heroes);
}

bool comeBackTo(Visitor& player, const std::string& over, const Json& of) {
  Json* battle = ledBattle(player, [&](const Json& each) {
    return each["over"] == over && each["form"].value("of", Json()) == of;
  });
  if (!battle) return false;
  player.role()["battles"]["offer"] = nullptr;
  Field(player, *battle).show(player);
  return true;
}

std::string fight(Visitor& player, const Json& battle, const std::string& over) {
  if (!over.empty() && comeBackTo(player, over, battle.value("of", Json()))) return {};
  const Json form = prepare(player, battle, over);
  if (form.value("starts", false)) return begin(player, ableHeroes(player, form));
  if (form.contains("waits")) player.timers().start("contest", form["waits"].get<int>() * 1s);
  tellOffer(player);
  return {};
}

std::optional<std::string> enterOffered(Visitor& player, int type,
                                        const std::function<Json()>& now) {
  const Json form = offer(player);
  if (form.is_null() || form["type"] != type || form.contains("watched")) return {};
  if (comeBackTo(player, form["over"], form["of"])) return "";  // his rival was here before him
  if (player.timers().left("contest") > 0) {
    tellOffer(player);
    return "";
  }
  if (now) prepare(player, now(), form["over"]);
  return begin(player, lineUpOf(player, form));
}

Json heroesOf(Realm& realm, const Json& roleUUID) {
  Json heroes = Json::array();
  somebody(realm, roleUUID, [&](Visitor& player) {
    for (const Json& id : lineUpOf(player, {{"isExercise", true}})) {
      Json hero = *player.hero("heroUUID", id);
      hero.update({{"hp", hero["hpMax"]}, {"effects", effectsOn(player, hero)}});
      heroes.push_back(hero);
    }
  });
  return heroes;
}

void shareResult(Realm& realm, const Json& rival, const std::string& over, const Json& of,
                 bool isWon) {
  somebody(realm, rival, [&](Visitor& player) {
    Json* same = ledBattle(player, [&](const Json& battle) {
      return battle["over"] == over && battle["form"].value("of", Json()) == of;
    });
    if (!same) return;
    Field field(player, *same);
    field.decide(isWon ? field.side() : 1 - field.side());
  });
}
