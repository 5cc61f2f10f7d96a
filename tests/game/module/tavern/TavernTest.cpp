#include "game/common/model/MilitaryHeroAllInfoData.h"
#include "game/common/model/UIModelLocator.h"
#include "support/CityTest.h"

namespace {

using Json = Talk::Json;

Json hero(int id, const std::string& name, const std::string& extraInfo = "{\"forShow\":true}") {
  return {{"heroID", id},          {"name", name},     {"quality", 5}, {"headIconID", 20053},
          {"hireCurrencyType", 1}, {"hireCost", 4321}, {"hired", 0},   {"extraInfo", extraInfo},
          {"soldierName", "Foot"}, {"soldierType", 1}, {"level", 1}};
}

struct TavernTest : CityTest {
  void SetUp() override {
    CityTest::SetUp();
    if (IsSkipped()) return;
    WindowManager::setWindowOpenList({1102});
    ASSERT_TRUE(open(1102));
    talk->asked();
    tips = Tips::shown();
  }
  static void offer(const char* list, const Json& heros) {
    Talk::say(list, {{"heros", heros}, {"currentHired", 1}, {"maxCanHire", 5}});
  }
  static void heroes(const Json& heros) { offer("GC_TAVERN_MILITARY_HERO_LIST", heros); }
  static void legends(const Json& heros) { offer("GC_TAVERN_SPECIAL_HERO_LIST", heros); }
  static Ptr<Node> cell(int index) { return UIModelLocator::getUI("rdr_pubHero_" + textOf(index)); }
  Ptr<Tips> tips;
};

}  // namespace

TEST(TavernList, EachHeroIsOfferedOnceWithHisOtherForm) {
  const auto form = [](int id, const std::string& extraInfo) {
    const auto made = std::make_shared<MilitaryHeroInfoData>();
    made->heroID = id;
    made->extraInfo = extraInfo;
    return made;
  };
  const auto offered = formatHeros({form(5, R"({"wakeTempId":9,"unlock":1})"), form(6, ""),
                                    form(9, R"({"forShow":false})"), form(7, "no JSON"),
                                    form(8, R"({"wakeTempId":77,"waked":true})")});
  ASSERT_EQ(offered.size(), 3u);
  EXPECT_EQ(offered[0]->heroID, 5);
  EXPECT_EQ(offered[0]->awakeInfo->heroID, 9);
  EXPECT_TRUE(offered[0]->unlock);
  EXPECT_EQ(offered[1]->heroID, 7);
  EXPECT_FALSE(offered[1]->unlock);
  EXPECT_TRUE(offered[2]->waked);
  EXPECT_FALSE(offered[2]->awakeInfo);
}

TEST_F(TavernTest, ALateListBringsItsOwnPanel) {
  tapOn(*UIModelLocator::getUI("btn_teshu"));
  heroes(Json::array({hero(1, "Zhao")}));  // was asked for before
  EXPECT_TRUE(read(text("pub.HiredHero")));
  legends(Json::array({hero(2, "Guan")}));
  EXPECT_FALSE(read(text("pub.HiredHero")));
  EXPECT_TRUE(read(text("pub.unlock")));
}

TEST_F(TavernTest, HiredOnesComeFirstAndThenTheIdsAsTexts) {
  heroes({hero(100, "A"), hero(9, "B"), hero(85, "C")});
  EXPECT_TRUE(read("4321"));
  tapOn(*read(text("pub.HiredHero")));
  EXPECT_EQ(talk->asked(), "CG_RECURIT_HERO");
  EXPECT_EQ(talk->fields("CG_RECURIT_HERO")["heroID"], 9);
  Talk::say(
      "GC_TAVERN_HERO_UPDATE",
      {{"heroID", 100}, {"heroType", 1}, {"hired", 1}, {"currentHired", 2}, {"maxCanHire", 5}});
  EXPECT_TRUE(read("2/5"));
  EXPECT_TRUE(read(text("pub.FireHero"))) << "the hired one is first, and chosen";
}

TEST_F(TavernTest, TheCheapestWhomOneDoesNotHaveIsShown) {
  Json own = hero(9, "Own"), king = hero(8, "King"), scout = hero(7, "Scout");
  own["hired"] = 1, king["hireCost"] = 20000, scout["hireCost"] = 500;
  heroes({own, king, scout});
  EXPECT_TRUE(read("500"));
  tapOn(*read(text("pub.HiredHero")));
  EXPECT_EQ(talk->fields("CG_RECURIT_HERO")["heroID"], 7);
  tapOn(*read("Own"));
  EXPECT_FALSE(read("4321")) << "nothing is to be paid for him any more";
}

TEST_F(TavernTest, WhoeverWasMeantIsUnlocked) {
  legends({hero(5, "A"), hero(4, "B")});
  tapOn(*read(text("pub.unlock")));
  EXPECT_EQ(talk->asked(), "CG_HERO_UNLOCK");
  EXPECT_EQ(talk->fields("CG_HERO_UNLOCK")["heroID"], 5);
  ASSERT_TRUE(appears("B"));
  tapOn(*read("B"));
  Talk::say("GC_HERO_UNLOCK", {{"succes", 1}});
  EXPECT_TRUE(read(text("pub.unlock"))) << "of the one who is seen now";
  tapOn(*read("A"));
  EXPECT_TRUE(read(text("pub.HiredHero")));
  legends(Json::array());
  EXPECT_FALSE(read(text("pub.HiredHero")));
}
