#include "game/common/managers/BattleManager.h"
#include "game/common/model/GameFuncModelLocator.h"
#include "game/common/model/UIModelLocator.h"
#include "game/constant/ApplicationCMD.h"
#include "support/CityTest.h"

namespace {

using Json = Talk::Json;

struct MissionTest : CityTest {
  void SetUp() override {
    ScreenManager::unRegisterScene(ScreenType::MISSION_SCREEN);  // others put theirs in its place
    CityTest::SetUp();
    if (IsSkipped()) return;
    tips = Tips::shown();
    GameFuncModelLocator::instance().mission = true;
    PlayerModelLocator::instance().heros = {std::make_shared<UserHeroData>()};
    ScreenManager::setCurrentScreen(ScreenType::MISSION_SCREEN);
    ASSERT_TRUE(until([&] { return !asked(CHAPTER).is_null(); }, 5ms));
  }
  void TearDown() override {
    PlayerModelLocator::instance().heros.clear();
    NResponder::dispatch(ApplicationCMD::ROLE_END);
    CityTest::TearDown();
  }

  static Json stage(int id, const Json& more = Json::object()) {
    Json stage = {{"raidID", id},    {"raidName", "Stage " + std::to_string(id)},
                  {"unlocked", 1},   {"raidIcon", 1},
                  {"raidType", 1},   {"positionX", 200 + id % 10 * 200},
                  {"positionY", 300}};
    stage.update(more);
    return stage;
  }
  static void say(int chapter, const std::vector<Json>& stages, int picture = 1,
                  const Json& more = Json::object()) {
    Json told = {
        {"chapterID", chapter},         {"chapterName", "Chapter " + std::to_string(chapter)},
        {"backgroundImage", picture},   {"previousChapterID", chapter - 1},
        {"nextChapterID", chapter + 1}, {"raids", stages}};
    told.update(more);
    Talk::say("GC_RAID_CHAPTER_INFO", {{"chapter", told}});
  }
  Json asked(const char* request) {
    talk->asked();  // all that was sent has arrived
    return talk->fields(request);
  }
  static Ptr<Node> node(int stage) {
    return UIModelLocator::getUI("rdr_raidItem_" + std::to_string(stage));
  }
  static float place(int stage) { return node(stage)->bounds(nullptr).x; }
  // A small picture covers the first chapter until the large one is there.
  static void attack(int stage) {
    ASSERT_TRUE(until([=] { return Stage::hit(middleOf(*node(stage))) == node(stage); }, 5ms));
    tapOn(*node(stage));
  }
  static void swipeOn() {
    const auto at = [](float part) { return Point{Stage::width() * part, Stage::height() * 0.7f}; };
    auto& touches = Stage::touches();
    touches.press(at(0.7f));
    touches.move(at(0.3f));
    touches.release(at(0.3f));
  }

  static constexpr const char* CHAPTER = "CG_REQUEST_RAID_CHAPTER_INFO";
  Ptr<Tips> tips;
};

TEST_F(MissionTest, OnlyTheChapterThatWasAskedForTurnsTheMapAndItAlwaysComesBack) {
  say(2, {stage(11)});
  ASSERT_TRUE(appears("Stage 11"));
  const float home = place(11);
  swipeOn();
  swipeOn();
  EXPECT_EQ(asked(CHAPTER)["chapterID"], 3);
  say(2, {stage(11), stage(12)});  // other news, as after a refusal
  Loop::turn(250ms);
  EXPECT_EQ(place(11), home);
  constexpr int UNKNOWN = 999;  // a picture that can't be had
  say(3, {stage(21)}, UNKNOWN);
  Loop::turn(250ms);
  Loop::frame(250ms);
  EXPECT_LT(place(11), home) << "it is on its way";
  ASSERT_TRUE(appears("Stage 21"));
  EXPECT_EQ(place(21), home);
  EXPECT_FALSE(read("Stage 12"));
}

TEST_F(MissionTest, AQuickSecondTapOnTheSignDoesntLeadBackFromTheSideRoad) {
  say(1, {stage(1)}, 1,
      {{"branchChapterID", 101}, {"branchChapterName", "Side road"}, {"branchChapterUnlocked", 1}});
  ASSERT_TRUE(appears("Side road"));
  tapOn(*read("Side road"));
  EXPECT_EQ(asked(CHAPTER)["chapterID"], 101);
  say(101, {stage(1001)}, 1,
      {{"isBranch", 1}, {"previousChapterID", 1}, {"previousChapterName", "Main road"}});
  ASSERT_TRUE(read("Main road"));
  tapOn(*read("Main road"));
  EXPECT_EQ(talk->asked(), "");
  Loop::step(1s);
  tapOn(*read("Main road"));
  EXPECT_EQ(asked(CHAPTER)["chapterID"], 1);
}

TEST_F(MissionTest, AResetIsPaidOnceAndPlayedOnlyWhereItWas) {
  const Json finished = {{"raidType", 3}, {"finished", 1}};
  say(1, {stage(1, finished)});
  ASSERT_TRUE(appears("Stage 1"));
  const auto parts = [] { return static_cast<Container&>(*node(1)).children().size(); };
  const auto before = parts();
  const auto reset = [&] {
    talk->asked();
    attack(1);
    EXPECT_EQ(talk->asked(), "CG_REQUEST_CONSUME");
    EXPECT_EQ(talk->fields("CG_REQUEST_CONSUME")["consumeType"], 12);
    attack(1);
    EXPECT_EQ(talk->asked(), "");
    Talk::say("GC_CONSUME_COST", {{"consumeType", 12}, {"consumeParameters", {1}}, {"cost", 0}});
  };
  reset();
  say(2, {stage(11, {{"raidType", 3}})});
  EXPECT_EQ(static_cast<Container&>(*node(11)).children().size(), before) << "another stage";
  say(1, {stage(1, finished)});
  reset();
  say(1, {stage(1, {{"raidType", 3}})});
  EXPECT_EQ(parts(), before + 1);
}

TEST_F(MissionTest, TheMarkedStageIsAskedForUntilItIsTouchedOrTheRoleEnds) {
  say(1, {stage(1), stage(2)});
  ASSERT_TRUE(appears("Stage 1"));
  BattleManager::gotoChapterByID(0, 2);
  EXPECT_EQ(asked(CHAPTER)["raidID"], 2);
  say(1, {stage(1), stage(2)});
  attack(1);
  EXPECT_EQ(BattleManager::gotoRaidID, 2);
  attack(2);
  EXPECT_EQ(BattleManager::gotoRaidID, 0);
  BattleManager::gotoRaidID = 2;
  NResponder::dispatch(ApplicationCMD::ROLE_END);
  EXPECT_EQ(BattleManager::gotoRaidID, 0);
}

}  // namespace
