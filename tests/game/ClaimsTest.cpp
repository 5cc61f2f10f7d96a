// What earns the player something, window by window: he claims it once, and hears of it only while
// he looks.
#include "game/constant/WindowType.h"
#include "support/CityTest.h"

namespace {

using Json = Talk::Json;

struct Claim {
  int window;
  std::vector<std::pair<std::string, Json>> told;
  std::string button, request;  // its text's key
  std::pair<std::string, Json> answer;
};

const std::vector<Claim>& claims() {
  static const std::vector<Claim> all{
      {WindowType::WINDOW_REWARD,
       {{"GC_CLEARANCE_PANEL", {{"infoes", {{{"state", 1}, {"name", "Zhao"}}}}}}},
       "rewardWindow.btnAcpLQ",
       "CG_REWARD_CLEARANCE",
       {"GC_CLEARANCE_PANEL", {{"infoes", {{{"state", 2}, {"name", "Zhao"}}}}}}},
      {WindowType::WINDOW_MEDAL,
       {{"GC_ACHIEVEMENT_PANEL", {{"rankBonusStat", 1}, {"yestodayRank", 3}}}},
       "Medal.fitchBtn",
       "CG_ACHIEVEMENT_RANK_REWARDS",
       {"GC_ACHIEVEMENT_PANEL_UPDATE", {{"rankBonusStat", 0}}}},
      {WindowType::WINDOW_GIFT,
       {{"GC_PRIZE_LIST", {{"prizes", {{{"id", "a"}, {"title", "Gift"}, {"status", 0}}}}}}},
       "gift.btnGet",
       "CG_GET_PRIZE",
       {"GC_GET_PRIZE", {{"id", "a"}, {"status", 1}}}},
      {WindowType::WINDOW_LEVELAIMS_AWARD,
       {{"GC_AIM_LEVEL", {{"aims", {{{"id", 1}, {"target", 0}}}}}}},
       "AimsLevel.btnAward",
       "CG_AIM_LEVEL_REWARD",
       {"GC_AIM_LEVEL_UPDATE", {{"aimId", 1}, {"getPrize", 1}}}},
      {WindowType::WINDOW_CHALLENGE_LEVEL,
       {{"GC_CHALLENGE_REWARD_PANEL", {{"panelId", 2}, {"rewards", {{{"state", 2}}}}}}},
       "NewHand.pitchReward",
       "CG_TAKE_REWARD_WITH_INDEX",
       {"GC_CHALLENGE_REWARD_PANEL", {{"panelId", 2}, {"rewards", {{{"state", 3}}}}}}},
      {WindowType::WINDOW_OPEN_SERVER,
       {{"GC_INTENTION_GROUP_OPEN_SERVER", {{"intentionBriefs", {{{"intentionType", 5}}}}}},
        {"GC_INTENTION_DETAIL", {{"intentionType", 5}, {"rewardState", 2}}}},
       "ExcitingEventWindow.btnGet",
       "CG_INTENTION_REWARD",
       {"GC_INTENTION_DETAIL", {{"intentionType", 5}, {"rewardState", 3}}}},
      {WindowType::WINDOW_BOMB_EGG,
       {{"GC_EGG_INTENTION", {{"hammerDraw", 2}}}},
       "BombEgg.btnGet",
       "CG_DRAW_HAMMER",
       {"GC_EGG_INTENTION", {{"hammerLeft", 2}}}},
      {WindowType::WINDOW_RUSH_ACTIVITY,
       {{"GC_RUSH_UP_LEVEL_INTENTION_REWARD", {{"drawState", 2}}}},
       "Quest.getRewards",
       "CG_DRAW_RUSH_UP_REWARD",
       {"GC_RUSH_UP_LEVEL_INTENTION_REWARD", {{"drawState", 3}}}},
      {WindowType::WINDOW_WISH_ACTIVITY,
       {{"GC_WISH_WELL_INTENTION", {{"leftTime", 60}, {"rewardStat", 1}}}},
       "WishPondWindow.btnGetAward",
       "CG_WISH_WELL_EXTRA_REWARD",
       {"GC_WISH_WELL_INTENTION", {{"leftTime", 60}, {"rewardStat", 2}}}},
      {WindowType::WINDOW_BAIZHAN,
       {{"GC_ANGER_CHOP_INTENTION",
         {{"leftTime", 60},
          {"chopBriefs", {{{"chopType", 3}, {"npcId", 1}, {"rewardState", 2}}}}}}},
       "BaiZhan.getRewardBtn",
       "CG_ANGER_CHOP_DRAW_REWARD",
       {"GC_ANGER_CHOP_INTENTION",
        {{"leftTime", 60}, {"chopBriefs", {{{"chopType", 3}, {"npcId", 1}, {"rewardState", 3}}}}}}},
  };
  return all;
}

struct ClaimsTest : CityTest {
  void SetUp() override {
    CityTest::SetUp();
    if (IsSkipped()) return;
    SoundManager::getInstance().played().add(listening_, [this](const std::string& sound) {
      celebrations_ += sound == SoundType::SOUND_TASKCOMPLETE;
    });
  }

  // Some open by what the server says, others hear it only once they are open.
  bool opens(const Claim& claim) {
    WindowManager::setWindowOpen(claim.window, true);
    const auto isOpen = [&] { return WindowManager::isOpen(claim.window); };
    Talk::say(claim.told[0].first, claim.told[0].second);
    if (WindowManager::currentWindow() == ViewNavigator::NONE)
      WindowManager::setCurrentWindow(claim.window);
    if (!until(isOpen, 5ms)) return false;
    for (const auto& [message, fields] : claim.told) Talk::say(message, fields);
    settle();
    talk->asked();
    return true;
  }
  void close(const Claim& claim) {
    WindowManager::hideAllWindow();
    until([&] { return !WindowManager::isOpen(claim.window); }, 5ms);
  }

  int celebrations_ = 0;
  Scope listening_;
};

}  // namespace

TEST_F(ClaimsTest, ASecondTapSendsNothingAndThePrizeIsCelebratedOnce) {
  for (const Claim& claim : claims()) {
    SCOPED_TRACE(claim.request);
    ASSERT_TRUE(opens(claim));
    press(claim.button);
    EXPECT_EQ(talk->asked(), claim.request);
    press(claim.button);
    EXPECT_EQ(talk->asked(), "");
    celebrations_ = 0;
    for (int i = 0; i < 2; ++i) Talk::say(claim.answer.first, claim.answer.second);
    settle();
    EXPECT_EQ(celebrations_, 1);
    close(claim);
  }
}

TEST_F(ClaimsTest, AnAnswerAfterTheWindowHasClosedIsNeitherSeenNorHeard) {
  for (const Claim& claim : claims()) {
    SCOPED_TRACE(claim.request);
    ASSERT_TRUE(opens(claim));
    press(claim.button);
    close(claim);
    celebrations_ = 0;
    Talk::say(claim.answer.first, claim.answer.second);
    settle();
    EXPECT_EQ(celebrations_, 0);
    EXPECT_EQ(WindowManager::currentWindow(), ViewNavigator::NONE) << "he isn't led back";
    ASSERT_TRUE(opens(claim)) << "by himself he comes back";
    press(claim.button);
    EXPECT_EQ(talk->asked(), claim.request);
    close(claim);
    Talk::say("GC_FAILED_MSG", {{"msg", "No"}});
  }
}

TEST_F(ClaimsTest, WhatARefusedClaimLeavesBehindCanBeClaimedAgain) {
  const Claim& claim = claims().front();
  ASSERT_TRUE(opens(claim));
  press(claim.button);
  Talk::say("GC_FAILED_MSG", {{"msg", "No"}});
  talk->asked();
  press(claim.button);
  EXPECT_EQ(talk->asked(), claim.request);
}

// Any player can write a link to any window.
TEST_F(ClaimsTest, AWindowStaysClosedWithoutWhatItCannotDoWithout) {
  for (const int window : {WindowType::WINDOW_TRAIN, WindowType::WINDOW_DEPUTY_HERO_INFO_POP,
                           WindowType::WINDOW_CHANGING_EQUIP, WindowType::GROUP_MONEYTREE}) {
    WindowManager::setWindowOpen(WindowType::WINDOW_MONEYTREE, true);
    WindowManager::setCurrentWindow(window);
    settle();
    EXPECT_FALSE(WindowManager::isActiving(window)) << window;
  }
}
