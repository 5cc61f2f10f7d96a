#include <gtest/gtest.h>

#include "framework/bus/NResponder.h"
#include "game/common/managers/CardHeroManager.h"
#include "game/common/model/GameFuncModelLocator.h"
#include "game/constant/ApplicationCMD.h"
#include "platform/core/Loop.h"
#include "platform/files/Files.h"
#include "support/Edition.h"
#include "support/Talk.h"
#include "support/TemporaryFolders.h"
#include "support/Until.h"

namespace {

using Json = Talk::Json;

struct CardsTest : testing::Test {
  CardsTest() {
    useEdition();
    forget();
  }
  ~CardsTest() override { forget(); }
  void forget() {
    NResponder::dispatch(ApplicationCMD::ROLE_END);
    model.cardHerosXml.clear(), model.cardSkillsXml.clear();
    model.heroSlotXml.clear(), model.cardStarXml.clear();
  }
  static void write(const std::string& sheet, const std::string& rows) {
    Files::write(Files::folder(Folder::App) + "/media/zh_CN/config/card/" + sheet + ".xml",
                 "<" + sheet + ">" + rows + "</" + sheet + ">");
  }
  static void writeAll() {
    write("cardheroSheet",
          "<cardhero id='1' price='100' heroId1='7'/><cardhero id='2' price='100' heroId3='7'/>"
          "<cardhero id='3' heroId2='7' heroId1='8'><star level='1' atk='35'/></cardhero>");
    write("cardskillSheet",
          "<cardskill id='1' cards='1,2,3'><cardskillEffect count='2' desc='x'/></cardskill>"
          "<cardskill id='2' cards=''/>");
    write("heroslotSheet", "<heroslot quality='5' slots='0,0,60,70'/>");
    write("cardstarSheet", "<cardstar level='1' maxExp='2'/><cardstar level='2' maxExp='3'/>");
  }
  static Json card(int id, int hero, int post, int star = 1, int exp = 0) {
    return {{"id", id},
            {"heroUuid", hero},
            {"post", post},
            {"cardHeroLevel", star},
            {"cardHeroExp", exp}};
  }

  TemporaryFolders folders;
  CardHeroModelLocator& model = CardHeroModelLocator::instance();
  Scope scope;
};

TEST_F(CardsTest, WhoWaitsForTheSheetsIsCalledOnceAlsoAfterAFailure) {
  std::string called;
  CardHeroManager::loadConfigs(scope, [&] { called += "1"; });
  until([] { return !Loop::hasErrands(); });
  Loop::step();
  EXPECT_EQ(called, "");
  writeAll();
  CardHeroManager::loadConfigs(scope, [&] { called += "2"; });
  EXPECT_TRUE(until([&] { return !called.empty(); }));
  CardHeroManager::loadConfigs(scope, [&] { called += "3"; });
  EXPECT_EQ(called, "123");
  EXPECT_EQ(model.cardHerosXml.at(2)->star.at(0)->atk, 35);
}

TEST_F(CardsTest, CardsAreFoundOnTheirHeroes) {
  writeAll();
  bool isRead = false;
  CardHeroManager::loadConfigs(scope, [&] { isRead = true; });
  ASSERT_TRUE(until([&] { return isRead; }));
  Talk::say("GC_CARD_HERO_LIST", {{"cards", {card(2, 9, 2, 2, 1), card(3, 9, 4), card(1, 0, -1)}}});
  const auto slots = CardHeroManager::getCardHerosByHeroID(Long{0, 9}, 5);
  ASSERT_EQ(slots.size(), 4u);
  EXPECT_EQ(slots[2]->card->id, 2);
  EXPECT_EQ(slots[3]->value, 70);
  EXPECT_FALSE(slots[3]->card) << "there is no fifth slot";
  EXPECT_TRUE(CardHeroManager::getCardHerosByHeroID(Long{0, 9}, 4).empty());
  std::vector<int> order;
  for (const auto& each : CardHeroManager::getCombineCardsByHeroID(7, Long{0, 9})) {
    order.push_back(each->data->id);
  }
  EXPECT_EQ(order, (std::vector{3, 2, 1}));
  EXPECT_EQ(CardHeroManager::getCardskillList(2).at(0).skill, (std::vector{1, 3}));
  EXPECT_EQ(CardHeroManager::sellCardHero(CardHeroManager::getCardHeroDataByID(2)), 400);
}

TEST_F(CardsTest, NewsChangeTheCardsBeforeTheyAreTold) {
  std::string heard;
  const auto tell = [&](const char* what) {
    heard += what;
    for (const auto& owned : model.cardHeros) heard += " " + textOf(owned->id);
    heard += "; ";
  };
  NResponder::add(ApplicationCMD::GC_CARD_HERO, scope, [&] { tell("changed"); });
  NResponder::add(ApplicationCMD::CARD_HERO_CHANGE, scope, [&] { tell("new"); });
  NResponder::add(ApplicationCMD::CARD_HERO_DELETE, scope, [&](int) { tell("gone"); });
  Talk::say("GC_CARD_HERO", {{"card", card(1, 0, -1)}});
  Talk::say("GC_CARD_HERO", {{"card", card(2, 0, -1)}});
  Talk::say("GC_CARD_HERO", {{"card", card(1, 5, 0)}});
  Talk::say("GC_DELETE_CARD_HERO", {{"cardHeroId", 1}});
  EXPECT_EQ(heard, "new 1; new 1 2; changed 1 2; gone 2; ");
  Talk::say("GC_CARD_HERO_SHOW", {{"show", 1}, {"shine", 1}, {"heroId", 5}});
  EXPECT_TRUE(GameFuncModelLocator::instance().cardhero);
  EXPECT_EQ(model.currentHeroUuid, (Long{0, 5}));
  NResponder::dispatch(ApplicationCMD::ROLE_END);
  EXPECT_TRUE(model.cardHeros.empty()) << "they belong to the role";
}

}  // namespace
