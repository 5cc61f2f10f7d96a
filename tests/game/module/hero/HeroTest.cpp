/*
 * Tests the windows for heroes, their training, their troops and their gear by feeding in server
 * messages and tapping what is on the screen. HeroTest lays the ground with a few heroes, and
 * EnhancementTest goes on from there to the open training window of hero 1. Requests pile up until
 * talk->asked() takes them, so a helper or test empties them before the step it wants to judge.
 * Values on the screen are expected to follow the server's property messages, not the player's
 * taps.
 */
#include "game/common/managers/BattleManager.h"
#include "game/common/model/UIModelLocator.h"
#include "game/constant/WindowType.h"
#include "game/module/battle/lineup/BoundHeros.h"
#include "support/BagTest.h"
#include "support/Heroes.h"

namespace {

using Json = Talk::Json;

// Tells one changed number. The tests use role 1 with id 0 for the player's own values and role 2
// with a hero's id for that hero's.
void change(int role, int id, int key, int value) {
  Talk::say("GC_PROPERTY_CHANGED_NUMBER", {{"roleType", role},
                                           {"roleUUID", std::to_string(id)},
                                           {"properties", {{{"key", key}, {"value", value}}}}});
}

struct HeroTest : BagTest {
  void SetUp() override {
    BagTest::SetUp();
    if (IsSkipped()) return;
    WindowManager::setWindowOpenList({1101});
    tellHeroes();
  }
  static Json gear(const std::string& uuid, int index) {
    return {{"uuid", uuid},    {"bagId", 1},    {"index", index}, {"name", uuid},
            {"position", 1},   {"itemType", 1}, {"icon", "1001"}, {"templateId", 1001},
            {"wearerId", "0"}, {"count", 1}};
  }
  // Ends with the window for changing gear open and the requests emptied. The slot tapped is the
  // first one, which takes gear of position 1 as made by gear.
  void chooseGear(const Json& items) {
    Talk::say("GC_BAG_UPDATE",
              {{"wearerId", "0"}, {"bagId", 1}, {"capacity", 9}, {"items", items}});
    ASSERT_TRUE(open(1101));
    settle();
    tapOn(*UIModelLocator::getUI("rdr_generalEquip_0"));
    ASSERT_TRUE(
        until([] { return WindowManager::isOpen(WindowType::WINDOW_CHANGING_EQUIP); }, 5ms));
    talk->asked();
  }
};

struct EnhancementTest : HeroTest {
  void SetUp() override {
    HeroTest::SetUp();
    if (IsSkipped()) return;
    const auto zhao = PlayerModelLocator::instance().getUserHeroDataByHeroID(1);
    WindowManager::showWindow(WindowType::WINDOW_TRAIN, zhao);
    ASSERT_TRUE(until([] { return WindowManager::isOpen(WindowType::WINDOW_TRAIN); }, 5ms));
    Talk::say("GC_HERO_ENHANCE_PANEL",
              {{"cost", {10, 20, 50}}, {"coeff", {10, 8, 50}}, {"addon", {100, 80, 500}}});
    talk->asked();
  }
  // The numbers are the new values, not the gains: with 20 in place, a roll of 8 shows as -12.
  static void roll(int id, int attack) {
    Talk::say("GC_HERO_ENHANCE_PROP",
              {{"heroUUDID", std::to_string(id)}, {"props", {attack, 5, 5}}});
  }
  // The text has to be on the screen already, as the result of read is used without a check.
  void press(const std::string& key) { tapOn(*read(text(key))); }
  void train() {
    press("HeroWindow.train");
    EXPECT_EQ(talk->asked(), "CG_START_HERO_ENHANCE");
  }
};

}  // namespace

TEST_F(EnhancementTest, ARollCountsForTheHeroWhoseItIs) {
  EXPECT_TRUE(read("0/300"));
  train();
  // An answer for hero 9 must not appear on the page of hero 1.
  roll(9, 30);
  EXPECT_FALSE(read("+30"));
  roll(1, 12);
  EXPECT_TRUE(read("+12"));
  press("HeroWindow.saveBtn");
  EXPECT_EQ(talk->asked(), "") << "a quick second tap keeps nothing unseen";
  // Saving is held back for a moment after a roll comes up; 600 ms is long enough to get past
  // that.
  Loop::step(600ms);
  press("HeroWindow.saveBtn");
  EXPECT_EQ(talk->asked(), "CG_HERO_ENHANCE_CONFIRM");
  EXPECT_TRUE(read("0/300")) << "until the server has told the new value";
  // After the refusal the same roll can be saved again, once the short wait is over.
  Talk::say("GC_FAILED_MSG", {{"msg", "no"}});
  EXPECT_TRUE(read("+12")) << "a refused save loses nothing";
  Loop::step(600ms);
  press("HeroWindow.saveBtn");
  // The new value comes with the property message; the result that follows only ends the roll and
  // brings the training button back.
  change(2, 1, 450, 12);
  Talk::say("GC_HERO_ENHANCE_RESULT", {{"heroUUDID", "1"}, {"succes", 1}});
  EXPECT_TRUE(read("12/300"));
  EXPECT_TRUE(read(text("HeroWindow.train")));
}

TEST_F(EnhancementTest, WhoeverLeavesARollIsAskedAboutIt) {
  // A value of 20 is needed first, so that the roll of 8 makes it worse and saving raises a
  // question.
  change(2, 1, 450, 20);
  train();
  roll(1, 8);
  EXPECT_TRUE(read("-12"));
  Loop::step(600ms);
  press("HeroWindow.saveBtn");
  ASSERT_TRUE(tips->question) << "since a value falls";
  // Taking the question out makes sure that the next check finds a new one and not this one again.
  EXPECT_EQ(std::exchange(tips->question, {})->text, text("HeroWindow.propWorseAlert"));
  talk->asked();
  // Touches the control that leads on to the next hero. With a roll still undecided, a question
  // has to come before the page turns.
  Stage::touches().press({864, 324});
  Stage::touches().release({864, 324});
  ASSERT_TRUE(tips->question);
  EXPECT_EQ(tips->question->text, text("HeroWindow.trainCloseAlert"));
  // Refusing gives the roll up: the server is told, and the page turns without waiting for its
  // answer.
  tips->question->refuse.callBack();
  EXPECT_EQ(talk->asked(), "CG_HERO_ENHANCE_CANCEL");
  EXPECT_TRUE(read("Guan")) << "the page turns at once";
}

TEST_F(EnhancementTest, ClearingAsksForTheHeroWhoWasMeant) {
  change(2, 1, 450, 20);
  press("HeroWindow.clearPropBtn");
  EXPECT_EQ(talk->asked(), "CG_CLEAN_EXTRA_PROP");
  // The answer names another hero, so it must not open a question on this page.
  Talk::say("GC_CLEAN_EXTRA_PROP", {{"heroUUDID", "9"}, {"heroSpirit", 5}});
  EXPECT_FALSE(tips->question);
  Talk::say("GC_CLEAN_EXTRA_PROP", {{"heroUUDID", "1"}, {"heroSpirit", 5}});
  ASSERT_TRUE(tips->question);
  tips->question->accept.callBack();
  EXPECT_EQ(talk->asked(), "CG_CLEAN_EXTRA_PROP_CONFIRM");
  EXPECT_EQ(talk->fields("CG_CLEAN_EXTRA_PROP_CONFIRM")["heroUUDID"], "1");
  EXPECT_TRUE(read("20/300")) << "until the server has cleared them";
}

TEST_F(EnhancementTest, OnlyThePlayersOwnClosingLeadsBackToTheHeroes) {
  WindowManager::hideAllWindow();
  EXPECT_EQ(talk->asked(), "CG_HERO_ENHANCE_CANCEL");
  // The way back could open some frames later, so the check waits for twenty of them.
  for (int frame = 0; frame < 20; ++frame) Loop::step();
  EXPECT_FALSE(WindowManager::isActiving(WindowType::GROUP_GENERAL));
}

TEST_F(HeroTest, TheRanksFillAsTheServerTells) {
  // The number 100 sets the pace of refilling. 3500 of 5000 leaves 1500 missing, which takes 15
  // minutes; at 3700 the missing 1300 take 13.
  change(1, 0, 426, 100);
  ASSERT_TRUE(open(1101));
  EXPECT_TRUE(read("3500/5000"));
  EXPECT_TRUE(read("180")) << "food";
  tapOn(*read(text("HeroWindow.btnCollectSoldier")));
  EXPECT_EQ(talk->asked(), "CG_START_RECRUIT");
  change(2, 1, 433, 8);
  EXPECT_TRUE(read("15:00"));
  change(2, 1, 403, 3700);
  EXPECT_TRUE(read("13:00"));
  // With a pace of 0 no time can be worked out, so the old one must go and no new one may take its
  // place.
  change(1, 0, 426, 0);
  change(2, 1, 403, 3800);
  EXPECT_FALSE(read("13:00")) << "nobody knows how long it takes";
  change(2, 1, 433, 32);
  EXPECT_TRUE(read(text("Slave.run"))) << "he was caught";
  change(2, 1, 433, 4);
  EXPECT_FALSE(read(text("Slave.run")));
}

TEST_F(HeroTest, TheQuestionAboutMissingTroopsLeadsToWhomNobodyRefillsYet) {
  // Zhao is already being refilled, so the window has to open on Guan, who isn't.
  change(2, 1, 433, 8);
  BattleManager::checkSoliderFull([] {});
  ASSERT_TRUE(tips->question);
  // Here it is the refusing button that leads to the heroes; in the question about the line-up
  // below it is the accepting one.
  tips->question->refuse.callBack();
  ASSERT_TRUE(until([] { return WindowManager::isOpen(WindowType::WINDOW_HERO); }, 5ms));
  EXPECT_TRUE(read("Guan"));
  EXPECT_FALSE(read("Zhao"));
}

TEST_F(HeroTest, WornOutHeroesAreRefilledAboveTheLineUp) {
  // Leaves both heroes with 10 troops, few enough for the line-up to raise its question.
  for (const int hero : {1, 9}) change(2, hero, 403, 10);
  ASSERT_TRUE(open(WindowType::WINDOW_BATTLE_BEGIN));
  tellWhatBindsHeros(nullptr, [] {});
  ASSERT_TRUE(tips->question);
  tips->question->accept.callBack();
  ASSERT_TRUE(until([] { return WindowManager::isOpen(WindowType::WINDOW_HERO); }, 5ms));
  EXPECT_TRUE(WindowManager::isOpen(WindowType::WINDOW_BATTLE_BEGIN));
}

TEST_F(HeroTest, GearThatIsLookedAtStaysChosenWhateverElseComes) {
  chooseGear({gear("sword", 0), gear("lance", 1)});
  tapOn(*read("lance"));
  // The new piece makes the list change while "lance" is chosen. The request must still carry
  // index 1, neither the first piece nor the new one.
  Talk::say("GC_ITEM_UPDATE", {{"item", gear("axe", 2)}});
  settle();
  EXPECT_TRUE(read("axe"));
  tapOn(*read(text("HeroWindow.btnTakeOn")));
  EXPECT_EQ(talk->asked(), "CG_MOVE_ITEM");
  EXPECT_EQ(talk->fields("CG_MOVE_ITEM")["fromIndex"], 1);
}

TEST_F(HeroTest, GearThatWasTakenOffStaysChosenWhenABetterPieceComes) {
  // The template decides which piece is better. "sword" with 1002 comes before "lance" with 1001
  // and is chosen at first; "axe" with 1003 would take its place if the choice were made anew.
  const auto piece = [](const char* uuid, int index, int templateId) {
    Json made = gear(uuid, index);
    made["templateId"] = templateId;
    return made;
  };
  chooseGear({piece("sword", 0, 1002), piece("lance", 1, 1001)});
  tapOn(*read(text("HeroWindow.btnTakeOn")));
  Talk::say("GC_SWAP_ITEM_EXT", {{"fromBagId", 1}, {"toBagId", 2}, {"toWearerId", 1}});
  settle();
  ASSERT_TRUE(read(text("HeroWindow.btnTakeOff")));
  tapOn(*read(text("HeroWindow.btnTakeOff")));
  // The piece goes back from the hero to the bag and has to be the chosen one again, hence index 0
  // in the last request.
  Talk::say("GC_SWAP_ITEM_EXT", {{"fromBagId", 2}, {"fromWearerId", 1}, {"toBagId", 1}});
  settle();
  Talk::say("GC_ITEM_UPDATE", {{"item", piece("axe", 2, 1003)}});
  settle();
  talk->asked();
  tapOn(*read(text("HeroWindow.btnTakeOn")));
  EXPECT_EQ(talk->asked(), "CG_MOVE_ITEM");
  EXPECT_EQ(talk->fields("CG_MOVE_ITEM")["fromIndex"], 0);
}

TEST_F(HeroTest, GearThatHasGoneMeanwhileIsNotAskedFor) {
  chooseGear({gear("sword", 0), gear("lance", 1)});
  // The first one moves to another cell before it is put on.
  auto& items = ItemModelLocator::instance();
  const auto first = items.getEquipByPositionWithBags(Long{0, 1}, 1).front();
  // Changes the record directly, without a message, so the window has had no cause to draw its
  // list again. The request must use the index of this moment, 5, and not the one from the time of
  // drawing.
  first->index = 5;
  tapOn(*read(text("HeroWindow.btnTakeOn")));
  EXPECT_EQ(talk->asked(), "CG_MOVE_ITEM");
  const Json asked = talk->fields("CG_MOVE_ITEM");
  EXPECT_EQ(asked["fromIndex"], 5);
  EXPECT_EQ(asked["toIndex"], 0);
  // Ends the pending request, so that the silence after the next tap can't come from waiting.
  Talk::say("GC_FAILED_MSG", {{"msg", "no"}});
  std::erase(items.bags, first);  // nobody has been told yet
  talk->asked();
  // The tap finds its piece gone: nothing is requested, and the list is built anew in the next
  // step.
  tapOn(*read(text("HeroWindow.btnTakeOn")));
  EXPECT_EQ(talk->asked(), "");
  Loop::step();
  Control::validateAll();
  EXPECT_FALSE(read(first->name)) << "the list is new";
}
