/*
 * Checks the banquet that heals heroes and the list of gifts, both through the city's windows.
 * Each test tells the client a state as the server would, taps a button and compares the request
 * or tip that follows. Requests and tips are emptied when read, so each comparison covers one step
 * only.
 */
#include "support/CityTest.h"

namespace {

using Json = Talk::Json;

constexpr int FREE = 4, IN_BATTLE = 2;

struct FeastTest : CityTest {
  void SetUp() override {
    CityTest::SetUp();
    // A skip in the base SetUp returns only from that function, so it is checked again here before
    // anything of the city is used.
    if (IsSkipped()) return;
    WindowManager::setWindowOpenList({1103, 2602, 2603});
    tips = Tips::shown();
  }
  void TearDown() override {
    PlayerModelLocator::instance().clear();
    CityTest::TearDown();
  }

  // Fighting heroes by their hp of 100 and their state.
  static void tellHeroes(const std::vector<std::pair<int, int>>& heroes) {
    Json list = Json::array();
    for (const auto& [hp, state] : heroes) {
      const int id = static_cast<int>(list.size()) + 1;
      list.push_back({{"heroUUID", textOf(id)},
                      {"heroID", id},
                      {"name", "Hero " + textOf(id)},
                      {"headIconID", 20053},
                      {"hp", hp},
                      {"hpMax", 100},
                      {"heroState", state}});
    }
    Talk::say("GC_HERO_LIST", {{"heros", list}});
  }
  std::string feast() {
    // Older requests and tips are dropped first, so the result holds what this one tap caused: the
    // name of a request or the text of a tip.
    talk->asked();
    tips->take();
    tapOn(*read(text("dinner.btnStart")));
    return talk->asked() + tips->take();
  }

  Ptr<Tips> tips;
};

}  // namespace

TEST_F(FeastTest, IsHeldForWhoeverNeedsItAndIsNotInBattle) {
  ASSERT_TRUE(open(1100));
  Talk::say("GC_BANQUET_INFO", {{"leftTimes", 2}, {"maxTimes", 3}});
  // Tips::take puts a space after each tip, so the expected text needs one too.
  const auto says = [](const char* key) { return text(key) + " "; };
  // A wounded hero in battle does not count, so the first case finds nobody and the second finds
  // only a hero in full health. In the third, five are full and the sixth has 9 of 100, which is
  // enough to send the request.
  const struct {
    std::vector<std::pair<int, int>> heroes;
    std::string outcome;
  } CASES[] = {
      {{{50, IN_BATTLE}, {100, IN_BATTLE}}, says("dinner.tipCntJi")},
      {{{50, IN_BATTLE}, {100, FREE}}, says("dinner.tipSFull")},
      {{{100, FREE}, {100, FREE}, {100, FREE}, {100, FREE}, {100, FREE}, {9, FREE}},
       "CG_START_BANQUET"},
  };
  for (const auto& [heroes, outcome] : CASES) {
    tellHeroes(heroes);
    EXPECT_EQ(feast(), outcome);
    // This answers a request that may be open and keeps two banquets left for the next case.
    Talk::say("GC_BANQUET_INFO", {{"leftTimes", 2}, {"maxTimes", 3}});
  }
  Talk::say("GC_BANQUET_INFO", {{"leftTimes", 0}, {"maxTimes", 3}});
  EXPECT_EQ(feast(), "") << "none is left";
}

TEST_F(FeastTest, GiftsThatCanBeClaimedComeFirst) {
  WindowManager::setCurrentWindow(2602);
  ASSERT_TRUE(until([] { return WindowManager::isOpen(2900); }, 5ms));
  Json gifts = Json::array();
  // The gifts are told in the order 1, 0, 2, 3. Status 0 can be claimed and must move above status
  // 1, while 2 and 3 are not listed.
  for (const int status : {1, 0, 2, 3}) {
    const std::string id = textOf(status);
    gifts.push_back({{"id", id}, {"title", "Gift " + id}, {"status", status}});
  }
  Talk::say("GC_PRIZE_LIST", {{"prizes", gifts}});
  ASSERT_TRUE(appears("Gift 1"));
  EXPECT_LT(middleOf(*read("Gift 0")).y, middleOf(*read("Gift 1")).y);
  EXPECT_FALSE(read("Gift 2") || read("Gift 3"));
  talk->asked();
  tapOn(*read(text("gift.btnGet")));
  EXPECT_EQ(talk->asked(), "CG_GET_PRIZE");
  // Gift 0 now has status 1, so no gift is left that could be claimed and the button must be gone.
  Talk::say("GC_GET_PRIZE", {{"id", "0"}, {"status", 1}});
  DeviceWindow::step();
  EXPECT_FALSE(read(text("gift.btnGet")));
}
