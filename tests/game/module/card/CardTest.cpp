#include "framework/util/StringUtil.h"
#include "game/common/managers/CardHeroManager.h"
#include "game/common/model/CardHeroModelLocator.h"
#include "game/common/model/UIModelLocator.h"
#include "game/module/card/DeputyInfoHeroItem.h"
#include "platform/control/ListView.h"
#include "support/CityTest.h"
#include "support/Heroes.h"

namespace {

using Json = Talk::Json;

Json card(int id, int hero, int post) {
  return {{"id", id},
          {"heroUuid", std::to_string(hero)},
          {"post", post},
          {"cardHeroLevel", 1},
          {"quality", 5}};
}

struct CardTest : CityTest {
  void SetUp() override {
    CityTest::SetUp();
    if (IsSkipped()) return;
    WindowManager::setWindowOpenList({5101, 5102, 5103});
    tellHeroes();
    Talk::say("GC_CARD_HERO_LIST", {{"cards", {card(11012, 0, -1), card(11014, 0, -1)}}});
    show(1);
    talk->asked();
  }
  void TearDown() override {
    PlayerModelLocator::instance().clear();
    CardHeroModelLocator::instance().cardHeros.clear();
    CityTest::TearDown();
  }
  static void show(int hero) {
    Talk::say("GC_CARD_HERO_SHOW", {{"show", 1}, {"heroId", std::to_string(hero)}});
  }
  static void result(int status) {
    Talk::say("GC_CARD_HERO_GET", {{"cardHeroID", 11012}, {"status", status}});
  }
  bool prays(const std::string& button) {
    tapOn(*read(text(button)));
    return talk->asked() != "";
  }
};

TEST_F(CardTest, AHeroStaysOnScreenWhateverTheServerSaysOfOthers) {
  ASSERT_TRUE(open(5101));
  ASSERT_TRUE(appears("Zhao"));
  talk->asked();
  EXPECT_EQ(talk->fields("CG_CARDS_TOTAL_PROPS")["heroID"], "1");
  show(9);
  Talk::say("GC_CARDS_TOTAL_PROPS",
            {{"heroID", "9"}, {"properties", {{{"key", 301}, {"value", 77}}}}});
  Talk::say("GC_CARD_HERO_SKILLS", {{"heroId", "9"}, {"skills", {1}}});
  EXPECT_FALSE(read("+77"));
  EXPECT_EQ(CardHeroModelLocator::instance().currentHeroUuid, (Long{0, 1}));
  Talk::say("GC_CARDS_TOTAL_PROPS",
            {{"heroID", "1"}, {"properties", {{{"key", 301}, {"value", 55}}}}});
  EXPECT_TRUE(read("+55"));
  WindowManager::hideAllWindow();
  talk->asked();
  Talk::say("GC_CARD_HERO", {{"card", card(11012, 9, 0)}});
  EXPECT_EQ(talk->asked(), "") << "nobody looks";
  ASSERT_TRUE(open(5101));
  EXPECT_TRUE(appears("Guan"));
}

TEST_F(CardTest, WhoServesAlreadySaysWhom) {
  ASSERT_TRUE(open(5101));  // reads the sheets of the cards
  WindowManager::hideAllWindow();
  Talk::say("GC_CARD_HERO", {{"card", card(11012, 1, 0)}});
  const auto tips = Tips::shown();
  const auto members = Stage::game().add(list<DeputyInfoHeroItem>({90, 112}, horizontal(10), true));
  members->fill({11012}, Select::None);
  settle();
  const auto serves = StringUtil::substitute(text("card.hadPitch"), "Zhao");
  ASSERT_TRUE(read(serves));
  tapOn(*read(serves));
  EXPECT_EQ(tips->take(), serves + " ");
  members->removeFromParent();
}

TEST_F(CardTest, ADeputyIsOfferedToANamedHeroWhoHasAPlaceLeft) {
  ASSERT_TRUE(open(5101));  // reads the sheets of the cards
  WindowManager::hideAllWindow();
  const auto offered = [](const Json& cards, const std::string& lord) {
    Talk::say("GC_CARD_HERO_LIST", {{"cards", cards}});
    WindowManager::showWindow(5108, CardHeroManager::getCardHeroDataByID(11015));
    settle();
    return read(StringUtil::substitute(text("card.lord"), lord)) != nullptr;
  };
  EXPECT_TRUE(offered({card(11015, 0, -1), card(11012, 1, 0)}, "Zhao"));
  EXPECT_TRUE(offered({card(11015, 0, -1), card(11012, 1, 0), card(11014, 1, 1)}, "Guan"));
}

TEST_F(CardTest, TheRollOfDeputiesOpensAtTheOneThatItDescribes) {
  Json cards = Json::array();
  for (int id = 11010; id < 11020; ++id) cards.push_back(card(id, 0, -1));
  Talk::say("GC_CARD_HERO_LIST", {{"cards", cards}});
  ASSERT_TRUE(open(5102));
  settle();
  const auto row = UIModelLocator::getUI("rdr_pubHero_0");
  ASSERT_TRUE(row);
  auto* roll = dynamic_cast<ListView*>(row->parent()->parent());
  ASSERT_TRUE(roll);
  roll->showIndex(9);
  ASSERT_GT(roll->scrollPosition().y, 0);
  ASSERT_TRUE(open(5101));
  ASSERT_TRUE(open(5102));
  EXPECT_EQ(roll->scrollPosition().y, 0);
}

TEST_F(CardTest, OnePrayerAtATimeAndEachEndsSomehow) {
  ASSERT_TRUE(open(5103));
  Talk::say("GC_CARD_HERO_PANEL",
            {{"freeCDDesc", 5400}, {"advancedGold", 5}, {"tenTimesGold", 45}});
  ASSERT_TRUE(appears(text("card.btnPrayNormal")));
  talk->asked();
  EXPECT_TRUE(prays("card.btnPrayNormal"));
  EXPECT_FALSE(prays("card.btnPrayNormal"));
  Talk::say("GC_FAILED_MSG", {{"msg", "Not yet"}});
  EXPECT_TRUE(prays("card.btnPrayNormal")) << "a refusal gives the buttons back";
  result(0);
  ASSERT_TRUE(until([] { return WindowManager::isOpen(5109); }, 25ms, 20s));
  EXPECT_FALSE(prays("card.btnPrayNormal")) << "until the result has been seen";
  ASSERT_TRUE(appears(text("card.btnClose")));
  tapOn(*read(text("card.btnClose")));
  ASSERT_TRUE(until([] { return !WindowManager::isOpen(5109); }, 25ms));
  EXPECT_TRUE(prays("card.btnPrayNormal"));
}

}  // namespace
