/*
 * Opens the quest and notice windows in the city and checks what they show and ask for as server
 * messages change their state. The daily quest page is taken through its states from offered to
 * paid, the tutorial's row is looked up after each change of page, and the notice window is
 * measured with short and long texts. CityTest supplies the connection and the helpers, and the
 * fixture adds the two quest pages to the windows that may open.
 */
#include "game/common/model/UIModelLocator.h"
#include "game/component/common/HeroScene.h"
#include "support/CityTest.h"

namespace {

struct QuestWindowsTest : CityTest {
  void SetUp() override {
    CityTest::SetUp();
    WindowManager::setWindowOpenList({2301, 2302});
  }
};

}  // namespace

TEST_F(QuestWindowsTest, ADailyQuestIsTakenThenPaid) {
  ASSERT_TRUE(open(2302));
  EXPECT_EQ(talk->asked(), "CG_REQUEST_DAILY_QUEST_LIST");
  // The buttons are looked up once and kept, so that every round taps the same three nodes whether
  // or not they still apply.
  const Ptr<Node> buttons[] = {read(text("EveryDayMission.getm")),
                               read(text("EveryDayMission.rush")),
                               read(text("playerKilling.receive"))};
  const auto press = [&] {
    for (const auto& button : buttons) tapOn(*button);
    return talk->asked();
  };
  EXPECT_EQ(press(), "") << "there is none yet";
  // Taps on all three buttons must send just what fits the state: an offered quest can be taken or
  // refreshed, a running one allows nothing, a finished one pays once.
  const struct {
    int isAccept, isFinished, isBonusReceived;
    const char* asked;
  } cases[] = {{0, 0, 0, "CG_RECEIVE_DAILY_QUEST CG_REQUEST_CONSUME"},
               {1, 0, 0, ""},
               {1, 1, 0, "CG_RECEIVE_DAILY_QUEST_BONUS"},
               {1, 1, 1, ""}};
  for (const auto& c : cases) {
    Talk::say("GC_DAILY_QUEST_LIST", {{"freeRefreshCount", 2},
                                      {"quests",
                                       {{{"questID", 14},
                                         {"name", "练兵"},
                                         {"isAccept", c.isAccept},
                                         {"isFinished", c.isFinished},
                                         {"isBonusReceived", c.isBonusReceived},
                                         {"curCount", 7},
                                         {"requestCount", 5}}}}});
    EXPECT_EQ(press(), c.asked);
  }
  // The count of 7 out of 5 sent above is shown capped at what is needed.
  EXPECT_TRUE(read("5/5"));
  Talk::say("GC_DAILY_QUEST_LIST", {{"freeRefreshCount", 0}});
  EXPECT_TRUE(read("5/5")) << "a message without quests only tells what a refresh costs";
  EXPECT_TRUE(read("10"));
}

TEST_F(QuestWindowsTest, TheTutorialPointsAtTheQuestsThatAreInSight) {
  Talk::say("GC_QUEST_LIST", {{"questType", 1}, {"quests", {{{"questID", 1}, {"title", "向前"}}}}});
  // The first page comes twice, as the name must lead to the visible row again after the other
  // page has used it.
  for (const int page : {2301, 2302, 2301}) {
    ASSERT_TRUE(open(page));
    if (page == 2302) {
      Talk::say("GC_DAILY_QUEST_LIST", {{"quests", {{{"questID", 14}, {"name", "练兵"}}}}});
    }
    DeviceWindow::step();
    const auto row = UIModelLocator::getUI("rdr_questItem_0");
    EXPECT_TRUE(row && row->isOnStage()) << page;
  }
}

TEST_F(QuestWindowsTest, TheAdviserLeavesALongNoticeAllTheRoom) {
  std::string tale = "从前";
  for (int line = 0; line < 9; ++line) tale += "<br>后来";
  // Counts the visible hero scenes beside the notice's title. A missing title gives -1, which
  // matches neither expected count.
  const auto scenes = [](const std::string& content) {
    Talk::say("GC_POP_MESSAGE",
              {{"isPop", 1}, {"notices", {{{"title", "告示"}, {"content", content}}}}});
    EXPECT_TRUE(open(3101));
    settle();
    const auto title = read("告示");
    if (!title) return -1;
    const auto& parts = title->parent()->children();
    const auto seen = std::ranges::count_if(parts, [](const auto& part) {
      return part->visible() && std::dynamic_pointer_cast<HeroScene>(part);
    });
    WindowManager::hideAllWindow();
    settle();
    return static_cast<int>(seen);
  };
  EXPECT_EQ(scenes("平安"), 1);
  EXPECT_EQ(scenes(tale), 0);
  // The short text once more, to see that the adviser comes back after a long one hid it.
  EXPECT_EQ(scenes("平安"), 1);
}
