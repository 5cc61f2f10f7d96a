// The adornment workshop as the server keeps account of it.
#include <gtest/gtest.h>

#include "game/constant/ConsumeType.h"
#include "server/rules/Items.h"
#include "support/ServerPlayer.h"

namespace {

struct AdornRulesTest : testing::Test {
  std::string buy(int type, const Json& parameters) {
    return player.ask("CG_CONFIRM_CONSUME",
                      {{"consumeType", type}, {"consumeParameters", parameters}});
  }
  void build() {
    gainGoods(player.visitor, 5204);
    EXPECT_EQ(player.told("GC_REQUEST_ADORN_FACTORY")["hasUpdateItem"], 1) << "also while open";
    player.heard.clear();
    gainGoods(player.visitor, 5204);
    EXPECT_EQ(player.told("GC_REQUEST_ADORN_FACTORY"), Json()) << "another one changes nothing";
    EXPECT_TRUE(payGoods(player.visitor, 5204));
    EXPECT_EQ(buy(ConsumeType::ADORN_FACTORY_UPDATE, Json::array()), "");
  }
  int gain(int templateId) {
    gainGoods(player.visitor, templateId);
    return player.visitor.role()["items"].back()["index"];
  }
  int number(int property) { return player.visitor.number(property); }

  ServerPlayer player;
};

TEST_F(AdornRulesTest, AComposedAdornmentCostsItsBaseBlanksAndJadeAndGivesHalfTheBlanksBack) {
  EXPECT_NE(buy(ConsumeType::ADORN_FACTORY_UPDATE, Json::array()), "") << "without a blueprint";
  build();
  const int base = gain(1602);
  const auto compose = [&] { return player.ask("CG_COMPILE_ADORN", {{"bagIndex", base}}); };
  EXPECT_NE(compose(), "") << "without blanks";
  gainGoods(player.visitor, 5801, 3);
  EXPECT_EQ(compose(), "");
  EXPECT_EQ(number(ROLEBASE_JADE), 15);
  EXPECT_EQ(countGoods(player.visitor, 1602), 0);
  EXPECT_EQ(countGoods(player.visitor, 5801), 0);
  ASSERT_EQ(countGoods(player.visitor, 5902), 1);
  const int made = player.visitor.role()["items"].back()["index"];
  EXPECT_NE(buy(ConsumeType::ADORN_DISASSEMBLE, {1, made}), "") << "the workshop is too small";
  build();
  EXPECT_EQ(buy(ConsumeType::ADORN_DISASSEMBLE, {1, made}), "");
  EXPECT_EQ(countGoods(player.visitor, 5801), 2);
  EXPECT_NE(buy(ConsumeType::ADORN_DISASSEMBLE, {1, made}), "") << "it is gone";
}

TEST_F(AdornRulesTest, NobodyCarvesTheBestStatsOfANewAdornmentAwayUnasked) {
  for (int grade = 1; grade <= 6; ++grade) {
    const Json made = *itemAt(player.visitor, 1, gain(5900 + grade));
    for (const Json& row : made["extraInfo"]["AdornProperty"])
      EXPECT_EQ(row[3], row[2] == made["rarity"] ? 1 : 0) << made["name"];
  }
}

TEST_F(AdornRulesTest, CarvingKeepsLockedRowsTakesTheChosenCurrencyAndCanBeUndone) {
  const int cell = gain(5906);
  const auto extra = [&] { return (*itemAt(player.visitor, 1, cell))["extraInfo"]; };
  const auto carve = [&](int lock, int mode) {
    return buy(ConsumeType::ADORN_CARVE_ATTR, {cell, lock, 0, 0, 0, mode, 1, 0});
  };
  EXPECT_NE(buy(ConsumeType::ADORN_ACT_ATTR, {cell, 3}), "") << "the third comes first";
  EXPECT_EQ(buy(ConsumeType::ADORN_ACT_ATTR, {cell, 2}), "");
  const int gold = player.visitor.gold(), jade = number(ROLEBASE_JADE);
  const Json first = extra()["AdornProperty"];
  Json& free = player.visitor.role()["workshop"]["freeCarvings"];
  const Json all = std::exchange(free, 0);
  EXPECT_EQ(carve(1, 2), "");
  EXPECT_EQ(number(ROLEBASE_JADE), jade - 12);
  EXPECT_EQ(player.visitor.gold(), gold);
  EXPECT_EQ(extra()["AdornProperty"][0], first[0]);
  EXPECT_EQ(player.ask("CG_RECOVER_CAVE", {{"bagType", 1}, {"bagIndex", cell}, {"heroTmplId", 0}}),
            "");
  EXPECT_EQ(extra()["AdornProperty"], first);
  EXPECT_FALSE(extra().contains("backAdornProperty"));
  free = all;
  EXPECT_EQ(carve(0, 0), "");
  EXPECT_EQ(carve(0, 2), "") << "nobody pays before they are used up";
  EXPECT_EQ(number(ROLEBASE_JADE), jade - 12);
  EXPECT_NE(carve(0, 0), "") << "two a day are free";
  player.pass(24h);
  EXPECT_EQ(carve(0, 0), "");
}

TEST_F(AdornRulesTest, EachPaidCarvingChangesSomething) {
  const int cell = gain(5901);
  player.visitor.role()["workshop"]["freeCarvings"] = 0;
  for (int i = 0; i < 20; ++i) {
    const Json& extra = (*itemAt(player.visitor, 1, cell))["extraInfo"];
    const Json before = extra["AdornProperty"];
    ASSERT_EQ(buy(ConsumeType::ADORN_CARVE_ATTR, {cell, 0, 0, 0, 0, 2, 1, 0}), "");
    EXPECT_NE(extra["AdornProperty"], before);
  }
}

TEST_F(AdornRulesTest, WhatWasActivatedAfterACarvingOutlivesARestore) {
  const int cell = gain(5905);
  const auto extra = [&] { return (*itemAt(player.visitor, 1, cell))["extraInfo"]; };
  Json rows = extra()["AdornProperty"];
  EXPECT_EQ(buy(ConsumeType::ADORN_CARVE_ATTR, {cell, 0, 0, 0, 0, 0, 1, 0}), "");
  EXPECT_EQ(buy(ConsumeType::ADORN_ACT_ATTR, {cell, 2}), "");
  rows.push_back(extra()["AdornProperty"][2]);
  const Json skill = extra()["AdornSkillName"];
  EXPECT_EQ(player.ask("CG_RECOVER_CAVE", {{"bagType", 1}, {"bagIndex", cell}, {"heroTmplId", 0}}),
            "");
  EXPECT_EQ(extra()["AdornProperty"], rows);
  EXPECT_EQ(extra()["AdornSkillName"], skill);
}

}  // namespace
