// The campaign on the local server: what opens when, and who wins.
#include <gtest/gtest.h>

#include "game/constant/ConsumeType.h"
#include "support/Commander.h"
#include "support/Rounds.h"

namespace {

struct CampaignTest : testing::Test {
  CampaignTest() {
    player.realm.chance.seed(1);
    player.visitor.setNumbers({{ROLEBASE_LEVEL, 30}});
  }

  Json& role() { return player.visitor.role(); }
  void win(int stages) {
    Json won = Json::object();
    for (int stage = 1; stage <= stages; ++stage) won[std::to_string(stage)] = 1;
    role()["campaign"] = {{"won", won}, {"worn", Json::object()}};
  }
  std::string offer(int stage) { return player.ask("CG_REQUEST_RAID_INFO", {{"raidID", stage}}); }
  bool wins(int stage, Choosing choosing = Choosing::Never) {
    player.heard.clear();
    player.visitor.setNumbers({{ROLEBASE_FOOD, 9000}});
    EXPECT_EQ(offer(stage), "");
    return player.fight(choosing);
  }
  Json chapter(int id, int stage = 0) {
    player.heard.clear();
    EXPECT_EQ(player.ask("CG_REQUEST_RAID_CHAPTER_INFO", {{"chapterID", id}, {"raidID", stage}}),
              "");
    return player.last("GC_RAID_CHAPTER_INFO")["chapter"];
  }

  Commander player;
};

}  // namespace

// Each army as the quests bring it there, in gear that the shop sells by then,
// and with weapons that its steel pays for.
TEST_F(CampaignTest, FromTheFifthStageOnChoicesAndGrowthDecide) {
  constexpr int TRIES = std::max(1, rounds(4));
  win(60);
  int battles = 0, withBoth = 0, withGrowth = 0;
  for (const Json& chapter : player.realm.script.table("campaign")["chapters"]) {
    if (chapter.contains("of")) continue;
    const int first = chapter["from"], low = chapter["levels"][0], high = chapter["levels"][1];
    for (int stage = std::max(5, first); stage < first + 10; ++stage) {
      const int level = low + (high - low) * (stage - first) / 9;
      for (int i = 0; i < TRIES; ++i, ++battles) {
        player.dress(0);
        player.forge(0);
        player.raise(1);
        EXPECT_FALSE(wins(stage)) << stage << " without choices and growth";
        player.dress(level < 10 ? 2 : level < 20 ? 3 : 4);
        player.forge(level / 2);
        player.raise(level);
        withGrowth += wins(stage);
        player.rest();
        withBoth += wins(stage, Choosing::Wisely);
      }
    }
  }
  EXPECT_GT(withBoth, battles * 3 / 4);
  EXPECT_LT(withGrowth, battles * 2 / 3);
}

TEST_F(CampaignTest, AChapterBeginsNoWeakerThanTheOneBeforeEnds) {
  win(60);
  const auto strength = [&](int stage) {
    EXPECT_EQ(offer(stage), "");
    const Json& form = role()["battles"]["offer"];
    double whole = 0;
    for (const int id : form["enemies"]) {
      const Json enemy = opponentOf(player.realm, id, form);
      whole += enemy["hpMax"].get<double>() * enemy["atk"].get<double>();
    }
    return whole;
  };
  for (int last = 10; last < 60; last += 10)
    EXPECT_GE(strength(last + 1), 0.95 * strength(last)) << last;
}

TEST_F(CampaignTest, ANewLordWinsTheFirstThreeStagesWhateverHappens) {
  for (int stage = 1; stage <= 3; ++stage) {
    for (Json& hero : role()["heroes"])
      hero.update({{"hp", hero["hpMax"].get<int>() / 8}, {"heroState", 4}});
    EXPECT_TRUE(wins(stage)) << stage;
  }
}

TEST_F(CampaignTest, TheFourthStageFallsOnceOneHeroHasRisenByTwoLevels) {
  win(3);
  constexpr int TRIES = 60;
  int won = 0;
  for (int i = 0; i < TRIES; ++i) {
    player.raise(1);
    won += wins(4, Choosing::Wisely);
  }
  EXPECT_EQ(won, 0);
  for (int i = 0; i < TRIES; ++i) {
    player.raise(1);
    role()["heroes"][static_cast<std::size_t>(i % 5)]["level"] = 3;
    strengthenHeroes(player.visitor);
    for (Json& hero : role()["heroes"]) hero["hp"] = hero["hpMax"].get<int>() * 2 / 3;
    won += wins(4);
  }
  EXPECT_EQ(won, TRIES);
}

TEST_F(CampaignTest, TheAdvisorExplainsTacticsOnceAndAfterADefeatWhatWouldHaveHelped) {
  win(9);
  const auto explains = [&] {
    player.raise(6);
    wins(9, Choosing::Wisely);
    return !player.last("GC_DIALOGUE_CONTENT").is_null();
  };
  EXPECT_TRUE(explains());
  EXPECT_FALSE(explains());
  const auto advises = [&](int heroes, int percent, const char* need) {
    player.raise(heroes);
    for (Json& hero : role()["heroes"]) hero["hp"] = hero["hpMax"].get<int>() * percent / 100;
    EXPECT_EQ(offer(9), "");
    player.ask("CG_REQUEST_BATTLEFAIL_DIALOGUE", {});
    const Json& advice = player.realm.script.table("campaign")["advice"][need];
    const std::string words = advice["contents"][0];
    return player.last("GC_DIALOGUE_CONTENT")["steps"][0]["contents"][0] ==
           inLanguage(words, "en_US");
  };
  EXPECT_TRUE(advises(7, 50, "refill"));
  EXPECT_TRUE(advises(3, 100, "train"));
  EXPECT_TRUE(advises(9, 100, "tactics"));
}

TEST_F(CampaignTest, EnemiesStandUnderTheirOwnFlagAndTheEndNamesTheirLeader) {
  win(60);
  const struct {
    int stage, country;
    const char* leader;
  } CASES[] = {{10, 10, "Zhang Jiao"},
               {15, 0, "Lü Bu"},
               {21, 7, "Yan Liang"},
               {40, 1, "Cao Cao"},
               {50, 8, "Liu Zhang"}};
  for (const auto& [stage, country, leader] : CASES) {
    player.raise(30);
    wins(stage);
    const Json battle = player.last("GC_ENTER_BATTLEFIELD");
    for (const Json& enemy : battle["awaitDefenseHeros"])
      EXPECT_EQ(enemy["country"], country) << stage;
    EXPECT_EQ(player.last("GC_BATTLE_FINISH_REWARD")["enemyName"], leader) << stage;
  }
}

TEST_F(CampaignTest, ChaptersOpenOneAfterTheOtherAndBranchesBesideThem) {
  EXPECT_NE(offer(2), "");
  EXPECT_NE(offer(9999), "");
  EXPECT_NE(player.ask("CG_REQUEST_RAID_CHAPTER_INFO", {{"chapterID", 2}, {"raidID", 0}}), "");
  EXPECT_TRUE(wins(1));
  const Json first = chapter(0);
  EXPECT_EQ(first["chapterID"], 1);
  EXPECT_EQ(first["previousChapterID"], 0);
  EXPECT_EQ(first["finished"], 0);
  EXPECT_EQ(first["branchChapterUnlocked"], 0);
  EXPECT_EQ(first["raids"][0]["finished"], 1);
  EXPECT_EQ(first["raids"][1]["unlocked"], 1);
  EXPECT_EQ(first["raids"][1]["previousRaidID"], 1);
  EXPECT_EQ(first["raids"][2]["unlocked"], 0);
  EXPECT_TRUE(wins(2));
  EXPECT_EQ(player.last("GC_RAID_CHAPTER_INFO")["chapter"]["raids"][2]["unlocked"], 1)
      << "he may wait before the map";
  win(10);
  EXPECT_EQ(chapter(0)["chapterID"], 2) << "the one that he has reached";
  EXPECT_EQ(chapter(0, 3)["chapterID"], 1) << "the one that holds the stage";
  EXPECT_EQ(chapter(0, 25)["chapterID"], 2) << "that stage is still closed";
  EXPECT_EQ(chapter(1)["branchChapterUnlocked"], 1);
  const Json branch = chapter(101);
  EXPECT_EQ(branch["isBranch"], 1);
  EXPECT_EQ(branch["previousChapterID"], 1);
}

TEST_F(CampaignTest, ABranchStageIsWornDownAndBegunAnewForGold) {
  constexpr int STAGE = 1001;
  const auto reset = [&] {
    return player.ask("CG_CONFIRM_CONSUME", {{"consumeType", ConsumeType::BRANCH_RAID_RESET},
                                             {"consumeParameters", {STAGE}}});
  };
  win(10);
  player.raise(20);
  EXPECT_TRUE(wins(STAGE));
  EXPECT_EQ(chapter(101)["raids"][0]["percentage"], 50);
  EXPECT_EQ(chapter(101)["raids"][1]["unlocked"], 0);
  const int gold = player.visitor.gold();
  EXPECT_NE(reset(), "");
  EXPECT_TRUE(wins(STAGE));
  EXPECT_EQ(chapter(101)["raids"][0]["finished"], 1);
  EXPECT_EQ(chapter(101)["raids"][1]["unlocked"], 1);
  EXPECT_NE(offer(STAGE), "") << "it has to be begun anew first";
  player.heard.clear();
  EXPECT_EQ(reset(), "");
  EXPECT_EQ(player.last("GC_RAID_CHAPTER_INFO")["chapter"]["raids"][0]["finished"], 0);
  EXPECT_EQ(player.visitor.gold(), gold - 10);
  EXPECT_EQ(offer(STAGE + 1), "") << "it has been open";
  for (int i = 0; i < 5; ++i) {
    player.raise(1);
    EXPECT_FALSE(wins(STAGE)) << "without a victory it stays open";
  }
  player.raise(20);
  EXPECT_TRUE(wins(STAGE));
  EXPECT_EQ(chapter(101)["raids"][0]["finished"], 1);
}

TEST_F(CampaignTest, WhatABranchHasOpenedStaysOpenWhenItsStagesBeginAnew) {
  const struct {
    const char* what;
    Json won, worn;
    int open, reset = 0;
  } CASES[] = {{"a victory and a defeat", {{"1001", 1}}, {{"1001", 75}}, 1},
               {"only defeats", Json::object(), {{"1001", 100}}, 2, 1001},
               {"the one behind it", {{"1002", 2}}, {{"1001", 100}, {"1002", 100}}, 3, 1002},
               {"both", {{"1002", 2}}, {{"1001", 0}, {"1002", 100}}, 3, 1002},
               {"in earlier days", {{"1001", 2}}, Json::object(), 2},
               {"in earlier days, and went on", Json::object(), {{"1002", 25}}, 2},
               {"all, in earlier days", {{"1001", 2}, {"1002", 3}}, Json::object(), 3}};
  for (const auto& [what, won, worn, open, reset] : CASES) {
    win(10);
    role()["campaign"]["won"].update(won);
    role()["campaign"]["worn"] = worn;
    if (reset > 0) {
      EXPECT_EQ(player.ask("CG_CONFIRM_CONSUME", {{"consumeType", ConsumeType::BRANCH_RAID_RESET},
                                                  {"consumeParameters", {reset}}}),
                "");
    }
    const Json branch = chapter(101);
    int unlocked = 0;
    for (const Json& stage : branch["raids"]) unlocked += stage["unlocked"].get<int>();
    EXPECT_EQ(unlocked, open) << what;
  }
}
