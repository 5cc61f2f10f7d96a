/*
 * Plays both sides of the gem window: Talk::say brings the server's messages, press and tapCell
 * are the player, and the checks read the screen, the requests and the tips. enter starts a test
 * from known ground by closing the windows, filling bag 4, opening the gem window and telling the
 * rules. Answers are sent by hand, so a test decides whether one comes late, twice or not at all.
 */
#include "game/common/model/GemDataModelLocator.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/WindowType.h"
#include "game/net/protocol/Weapon.h"
#include "support/BagTest.h"

namespace {

using Json = Talk::Json;

constexpr int RED_1 = 6101, RED_2 = 6102, RED_5 = 6105, POLISHED = 6150;

// The uuid doubles as the name, so read("a") finds a gem on the screen. The last digit of the
// template gives the level: 6105 has level 5. The extra fields travel as a JSON string inside
// extraInfo, not as a nested object.
Json gem(const std::string& uuid, int index, int templateId, int count = 1, Json extra = {}) {
  const bool isRefined = templateId == POLISHED;
  extra.update({{"canRefine", templateId == RED_5}});
  if (isRefined) extra.update({{"refineLevel", 1}, {"currRefineLevel", 40}, {"refineMax", 100}});
  return {{"uuid", uuid},
          {"bagId", 4},
          {"index", index},
          {"name", uuid},
          {"icon", "6101"},
          {"templateId", templateId},
          {"count", count},
          {"level", templateId % 10},
          {"wearerId", "0"},
          {"itemType", isRefined ? 61 : 60},
          {"extraInfo", extra.dump()}};
}

struct GemTest : BagTest {
  void SetUp() override {
    BagTest::SetUp();
    // A skip in the base SetUp only leaves that function, so the derived one has to stop by
    // itself.
    if (IsSkipped()) return;
    Talk::say("GC_OPEN_FUNC_LIST", {{"functions", {6, 1601, 1602, 1604}}});
  }
  static void gems(const Json& gems) {
    Talk::say("GC_BAG_UPDATE_EXT", {{"bagId", 4}, {"items", gems}});
    settle();
  }
  // The ASSERT in here ends only this helper; the calling test goes on. The needNum of 4 is the
  // second number in texts such as "3/4".
  void enter(const Json& bag) {
    WindowManager::hideAllWindow();
    gems(bag);
    ASSERT_TRUE(open(WindowType::WINDOW_GEM));
    Talk::say("GC_GEM_INFO",
              {{"topLevel", 9},
               {"compoundInfos", {{{"needTemplate", RED_1}, {"needNum", 4}, {"compoundNum", 1}}}}});
    settle();
  }
  // Columns are 88 apart: column 0 is pressed at x 88, column 2 at 264.
  static void tapCell(int column) {  // of the first row
    pressAt({88.f + 88.f * static_cast<float>(column), 180});
  }
  // A spare above 0 also marks the gem as full; with 0 it can still take more.
  static void preview(const char* message, const std::string& name, int spare = 0) {
    const Json extra = {{"remainGemNum", spare}, {"isRefineGemFull", spare > 0 ? 1 : 0}};
    Talk::say(message, {{"aimRefineGem",
                         {{"name", name},
                          {"templateId", POLISHED},
                          {"itemType", 61},
                          {"extraInfo", extra.dump()}}}});
    settle();
  }
};

}  // namespace

TEST_F(GemTest, GemsInWeaponsAreNoMaterialAndTheSelectionFollowsItsGem) {
  // Three loose gems and a worn one would make the four that are needed, so "3/4" shows that the
  // worn one is left out.
  enter({gem("a", 0, RED_1, 3), gem("worn", 1, RED_1, 1, {{"isWeared", true}})});
  EXPECT_TRUE(read("3/4"));
  press("Gem.btnComposition");
  talk->asked();
  EXPECT_EQ(talk->fields("CG_GEM_COMPOUND"), Json());
  gems({gem("b", 2, RED_5), gem("a", 0, RED_1, 4)});
  EXPECT_TRUE(read("4/4")) << "though another one lies in front now";
  press("Gem.btnComposition");
  talk->asked();
  EXPECT_EQ(talk->fields("CG_GEM_COMPOUND")["templateId"], RED_1);
  // No other answer to the composition is sent: the bag update with the new gem is enough to move
  // the selection.
  gems({gem("b", 2, RED_5), gem("a", 0, RED_1, 4), gem("c", 3, RED_2)});
  EXPECT_TRUE(read("c")) << "the new level";
}

TEST_F(GemTest, NothingIsSpentOnWhatHasComeToLieInTheCellSinceTheTap) {
  const Json bag = {gem("refined", 0, POLISHED), gem("five", 1, RED_5), gem("one", 2, RED_1, 9)};
  const auto polishing = [&] {
    tapCell(1), press("GemNew.damo");
    preview("GC_GEM_REFINE_PREVIEW", "polished");
  };
  // Each way has a name, the index of the gem that gets exchanged, the steps up to the last
  // question and the confirming step. The feeding page leaves the refined gem out of its row, so
  // column 1 there is the gem with index 2.
  const std::tuple<const char*, int, std::function<void()>, std::function<void()>> ways[] = {
      {"polish", 1, [&] { polishing(), press("common.confirm"); },
       [&] { tips->question->accept.callBack(); }},
      {"refine", 2, [&] { press("GemNew.jinglianBtn"), tapCell(1); },
       [&] { press("common.confirm"); }},
      {"set in", 0,
       [&] {
         WeaponInfoData weapon;
         weapon.weaponID = 7;
         WindowManager::showWindow(WindowType::WINDOW_WEAPON_INLAY, weapon,
                                   WindowManager::Below::Kept);
         settle();
       },
       [&] { press("WeaponWindow.btnInlay"); }}};
  for (const auto& [name, cell, choose, confirm] : ways) {
    SCOPED_TRACE(name);
    // The run without an exchange proves that the confirmation does send something; otherwise the
    // silence after an exchange would prove nothing.
    for (const bool isExchanged : {false, true}) {
      enter(bag);
      choose();
      // Drops the requests and tips of the choosing, so that the checks below see only what
      // confirm causes.
      talk->asked();
      tips->take();
      // The record stays and turns into another gem, without a frame between.
      if (isExchanged) Talk::say("GC_ITEM_UPDATE", {{"item", gem("other", cell, RED_5)}});
      confirm();
      EXPECT_EQ(talk->asked().empty(), isExchanged);
      EXPECT_EQ(tips->take().find(text("consume.changed")) != std::string::npos, isExchanged);
      Talk::say("GC_FAILED_MSG", {{"msg", "no"}});  // nothing waits any more
    }
  }
}

TEST_F(GemTest, OnlyTheLatestPreviewIsShownAndOnlyForItsGem) {
  enter({gem("refined", 0, POLISHED), gem("five", 1, RED_5), gem("one", 2, RED_1, 9)});
  tapCell(1);
  press("GemNew.damo");
  // The selection moves on before the answer for the gem with index 1 arrives, so that answer has
  // to be dropped.
  tapCell(2);
  preview("GC_GEM_REFINE_PREVIEW", "polished");
  EXPECT_FALSE(read("polished"));
  tapCell(0);
  press("GemNew.jinglianBtn");
  // Two taps ask for two previews. The first answer is already outdated when it comes, and only
  // the second fits what has been put in.
  tapCell(1), tapCell(1);
  preview("GC_REFINE_GEM_PREVIEW", "first");
  EXPECT_FALSE(read("first"));
  preview("GC_REFINE_GEM_PREVIEW", "second");
  EXPECT_TRUE(read("second"));
  // This tap asks once more, but the page is left before the answer comes.
  tapCell(1);
  press("common.cancel");
  preview("GC_REFINE_GEM_PREVIEW", "third");
  EXPECT_FALSE(read("third"));
}

TEST_F(GemTest, GemsAreFedFromTheirOwnStackOnceAndNoMoreThanAreNeeded) {
  enter({gem("refined", 0, POLISHED), gem("a", 1, RED_1, 2), gem("b", 2, RED_1, 5)});
  press("GemNew.jinglianBtn");
  press("common.confirm");
  EXPECT_EQ(tips->take(), text("GemNew.canNotJinglian") + " ");
  // Both taps hit "b" with index 2. "a" has the same template, yet the request must name the
  // tapped stack twice and not mix the two.
  tapCell(1), tapCell(1);
  EXPECT_EQ(talk->fields("CG_REFINE_GEM_PREVIEW")["gems"], Json({2, 2}));
  // One answer for each tap; the second reports a full gem with one left over, after which another
  // tap is refused.
  preview("GC_REFINE_GEM_PREVIEW", "half"), preview("GC_REFINE_GEM_PREVIEW", "full", 1);
  tapCell(0);
  EXPECT_EQ(tips->take(), text("GemNew.canNotPut") + " ");
  press("common.confirm");
  EXPECT_EQ(talk->fields("CG_REFINE_GEM_CONFIRM"), Json({{"index", 0}, {"gems", {2, 2}}}));
  talk->asked();
  press("common.confirm");
  EXPECT_EQ(talk->asked(), "") << "one at a time";
  // The gem left over makes the window for returned ones open.
  Talk::say("GC_REFINE_GEM_CONFIRM", {{"success", 1}, {"remainGemNum", 1}});
  EXPECT_TRUE(until([] { return WindowManager::isOpen(WindowType::WINDOW_JINGSHIRETURN); }, 5ms));
}

TEST_F(GemTest, NoSeventhGemIsPolished) {
  for (const int owned : {5, 6}) {
    Talk::say("GC_BAG_UPDATE_EXT",
              {{"bagId", 4}, {"extraInfo", Json({{"currentRefineGemNum", owned}}).dump()}});
    // The bag update in enter carries no extraInfo, so the number told before has to survive it.
    // Json::array keeps a single gem a list; plain braces could be taken as a copy of the gem
    // itself.
    enter(Json::array({gem("five", 1, RED_5)}));
    EXPECT_EQ(read(text("GemNew.damo")) != nullptr, owned < 6);
  }
}

TEST_F(GemTest, GemsAreSeenAtOnceAndTheRulesAreAskedForUntilTheyAreThere) {
  gems(Json::array({gem("five", 1, RED_5)}));
  // Opens the window afresh, checks that the gem shows without any rules, and tells whether the
  // rules were requested.
  const auto asksForRules = [this] {
    WindowManager::hideAllWindow();
    EXPECT_TRUE(open(WindowType::WINDOW_GEM));
    settle();
    EXPECT_TRUE(read("five"));
    return talk->asked().find("CG_GEM_INFO") != std::string::npos;
  };
  EXPECT_TRUE(asksForRules());
  EXPECT_TRUE(asksForRules()) << "the answer was lost";
  Talk::say("GC_GEM_INFO", {{"compoundInfos", Json::array({{{"needTemplate", RED_1}}})}});
  EXPECT_FALSE(asksForRules());
  // The end of a role drops the gems and the rules alike, so the next opening has to ask again.
  NResponder::dispatch(ApplicationCMD::ROLE_END);
  EXPECT_TRUE(ItemModelLocator::instance().gems.empty());
  gems(Json::array({gem("five", 1, RED_5)}));
  EXPECT_TRUE(asksForRules()) << "of the next role";
}
