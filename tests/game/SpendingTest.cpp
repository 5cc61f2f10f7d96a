// What the player agrees to concerns the item that he saw, whatever lies in its cell by then.
#include "game/constant/WindowType.h"
#include "support/BagTest.h"

namespace {

using Json = Talk::Json;

constexpr int BAG = 1, WORN = 2, GEAR = 1, SUIT = 17, RECIPE = 55;

Json item(const std::string& uuid, int bag, int type, int rarity, int skills, Json extra = "") {
  Json known = Json::array();
  for (int i = 0; i < skills; ++i) known.push_back({{"name", "skill"}, {"level", 1}});
  return {{"uuid", uuid},
          {"bagId", bag},
          {"index", 0},
          {"name", uuid},
          {"icon", "1001"},
          {"templateId", 1001},
          {"count", 1},
          {"rarity", rarity},
          {"itemType", type},
          {"canEnhance", 1},
          {"specAttrs", known},
          {"extraInfo", extra.is_string() ? extra : Json(extra.dump())},
          {"wearerId", bag == WORN ? "9" : "0"}};
}

struct SpendingTest : BagTest {
  void SetUp() override {
    BagTest::SetUp();
    if (IsSkipped()) return;
    WindowManager::setWindowOpenList({1302, 1304});
    Talk::say("GC_HERO_LIST", {{"heros", {{{"heroUUID", "9"}, {"heroID", 12}}}}});
  }

  static void own(const Json& item) {
    Talk::say("GC_BAG_UPDATE", {{"bagId", item["bagId"]},
                                {"wearerId", item["wearerId"]},
                                {"capacity", 20},
                                {"items", {item}}});
  }
  void press(const char* key) {
    settle();
    const auto words = read(text(key));
    ASSERT_TRUE(words) << key;
    tapOn(*words);
  }
  void wash(const Json& gear, const char* key) {
    own(gear);
    WindowManager::setCurrentWindow(WindowType::WINDOW_WASH);
    until([&] { return talk->asked().find("CG_WASH_UPDATE") != std::string::npos; });
    Talk::say("GC_WASH_UPDATE", {{"curFreeNum", 3}, {"TotalFreeNum", 5}, {"goldNum", 5}});
    until([] { return WindowManager::isOpen(WindowType::WINDOW_WASH); });
    press(key);
  }
};

}  // namespace

TEST_F(SpendingTest, NothingIsSentForAnotherItemThatCameToLieInTheCell) {
  const Json secret = item("seen", WORN, GEAR, 6, 4), plain = item("seen", WORN, GEAR, 4, 1),
             hidden = item("seen", WORN, GEAR, 6, 3, {{"hideSkill", "x"}, {"hideSkillDesc", "y"}});
  const std::tuple<const char*, int, std::function<void()>> ways[] = {
      {"wash free", WORN, [&] { wash(secret, "EquipmentWindow.btnLabelFreeWash"); }},
      {"wash for gold", WORN, [&] { wash(plain, "EquipmentWindow.btnLabelGoldWash"); }},
      {"win a skill back", WORN, [&] { wash(hidden, "EquipmentWindow.btnLabelRevert"); }},
      {"take a suit apart", BAG, [&] {
         own(item("seen", BAG, SUIT, 5, 0, {{"componentsIndex", {0, 1}}, {"disassembleCost", 5}}));
         ASSERT_TRUE(open(WindowType::WINDOW_BAG));
         press("EquipmentWindow.btnLabelDisassemble");
       }}};
  for (const auto& [name, bag, press] : ways) {
    SCOPED_TRACE(name);
    press();
    agreeTooLate(item("other", bag, GEAR, 6, 3));
    WindowManager::hideAllWindow();
    ItemModelLocator::instance().clear();
  }
}

TEST_F(SpendingTest, ASuitIsForgedOnlyFromThePatternThatWasOpened) {
  own(item("pattern", BAG, RECIPE, 5, 0));
  Talk::say("GC_SUIT_INFO", {{"name", "Tiger"}, {"itemIndex", 0}});
  ASSERT_TRUE(until([] { return WindowManager::isOpen(WindowType::WINDOW_SUIT_COMPOSITION); }));
  Talk::say("GC_ITEM_UPDATE", {{"item", item("other", BAG, RECIPE, 5, 0)}});
  talk->asked();
  press("EquipmentWindow.btnLabelCompound");
  EXPECT_EQ(talk->asked(), "");
  EXPECT_EQ(tips->take(), text("consume.changed") + " ");
  EXPECT_FALSE(WindowManager::isOpen(WindowType::WINDOW_SUIT_COMPOSITION));
}

TEST_F(SpendingTest, WhatAWashHasBroughtIsSeenBeforeTheNext) {
  const Json gear = item("seen", WORN, GEAR, 4, 1);
  wash(gear, "EquipmentWindow.btnLabelFreeWash");
  EXPECT_EQ(talk->asked(), "CG_WASH_FREE");
  Talk::say("GC_ITEM_UPDATE", {{"item", gear}});
  press("EquipmentWindow.btnLabelFreeWash");
  EXPECT_EQ(talk->asked(), "") << "its light still plays";
  bool isSent = false;
  const auto washAgain = [&] {
    if (!isSent) press("EquipmentWindow.btnLabelFreeWash");
    return isSent = isSent || talk->asked() == "CG_WASH_FREE";
  };
  EXPECT_TRUE(until(washAgain, 100ms));
}
