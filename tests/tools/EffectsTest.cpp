// Whatever strengthens somebody is felt where its words say, by as much as they say.
#include <gtest/gtest.h>

#include "server/rules/Areas.h"
#include "server/rules/Effects.h"
#include "server/rules/Field.h"
#include "server/rules/Gear.h"
#include "server/rules/Goods.h"
#include "server/rules/Roster.h"
#include "support/ServerPlayer.h"

namespace {

// Somebody whom nothing strengthens as yet.
struct Lord : ServerPlayer {
  Lord() { visitor.setNumbers({{ROLEBASE_LEVEL, 90}}); }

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
  Troop inBattle() {
    EXPECT_EQ(fight(visitor, {{"type", 6}, {"terrain", terrain}}), "");
    Json* battle = shownBattle(visitor);
    const Troop troop = (*battle)["fight"]["sides"][0][0];
    Field(visitor, *battle).playAll();
    return troop;
  }
  int measure(const Json& effect) {
    const std::string value = effect["raises"];
    if (value == "yield") return yieldOf(visitor, effect["where"]["area"]);
    if (value == "learning") return teachHero(visitor, hero(), 1000);
    if (value == "hpMax") return hero()["hpMax"];
    const Troop troop = inBattle();
    const std::map<std::string, int> values{{"atk", troop.attack},
                                            {"defence", troop.defence},
                                            {"skillAtk", troop.skillAttack},
                                            {"block", 100 + troop.block}};
    const auto found = values.find(value);
    return found == values.end() ? 100 + troop.percent(value) : found->second;
  }

  int terrain = 0;
};

struct Source {
  std::function<void(Lord&, int id, const Json& where)> prepare, bring;
};

void hireStrong(Lord& lord, int, const Json&) { lord.hire("quality", 6); }

const std::map<std::string, Source> SOURCES{
    {"technologies",
     {[](Lord& lord, int, const Json& where) { lord.hire("troop", where.value("troop", 1)); },
      [](Lord& lord, int id, const Json&) { (*RoleEnds::find("research"))(lord.visitor, id); }}},
    {"lands",
     {[](Lord& lord, int id, const Json&) { lord.hire("land", id); },
      [](Lord& lord, int, const Json& where) { lord.terrain = where["terrain"]; }}},
    {"adornments",
     {hireStrong,
      [](Lord& lord, int id, const Json&) {
        Json adornment = goodsOf(lord.realm, 5906);
        adornment.update({{"bagId", 2}, {"index", 6}, {"wearerId", lord.hero()["heroUUID"]}});
        adornment["extraInfo"].update(adornSkill(lord.realm, id));
        lord.visitor.role()["items"] = Json::array({adornment});
      }}},
    {"stars", {hireStrong, [](Lord& lord, int id, const Json&) {
                 lord.visitor.role()["stars"][lord.hero()["heroID"].dump()] = 7 * id;
                 strengthenHeroes(lord.visitor);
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
      const int before = lord.measure(effect);
      source.bring(lord, id, where);
      const int now = lord.measure(effect);
      const double due = effect["raises"] == "block" ? before + by : before * (100 + by) / 100.;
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
