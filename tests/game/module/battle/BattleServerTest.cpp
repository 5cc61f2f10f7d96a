#include "framework/bus/NResponder.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/BattleType.h"
#include "server/rules/Battle.h"
#include "support/BattleWatcher.h"
#include "support/Rounds.h"
#include "support/ServerPlayer.h"
#include "support/Talk.h"

// The local server's battles, as the client takes them.
TEST(BattleServerTest, WhatTheServerTellsIsWhatTheFieldShows) {
  ServerPlayer player;
  BattleWatcher watcher;
  auto& battle = watcher.battle;
  const auto look = [&] {
    for (const auto& [message, fields] : std::exchange(player.heard, {})) {
      const int id = Talk::book().message(message)->id;
      if (id >= MessageType::GC_JOIN_WAITQUEUE && id <= MessageType::GC_BATTLE_HERO_AMEND)
        Talk::say(message, fields);
    }
    watcher.play();
  };
  constexpr int TYPES[] = {0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 12, 14, 15};
  for (int seed = 0; seed < rounds(280); ++seed) {
    const int type = TYPES[seed % 14];
    SCOPED_TRACE(testing::Message() << "type " << type << ", seed " << seed);
    Json heroes = Json::array();
    for (Json& hero : player.visitor.role()["heroes"]) {
      hero.update({{"hp", hero["hpMax"]}, {"heroState", BattleType::SOLDIER_STATE_IDLE}});
      hero.erase("cross");
      if (hero.value("isWaiting", 0) == 0) heroes.push_back(hero["heroUUID"]);
    }
    player.visitor.setNumbers({{ROLEBASE_FOOD, 9000}, {ROLEBASE_SILVER, 20000}});
    watcher.isOver = false;
    ASSERT_EQ(fight(player.visitor, {{"type", type}, {"seed", seed}, {"level", 1 + seed % 9}}), "");
    look();
    if (!player.visitor.role()["battles"]["offer"].is_null()) {
      ASSERT_EQ(player.ask("CG_START_BATTLE", {{"id", battle.battleID},
                                               {"battleType", battle.battleType},
                                               {"joinBattleHeros", heroes}}),
                "");
      look();
    }
    for (int turn = 0; turn < 500 && !watcher.isOver; ++turn) {
      if (const auto own = battle.attackers.front())  // or the last round is still seen
        player.ask("CG_CHOOSE_BATTLE", {{"heroUUID", own->heroUUID.toString()},
                                        {"actionType", 1 + turn % 2},
                                        {"attackId", 1 + turn % 3}});
      player.pass(10s);
      look();
    }
    EXPECT_TRUE(watcher.isOver);
    ASSERT_EQ(watcher.errors, 0);
  }
  NResponder::dispatch(ApplicationCMD::ROLE_END);
}
