#include <gtest/gtest.h>

#include "framework/bus/NResponder.h"
#include "game/common/managers/BattleManager.h"
#include "game/common/managers/WorldMessageManager.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/model/SlaveModelLocator.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/BattleType.h"
#include "game/net/protocol/Shared.h"
#include "support/Talk.h"

namespace {

struct BattleRequestTest : testing::Test {
  void TearDown() override {
    player.clear();
    player.inCrossWorld = false;
    TipManager::setView(nullptr);
  }
  Ptr<UserHeroData> hero(int state, int hp, WorldType world = WorldType::Home) const {
    auto hero = std::make_shared<UserHeroData>();
    hero->heroID = static_cast<int>(player.herosAll.size()) + 1;
    hero->heroUUID = Long(hero->heroID);
    hero->hpMax = 100;
    hero->in(world).hp = hp;
    hero->in(world).heroState = state;
    return hero;
  }

  PlayerModelLocator& player = PlayerModelLocator::instance();
};

TEST_F(BattleRequestTest, EachWorldIsAskedInItsOwnWords) {
  using Ask = WorldMessageManager;
  const Long hero(7);
  const struct {
    std::function<bool(WorldType)> ask;
    const char *home, *cross;
  } cases[] = {
      {[](auto w) { return Ask::CG_ENTER_WORLD(w); }, "CG_ENTER_WORLD", "CG_ENTER_CROSS_MAP"},
      {[](auto w) { return Ask::CG_START_MOVE(w, 1, 2); }, "CG_START_MOVE", "CG_CROSS_START_MOVE"},
      {[](auto w) {
         return Ask::CG_REQUEST_MOVE(w, 1, 2, {3, 2});
       },
       "CG_REQUEST_MOVE", "CG_CROSS_REQUEST_MOVE"},
      {[](auto w) { return Ask::CG_STOP_MOVE(w, 1); }, "CG_STOP_MOVE", "CG_CROSS_STOP_MOVE"},
      {[](auto w) { return Ask::CG_REQUEST_FOG_BATTLE_INFO(w, 1); }, "CG_REQUEST_FOG_BATTLE_INFO",
       ""},
      {[](auto w) { return Ask::CG_REQUEST_PROVISION(w); }, "CG_REQUEST_PROVISION", ""},
      {[](auto w) { return Ask::CG_GET_PROVISION_BONUS(w); }, "CG_GET_PROVISION_BONUS", ""},
      {[](auto w) { return Ask::CG_REQUEST_WORLD_CITY_EXTRA_INFO(w, 1); },
       "CG_REQUEST_WORLD_CITY_EXTRA_INFO", "CG_REQUEST_CROSS_WORLD_CITY_EXTRA_INFO"},
      {[](auto w) { return Ask::CG_WORLD_CITY_INFO(w); }, "CG_WORLD_CITY_INFO", ""},
      {[](auto w) { return Ask::CG_VIEW_WORLD_BATTLE(w, 1); }, "CG_VIEW_WORLD_BATTLE",
       "CG_CROSS_VIEW_WORLD_BATTLE"},
      {[](auto w) { return Ask::CG_GUARDS_REFRESH_TIME(w, 1); }, "CG_GUARDS_REFRESH_TIME", ""},
      {[=](auto) { return Ask::CG_ENTER_BATTLEFIELD(hero); }, "CG_ENTER_BATTLEFIELD",
       "CG_CROSS_ENTER_BATTLEFIELD"},
      {[](auto) { return Ask::CG_LEAVE_BATTLE(); }, "CG_LEAVE_BATTLE", "CG_CROSS_LEAVE_BATTLE"},
      {[=](auto) { return Ask::CG_CHOOSE_BATTLE(hero, 1, 2); }, "CG_CHOOSE_BATTLE",
       "CG_CROSS_CHOOSE_BATTLE"},
      {[=](auto) { return Ask::CG_HEROBATTLE_DETAILTIPS(1, hero); }, "CG_HEROBATTLE_DETAILTIPS",
       "CG_CROSS_HEROBATTLE_DETAILTIPS"},
      {[=](auto) { return Ask::CG_AFFIRM_RETREAT_BATTLE({hero}, 1); }, "CG_AFFIRM_RETREAT_BATTLE",
       "CG_CROSS_AFFIRM_RETREAT_BATTLE"},
      {[=](auto) { return Ask::CG_AFFIRM_ASSAULT_BATTLE({hero}, 1); }, "CG_AFFIRM_ASSAULT_BATTLE",
       "CG_CROSS_AFFIRM_ASSAULT_BATTLE"},
      {[=](auto) { return Ask::CG_SINGLE_BATTLE(hero); }, "CG_SINGLE_BATTLE",
       "CG_CROSS_SINGLE_BATTLE"},
      {[=](auto) { return Ask::CG_PHANTOM_BATTLE(hero); }, "CG_PHANTOM_BATTLE_NEW",
       "CG_CROSS_PHANTOM_BATTLE_NEW"},
      {[](auto) { return Ask::CG_RECEIVE_OFFICIAL_TOKEN(1, {2}); }, "CG_RECEIVE_OFFICIAL_TOKEN",
       "CG_RECEIVE_CROSS_OFFICIAL_TOKEN"},
      {[](auto) { return Ask::CG_PUBLISH_OFFICIAL_TOKEN(1); }, "CG_PUBLISH_OFFICIAL_TOKEN",
       "CG_PUBLISH_CROSS_OFFICIAL_TOKEN"},
      {[](auto) { return Ask::CG_REQUEST_OFFICIAL_TOKEN(); }, "CG_REQUEST_OFFICIAL_TOKEN",
       "CG_REQUEST_CROSS_OFFICIAL_TOKEN"}};
  Talk talk;
  std::string home, cross;
  for (const auto& c : cases) {
    for (const WorldType world : {WorldType::Home, WorldType::Cross}) {
      player.inCrossWorld = world == WorldType::Cross;
      const std::string wanted = player.inCrossWorld ? c.cross : c.home;
      EXPECT_EQ(c.ask(world), !wanted.empty()) << wanted;
      EXPECT_EQ(talk.asked(), wanted);
    }
  }
  EXPECT_EQ(talk.fields("CG_REQUEST_MOVE")["passByCities"], (Talk::Json{3, 2}));
}

TEST_F(BattleRequestTest, WhoFightsWithFewTroopsIsAskedFirst) {
  using namespace BattleType;
  Talk talk;
  const auto tips = Tips::shown();
  EXPECT_FALSE(BattleManager::canBattle());
  EXPECT_NE(tips->take(), "");
  const struct {
    int state, hp;
    bool asks;
  } cases[] = {{SOLDIER_STATE_IDLE, 100, false},
               {SOLDIER_STATE_IDLE, 99, true},
               {SOLDIER_STATE_MOVE, 99, true},
               {SOLDIER_STATE_RECRUIT, 99, true},
               {SOLDIER_STATE_RECRUIT | SOLDIER_STATE_SLAVE, 99, false},
               {SOLDIER_STATE_RECRUIT | SOLDIER_STATE_BLOC, 99, false},
               {SOLDIER_STATE_BATTLE, 99, false}};
  for (const auto& c : cases) {
    SCOPED_TRACE(c.state);
    player.setHeros({hero(SOLDIER_STATE_IDLE, 100), hero(c.state, c.hp)});
    EXPECT_TRUE(BattleManager::canBattle());
    BattleManager::requestRaidInfo(12);
    EXPECT_EQ(talk.asked(), c.asks ? "" : "CG_REQUEST_RAID_INFO");
    EXPECT_EQ(tips->question.has_value(), c.asks);
    if (!c.asks) continue;
    std::exchange(tips->question, {})->accept.callBack();
    EXPECT_EQ(talk.asked(), "CG_REQUEST_RAID_INFO");
    EXPECT_EQ(talk.fields("CG_REQUEST_RAID_INFO")["raidID"], 12);
  }
  BattleManager::requestFogBattleInfo(3);
  BattleManager::requestOfficialBattleInfo(4);
  EXPECT_EQ(talk.asked(), "CG_REQUEST_FOG_BATTLE_INFO CG_ATTACK_PALACE");
  EXPECT_TRUE(BattleManager::haveIdleHeros());
  player.setHeros({hero(SOLDIER_STATE_RECRUIT, 0),
                   hero(SOLDIER_STATE_IDLE | SOLDIER_STATE_SLAVE, 9),
                   hero(SOLDIER_STATE_BATTLE, 9)});
  EXPECT_FALSE(BattleManager::haveIdleHeros());
}

TEST_F(BattleRequestTest, ACitysBuffIsSeenByWhomItConcerns) {
  constexpr int OWN = 1, FOREIGN = 2;
  player.country = OWN;
  const struct {
    int visible, country, initCountry;
    bool shown;
  } cases[] = {{0, OWN, FOREIGN, true},  {0, FOREIGN, FOREIGN, false}, {1, FOREIGN, OWN, true},
               {1, 0, OWN, false},       {2, OWN, OWN, false},         {2, FOREIGN, FOREIGN, true},
               {2, FOREIGN, OWN, false}, {2, OWN, FOREIGN, true},      {3, FOREIGN, OWN, true}};
  for (const auto& c : cases) {
    BuffInfoData buff;
    buff.visible = c.visible;
    WorldCityInfoData city;
    city.country = c.country, city.initCountry = c.initCountry;
    EXPECT_EQ(BattleManager::checkBuffCanShow(buff, city), c.shown)
        << c.visible << " " << c.country << " " << c.initCountry;
  }
}

TEST_F(BattleRequestTest, ACaptiveIsHeldUntilHeFleesInTheWorldWhereHeWasCaught) {
  using enum WorldType;
  auto& camp = SlaveModelLocator::instance();
  const auto captive = hero(BattleType::SOLDIER_STATE_SLAVE, 9, Cross);
  player.setHeros({captive});
  int told = 0;
  Scope scope;
  NResponder::add(ApplicationCMD::UPDATE_SLAVE_TIME, scope, [&] {
    ++told;
    EXPECT_TRUE(camp.getHeroEscapeClock(*captive, Cross)) << "it is there when it is told";
  });
  const auto clock = camp.getHeroEscapeClock(*captive, Cross);
  ASSERT_TRUE(clock);
  EXPECT_EQ(clock->leftTime(), 0);
  EXPECT_EQ(camp.getHeroEscapeClock(*captive, Cross), clock);
  EXPECT_EQ(told, 1);
  camp.setEscapeTime(captive->heroUUID, 60);
  EXPECT_FALSE(camp.getHeroEscapeClock(*captive, Home));
  EXPECT_EQ(clock->leftTime(), 60000) << "at home he is free, which says nothing of the others";
  captive->in(Cross).heroState = BattleType::SOLDIER_STATE_IDLE;
  EXPECT_FALSE(camp.getHeroEscapeClock(*captive, Cross));
  EXPECT_EQ(clock->leftTime(), 0);
  camp.setEscapeTime(Long(4711), 60);
  EXPECT_EQ(told, 2) << "somebody else's hero";
}

}  // namespace
