/*
 * Builds a shop and a bag from item rows, hero heads, a cooldown and an item panel, fills them
 * with made-up records and taps on their rows. A new selection raises CHANGED on the list, and the
 * handler passes the selected record to the panel. The tests then read the selected index or the
 * text on the screen. The last one moves a clock forward with Loop::step and records what the
 * cooldown tells.
 */
#include <gtest/gtest.h>

#include "game/common/managers/TimerManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/component/common/Cooldown.h"
#include "game/component/common/HeroHeadItem.h"
#include "game/component/item/ItemPanel.h"
#include "game/component/item/ItemRow.h"
#include "game/component/item/SmallItemRender.h"
#include "game/constant/ClockType.h"
#include "game/constant/ConsumeType.h"
#include "game/net/protocol/Shop.h"
#include "support/Look.h"
#include "support/Packs.h"

namespace {

// Serves both CommonItem and ShopItem, which share these fields. Each star is one entry in
// specAttrs, the first with another name than the rest.
template <typename Item>
Ptr<Item> gear(const char* icon, const char* name, int rarity, int stars) {
  const auto item = std::make_shared<Item>();
  item->icon = icon, item->name = name;
  item->itemType = 1, item->count = 1;
  item->rarity = static_cast<std::int16_t>(rarity);
  item->baseAttrs.push_back(std::make_shared<AttrDescBaseData>());
  item->baseAttrs.back()->key = 301;
  item->baseAttrs.back()->mainValue = "+320";
  for (int i = 0; i < stars; ++i) {
    item->specAttrs.push_back(std::make_shared<AttrDescSpecData>());
    item->specAttrs.back()->name = i ? "破甲" : "连击";
    item->specAttrs.back()->level = 3;
    item->specAttrs.back()->value = "+12%";
  }
  return item;
}

struct Shop : Container {
  Ptr<GList<ItemRow<ShopItem>>> rows;
  Ptr<ItemPanel> panel;

  void initialize() override {
    add(image("windowBg", {960, 640}));
    add(image("windowBox", {940, 526}), {10, 64});
    add(make<Cooldown>(ClockType::CLOCK_SHOP_UPDATE, ConsumeType::SHOP_REFRESH_CD), {224, 95});
    rows = add(list<ItemRow<ShopItem>>({507, 290}, tiled(7)), {34, 152});
    panel = add(make<ItemPanel>(), {556, 94});
    // The handler is attached before the rows are filled, so the selection made by filling already
    // reaches the panel. When reset() leaves nothing selected, the panel gets null and empties
    // itself.
    rows->on(CHANGED, this, [this] { panel->setItem(rows->selected().get()); });
    rows->fill({gear<ShopItem>("1001", "青龙偃月刀", 6, 3), gear<ShopItem>("1002", "明光铠", 5, 2),
                gear<ShopItem>("1001", "Crescent Glaive of the Dragon", 4, 1),
                gear<ShopItem>("1002", "Phoenix Helmet", 2, 0)});
  }
};

struct Bag : Container {
  Ptr<GList<SmallItemRender>> cells;
  Ptr<GList<HeroHeadItem>> heads;
  Ptr<ItemPanel> panel;

  void initialize() override {
    add(image("windowBg", {960, 640}));
    add(image("windowBox", {940, 526}), {10, 64});
    heads = add(list<HeroHeadItem>({109, 505}, vertical(1)), {24, 74});
    showMore(*heads);
    cells = add(list<SmallItemRender>({430, 430}, tiled(10)), {134, 94});
    panel = add(make<ItemPanel>(168.f), {572, 84});
    cells->on(CHANGED, this, [this] { panel->setItem(cells->selected().get()); });
    List<CommonItem> items{gear<CommonItem>("1001", "青龙偃月刀", 6, 3),
                           gear<CommonItem>("1002", "明光铠", 5, 1)};
    items[1]->count = 12;
    // The bag is filled up to 25 places, and an index of -1 marks a place as empty. Row 7 is one
    // of these, so a tap on it leaves the selection at 0.
    while (items.size() < 25) {
      items.push_back(std::make_shared<CommonItem>());
      items.back()->index = -1;
    }
    cells->fill(items);

    List<UserHeroData> heros;
    // Ids from 0 down are places without a hero: row 3 has 0, row 4 has -4 and row 5 has -5. Row 2
    // has hero 1, who is waiting.
    for (const int id : {3, 2, 1, 0, -4, -5, 4}) {
      heros.push_back(std::make_shared<UserHeroData>());
      heros.back()->heroID = id;
      heros.back()->headIconID = id == 1 ? 20000 : 20038;
      heros.back()->level = 42, heros.back()->soldierType = id, heros.back()->quality = 5;
      heros.back()->isWaiting = id == 1;
    }
    heads->fill(heros);
  }
};

struct ItemBlocksTest : testing::Test {
  // Initialised before SetUp() runs, so it keeps the folder that was set before the packs came
  // into use; TearDown() puts it back.
  const std::string app = Files::folder(Folder::App);
  void SetUp() override {
    // A skip leaves SetUp() at once, but TearDown() still runs and has to cope with what was not
    // prepared.
    if (!usePacks("zh_CN")) GTEST_SKIP() << "run tools/edition first";
    StageManager::prepare(960, 640);
    StageManager::startup();
    Stage::open(960, 640);
    TipManager::initialize();
  }
  void TearDown() override {
    if (!IsSkipped()) Stage::game().removeAll();  // else there may be no stage
    TimerManager::removeClock(ClockType::CLOCK_SHOP_UPDATE);
    Files::setFolder(Folder::App, app);
  }
};

TEST_F(ItemBlocksTest, EmptyAndClosedPlacesCanNotBeChosen) {
  const auto bag = Stage::game().add(make<Bag>());
  savePicture("bag-blocks");
  tapOn(*bag->cells->rowAt(7));
  EXPECT_EQ(bag->cells->selectedIndex(), 0);
  tapOn(*bag->cells->rowAt(1));
  EXPECT_EQ(bag->cells->selectedIndex(), 1);
  // Neither tap moves the selection from 0, and afterwards the hint about the fourth place can be
  // read.
  tapOn(*bag->heads->rowAt(3));
  tapOn(*bag->heads->rowAt(4));
  EXPECT_EQ(bag->heads->selectedIndex(), 0);
  EXPECT_TRUE(read("第四个武将位尚未开启，随主公成长开放"));
  // A waiting hero is no empty place and can be chosen.
  tapOn(*bag->heads->rowAt(2));
  EXPECT_EQ(bag->heads->selectedIndex(), 2);
}

TEST_F(ItemBlocksTest, ThePanelShowsTheChosenItemOfAShop) {
  const auto shop = Stage::game().add(make<Shop>());
  // The clock starts after the shop was built, so the cooldown has to notice a clock that is added
  // later.
  TimerManager::addClock(ClockType::CLOCK_SHOP_UPDATE, 299);
  savePicture("shop-blocks");
  EXPECT_TRUE(read("青龙偃月刀", *shop->panel));
  tapOn(*shop->rows->rowAt(1));
  EXPECT_TRUE(read("明光铠", *shop->panel));
  shop->rows->reset();
  EXPECT_FALSE(read("明光铠", *shop->panel));
}

TEST_F(ItemBlocksTest, AWaitCanBeBoughtWhileItLastsAndTellsWhenItHasReachedItsLimit) {
  const auto wait =
      Stage::game().add(make<Cooldown>(ClockType::CLOCK_SHOP_UPDATE, ConsumeType::SHOP_REFRESH_CD));
  std::string told;
  // isOver tells whether the remaining time exceeds 60 seconds. Without a clock the wait is free.
  // With 62 seconds, and 61 after the first step, it is over; three seconds later 58 remain and it
  // is free again.
  wait->setLimit(60, [&](bool isOver) { told += isOver ? "over " : "free "; });
  EXPECT_FALSE(wait->speedUp()->visible());
  TimerManager::addClock(ClockType::CLOCK_SHOP_UPDATE, 62);
  EXPECT_TRUE(wait->speedUp()->visible());
  Loop::step(1s);
  EXPECT_EQ(told, "free over ");
  Loop::step(3s);
  EXPECT_EQ(told, "free over free ");
  // By now 64 seconds have passed, more than the 62 of the clock, so there is nothing left to
  // speed up.
  Loop::step(60s);
  EXPECT_FALSE(wait->speedUp()->visible());
}

}  // namespace
