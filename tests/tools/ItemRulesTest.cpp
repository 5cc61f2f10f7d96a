// Bags as the server keeps account of them.
#include "server/rules/Items.h"

#include <gtest/gtest.h>

#include "game/constant/ConsumeType.h"
#include "server/rules/Goods.h"
#include "support/ServerPlayer.h"

namespace {

TEST(ItemRulesTest, ABagOf500ItemsIsToldInFramesThatHoldThem) {
  ServerPlayer player;
  gainGoods(player.visitor, 5906, 500);
  player.heard.clear();
  std::size_t longest = 0;
  player.visitor.send = [&, hear = player.visitor.send](int id, const std::string& body) {
    longest = std::max(longest, body.size());
    hear(id, body);
  };
  tellBags(player.visitor);
  EXPECT_LT(longest, 65000u);
  int told = 0;
  for (const auto& [message, fields] : player.heard) {
    const Json items = fields.value("items", Json::array({fields.value("item", Json())}));
    for (const Json& item : items) told += item["templateId"] == 5906;
  }
  EXPECT_EQ(told, 500);
}

TEST(ItemRulesTest, WhatIsGivenComesWholeAndAChestGivesWhatItHolds) {
  constexpr int SILVER_CHEST = 5002, ARMORY_CHEST = 5041, SACKS = 100;
  ServerPlayer player;
  const auto silver = [&] { return player.visitor.number(ROLEBASE_SILVER); };
  const int full = player.visitor.number(ROLEBASE_SILVER_MAX);
  player.visitor.setNumbers({{ROLEBASE_SILVER, full}});
  gainGoods(player.visitor, SILVER_CHEST, SACKS);
  EXPECT_EQ(silver(), full + 1000 * SACKS);
  player.comeBack();
  player.pass(1h);
  EXPECT_EQ(silver(), full + 1000 * SACKS) << "the city's yield stops there";
  EXPECT_EQ(rewardsOf(player.realm, {{"3", 500}, {"5002", 2}}),
            Json::array({{{"bonusType", 3}, {"bonusValue", 2500}}}));

  const std::size_t items = player.visitor.role()["items"].size();
  gainGoods(player.visitor, ARMORY_CHEST, 2);
  EXPECT_EQ(player.visitor.role()["items"].size(), items + 2);
  EXPECT_EQ(countGoods(player.visitor, ARMORY_CHEST), 0);
  const Json& last = player.visitor.role()["items"].back();
  const std::string found = Script::inLanguage(last["name"], "en_US", "");
  EXPECT_TRUE(player.told("GC_SYSTEM_MESSAGE")["content"].get<std::string>().ends_with(found));
  makeItem(player.realm, player.visitor.role(), SILVER_CHEST, 3);
  player.comeBack();
  EXPECT_EQ(silver(), full + 1000 * (SACKS + 3)) << "one of earlier days";
}

// One man stood for ten then, in all that brought some.
TEST(ItemRulesTest, WhatIsKeptFromEarlierDaysSaysWhatItBringsAndCostsNoMen) {
  constexpr int CLOAK = 1046, GREEN_GEM = 6301;
  ServerPlayer player;
  Json& role = player.visitor.role();
  const Json id = role["heroes"][0]["heroUUID"];
  gainGoods(player.visitor, CLOAK);
  gainGoods(player.visitor, GREEN_GEM);
  for (Json& item : role["items"]) {
    if (item["templateId"] == CLOAK) item.update({{"bagId", 2}, {"index", 3}, {"wearerId", id}});
  }
  role["weapons"]["3"] = {{"level", 4}};
  player.comeBack();
  Json& hero = role["heroes"][0];
  hero["hp"] = hero["hpMax"];
  const Json kept = hero, items = role["items"];
  EXPECT_EQ(hero["given"]["weapons"]["matrixSoldier"], 1200);

  const auto tenth = [](Json& value) { value = value.get<int>() / 10; };
  tenth(hero["matrixSoldier"]);
  for (const char* by : {"gear", "weapons"}) tenth(hero["given"][by]["matrixSoldier"]);
  for (Json& item : role["items"]) {
    if (item["templateId"] == CLOAK) item["baseAttrs"][0]["mainValue"] = "+225";
    if (item["templateId"] == GREEN_GEM)
      item.update({{"desc", "+20"}, {"baseAttrs", {{{"key", 303}, {"mainValue", "+20"}}}}});
  }
  player.heard.clear();
  player.comeBack();
  EXPECT_EQ(role["heroes"][0], kept);
  EXPECT_EQ(role["items"], items);
  for (const auto& [message, fields] : player.heard) {
    for (const Json& item : fields.value("items", Json::array()))
      if (item["templateId"] == CLOAK) EXPECT_EQ(item["baseAttrs"][0]["mainValue"], "+2250");
  }
}

TEST(ItemRulesTest, NewLevelsPayWhatTheirNoticeShowsAndEachFifthMore) {
  constexpr int EXPERIENCE = 20;
  ServerPlayer player;
  Visitor& visitor = player.visitor;
  int next = 5;
  while (visitor.number(ROLEBASE_LEVEL) < 12) {
    const int silver = visitor.number(ROLEBASE_SILVER), gold = visitor.gold(),
              before = visitor.number(ROLEBASE_LEVEL);
    visitor.gain(EXPERIENCE, 700);
    if (visitor.number(ROLEBASE_LEVEL) == before) continue;
    const Json told = player.told("GC_LEVEL_UP");
    const int level = told["newLevel"];
    EXPECT_EQ(told["bonuses"][0]["bonusValue"], visitor.number(ROLEBASE_SILVER) - silver);
    ASSERT_EQ(told["bonuses"].size(), level >= next ? 2u : 1u) << level;
    if (level >= next) EXPECT_EQ(told["bonuses"][1]["bonusValue"], visitor.gold() - gold);
    next = told["extraBonusLevelTip"];
    EXPECT_GT(next, level);
  }
}

TEST(ItemRulesTest, AStonePaysForAReforgingBeforeGold) {
  constexpr int STONE = 5021, YELLOW = 1014, GREEN = 1013;
  ServerPlayer player;
  const PaidAction& wash = *PaidActions::find(ConsumeType::GOLD_WASH);
  const auto washed = [&](int gear) {
    gainGoods(player.visitor, gear);
    const Json index = player.visitor.role()["items"].back()["index"];
    return wash.act(player.visitor, {1, index, 0});
  };
  EXPECT_EQ(wash.price(player.visitor, {}).amount, 5);
  gainGoods(player.visitor, STONE);
  EXPECT_EQ(Json::parse(player.told("GC_WASH_UPDATE")["extraInfo"].get<std::string>())
                .value("goldWashItemNum", 0),
            1)
      << "an open window still names the gold";
  EXPECT_EQ(wash.price(player.visitor, {}).amount, 0);
  EXPECT_NE(washed(GREEN), "") << "it has no skill to change";
  EXPECT_EQ(countGoods(player.visitor, STONE), 1);
  EXPECT_EQ(washed(YELLOW), "");
  EXPECT_EQ(countGoods(player.visitor, STONE), 0);
}

}  // namespace
