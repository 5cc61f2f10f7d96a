#include <gtest/gtest.h>

#include "game/common/managers/Escape.h"
#include "game/common/model/AlertModelLocator.h"
#include "game/common/model/GameFuncModelLocator.h"
#include "game/common/model/UIModelLocator.h"
#include "game/common/resource/ResourcePath.h"
#include "game/component/tip/GAlert.h"
#include "game/component/tip/TipRenderer.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/GameFuncType.h"
#include "platform/control/ScrollArea.h"
#include "support/City.h"
#include "support/TemporaryFolders.h"

namespace {

struct TipTest : testing::Test {
  void SetUp() override {
    if (!enterCity()) GTEST_SKIP() << "tools/edition has not run";
    confirm = LocaleManager::getString("common.confirm.@text");
    cancel = LocaleManager::getString("common.cancel.@text");
  }
  void TearDown() override { leaveCity(); }

  AlertButton note(const char* text) {
    return {.callBack = [this, text] { told += std::string(text) + " "; }};
  }
  static bool isDark() {  // whether a question keeps touches from the city
    const auto hit = Stage::hit({5, 400});
    return hit && hit->isInside(LayerManager::getLayer(Layer::Window));
  }

  TemporaryFolders folders;
  std::string told, confirm, cancel;
};

}  // namespace

TEST_F(TipTest, AQuestionThatTakesAnothersPlaceRefusesThatOne) {
  TipManager::ask("一", note("yes1"), note("no1"));
  const Point accept = middleOf(*read(confirm));
  Stage::touches().press(accept);
  Loop::step();
  TipManager::ask("二", note("yes2"), note("no2"));
  Stage::touches().release(accept);  // it was meant for the first one
  Loop::step();
  EXPECT_EQ(told, "no1 ");

  TipManager::alert(AlertType::ALERT_ERROR, "三", note("yes3"), {}, TipManager::Refuse::None,
                    TipManager::Window::Second);
  EXPECT_TRUE(read("三"));
  tapOn(*read(confirm));
  EXPECT_TRUE(isDark()) << "one still waits";
  tapOn(*read(cancel));
  EXPECT_FALSE(isDark());
  EXPECT_EQ(told, "no1 yes3 no2 ");
}

TEST_F(TipTest, WhoLeavesAQuestionThatOnlyOffersDeedsWantsNone) {
  AlertButton other = note("other");
  other.isChoice = true;
  TipManager::ask("哪个?", note("one"), other);
  EXPECT_TRUE(refuseQuestion());
  EXPECT_FALSE(isDark());
  TipManager::ask("哪个?", note("one"), other);
  TipManager::ask("买吗?", note("bought"), note("refused"));
  EXPECT_TRUE(refuseQuestion());
  EXPECT_FALSE(refuseQuestion());
  EXPECT_EQ(told, "refused ");
}

TEST_F(TipTest, EvenTheFirstNoticeHasItsButtonInTheMiddle) {
  const auto notice = make<GAlert>();
  notice->ask({.text = "好", .hasRefuse = false}, LayerManager::getLayer(Layer::Tip), nullptr);
  EXPECT_NEAR(middleOf(*read(confirm)).x, middleOf(*notice).x, 2);
  notice->hide();
}

TEST_F(TipTest, AnAnswerMayAskAgainAndAQuestionCanBeSwitchedOff) {
  TipManager::alert(AlertType::ALERT_CONSUME, "买吗?",
                    {.callBack = [this] { TipManager::ask("真的?", note("yes")); }});
  tapOn(*read(LocaleManager::getString("common.notShowTip.@text")));
  tapOn(*read(confirm));
  EXPECT_FALSE(read(LocaleManager::getString("common.notShowTip.@text")));
  ASSERT_TRUE(read("真的?"));
  tapOn(*read(confirm));
  EXPECT_EQ(told, "yes ");
  TipManager::tell("好");
  const float height = middleOf(*read(confirm)).y;
  tapOn(*read(confirm));
  TipManager::tell("好");
  EXPECT_EQ(middleOf(*read(confirm)).y, height);
  tapOn(*read(confirm));
  EXPECT_FALSE(TipManager::alert(AlertType::ALERT_CONSUME, "买吗?", note("bought")));
  EXPECT_FALSE(read("买吗?"));
  AlertModelLocator::instance().changeState(AlertType::ALERT_CONSUME, true);
}

TEST_F(TipTest, WithTheLinkGoWhatWaitsForAnAnswerButNoNotices) {
  TipManager::ask("买吗?", note("bought"), note("refused"));
  TipManager::alert(AlertType::ALERT_ERROR, "维护", {}, {}, TipManager::Refuse::None,
                    TipManager::Window::Second);
  NResponder::dispatch(ApplicationCMD::ON_DISCONNECT, "");
  EXPECT_FALSE(read("买吗?"));
  EXPECT_TRUE(read("维护"));
  tapOn(*read(confirm));
  EXPECT_FALSE(isDark());
  EXPECT_EQ(told, "");
}

TEST_F(TipTest, MessagesAtOnePlaceStandBelowEachOther) {
  Container& layer = LayerManager::getLayer(Layer::Tip);
  auto target = UIModelLocator::getUI("btn_pay");
  const auto place = [&] {
    TipManager::bubble("+1", target, {.isCrit = false}, [this] { told += "risen "; });
    return layer.children().back()->y();
  };
  const float first = place();
  EXPECT_EQ(place(), first + 50);
  EXPECT_EQ(place(), first + 100);
  layer.removeAll();  // they don't count any more
  EXPECT_EQ(place(), first);
  for (int i = 0; i < 16; ++i) Loop::step(100ms);
  EXPECT_EQ(told, "risen ");
  EXPECT_EQ(place(), first);  // the one that has risen, as good as new
  target = UIModelLocator::getUI("btn_mainCity");  // at the screen's foot, from where they rise
  const float lowest = place();
  EXPECT_EQ(place(), lowest + 50);
  EXPECT_EQ(place(), lowest + 100);
  TipManager::bubble("nowhere", make<ColorBox>(1.f, 1.f, rgb(0)));
  EXPECT_FALSE(read("nowhere"));
}

TEST_F(TipTest, AFoldersMenuClosesWithTheNextTouchAlsoOnItsEntries) {
  constexpr int DAY_REWARD_WINDOW = 3301;
  struct Plain : Window {};
  WindowManager::registWindow<Plain>(DAY_REWARD_WINDOW);
  GameFuncModelLocator::instance().setOpenlist(
      {GameFuncType::DAY_REWARD, GameFuncType::TIME_REWARD});
  const auto folder = UIModelLocator::getUI("btn_things"),
             entry = UIModelLocator::getUI("btn_dayReward");
  const auto fade = [] {
    for (int i = 0; i < 10; ++i) Loop::step(100ms);
  };
  tapOn(*folder);
  fade();
  EXPECT_TRUE(entry->isOnStage());
  tapOn(*folder);
  fade();
  EXPECT_FALSE(entry->isOnStage());
  tapOn(*folder);
  fade();
  tapOn(*entry);
  fade();
  EXPECT_TRUE(WindowManager::isOpen(DAY_REWARD_WINDOW));
  EXPECT_FALSE(entry->isOnStage());
  GameFuncModelLocator::instance().setOpenlist({});
}

TEST_F(TipTest, ATargetShowsItsLatestTipUntilTheNextTouch) {
  const auto target = Stage::game().add(make<ColorBox>(50.f, 50.f, rgb(0xff0000)), {900, 200});
  const auto shownAfterTouch = [&] {
    tapOn(*target);
    for (int i = 0; i < 20; ++i) Loop::step();
    return read("旧") ? "old" : read("新") ? "new" : "";
  };
  TipManager::registTip(*target, [] { return std::string("旧"); });
  EXPECT_STREQ(shownAfterTouch(), "old");
  EXPECT_STREQ(shownAfterTouch(), "");
  TipManager::registTip(*target, [] { return std::string("新"); });
  EXPECT_STREQ(shownAfterTouch(), "new");
  const Rect tip = read("新")->bounds(nullptr);
  EXPECT_LE(tip.right(), Stage::width());
  EXPECT_STREQ(shownAfterTouch(), "");
  TipManager::unRegistTip(*target);
  EXPECT_STREQ(shownAfterTouch(), "");
  target->removeFromParent();
}

TEST_F(TipTest, APicturesTipGoesWhenItsListScrollsInstead) {
  const auto area = Stage::game().add(make<ScrollArea>(), {300, 200});
  area->setSize(200, 200);
  const auto picture = area->inside().add(make<ColorBox>(200.f, 600.f, rgb(0xff0000)));
  TipManager::registTip(*picture, [] { return std::string("玉匣"); });
  const auto settle = [] {
    for (int i = 0; i < 20; ++i) Loop::step(16ms);
  };
  settle();
  const Point thumb = middleOf(*area);
  Stage::touches().press(thumb);
  settle();
  EXPECT_TRUE(read("玉匣"));
  Stage::touches().move(thumb - Point{0, 80});
  Stage::touches().release(thumb - Point{0, 80});
  settle();
  EXPECT_GT(area->scrollPosition().y, 0);
  EXPECT_FALSE(read("玉匣"));
  tapOn(*area);
  settle();
  EXPECT_TRUE(read("玉匣")) << "a tap shows it";
  area->removeFromParent();
}

TEST_F(TipTest, AButtonWithoutWordsSaysWhatItDoesWhileTheMouseRestsOnIt) {
  const auto close = Stage::game().add(StyleManager::createButton("close"), {440, 580});
  const std::string hint = localText("hint.close");
  const Point there = middleOf(*close), away{480, 20};
  const auto showsAfter = [&](Point pointer, Time rest) {
    Stage::touches().point(pointer);
    for (Time passed{}; passed < rest; passed += 25ms) Loop::step();
    return read(hint) != nullptr;
  };
  EXPECT_FALSE(showsAfter(there, 200ms)) << "it only passes by";
  EXPECT_FALSE(showsAfter(away, 1s));
  ASSERT_TRUE(showsAfter(there, 1s));
  const Rect seen = read(hint)->bounds(nullptr);
  EXPECT_LT(seen.bottom(), there.y) << "below it the screen ends";
  const auto veil = Stage::game().add(StageManager::createStageModalBlocker());
  for (int i = 0; i < 10; ++i) Loop::step();
  EXPECT_FALSE(read(hint)) << "a window has opened above it";
  veil->removeFromParent();
  EXPECT_FALSE(showsAfter(away, 1s));
  EXPECT_TRUE(showsAfter(there, 1s));
  tapOn(*close);
  EXPECT_FALSE(showsAfter(there, 1s)) << "who has pressed it knows";
  close->removeFromParent();
}

TEST_F(TipTest, APictureStandsInTheMiddleUntilTheNextTouch) {
  const auto tip = make<ImageTipRenderer>(ImageTipRenderer::Around::Dark);
  TipManager::show(tip, ResourcePath::getHeroHeadImage(20053), Placement{Anchor::TopLeft});
  const auto& picture = *tip->children().back();
  const auto isCentred = [&] {
    const Rect area = picture.bounds(nullptr);
    return area.width > 20 && std::abs(area.x + area.width / 2 - Stage::width() / 2) < 1.5f;
  };
  EXPECT_TRUE(until(isCentred));
  Stage::touches().press({480, 600});
  Stage::touches().release({480, 600});
  for (int i = 0; i < 20; ++i) Loop::step();
  EXPECT_FALSE(tip->isOnStage());
}
