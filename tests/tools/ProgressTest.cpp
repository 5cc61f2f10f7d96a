// How a player gets on who does what his quests ask for, fights with wise choices, and spends what
// he has. tools/balance tells more of him.
#include <gtest/gtest.h>

#include "balance/Beginner.h"
#include "support/Rounds.h"

TEST(ProgressTest, ALordRisesByTenLevelsInHisFirstHoursAndByOneOnEachDayThen) {
  Beginner player;
  player.realm.chance.seed(1);
  const auto level = [&] { return player.visitor.number(ROLEBASE_LEVEL); };
  for (int half = 1; half <= 6; ++half) {
    SCOPED_TRACE(half);
    player.play(30min);
    for (const auto& [held, most] : {std::pair(ROLEBASE_SILVER, ROLEBASE_SILVER_MAX),
                                     {ROLEBASE_WOOD, ROLEBASE_WOOD_MAX},
                                     {ROLEBASE_FOOD, ROLEBASE_FOOD_MAX},
                                     {ROLEBASE_STEEL, ROLEBASE_STEEL_MAX}})
      EXPECT_LT(player.visitor.number(held), player.visitor.number(most)) << held;
  }
  EXPECT_NEAR(level(), 10, 2);
  EXPECT_GE(player.stagesWon(), 10) << "the first chapter is behind him";
  const int before = level();
  constexpr int DAYS = rounds(30) / 10;
  for (int day = 0; day < DAYS; ++day) {
    player.pass(24h);
    player.play(90min);
  }
  EXPECT_NEAR(level(), before + DAYS, 2);
}
