#include "game/common/model/PlayerModelLocator.h"
#include "game/constant/WindowType.h"
#include "support/CityTest.h"

namespace {

using Json = Talk::Json;

struct BlocTest : CityTest {
  void SetUp() override {
    CityTest::SetUp();
    WindowManager::setWindowOpen(WindowType::WINDOW_BLOC, true);
    PlayerModelLocator::instance().roleUUID = {0, 77};
    ASSERT_TRUE(open(WindowType::WINDOW_BLOC));
  }
  static Json bloc(int id, const char* name, const char* creator = "5") {
    return {{"blocId", id}, {"name", name}, {"creatorUUID", creator}, {"maxHeroSize", 20}};
  }
  static void tellAll(const Json& blocs) {
    Talk::say("GC_ALL_BLOC", {{"blocs", blocs}});
    settle();
  }
  Json chosen() {
    talk->asked();
    return talk->fields("CG_BLOC_MEMBERS")["blocId"];
  }
};

}  // namespace

TEST_F(BlocTest, HisOwnLegionIsShownFirstAndTheOthersOnceItIsGone) {
  tellAll({bloc(1, "Tigers"), bloc(2, "Mine", "77")});
  EXPECT_EQ(chosen(), 2);
  Talk::say("GC_BLOC_MEMBERS", {{"members", {{{"heroUUID", "9"}, {"heroName", "Guan Yu"}}}}});
  ASSERT_TRUE(appears("Guan Yu"));
  Talk::say("GC_DISMISS_BLOC", {{"blocId", 2}});
  EXPECT_EQ(chosen(), 1);
  EXPECT_TRUE(read(text("bloc.btnLabelCreate")));
  Talk::say("GC_DISMISS_BLOC", {{"blocId", 1}});
  settle();
  EXPECT_FALSE(read("Guan Yu")) << "nobody serves in a legion that has gone";
}

TEST_F(BlocTest, AfterARefusalHeMayTryToFoundOneAgain) {
  tellAll(Json::array());
  Talk::say("GC_RESPONSE_PANEL", {{"gold", 50}, {"freeCreateAmount", 1}, {"open", 1}});
  settle();
  const auto create = [this] {
    talk->asked();
    press("bloc.btnLabelCreate");
    return talk->asked();
  };
  EXPECT_EQ(create(), "CG_CREATE_BLOC");
  EXPECT_EQ(create(), "");
  Talk::say("GC_FAILED_MSG", {{"msg", "No"}});
  EXPECT_EQ(create(), "CG_CREATE_BLOC");
  Loop::turn(16s);
  EXPECT_EQ(create(), "CG_CREATE_BLOC") << "no answer came";
}
