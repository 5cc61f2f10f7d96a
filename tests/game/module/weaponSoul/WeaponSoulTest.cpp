#include "game/common/model/PlayerModelLocator.h"
#include "game/constant/WindowType.h"
#include "support/CityTest.h"

namespace {

using Json = Talk::Json;

Json awake(int id, const std::string& now, const std::string& next) {
  return {{"equipSoulId", id},
          {"equipSoulIcon", 1},
          {"equipSoulname", "soul " + std::to_string(id)},
          {"equipSoulDesc", now},
          {"nextEquipSoulDesc", next},
          {"needPurifySteel", 5},
          {"curExp", 30},
          {"updateNeedExp", 60}};
}

Json asleep(int id) {
  return {{"equipSoulId", id},
          {"equipSoulDesc", "asleep " + std::to_string(id)},
          {"equipSoulIcon", 1},
          {"needStarNum", 4}};
}

}  // namespace

using WeaponSoulTest = CityTest;

TEST_F(WeaponSoulTest, SoulsStandInTheirOrderWakeWhereTheyAreAndAreFedUpToTheirTop) {
  auto& player = PlayerModelLocator::instance();
  const auto tips = Tips::shown();
  const auto feed = [&] {
    const auto words = read(text("WeaponSoulWindow.addSoul"));
    if (words) tapOn(*words);
    return talk->asked();
  };
  WindowManager::setWindowOpenList({1603});
  ASSERT_TRUE(open(WindowType::WINDOW_WEAPONSOUL));
  talk->asked();
  Talk::say("GC_ALL_EQUIP_SOUL",
            {{"openSouls", {awake(3, "+1", "+2")}}, {"lockedSouls", {asleep(1), asleep(5)}}});
  settle();
  EXPECT_TRUE(read(text("WeaponSoulWindow.activating") + ":")) << "the first one sleeps";
  EXPECT_FALSE(read(text("WeaponSoulWindow.weaponLevel") + ":"))
      << "nobody has said how many stars";
  EXPECT_EQ(feed(), "");
  Talk::say("GC_UPDATE_EQUIP_SOUL", {{"soul", awake(5, "+1", "+2")}});
  settle();
  EXPECT_TRUE(read("30/60"));
  EXPECT_FALSE(read("asleep 5"));
  player.purifySteel = 4;
  EXPECT_EQ(feed(), "");
  EXPECT_EQ(tips->take(), text("dialog.weaponSoulFail") + " ");
  player.purifySteel = 5;
  EXPECT_EQ(feed(), "CG_EQUIP_SOUL_ADD_EXP");
  Talk::say("GC_EQUIP_SOUL_ADDEXP", {{"exp", 10}, {"multiple", 1}});
  Talk::say("GC_UPDATE_EQUIP_SOUL", {{"soul", awake(5, "+2", "+2")}});
  settle();
  EXPECT_TRUE(read("60/60"));
  EXPECT_TRUE(read(text("WeaponSoulWindow.soulhighest")));
  EXPECT_EQ(feed(), "");
  player.clear();
}
