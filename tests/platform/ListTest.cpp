/*
 * Drives a ListView through the stage's touches and wheel and checks which rows it builds, where
 * it scrolls and what it reports. The fixture puts a list of 200 by 200 at {100, 100} and writes
 * its CHANGED and PICKED events into a string, such as "c1p1", which told() hands out and clears.
 * Rows are 40 high, so most expected positions are multiples of 40 less the 200 in view. Layout
 * follows a step of the DeviceWindow, while movement and fading need steps of the Loop.
 */
#include <gtest/gtest.h>

#include "platform/control/ListView.h"
#include "platform/core/Loop.h"
#include "platform/device/DeviceWindow.h"
#include "platform/display/Picture.h"
#include "platform/display/Stage.h"
#include "support/RowOf.h"

namespace {

// Global because the list makes its rows itself. SetUp resets the first, and the test that counts
// the second resets it there.
int rowsMade = 0, rowsShown = 0;

// A row of 200 by 40 with a button of 40 by 30 at {150, 5}. On the stage the button of row 1 thus
// covers 250 to 290 across and 145 to 175 down, which is where the taps at {260, 160} go.
struct NumberRow : RowOf<int> {
  Ptr<Button> inner;
  std::vector<int> shown;

  void initialize() override {
    ListRow::initialize();
    ++rowsMade;
    setSkin(State::Up, make<ColorBox>(200.f, 40.f, rgb(0x335577)));
    inner = add(make<Button>(), {150, 5});
    inner->setSkin(State::Up, make<ColorBox>(40.f, 30.f, rgb(0xaa7733)));
  }
  void show(const int* number) override {
    ++rowsShown;
    // Keeps -1 for a row without an entry, so tests can tell what a row was last given.
    shown.push_back(number ? *number : -1);
  }
  // A negative number makes a row that refuses taps.
  bool takesTap() override { return !data() || *data() >= 0; }
};

struct ListTest : testing::Test {
  Ptr<Container> scene = make<Container>();
  Ptr<ListView> list = ListView::of<NumberRow>();
  Ptr<Collection<int>> numbers = make<Collection<int>>();
  std::string events;

  void SetUp() override {
    Stage::game().add(scene);
    rowsMade = 0;
    list->setSize(200, 200);
    scene->add(list, {100, 100});
    // Holds the list's own pointer and not the fixture's member, which some tests replace or clear
    // while events still come.
    const auto tell = [this, told = list.get()](char what) {
      events += what + std::to_string(told->selectedIndex());
    };
    list->on(CHANGED, list.get(), [tell] { tell('c'); });
    list->on(PICKED, list.get(), [tell] { tell('p'); });
  }
  void TearDown() override { Stage::game().removeAll(); }

  // Fills the list with 0, 10, 20 and so on, so entry 3 is the number 30, then steps once so that
  // the rows exist. From the second call on, the list already watches these numbers when they are
  // refilled.
  void fill(int count, Select select = Select::None) {
    std::vector<int> all(static_cast<std::size_t>(count));
    for (int i = 0; i < count; ++i) all[static_cast<std::size_t>(i)] = i * 10;
    numbers->refill(all);
    list->setEntries(numbers, select);
    DeviceWindow::step();
  }
  std::string told() { return std::exchange(events, {}); }
  static void tap(Point at) {
    Stage::touches().press(at);
    Stage::touches().release(at);
  }
  // Moves in ten steps of 10 ms, so a way of 100 goes at one pixel each millisecond. The finger
  // stays down at the end: the caller has to release or cancel it.
  static void drag(Point from, Point to) {
    Stage::touches().press(from);
    for (int i = 1; i <= 10; ++i) {
      Loop::step(10ms);
      Stage::touches().move(from + (to - from) * (static_cast<float>(i) / 10));
    }
  }
};

TEST_F(ListTest, ShowsTenThousandEntriesWithAHandfulOfRows) {
  fill(10000);
  // Five rows fill the 200, and one more may be cut at an edge.
  EXPECT_LE(rowsMade, 6);
  EXPECT_EQ(list->scrollLimit().y, 10000 * 40 - 200);
  list->showIndex(5000);
  // The list scrolls just far enough for the row's lower edge to meet the bottom: 5001 * 40 - 200
  // = 199840.
  EXPECT_EQ(list->scrollPosition().y, 5001 * 40 - 200);
  const auto row = std::dynamic_pointer_cast<NumberRow>(list->rowAt(5000));
  ASSERT_TRUE(row);
  EXPECT_EQ(row->shown.back(), 50000);
  EXPECT_LE(rowsMade, 7);

  // The row in view has to show the new number at once, and the list may not move.
  numbers->replace(5000, 7);
  EXPECT_EQ(row->shown.back(), 7);
  EXPECT_EQ(list->scrollPosition().y, 5001 * 40 - 200);
}

TEST_F(ListTest, FillingReportsTheFirstEntryOnlyWhereThatIsWanted) {
  fill(3);
  EXPECT_EQ(told(), "");
  list->setEntries(numbers);
  EXPECT_EQ(told(), "c0");
  list->setEntries(numbers);  // told again, though it was selected before
  EXPECT_EQ(told(), "c0");
  list->setSelectedIndex(2);
  // The selected entry moves from 2 to 3 without an event, so the "c2" below comes from the
  // selection before. Removing it afterwards does report, with -1.
  numbers->insert(0, 5);
  EXPECT_EQ(list->selectedIndex(), 3);  // the entry, not the number
  EXPECT_EQ(told(), "c2");
  numbers->remove(3);
  EXPECT_EQ(told(), "c-1");
  list->reset();
  EXPECT_EQ(told(), "");
}

TEST_F(ListTest, AFirstEntryThatIsSelectedIsSeenAndElseTheListStays) {
  fill(100);
  list->showIndex(60);
  // Row 60 at the lower edge gives 61 * 40 - 200 = 2240. Filling again without a selection keeps
  // that place, and selecting the first entry goes back to 0.
  const float place = list->scrollPosition().y;
  fill(100);
  EXPECT_EQ(list->scrollPosition().y, place);
  fill(100, Select::First);
  EXPECT_EQ(list->scrollPosition().y, 0);
  EXPECT_EQ(list->selectedIndex(), 0);
}

TEST_F(ListTest, ATapReachesTheInnerButtonAndThenTheRow) {
  fill(20);
  std::string order;
  const auto row = std::dynamic_pointer_cast<NumberRow>(list->rowAt(1));
  row->inner->on(TRIGGERED, row.get(), [&] { order += "button "; });
  row->on(TRIGGERED, row.get(), [&] { order += "row "; });
  // In the list this is {160, 60}: row 1, and inside its button. The button hears the tap first,
  // then the row, and the list reports the change before the pick.
  tap({260, 160});
  EXPECT_EQ(order, "button row ");
  EXPECT_EQ(told(), "c1p1");
  tap({260, 160});
  EXPECT_EQ(told(), "");  // it is selected already

  // This listener runs after the one from SetUp, so "p0" is written before the selection is taken
  // back. As nothing stays selected, the same row can be picked again.
  list->on(PICKED, list.get(), [this] { list->setSelectedIndex(-1); });
  tap({120, 110});
  EXPECT_EQ(told(), "c0p0c-1");
  tap({120, 110});
  EXPECT_EQ(told(), "c0p0c-1");
}

TEST_F(ListTest, ADragByAButtonScrollsAndTapsNothing) {
  fill(100);
  int taps = 0;
  const auto row = std::dynamic_pointer_cast<NumberRow>(list->rowAt(3));
  row->inner->on(TRIGGERED, row.get(), [&] { ++taps; });
  // The press starts on the button of row 3. Once the list scrolls, the button has to be up again
  // even though the finger is still down.
  drag({260, 240}, {260, 140});
  EXPECT_NEAR(list->scrollPosition().y, 100, 12);
  EXPECT_EQ(row->inner->state(), Button::State::Up);
  const float before = list->scrollPosition().y;
  Stage::touches().release({260, 140});
  EXPECT_EQ(taps, 0);
  EXPECT_EQ(told(), "");
  // Lets the list run on after the release until it stands still, which the further step below
  // confirms.
  for (int i = 0; i < 200; ++i) Loop::step();
  EXPECT_GT(list->scrollPosition().y, before + 20);  // it ran on, and came to rest
  const float rest = list->scrollPosition().y;
  Loop::step();
  EXPECT_EQ(list->scrollPosition().y, rest);

  list->setScrollPosition({0, 0});
  drag({260, 140}, {260, 240});
  EXPECT_LT(list->scrollPosition().y, -20);  // beyond the edge, as long as it is held
  // Ends the touch without a release; the list then has to return from beyond its edge to 0.
  Stage::touches().cancel();
  for (int i = 0; i < 40; ++i) Loop::step();
  EXPECT_EQ(list->scrollPosition().y, 0);
}

TEST_F(ListTest, AThrowGoesAsFarAsTheFingerWasFastAndATouchOnlyStopsIt) {
  fill(100);
  const auto cast = [this] {
    // Far from both ends, 0 and 3800, so neither edge shortens the throw.
    list->setScrollPosition({0, 1000});
    drag({120, 290}, {120, 190});  // a pixel each millisecond
    Stage::touches().release({120, 190});
  };
  cast();
  const float before = list->scrollPosition().y;
  for (int i = 0; i < 100; ++i) Loop::step();
  EXPECT_NEAR(list->scrollPosition().y - before, 339, 2);
  told();
  cast();
  Loop::step();
  // The list still moves, so this tap stops it and picks nothing. The same tap on the resting list
  // does pick.
  tap({120, 200});
  const float stopped = list->scrollPosition().y;
  Loop::step();
  EXPECT_EQ(list->scrollPosition().y, stopped);
  EXPECT_EQ(told(), "");
  tap({120, 200});
  EXPECT_NE(told(), "");

  cast();
  // Replaces the entries in the middle of a throw. Six rows leave 6 * 40 - 200 = 40 to scroll, so
  // the list has to come back from beyond 1000.
  numbers->refill({1, 2, 3, 4, 5, 6});
  DeviceWindow::step();
  EXPECT_LE(list->scrollPosition().y, 40);  // what is left stays in sight
}

TEST_F(ListTest, TheWheelMovesTheInnermostAreaThatStillCan) {
  const auto page = scene->add(make<ScrollArea>(), {400, 100});
  page->setSize(200, 300);
  page->inside().add(list, {0, 0});
  // Makes the page long enough to scroll, and takes no touches that are meant for the list beneath
  // it.
  page->inside().add(make<ColorBox>(200.f, 600.f, rgb(0)), {0, 0})->setTouchable(false);
  // Seven rows leave 7 * 40 - 200 = 80, exactly what one notch moves. The second notch finds the
  // list at its end and so moves the page.
  fill(7);
  const auto turn = [](Point where, Point notches) {
    Stage::touches().turnWheel(where, notches);
    for (int i = 0; i < 10; ++i) Loop::step();
  };
  turn({500, 150}, {0, 1});
  EXPECT_EQ(list->scrollPosition().y, 80);
  EXPECT_EQ(page->scrollPosition().y, 0);
  turn({500, 150}, {0, 1});
  EXPECT_EQ(page->scrollPosition().y, 80);
  // The list takes all three notches back, though it needs one: what is left over doesn't go on to
  // the page.
  turn({500, 150}, {0, -3});
  EXPECT_EQ(list->scrollPosition().y, 0);
  EXPECT_EQ(page->scrollPosition().y, 80);

  list->setRows([] { return make<NumberRow>(); }, horizontal());
  turn({500, 110}, {0, 0.5f});  // it has no other way to go
  EXPECT_EQ(list->scrollPosition().x, 40);
  list->setPaged(true);
  // A tenth of a notch would be 8 pixels, but a paged list turns a whole page.
  turn({500, 110}, {0, 0.1f});
  EXPECT_EQ(list->page(), 1);
}

TEST_F(ListTest, ABarIsPulledOnlyWhileItIsSeen) {
  list->thumb().setSkin(Button::State::Up, make<ColorBox>(12.f, 50.f, rgb(0xffffff)));
  fill(100);
  constexpr Point BAR{295, 110};
  // The bar isn't seen yet, so the tap goes through its place to row 0. Pointing at the list then
  // brings it out.
  tap(BAR);
  EXPECT_EQ(told(), "c0p0");
  Stage::touches().point({150, 150});
  Stage::touches().press(BAR);
  // The thumb of 50 has 200 - 50 = 150 to move in, so 75 is half the way and the list goes to half
  // of its limit.
  Stage::touches().move(BAR + Point{0, 75});
  EXPECT_NEAR(list->scrollPosition().y, list->scrollLimit().y / 2, 1);
  for (int i = 0; i < 60; ++i) Loop::step();
  EXPECT_EQ(list->thumb().alpha(), 1);  // as long as it is held
  // Far below the list and beside it: the bar still follows and stops at the limit.
  Stage::touches().move(BAR + Point{50, 500});
  Stage::touches().release(BAR + Point{50, 500});
  EXPECT_EQ(list->scrollPosition().y, list->scrollLimit().y);
  EXPECT_EQ(told(), "");
  // Enough steps for the bar to fade, after which the same place belongs to the rows again.
  for (int i = 0; i < 60; ++i) Loop::step();
  tap(BAR);
  EXPECT_NE(told(), "");
}

TEST_F(ListTest, ALateReleaseNeverTapsWhatTookTheRowsPlace) {
  fill(20);
  const auto row = std::dynamic_pointer_cast<NumberRow>(list->rowAt(1));
  int buttons = 0;
  row->inner->on(TRIGGERED, row.get(), [&] { ++buttons; });
  Stage::touches().press({260, 160});
  // New entries arrive between press and release. The release then meets a row that the player
  // never pressed, and nothing may be tapped.
  numbers->refill({1, 2, 3, 4});
  DeviceWindow::step();
  Stage::touches().release({260, 160});
  EXPECT_EQ(buttons, 0);
  EXPECT_EQ(told(), "");

  // A row that only moves up keeps the press.
  const auto next = std::dynamic_pointer_cast<NumberRow>(list->rowAt(2));
  Stage::touches().press({120, 190});
  // Removing the first entry moves the pressed row from 2 to 1. It must remain the same object,
  // with its number 3, or the press would be lost.
  numbers->remove(0);
  DeviceWindow::step();
  EXPECT_EQ(list->rowAt(1), next);
  Stage::touches().move({120, 185});
  EXPECT_EQ(next->index(), 1);
  EXPECT_EQ(next->shown.back(), 3);
  Stage::touches().cancel();
}

TEST_F(ListTest, AListenerMayReplaceOrFreeTheListThatTellsIt) {
  fill(20);
  const auto replacing = list->on(PICKED, list.get(), [this] {
    const auto others = make<Collection<int>>(std::vector{7, 8});
    // The list has to keep the new collection itself, as the local pointer ends with the callback.
    // Dropping the old entries clears the selection, hence "c-1" after the pick.
    list->setEntries(others, Select::None);
  });
  tap({120, 150});
  EXPECT_EQ(told(), "c1p1c-1");
  DeviceWindow::step();
  EXPECT_EQ(std::dynamic_pointer_cast<NumberRow>(list->rowAt(0))->shown.back(), 7);

  // Ends the first listener, so the next tap doesn't fill the list again.
  replacing->over = true;
  list->on(CHANGED, list.get(), [this] {
    scene->removeAll();
    // Frees the fixture's list in the middle of its own event, so the code that raised it must get
    // along without it afterwards.
    list = nullptr;
  });
  tap({120, 110});
  EXPECT_FALSE(list);
  DeviceWindow::step();
}

TEST_F(ListTest, ARowCanBePickedAgainAndAgainWhereNothingStaysSelected) {
  fill(20);
  list->setSelects(ListView::Selects::Moment);
  tap({120, 150});
  tap({120, 150});
  // While the pick is reported the selected index is 1, and afterwards it is -1 again. No change
  // is reported.
  EXPECT_EQ(told(), "p1p1");
  EXPECT_EQ(list->selectedIndex(), -1);
}

TEST_F(ListTest, APagedListRestsAtWholePages) {
  EXPECT_EQ(list->page(), -1);
  const auto back = scene->add(make<Button>()), on = scene->add(make<Button>());
  list->setRows([] { return make<NumberRow>(); }, vertical(10));
  // Four rows of 40 and three gaps of 10 make 190, and pages start 200 apart. Ten rows make three
  // pages, the last starting at the limit, 10 * 50 - 10 - 190 = 300, and not at 400.
  list->setSize(200, 190);  // four rows with their gaps
  list->setPaged(true);
  list->setArrows(back, on);
  fill(10);
  EXPECT_EQ(list->pageCount(), 3);
  EXPECT_EQ(list->page(), 0);
  EXPECT_FALSE(back->visible());
  const auto settle = [] {
    for (int i = 0; i < 30; ++i) Loop::step();
  };
  drag({200, 250}, {200, 200});
  Stage::touches().release({200, 200});
  settle();
  EXPECT_EQ(list->scrollPosition().y, 200);
  EXPECT_EQ(list->page(), 1);
  on->raise(TRIGGERED);
  settle();
  EXPECT_EQ(list->page(), 2);
  EXPECT_EQ(list->scrollPosition().y, list->scrollLimit().y);
  EXPECT_FALSE(on->visible());
  // The limit falls to 250, just 50 past the start of page 1. A tap there must not pull the list
  // back to 200.
  fill(9);  // the last page has one row that the one before it doesn't show
  tap({200, 250});
  settle();
  EXPECT_EQ(list->scrollPosition().y, list->scrollLimit().y);
  // Five rows make two pages, so asking for page 7 ends at the last, 1.
  fill(5);
  list->showPage(7, {});
  EXPECT_EQ(list->page(), 1);
}

TEST_F(ListTest, RowsStandInLinesOrSideBySide) {
  struct {
    ListLayout layout;
    float width, height;
    Point place;  // of the fifth
    Point limit;
  } const cases[] = {
      {vertical(5), 200, 100, {0, 180}, {0, 10 * 45 - 5 - 100}},
      {horizontal(5), 300, 40, {820, 0}, {10 * 205 - 5 - 300, 0}},
      {tiled(5), 420, 100, {0, 90}, {0, 5 * 45 - 5 - 100}},
  };
  for (const auto& c : cases) {
    list->setRows([] { return make<NumberRow>(); }, c.layout);
    fill(10);
    list->setSize(c.width, c.height);
    EXPECT_EQ(list->scrollLimit(), c.limit);
    list->showIndex(4);
    EXPECT_EQ(list->rowAt(4)->position(), c.place);
    list->removeFromParent();
    // A new list for the next case, so that no position or size is carried over.
    list = ListView::of<NumberRow>();
    scene->add(list, {100, 100});
  }
}

TEST_F(ListTest, ScrollingTakesTheSameWorkWhateverTheListsLength) {
  const auto work = [this](int count) {
    fill(count);
    rowsShown = 0;
    // The positions stay below 600, the limit of a list of 20, so both lengths can follow the same
    // path.
    for (int i = 0; i < 300; ++i) list->setScrollPosition({0, static_cast<float>(i * 7 % 600)});
    return std::pair(rowsMade, rowsShown);
  };
  const auto few = work(20), many = work(10000);
  // rowsMade isn't reset between the two runs, so equal numbers mean that the long list needed no
  // further row.
  EXPECT_EQ(few.first, many.first);
  EXPECT_NEAR(few.second, many.second, 10);
}

TEST_F(ListTest, ARowLooksChosenOnlyWhileItTakesTaps) {
  fill(3);
  // Entry 1 now refuses taps, so its row doesn't look chosen although the index is set. When the
  // number changes back it does, without being selected again.
  numbers->replace(1, -1);
  list->setSelectedIndex(1);
  EXPECT_FALSE(list->rowAt(1)->isSelected());
  numbers->replace(1, 10);
  EXPECT_TRUE(list->rowAt(1)->isSelected());
}

}  // namespace
