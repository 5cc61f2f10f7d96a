// A test in the city about the player's goods, for some of which he pays.
#pragma once

#include "game/common/model/ItemModelLocator.h"
#include "game/common/model/PlayerModelLocator.h"
#include "support/CityTest.h"

struct BagTest : CityTest {
  void SetUp() override {
    CityTest::SetUp();
    if (IsSkipped()) return;
    player.goldOfCharge = 100;
    tips = Tips::shown();
  }
  void TearDown() override {
    player.clear();
    ItemModelLocator::instance().clear();
    CityTest::TearDown();
  }

  static void bag(const Talk::Json& items) {
    Talk::say("GC_BAG_UPDATE", {{"bagId", 1}, {"capacity", 20}, {"items", items}});
  }
  // He agrees to the price when another item lies in the cell: that one is left alone.
  void agreeTooLate(const Talk::Json& other) {
    if (talk->asked().find("CG_REQUEST_CONSUME") != std::string::npos) {
      Talk::Json price = talk->fields("CG_REQUEST_CONSUME");
      price["cost"] = 5;
      Talk::say("GC_CONSUME_COST", price);
    }
    ASSERT_TRUE(tips->question);
    Talk::say("GC_ITEM_UPDATE", {{"item", other}});
    talk->asked();
    tips->take();
    std::exchange(tips->question, std::nullopt)->accept.callBack();
    EXPECT_EQ(talk->asked(), "");
    EXPECT_EQ(tips->take(), text("consume.changed") + " ");
  }

  PlayerModelLocator& player = PlayerModelLocator::instance();
  Ptr<Tips> tips;
};
