/*
 * Plays server messages into a running city and checks the requests that go back, the windows and
 * words on show, and whether touches still reach the city. A tutorial case sends its steps with
 * list(), lets time pass with wait(), taps the shared target, compares talk->asked(), and then
 * lets GC_NEXT_NEWBIE_STEP start the next step. Reading talk->asked() also empties it, so some
 * cases call it just to drop earlier requests before the one that counts. Reward and notice cases
 * use the same connection to check the order in which windows follow each other. Managers and
 * model locators are singletons that outlive a test, so what a case changes in them has to be put
 * back.
 */
#include <gtest/gtest.h>

#include "game/common/managers/LayerManager.h"
#include "game/common/managers/QuestManager.h"
#include "game/common/model/GameFuncModelLocator.h"
#include "game/common/model/LoginModelLocator.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/model/UIModelLocator.h"
#include "game/component/common/GLvUp.h"
#include "game/component/common/InTurn.h"
#include "game/component/tutorial/FloatIcon.h"
#include "game/component/tutorial/TutorialModal.h"
#include "game/component/tutorial/TutorialStep.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/WindowType.h"
#include "platform/text/TextInput.h"
#include "support/City.h"

namespace {

using Json = Talk::Json;

struct QuestTest : testing::Test {
  void SetUp() override {
    if (!enterCity()) GTEST_SKIP() << "tools/edition has not run";
    talk = std::make_unique<Talk>();
    tips = Tips::shown();
    target =
        LayerManager::getLayer(Layer::Ui).add(make<ColorBox>(50.f, 50.f, rgb(0xff)), {400, 300});
    // Steps name the node they point at by this string, as their first parameter.
    UIModelLocator::addUI("btn_target", *target);
  }
  void TearDown() override {
    // GoogleTest runs TearDown even after SetUp has skipped, and then target was never made.
    if (target) target->removeFromParent();
    // The manager is shared by all tests here, so a step still running would go on in the next
    // one.
    QuestManager::instance().reset();
    talk.reset();
    leaveCity();
  }

  static Json step(int id, int kind, std::vector<std::string> parameters, int seconds = 0) {
    // A step goes out with exactly six parameters: missing ones become empty strings, and a
    // seventh would be cut off. step(2, 9, {}) sends six empty strings.
    parameters.resize(6);
    return {{"stepID", id},
            {"newbieType", kind},
            {"newbieParameters", parameters},
            {"autoJumpTime", seconds}};
  }
  // Sends one tutorial quest whose newbieID is derived from its questID, so list(1, ...) must be
  // answered with newbieID 41. The steps are taken by value and moved into the message.
  static void list(int questID, Json steps) {
    Talk::say("GC_QUEST_LIST", {{"questType", 1},
                                {"quests",
                                 {{{"questID", questID},
                                   {"title", "向前"},
                                   {"isNewbie", 1},
                                   {"newbieID", 40 + questID},
                                   {"newbieSteps", std::move(steps)}}}}});
  }
  static bool isLocked() {  // whether a touch in the middle of the city reaches it
    // The point lies clear of the target at {400, 300}. Hitting nothing at all counts as not
    // locked, just like hitting a node outside the top layer.
    const auto hit = Stage::hit({480, 200});
    return hit && hit->isInside(LayerManager::getLayer(Layer::Top));
  }
  // Runs the loop in steps of 100ms and rounds up, so wait(1100ms) takes 11 steps. Timers and
  // animations thus see many short frames instead of one long one.
  static void wait(Time time) {
    for (Time passed{}; passed < time; passed += 100ms) Loop::step(100ms);
  }

  std::unique_ptr<Talk> talk;
  Ptr<Tips> tips;
  Ptr<Node> target;
};

}  // namespace

TEST_F(QuestTest, TheTutorialTakesEachStepWithTheServer) {
  // Three ways for a step to end: a tap on its target, an unknown kind, and its own time of one
  // second.
  list(1, {step(1, 3, {"btn_target", "点这里", "4", "0|0", "1"}), step(2, 9, {}),
           step(3, 6, {"0"}, 1)});
  wait(400ms);
  EXPECT_EQ(Stage::hit({100, 300})->isInside(LayerManager::getLayer(Layer::Top)),
            true);  // dark around it
  tapOn(*target);
  EXPECT_EQ(talk->asked(), "CG_FINISH_NEWBIE_STEP");
  // The fields of a request can still be read after asked() has emptied the list of names.
  EXPECT_EQ(talk->fields("CG_FINISH_NEWBIE_STEP"), (Json{{"newbieID", 41}, {"stepID", 1}}));
  // The tap alone does not free the player; the lock holds until the server has answered the
  // finished step.
  EXPECT_TRUE(isLocked());

  Talk::say("GC_NEXT_NEWBIE_STEP");  // a kind that nobody knows ends at once
  EXPECT_EQ(talk->asked(), "CG_FINISH_NEWBIE_STEP");
  EXPECT_EQ(talk->fields("CG_FINISH_NEWBIE_STEP")["stepID"], 2);
  Talk::say("GC_NEXT_NEWBIE_STEP");
  EXPECT_FALSE(isLocked());
  // The third step has begun, but it must not report itself before its second is over.
  EXPECT_EQ(talk->asked(), "");
  // One step of 100ms more than the autoJumpTime of 1, so the timer has surely run out.
  wait(1100ms);  // one that only ends by its time
  EXPECT_EQ(talk->asked(), "CG_FINISH_NEWBIE_STEP");
  Talk::say("GC_NEXT_NEWBIE_STEP");
  EXPECT_FALSE(isLocked());
}

// Walks through the ways a lock must end without the answer it waits for: time runs out, the
// server refuses, or the link is lost.
TEST_F(QuestTest, NoAnswerOfTheServerLocksThePlayerOut) {
  list(2, {step(1, 2, {"9"}), step(2, 4, {"7", "", "", "", "1"})});
  // Drops the request of the first step, so that the later check sees the dialogue request alone.
  talk->asked();
  EXPECT_TRUE(isLocked());
  // The lock has to outlast 29 seconds and be gone after 31, so its limit must lie between the
  // two. A changed limit needs both waits changed.
  wait(29s);
  EXPECT_TRUE(isLocked());
  wait(2s);
  EXPECT_FALSE(isLocked());

  // Giving up the lock does not give up the tutorial: a late answer still starts the second step,
  // which locks again.
  Talk::say("GC_NEXT_NEWBIE_STEP");
  EXPECT_EQ(talk->asked(), "CG_REQUEST_DIALOGUE");
  EXPECT_TRUE(isLocked());
  // A refusal frees the player at once, without the long wait above.
  Talk::say("GC_FAILED_MSG", {{"msg", "不行"}});
  EXPECT_FALSE(isLocked());

  // The dialogue comes late, is cut short by a lost link, and nothing of it stays.
  Talk::say("GC_DIALOGUE_CONTENT",
            {{"steps", {{{"halfBodyType", 1}, {"position", 1}, {"contents", {"一", "二"}}}}}});
  wait(1s);
  EXPECT_TRUE(isLocked());  // dark behind it
  NResponder::dispatch(ApplicationCMD::ON_DISCONNECT, "");
  wait(1s);
  EXPECT_FALSE(isLocked());
  // A dialogue that was cut short must not be reported as finished.
  EXPECT_EQ(talk->asked(), "");
}

TEST_F(QuestTest, ADialogueIsHeardToItsEndOrGivenUp) {
  const Json talks = step(1, 4, {"7", "", "", "", "1"});
  list(31, Json::array({talks}));
  Talk::say("GC_DIALOGUE_CONTENT", {{"steps", {{{"position", 1}, {"contents", {"一"}}}}}});
  // A notice message without isPop arrives while the dialogue is on show and must not disturb it.
  Talk::say("GC_POP_MESSAGE");
  ASSERT_TRUE(read("一")) << "no other step follows it";
  talk->asked();
  // The touch lands on no particular button: a press anywhere takes the dialogue further, and with
  // its single line of text that is the end.
  Stage::touches().press({480, 200});
  Stage::touches().release({480, 200});
  EXPECT_EQ(talk->asked(), "CG_FINISH_NEWBIE_STEP");

  list(32, Json::array({talks}));
  EXPECT_EQ(talk->asked(), "CG_REQUEST_DIALOGUE");
  // No words arrive for this dialogue. Within 16 seconds the step must give up and report itself
  // finished, or the tutorial would hang on it.
  wait(16s);
  EXPECT_EQ(talk->asked(), "CG_FINISH_NEWBIE_STEP");
  Talk::say("GC_NEXT_NEWBIE_STEP");
  // The step is already over, so its words must not bring the dark back.
  Talk::say("GC_DIALOGUE_CONTENT", {{"steps", {{{"position", 1}, {"contents", {"一"}}}}}});
  EXPECT_FALSE(isLocked()) << "it came too late";
}

TEST_F(QuestTest, AWindowThatGoesOnWithTheTutorialSkipsNoStep) {
  WindowManager::setCurrentWindow(WindowType::WINDOW_EVENTTIP);
  ASSERT_TRUE(until([] { return WindowManager::isOpen(WindowType::WINDOW_EVENTTIP); }, 5ms));
  Scope closing;
  // The close event calls executeTutorial a second time, beside whatever the manager does itself.
  // Two calls for one closed window must still show the first step and not run on to the second.
  NResponder::add(ApplicationCMD::ON_WINDOW_CLOSE, closing, [](int) {
    QuestManager::instance().executeTutorial(QuestManager::Closed::Activities);
  });
  const Json here = step(1, 3, {"btn_target", "点这里", "4", "", "1"});
  // Both steps point at the same node and differ only in their words, so the text read below tells
  // which step is running.
  list(34, {here, step(2, 3, {"btn_target", "点那里", "4", "", "1"})});
  wait(100ms);
  EXPECT_TRUE(WindowManager::isOpen(WindowType::WINDOW_EVENTTIP)) << "the player still uses it";
  // The first step is held back while the window is open, so its words must not be there yet.
  EXPECT_FALSE(read("点这里"));
  WindowManager::hideWindow(WindowType::WINDOW_EVENTTIP);
  wait(100ms);
  EXPECT_TRUE(read("点这里"));
}

TEST_F(QuestTest, WhatIsNotThereLeavesNoArrowAtTheStepBefore) {
  // Registered under a name but never put on a stage, so the lookup finds a node that cannot be
  // pointed at.
  const auto gone = make<ColorBox>(50.f, 50.f, rgb(0xff));
  UIModelLocator::addUI("btn_gone", *gone);
  // The first step ends by its own time after one second, without a tap, and the wait of 1100ms
  // covers that.
  list(33, {step(1, 3, {"btn_target", "点这里", "4", "", "1"}, 1),
            step(2, 3, {"btn_gone", "点那里", "4", "", "1"})});
  EXPECT_TRUE(read("点这里"));
  wait(1100ms);
  Talk::say("GC_NEXT_NEWBIE_STEP");
  // The words of the first step have to go although the second has nothing to show in their place.
  EXPECT_FALSE(read("点这里"));
  wait(2s);
  // A target that cannot be found must not leave the screen dark.
  EXPECT_FALSE(isLocked());
}

// Two quests finish at once and their windows must come one after the other. Closing a window
// sends the claim, and the server's success answer lets the next one open.
TEST_F(QuestTest, EachFinishedQuestIsRewardedOnce) {
  const auto finish = [](int id) {
    Talk::say("GC_QUEST_FINISH", {{"questID", id}, {"title", "好"}});
  };
  const auto reward = [] { return WindowManager::isOpen(WindowType::WINDOW_QUEST_REWARD); };
  finish(5);
  finish(6);
  ASSERT_TRUE(until(reward));
  WindowManager::hideWindow(WindowType::WINDOW_QUEST_REWARD);
  EXPECT_EQ(talk->asked(), "CG_RECEIVE_QUEST_BONUS");
  EXPECT_EQ(talk->fields("CG_RECEIVE_QUEST_BONUS")["questID"], 5);
  Talk::say("GC_QUEST_BONUS_RECEIVE_SUCCESS");
  EXPECT_EQ(talk->asked(), "CG_REQUEST_QUEST_LIST");
  ASSERT_TRUE(until(reward));
  // The second window is closed together with all others instead of by itself, and this must claim
  // the bonus just the same.
  WindowManager::hideAllWindow();
  EXPECT_EQ(talk->asked(), "CG_RECEIVE_QUEST_BONUS");
  EXPECT_EQ(talk->fields("CG_RECEIVE_QUEST_BONUS")["questID"], 6);
  // A list of another type without any quests still counts as an answer and must leave the player
  // free.
  Talk::say("GC_QUEST_LIST", {{"questType", 2}});
  EXPECT_FALSE(isLocked());

  finish(7);
  ASSERT_TRUE(until(reward));
  talk.reset();  // without a connection nothing is claimed, and nothing is locked
  wait(1s);
  WindowManager::hideWindow(WindowType::WINDOW_QUEST_REWARD);
  EXPECT_FALSE(isLocked());
}

// A finished quest must not open its window over a celebration or over a player who is typing.
// Both are checked by waiting a second in vain, then removing the obstacle.
TEST_F(QuestTest, ARewardWaitsUntilWhatIsCelebratedHasBeenSeen) {
  const auto reward = [] { return WindowManager::isOpen(WindowType::WINDOW_QUEST_REWARD); };
  const auto banner = make<ColorBox>(50.f, 50.f, rgb(0xff));
  // The callback puts the banner on show when its turn comes; the turn lasts until the banner
  // leaves its parent.
  showInTurn(banner, [&] { LayerManager::addToLayer(banner, Layer::Tip); });
  Talk::say("GC_QUEST_FINISH", {{"questID", 8}, {"title", "好"}});
  wait(1s);
  EXPECT_FALSE(reward());
  banner->removeFromParent();
  EXPECT_TRUE(until(reward));
  WindowManager::hideWindow(WindowType::WINDOW_QUEST_REWARD);

  const auto field = LayerManager::getLayer(Layer::Ui).add(make<TextInput>());
  field->focus();
  Keyboard::type("half a line");
  Talk::say("GC_QUEST_FINISH", {{"questID", 9}, {"title", "好"}});
  wait(1s);
  EXPECT_FALSE(reward());
  // Taking the focused field off the stage ends the typing, and the waiting reward may open.
  field->removeFromParent();
  EXPECT_TRUE(until(reward));
  WindowManager::hideWindow(WindowType::WINDOW_QUEST_REWARD);
}

TEST_F(QuestTest, WhatWaitsAfterTheLoginOpensOneByOne) {
  auto& player = PlayerModelLocator::instance();
  // Asks for isActiving instead of isOpen, as the checks follow the messages directly and give the
  // loop no time to finish opening a window.
  const auto isOpen = [](int window) { return WindowManager::isActiving(window); };
  Talk::say("GC_ALERT_BOX",
            {{"alertType", 4}, {"alertContent", "节日"}, {"mainButtontText", "看"}});
  // The notices come in the wrong order on purpose: orderNum 2 is sent first, yet the one with
  // orderNum 1 must be at the front.
  Talk::say(
      "GC_POP_MESSAGE",
      {{"isPop", 1},
       {"notices", {{{"title", "二"}, {"orderNum", 2}}, {{"title", "一"}, {"orderNum", 1}}}}});
  EXPECT_TRUE(isOpen(WindowType::WINDOW_ACTIVITY));
  EXPECT_FALSE(isOpen(WindowType::WINDOW_EVENTTIP));
  tapOn(*UIModelLocator::getUI("btn_windowClose_5201"));
  EXPECT_FALSE(player.outActivity_OpenEbale);
  EXPECT_TRUE(isOpen(WindowType::WINDOW_EVENTTIP));
  EXPECT_EQ(LoginModelLocator::instance().dataEventtip->front()->title, "一");
  // The notices lie in a singleton and would still be there for the next test.
  LoginModelLocator::instance().dataEventtip.reset();
}

// Completion has to be called in all three cases, because whoever waits for it could not go on
// otherwise: function 60 while closed plays its effect, 60 once open skips it, and 9999 has no
// effect registered here. That makes one effect and three completions.
TEST_F(QuestTest, AnOpeningFunctionShowsItsIconOnlyWhileItIsClosed) {
  int played = 0, done = 0;
  OpenFuncStep::registOpenEffect(60, [&](std::function<void()> onComplete, const std::string&) {
    ++played;
    onComplete();
  });
  OpenFuncStep::playOpenEffect(
      60, [&] { ++done; }, "");
  GameFuncModelLocator::instance().setOpenlist({60});
  OpenFuncStep::playOpenEffect(
      60, [&] { ++done; }, "");
  OpenFuncStep::playOpenEffect(
      9999, [&] { ++done; }, "");
  EXPECT_EQ(played, 1);
  EXPECT_EQ(done, 3);
  // The list of open functions is shared, so 60 must not stay open for later tests.
  GameFuncModelLocator::instance().setOpenlist({});
}

// Checks the whole queue after a login: the activity window, then the notices, then the tutorial,
// each starting when the one before it is closed.
TEST_F(QuestTest, BehindAllThatWaitsComesTheTutorial) {
  const auto open = [](int window) {
    return until([=] { return WindowManager::isOpen(window); }, 5ms);
  };
  Talk::say("GC_ALERT_BOX", {{"alertType", 4}, {"alertContent", "节日"}});
  Talk::say("GC_POP_MESSAGE",
            {{"isPop", 1}, {"notices", {{{"briefTitle", "一"}}, {{"briefTitle", "二"}}}}});
  list(11, Json::array({step(1, 3, {"btn_target", "点这里", "4", "", "1"})}));
  ASSERT_TRUE(open(WindowType::WINDOW_ACTIVITY));
  WindowManager::hideAllWindow();  // not by its own button
  ASSERT_TRUE(open(WindowType::WINDOW_EVENTTIP));
  // The tutorial list arrived before either window opened, but its arrow has to wait until the
  // notices are closed too.
  EXPECT_FALSE(read("点这里"));
  tapOn(*UIModelLocator::getUI("btn_windowClose_3101"));
  wait(400ms);
  EXPECT_TRUE(read("点这里"));

  // Opened by hand, the notices are there again, and nothing follows them.
  WindowManager::setCurrentWindow(WindowType::WINDOW_EVENTTIP);
  ASSERT_TRUE(open(WindowType::WINDOW_EVENTTIP));
  EXPECT_TRUE(appears("二"));
  Talk::say("GC_POP_MESSAGE", {{"isPop", 1}, {"notices", {{{"briefTitle", "三"}}}}});
  EXPECT_TRUE(appears("三")) << "news comes while they are read";
  WindowManager::hideAllWindow();
  wait(100ms);
  // The arrow gives way to a window opened by hand and has to return once that is closed.
  EXPECT_TRUE(read("点这里"));
}

TEST_F(QuestTest, ANewFunctionFliesToItsPlaceInTheMenu) {
  // Function 7 must count as closed, since the effect of an open function is skipped and no icon
  // would appear.
  GameFuncModelLocator::instance().setOpenlist({});
  list(13, {step(1, 5, {"7", "新的"}), step(2, 3, {"btn_quest", "点这里", "4", "", "1"})});
  EXPECT_TRUE(isLocked());
  wait(1s);
  ASSERT_TRUE(read("新的"));
  // The icon waits for a touch before it flies off; a second later its words are gone and the step
  // is reported.
  Stage::touches().press({480, 320});
  Stage::touches().release({480, 320});
  wait(1s);
  EXPECT_FALSE(read("新的"));
  EXPECT_EQ(talk->asked(), "CG_FINISH_NEWBIE_STEP");

  Talk::say("GC_OPEN_NEW_FUNC_LIST", {{"functions", {7}}});
  // Has the menu laid out anew after function 7 was opened, so the next step must wait for
  // btn_quest to reach its place.
  NResponder::dispatch(ApplicationCMD::UI_MAINMENU_RESET, false);
  wait(1s);
  Talk::say("GC_NEXT_NEWBIE_STEP");
  EXPECT_TRUE(isLocked()) << "until the menu stands";
  wait(1s);
  EXPECT_TRUE(read("点这里"));
  tapOn(*UIModelLocator::getUI("btn_quest"));
  EXPECT_EQ(talk->asked(), "CG_FINISH_NEWBIE_STEP");
  GameFuncModelLocator::instance().setOpenlist({});
}

TEST_F(QuestTest, ThePointerComesBackWithItsTarget) {
  list(12, Json::array({step(1, 3, {"btn_target", "点这里", "4", "", "1"})}));
  wait(400ms);
  // The parent has to be taken before the removal, as the node no longer knows it afterwards.
  const auto parent = std::static_pointer_cast<Container>(target->parent()->shared_from_this());
  target->removeFromParent();
  EXPECT_FALSE(read("点这里"));
  // With its target away the step also has to lift the dark, or the player could do nothing to
  // bring the target back.
  EXPECT_FALSE(isLocked());
  wait(5s);
  parent->add(target);
  wait(1s);
  EXPECT_TRUE(read("点这里"));

  // Pressed on the target but released far away at {5, 5}, so the step must not count it.
  Stage::touches().press(middleOf(*target));
  Stage::touches().move({5, 5});
  Stage::touches().release({5, 5});
  EXPECT_EQ(talk->asked(), "") << "that was no tap";
  tapOn(*target);
  EXPECT_EQ(talk->asked(), "CG_FINISH_NEWBIE_STEP");
}

TEST_F(QuestTest, TheArrowAndItsPictureFollowWhatCanBeTapped) {
  // The sixth parameter adds a picture to the arrow; the check below finds it in the tip layer.
  list(12, Json::array({step(1, 3, {"btn_target", "点这里", "4", "", "1", "1,7,20,-20"})}));
  const auto veil = StageManager::createStageModalBlocker();
  const struct {
    // Each case takes the target out of reach in its own way with begin, and end undoes it so that
    // the next case starts from a visible arrow.
    const char* state;
    std::function<void()> begin, end;
  } cases[] = {
      {"hidden", [&] { target->setVisible(false); }, [&] { target->setVisible(true); }},
      {"scrolled away",
       [&] {
         // The target stands at x 400, outside a clip that is 300 wide.
         target->parent()->setClip(Rect{0, 0, 300, 300});
       },
       [&] { target->parent()->setClip({}); }},
      {"covered", [&] { LayerManager::addToLayer(veil, Layer::Window); },
       [&] { veil->removeFromParent(); }},
  };
  const auto hasPicture = [] { return !LayerManager::getLayer(Layer::Tip).children().empty(); };
  for (const auto& c : cases) {
    wait(300ms);
    EXPECT_TRUE(read("点这里") && isLocked() && hasPicture()) << "before it was " << c.state;
    c.begin();
    wait(100ms);
    EXPECT_FALSE(read("点这里") || hasPicture()) << c.state;
    // The dark in the top layer has to go together with the arrow and the picture.
    EXPECT_TRUE(LayerManager::getLayer(Layer::Top).children().empty()) << c.state;
    c.end();
  }
  // The opening in the dark must move along with the target. If it stayed behind, this tap would
  // hit the dark and nothing would be reported.
  target->setPosition({100, 500});
  wait(100ms);
  tapOn(*target);
  EXPECT_EQ(talk->asked(), "CG_FINISH_NEWBIE_STEP") << "the dark leaves it free where it is now";
}

TEST_F(QuestTest, WhoClosesTheTutorialsWindowIsLedBackByTheQuest) {
  WindowManager::setWindowOpen(WindowType::WINDOW_QUEST_MAIN, true);
  const auto tip = UIModelLocator::getUI("tip_quest");
  // Waits first and looks the node up afterwards, since a window may register its buttons only
  // when it opens. An unknown name gives false instead of a crash.
  const auto isPointing = [&](const std::string& name) {
    wait(2s);
    const auto node = UIModelLocator::getUI(name);
    return node && TutorialModal::instance().isPointingInto(*node);
  };
  // The second step points into the quest window, which is closed at that time, so the player has
  // to be led there through tip_quest.
  list(15, {step(1, 3, {"btn_target", "点这里", "4"}), step(2, 3, {"btn_questRoad", "前往", "2"})});
  tapOn(*target);
  Talk::say("GC_NEXT_NEWBIE_STEP");
  tapOn(*tip);  // nobody has opened its window yet
  ASSERT_TRUE(until([] { return WindowManager::isOpen(WindowType::WINDOW_QUEST_MAIN); }, 5ms));
  EXPECT_TRUE(isPointing("btn_questRoad"));
  WindowManager::hideAllWindow();
  // Once the window is closed its button is out of reach, and the arrow has to go back to what
  // opens it.
  EXPECT_TRUE(isPointing("tip_quest"));
  tapOn(*tip);
  ASSERT_TRUE(until([] { return WindowManager::isOpen(WindowType::WINDOW_QUEST_MAIN); }, 5ms));
  EXPECT_TRUE(isPointing("btn_questRoad"));
  WindowManager::hideAllWindow();

  const auto gone = make<ColorBox>(50.f, 50.f, rgb(0xff));  // part of no window
  UIModelLocator::addUI("btn_gone", *gone);
  list(16, {step(1, 3, {"btn_target", "点这里", "4"}), step(2, 3, {"btn_gone", "点那里", "4"})});
  tapOn(*target);
  Talk::say("GC_NEXT_NEWBIE_STEP");
  // No window can bring btn_gone back, so a tap on the tip leads to the button of the step before.
  tapOn(*tip);
  EXPECT_TRUE(isPointing("btn_target")) << "which led there";
}

TEST_F(QuestTest, TheArrowsWordsMakeWayForOthersAlsoForThoseThatComeLater) {
  // Reads the words anew on each call, because they move. They must be on show, as the result of
  // read() is used without a check.
  const auto covers = [](const Node& words) {
    const Box box(read("点这里")->bounds(nullptr));
    return box.overlaps(Box(words.bounds(nullptr)));
  };
  Container& ui = LayerManager::getLayer(Layer::Ui);
  // Calls the modal directly, without a quest, so the test has to hide it itself at the end.
  TutorialModal::instance().pointTarget(target, {.tip = "点这里", .direction = Pointer::Above});
  wait(200ms);
  const auto above = ui.add(label("black-22", "00:05"), {400, 210});
  // The label is put where the words already stand, so they overlap until the modal looks for
  // another place.
  EXPECT_TRUE(covers(*above));
  wait(700ms);
  EXPECT_FALSE(covers(*above));
  // Now the place below the target is taken as well, and the words have to keep clear of both
  // labels and the target.
  const auto below = ui.add(label("black-22", "许昌"), {400, 430});
  wait(700ms);
  EXPECT_FALSE(covers(*above) || covers(*below) || covers(*target));
  TutorialModal::instance().hide();
  for (const auto& words : {above, below}) words->removeFromParent();
}

TEST_F(QuestTest, ACallDoesNotEndTheTutorialsBattle) {
  list(17, Json::array({step(1, 1, {"1"})}));
  EXPECT_EQ(talk->asked(), "CG_REQUEST_NEWBIE_BATTLE");
  // Coming back to the game during the battle asks for the battle again; it must not be taken for
  // its end.
  NResponder::dispatch(ApplicationCMD::ON_GAME_ACTIVATE);
  EXPECT_EQ(talk->asked(), "CG_REQUEST_NEWBIE_BATTLE");
  NResponder::dispatch(ApplicationCMD::BATTLE_FINISHED);
  EXPECT_EQ(talk->asked(), "CG_FINISH_NEWBIE_STEP");
  NResponder::dispatch(ApplicationCMD::ON_GAME_ACTIVATE);
  // After the end was reported, another return to the game has nothing left to ask for.
  EXPECT_EQ(talk->asked(), "");
}

TEST_F(QuestTest, LargeNewsComesOneAfterTheOther) {
  GLvUp::listen();
  Talk::say("GC_LEVEL_UP", {{"newLevel", 7}});
  EXPECT_TRUE(read("7"));
  const auto icon = FloatIcon::create(StyleManager::texture("zm-chuiz"));
  bool hasLanded = false;
  icon->floatTarget(
      *target, [&] { hasLanded = true; }, FloatIcon::Space::Top, "新的");
  // The icon has to queue behind the level-up that is still on show.
  EXPECT_FALSE(icon->isOnStage());
  wait(10s);
  ASSERT_TRUE(read("新的"));
  EXPECT_FALSE(read("7"));
  Talk::say("GC_LEVEL_UP", {{"newLevel", 8}});
  // Moves the goal before the flight starts. The icon must head for x 100, so being below 150
  // after half a second proves it did not aim at the old x of 400.
  target->setPosition({100, 500});  // the window has another size now
  tapOn(*icon);
  wait(500ms);
  // The second level-up waits until the icon has landed, which happens between 500 and 800ms after
  // the tap.
  EXPECT_FALSE(read("8"));
  EXPECT_LT(icon->x(), 150);
  wait(300ms);
  EXPECT_TRUE(hasLanded);
  EXPECT_TRUE(read("8"));
  // Lets the last celebration run out, so that it does not reach into the next test.
  wait(10s);
}

// Cuts the link at seven different moments of a step. The second step in each list would show an
// arrow if the tutorial wrongly went on.
TEST_F(QuestTest, ALostLinkLeavesNothingOfTheTutorialBehind) {
  const struct {
    const char* state;
    Json step;
    // How long the step runs before the link is lost, chosen to catch it in the state named.
    Time later;
  } cases[] = {{"pointing", step(1, 3, {"btn_target", "点这里", "4", "", "1"}), 400ms},
               {"opening the menu", step(1, 3, {"btn_quest", "点这里", "4", "", "1"}), 100ms},
               {"asking for words", step(1, 4, {"7", "", "", "", "1"}), 0ms},
               {"opening a function", step(1, 5, {"7", "新的"}), 200ms},
               {"its icon waits", step(1, 5, {"7", "新的"}), 1s},
               {"a picture", step(1, 6, {"0", "", "", "", "", "1,9,-20,-20"}, 2), 100ms},
               {"waiting for the server", step(1, 2, {"9"}), 0ms}};
  int quest = 20;
  for (const auto& c : cases) {
    // Each case gets a quest number of its own, from 21 to 27, so none is taken for a repeat of
    // the one before.
    list(++quest, {c.step, step(2, 3, {"btn_target", "点这里", "4", "", "1"})});
    wait(c.later);
    talk.reset();
    NResponder::dispatch(ApplicationCMD::ON_DISCONNECT, "");
    // A menu that is laid out after the loss must not wake a step that was waiting for it.
    NResponder::dispatch(ApplicationCMD::UI_MAINMENU_RESET, false);
    wait(3s);
    EXPECT_TRUE(LayerManager::getLayer(Layer::Top).children().empty()) << c.state;
    EXPECT_TRUE(LayerManager::getLayer(Layer::Tip).children().empty()) << c.state;
    EXPECT_FALSE(isLocked()) << c.state;
    // The next case needs a connection again to send its list.
    talk = std::make_unique<Talk>();
  }
}

TEST_F(QuestTest, APressThatOpensAWindowAboveTheButtonEndsTheStep) {
  // The blocker appears while the same touch is still being handled, so the button is already
  // covered when the tutorial judges the tap. It must count all the same.
  target->on(TOUCHED, target.get(), [](Touch& touch) {
    if (touch.phase() == Phase::Ended) {
      LayerManager::addToLayer(StageManager::createStageModalBlocker(), Layer::Window);
    }
  });
  list(13, Json::array({step(1, 3, {"btn_target", "点这里", "4", "", "1"})}));
  wait(400ms);
  talk->asked();
  tapOn(*target);
  EXPECT_EQ(talk->asked(), "CG_FINISH_NEWBIE_STEP");
  // The blocker belongs to the window layer, not to the fixture, and has to be cleared here.
  LayerManager::getLayer(Layer::Window).removeAll();
}
