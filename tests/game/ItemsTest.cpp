/*
 * Plays server messages into the shared item model and checks the lists, clocks and events that
 * come out of it. A message goes in through Talk::say, mostly built with item and fill, and its
 * effect is read back from the model's lists and finders. The fixture's bindings count in shown
 * how often a whole list was announced, while changed collects the indexes of records that were
 * updated one by one. The model is a single instance shared by the tests, so it is cleared after
 * each one and a test fills the bags it needs itself.
 */
#include <gtest/gtest.h>

#include "framework/bus/NResponder.h"
#include "game/common/managers/TimerManager.h"
#include "game/common/model/GemDataModelLocator.h"
#include "game/common/model/ItemModelLocator.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/constant/ClockType.h"
#include "support/Talk.h"

namespace {

using Json = Talk::Json;

struct ItemsTest : testing::Test {
  void SetUp() override {
    for (const auto field : {&ItemModelLocator::bags, &ItemModelLocator::suits}) {
      items.bind(field, &view, [this] { ++shown; });
    }
    items.bind(&ItemModelLocator::equipMap, &view, [this] { ++shown; });
    NResponder::add(ApplicationCMD::GC_ITEM_UPDATE, view.scope(),
                    [this](const auto& item) { changed += textOf(item->index) + " "; });
    // Whatever the bindings above have caused is dropped, so that a test counts from zero.
    shown = 0;
  }
  void TearDown() override { items.clear(); }

  // The four arguments are written over more, so a bagId, index, templateId or count given inside
  // more would lose against them.
  static Json item(int bag, int index, int templateId, int count = 1, Json more = {}) {
    more.update({{"bagId", bag}, {"index", index}, {"templateId", templateId}, {"count", count}});
    return more;
  }
  // Bags above 3 travel in the extended message, with the same fields. A second fill of the same
  // bag replaces its content, which the tests use to make items vanish. The wearer matters for bag
  // 2, whose content belongs to one hero.
  static void fill(int bag, const std::vector<Json>& content, int wearer = 0, int capacity = 10) {
    const bool extended = bag > 3;
    Talk::say(extended ? "GC_BAG_UPDATE_EXT" : "GC_BAG_UPDATE",
              {{"wearerId", wearer}, {"bagId", bag}, {"capacity", capacity}, {"items", content}});
  }
  // Gives the cell indexes in list order, so an expected text such as "1 2 0 " states the sorting
  // and not the places in the bag.
  static std::string cells(const List<CommonItem>& list) {
    std::string text;
    for (const auto& each : list) text += textOf(each->index) + " ";
    return text;
  }

  ItemModelLocator& items = ItemModelLocator::instance();
  Owner view;
  int shown = 0;
  std::string changed;
};

TEST_F(ItemsTest, EachBagHasItsOrder) {
  // Bag 1 sorts by rising templateId and then by falling count: template 3 comes first, then the 7
  // pieces of template 5, then its 2 pieces.
  fill(1, {item(1, 0, 5, 2), item(1, 1, 3, 1), item(1, 2, 5, 7)});
  EXPECT_EQ(cells(items.bags), "1 2 0 ");
  // Gems run the other way round: template 8 in cell 1 stands before template 5 in cell 0.
  fill(4, {item(4, 0, 5), item(4, 1, 8)});
  EXPECT_EQ(cells(items.gems), "1 0 ");
  const Json skill{{"name", "x"}};
  // Rarity alone does not decide here. Cell 1 has rarity 2 and cell 0 has rarity 3, yet cell 1
  // comes first because it expires at 5 and not at 10. The three items without an expire value
  // stand before both.
  fill(3, {item(3, 0, 1, 1, {{"rarity", 3}, {"expire", 10}}),
           item(3, 1, 1, 1, {{"rarity", 2}, {"expire", 5}}),
           item(3, 2, 1, 1, {{"rarity", 5}, {"position", 7}}),
           item(3, 3, 1, 1,
                {{"rarity", 6},
                 {"specAttrs", {skill, skill, skill}},
                 {"extraInfo", R"({"hideSkill":0})"}}),
           item(3, 4, 1, 1,
                {{"rarity", 6}, {"position", 7}, {"specAttrs", {skill, skill, skill, skill}}})});
  EXPECT_EQ(cells(items.reperchases), "4 3 2 1 0 ");
  Talk::say("GC_SHOP_UPDATE",
            {{"shopItems", {{{"shopId", 1}, {"position", 10}}, {{"shopId", 2}, {"position", 9}}}}});
  // A whole list is sorted by position, so shop 2 at 9 precedes shop 1 at 10. A single unknown
  // offer is put at the end instead, even with position 1.
  Talk::say("GC_SHOPITEM_UPDATE", {{"shopItem", {{"shopId", 3}, {"position", 1}}}});
  // The pointer is taken before the update, so the new state shows through it only if the known
  // offer is changed in place and not replaced.
  const auto offer = items.shops[1];
  Talk::say("GC_SHOPITEM_UPDATE", {{"shopItem", {{"shopId", 1}, {"state", 1}}}});
  EXPECT_EQ(offer->state, 1);
  EXPECT_EQ(items.shops.size(), 3u);
  EXPECT_EQ(items.shops[0]->shopId, 2);
  EXPECT_EQ(items.shops[2]->shopId, 3);
}

TEST_F(ItemsTest, WhatWasSoldCanBeBoughtBackForAWhile) {
  // Seconds left on the clock of one buy-back cell. A clock that is missing and one that has
  // stopped both give -1.
  const auto left = [](int index) {
    const auto clock = TimerManager::getClock({ClockType::CLOCK_REPERCHASE_BASE, index});
    return clock && clock->running() ? clock->leftTime() / 1000 : -1;
  };
  fill(3, {item(3, 1, 1, 1, {{"expire", 50}}), item(3, 2, 1, 1, {{"expire", 60}})});
  EXPECT_EQ(left(1), 50);
  Talk::say("GC_ITEM_UPDATE", {{"item", item(3, 1, 1, 1, {{"expire", 70}})}});
  EXPECT_EQ(left(1), 70);
  Talk::say("GC_ITEM_UPDATE", {{"item", item(3, 1, 1, 1, {{"expire", -1}})}});
  EXPECT_EQ(left(1), -1) << "its time was over before";
  Talk::say("GC_REMOVE_ITEM", {{"bagId", 3}, {"index", 1}});
  EXPECT_EQ(left(1), -1);
  // The new content no longer has cell 2, so its clock must end along with the item, while cell 5
  // gets a clock of its own.
  fill(3, {item(3, 5, 1, 1, {{"expire", 5}})});
  EXPECT_EQ(left(2), -1);
  EXPECT_EQ(left(5), 5);
}

TEST_F(ItemsTest, AKnownItemChangesInPlaceAndANewOneShowsTheBag) {
  fill(1, {item(1, 0, 5, 2)});
  shown = 0;
  // Held across the updates below: a count of 9 seen through this old pointer proves that the
  // record was kept and written to.
  const auto known = items.bags[0];
  Talk::say("GC_ITEM_UPDATE", {{"item", item(1, 0, 5, 9)}});
  EXPECT_EQ(known->count, 9);
  items.getItem(1, 0, "0", ItemModelLocator::Records::Copied)->count = 1;
  items.getItems(1, "0", ItemModelLocator::Records::Copied)[0]->count = 1;
  EXPECT_EQ(known->count, 9) << "a copy is the caller's own";
  EXPECT_EQ(shown, 0);
  EXPECT_EQ(changed, "0 ");
  // Cell 3 was empty, so this is a new item. The list is announced once, and changed stays "0 "
  // because no single-record event is sent for it.
  Talk::say("GC_ITEM_UPDATE", {{"item", item(1, 3, 5, 9)}});
  EXPECT_EQ(shown, 1);
  Talk::say("GC_REMOVE_ITEM", {{"bagId", 1}, {"index", 7}});
  EXPECT_EQ(changed, "0 ");
  // Each row holds the capacity, the used cells, the first free index and whether there is room.
  // With capacity 5 and cells 0, 1 and 3 in use, the first gap is 2. A full bag and one without
  // any cells both give -1.
  const std::tuple<int, std::vector<int>, int, bool> spaces[] = {
      {5, {0, 1, 3}, 2, true}, {3, {0, 1, 2}, -1, false}, {0, {}, -1, false}};
  for (const auto& [size, used, free, hasRoom] : spaces) {
    std::vector<Json> content;
    for (const int index : used) content.push_back(item(1, index, 1));
    fill(1, content, 0, size);
    EXPECT_EQ(items.getSpaceBagIndex(), free);
    EXPECT_EQ(items.baghasEmpty(), hasRoom);
  }
}

TEST_F(ItemsTest, EquipmentFitsItsPlacesTheBestFirst) {
  const auto at = [](int position) { return Json{{"position", position}}; };
  fill(2,
       {item(2, 0, 5, 1, at(3)), item(2, 1, 9, 1, at(8)), item(2, 2, 5, 1, at(3)),
        item(2, 3, 1, 1, at(7))},
       77);
  fill(1, {item(1, 10, 6, 1, at(3)), item(1, 11, 8, 1, at(3)), item(1, 12, 8, 1, at(4))});
  const Long hero{0, 77};
  // Place 3 also takes the piece made for position 8, and with template 9 it leads the two of
  // template 5. The reverse does not hold: place 8 lists cell 1 alone.
  const std::pair<int, const char*> places[] = {{3, "1 2 0 "}, {7, "3 "}, {8, "1 "}, {9, ""}};
  for (const auto& [place, expected] : places)
    EXPECT_EQ(cells(items.getEquipByPosition(hero, place)), expected) << place;
  // What the hero wears comes first, followed by the fitting pieces from bag 1, again with the
  // higher template ahead: 8 in cell 11, then 6 in cell 10. Cell 12 is made for position 4 and
  // stays out.
  EXPECT_EQ(cells(items.getEquipByPositionWithBags(hero, 3)), "1 2 0 11 10 ");
  EXPECT_EQ(cells(items.getEquipByPosition({0, 78}, 3)), "");
  EXPECT_EQ(items.getHeroEquipNumber(5), 2);
  EXPECT_EQ(items.getItemsByTemplateIdAndBagId(8).size(), 2u);
}

TEST_F(ItemsTest, MovesAndExchangesLeaveEveryItemOnce) {
  fill(1, {item(1, 0, 1), item(1, 3, 2)});
  fill(2, {item(2, 1, 3)}, 5);
  Talk::say(
      "GC_SWAP_ITEM_EXT",
      {{"fromWearerId", 5}, {"fromBagId", 2}, {"fromIndex", 1}, {"toBagId", 1}, {"toIndex", 3}});
  EXPECT_EQ(items.getItem(1, 3)->templateId, 3);
  EXPECT_EQ(items.getItem(2, 1, "5")->templateId, 2);
  // The source cell 9 is empty. The extended message is a true exchange, so template 1 travels
  // backwards from cell 0 to cell 9.
  Talk::say("GC_SWAP_ITEM_EXT",
            {{"fromBagId", 1}, {"fromIndex", 9}, {"toBagId", 1}, {"toIndex", 0}});
  EXPECT_EQ(items.getItem(1, 9)->templateId, 1);
  // The plain message moves one way: template 1 takes cell 3 and the template 3 that lay there is
  // gone. From an empty cell, as with index 50 below, it leaves the target untouched.
  Talk::say("GC_SWAP_ITEM", {{"fromBagId", 1}, {"fromIndex", 9}, {"toBagId", 1}, {"toIndex", 3}});
  EXPECT_EQ(cells(items.bags), "3 ");
  EXPECT_EQ(items.bags[0]->templateId, 1);
  Talk::say("GC_SWAP_ITEM", {{"fromBagId", 1}, {"fromIndex", 50}, {"toBagId", 1}, {"toIndex", 3}});
  EXPECT_EQ(cells(items.bags), "3 ");
}

TEST_F(ItemsTest, ABatchIsShownOnceForEachBag) {
  const auto move = [](int fromBag, int fromWearer, int fromIndex, int toBag, int toWearer,
                       int toIndex) {
    return Json{{"fromBag", fromBag}, {"fromWearId", fromWearer}, {"fromIndex", fromIndex},
                {"toBag", toBag},     {"toWearId", toWearer},     {"toIndex", toIndex}};
  };
  fill(2, {item(2, 0, 9), item(2, 1, 8), item(2, 2, 7)}, 5);
  shown = 0;
  // Five moves, but shown rises by 2: once for bag 1 and once for the worn equipment. The fourth
  // move starts from an empty cell and adds nothing. After the fifth, cell 10 is still listed in
  // bag 1.
  Talk::say("GC_MOVE_ITEMS",
            {{"moveItems",
              {move(2, 5, 0, 1, 0, 10), move(2, 5, 1, 1, 0, 11), move(2, 5, 2, 1, 0, 12),
               move(2, 5, 7, 1, 0, 13), move(1, 0, 10, 3, 0, 1)}}});
  EXPECT_EQ(cells(items.bags), "12 11 10 ");
  EXPECT_EQ(shown, 2);
  shown = 0;
  // Neither message finds an item to move, so no list may be announced.
  Talk::say("GC_MOVE_ITEMS", {{"moveItems", {move(6, 0, 0, 1, 0, 10)}}});
  Talk::say("GC_MOVE_ITEMS_EXT", {{"moveItems", {move(1, 0, 50, 2, 5, 50)}}});
  EXPECT_EQ(shown, 0);
  // The second exchange names a cell that the first one has filled anew.
  Talk::say("GC_MOVE_ITEMS_EXT",
            {{"moveItems", {move(1, 0, 10, 2, 5, 1), move(1, 0, 11, 1, 0, 1)}}});
  // Cell 1 received template 8 from the message before. Exchanged with cell 12, it now holds
  // template 7, and cell 12 holds template 8.
  Talk::say("GC_MOVE_ITEMS_EXT", {{"moveItems", {move(1, 0, 1, 1, 0, 12)}}});
  EXPECT_EQ(items.getItem(1, 1)->templateId, 7);
  EXPECT_EQ(items.getItem(1, 12)->templateId, 8);
  EXPECT_EQ(items.getItem(2, 1, "5")->templateId, 9);
  EXPECT_EQ(items.bags.size(), 2u);
  // There is one bag, whichever hero the server names with it.
  Talk::say("GC_MOVE_ITEMS_EXT",
            {{"moveItems", {move(1, 5, 1, 1, 5, 20), move(1, 6, 12, 2, 6, 3)}}});
  EXPECT_EQ(cells(items.bags), "20 ");
  EXPECT_EQ(items.getItem(2, 3, "6")->templateId, 8);
}

TEST_F(ItemsTest, WhatAHeroPutsOnKnowsItsWearerAndACellWhatItHeld) {
  fill(1, {item(1, 4, 9, 1, {{"uuid", "sword"}}), item(1, 5, 8, 1, {{"uuid", "bow"}})});
  EXPECT_TRUE(items.holds(1, 4, "sword"));
  // The message names one wearer for both ends. The worn bag is looked up under 77, and the item
  // that arrives there has to carry that wearer itself.
  Talk::say("GC_SWAP_ITEM",
            {{"wearerId", 77}, {"fromBagId", 1}, {"fromIndex", 4}, {"toBagId", 2}, {"toIndex", 0}});
  EXPECT_FALSE(items.holds(1, 4, "sword"));
  EXPECT_TRUE(items.holds(2, 0, "sword", "77"));
  EXPECT_EQ(items.getItem(2, 0, "77")->wearerId, (Long{0, 77}));
}

TEST_F(ItemsTest, GemsThatAreFedOrWornAreNoMaterial) {
  auto& model = GemDataModelLocator::instance();
  const auto show = [&] {
    std::string text;
    for (const auto& gem : model.gemsShow)
      text += std::to_string(gem->templateId) + "x" + std::to_string(gem->count) + " ";
    return text;
  };
  const Json stacks[] = {item(4, 0, 301, 2), item(4, 1, 305, 1), item(4, 2, 301, 5),
                         item(4, 3, 900, 1, {{"itemType", GemDataModelLocator::REFINED_GEM}}),
                         item(4, 4, 304, 1, {{"extraInfo", R"({"isWeared":1})"}})};
  // Said directly and not through fill, because the bag's own extraInfo is needed. The limit 7.9
  // arrives as 7: the fraction is cut off, not rounded.
  Talk::say("GC_BAG_UPDATE_EXT",
            {{"bagId", 4},
             {"items", stacks},
             {"extraInfo", R"({"refineGemMaxNum":7.9,"currentRefineGemNum":1})"}});
  EXPECT_EQ(model.refineGemMaxNum, 7);
  model.startFeeding();
  // The refined gem and the worn one are left out, and an entry of 0x0 fills the row up to four.
  EXPECT_EQ(show(), "305x1 301x2 301x5 0x0 ");
  // A copy with count 5. The record itself is later updated to 6, so ending at 301x6 shows that
  // plusCommonItem returns one gem and does not restore the count of the copy.
  const auto tapped = *items.getItem(4, 2);
  model.minisCommonItem(tapped);
  model.minisCommonItem(*items.getItem(4, 1));
  EXPECT_EQ(show(), "301x2 301x4 0x0 0x0 ");
  // The server's 6 still includes the gem being fed, so 5 are shown, and the 305 that was used up
  // stays away.
  Talk::say("GC_ITEM_UPDATE", {{"item", item(4, 2, 301, 6)}});
  model.filterData();
  EXPECT_EQ(show(), "301x2 301x5 0x0 0x0 ") << "news of a stack gives nothing back that is fed";
  model.plusCommonItem(tapped);
  EXPECT_EQ(show(), "301x2 301x6 0x0 0x0 ");
}

TEST_F(ItemsTest, KindsAndHiddenPiecesAreTold) {
  const std::pair<int, const char*> kinds[] = {{1, "TYPE_EQUIP"},
                                               {15, "TYPE_EQUIP"},
                                               {16, "TYPE_ADORN"},
                                               {17, "TYPE_SUIT"},
                                               {57, "TYPE_GENERAL"},
                                               {59, "TYPE_ADORN"},
                                               {2, ""}};
  for (const auto& [kind, name] : kinds)
    EXPECT_EQ(ItemModelLocator::getItemType(kind), name) << kind;
  // Kind 57 counts as an adornment here although getItemType calls it TYPE_GENERAL, so the two
  // answers can't stand in for each other.
  EXPECT_TRUE(ItemModelLocator::isAdorn(57));
  fill(5, {item(5, 3, 1, 1, {{"position", 2}}), item(5, 4, 2, 1, {{"position", 2}})});
  auto suit = std::make_shared<CommonItem>();
  for (const char* broken : {"", "x", "{}", R"({"componentsIndex":[]})"}) {
    suit->extraInfo = broken;
    EXPECT_FALSE(items.getSuitHiddenItemByPosition(suit, 2)) << broken;
  }
  // Both pieces in bag 5 fit position 2. The list in the suit's extraInfo names cell 4, and that
  // decides for template 2.
  suit->extraInfo = R"({"componentsIndex":[4]})";
  EXPECT_EQ(items.getSuitHiddenItemByPosition(suit, 2)->templateId, 2);
  // Cell 0 has no extraInfo and cell 1 is worn. Only cell 2, with an empty object, passes the
  // filter.
  fill(4, {item(4, 0, 3), item(4, 1, 2, 1, {{"extraInfo", R"({"isWeared":true})"}}),
           item(4, 2, 1, 1, {{"extraInfo", "{}"}})});
  EXPECT_EQ(cells(items.getFilterGemArr()), "2 ");
}

}  // namespace
