/*
 * Checks the rules behind a battle's orders: which tactic answers the enemy, which heroes may
 * follow a command, when troops can be borrowed and in what order the heroes line up. Most tests
 * write straight into the shared models, with own for the player's hero and stand for his record
 * on the field, linked by the same id. The constructor sets a country battle in city 5, which
 * own's heroes match, and the destructor restores the shared state.
 */
#include <gtest/gtest.h>

#include "framework/bus/NResponder.h"
#include "game/common/battle/BattleCommand.h"
#include "game/common/battle/BattleTactic.h"
#include "game/common/battle/LineUp.h"
#include "game/common/managers/BattleManager.h"
#include "game/common/managers/BattleTypeManager.h"
#include "game/common/model/BattleModelLocator.h"
#include "game/common/model/CrossCountryModelLocator.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/constant/ApplicationCMD.h"
#include "support/Talk.h"

namespace {

using namespace BattleType;
using Json = Talk::Json;

struct BattleOrdersTest : testing::Test {
  BattleOrdersTest() {
    battle.battleType = BATTLE_TYPE_COUNTRY;
    battle.countryBattleCityID = 5;
  }
  ~BattleOrdersTest() override {
    // Set by the test of borrowed troops and put back by hand, so that the ban doesn't reach the
    // next test.
    CrossCountryModelLocator::getInstance().isBorrowForbid = false;
    NResponder::dispatch(ApplicationCMD::ROLE_END);
  }

  // One of the player's heroes, who fights in this city.
  Ptr<UserHeroData> own(int id, int hp = 100, int state = SOLDIER_STATE_BATTLE) {
    auto hero = std::make_shared<UserHeroData>();
    hero->heroID = id;
    hero->heroUUID = Long(0, static_cast<std::uint32_t>(id));
    // The default of 100 troops is thus a tenth of the maximum, which matters for who is fit to
    // fight.
    hero->hpMax = 1000;
    hero->in(WorldType::Home).hp = hp;
    hero->in(WorldType::Home).cityID = 5;
    hero->in(WorldType::Home).heroState = state;
    battle.heros(WorldType::Home)[hero->heroUUID.toString()] = BATTLE_TYPE_COUNTRY;
    return hero;
  }
  Ptr<HeroBattleInfoData> stand(int side, int id, int state = BATTLE_STATE_FIGHT,
                                int role = HERO_TYPE_HERO) {
    auto hero = std::make_shared<HeroBattleInfoData>();
    hero->heroUUID = Long(0, static_cast<std::uint32_t>(id));
    hero->heroState = state;
    hero->roleType = role;
    // Side 0 is the attackers' and 1 the defenders', and the order of the calls is the order in
    // the line.
    battle.side(side).awaitHeros.push_back(hero);
    return hero;
  }
  static std::string idsOf(const List<UserHeroData>& heros) {
    std::string ids;
    for (const auto& hero : heros) ids += std::to_string(hero->heroID) + " ";
    return ids;
  }

  BattleModelLocator& battle = BattleModelLocator::getInstance();
  PlayerModelLocator& player = PlayerModelLocator::instance();
};

TEST_F(BattleOrdersTest, ATacticAnswersWhatIsSeenOfTheEnemy) {
  const Long hero(0, 1);
  const auto entry = stand(0, 1);
  const auto enemy = std::make_shared<HeroSoldierData>();
  battle.isInAttrackSide = 1;
  // With type 2 the attacks 1, 2 and 3 are answered by 3, 1 and 2, and this is also given as
  // advice. With type 1 the answer is used but not advised. For the attacks 4 and 0 there is no
  // answer, and the 0.5 passed in leads to 2.
  const struct {
    int type, attack, automatic;
    bool isAdvised;
  } cases[] = {{2, 1, 3, true},  {2, 2, 1, true},  {2, 3, 2, true},
               {1, 2, 1, false}, {2, 4, 2, false}, {0, 0, 2, false}};
  EXPECT_EQ(BattleTactic::automatic(hero, 0.99), BattleTactic::of(1));
  battle.defenders.skillSoldier = enemy;
  for (const auto& c : cases) {
    enemy->actionType = c.type;
    enemy->attackId = c.attack;
    EXPECT_EQ(BattleTactic::automatic(hero, 0.5), BattleTactic::of(c.automatic)) << c.attack;
    EXPECT_EQ(BattleTactic::advice(hero).has_value(), c.isAdvised) << c.type << c.attack;
  }
  entry->skill = 1;
  EXPECT_EQ(BattleTactic::advice(hero), BattleTactic::SKILL);
  // Attack 3 changes the advice from the skill to its plain answer, 2. The automatic choice with 0
  // still takes the skill.
  enemy->actionType = 2, enemy->attackId = 3;
  EXPECT_EQ(BattleTactic::advice(hero), BattleTactic::of(2)) << "a shield stops every skill";
  EXPECT_EQ(BattleTactic::automatic(hero, 0), BattleTactic::SKILL);
  BattleTactic::useSkill(hero);
  // The second use finds no skill left and must not bring the number below 0.
  BattleTactic::useSkill(hero);
  EXPECT_EQ(entry->skill, 0);
}

TEST_F(BattleOrdersTest, ATerrainTacticIsSeenUntilTheEnemyBreaksIt) {
  const auto entry = stand(0, 1), enemy = stand(1, 2);
  // 1007 stands in for the first tactic and 1006 for the third. 1004 replaces none of the three,
  // so the second keeps its plain icon 1002.
  for (const int icon : {1007, 1004, 1006}) {
    entry->tacticInfos.push_back(std::make_shared<TacticInfoDataShort>());
    entry->tacticInfos.back()->icon = icon;
  }
  battle.attackers.currentHero = entry;
  battle.defenders.currentHero = enemy;
  EXPECT_EQ(BattleTactic::iconOf(1, entry->heroUUID), 1007);
  EXPECT_EQ(BattleTactic::iconOf(2, entry->heroUUID), 1002);
  EXPECT_EQ(BattleTactic::iconOf(3, entry->heroUUID), 1006);
  // The tip comes from the enemy's hero, and the first tactic falls back to its plain icon 1001.
  Talk::say("GC_HEROBATTLE_TIPS", {{"heroUUID", 2}, {"tips", Json::array({Json{{"icon", 51}}})}});
  EXPECT_EQ(BattleTactic::iconOf(1, entry->heroUUID), 1001);
}

TEST_F(BattleOrdersTest, WhoIsHeldAtTheFrontFollowsNoCommand) {
  // Hero 1 fights at the front and 5 stands there as a phantom, so neither is free despite having
  // the most troops. Hero 4 has no record on the field and still counts.
  player.setHeros({own(1, 900), own(2, 500), own(3, 800), own(4, 800), own(5, 999)});
  stand(0, 1);
  stand(0, 2, BATTLE_STATE_WAIT);
  stand(0, 3, BATTLE_STATE_WAIT);
  stand(0, 5, BATTLE_STATE_WAIT, HERO_TYPE_PHANTOM);
  EXPECT_EQ(idsOf(BattleCommand::retreating()), "2 3 4 ");
  // Heroes 3 and 4 both have 800, and the earlier one is taken.
  EXPECT_EQ(BattleCommand::luring()->heroID, 3) << "the first of the strongest";
  // Hero 2 is now noted for another kind of battle, which excludes him from rushing.
  battle.heros(WorldType::Home)["2"] = BATTLE_TYPE_TRIBE;
  EXPECT_EQ(idsOf(BattleCommand::rushing()), "3 4 ");
  battle.battleType = BATTLE_TYPE_SPECIAL;
  // Here a hero must stand on this field: 4 drops out for lack of a record, while 2 is back.
  EXPECT_EQ(idsOf(BattleCommand::retreating()), "2 3 ") << "of this battle only";
  // Twice the enemy's number is needed: 11 against 6 is too few, 12 is just enough.
  battle.attackers.count = 11;
  battle.defenders.count = 6;
  EXPECT_FALSE(BattleCommand::outnumbers());
  battle.attackers.count = 12;
  EXPECT_TRUE(BattleCommand::outnumbers());
}

TEST_F(BattleOrdersTest, BorrowedTroopsAreAskedForOnceAndNeverWhereItIsForbidden) {
  using enum BattleBorrow::Payment;
  Talk talk;
  const auto borrow = make<BattleBorrow>();
  EXPECT_EQ(BattleBorrow::payment(), Gold);
  battle.freePhantomAmount = 1;
  borrow->ask();
  // The first request is still unanswered, so this one is swallowed.
  borrow->ask();
  EXPECT_EQ(talk.asked(), "CG_PHANTOM_BATTLE_NEW");
  EXPECT_FALSE(borrow->isOn());
  // A free troop was asked for, so word of another payment doesn't switch it on.
  borrow->paid(Item);
  EXPECT_FALSE(borrow->isOn());
  borrow->paid(Free);
  EXPECT_TRUE(borrow->isOn());
  borrow->ask();
  // The ban needs both flags. When the battle is no longer a cross one, borrowing is on again
  // although isBorrowForbid is still set.
  battle.isCrossBattle = CrossCountryModelLocator::getInstance().isBorrowForbid = true;
  Loop::step(6s);
  EXPECT_FALSE(borrow->isOn()) << "no time opens what is forbidden";
  battle.isCrossBattle = false;
  EXPECT_TRUE(borrow->isOn());
}

TEST_F(BattleOrdersTest, HeroesStandAsThePlayerLeftThem) {
  const auto hired = [&](int id, int order, int at, int hp = 500) {
    const auto hero = own(id, hp, SOLDIER_STATE_IDLE);
    hero->order = order;
    hero->hireDateInSeconds = at;
    return hero;
  };
  // Heroes 1, 3 and 5 can fight and come first by their order of 0, 1 and 3. Hero 2 has 100 of
  // 1000 troops and hero 4 has 1, so both stand behind them.
  player.setHeros({hired(1, 0, 100), hired(2, 0, 200, 100), hired(3, 1, 300), hired(4, 2, 50, 1),
                   hired(5, 3, 50)});
  EXPECT_EQ(idsOf(LineUp::ownHeros()), "1 3 5 4 2 ") << "a tenth of the troops is too few";
  LineUp lineUp;
  lineUp.fill(LineUp::ownHeros());
  // Place 3 holds hero 4, and an exchange with somebody unfit is refused.
  EXPECT_FALSE(lineUp.exchange(0, 3)) << "he can't fight";
  EXPECT_TRUE(lineUp.exchange(0, 2));
  // Heroes 1 and 5 have changed places, and the new order is kept with the heroes, not just in
  // this line-up.
  EXPECT_EQ(idsOf(LineUp::ownHeros()), "5 3 1 2 4 ");
  // Hero 5 rests and moves behind the other two fit ones, to place 2. The second toggle lets him
  // fight again and leaves him there.
  EXPECT_EQ(lineUp.toggleRest(0), 2);
  const auto chosen = lineUp.chosen();
  ASSERT_EQ(chosen.size(), 2u);
  EXPECT_EQ(chosen[0], Long(0, 3));
  EXPECT_EQ(lineUp.toggleRest(2), 2);
  EXPECT_EQ(lineUp.chosen().size(), 3u);
  // In the arena the troops don't matter, so all five are chosen, even the hero with 1.
  battle.battleType = BATTLE_TYPE_ARENA;
  lineUp.fill(LineUp::ownHeros());
  EXPECT_EQ(idsOf(LineUp::ownHeros()), "3 1 5 4 2 ") << "whatever troops they have";
  EXPECT_EQ(lineUp.chosen().size(), 5u) << "copies always can";
}

TEST_F(BattleOrdersTest, EachTypeHasItsNameAndSide) {
  using namespace BattleTypeManager;
  EXPECT_EQ(getBattleNameByType(BATTLE_TYPE_TOWER, "x"), "x");
  EXPECT_NE(getBattleNameByType(BATTLE_TYPE_SPECIAL, "x"), "x");
  EXPECT_EQ(getBattleNameByType(), "") << "no city is fought over";
  // Without a type the check uses the current battle's, here the country battle of the
  // constructor.
  EXPECT_TRUE(check(CountryOrTribe));
  EXPECT_FALSE(check(CountryOrTribe, BATTLE_TYPE_CROSS));
  player.setHeros({own(1)});
  const auto mine = stand(1, 1);
  // The player's hero is on the list given for the defenders, which makes the side 2. In a simple
  // battle the same call yields 1, and the same resultWin then no longer means a victory.
  BattleManager::checkMeIsInAttrackSide({mine}, LOCATION_DEFANCE);
  EXPECT_EQ(battle.isInAttrackSide, 2);
  battle.resultWin = 1;
  EXPECT_TRUE(battle.hasWon());
  battle.battleType = BATTLE_TYPE_SIMPLE;
  BattleManager::checkMeIsInAttrackSide({mine}, LOCATION_DEFANCE);
  EXPECT_EQ(battle.isInAttrackSide, 1);
  EXPECT_FALSE(battle.hasWon());
}

}  // namespace
