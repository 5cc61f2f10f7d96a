// Plays a battle's news as its screen does, at once and without a display.
#pragma once

#include <gtest/gtest.h>

#include "framework/logger/Log.h"
#include "game/common/managers/ScreenManager.h"
#include "game/common/model/BattleModelLocator.h"

struct BattleWatcher {
  BattleWatcher() {
    ScreenManager::unRegisterScene(ScreenType::BATTLE_SCREEN);  // it would play them, too
    Log::written().add(listening, [this](LogLevel, const std::string& line) {
      errors += line.find("数值错误") != std::string::npos;
    });
  }

  // How many rounds were seen.
  int play() {
    int rounds = 0;
    while (auto scene = battle.nextNews()) {
      if (std::holds_alternative<BattleModelLocator::Over>(*scene)) {
        isOver = true;
        battle.clearField();
      }
      const auto* seen = std::get_if<BattleRound>(&*scene);
      if (!seen) continue;
      ++rounds;
      EXPECT_TRUE(battle.battlePlaying());
      battle.strikeGround(*seen);
      for (const auto* part : {&seen->clash, &seen->skills, &seen->attacks}) {
        for (const auto& blow : *part) battle.strike(blow);
      }
      battle.endRound();
    }
    EXPECT_FALSE(battle.battlePlaying());
    return rounds;
  }

  BattleModelLocator& battle = BattleModelLocator::getInstance();
  bool isOver = false;
  int errors = 0;  // losses that don't fit what a troop had
  Scope listening;
};
