#include "game/common/model/BattleModelLocator.h"
#include "game/common/model/GameFuncModelLocator.h"
#include "game/common/world/WorldMediator.h"
#include "game/component/GPickerList.h"
#include "game/component/common/GAllHerosSelector.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/BattleType.h"
#include "game/constant/WindowType.h"
#include "support/CityTest.h"

namespace {

using namespace BattleType;
using namespace WindowType;
using Json = Talk::Json;

struct BattlePanelTest : CityTest {
  void SetUp() override {
    CityTest::SetUp();
    if (IsSkipped()) return;
    tips = Tips::shown();
    player.country = OWN;
    battle.battleType = BATTLE_TYPE_COUNTRY;
    battle.countryBattleCityID = 2;
    battle.isBattling = true;
  }
  void TearDown() override {
    player.setHeros({});
    GameFuncModelLocator::instance().clear();
    NResponder::dispatch(ApplicationCMD::ROLE_END);
    CityTest::TearDown();
  }

  Ptr<UserHeroData> own(int id, int state = SOLDIER_STATE_BATTLE, int city = 2,
                        int type = BATTLE_TYPE_COUNTRY) {
    const auto hero = std::make_shared<UserHeroData>();
    hero->heroID = id;
    hero->heroUUID = Long(0, static_cast<std::uint32_t>(id));
    hero->in(WorldType::Home).heroState = state;
    hero->in(WorldType::Home).cityID = city;
    hero->in(WorldType::Home).hp = 100;
    battle.heros(WorldType::Home)[hero->heroUUID.toString()] = type;
    return hero;
  }
  static void press(const std::string& key) {
    const auto words = read(text(key));
    ASSERT_TRUE(words) << key;
    tapOn(*words);
  }
  static Json summons(int id, int seconds = 60) {
    return {{"tokenID", id}, {"tokenLeftTimeInSeconds", seconds}, {"cityName", "A<b>"}};
  }

  static constexpr int OWN = COUNTRY_SHU;
  BattleModelLocator& battle = BattleModelLocator::getInstance();
  PlayerModelLocator& player = PlayerModelLocator::instance();
  Ptr<Tips> tips;
};

TEST_F(BattlePanelTest, OnlyTheAnsweredSummonsIsGone) {
  player.setHeros({own(1, SOLDIER_STATE_IDLE), own(2, SOLDIER_STATE_SLAVE)});
  Talk::say("GC_PERSONAL_TOKEN_LIST", {{"tokens", {summons(7), summons(8)}}});
  ASSERT_TRUE(open(WINDOW_PERSONTOKEN));
  Talk::say("GC_PERSONAL_TOKEN_EXPIRED", {{"tokenID", 7}});
  talk->asked();
  press("Battle.fight");
  EXPECT_EQ(talk->asked(), "CG_RECEIVE_PERSONAL_TOKEN");
  EXPECT_EQ(talk->fields("CG_RECEIVE_PERSONAL_TOKEN")["heroIDs"], Json({1}));
  ASSERT_EQ(battle.personalTokens(WorldType::Home).size(), 1u);

  ASSERT_TRUE(open(WINDOW_PERSONTOKEN));
  for (int second = 0; second < 61; ++second) Loop::step(1s);
  EXPECT_FALSE(WindowManager::isOpen(WINDOW_PERSONTOKEN)) << "nobody calls any more";
  EXPECT_EQ(tips->take(), text("Battle.callOver") + " ");
  EXPECT_TRUE(battle.personalTokens(WorldType::Home).empty());
  EXPECT_FALSE(GameFuncModelLocator::instance().personalToken) << "nor in the menu";
}

TEST_F(BattlePanelTest, ASummonsNeedsAHeroSaveForTheTribes) {
  Talk::say("GC_OFFICIAL_TOKEN_LIST", {{"tokens", {summons(7)}}});
  ASSERT_TRUE(open(WINDOW_OFFICALTOKEN));
  press("Battle.fight");
  EXPECT_EQ(tips->take(), text("CrossBattle.nocard") + " ");
  EXPECT_TRUE(WindowManager::isOpen(WINDOW_OFFICALTOKEN));
  Talk::say("GC_BARBARIAN_KING_TOKEN_LIST", {{"tokens", {summons(9)}}});
  ASSERT_TRUE(open(WINDOW_BARBARIANKINGTOKEN));
  press("Battle.fight");
  talk->asked();
  EXPECT_EQ(talk->fields("CG_RECEIVE_BARBARIAN_KING_TOKEN")["tokenID"], 9);
  EXPECT_EQ(battle.barBarianKingTokens.size(), 1u);
  ASSERT_TRUE(open(WINDOW_BARBARIANKINGTOKEN));
  for (int second = 0; second < 61; ++second) Loop::step(1s);
  EXPECT_EQ(tips->take(), text("Battle.callOver") + " ");
  until([] { return !WindowManager::isActiving(WINDOW_BARBARIANKINGTOKEN); }, 5ms);
  WindowManager::setCurrentWindow(WINDOW_BARBARIANKINGTOKEN);
  until([&] { return !tips->said.empty(); }, 5ms);
  EXPECT_EQ(tips->take(), text("Battle.barbarFinish") + " ");
  EXPECT_FALSE(WindowManager::isOpen(WINDOW_BARBARIANKINGTOKEN));
}

TEST_F(BattlePanelTest, WhoCanLeaveABattleIsWhoFightsInIt) {
  const auto fighting = std::make_shared<HeroBattleInfoData>();
  fighting->heroUUID = Long(0, 1);
  battle.attackers.awaitHeros = {fighting};
  player.setHeros({own(1), own(2), own(3, SOLDIER_STATE_BATTLE | SOLDIER_STATE_AUTO_ATK),
                   own(4, SOLDIER_STATE_BATTLE, 2, BATTLE_TYPE_TRIBE), own(5, 2, 3)});
  const struct {
    int type;
    Json leave;
  } cases[] = {{BATTLE_TYPE_COUNTRY, {"2", "4"}},
               {BATTLE_TYPE_TRIBE, {"2", "4"}},
               {BATTLE_TYPE_MORE, {"6"}}};
  const auto waiting = std::make_shared<HeroBattleInfoData>();
  waiting->heroUUID = Long(0, 6);
  waiting->heroState = BATTLE_STATE_WAIT;
  for (const auto& c : cases) {
    battle.battleType = c.type;
    if (c.type == BATTLE_TYPE_MORE) {
      battle.defenders.awaitHeros = {waiting};
      player.setHeros({own(1), own(2), own(6)});
    }
    Talk::say("GC_WORLD_CITY_INFO_UPDATE",
              {{"cityInfos", {{{"cityID", 25}, {"country", int{OWN}}}, {{"cityID", 26}}}}});
    ASSERT_TRUE(open(WINDOW_RETREAT_BATTLE));
    for (int frame = 0; frame < 20; ++frame) Loop::step(5ms);
    talk->asked();
    press("common.confirm");
    talk->asked();
    const Json sent = talk->fields("CG_AFFIRM_RETREAT_BATTLE");
    EXPECT_EQ(sent["heros"], c.leave) << c.type;
    EXPECT_EQ(sent["cityId"], c.type == BATTLE_TYPE_MORE ? 0 : 25);
    EXPECT_FALSE(WindowManager::isOpen(WINDOW_RETREAT_BATTLE));
  }
}

TEST_F(BattlePanelTest, WhoeverHasChosenNobodyCanStillDoSo) {
  const std::pair<int, const char*> panels[] = {{WINDOW_COLLECT_SOLDIER, "Battle.notSelectHero"},
                                                {WINDOW_RETREAT_BATTLE, "Battle.noRetreatHero"},
                                                {WINDOW_RUSH_BATTLE, "Battle.noRushHero"}};
  player.setHeros({own(2)});
  for (const auto& [window, words] : panels) {
    ASSERT_TRUE(open(window));
    press("common.selectAll");
    press("common.confirm");
    EXPECT_EQ(tips->take(), text(words) + " ");
    EXPECT_TRUE(WindowManager::isOpen(window));
    WindowManager::hideWindow(window);
  }
}

TEST_F(BattlePanelTest, NobodyRetreatsToACityThatIsNotKnownYet) {
  player.setHeros({own(2, SOLDIER_STATE_BATTLE, 9999)});
  battle.countryBattleCityID = 9999;
  Talk::say("GC_WORLD_CITY_INFO_UPDATE", {{"cityInfos", {{{"cityID", 26}}}}});
  ASSERT_TRUE(open(WINDOW_RETREAT_BATTLE));
  talk->asked();
  press("common.confirm");
  EXPECT_EQ(talk->asked(), "");
  EXPECT_EQ(tips->take(), text("Battle.noRetreatCity") + " ");
}

TEST_F(BattlePanelTest, WhoeverLogsInRightIntoABattleFindsAWayBack) {
  player.setHeros({own(2)});
  WorldModel::of(WorldMap::Home).clear();
  Talk::say("GC_WORLD_CITY_UPDATE", {{"cityInfo", {{"cityID", 26}}}});
  ASSERT_TRUE(open(WINDOW_RETREAT_BATTLE));
  std::string asked;
  ASSERT_TRUE(until([&] { return (asked += talk->asked()).find("CG_ENTER_WORLD") != asked.npos; }));
  Talk::say("GC_WORLD_CITY_INFO_UPDATE", {{"cityInfos", {{{"cityID", 25}, {"country", int{OWN}}}}}});
  press("common.confirm");
  talk->asked();
  EXPECT_EQ(talk->fields("CG_AFFIRM_RETREAT_BATTLE")["cityId"], 25);
}

TEST_F(BattlePanelTest, AnAssaultGoesToTheCitiesThatAreToBeFoughtFor) {
  player.setHeros({own(2)});
  const struct {
    int country, initCountry, fighting;
    bool isCapital, isListed;
  } cases[] = {{COUNTRY_WEI, COUNTRY_WEI, 0, false, true},
               {COUNTRY_WEI, COUNTRY_WEI, 0, true, false},
               {COUNTRY_NO, COUNTRY_NO, 0, false, true},
               {OWN, OWN, 0, false, false},
               {OWN, OWN, 1, false, true},
               {OWN, OWN, 1, true, false},
               {COUNTRY_WEI, COUNTRY_MAN, 0, false, false}};
  for (const auto& c : cases) {
    Talk::say("GC_WORLD_CITY_INFO_UPDATE", {{"cityInfos",
                                             {{{"cityID", 25},
                                               {"country", c.country},
                                               {"initCountry", c.initCountry},
                                               {"fighting", c.fighting}}}},
                                            {"capitals", Json::array({c.isCapital ? 25 : 2})}});
    ASSERT_TRUE(open(WINDOW_RUSH_BATTLE));
    for (int frame = 0; frame < 20; ++frame) Loop::step(5ms);
    talk->asked();
    press("common.confirm");
    const bool isSent = talk->asked() == "CG_AFFIRM_ASSAULT_BATTLE";
    EXPECT_EQ(isSent, c.isListed) << c.country << c.initCountry << c.fighting << c.isCapital;
    EXPECT_EQ(tips->take(), isSent ? "" : text("Battle.noRushCity") + " ");
  }
}

}  // namespace
