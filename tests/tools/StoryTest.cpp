// What a role meets from its first minute on, and what it can own, as the server's tables tell it.
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <functional>
#include <iterator>
#include <set>

#include "game/common/managers/WindowTable.h"
#include "game/constant/ConsumeType.h"
#include "packer/AlbumText.h"
#include "server/rules/Goods.h"
#include "server/rules/Items.h"
#include "server/rules/Levels.h"
#include "server/rules/Roster.h"
#include "server/rules/Story.h"
#include "server/rules/World.h"
#include "support/ServerPlayer.h"

namespace {

// Such as end the quest; of a range the first ones.
Json detailsOf(const Json& quest) {
  Json details = quest.value("with", Json::object());
  for (Json& detail : details)
    if (detail.is_array()) detail = Json(detail[0]);
  return details;
}

struct Player : ServerPlayer {
  void walk(int id) {
    const int steps = static_cast<int>(Story(realm).quest(id).value("steps", Json::array()).size());
    ask("CG_FINISH_NEWBIE_STEP", {{"newbieID", id}, {"stepID", steps}});
  }
  void seeQuests() {
    ask("CG_REQUEST_QUEST_LIST", {{"questType", 1}});
    for (int i = 0; state()["open"].empty() && i < 24; ++i) {  // contests take turns
      pass(10min);
      ask("CG_REQUEST_QUEST_LIST", {{"questType", 1}});
    }
  }
  Json& state() { return visitor.role()["story"]; }

  // Does what a quest asks for, as often as it takes, and takes its reward.
  void finish(int id) {
    const Json quest = Story(realm).quest(id);
    const Json ends = quest.value("ends", Json());
    for (int i = 0; !ends.is_null() && i < quest.value("times", 1); ++i)
      visitor.report(ends.is_array() ? ends[0] : ends, detailsOf(quest));
    walk(id);
    ask("CG_RECEIVE_QUEST_BONUS", {{"questID", id}});
    seeQuests();
  }
};

using Look = std::function<void(const Json& quest)>;

// Plays until no quest is left; returns which came when.
std::vector<int> playThrough(
    Player& player, const Look& look = [](const Json&) {}) {
  std::vector<int> order;
  player.seeQuests();
  while (!player.state()["open"].empty()) {
    const int id = player.state()["open"][0]["id"];
    if (!order.empty() && order.back() == id) {
      ADD_FAILURE() << id << " can't be finished";
      break;
    }
    order.push_back(id);
    player.walk(id);
    look(Story(player.realm).quest(id));
    player.finish(id);
  }
  return order;
}

// What must be open for a link of the client's JumpManager to lead somewhere; 0: nothing.
int neededFor(const Json& link) {
  if (link.empty()) return 0;
  constexpr int CAMPAIGN = 11, WORLD = 12, ARENA = 54;
  const std::map<int, int> SCREENS{{6, CAMPAIGN}, {7, WORLD}, {8, ARENA}},
      AREAS{{1, 13}, {2, 14}, {3, 15}, {4, 16}, {5, 17}, {6, 18}},
      OPENED_WITH{{1423, 5003}, {5004, 5003}, {1603, 72}};  // tabs that the client adds by itself
  const int target = std::atoi(link[1].get<std::string>().c_str());
  switch (link[0].get<std::string>()[0]) {
    case '1':
      return SCREENS.at(target);
    case '2':
      if (OPENED_WITH.contains(target)) return OPENED_WITH.at(target);
      return groupWith(target) ? target : 0;
    case '3':
      return CAMPAIGN;
    case '4':
      return AREAS.at(target);
    case '6':
      return WORLD;
  }
  ADD_FAILURE() << "no such link " << link;
  return 0;
}

// All that the files of a folder say.
std::string textOf(const std::string& folder) {
  std::string text;
  for (const auto& entry : std::filesystem::directory_iterator(projectFile(folder))) {
    std::ifstream file(entry.path());
    text.append(std::istreambuf_iterator<char>(file), {});
  }
  return text;
}

TEST(StoryTest, EachQuestComesAndCanBeFinished) {
  Player player;
  std::size_t count = 0;
  for (const Json& chapter : player.realm.script.table("quests"))
    count += chapter.value("quests", Json::array()).size();
  EXPECT_EQ(playThrough(player).size(), count);
}

TEST(StoryTest, FeaturesOpenInTheOrderInWhichAPlayerLearnsThem) {
  Player player;
  const std::vector<std::vector<int>> STAGES{{8, 2503, 10, 7, 13}, {2, 1302, 11},
                                             {1301, 1102, 81},     {1001, 1401, 1601, 12},
                                             {1201, 5001, 54},     {5103, 1602, 7001, 8001},
                                             {74, 68, 89, 79}};
  std::map<int, std::size_t> since;
  player.seeQuests();
  for (std::size_t done = 0; !player.state()["open"].empty(); ++done) {
    for (const Json& id : player.visitor.role()["functions"]) since.emplace(id, done);
    player.finish(player.state()["open"][0]["id"]);
  }
  for (const Json& id : player.visitor.role()["functions"]) since.emplace(id, 1000);
  for (std::size_t stage = 1; stage < STAGES.size(); ++stage) {
    for (const int later : STAGES[stage]) {
      ASSERT_TRUE(since.contains(later)) << later << " is never opened";
      for (const int sooner : STAGES[stage - 1])
        EXPECT_LE(since[sooner], since[later]) << sooner << " and " << later;
    }
  }
}

// As the city leads: its first quest each time, but for one that is done as soon as it is open. A
// quest may ask for several fights; one is enough.
void expectFights(int early) {
  constexpr int MOST = 6;
  const std::set<std::string> FIGHTS{
      "stage won",    "stage fought", "CG_BATTLE_AUTO",         "CG_CHALLENGE_TOWER_BARRIER",
      "tower gate",   "arena fought", "CG_SELECT_ARENA_TARGET", "CG_START_BARBARIAN_TRIALL",
      "CG_CHALLENGE", "star won",     "city captured"};
  const auto isFight = [&](const Json& quest) {
    const Json steps = quest.value("steps", Json::array()), ends = quest.value("ends", Json());
    return (ends.is_string() && FIGHTS.contains(ends)) ||
           std::ranges::any_of(steps, [](const Json& step) { return step.contains("battle"); });
  };
  Player player;
  std::vector<int> quiet, stages;
  std::size_t count = 0;
  for (player.seeQuests(); !player.state()["open"].empty(); ++count) {
    const auto isEarly = [=](const Json& open) { return open["id"] == early; };
    const bool isNow = std::ranges::any_of(player.state()["open"], isEarly);
    const Json first = player.told("GC_QUEST_LIST")["quests"][0]["questID"];
    const Json quest = Story(player.realm).quest(isNow ? early : first.get<int>());
    if (quest["id"] == first) quiet.push_back(quest["id"]);
    if (isFight(quest)) {
      quiet.clear();
      player.visitor.gain(
          rewardsOf(player.realm, {{"20", experienceAt(player.visitor.number(ROLEBASE_LEVEL))}}));
    }
    const Json stage = detailsOf(quest).value("stage", Json(0));
    if (stage > 0 && stage < 1000) stages.push_back(stage);
    EXPECT_LE(quiet.size(), MOST) << "without a fight: " << Json(quiet);
    player.finish(quest["id"]);
  }
  EXPECT_GT(count, 100u);
  EXPECT_TRUE(std::ranges::is_sorted(stages)) << Json(stages);
}

TEST(StoryTest, NobodyPassesMoreThanSixQuestsWithoutAFight) { expectFights(0); }

TEST(StoryTest, WhoeverDoesAQuestAheadFindsTheStagesInTheirOrderAndNoLackOfFights) {
  constexpr int FEAST = 1021, ROSTER = 354, LEGION = 681;
  for (const int early : {FEAST, ROSTER, LEGION}) {
    SCOPED_TRACE(early);
    expectFights(early);
  }
}

TEST(StoryTest, WhatAPlayerHasDoneBeforeHisQuestCameCounts) {
  Player player;
  player.visitor.report("CG_AIM_LEVEL_REWARD", Json::object());
  player.seeQuests();
  player.finish(1);
  const Story story(player.realm);
  for (const Json& open : player.state()["open"])
    EXPECT_EQ(story.isDone(player.visitor.role(), open), open["id"] == 3) << open;
}

// Quests 22 and 403 were in tables of earlier days, when the campaign's stages had fewer.
TEST(StoryTest, WhoComesFromTheMiddleOfAnOlderRoadGoesOn) {
  Player player;
  player.visitor.setNumbers({{ROLEBASE_LEVEL, 9}});
  player.visitor.role()["campaign"] = {{"won", {{"1", 1}, {"5", 2}, {"6", 1}}}};
  player.state() = {
      {"open", {{{"id", 22}, {"steps", 0}}, {{"id", 403}, {"steps", 1}}}},
      {"done", {1, 101, 151, 201, 202, 203, 207, 351, 352, 204, 251, 301, 221, 401, 451, 402}},
      {"counts", Json::object()}};
  player.leave();
  player.comeBack();
  player.seeQuests();
  std::map<int, bool> isDone;
  for (const Json& open : player.state()["open"])
    isDone[open["id"]] = Story(player.realm).isDone(player.visitor.role(), open);
  EXPECT_TRUE(isDone.contains(222) && isDone[222]) << "the sixth stage needn't be won again";
  EXPECT_FALSE(isDone.contains(22) || isDone.contains(403));
  EXPECT_GT(playThrough(player).size(), 80u);
}

TEST(StoryTest, AGuideToAStageLeadsToTheFirstThatIsNotWon) {
  constexpr int SIXTH = 222, CHANGAN = 209, CAVE = 231;
  Player player;
  Json& won = player.visitor.role()["campaign"]["won"];
  const auto goal = [&](int id) {
    const Json told = player.told("GC_QUEST_LIST");
    for (const Json& quest : told["quests"])
      if (quest["questID"] == id) return quest["guideParameters"][1].get<std::string>();
    return std::string("not open");
  };
  const auto win = [&](int stage) {
    won[std::to_string(stage)] = 1;
    player.visitor.report("stage won", {{"stage", stage}});
  };
  for (int stage = 1; stage <= 4; ++stage) won[std::to_string(stage)] = 1;
  for (const int id : {SIXTH, CHANGAN, CAVE})
    player.state()["open"].push_back({{"id", id}, {"steps", 9}});
  player.seeQuests();
  player.visitor.told["list"] = true;
  for (const int id : {SIXTH, CHANGAN, CAVE}) EXPECT_EQ(goal(id), "5") << id;
  win(5);
  EXPECT_EQ(goal(SIXTH), "6") << "he needn't ask";
  win(6);
  EXPECT_EQ(goal(SIXTH), "6");
  EXPECT_EQ(goal(CHANGAN), "7");
  EXPECT_EQ(goal(CAVE), "1001") << "where the branch begins";
  player.visitor.role()["campaign"]["worn"] = {{"1001", 100}};
  EXPECT_EQ(player.ask("CG_CONFIRM_CONSUME", {{"consumeType", ConsumeType::BRANCH_RAID_RESET},
                                              {"consumeParameters", {1001}}}),
            "");
  player.visitor.report("CG_CONFIRM_CONSUME");
  EXPECT_EQ(goal(CAVE), "1002") << "it is open, though the first has begun anew";
}

TEST(StoryTest, TheNearestForeignCityIsTheGoalUntilItFalls) {
  Player player;
  player.seeQuests();
  const std::set<int> before = Story(player.realm).before(606);
  player.state() = {{"open", Json::array()}, {"done", before}, {"counts", Json::object()}};
  player.seeQuests();
  const auto goal = [&] {
    const Json told = player.told("GC_QUEST_LIST");
    for (const Json& quest : told["quests"])
      if (quest["questID"] == 606) return std::stoi(quest["guideParameters"][1].get<std::string>());
    return 0;
  };
  const int first = goal();
  ASSERT_GT(first, 0);
  EXPECT_FALSE(isOwn(player.visitor, first));
  cityOf(player.realm, first)["country"] = player.visitor.number(ROLEBASE_COUNTRY);
  player.visitor.report("harvested");
  EXPECT_NE(goal(), first);
  EXPECT_FALSE(isOwn(player.visitor, goal()));
}

TEST(StoryTest, TheSetsQuestComesWithItsLastPiece) {
  constexpr int SET = 152;
  Player player;
  const auto isOpen = [&] {
    player.seeQuests();
    const Json& open = player.state()["open"];
    return std::ranges::any_of(open, [](const Json& each) { return each["id"] == SET; });
  };
  player.seeQuests();
  for (const int id : Story(player.realm).before(SET)) player.state()["done"].push_back(id);
  for (int stage = 1; stage <= 30; ++stage) player.visitor.report("stage won", {{"stage", stage}});
  player.visitor.report("CG_COMPILE_ADORN");
  EXPECT_FALSE(isOpen());
  for (int time = 0; time < 2; ++time)
    player.visitor.report("tower gate", {{"floor", 2}, {"gate", 1}});
  EXPECT_TRUE(isOpen());
  EXPECT_EQ(countGoods(player.visitor, 1736), 1) << "a find comes once";
}

TEST(StoryTest, TenOfferingsCountHoweverTheyArePaid) {
  Player player;
  const Json ten{{"consumeType", ConsumeType::SACRIFICE}, {"consumeParameters", {1, 1}}};
  EXPECT_EQ(player.ask("CG_CONFIRM_CONSUME", ten), "");
  EXPECT_EQ(player.state()["counts"]["452"], 1);
}

TEST(StoryTest, TheTreasuryAmongTheHomesIsNone) {
  constexpr int TREASURY = 12, HOME = 6;
  Player player;
  const auto raise = [&](int index) {
    EXPECT_EQ(player.ask("CG_UPGRADE_BUILDING", {{"areaType", 1}, {"index", index}}), "");
    return player.state()["counts"].contains("401");
  };
  EXPECT_FALSE(raise(TREASURY));
  EXPECT_TRUE(raise(HOME));
}

TEST(StoryTest, OnlyWhoHasRolledNewStatsIsStronger) {
  Player player;
  Json& hero = player.visitor.role()["heroes"][0];
  hero["quality"] = 6;
  const Json asked{{"heroUUDID", hero["heroUUID"]}, {"enhanceType", 1}};
  const auto close = [&] {
    player.ask("CG_HERO_ENHANCE_CANCEL", asked);
    player.visitor.report("CG_HERO_ENHANCE_CANCEL", asked);
    return player.state()["counts"].contains("102");
  };
  EXPECT_FALSE(close());
  EXPECT_EQ(player.ask("CG_START_HERO_ENHANCE", asked), "");
  EXPECT_TRUE(close());
}

TEST(StoryTest, WhatIsLearnedFirstStandsFirstAndLongFightsLast) {
  Player player;
  const std::vector<int> OPEN{208, 1021, 251, 351, 224};
  Json& story = player.state();
  story["open"] = Json::array();
  for (const Json& chapter : player.realm.script.table("quests")) {
    for (const Json& quest : chapter.value("quests", Json::array())) {
      const bool isOpen = std::ranges::count(OPEN, quest["id"].get<int>()) > 0;
      isOpen ? story["open"].push_back({{"id", quest["id"]}, {"steps", 9}})
             : story["done"].push_back(quest["id"]);
    }
  }
  player.seeQuests();
  const auto& [message, list] = player.heard.back();
  ASSERT_EQ(message, "GC_QUEST_LIST");
  std::vector<int> told;
  for (const Json& quest : list["quests"]) told.push_back(quest["questID"]);
  EXPECT_EQ(told, (std::vector{224, 351, 251, 1021, 208})) << "a fight calls before all others";
  player.visitor.report("battle lost", {{"type", 0},
                                        {"kills", 0},
                                        {"losses", 0},
                                        {"country", 0},
                                        {"lord", ""},
                                        {"enemies", Json::array()}});
  EXPECT_EQ(player.told("GC_QUEST_LIST")["quests"][0]["questID"], 351) << "but not at once again";
}

TEST(StoryTest, EachQuestLeadsToWhatIsOpenAndEndsWithADeedThatARuleKnows) {
  Player player;
  const std::string rules = textOf("tools/server/rules"), names = textOf("src/game/constant");
  const auto isKnown = [&](const std::string& deed) {
    const BookMessage* request = player.realm.book.message(deed);
    if (!deed.starts_with("CG_")) return rules.find("report(\"" + deed + "\"") != rules.npos;
    return request && request->isRequest() &&
           (Requests::find(deed) || player.realm.script.answer(deed, Json::object()));
  };
  playThrough(player, [&](const Json& quest) {
    Json ends = quest.value("ends", Json::array());
    if (!ends.is_array()) ends = Json::array({ends});
    for (const std::string deed : ends) EXPECT_TRUE(isKnown(deed)) << quest["id"] << deed;
    const int needed = neededFor(quest.value("guide", Json::array()));
    const Json& open = player.visitor.role()["functions"];
    EXPECT_TRUE(needed == 0 || std::ranges::count(open, Json(needed)) > 0)
        << quest["id"] << " leads to " << needed << ", which is closed";
    for (const Json& step : quest.value("steps", Json::array())) {
      if (!step.contains("point")) continue;
      const std::string target = step["point"][0], list = target.substr(0, target.rfind('_'));
      const bool isTab = groupWith(std::atoi(target.c_str())) != nullptr;
      const auto isNamed = [&](const std::string& name) {
        return names.find('"' + name + '"') != names.npos;
      };
      EXPECT_TRUE(isTab || isNamed(target) || isNamed(list)) << quest["id"] << target;
    }
  });
}

TEST(DailiesTest, TheyEndWithWhatTheyAskForAndOfferWhatIsOpen) {
  Player player;
  const auto accepted = [&] {
    player.ask("CG_REQUEST_DAILY_QUEST_LIST", {});
    for (const Json& quest : player.visitor.role()["dailyQuests"])
      player.ask("CG_RECEIVE_DAILY_QUEST", {{"questID", quest["questID"]}});
    return player.visitor.role()["dailyQuests"].size();
  };
  player.seeQuests();
  ASSERT_EQ(accepted(), 3u);
  const Json first = player.visitor.role()["dailyQuests"][0], claim{{"questID", first["questID"]}};
  player.pass(1h);
  EXPECT_NE(player.ask("CG_RECEIVE_DAILY_QUEST_BONUS", claim), "") << "time alone does nothing";
  const Json& form =
      player.realm.script.table("dailies")[std::to_string(first["questID"].get<int>() / 10)];
  const std::string deed = form["ends"].is_array() ? form["ends"][0] : form["ends"];
  for (int i = 0; i < first["requestCount"]; ++i) {
    Json details = detailsOf(form);
    if (form.contains("each")) details[form["each"].get<std::string>()] = i;
    player.visitor.report(deed, details);
  }
  EXPECT_EQ(player.ask("CG_RECEIVE_DAILY_QUEST_BONUS", claim), "");
  EXPECT_NE(player.ask("CG_RECEIVE_DAILY_QUEST_BONUS", claim), "") << "once is enough";
  player.pass(24h);
  EXPECT_EQ(accepted(), 3u);
  for (const Json& quest : player.visitor.role()["dailyQuests"]) EXPECT_EQ(quest["curCount"], 0);
}

TEST(DailiesTest, TenOfferingsAtOnceAreTen) {
  constexpr int FIVE_OFFERINGS = 61;
  Player player;
  player.seeQuests();
  player.ask("CG_REQUEST_DAILY_QUEST_LIST", {});
  Json& quest = player.visitor.role()["dailyQuests"][0];
  quest.update({{"questID", FIVE_OFFERINGS}, {"isAccept", 1}, {"requestCount", 5}});
  player.visitor.report("offerings made", {{"times", 1}});
  EXPECT_EQ(quest["curCount"], 1);
  player.visitor.report("offerings made", {{"times", 10}});
  EXPECT_EQ(quest["curCount"], 5);
  EXPECT_EQ(quest["isFinished"], 1);
}

TEST(DailiesTest, OneHeroWhoseTroopsComeAtOnceIsNotTwo) {
  constexpr int TWO_HEROES = 31;
  Player player;
  player.seeQuests();
  player.ask("CG_REQUEST_DAILY_QUEST_LIST", {});
  Json& quest = player.visitor.role()["dailyQuests"][0];
  quest.update({{"questID", TWO_HEROES}, {"isAccept", 1}, {"requestCount", 2}});
  player.visitor.report("CG_START_RECRUIT", {{"heroUUDID", 7}});
  player.visitor.report("CG_SPEED_RECRUIT", {{"heroUUDID", 7}});
  EXPECT_EQ(quest["curCount"], 1);
  player.visitor.report("CG_START_RECRUIT", {{"heroUUDID", 8}});
  EXPECT_EQ(quest["isFinished"], 1);
}

TEST(DailiesTest, WhatTheBuildersBeginByOrderCounts) {
  constexpr int TWO_BUILDINGS = 21;
  Player player;
  player.seeQuests();
  player.ask("CG_REQUEST_DAILY_QUEST_LIST", {});
  Json& quest = player.visitor.role()["dailyQuests"][0];
  quest.update({{"questID", TWO_BUILDINGS}, {"isAccept", 1}, {"requestCount", 2}});
  player.ask("CG_START_AUTO_UPGRADE", {{"areaType", 1}});
  EXPECT_EQ(quest["isFinished"], 1);
}

TEST(DailiesTest, ThreeStarsBringMoreThanAVictoryAtAnyLevel) {
  Player player;
  player.seeQuests();
  for (const int level : {1, 10, 40}) {
    player.visitor.setNumbers({{ROLEBASE_LEVEL, level}});
    player.pass(24h);
    player.ask("CG_REQUEST_DAILY_QUEST_LIST", {});
    for (const Json& quest : player.visitor.role()["dailyQuests"]) {
      const int stars = quest["questID"].get<int>() % 10;
      const auto& bonuses = quest["bonuses"];
      const auto learned =
          std::ranges::find_if(bonuses, [](const Json& bonus) { return bonus["bonusType"] == 20; });
      ASSERT_NE(learned, bonuses.end()) << quest;
      EXPECT_GT((*learned)["bonusValue"].get<int>() * 3, experienceAt(level) * stars) << level;
    }
  }
}

TEST(BelongingsTest, EveryHeroAndItemHasAllThatClientsShowAndAPicture) {
  const Player player;
  const Realm& realm = player.realm;
  std::set<std::string> pictures;
  for (const AlbumFile& file : readAlbums(projectFile("art/albums"))) pictures.insert(file.path);
  const auto isWhole = [&](const char* record, const Json& made) {
    const std::set<std::string> PLACE{
        "bagId", "index", "uuid", "extraInfo", "expire", "order", "hireDateInSeconds"};
    for (const BookField& field : realm.book.record(record)->fields)
      EXPECT_TRUE(made.contains(field.name) || PLACE.contains(field.name)) << field.name << made;
  };
  for (const auto& [id, form] : realm.script.table("goods")["goods"].items()) {
    isWhole("CommonItem", goodsOf(realm, std::stoi(id)));
    EXPECT_TRUE(pictures.contains("image/item/" + id + ".atf")) << id;
  }
  for (const auto& [id, form] : realm.script.table("heroes")["heroes"].items()) {
    const Json hero = heroOf(realm, std::stoi(id));
    isWhole("HeroData", hero);
    const std::string picture = hero["headIconID"].dump() + ".atf";
    for (const std::string kind : {"hero/halfbody/", "hero/head/", "hero/battle/", "heroBig/"})
      EXPECT_TRUE(pictures.contains("image/" + kind + picture)) << id;
  }
}

TEST(BelongingsTest, StacksFillUpAndPayTogether) {
  Player player;
  Visitor& visitor = player.visitor;
  const int tokens = countGoods(visitor, 5021);
  gainGoods(visitor, 5021, 1500);
  EXPECT_EQ(countGoods(visitor, 5021), tokens + 1500);
  EXPECT_FALSE(payGoods(visitor, 5021, tokens + 1501));
  EXPECT_TRUE(payGoods(visitor, 5021, 1100));
  EXPECT_EQ(countGoods(visitor, 5021), tokens + 400);
  EXPECT_FALSE(hasRoom(visitor, 1011, 20)) << "the bag has twenty cells, some of them taken";
  visitor.gain(rewardsOf(player.realm, {{"3", 10}, {"1011", 20}}));
  EXPECT_EQ(countGoods(visitor, 1011), 20) << "a reward is never lost";
  std::set<std::string> names;
  for (const Json& item : visitor.role()["items"]) names.insert(item["uuid"]);
  EXPECT_EQ(names.size(), visitor.role()["items"].size());
}

}  // namespace
