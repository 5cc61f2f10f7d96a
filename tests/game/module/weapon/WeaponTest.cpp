#include "game/common/model/GameFuncModelLocator.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/CapitalType.h"
#include "game/constant/WindowType.h"
#include "support/BagTest.h"

namespace {

using Json = Talk::Json;
using CapitalType::getName;

Json weapon(int id, int level, Json extra = {}) {
  extra.update({{"effectPropertyValues", 5}, {"nextEffectPropertyValues", 9}});
  return {{"weaponID", id},
          {"name", "weapon " + std::to_string(id)},
          {"level", level},
          {"icon", 1},
          {"unlocked", 1},
          {"effectPropertyType", 301},
          {"effectPropertyValue", 20},
          {"blueprintItemID", 5101},
          {"blueprintItemGoldCost", 5},
          {"blueprintCount", 2},
          {"makeSilverCost", 100},
          {"makeSteelCost", 100},
          {"moldCost", 30},
          {"extraInfo", extra.dump()}};
}

Json blueprints(int count) {
  return {{"uuid", "b"},    {"bagId", 1},     {"index", 0},     {"templateId", 5101},
          {"count", count}, {"icon", "5101"}, {"wearerId", "0"}};
}

struct WeaponTest : BagTest {
  void SetUp() override {
    BagTest::SetUp();
    if (IsSkipped()) return;
    WindowManager::setWindowOpenList({1601});
    bag(Json::array());
    player.setProperty(&PlayerModelLocator::silver, 100);
    player.setProperty(&PlayerModelLocator::wood, 99);
    ASSERT_TRUE(open(WindowType::WINDOW_WEAPON));
    talk->asked();
  }
  static void weapons(const Json& weapons, bool canInlay = true) {
    Talk::say("GC_WEAPON_LIST",
              {{"weapons", weapons}, {"extraInfo", Json({{"canInlay", canInlay}}).dump()}});
    settle();
  }
  static void update(const Json& weapon, int multiple = 0) {
    Talk::say("GC_WEAPON_INFO_UPDATE", {{"weapon", weapon}, {"multiple", multiple}});
    settle();
  }
};

constexpr Point BUY{886, 336}, SOCKET{485, 140};

}  // namespace

TEST_F(WeaponTest, TheFirstUnlockedWeaponIsChosenAndWithoutOneThereIsNoPanel) {
  Json locked = weapon(2, 0);
  locked["unlocked"] = 0;
  weapons({weapon(10, 3), weapon(9, 0), locked});
  EXPECT_TRUE(read(text("WeaponWindow.weaponMake"))) << "the ninth";
  update(weapon(10, 4));
  EXPECT_TRUE(read("weapon 10 Lv. 4")) << "what has changed is shown";
  weapons({weapon(9, 0), locked});
  EXPECT_TRUE(read(text("WeaponWindow.weaponMake"))) << "the tenth has gone";
  weapons(Json::array({locked}));
  EXPECT_FALSE(read(text("WeaponWindow.weaponMake")));
  EXPECT_FALSE(read(text("WeaponWindow.weaponLevelup")));
}

TEST_F(WeaponTest, BlueprintsAreBoughtOneByOneUntilThereAreEnough) {
  weapons(Json::array({weapon(1, 0)}));
  bag(Json::array({blueprints(1)}));
  settle();
  const auto buy = [this] {
    pressAt(BUY);
    if (tips->question) std::exchange(tips->question, {})->accept.callBack();
    return talk->asked();
  };
  EXPECT_EQ(buy(), "CG_BUY_WEAPON_BLUEPRINT");
  EXPECT_EQ(buy(), "") << "the first is on its way";
  Talk::say("GC_ITEM_UPDATE", {{"item", blueprints(2)}});  // the stack changes in place
  EXPECT_EQ(buy(), "") << "there are enough";
  press("WeaponWindow.weaponMake");
  EXPECT_EQ(talk->asked(), "") << "wood lacks";
  player.setProperty(&PlayerModelLocator::wood, 100);
  press("WeaponWindow.weaponMake");
  EXPECT_EQ(talk->asked(), "CG_START_MAKE_WEAPON");
}

TEST_F(WeaponTest, WhatLacksIsNamedAndNothingIsSent) {
  GameFuncModelLocator::instance().setProperty(&GameFuncModelLocator::openWeaponGradeUp, true);
  weapons(Json::array({weapon(1, 2, {{"updateSteelCost", 50}, {"updatePurifySteelCost", 1}})}));
  player.steel = 29;
  press("WeaponWindow.weaponLevelup");
  ASSERT_TRUE(tips->question);
  EXPECT_EQ(tips->question->text, text("dialog.dialogSteelGoto"));
  press("WeaponWindow.clickGradeUp");
  press("WeaponWindow.weaponGradeUp");
  EXPECT_EQ(tips->take(), getName(CapitalType::TYPE_STEEL) + "," +
                              getName(CapitalType::TYPE_PURIFY_STEEL) +
                              text("dialog.weaponGrageFail") + " ");
  EXPECT_EQ(talk->asked(), "");
  player.steel = 50, player.purifySteel = 1;
  press("WeaponWindow.weaponGradeUp");
  EXPECT_EQ(talk->asked(), "CG_WEAPON_INTENSIFY_UPDATE");
  update(weapon(1, 2, {{"starNum", 1}}));
  EXPECT_EQ(tips->take(), text("dialog.weaponGrageSuccess") + " ");
}

TEST_F(WeaponTest, ASocketOpensForAGemGivesItBackOrSaysWhyNot) {
  const auto lockTip = [] { return read(text("WeaponWindow.lockTip")) != nullptr; };
  weapons(Json::array({weapon(1, 1, {{"gemAddition", 7}})}), false);
  pressAt(SOCKET);
  EXPECT_TRUE(lockTip());
  weapons(Json::array({weapon(1, 1, {{"gemAddition", 7}})}));
  pressAt(SOCKET);
  ASSERT_TRUE(tips->question);
  tips->question->accept.callBack();
  EXPECT_EQ(talk->asked(), "CG_GEM_TEARDOWN");
  update(weapon(1, 1));
  pressAt(SOCKET);
  EXPECT_TRUE(until([] { return WindowManager::isOpen(WindowType::WINDOW_WEAPON_INLAY); }, 5ms));
}
