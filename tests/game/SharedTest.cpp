// The blocks that many windows share: boards, help, chests, texts, lists.
#include <gtest/gtest.h>

#include "game/common/managers/HelpManager.h"
#include "game/component/common/ChestButton.h"
#include "game/component/common/HelpButton.h"
#include "game/component/common/ScrollText.h"
#include "game/component/common/Table.h"
#include "game/net/protocol/Rank.h"
#include "game/net/protocol/Technology.h"
#include "support/Look.h"
#include "support/PlainScene.h"
#include "support/Talk.h"

namespace {

// Puts the shared blocks on a plain scene. The pictures are plain 40 by 40 areas registered once
// for the whole suite, before the first test builds a block that asks for them by name.
struct SharedTest : PlainScene {
  static void SetUpTestSuite() {
    for (const char* name : {"gz_cunse_di", "gz_cunse_di2", "item_selected", "zy_biaoti",
                             "btn_help", "shop_bg_open", "zy_xian", "chest", "js-man"}) {
      addPicture(name, 40, 40);
    }
  }
  // Makes rows ranked from 1 to count, named "player1", "player2" and so on, so a test can tell
  // from a name which rows are in sight.
  static List<KillRankData> ranks(int count) {
    List<KillRankData> made;
    for (int rank = 1; rank <= count; ++rank) {
      made.push_back(std::make_shared<KillRankData>());
      made.back()->rank = static_cast<std::int16_t>(rank);
      made.back()->playerName = "player" + textOf(rank);
    }
    return made;
  }
};

TEST_F(SharedTest, ABoardBringsThePlayersOwnRowIntoSight) {
  // isOwn refers to this variable, so changing it and filling the board again makes another row
  // the player's own.
  std::string me = "player40";
  const auto board = scene->add(table<KillRankData>(
      250,
      {{"a", 60, PLACE}, {"b", 60, &KillRankData::rank}, {"c", 200, &KillRankData::playerName}},
      {.medal = PLACE,
       .isOwn = [&](const KillRankData& row) { return row.playerName == me; },
       .across = [](const KillRankData& row) { return row.rank == 2 ? "not yet" : ""; }}));
  board->fill(ranks(50));
  DeviceWindow::step();
  EXPECT_TRUE(read("player40"));
  EXPECT_FALSE(read("player1"));

  me = "nobody";
  board->fill(ranks(50));
  DeviceWindow::step();
  EXPECT_TRUE(read("player1")) << "his row had scrolled it down, not he";

  me = "player40";
  // Filled twice without a step between: the scrolling that the first fill asked for must not win
  // over the second.
  board->fill(ranks(50));
  me = "player1";
  board->fill(ranks(50));
  DeviceWindow::step();
  EXPECT_FALSE(read("player40"));
  EXPECT_TRUE(read("player1") && read("not yet") && read("4"));
  EXPECT_FALSE(read("player2")) << "one text takes the whole row";

  board->setColumns({{"c", 200, &KillRankData::playerName}});
  // The new columns are followed by a new fill, and four rows fit without scrolling.
  board->fill(ranks(4));
  DeviceWindow::step();
  EXPECT_TRUE(read("player4"));
  board->reset();
  DeviceWindow::step();
  EXPECT_FALSE(read("player4"));
}

TEST_F(SharedTest, HelpTellsWhenItOpensAndStaysShutOnceItIsClosed) {
  Talk talk;
  const auto help = scene->add(make<HelpButton>("Title"));
  std::string told;
  help->on(CHANGED, scene.get(), [&] { told += help->isOpen() ? "open " : "shut "; });
  help->on(PICKED, scene.get(), [&] { told += "picked "; });
  // Triggers the last child of the help block, which is what a player taps; a child added behind
  // it would break this.
  const auto tap = [&](HelpButton& which) { which.children().back()->raise(TRIGGERED); };
  tap(*help);
  help->setSections({{"One", {"first"}}, {"Two", {"second"}}});  // they may come later
  EXPECT_TRUE(read("One") && read("first") && read("Two") && read("second"));
  help->close();
  // Closing what is already closed must not be told again, so "shut" appears once.
  help->close();
  EXPECT_EQ(told, "open picked shut ");

  const auto kept = scene->add(make<HelpButton>(HelpType::FARARMY_HELP, "?"));
  tap(*kept);
  kept->close();
  // The answer arrives only after the help was closed; it may be stored but must not open it
  // again.
  Talk::say("GC_GET_HELP_INFO", {{"id", HelpType::FARARMY_HELP}, {"helps", {"a"}}});
  EXPECT_FALSE(kept->isOpen()) << "its window was opened anew";
}

// A minimal row for the list test, with a coloured background and one label.
struct TechnologyRow : GListItemRenderer<TechnologyInfoData> {
  void initialize() override {
    GListItemRenderer::initialize();
    setSkin(State::Up, make<ColorBox>(200.f, 40.f, rgb(0x335577)));
    name_ = add(label("black-20"));
  }
  // A row can be shown without a record; its label is then emptied so that no old name stays
  // behind.
  void show(TechnologyInfoData* technology) override {
    name_->setText(technology ? technology->name : "");
  }
  Ptr<GLabel> name_;
};

TEST_F(SharedTest, ANewRecordTakesTheOldOnesPlaceInAList) {
  List<TechnologyInfoData> all;
  for (int id = 0; id < 30; ++id) {
    all.push_back(std::make_shared<TechnologyInfoData>());
    all.back()->techID = id;
  }
  const auto rows = scene->add(list<TechnologyRow>({200, 120}));
  rows->fill(all, Select::None);
  rows->scrollTo([](const auto& row) { return row->techID == 20; });
  const Point position = rows->scrollPosition();
  // A copy with the same techID, 20, by which replace() finds the old record.
  const auto fresh = std::make_shared<TechnologyInfoData>(*all[20]);
  fresh->name = "horses";
  rows->replace(fresh, &TechnologyInfoData::techID);
  DeviceWindow::step();
  EXPECT_EQ(rows->selected(), fresh);
  EXPECT_EQ(rows->scrollPosition(), position);
  EXPECT_TRUE(read("horses"));
  // Works on the record already in the list and redraws its row, so the name can be read without
  // another step.
  rows->change(20, &TechnologyInfoData::techID,
               [](auto& technology) { technology.name = "carts"; });
  EXPECT_TRUE(read("carts"));
  // No record has this id, so the function must not be called at all.
  rows->change(99, &TechnologyInfoData::techID, [](auto&) { FAIL(); });
}

TEST_F(SharedTest, AChestWithoutCountIsOff) {
  const auto chest = scene->add(make<ChestButton>("chest"));
  // A new chest has no count yet and cannot be tapped until setCount() gives it one.
  EXPECT_FALSE(chest->isEnabled());
  chest->setCount(5, 5);
  EXPECT_TRUE(chest->isEnabled() && read("×5"));
}

TEST_F(SharedTest, ANewTextStartsAtItsTop) {
  const auto text = scene->add(make<ScrollText>(Point{100, 60}));
  std::string words;
  for (int i = 0; i < 60; ++i) words += "words ";
  text->setText(words);
  text->setScrollPosition({0, 80});
  EXPECT_GT(text->scrollPosition().y, 0);
  // The new text is twice as long, so position 80 would still be within reach; the 0 proves that
  // setText() goes back to the top.
  text->setText(words + words);
  EXPECT_EQ(text->scrollPosition().y, 0);
}

}  // namespace
