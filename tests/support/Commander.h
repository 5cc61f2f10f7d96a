// Somebody who fights on the local server, with wise choices or without any:
//
//   Commander player;
//   player.raise(12);
//   EXPECT_EQ(player.ask("CG_REQUEST_RAID_INFO", {{"raidID", 11}}), "");
//   EXPECT_TRUE(player.fight(Choosing::Wisely));
#pragma once

#include "game/constant/BattleType.h"
#include "server/rules/Field.h"
#include "server/rules/Gear.h"
#include "server/rules/Goods.h"
#include "server/rules/Roster.h"
#include "support/ServerPlayer.h"

enum class Choosing { Never, Wisely };

struct Commander : ServerPlayer {
  // All his heroes, who are fit again.
  void raise(int level) {
    for (Json& hero : visitor.role()["heroes"]) hero["level"] = level;
    strengthenHeroes(visitor);
    rest();
  }
  void rest() {
    for (Json& hero : visitor.role()["heroes"])
      hero.update({{"hp", hero["hpMax"]}, {"heroState", BattleType::SOLDIER_STATE_IDLE}});
  }
  // They wear gear of this quality, and nothing else.
  void dress(int quality) {
    Json& items = visitor.role()["items"];
    items = Json::array();
    for (Json& hero : visitor.role()["heroes"]) {
      for (int place = 1; quality > 0 && place <= 6; ++place) {
        items.push_back(goodsOf(realm, 1000 + 10 * place + quality));
        items.back().update({{"uuid", items.size()},
                             {"bagId", 2},
                             {"index", place - 1},
                             {"wearerId", hero["heroUUID"]}});
      }
      feelGear(visitor, hero);
    }
  }
  // The army's first three weapons are as high as that.
  void forge(int level) {
    for (const char* weapon : {"1", "2", "3"}) visitor.role()["weapons"][weapon]["level"] = level;
    visitor.report("hero gained");
  }

  // Begins the battle on offer, with all who can. Returns why not.
  std::string march() {
    const Json& offer = visitor.role()["battles"]["offer"];
    Json heroes = Json::array();
    for (const Json& hero : visitor.role()["heroes"])
      if (canFight(hero, offer)) heroes.push_back(hero["heroUUID"]);
    return ask("CG_START_BATTLE", {{"id", offer["id"]}, {"joinBattleHeros", heroes}});
  }

  // Returns whether it is won.
  bool fight(Choosing choosing) {
    if (!march().empty()) return false;
    const Json id = visitor.role()["battles"]["shown"];
    while (Json* battle = shownBattle(visitor)) {
      if (choosing == Choosing::Wisely && battle->value("isChoosing", false)) choose(*battle);
      pass(std::chrono::seconds(realm.timers().left("battle", id)));
    }
    return last("GC_BATTLE_FINISH_REWARD")["win"] == 0;
  }

  // What he heard last of that kind.
  Json last(const std::string& message) const {
    const auto found = std::ranges::find(heard.rbegin(), heard.rend(), message,
                                         &decltype(heard)::value_type::first);
    return found == heard.rend() ? Json() : found->second;
  }

 private:
  // As the game advises beginners: his skill, or what beats the tactic that he sees.
  void choose(const Json& battle) {
    const Fight fight = battle["fight"].get<Fight>();
    const Troop &own = fight.sides[0].front(), &enemy = fight.sides[1].front();
    if (enemy.id != enemy_) seen_ = enemy.plan;
    enemy_ = enemy.id;
    Choice choice{2, BattleType::ACTION_SKILL_DEFANCE};  // stops some skills
    if (seen_.type == BattleType::ACTION_TYPE_SKILL) choice = tacticAgainst(seen_.id);
    if (own.skills > 0) choice = SKILL;
    seen_ = seen_.type == BattleType::ACTION_TYPE_SKILL ? enemy.plan : Choice();
    ask("CG_CHOOSE_BATTLE",
        {{"heroUUID", own.id}, {"actionType", choice.type}, {"attackId", choice.id}});
  }

  std::string enemy_;
  Choice seen_;
};
