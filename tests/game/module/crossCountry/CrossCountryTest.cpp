#include "support/CityTest.h"

namespace {

using Json = Talk::Json;

struct CrossCountryTest : CityTest {
  void SetUp() override {
    CityTest::SetUp();
    WindowManager::setWindowOpen(WindowType::WINDOW_CROSS_COUNTRY_TASK, true);
  }
  Json claimed() {
    press("countryTask.btnGetReward");
    talk->asked();
    return talk->fields("CG_CROSS_QUEST_BONUS_RECEIVE")["cityId"];
  }
  static void showCity(int id, int received = 0) {
    const Json rank = {{"bonusReceived", received},
                       {"rankBonuses", {{{"bonusType", 8}, {"bonusValue", 60}}}}};
    Talk::say("GC_CROSS_QUEST_ONE_DETAILINFOS",
              {{"cityId", id}, {"win", 1}, {"characterRankInfo", rank}, {"cityIds", {4, 14}}});
  }
};

}  // namespace

TEST_F(CrossCountryTest, EachCitysRewardIsClaimedForThatCity) {
  showCity(4);
  ASSERT_TRUE(appears(text("countryTask.btnGetReward")));
  EXPECT_EQ(claimed(), 4);
  showCity(4, 1);
  EXPECT_FALSE(read(text("countryTask.btnGetReward")));
  showCity(14);  // at once, though the former answer was another message
  EXPECT_EQ(claimed(), 14);
}
