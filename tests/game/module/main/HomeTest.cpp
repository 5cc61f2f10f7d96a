/*
 * Checks what the home screen requests on entry, when it urges a player to bind his account, and
 * what the list of builders shows. The first two depend on the moment of entering, so the tests
 * leave for an empty screen and come back. Player, account and open functions live in singletons
 * that outlast a test, and are put back afterwards.
 */
#include <gtest/gtest.h>

#include "game/common/model/GameFuncModelLocator.h"
#include "game/common/model/UIModelLocator.h"
#include "game/constant/GameFuncType.h"
#include "support/City.h"

namespace {

constexpr int ELSEWHERE = 99;  // a screen that asks for nothing

struct HomeTest : testing::Test {
  void SetUp() override {
    if (!enterCity()) GTEST_SKIP() << "tools/edition has not run";
    // Entering this screen sends nothing, so whatever is requested on a round trip comes from the
    // game world.
    ScreenManager::registScreen<Screen>(ELSEWHERE);
  }
  void TearDown() override {
    GameFuncModelLocator::instance().setOpenlist({});
    leaveCity();
  }
  // The way out is needed because the requests are made on entering. Waiting for both screens in
  // turn makes sure that the return is complete before anything is compared.
  static void goOutAndReturn() {
    for (const int screen : {ELSEWHERE, ScreenType::GAMEWORLD_SCREEN}) {
      ScreenManager::setCurrentScreen(screen);
      ASSERT_TRUE(until([=] { return ScreenManager::isOpen(screen); }, 5ms));
    }
  }
  static std::string text(const char* key) {
    return LocaleManager::getString(std::string(key) + ".@text");
  }
};

}  // namespace

TEST_F(HomeTest, NewsIsAskedForOnceAfterALoginAndQuestsAtEachReturn) {
  Talk talk;
  // Marks the next entry as the first after a login, which adds CG_LOGIN_BRAND_NEW and
  // CG_POP_MESSAGE. The second return below no longer has them.
  PlayerModelLocator::instance().isSwitchAccount = true;
  goOutAndReturn();
  EXPECT_EQ(talk.asked(), "CG_ENTER_SCENE CG_LOGIN_BRAND_NEW CG_POP_MESSAGE CG_REQUEST_QUEST_LIST");
  // Opening the function requests its list at once, and from then on a return does so too.
  GameFuncModelLocator::instance().setOpenlist({GameFuncType::ACTIVITY});
  EXPECT_EQ(talk.asked(), "CG_REQUEST_ACTIVITY_LIST");
  goOutAndReturn();
  EXPECT_EQ(talk.asked(), "CG_ENTER_SCENE CG_REQUEST_ACTIVITY_LIST CG_REQUEST_QUEST_LIST");
}

TEST_F(HomeTest, WhoHasMuchToLoseIsAskedToBindHisQuickAccount) {
  const auto tips = Tips::shown();
  auto& player = PlayerModelLocator::instance();
  auto& account = LoginModelLocator::instance();
  // An account counts as a quick one while both names are the same.
  account.userName = account.quickUserName = "quick";
  // The limit is 74, so 73 must stay without a question. The old question is dropped in each
  // round, or it would count for the next level.
  for (const int level : {73, 74, 75}) {
    player.level = level;
    tips->question.reset();
    goOutAndReturn();
    EXPECT_EQ(tips->question.has_value(), level >= 74) << level;
  }
  player.level = 1;
  account.userName = account.quickUserName = "";
}

TEST_F(HomeTest, EachBuilderShowsWhatHeDoesAndCanBeSpedUp) {
  Talk talk;
  GameFuncModelLocator::instance().setOpenlist(
      {GameFuncType::LIST_BUILDING, GameFuncType::OPEN_EMAIL, GameFuncType::FIRST_RECHARGE});
  auto& views = ScreenManager::getScene(ScreenType::GAMEWORLD_SCREEN)->views();
  views.setCurrentView(ScreenViewType::VIEW_AREA_CITY);
  ASSERT_TRUE(until([&] { return views.isOpen(ScreenViewType::VIEW_AREA_CITY); }, 5ms));
  tapOn(*UIModelLocator::getUI("tip_building"));
  // Gives the list time to unfold before it is read.
  for (int i = 0; i < 20; ++i) Loop::step();

  const auto list = std::static_pointer_cast<Container>(
      UIFaceManager::getUIElement(UIFaceType::BUILD_TRAIN_LIST));
  const auto isSaid = [&](const std::string& words) { return read(words, *list) != nullptr; };
  Talk::say("GC_BUILDING_UPGRADE_QUEUE", {{"queueList",
                                           {{{"slotIndex", 0}},
                                            {{"slotIndex", 3},
                                             {"busy", 1},
                                             {"areaType", 2},
                                             {"index", 5},
                                             {"levelupTime", 7200},
                                             {"levelupLeftTime", 3725},
                                             {"buildingName", "民居"}},
                                            {{"slotIndex", 4}, {"busy", 1}}}}});
  EXPECT_TRUE(isSaid(text("AreaCity.engineerFree")) && isSaid(text("AreaCity.engineerLock")));
  // The time is what is left, not the whole 7200: 3725 seconds are 1 hour, 2 minutes and 5
  // seconds.
  EXPECT_TRUE(isSaid("民居") && isSaid("01:02:05"));
  talk.asked();
  tapOn(*UIModelLocator::getUI("btn_buildListCD"));
  EXPECT_EQ(talk.asked(), "CG_REQUEST_CONSUME");
  // The building is named by areaType 2 and index 5, not by the builder's slot 3.
  EXPECT_EQ(talk.fields("CG_REQUEST_CONSUME")["consumeParameters"], (Talk::Json{2, 5}));

  // A message without a queue empties the list instead of leaving the old rows.
  Talk::say("GC_BUILDING_UPGRADE_QUEUE");
  EXPECT_FALSE(isSaid(text("AreaCity.engineerFree")) || isSaid("民居"));
  tapOn(*UIModelLocator::getUI("tip_building"));
  EXPECT_FALSE(UIModelLocator::getUI("btn_buildListCD"));
}
