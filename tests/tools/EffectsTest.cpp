// Whatever strengthens somebody is felt where its words say, by as much as they say.
#include <gtest/gtest.h>

#include "game/constant/CapitalType.h"
#include "game/constant/ConsumeType.h"
#include "game/constant/HeroType.h"
#include "server/rules/Areas.h"
#include "server/rules/Country.h"
#include "server/rules/Effects.h"
#include "server/rules/Field.h"
#include "server/rules/Gear.h"
#include "server/rules/Goods.h"
#include "server/rules/Roster.h"
#include "server/rules/Stratagems.h"
#include "support/ServerPlayer.h"

namespace {

constexpr int CITY = 25;

// Somebody whom nothing strengthens as yet.
struct Lord : ServerPlayer {
  Lord() {
    visitor.setNumbers({{ROLEBASE_LEVEL, 90}, {ROLEBASE_OFFICIAL_LEVEL, 0}});
    countryIn(realm, visitor.number(ROLEBASE_COUNTRY))["level"] = 0;
  }

  void buy(int type) { EXPECT_EQ(PaidActions::find(type)->act(visitor, Json::array()), ""); }
  Json& hero() { return visitor.role()["heroes"][0]; }
  // The first of all heroes like that is his only one.
  void hire(const std::string& key, const Json& value) {
    for (const auto& [id, form] : realm.script.table("heroes")["heroes"].items()) {
      if (form[key] != value) continue;
      visitor.role()["heroes"] = Json::array();
      EXPECT_EQ(gainHero(visitor, std::stoi(id), 60), "");
      return strengthenHeroes(visitor);
    }
  }
  void light(int stars) {
    visitor.role()["stars"][hero()["heroID"].dump()] = stars;
    strengthenHeroes(visitor);
  }
  int learnedInBattle() {
    heard.clear();
    EXPECT_EQ(fight(visitor, {{"type", 6}, {"brings", {{"20", 200}}}}), "");
    Field(visitor, *shownBattle(visitor)).playAll();
    return std::ranges::find(heard, "GC_BATTLE_FINISH_REWARD", &decltype(heard)::value_type::first)
        ->second["exp"];
  }
  Troop inBattle() {
    EXPECT_EQ(fight(visitor, battle), "");
    Json* field = shownBattle(visitor);
    const bool defends = battle.value("defends", false);
    const Troop troop = (*field)["fight"]["sides"][defends ? 1 : 0][0];
    Field(visitor, *field).playAll();
    return troop;
  }
  int measure(const Json& effect) {
    const std::string value = effect["raises"];
    const Json where = effect.value("where", Json::object());
    if (value == "income")
      return yieldOf(visitor, where["area"].is_array() ? where["area"][0] : where["area"]);
    if (value == "yield") return yieldOf(visitor, where.value("area", 1));
    if (value == "drilling" || value == "training") return raised(visitor, value, 100);
    if (value == "experience") return learnedInBattle();
    if (value == "output") return 100 + percentsOf(realm, stratagemsOn(realm, CITY, true))[value];
    if (value == "learning") return teachHero(visitor, hero(), 1000);
    const Troop troop = inBattle();
    const std::map<std::string, int> values{{"hpMax", troop.most},
                                            {"atk", troop.attack},
                                            {"defence", troop.defence},
                                            {"skillAtk", troop.skillAttack},
                                            {"block", 100 + troop.block}};
    const auto found = values.find(value);
    return found == values.end() ? 100 + troop.percent(value) : found->second;
  }

  Json battle = {{"type", 6}, {"terrain", 0}};
};

struct Source {
  std::function<void(Lord&, int id, const Json&where)> prepare, bring;
};

void asHeIs(Lord&, int, const Json&) {}
void hireStrong(Lord& lord, int, const Json&) { lord.hire("quality", 6); }

const std::map<std::string, Source> SOURCES{
    {"technologies",
     {[](Lord& lord, int, const Json& where) { lord.hire("troop", where.value("troop", 1)); },
      [](Lord& lord, int id, const Json&) { (*RoleEnds::find("research"))(lord.visitor, id); }}},
    {"lands",
     {[](Lord& lord, int id, const Json&) { lord.hire("land", id); },
      [](Lord& lord, int, const Json& where) { lord.battle["terrain"] = where["terrain"]; }}},
    {"adornments",
     {hireStrong,
      [](Lord& lord, int id, const Json&) {
        Json adornment = goodsOf(lord.realm, 5906);
        adornment.update({{"bagId", 2}, {"index", 6}, {"wearerId", lord.hero()["heroUUID"]}});
        adornment["extraInfo"].update(adornSkill(lord.realm, id));
        lord.visitor.role()["items"] = Json::array({adornment});
      }}},
    {"stars",
     {[](Lord& lord, int id, const Json&) {
        hireStrong(lord, 0, {});
        lord.light(7 * id - 1);
      },
      [](Lord& lord, int id, const Json&) { lord.light(7 * id); }}},
    {"mansions", {hireStrong, [](Lord& lord, int id, const Json&) { lord.light(id - 300); }}},
    {"stratagems",
     {[](Lord& lord, int, const Json& where) {
        hireStrong(lord, 0, {});
        lord.battle.update({{"city", CITY}, {"defends", where.value("defends", false)}});
      },
      [](Lord& lord, int id, const Json&) {
        cityOf(lord.realm, CITY)["buffs"].push_back({{"buffTmplId", id}});
      }}},
    {"legions",
     {hireStrong,
      [](Lord& lord, int id, const Json&) {
        EXPECT_EQ(lord.ask("CG_CREATE_BLOC", {}), "");
        if (id > 1) {  // as it was told to fight
          lord.realm.state["legions"].back()["way"] = id;
          return;
        }
        lord.buy(ConsumeType::BLOC_INSPIRE);
        EXPECT_EQ(lord.ask("CG_REQUEST_INSPIRE", {}), "");
      }}},
    {"cities",
     {[](Lord& lord, int id, const Json&) { cityOf(lord.realm, id)["country"] = 3; },
      [](Lord& lord, int id, const Json&) {
        cityOf(lord.realm, id)["country"] = lord.visitor.number(ROLEBASE_COUNTRY);
      }}},
    {"offices",
     {asHeIs,
      [](Lord& lord, int, const Json&) {
        lord.visitor.setNumbers({{ROLEBASE_OFFICIAL_LEVEL, 1}});
      }}},
    {"countries",
     {asHeIs, [](Lord& lord, int, const Json&) { countryIn(lord.realm, 2)["level"] = 1; }}},
    {"rage",
     {asHeIs,
      [](Lord& lord, int, const Json&) {
        lord.visitor.role()["rage"] = {{"claimed", {0, 0, 1}}};
      }}},
    {"drills", {asHeIs, [](Lord& lord, int, const Json&) {
                  lord.visitor.timers().start("drill bonus", 1min);
                }}}};

}  // namespace

TEST(EffectsTest, EachIsFeltAsItsWordsSay) {
  const ServerPlayer realm;
  for (const auto& [group, effects] : realm.realm.script.table("effects").items()) {
    const Source& source = SOURCES.at(group);
    for (const auto& [key, effect] : effects.items()) {
      SCOPED_TRACE(group + " " + key);
      const int id = std::stoi(key), by = effect["by"];
      const Json where = effect.value("where", Json::object());
      Lord lord;
      source.prepare(lord, id, where);
      const int before = lord.measure(effect),
                all = 100 + percentsOf(lord.realm,
                                       effectsOn(lord.visitor, lord.hero()))[effect["raises"]];
      source.bring(lord, id, where);
      const int now = lord.measure(effect);
      const bool isAmount = effect["raises"] == "block" || effect["raises"] == "income";
      const double due = isAmount ? before + by : before * (1 + 1. * by / all);
      EXPECT_NEAR(now, due, 1);
    }
  }
}

TEST(EffectsTest, AllThatGearPromisesReachesTheBattle) {
  Lord lord;
  hireStrong(lord, 0, {});
  std::set<int> attributes;
  const Json& goods = lord.realm.script.table("goods");
  for (const Json& skill : goods["skills"]) attributes.insert(skill["raises"].get<int>());
  for (const Json& form : goods["goods"]) {
    const Json own = form.value("attributes", Json::object());
    for (const auto& [key, points] : own.items()) attributes.insert(std::stoi(key));
  }
  const auto felt = [&] {
    const Troop troop = lord.inBattle();
    return troop.attack + troop.defence + troop.skillAttack + troop.skillDefence + troop.block +
           troop.most;
  };
  const int before = felt();
  for (const int attribute : attributes) {
    ASSERT_NE(raisedBy(attribute), nullptr) << attribute;
    strengthen(lord.visitor, lord.hero(), "gear", {{raisedBy(attribute), 10}});
    EXPECT_GE(felt(), before + 10) << attribute;
  }
}

TEST(EffectsTest, AHeroHasAsManyMenAsHisPageSays) {
  constexpr int MORE_TROOPS = 10;
  Lord lord;
  hireStrong(lord, 0, {});
  const int before = lord.hero()["hpMax"];
  lord.visitor.gain(CapitalType::TYPE_HERO_SPIRIT, 100);
  const Json asked{{"heroUUDID", lord.hero()["heroUUID"]}, {"enhanceType", 3}};
  for (const char* step : {"CG_START_HERO_ENHANCE", "CG_HERO_ENHANCE_CONFIRM"})
    EXPECT_EQ(lord.ask(step, asked), "");
  EXPECT_GT(lord.hero()["hpMax"], before);
  EXPECT_EQ(lord.hero()["matrixSoldier"], lord.hero()["hpMax"]);
  (*RoleEnds::find("research"))(lord.visitor, MORE_TROOPS);
  EXPECT_EQ(lord.hero()["matrixSoldier"], lord.hero()["hpMax"]);
  lord.hero()["matrixSoldier"] = before;  // as it was kept in earlier days
  lord.comeBack();
  EXPECT_EQ(lord.hero()["matrixSoldier"], lord.hero()["hpMax"]);
}

TEST(EffectsTest, AnAdvisorBringsTheStratagemThatTheTavernPromises) {
  Lord lord;
  EXPECT_EQ(lord.ask("CG_REQUEST_TAVERN_HERO_LIST", {{"heroType", HeroType::CIVIL}}), "");
  const Json advisors = lord.heard.back().second["heros"];
  EXPECT_EQ(advisors.size(), 8u);
  for (const Json& advisor : advisors) {
    lord.visitor.role()["advisors"] = {advisor["heroID"]};
    EXPECT_EQ(lord.ask("CG_REQUEST_CIVIL_LIST", {}), "");
    const Json known = lord.heard.back().second["civilOfficials"].back();
    EXPECT_EQ(known["buffName"], advisor["strategy"]);
    EXPECT_EQ(known["buffDesc"], advisor["strategyDescription"]);
    EXPECT_EQ(known["lifeTime"], advisor["strategyLastTime"]);
  }
}

TEST(FightTest, EveryValueOfATroopIsFelt) {
  struct Case {
    const char* what;
    std::function<void(Troop&)> change;
    bool byTactics;
  };
  // How many more men the enemy has lost after a round than he himself.
  const auto play = [](const std::function<void(Troop&)>& change, bool byTactics) {
    Troop troop{.id = "1",
                .most = 9000,
                .left = 9000,
                .attack = 300,
                .defence = 300,
                .skillAttack = 300,
                .skillDefence = 300,
                .block = 10,
                .skills = 1};
    Fight fight{.seed = 1, .sides = {{{troop}, {troop}}}};
    fight.sides[1][0].id = "2";
    change(fight.sides[0][0]);
    const Choice choice = byTactics ? Choice{2, 1} : SKILL;
    fight.play({choice, choice});
    return fight.sides[0][0].left - fight.sides[1][0].left;
  };
  const Case CASES[] = {
      {"attack", [](Troop& troop) { troop.attack += 30; }, true},
      {"defence", [](Troop& troop) { troop.defence += 30; }, true},
      {"skill attack", [](Troop& troop) { troop.skillAttack += 30; }, false},
      {"skill defence", [](Troop& troop) { troop.skillDefence += 30; }, false},
      {"block", [](Troop& troop) { troop.block += 8; }, true},
      {"damage", [](Troop& troop) { troop.percents["damage"] = 8; }, true},
      {"opening", [](Troop& troop) { troop.percents["opening"] = 8; }, true},
      {"shelter", [](Troop& troop) { troop.percents["shelter"] = 5; }, true},
      {"breach", [](Troop& troop) { troop.percents["breach"] = 6; }, true},
      {"recovery", [](Troop& troop) { troop.percents["recovery"] = 3; }, true},
  };
  for (const Case& each : CASES)
    EXPECT_GT(play(each.change, each.byTactics), play([](Troop&) {}, each.byTactics)) << each.what;
}

TEST(FightTest, TheHigherInitiativeStrikesFirst) {
  const Troop troop{.most = 9000, .left = 9000, .attack = 300, .defence = 300, .skills = 1};
  for (const Choice choice : {SKILL, Choice{2, 1}}) {
    for (const int first : {0, 1}) {
      Fight fight{.seed = 1, .sides = {{{troop}, {troop}}}, .first = first};
      EXPECT_EQ(fight.play({choice, choice})[0]["attackHero"][0]["location"], first);
    }
  }
}
