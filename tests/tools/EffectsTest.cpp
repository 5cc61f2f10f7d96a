// Whatever strengthens somebody is felt where its words say, by as much as they say.
#include <gtest/gtest.h>

#include "server/rules/Areas.h"
#include "server/rules/Effects.h"
#include "server/rules/Field.h"
#include "server/rules/Roster.h"
#include "support/ServerPlayer.h"

namespace {

struct EffectsTest : testing::Test {
  EffectsTest() { player.visitor.setNumbers({{ROLEBASE_LEVEL, 90}}); }

  Json& hero() { return player.visitor.role()["heroes"][0]; }
  // The first of all heroes like that is the player's only one.
  void hire(const std::string& key, const Json& value) {
    for (const auto& [id, form] : player.realm.script.table("heroes")["heroes"].items()) {
      if (form[key] != value) continue;
      player.visitor.role()["heroes"] = Json::array();
      EXPECT_EQ(gainHero(player.visitor, std::stoi(id), 60), "");
      return player.visitor.report("hero gained");
    }
  }
  Troop inBattle() {
    EXPECT_EQ(fight(player.visitor, {{"type", 6}, {"terrain", terrain}}), "");
    Json* battle = shownBattle(player.visitor);
    const Troop troop = (*battle)["fight"]["sides"][0][0];
    Field(player.visitor, *battle).playAll();
    return troop;
  }
  int measure(const Json& effect) {
    const std::string value = effect["raises"];
    if (value == "yield") return yieldOf(player.visitor, effect["where"]["area"]);
    if (value == "learning") return teachHero(player.visitor, hero(), 1000);
    if (value == "hpMax") return hero()["hpMax"];
    const Troop troop = inBattle();
    if (value == "atk") return troop.attack;
    if (value == "defence") return troop.defence;
    if (value == "block") return 100 + troop.block;
    return 100 + troop.percent(value);
  }

  ServerPlayer player;
  int terrain = 0;
};

}  // namespace

TEST_F(EffectsTest, EachIsFeltAsItsWordsSay) {
  struct Source {
    std::function<void(int id, const Json& where)> prepare, bring;
  };
  const std::map<std::string, Source> SOURCES{
      {"technologies",
       {[&](int, const Json& where) { hire("troop", where.value("troop", 1)); },
        [&](int id, const Json&) { (*RoleEnds::find("research"))(player.visitor, id); }}},
      {"lands",
       {[&](int id, const Json&) { hire("land", id); },
        [&](int, const Json& where) { terrain = where["terrain"]; }}}};
  for (const auto& [group, effects] : player.realm.script.table("effects").items()) {
    const Source& source = SOURCES.at(group);
    for (const auto& [id, effect] : effects.items()) {
      SCOPED_TRACE(effectText(player.realm, group, std::stoi(id)));
      const Json where = effect.value("where", Json::object());
      terrain = 0;
      source.prepare(std::stoi(id), where);
      const int before = measure(effect);
      source.bring(std::stoi(id), where);
      const int now = measure(effect), by = effect["by"];
      if (effect["raises"] == "block") {
        EXPECT_EQ(now, before + by);
      } else {
        EXPECT_NEAR(now, before * (100 + by) / 100., 1);
      }
    }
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
  };
  for (const Case& each : CASES)
    EXPECT_GT(play(each.change, each.byTactics), play([](Troop&) {}, each.byTactics)) << each.what;
}
