// The campaign on the local server: what opens when, and who wins.
#include <gtest/gtest.h>

#include <ranges>

#include "game/constant/ConsumeType.h"
#include "server/rules/Field.h"
#include "server/rules/Roster.h"
#include "support/ServerPlayer.h"

namespace {

struct CampaignTest : testing::Test {
  CampaignTest() { player.visitor.setNumbers({{ROLEBASE_LEVEL, 30}}); }

  Json& role() { return player.visitor.role(); }
  void win(int stages) {
    Json won = Json::object();
    for (int stage = 1; stage <= stages; ++stage) won[std::to_string(stage)] = 1;
    role()["campaign"] = {{"won", won}, {"worn", Json::object()}};
  }
  // All heroes are fit, and as high as that.
  void raise(int level) {
    for (Json& hero : role()["heroes"]) {
      hero.update(heroValues(player.realm, hero["heroID"], level));
      hero.update({{"hp", hero["hpMax"]}, {"heroState", 4}});
    }
  }
  std::string fight(int stage) {
    player.pass(1s);
    player.visitor.setNumbers({{ROLEBASE_FOOD, 9000}});
    const std::string refusal = player.ask("CG_REQUEST_RAID_INFO", {{"raidID", stage}});
    if (!refusal.empty()) return refusal;
    Json heroes = Json::array();
    for (const Json& hero : role()["heroes"]) {
      if (hero["isWaiting"] == 0) heroes.push_back(hero["heroUUID"]);
    }
    const std::string lack = player.ask(
        "CG_START_BATTLE", {{"id", role()["battles"]["offer"]["id"]}, {"joinBattleHeros", heroes}});
    if (lack.empty()) Field(player.visitor, *shownBattle(player.visitor)).playAll();
    return lack;
  }
  bool wins(int stage) {
    player.heard.clear();
    EXPECT_EQ(fight(stage), "");
    return last("GC_BATTLE_FINISH_REWARD")["win"] == 0;
  }
  Json last(const std::string& message) {
    for (const auto& [name, fields] : player.heard | std::views::reverse) {
      if (name == message) return fields;
    }
    return {};
  }
  Json chapter(int id, int stage = 0) {
    player.heard.clear();
    EXPECT_EQ(player.ask("CG_REQUEST_RAID_CHAPTER_INFO", {{"chapterID", id}, {"raidID", stage}}),
              "");
    return last("GC_RAID_CHAPTER_INFO")["chapter"];
  }

  ServerPlayer player;
};

}  // namespace

TEST_F(CampaignTest, AFitArmyOfItsLevelWinsEachStageOfTheMainRoad) {
  win(60);
  for (const Json& chapter : player.realm.script.table("campaign")["chapters"]) {
    const int first = chapter["from"];
    if (chapter.contains("of")) continue;
    for (int stage = first; stage < first + 10; ++stage) {
      int won = 0;
      for (int i = 0; i < 5; ++i) {
        raise(chapter["levels"][1].get<int>() + 1);
        won += wins(stage);
      }
      EXPECT_GE(won, 3) << stage;
    }
  }
}

TEST_F(CampaignTest, ANewLordWinsTheFirstThreeStagesWhateverHappens) {
  for (int stage = 1; stage <= 3; ++stage) {
    for (Json& hero : role()["heroes"]) hero["hp"] = hero["hpMax"].get<int>() / 8;
    EXPECT_TRUE(wins(stage)) << stage;
  }
}

TEST_F(CampaignTest, TheFourthStageFallsOnceOneHeroHasRisenByTwoLevels) {
  win(3);
  constexpr int TRIES = 60;
  int won = 0;
  for (int i = 0; i < TRIES; ++i) {
    raise(1);
    won += wins(4);
  }
  EXPECT_EQ(won, 0);
  for (int i = 0; i < TRIES; ++i) {
    raise(1);
    Json& hero = role()["heroes"][static_cast<std::size_t>(i % 5)];
    hero.update(heroValues(player.realm, hero["heroID"], 3));
    for (Json& other : role()["heroes"]) other["hp"] = other["hp"].get<int>() * 2 / 3;
    won += wins(4);
  }
  EXPECT_EQ(won, TRIES);
}

TEST_F(CampaignTest, ChaptersOpenOneAfterTheOtherAndBranchesBesideThem) {
  raise(10);
  EXPECT_NE(fight(2), "");
  EXPECT_NE(fight(9999), "");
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
  raise(12);
  EXPECT_TRUE(wins(STAGE));
  EXPECT_EQ(chapter(101)["raids"][0]["percentage"], 50);
  EXPECT_EQ(chapter(101)["raids"][1]["unlocked"], 0);
  const int gold = player.visitor.gold();
  EXPECT_NE(reset(), "");
  EXPECT_TRUE(wins(STAGE));
  EXPECT_EQ(chapter(101)["raids"][0]["finished"], 1);
  EXPECT_EQ(chapter(101)["raids"][1]["unlocked"], 1);
  EXPECT_NE(fight(STAGE), "") << "it has to be begun anew first";
  player.heard.clear();
  EXPECT_EQ(reset(), "");
  EXPECT_EQ(last("GC_RAID_CHAPTER_INFO")["chapter"]["raids"][0]["finished"], 0);
  EXPECT_EQ(player.visitor.gold(), gold - 10);
}
