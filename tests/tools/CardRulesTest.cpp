// Cards, souls and stars are part of a hero's values, and leave no trace when they go.
#include <gtest/gtest.h>

#include "server/rules/Cards.h"
#include "support/ServerPlayer.h"

namespace {

struct CardRulesTest : testing::Test {
  Json& hero() { return *player.visitor.hero("heroID", 1); }
  std::string appoint(int card, int place) {
    return player.ask(
        "CG_LEAD_CARD_HERO",
        {{"cardHeroId", card}, {"targetHeroId", hero()["heroUUID"]}, {"index", place}});
  }
  ServerPlayer player;
};

TEST_F(CardRulesTest, WhatCardsBringGoesWithThem) {
  const int before = hero()["atk"];
  for (const int card : {11011, 11012, 11013})
    EXPECT_EQ(gainCard(player.visitor, card), CardGain::New);
  EXPECT_EQ(appoint(11011, 0), "");
  EXPECT_EQ(appoint(11012, -1), "");
  EXPECT_NE(appoint(11013, -1), "") << "the other places are still locked";
  EXPECT_NE(appoint(11013, 2), "");
  const int withCards = hero()["atk"];
  EXPECT_GT(withCards, before + 35 + 44 - 1) << "and more, for one of them suits him";
  EXPECT_EQ(
      player.ask("CG_CHOOSE_CARD_HERO_SKILLS", {{"heroId", hero()["heroUUID"]}, {"skillId", 1}}),
      "");
  EXPECT_EQ(hero()["atk"], withCards + 130);
  EXPECT_EQ(player.heard.back().first, "GC_CARDS_TOTAL_PROPS") << "its window follows";
  EXPECT_NE(player.ask("CG_SELL_CARD_HERO", {{"cardHeroId", 11011}}), "");
  for (const int card : {11011, 11012})
    EXPECT_EQ(player.ask("CG_UNLEAD_CARD_HERO", {{"cardHeroId", card}}), "");
  EXPECT_EQ(hero()["atk"], before);
  EXPECT_EQ(hero()["cardSkillID"], 0);
  EXPECT_EQ(player.ask("CG_SELL_CARD_HERO", {{"cardHeroId", 11011}}), "");
  EXPECT_EQ(ownedCard(player.visitor, 11011), nullptr);
}

TEST_F(CardRulesTest, ACardGrowsToItsFifthStarAndIsThenSold) {
  int copies = 0;
  while (gainCard(player.visitor, 11017) != CardGain::Sold) ++copies;
  EXPECT_EQ(copies, 1 + 2 + 3 + 4 + 5);
  EXPECT_EQ((*ownedCard(player.visitor, 11017))["cardHeroLevel"], 5);
}

TEST_F(CardRulesTest, TwoHeroesExchangeAllThatMakesThemStrong) {
  constexpr int ALL = 31;
  Json &other = *player.visitor.hero("heroID", 2), &plain = *player.visitor.hero("heroID", 4);
  const auto exchange = [&](const Json& with) {
    return player.ask("CG_QUICK_BATCH_SWAP_ITEMS", {{"fromHeroUUID", hero()["heroUUID"]},
                                                    {"toHeroUUID", with["heroUUID"]},
                                                    {"changeBits", ALL}});
  };
  const int bare = hero()["defence"];
  gainCard(player.visitor, 11011);
  EXPECT_EQ(appoint(11011, 0), "");
  player.ask("CG_CHOOSE_CARD_HERO_SKILLS", {{"heroId", hero()["heroUUID"]}, {"skillId", 1}});
  EXPECT_EQ(player.ask("CG_MOVE_EQUIP_SOUL", {{"equipSoulId", 1}, {"heroTempleId", 1}}), "");
  player.visitor.role()["stars"]["1"] = 7;
  player.comeBack();
  const Json strong = hero();
  EXPECT_GT(strong["defence"], bare);
  EXPECT_EQ(exchange(other), "");
  EXPECT_EQ(hero()["cardSkillID"], 0);
  EXPECT_EQ(other["cardSkillID"], 1);
  EXPECT_EQ(player.visitor.role()["stars"]["2"], 7);
  for (const char* given : {"cards", "souls"}) {
    EXPECT_TRUE(hero()["given"][given].empty()) << given;
    EXPECT_FALSE(other["given"][given].empty()) << given;
  }
  EXPECT_EQ(exchange(other), "");
  for (const char* value : {"atk", "defence", "matrixSoldier"})
    EXPECT_EQ(hero()[value], strong[value]) << value;
  EXPECT_EQ(exchange(plain), "");
  EXPECT_EQ((*ownedCard(player.visitor, 11011))["heroUuid"], hero()["heroUUID"])
      << "the other has no place for deputies";
}

TEST_F(CardRulesTest, AClearedStarMapGivesAllBack) {
  const Json before = hero();
  player.visitor.gain(9, 500);
  player.visitor.gain(16, 500);
  const int luck = player.visitor.number(ROLEBASE_STAR_LUCK);
  const auto light = [&](int point) {
    return player.ask("CG_ACTIVATE_STAR", {{"heroTemplateId", 1}, {"starPointId", point}});
  };
  EXPECT_NE(light(102), "") << "one after the other";
  for (const int point : {101, 102, 103, 104}) EXPECT_EQ(light(point), "");
  EXPECT_GT(hero()["atk"], before["atk"]);
  EXPECT_EQ(player.ask("CG_CLEAR_STAR_MAP", {{"heroTemplateId", 1}}), "");
  for (const char* value : {"atk", "defence", "matrixSoldier"})
    EXPECT_EQ(hero()[value], before[value]) << value;
  EXPECT_EQ(player.visitor.number(ROLEBASE_STAR_LUCK), luck);
}

}  // namespace
