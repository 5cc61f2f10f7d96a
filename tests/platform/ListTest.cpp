#include <gtest/gtest.h>

#include "platform/control/CheckBox.h"
#include "platform/control/ListView.h"
#include "platform/control/ProgressBar.h"
#include "platform/control/TabBar.h"
#include "platform/core/Loop.h"
#include "platform/device/DeviceWindow.h"
#include "platform/display/Picture.h"
#include "platform/display/Stage.h"

namespace {

int rowsMade = 0;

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
  void show(const int* number) override { shown.push_back(number ? *number : -1); }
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
    list->on(CHANGED, list.get(),
             [this] { events += "c" + std::to_string(list->selectedIndex()); });
    list->on(PICKED, list.get(), [this] { events += "p" + std::to_string(list->selectedIndex()); });
  }
  void TearDown() override { Stage::game().removeAll(); }

  void fill(int count, ListView::Fill fill = ListView::Fill::None) {
    std::vector<int> all(static_cast<std::size_t>(count));
    for (int i = 0; i < count; ++i) all[static_cast<std::size_t>(i)] = i * 10;
    numbers->refill(all);
    list->setEntries(numbers, fill);
    DeviceWindow::step();
  }
  std::string told() { return std::exchange(events, {}); }
  static void tap(Point at) {
    Stage::touches().press(at);
    Stage::touches().release(at);
  }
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
  EXPECT_LE(rowsMade, 6);
  EXPECT_EQ(list->scrollLimit().y, 10000 * 40 - 200);
  list->showIndex(5000);
  EXPECT_EQ(list->scrollPosition().y, 5001 * 40 - 200);
  const auto row = std::dynamic_pointer_cast<NumberRow>(list->rowAt(5000));
  ASSERT_TRUE(row);
  EXPECT_EQ(row->shown.back(), 50000);
  EXPECT_LE(rowsMade, 7);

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
  numbers->insert(0, 5);
  EXPECT_EQ(list->selectedIndex(), 3);  // the entry, not the number
  EXPECT_EQ(told(), "c2");
  numbers->remove(3);
  EXPECT_EQ(told(), "c-1");
  list->reset();
  EXPECT_EQ(told(), "");
}

TEST_F(ListTest, ATapReachesTheInnerButtonAndThenTheRow) {
  fill(20);
  std::string order;
  const auto row = std::dynamic_pointer_cast<NumberRow>(list->rowAt(1));
  row->inner->on(TRIGGERED, row.get(), [&] { order += "button "; });
  row->on(TRIGGERED, row.get(), [&] { order += "row "; });
  tap({260, 160});
  EXPECT_EQ(order, "button row ");
  EXPECT_EQ(told(), "c1p1");
  tap({260, 160});
  EXPECT_EQ(told(), "");  // it is selected already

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
  drag({260, 240}, {260, 140});
  EXPECT_NEAR(list->scrollPosition().y, 100, 12);
  EXPECT_EQ(row->inner->state(), Button::State::Up);
  const float before = list->scrollPosition().y;
  Stage::touches().release({260, 140});
  EXPECT_EQ(taps, 0);
  EXPECT_EQ(told(), "");
  for (int i = 0; i < 200; ++i) Loop::step();
  EXPECT_GT(list->scrollPosition().y, before + 20);  // it ran on, and came to rest
  const float rest = list->scrollPosition().y;
  Loop::step();
  EXPECT_EQ(list->scrollPosition().y, rest);

  list->setScrollPosition({0, 0});
  drag({260, 140}, {260, 240});
  EXPECT_LT(list->scrollPosition().y, -20);  // beyond the edge, as long as it is held
  Stage::touches().cancel();
  for (int i = 0; i < 40; ++i) Loop::step();
  EXPECT_EQ(list->scrollPosition().y, 0);
}

TEST_F(ListTest, TogglesFlipAfterTheirListenersUnlessThoseWrote) {
  const auto box = scene->add(make<CheckBox>());
  box->setSkin(Button::State::Up, make<ColorBox>(40.f, 40.f, rgb(0x888888)));
  std::string told;
  box->on(TRIGGERED, box.get(), [&] { told += box->isSelected() ? "t1" : "t0"; });
  box->on(CHANGED, box.get(), [&] { told += "c"; });
  box->on(PICKED, box.get(), [&] { told += "p"; });
  DeviceWindow::step();
  tap({20, 20});
  EXPECT_EQ(std::exchange(told, {}), "t0cp");
  box->setSelected(true);
  EXPECT_EQ(told, "");
  const auto writes = box->on(TRIGGERED, box.get(), [&] { box->setSelected(true); });
  tap({20, 20});
  EXPECT_EQ(told, "t1");
  EXPECT_TRUE(box->isSelected());
  box->setEnabled(false);
  tap({20, 20});
  EXPECT_EQ(told, "t1");
  EXPECT_EQ(Stage::hit({20, 20}), box);  // what lies beneath stays out of reach
}

TEST_F(ListTest, ATabBarFollowsItsListAndChoosesOnceByItself) {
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
  EXPECT_EQ(tabs->width(), 160);
  tap({120, 10});
  EXPECT_EQ(told, "02");
  pages->remove(0);
  EXPECT_EQ(tabs->selectedIndex(), 1);
  EXPECT_EQ(tabs->tabAt(1)->name(), "1204");
  tabs->setSelectedIndex(-1);
  DeviceWindow::step();
  EXPECT_EQ(told, "02-1");
}

TEST_F(ListTest, AProgressBarGrowsFromItsBordersToItsWidth) {
  const auto bar = scene->add(make<ProgressBar>());
  const auto filling = make<ColorBox>(20.f, 16.f, rgb(0xffcc00));
  bar->setBack(make<ColorBox>(220.f, 16.f, rgb(0x222222)));
  bar->setFill(filling);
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
