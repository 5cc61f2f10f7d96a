// Weapons, gems and souls as the server keeps account of them.
#include <gtest/gtest.h>

#include "server/rules/Items.h"
#include "support/ServerPlayer.h"

namespace {

struct ArmoryRulesTest : testing::Test {
  Json& hero() { return player.visitor.role()["heroes"][0]; }
  int number(int property) { return player.visitor.number(property); }
  int owns(int templateId) { return countGoods(player.visitor, templateId); }
  Json* find(int templateId) {
    for (Json& item : player.visitor.role()["items"]) {
      if (item["templateId"] == templateId) return &item;
    }
    return nullptr;
  }
  std::string forge() { return player.ask("CG_START_MAKE_WEAPON", {{"weaponID", 1}}); }
  std::string setIn(int templateId) {
    return player.ask("CG_GEM_INLAY_EXT",
                      {{"weaponId", 1}, {"index", (*find(templateId))["index"]}});
  }

  ServerPlayer player;
};

TEST_F(ArmoryRulesTest, AForgedWeaponAndItsGemMakeEachHeroStronger) {
  const int attack = hero()["atk"], silver = number(ROLEBASE_SILVER), gold = player.visitor.gold();
  EXPECT_NE(forge(), "") << "without blueprints";
  for (int i = 0; i < 3; ++i)
    EXPECT_EQ(player.ask("CG_BUY_WEAPON_BLUEPRINT", {{"weaponID", 1}}), "");
  EXPECT_NE(player.ask("CG_BUY_WEAPON_BLUEPRINT", {{"weaponID", 2}}), "") << "locked";
  EXPECT_EQ(player.visitor.gold(), gold - 15);
  EXPECT_EQ(forge(), "");
  EXPECT_EQ(owns(5101), 0);
  EXPECT_EQ(number(ROLEBASE_SILVER), silver - 1000);
  EXPECT_EQ(hero()["atk"], attack + 12);
  gainGoods(player.visitor, 6201);
  const int defence = hero()["defence"];
  EXPECT_EQ(setIn(6201), "");
  EXPECT_EQ(hero()["defence"], defence + 10) << "any gem serves in any weapon";
  EXPECT_NE(setIn(6101), "") << "there is one in it";
  EXPECT_EQ(player.ask("CG_GEM_TEARDOWN", {{"weaponId", 1}}), "");
  EXPECT_EQ(setIn(6101), "");
  EXPECT_EQ(hero()["atk"], attack + 22);
  EXPECT_EQ(owns(6101), 3) << "one of four is in the weapon";
  EXPECT_NE(player.ask("CG_GEM_COMPOUND", {{"templateId", 6101}}), "") << "it is no material";
  EXPECT_EQ(player.ask("CG_GEM_TEARDOWN", {{"weaponId", 1}}), "");
  EXPECT_NE(player.ask("CG_GEM_TEARDOWN", {{"weaponId", 1}}), "");
  EXPECT_EQ(hero()["atk"], attack + 12);
  EXPECT_EQ(player.ask("CG_GEM_COMPOUND", {{"templateId", 6101}}), "");
  EXPECT_EQ(owns(6101), 0);
  EXPECT_EQ(owns(6102), 1);
}

TEST_F(ArmoryRulesTest, ARefinedGemTakesNoMoreThanItNeeds) {
  gainGoods(player.visitor, 6105);
  gainGoods(player.visitor, 6109, 3);
  EXPECT_EQ(player.ask("CG_GEM_REFINE_CONFIRM", {{"index", (*find(6105))["index"]}}), "");
  EXPECT_EQ(owns(6105), 0);
  const Json refined = (*find(6150))["index"], strong = (*find(6109))["index"],
             weak = (*find(6101))["index"];
  const auto feed = [&](const Json& gems) {
    return player.ask("CG_REFINE_GEM_CONFIRM", {{"index", refined}, {"gems", gems}});
  };
  EXPECT_NE(feed(Json::array()), "");
  EXPECT_NE(feed({strong, strong, strong, strong}), "") << "there are three";
  EXPECT_NE(feed({refined}), "") << "itself";
  EXPECT_EQ(feed({weak, strong, strong, strong}), "");
  EXPECT_EQ(owns(6109), 2);
  EXPECT_EQ(owns(6101), 4);
  EXPECT_EQ((*find(6150))["extraInfo"]["isRefineGemFull"], 1);
  EXPECT_EQ((*find(6150))["baseAttrs"][0]["mainValue"], "+750");
  EXPECT_NE((*find(6150))["desc"].get<std::string>().find("+750 attack"), std::string::npos);
}

TEST_F(ArmoryRulesTest, ASoulWakesByStarsAndServesTheHeroWhoBearsIt) {
  const auto give = [&](int soul) {
    return player.ask("CG_MOVE_EQUIP_SOUL",
                      {{"equipSoulId", soul}, {"heroTempleId", hero()["heroID"]}});
  };
  const int attack = hero()["atk"], defence = hero()["defence"];
  EXPECT_EQ(give(1), "");
  EXPECT_EQ(hero()["atk"], attack + 20);
  EXPECT_NE(give(2), "") << "asleep";
  player.visitor.role()["weapons"]["1"] = {{"level", 1}, {"stars", 1}};
  EXPECT_EQ(give(2), "");
  EXPECT_EQ(hero()["defence"], defence + 20);
}

}  // namespace
