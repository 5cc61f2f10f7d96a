/*
 * Plays the controls as a finger would. Touches go into the one shared stage, frames or time are
 * stepped by hand, and listeners append short codes to a string that is compared with the expected
 * order of events. The fixture puts a fresh scene on that stage for each test and empties the
 * stage afterwards, because its contents would otherwise reach the next test.
 */
#include <gtest/gtest.h>

#include <cstdlib>
#include <filesystem>

#include "platform/control/CheckBox.h"
#include "platform/control/ImageLoader.h"
#include "platform/control/Picker.h"
#include "platform/control/ProgressBar.h"
#include "platform/control/TabBar.h"
#include "platform/device/DeviceWindow.h"
#include "platform/display/Mask.h"
#include "platform/display/Picture.h"
#include "platform/display/Stage.h"
#include "support/RowOf.h"
#include "support/Until.h"

namespace {

struct ControlTest : testing::Test {
  Ptr<Container> scene = make<Container>();
  std::string events;

  void SetUp() override { Stage::game().add(scene); }
  void TearDown() override { Stage::game().removeAll(); }

  // Handing over the string also empties it, so an expectation covers only what happened since the
  // previous call.
  std::string told() { return std::exchange(events, {}); }
  static void tap(Point at) {
    Stage::touches().press(at);
    Stage::touches().release(at);
  }
  Ptr<Button> button(Point at, float width = 100, float height = 40) {
    const auto made = scene->add(make<Button>(), at);
    made->setSkin(Button::State::Up, make<ColorBox>(width, height, rgb(0x335577)));
    return made;
  }
};

TEST_F(ControlTest, AButtonIsTriggeredOnlyByAWholePress) {
  const auto go = button({100, 100});
  go->on(TRIGGERED, go.get(), [this] { events += "t"; });
  // The phase's number picks the letter, so the strings below depend on the order of Phase: 0 is b
  // for a press, 1 is m for a move, 2 is e for a release, 3 is c for a cancel.
  go->on(TOUCHED, go.get(),
         [this](Touch& touch) { events += "bmec"[static_cast<int>(touch.phase())]; });
  auto& touches = Stage::touches();
  const Point on{120, 120}, off{300, 300};
  tap(on);
  EXPECT_EQ(told(), "bte");
  // A touch stays with the button it began on: its move and end are told even out at 300, 300, but
  // it triggers only if it ends on the button. One that began elsewhere is never told here.
  touches.press(on), touches.move(off), touches.release(off);
  EXPECT_EQ(told(), "bme");
  touches.press(on), touches.move(off), touches.move(on), touches.release(on);
  EXPECT_EQ(told(), "bmmte");
  touches.press(off), touches.move(on), touches.release(on);
  EXPECT_EQ(told(), "");
  touches.press(on), touches.cancel(), touches.release(on);
  EXPECT_EQ(told(), "bc");

  // Leaving the scene cancels the held touch, and coming back doesn't revive it.
  touches.press(on), scene->remove(go), scene->add(go), touches.release(on);
  EXPECT_EQ(told(), "bc");
  EXPECT_EQ(go->state(), Button::State::Up);

  go->setEnabled(false);
  // Being disabled at the press settles it: enabling the button while it is held still gives b and
  // e, but no t.
  touches.press(on), go->setEnabled(true), touches.release(on);
  EXPECT_EQ(told(), "be");
}

TEST_F(ControlTest, WhatADisabledButtonCoversIsOutOfReach) {
  const auto under = button({100, 100}), over = button({100, 100});
  under->on(TRIGGERED, under.get(), [this] { events += "under "; });
  scene->on(TOUCHED, scene.get(), [this](Touch& touch) {
    if (touch.phase() == Phase::Ended) events += "panel ";
  });
  // A disabled button still takes the touch, so the one beneath hears nothing while the scene, its
  // parent, does. Only an untouchable one lets the touch through.
  over->setEnabled(false);
  tap({120, 120});
  EXPECT_EQ(told(), "panel ");
  over->setTouchable(false);
  tap({120, 120});
  EXPECT_EQ(told(), "under panel ");
  under->setAlpha(0);
  tap({120, 120});
  EXPECT_EQ(told(), "under panel ");
  // The button covers y 100 to 140. Grown evenly to a height of 80 it takes touches from 80 to
  // 160, so 85 now hits it.
  under->setLeastTouch(100, 80);
  tap({120, 85});
  EXPECT_EQ(told(), "under panel ");
}

TEST_F(ControlTest, AButtonMayCloseItsPanelWithoutHidingTheTapFromTheView) {
  const auto panel = scene->add(make<Container>());
  const auto close = button({100, 100});
  panel->add(close);
  scene->on(TOUCHED, scene.get(), [this](Touch& touch) {
    if (touch.phase() == Phase::Ended) events += "view ";
  });
  // The trigger is told before the touch's end, so the button has already lost its way up to the
  // scene when that end is due. The scene must hear it all the same.
  close->on(TRIGGERED, close.get(), [&] {
    panel->removeFromParent();
    panel->removeAll();
    events += "closed ";
  });
  tap({120, 120});
  EXPECT_EQ(told(), "closed view ");
}

TEST_F(ControlTest, OfTwoScrollAreasTheFirstDirectionDecides) {
  const auto outer = scene->add(make<ScrollArea>(), {100, 100});
  const auto inner = outer->inside().add(make<ScrollArea>());
  outer->setSize(200, 200);
  inner->setSize(200, 100);
  outer->inside().add(make<ColorBox>(200.f, 600.f, rgb(0x224422)), {0, 100});
  const auto tapped = make<Button>();
  tapped->setSkin(Button::State::Up, make<ColorBox>(900.f, 100.f, rgb(0x444422)));
  tapped->on(TRIGGERED, tapped.get(), [this] { events += "tap"; });
  inner->inside().add(tapped);
  DeviceWindow::step();
  // Each move is a fifth of the way: for {-60, -20} the first is {-12, -4}, mostly sideways, which
  // gives the whole gesture to the inner area.
  const auto drag = [](Point way) {
    Stage::touches().press({200, 150});
    for (int i = 1; i <= 5; ++i) {
      Loop::step(16ms);
      Stage::touches().move(Point{200, 150} + way * (static_cast<float>(i) / 5));
    }
    for (int i = 0; i < 10; ++i) Loop::step(16ms);  // the finger rests: nothing runs on
    Stage::touches().release(Point{200, 150} + way);
    for (int i = 0; i < 10; ++i) Loop::step(16ms);
  };
  drag({-60, -20});
  // Of the 60 the finger travels, 10 are used up before the drag begins, which leaves 50.
  EXPECT_EQ(inner->scrollPosition(), (Point{50, 0}));
  EXPECT_EQ(outer->scrollPosition(), (Point{0, 0}));
  drag({-20, -60});
  EXPECT_EQ(inner->scrollPosition(), (Point{50, 0}));
  EXPECT_EQ(outer->scrollPosition(), (Point{0, 50}));
  EXPECT_EQ(told(), "");
  // The outer area has scrolled by 50, so the button now covers y 50 to 150 on the stage and 120
  // still meets it. The drags before also began on it, but scrolling kept them from counting as
  // taps.
  tap({200, 120});
  EXPECT_EQ(told(), "tap");
}

TEST_F(ControlTest, ContentFollowsRunsOnAndComesBack) {
  // Counts the milliseconds until the scroller stands still. It ends only if the motion does.
  const auto rests = [](Scroller& scroller) {
    int milliseconds = 0;
    for (; scroller.isMoving(); ++milliseconds) scroller.advance(1ms);
    return milliseconds;
  };
  struct {
    float from, limit;
    double speed;
    float farthest, end;
    int milliseconds;
  } const cases[] = {
      {500, 2000, -1, 173.82f, 173.82f, 1302},
      {500, 2000, 1, 839.49f, 839.49f, 1302},
      {100, 200, 1, 212.40f, 200, 184 + 240},
      {100, 200, 0.02, 100, 100, 0},
  };
  for (const auto& c : cases) {
    Scroller scroller;
    scroller.setLimit(c.limit);
    scroller.setPosition(c.from);
    scroller.fling(c.speed);
    // After 184 ms the third case is farthest out, 12.4 past its limit of 200, and needs 240 more
    // to return. In the other rows the farthest point is the end itself, so the check in between
    // is skipped. The too slow fling of 0.02 never moves, and its loop runs zero times.
    for (int i = 0; i < std::min(184, c.milliseconds); ++i) scroller.advance(1ms);
    if (c.end != c.farthest) EXPECT_NEAR(scroller.position(), c.farthest, 0.01);
    EXPECT_NEAR(std::min(184, c.milliseconds) + rests(scroller), c.milliseconds, 1);
    EXPECT_NEAR(scroller.position(), c.end, 0.01);
  }

  Scroller held;
  held.setLimit(200);
  held.setPosition(190);
  held.press();
  held.drag(110);  // 100 past the end
  // 190 + 110 would be 300, but of the 100 past the limit only 33 are shown.
  EXPECT_FLOAT_EQ(held.position(), 233);
  held.press();  // caught again: it stays where it is
  held.drag(0);
  EXPECT_FLOAT_EQ(held.position(), 233);
  // A new limit must not pull the content from under the finger. Only the release sends it back,
  // and then to 150.
  held.setLimit(150);  // what it shows changes under the finger
  EXPECT_FLOAT_EQ(held.position(), 233);
  held.release();
  rests(held);
  EXPECT_FLOAT_EQ(held.position(), 150);
  held.press();
  held.setPosition(20);  // code moves it under the finger
  held.drag(100);
  held.release();
  rests(held);
  EXPECT_FLOAT_EQ(held.position(), 150);
}

TEST_F(ControlTest, APickerOpensAboveItsButtonAndClosesOnAChoiceOrATouchElsewhere) {
  struct Row : RowOf<std::string> {
    void initialize() override {
      ListRow::initialize();
      setSkin(State::Up, make<ColorBox>(200.f, 40.f, rgb(0x335577)));
    }
    // Null stands for a row without an entry, which shows no text.
    void show(const std::string* entry) override { setText(entry ? *entry : ""); }
  };
  const auto cities =
      make<Collection<std::string>>(std::vector<std::string>{"许昌", "洛阳", "长安"});
  const auto picker = scene->add(make<Picker>(), {100, 300});
  picker->button().setSkin(Button::State::Up, make<ColorBox>(200.f, 40.f, rgb(0x553311)));
  picker->list().setRows([] { return make<Row>(); }, vertical());
  picker->list().setSize(200, 120);
  picker->setText([&](int index) { return cities->at(index); });
  picker->on(CHANGED, picker.get(), [this] { events += "c"; });
  picker->on(PICKED, picker.get(), [this] { events += "p"; });
  picker->list().setEntries(cities, Select::None);
  EXPECT_EQ(picker->button().text(), "");
  tap({120, 310});
  EXPECT_TRUE(picker->isOpen());
  EXPECT_TRUE(picker->button().isSelected());
  DeviceWindow::step();
  // The list opens above the button at y 300 and is 120 high, so it covers 180 to 300. With rows
  // of 40, y 230 lies in the second one: (230 - 180) / 40 = 1.25, index 1.
  tap({120, 230});
  EXPECT_EQ(told(), "cp");
  EXPECT_EQ(picker->button().text(), "洛阳");
  EXPECT_FALSE(picker->isOpen());
  // Three ways to close without news: the button itself, the empty stage, and the row already
  // chosen, which tells neither CHANGED nor PICKED.
  for (const Point elsewhere : {Point{120, 310}, Point{500, 500}, Point{120, 230}}) {
    tap({120, 310});
    DeviceWindow::step();
    ASSERT_TRUE(picker->isOpen());
    tap(elsewhere);
    EXPECT_FALSE(picker->isOpen());
  }
  EXPECT_EQ(told(), "");
}

TEST_F(ControlTest, OneOfAGroupOfRadioButtonsIsAlwaysChosen) {
  const auto group = scene->add(make<RadioGroup>());
  group->on(CHANGED, group.get(), [&] { events += std::to_string(group->selectedIndex()); });
  group->on(PICKED, group.get(), [this] { events += "p"; });
  for (int i = 0; i < 3; ++i) {
    group->addChoice(make<RadioButton>(), {0, 50.f * static_cast<float>(i)})
        ->setSkin(Button::State::Up, make<ColorBox>(40.f, 40.f, rgb(0x888888)));
  }
  // The first choice added is chosen by itself. That tells CHANGED but not PICKED, which belongs
  // to the player's taps.
  EXPECT_EQ(told(), "0");
  tap({10, 110});
  EXPECT_EQ(told(), "2p");
  tap({10, 110});
  // An index without a choice is ignored, just as a second tap on the chosen button doesn't clear
  // it.
  group->setSelectedIndex(7);
  EXPECT_EQ(told(), "");
  EXPECT_EQ(group->selectedIndex(), 2);

  std::vector<Ptr<Button>> choices;
  for (const auto& child : group->children()) {
    choices.push_back(std::static_pointer_cast<Button>(child));
  }
  // This listener chooses 1 while the change from 2 to 0 is still under way. The group must tell
  // only where it ends up, and exactly one button may stay selected.
  choices[0]->on(CHANGED, group.get(), [&] { group->setSelectedIndex(1); });
  group->setSelectedIndex(0);
  EXPECT_EQ(told(), "1");
  for (std::size_t i = 0; i < 3; ++i) EXPECT_EQ(choices[i]->isSelected(), i == 1);
}

TEST_F(ControlTest, APictureLoadsOnceAndNeverLate) {
  const auto folder = std::filesystem::temp_directory_path() / "ControlTest";
  std::filesystem::create_directories(folder);
  const auto file = [&](const char* name, int size) {
    Bitmap bitmap{size, size,
                  std::vector<std::uint32_t>(static_cast<std::size_t>(size * size), ~0u)};
    savePng(bitmap, folder / name);
    return (folder / name).string();
  };
  const std::string small = file("small.png", 8), large = file("large.png", 64);
  const auto picture = scene->add(make<ImageLoader>());
  picture->on(LOADED, picture.get(), [this] { events += "loaded "; });
  picture->on(LOAD_FAILED, picture.get(), [this] { events += "failed "; });
  picture->setSource(large);
  DeviceWindow::step();
  // Both the large picture and the missing one are given up before they can answer, so neither may
  // be told as loaded or failed.
  picture->setSource(folder / "none.png");
  picture->setSource(small);
  const auto drawnUntil = [](auto isSo) {
    return until([&] {
      DeviceWindow::step();
      return isSo();
    });
  };
  EXPECT_TRUE(drawnUntil([&] { return picture->isLoaded(); }));
  // These further steps give a late answer from a source given up earlier the chance to show
  // itself.
  for (int i = 0; i < 10; ++i) Loop::step();
  EXPECT_EQ(told(), "loaded ");
  EXPECT_EQ(picture->width(), 8);
  // A size that was set wins over the picture's own 8.
  picture->setSize(30, 20);
  EXPECT_EQ(picture->width(), 30);
  picture->setSource(folder / "none.png");
  EXPECT_TRUE(drawnUntil([&] { return !events.empty(); }));
  EXPECT_EQ(told(), "failed ");
  std::filesystem::remove_all(folder);
}

TEST_F(ControlTest, AMaskHidesAndCutsTouches) {
  const auto box = scene->add(make<ColorBox>(200.f, 200.f, rgb(0xffffff)), {100, 100});
  // The mask is in the box's own coordinates. On the stage its strip covers x 100 to 150, and its
  // circle has its centre at 200, 200 and a radius of 40. So 238, 200 is inside at a distance of
  // 38, while 232, 232 is outside at about 45.
  box->setMask(joined({{0, 0, 50, 200}}, {{{100, 100}, 40}}));
  DeviceWindow::step();
  struct {
    Point at;
    bool isSeen;
  } const cases[] = {{{120, 290}, true},  {{155, 110}, false}, {{200, 200}, true},
                     {{238, 200}, true},  {{232, 232}, false}, {{200, 162}, true},
                     {{200, 158}, false}, {{290, 200}, false}};
  for (const auto& [at, isSeen] : cases) {
    const auto x = static_cast<int>(at.x), y = static_cast<int>(at.y);
    EXPECT_EQ(Stage::picture().at(x, y) == ~0u, isSeen) << x << " " << y;
    EXPECT_EQ(Stage::hit(at) == box, isSeen) << x << " " << y;
  }
}

TEST_F(ControlTest, TogglesFlipAfterTheirListenersUnlessThoseWrote) {
  const auto box = scene->add(make<CheckBox>());
  box->setSkin(Button::State::Up, make<ColorBox>(40.f, 40.f, rgb(0x888888)));
  std::string told;
  // Listeners of the trigger still see the old state, hence t0 on the tap that selects the box.
  // The flip and its c and p come after them.
  box->on(TRIGGERED, box.get(), [&] { told += box->isSelected() ? "t1" : "t0"; });
  box->on(CHANGED, box.get(), [&] { told += "c"; });
  box->on(PICKED, box.get(), [&] { told += "p"; });
  DeviceWindow::step();
  tap({20, 20});
  EXPECT_EQ(std::exchange(told, {}), "t0cp");
  box->setSelected(true);
  EXPECT_EQ(told, "");
  // The write changes nothing, as the box is already selected, yet it counts: the box doesn't flip
  // after its listeners, so neither c nor p follows.
  const auto writes = box->on(TRIGGERED, box.get(), [&] { box->setSelected(true); });
  tap({20, 20});
  EXPECT_EQ(told, "t1");
  EXPECT_TRUE(box->isSelected());
  box->setEnabled(false);
  tap({20, 20});
  EXPECT_EQ(told, "t1");
  EXPECT_EQ(Stage::hit({20, 20}), box);  // what lies beneath stays out of reach
}

TEST_F(ControlTest, ATabBarFollowsItsListAndChoosesOnceByItself) {
  const auto tabs = make<TabBar>();
  const auto pages = make<Collection<int>>(std::vector{1201, 1203, 1204});
  std::string told;
  tabs->on(CHANGED, tabs.get(), [&] { told += std::to_string(tabs->selectedIndex()); });
  tabs->setDress([&](Tab& tab, int index) {
    tab.setSkin(Button::State::Up, make<ColorBox>(50.f, 30.f, rgb(0x553311)));
    tab.setName(std::to_string(pages->at(index)));
  });
  tabs->setGap(5);
  tabs->setTabs(pages);
  EXPECT_EQ(told, "");
  scene->add(tabs);
  DeviceWindow::step();
  EXPECT_EQ(told, "0");
  // Three tabs of 50 and two gaps of 5 make 160. They begin at 0, 55 and 110, so the tap at x 120
  // meets index 2.
  EXPECT_EQ(tabs->width(), 160);
  tap({120, 10});
  EXPECT_EQ(told, "02");
  // The selection stays with its entry: 1204 moves from index 2 to 1, and nothing is told, since
  // the same tab is still chosen.
  pages->remove(0);
  EXPECT_EQ(tabs->selectedIndex(), 1);
  EXPECT_EQ(tabs->tabAt(1)->name(), "1204");
  // Choosing nothing is allowed and lasts. The bar chooses a tab by itself only once, so the next
  // frame doesn't bring back 0.
  tabs->setSelectedIndex(-1);
  DeviceWindow::step();
  EXPECT_EQ(told, "02-1");
  tabs->setSelectedIndex(1);
  // A new collection drops the selection, even though the chosen 1204 is in it too.
  tabs->setTabs(make<Collection<int>>(std::vector{1204}));
  EXPECT_EQ(tabs->selectedIndex(), -1);
}

TEST_F(ControlTest, AProgressBarGrowsFromItsBordersToItsWidth) {
  const auto bar = scene->add(make<ProgressBar>());
  const auto filling = make<ColorBox>(20.f, 16.f, rgb(0xffcc00));
  bar->setBack(make<ColorBox>(220.f, 16.f, rgb(0x222222)));
  bar->setFill(filling);
  // The filling's own 20 is its least width and the back's 220 its greatest: half way gives 20 +
  // 0.5 * 200 = 120, and 7 is held to the maximum of 1. A range without extent counts as empty.
  // This row must stay last, because the check after the loop expects the empty bar's filling to
  // be hidden.
  struct {
    double minimum, maximum, value;
    float width;
  } const cases[] = {{0, 1, 0.5, 120}, {0, 1, 7, 220}, {10, 20, 15, 120}, {5, 5, 5, 20}};
  for (const auto& c : cases) {
    bar->setRange(c.minimum, c.maximum);
    bar->setValue(c.value);
    EXPECT_EQ(bar->width(), 220);
    EXPECT_EQ(filling->width(), c.width) << c.value;
  }
  EXPECT_FALSE(filling->visible());
}

}  // namespace
