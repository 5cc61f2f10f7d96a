#include <gtest/gtest.h>

#include "game/constant/BattleType.h"
#include "game/constant/CapitalType.h"
#include "game/constant/GameFuncType.h"
#include "server/rules/Battle.h"
#include "server/rules/Country.h"
#include "server/rules/Court.h"
#include "server/rules/Field.h"
#include "server/rules/Items.h"
#include "server/rules/Merits.h"
#include "server/rules/Roster.h"
#include "server/rules/Sieges.h"
#include "server/rules/World.h"
#include "support/ServerPlayer.h"

namespace {

struct CountryRulesTest : testing::Test {
  Json last(const std::string& message) const {
    for (auto each = player.heard.rbegin(); each != player.heard.rend(); ++each) {
      if (each->first == message) return each->second;
    }
    return {};
  }
  Json legion(const std::string& name = "Liu Bei") {
    player.ask("CG_REQUEST_BLOC", {});
    const Json all = last("GC_ALL_BLOC");
    for (const Json& bloc : all["blocs"]) {
      if (bloc["name"] == name) return bloc;
    }
    return {};
  }
  // Their ids: 1 runs, 2 has a reward.
  std::vector<int> tasks(int status) {
    player.ask("CG_REQUEST_ACTIVITY_LIST", {});
    std::vector<int> ids;
    const Json list = last("GC_ACTIVITY_LIST");
    for (const Json& task : list["activities"]) {
      if (task["status"] == status) ids.push_back(task["activityID"]);
    }
    return ids;
  }
  bool serves() { return player.visitor.role()["heroes"][0]["heroState"].get<int>() & 16; }

  ServerPlayer player;
};

}  // namespace

TEST_F(CountryRulesTest, AFounderLeadsHisLegionUntilHeThrowsHimselfOut) {
  const Json hero = player.visitor.role()["heroes"][0]["heroUUID"];
  EXPECT_EQ(player.ask("CG_CREATE_BLOC", {}), "");
  EXPECT_NE(player.ask("CG_CREATE_BLOC", {}), "");
  EXPECT_EQ(legion()["curHeroSize"], 1);
  EXPECT_TRUE(serves());
  player.pass(60s);
  EXPECT_EQ(legion()["leftTime"], 7140);
  EXPECT_GT(legion()["curHeroSize"], 1) << "others come";
  EXPECT_EQ(player.ask("CG_KICK_HERO", {{"heroId", hero}}), "");
  EXPECT_FALSE(serves());
  const Json other = legion("Tiger Guard")["blocId"];
  EXPECT_EQ(player.ask("CG_JOIN_BLOC", {{"blocId", other}, {"heroIds", {hero}}}), "");
  EXPECT_NE(player.ask("CG_KICK_HERO", {{"heroId", hero}}), "") << "that legion isn't his";
  EXPECT_NE(player.ask("CG_QUIT_BLOC", {{"blocId", other}, {"heroId", "100"}}), "")
      << "nor that hero";
  EXPECT_EQ(player.ask("CG_QUIT_BLOC", {{"blocId", 0}, {"heroId", hero}}), "");
  EXPECT_FALSE(serves());
}

TEST_F(CountryRulesTest, MagistratesOfItsCountryJoinALegionWithHeroesNotAboveThemselves) {
  player.visitor.setNumbers({{ROLEBASE_LEVEL, 60}});
  player.ask("CG_CREATE_BLOC", {});
  player.pass(60s);
  player.ask("CG_BLOC_MEMBERS", {{"blocId", legion()["blocId"]}});
  player.ask("CG_REQUEST_OFFICIAL_RANK", {});
  const Json members = last("GC_BLOC_MEMBERS")["members"],
             officials = last("GC_OFFICIAL_RANK")["officials"];
  ASSERT_GT(members.size(), 1);
  for (const Json& member : members) {
    const auto lord = std::ranges::find(officials, member["playerName"],
                                        [](const Json& one) { return one["playerName"]; });
    ASSERT_NE(lord, officials.end()) << member["playerName"];
    EXPECT_EQ((*lord)["officialType"], MAGISTRATES_SEAT);
    EXPECT_GE((*lord)["level"], member["heroLevel"]);
  }
}

TEST_F(CountryRulesTest, LegionsOfOtherLordsMarchAndPayWhoComesHomeAlsoWhileHisPlayerIsAway) {
  const Json heroes = Json::array({player.visitor.role()["heroes"][0]["heroUUID"]});
  const auto grain = [&] { return player.visitor.number(ROLEBASE_FOOD); };
  const auto join = [&] {
    return player.ask("CG_JOIN_BLOC",
                      {{"blocId", legion("Tiger Guard")["blocId"]}, {"heroIds", heroes}});
  };
  player.visitor.role()["timers"] = Json::array();  // nothing grows meanwhile
  const int before = grain();
  for (int i = 0; i < 3; ++i) {
    EXPECT_EQ(join(), "");
    EXPECT_EQ(player.ask("CG_QUIT_BLOC", {{"blocId", 0}, {"heroId", heroes[0]}}), "");
  }
  EXPECT_EQ(join(), "");
  EXPECT_EQ(grain(), before) << "nobody is paid for coming and going";
  player.leave();
  player.pass(11min);
  EXPECT_TRUE(legion("Tiger Guard").is_null()) << "it is on its march";
  EXPECT_TRUE(serves());
  player.pass(5min);
  EXPECT_FALSE(serves());
  EXPECT_EQ(grain(), before + 500);
  EXPECT_FALSE(legion("Tiger Guard").is_null()) << "it gathers again";
}

TEST_F(CountryRulesTest, ALegionStandsInOneBattleOfItsFounderAndIsFoundedAgainWithACharter) {
  constexpr int COUNTRY_WAR = 3, CHARTER = 5025;
  const Json STRIKE = {{"cityId", 1}, {"expeditionType", 2}};
  player.ask("CG_REQUEST_PANEL", {});
  EXPECT_EQ(last("GC_RESPONSE_PANEL")["gold"], 0);
  player.ask("CG_CREATE_BLOC", {});
  EXPECT_EQ(last("GC_RESPONSE_PANEL")["gold"], 50);
  player.pass(60s);
  const Json own = legion();
  EXPECT_NE(player.ask("CG_EXPEDITION_BATTLE", STRIKE), "") << "there is no battle";
  fight(player.visitor, {{"type", COUNTRY_WAR}, {"starts", true}});
  EXPECT_EQ(last("GC_SHOW_BLOC_BUTTON")["blocId"], own["blocId"]);
  const auto troops = [&] { return (*shownBattle(player.visitor))["records"].size(); };
  const std::size_t before = troops();
  EXPECT_EQ(player.ask("CG_EXPEDITION_BATTLE", STRIKE), "");
  EXPECT_GE(troops(), before + own["curHeroSize"].get<std::size_t>() - 1);
  EXPECT_NE(player.ask("CG_EXPEDITION_BATTLE", STRIKE), "") << "it has set out";
  player.heard.clear();
  Field(player.visitor, *shownBattle(player.visitor)).show(player.visitor);
  EXPECT_TRUE(last("GC_SHOW_BLOC_BUTTON").is_null());

  EXPECT_NE(player.ask("CG_CREATE_BLOC", {}), "") << "another one costs gold";
  gainGoods(player.visitor, CHARTER);
  EXPECT_EQ(player.ask("CG_CREATE_BLOC", {}), "");
  EXPECT_EQ(countGoods(player.visitor, CHARTER), 0);
}

TEST_F(CountryRulesTest, ATribeIsWonOverInStepsWithALongWaitOnTheWay) {
  const Json envoy = {{"targetCountryId", 1}, {"currencyType", 3}};
  player.visitor.setNumbers({{ROLEBASE_SILVER, 20000}});
  EXPECT_NE(player.ask("CG_START_BARBARIAN_DIPLOMACY", envoy), "");
  for (int i = 0; i < 3; ++i) EXPECT_EQ(player.ask("CG_DIPLOMACY_PURCHASE", envoy), "");
  EXPECT_NE(player.ask("CG_DIPLOMACY_PURCHASE", envoy), "") << "he must wait";
  player.pass(130s);
  EXPECT_EQ(player.ask("CG_DIPLOMACY_PURCHASE", envoy), "");
  EXPECT_EQ(last("GC_SHOW_DIPLOMACY_PANEL")["percent"], 100);
  EXPECT_EQ(player.ask("CG_START_BARBARIAN_DIPLOMACY", envoy), "");
  EXPECT_EQ(last("GC_SHOW_DIPLOMACY_PANEL")["curCallBarbarianNpcTimes"], 1);
  fight(player.visitor, {{"type", 3}, {"starts", true}});
  const auto troops = [&] { return (*shownBattle(player.visitor))["records"].size(); };
  const std::size_t before = troops();
  bringTribe(player.visitor);
  EXPECT_EQ(troops(), before + 3);
  bringTribe(player.visitor);
  EXPECT_EQ(troops(), before + 3) << "they come once";
}

TEST_F(CountryRulesTest, WhoTakesTheRoyalHallIsKingAndOnlyHeSpeaksToTheCountry) {
  const Json hall = {{"palaceId", 1}}, words = {{"contents", "To Xuchang!"}};
  OtherPlayer other(player.realm, "Zhang Fei", 3);
  const auto king = [&] {
    EXPECT_EQ(other.ask("CG_REQUEST_COUNTRY_ANNOUNCEMENT", {}), "");
    return other.told("GC_COUNTRY_ANNOUNCEMENT")["kingName"];
  };
  EXPECT_NE(king(), "Zhang Fei");
  EXPECT_NE(other.ask("CG_APPLY_PALACE", hall), "") << "a newcomer";
  EXPECT_EQ(other.ask("CG_APPLY_PALACE", {{"palaceId", 4}}), "");
  EXPECT_NE(other.ask("CG_MODIFY_COUNTRY_ANNOUNCEMENT", words), "") << "a governor";
  (*BattleEnds::find("palace"))(other.visitor, true, 1);
  EXPECT_EQ(king(), "Zhang Fei");
  EXPECT_EQ(other.ask("CG_MODIFY_COUNTRY_ANNOUNCEMENT", words), "");
  EXPECT_EQ(other.told("GC_COUNTRY_ANNOUNCEMENT")["contents"], "To Xuchang!");
  other.ask("CG_CHAT_MSG", {{"content", "Hail!"}, {"scope", 2}, {"destRoleUUID", "0"}});
  EXPECT_EQ(Json::parse(other.told("GC_CHAT_MSG")["extraInfo"].get<std::string>())["title"],
            "King");
  player.ask("CG_SHOW_PALACE", hall);
  EXPECT_NE(last("GC_SHOW_PALACE")["palaces"][0]["playerName"], "Zhang Fei")
      << "each country has its own";
}

TEST_F(CountryRulesTest, EachOfficeHasOneHolderAndOneTitleWhereverItIsRead) {
  constexpr int TREASURY = 15;
  ASSERT_EQ(player.ask("CG_APPLY_PALACE", {{"palaceId", TREASURY}}), "");
  player.ask("CG_REQUEST_OFFICIAL_RANK", {});
  player.ask("CG_REQ_DAILY_PRIVILEGE", {});
  const Json board = last("GC_OFFICIAL_RANK")["officials"],
             privileges = last("GC_RESP_DALIY_PRIVILEGE")["privilegeInfos"];
  for (int palace = 1; palace <= 19; ++palace) {
    player.ask("CG_SHOW_PALACE", {{"palaceId", palace}});
    const Json shown = last("GC_SHOW_PALACE")["palaces"][0],
               &office = privileges[static_cast<std::size_t>(palace) - 1];
    EXPECT_EQ(shown["officialName"], office["officialName"]);
    EXPECT_EQ(shown["playerName"], office["charName"]);
    EXPECT_EQ(shown["playerName"], board[static_cast<std::size_t>(palace) - 1]["playerName"]);
  }
  const Json own = last("GC_SELF_OFFICIAL_RANK_INFO");
  EXPECT_EQ(own["selfRank"], TREASURY);
  EXPECT_EQ(own["officialType"], TREASURY);
  EXPECT_EQ(board[TREASURY - 1]["playerName"], "Liu Bei");
  const auto knowsWhatIsLeft = [&] { return player.visitor.number(ROLEBASE_OFFICIAL_PROP) != 0; };
  EXPECT_TRUE(knowsWhatIsLeft());
  player.ask("CG_GIVEUP_OFFICIAL", {});
  EXPECT_FALSE(knowsWhatIsLeft());
}

TEST_F(CountryRulesTest, AnOfficesPrivilegesComeAnewEachDay) {
  (*BattleEnds::find("palace"))(player.visitor, true, 1);
  const auto left = [&] {
    EXPECT_EQ(player.ask("CG_REQ_DAILY_PRIVILEGE", {}), "");
    const Json hall = last("GC_RESP_DALIY_PRIVILEGE")["privilegeInfos"][0];
    return std::pair<int, int>(hall["officalTokenLeft"], hall["blocLeft"]);
  };
  player.pass(24h);
  EXPECT_EQ(left(), std::pair(3, 2));
  cityOf(player.realm, 9)["fighting"] = 1;
  EXPECT_EQ(player.ask("CG_PUBLISH_OFFICIAL_TOKEN", {{"cityID", 9}}), "");
  EXPECT_EQ(player.ask("CG_CREATE_BLOC", {}), "");
  EXPECT_EQ(left(), std::pair(2, 1));
  player.pass(24h);
  EXPECT_EQ(left(), std::pair(3, 2));
}

TEST_F(CountryRulesTest, ALoyalPeoplesRewardComesWithTheDaysLastAffairOrWhenItIsAskedFor) {
  constexpr int FULL = 5;
  const auto decide = [&](int left, int loyalty) {  // returns how many rewards it brings
    player.visitor.role()["loyalty"] = loyalty;
    player.visitor.setNumbers({{ROLEBASE_POLITICS_AMOUNT, left}, {ROLEBASE_FOOD, 10000}});
    player.ask("CG_REQUEST_EVENT_INFO", {});
    const Json affair = last("GC_UPDATE_EVENT_INFO")["events"][0];
    const int silver = player.visitor.number(ROLEBASE_SILVER);
    EXPECT_EQ(player.ask("CG_ADOPT_EVENT", {{"eventId", affair["eventId"]}}), "");
    const Json bonuses = last("GC_ADOPT_EVENT")["bonuses"];
    int told = 0;
    for (const Json& bonus : bonuses) {
      if (bonus["bonusType"] == CapitalType::TYPE_SILVER) told += bonus["bonusValue"].get<int>();
    }
    EXPECT_GE(player.visitor.number(ROLEBASE_SILVER), silver + told);
    return bonuses.size();
  };
  EXPECT_EQ(decide(2, FULL - 1), 1u) << "he can still ask for it";
  EXPECT_EQ(player.ask("CG_GIVE_LOYAL_REWARD", {}), "");
  const std::size_t reward = last("GC_UPDATE_LOYAL")["bonuses"].size();
  EXPECT_EQ(decide(1, FULL - 2), 1u);
  for (const int loyalty : {FULL - 1, FULL}) {
    EXPECT_EQ(decide(1, loyalty), 1 + reward);
    EXPECT_NE(player.ask("CG_GIVE_LOYAL_REWARD", {}), "") << "only once";
  }
}

TEST_F(CountryRulesTest, ACountryRisesToItsHighestLevelForAllItsPlayers) {
  Json& country = countryIn(player.realm, 2);
  country.update({{"level", 9}, {"exp", 100000}});
  OtherPlayer other(player.realm, "Zhang Fei", 2);
  EXPECT_EQ(player.ask("CG_COUNTRY_UPGRADE", {}), "");
  EXPECT_NE(other.ask("CG_COUNTRY_UPGRADE", {}), "") << "they wait together";
  player.pass(1h);
  EXPECT_NE(other.ask("CG_COUNTRY_UPGRADE", {}), "") << "that was the last level";
}

TEST_F(CountryRulesTest, WhoDefeatsThePalacesGuardsHoldsItAndItsOffice) {
  constexpr int PALACE = 5;
  Json heroes = Json::array();
  for (Json& hero : player.visitor.role()["heroes"]) {
    hero.update(heroValues(player.realm, hero["heroID"], 60));
    hero["hp"] = hero["hpMax"];
    if (hero["isWaiting"] == 0) heroes.push_back(hero["heroUUID"]);
  }
  player.visitor.setNumbers({{ROLEBASE_FOOD, 9000}});
  ASSERT_EQ(player.ask("CG_ATTACK_PALACE", {{"palaceId", PALACE}}), "");
  EXPECT_EQ(player.visitor.number(ROLEBASE_PALACE_ID), 0) << "not yet";
  const Json id = player.visitor.role()["battles"]["offer"]["id"];
  ASSERT_EQ(player.ask("CG_START_BATTLE", {{"id", id}, {"joinBattleHeros", heroes}}), "");
  Field(player.visitor, *shownBattle(player.visitor)).playAll();
  EXPECT_EQ(player.visitor.number(ROLEBASE_PALACE_ID), PALACE);
  EXPECT_EQ(player.visitor.number(ROLEBASE_OFFICIAL_LEVEL), 3) << "a lord";
}

TEST_F(CountryRulesTest, APalaceIsHeldByOnePlayerAndFreeOnceHeHasGone) {
  const Json palace = {{"palaceId", 7}};
  OtherPlayer other(player.realm, "Zhang Fei", 2);
  player.visitor.report("CG_REQUEST_QUEST_LIST");  // his game has begun
  EXPECT_EQ(player.ask("CG_APPLY_PALACE", palace), "");
  player.ask("CG_SHOW_PALACE", palace);
  EXPECT_EQ(last("GC_SHOW_PALACE")["palaces"][0]["playerName"], "Liu Bei");
  (*BattleEnds::find("palace"))(other.visitor, true, 7);
  EXPECT_EQ(player.visitor.number(ROLEBASE_PALACE_ID), 0) << "driven out";
  EXPECT_EQ(last("GC_SYSTEM_MESSAGE")["content"],
            "<font color='#ffb400'>Zhang Fei</font> has taken from you: Censorate");
  EXPECT_EQ(other.visitor.number(ROLEBASE_PALACE_ID), 7);
  EXPECT_EQ(last("GC_UPDATE_PALACE_STATE")["state"], 2) << "all see that the fire is out";
  EXPECT_EQ(other.ask("CG_GIVEUP_PALACE", palace), "");
  EXPECT_EQ(player.ask("CG_APPLY_PALACE", palace), "");
  EXPECT_EQ(player.visitor.number(ROLEBASE_PALACE_ID), 7);
}

TEST_F(CountryRulesTest, WhoLosesHisPalaceWhileAwayIsNoLordAnyMoreAndReadsIt) {
  const Json palace = {{"palaceId", 7}};
  OtherPlayer other(player.realm, "Zhang Fei", 2);
  EXPECT_EQ(player.ask("CG_APPLY_PALACE", palace), "");
  player.leave();
  (*BattleEnds::find("palace"))(other.visitor, true, 7);
  EXPECT_EQ(other.ask("CG_GIVEUP_PALACE", palace), "");
  player.heard.clear();
  player.comeBack();
  EXPECT_EQ(player.visitor.number(ROLEBASE_PALACE_ID), 0);
  EXPECT_EQ(last("GC_SYSTEM_MESSAGE"), Json()) << "his game forgets what is said before it begins";
  player.visitor.report("CG_REQUEST_QUEST_LIST");
  EXPECT_EQ(last("GC_SYSTEM_MESSAGE")["content"],
            "<font color='#ffb400'>Zhang Fei</font> has taken from you: Censorate");
  EXPECT_EQ(other.ask("CG_APPLY_PALACE", palace), "") << "it is free";
}

TEST_F(CountryRulesTest, WhoAsksALordForAPostServesHimOnceHeAgrees) {
  const Json palace = {{"palaceId", 7}};
  OtherPlayer other(player.realm, "Zhang Fei", 2);
  const Json id = {{"uuid", other.visitor.id()}};
  const auto office = [&] { return other.visitor.number(ROLEBASE_OFFICIAL_LEVEL); };
  const auto isListed = [&](const char* request, const char* message, const char* list) {
    player.ask(request, {});
    return std::ranges::any_of(last(message)[list],
                               [&](const Json& each) { return each["uuid"] == id["uuid"]; });
  };
  const auto asks = [&] { return isListed("CG_APPLY_LIST", "GC_APPLY_LIST", "applyInfos"); };
  const auto serves = [&] {
    return isListed("CG_OFFICIAL_LIST", "GC_OFFICIAL_LIST", "officialInfos");
  };
  player.ask("CG_APPLY_PALACE", palace);
  EXPECT_EQ(other.ask("CG_APPLY_PALACE", palace), "");
  EXPECT_NE(other.ask("CG_APPLY_PALACE", palace), "") << "once is enough";
  EXPECT_TRUE(asks());
  EXPECT_EQ(player.ask("CG_REFUSE_APPLY", id), "");
  EXPECT_FALSE(asks());
  EXPECT_EQ(office(), 1);

  other.ask("CG_APPLY_PALACE", palace);
  EXPECT_EQ(player.ask("CG_AGREE_APPLY", id), "");
  EXPECT_TRUE(serves());
  EXPECT_EQ(office(), 2);
  player.ask("CG_SHOW_PALACE", palace);
  EXPECT_EQ(last("GC_SHOW_PALACE")["palaces"][1]["playerName"], "Zhang Fei");
  other.leave();
  other.comeBack();
  EXPECT_EQ(office(), 2);
  EXPECT_EQ(other.ask("CG_GIVEUP_PALACE", palace), "");
  EXPECT_FALSE(serves());

  other.ask("CG_APPLY_PALACE", palace);
  player.ask("CG_AGREE_APPLY", id);
  EXPECT_EQ(player.ask("CG_GIVEUP_OFFICIAL", {}), "");
  EXPECT_EQ(player.visitor.number(ROLEBASE_PALACE_ID), 0);
  EXPECT_EQ(office(), 1) << "he goes with his lord";
}

TEST_F(CountryRulesTest, TasksRunThreeTimesADayAndTheRestBelongsToQuests) {
  const auto running = [&] { return tasks(1); };
  constexpr int INVESTMENT = 105;
  player.pass(std::chrono::seconds(player.realm.clock.secondsToMidnight()) + 9h);
  EXPECT_EQ(running(), std::vector{INVESTMENT}) << "he has never invested";
  const Json list = last("GC_ACTIVITY_LIST")["activities"];
  const int left = list[4]["leftTime"];
  player.visitor.setNumbers({{ROLEBASE_SILVER, 10000}});
  EXPECT_EQ(player.ask("CG_INVESTMENT", {}), "");
  player.pass(std::chrono::seconds(left) - 5s);
  EXPECT_EQ(running(), std::vector{INVESTMENT}) << "until its clock ends";
  player.pass(6s);
  EXPECT_EQ(running(), std::vector<int>());
  EXPECT_EQ(tasks(2), std::vector{INVESTMENT}) << "it pays at once";
  EXPECT_EQ(last("GC_SYSTEM_MESSAGE")["content"],
            "Investments are closed. They open again at 11:00");
  player.pass(90min);
  EXPECT_GT(running().size(), 3u);
  player.pass(2h);
  EXPECT_EQ(running(), std::vector<int>());
}

TEST_F(CountryRulesTest, SilverGivenBeforeTheFirstRunIsComparedWithThatDayAlsoOnceItBegins) {
  constexpr int INVESTMENT = 105, KIND = 5, KILL_CONTEST = 1;
  const auto sum = [&] {
    player.ask("CG_SHOW_PANEL", {{"activityID", INVESTMENT}});
    int all = 0;
    const Json panel = last("GC_SHOW_INVESTMENT_PANEL");
    for (const Json& country : panel["countryRanks"]) all += country["amount"].get<int>();
    return all;
  };
  const auto fame = [&] {
    player.ask("CG_REQUEST_SELF_COUNTRY_ACTIVITY_RANK", {});
    return last("GC_SELF_COUNTRY_ACTIVITY_RANK");
  };
  player.pass(std::chrono::seconds(player.realm.clock.secondsToMidnight()) + 10h + 55min);
  tasks(1);
  const int before = sum();
  EXPECT_EQ(fame()["actType"], KIND) << "nothing else runs";
  EXPECT_EQ(fame()["rank"], "Unranked");
  player.visitor.setNumbers({{ROLEBASE_SILVER, 30000}});
  for (int i = 0; i < 3; ++i) EXPECT_EQ(player.ask("CG_INVESTMENT", {}), "");
  EXPECT_NEAR(sum(), before, 4) << "his own silver has joined it";
  EXPECT_EQ(fame()["count"], 3) << "ten-thousands";
  EXPECT_EQ(fame()["title"], -1);
  const int given = sum(), place = std::stoi(fame()["rank"].get<std::string>());
  player.pass(6min);
  EXPECT_NEAR(sum(), given, given / 20);
  EXPECT_NEAR(placeOfInvestor(player.visitor), place, 2);
  EXPECT_EQ(fame()["actType"], KILL_CONTEST);
}

TEST_F(CountryRulesTest, WhoHasNeverInvestedMayAlsoWhenFriendsHaveReachedTheTarget) {
  const auto isClosed = [&] {
    player.ask("CG_SHOW_INVESTMENT", {});
    return last("GC_SHOW_INVESTMENT")["eventClose"] == 1;
  };
  OtherPlayer other(player.realm, "Zhang Fei", 2);
  for (OtherPlayer* one : {&other, static_cast<OtherPlayer*>(&player)})
    one->visitor.setNumbers({{ROLEBASE_SILVER, 100000}});
  countryIn(player.realm, 2)["invested"] = 14;
  EXPECT_EQ(other.ask("CG_INVESTMENT", {}), "");
  EXPECT_NE(other.ask("CG_INVESTMENT", {}), "");
  EXPECT_FALSE(isClosed());
  EXPECT_EQ(player.ask("CG_INVESTMENT", {}), "");
  EXPECT_TRUE(isClosed());
  EXPECT_NE(player.ask("CG_INVESTMENT", {}), "");
}

TEST_F(CountryRulesTest, ATaskPaysWhoTookPartOnceItIsOverAndRaisesTheCountry) {
  constexpr int KILL_CONTEST = 101;
  const auto claim = [&] {
    return player.ask("CG_GET_RANK_REWARD", {{"activityID", KILL_CONTEST}});
  };
  const auto experience = [&] {
    player.ask("CG_SHOW_COUNTRY_INFO", {{"country", 2}});
    return last("GC_SHOW_COUNTRY_INFO")["exp"].get<int>();
  };
  player.comeBack();
  const int before = experience();
  player.pass(3h + 10min);  // in the afternoon's
  EXPECT_NE(claim(), "") << "he has done nothing";
  writeDown(player.visitor, killsOf(BattleType::COUNTRY_MAN, 0, 100000));
  player.ask("CG_SHOW_PANEL", {{"activityID", KILL_CONTEST}});
  const Json panel = last("GC_SHOW_KILLCOMPETITION_PANEL");
  EXPECT_EQ(panel["rank"]["rankIndex"], "1");
  EXPECT_GT(panel["countryRanks"][1]["amount"], 100000);
  EXPECT_NE(claim(), "") << "it still runs";
  player.pass(2h);
  EXPECT_GT(experience(), before);
  EXPECT_EQ(tasks(2), (std::vector{KILL_CONTEST, 103, 108})) << "he fought for no city";
  const int silver = player.visitor.number(ROLEBASE_SILVER);
  EXPECT_EQ(claim(), "");
  EXPECT_GE(player.visitor.number(ROLEBASE_SILVER) - silver,
            panel["rank"]["rankBonuses"][0]["bonusValue"]);
  EXPECT_NE(claim(), "") << "once";
  player.pass(24h);
  EXPECT_NE(claim(), "") << "he was away";

  player.pass(22h);  // in the next afternoon's
  writeDown(player.visitor, killsOf(BattleType::COUNTRY_MAN, 0, 100000));
  const int had = player.visitor.number(ROLEBASE_COUPON);
  player.visitor.role()["functions"].push_back(GameFuncType::ACTIVITY);
  player.pass(6h);
  EXPECT_GT(player.visitor.number(ROLEBASE_COUPON), had) << "he had left it";
}

TEST_F(CountryRulesTest, WhoInvestsEachMorningIsPaidForEachDay) {
  player.comeBack();
  player.visitor.role()["functions"].push_back(GameFuncType::ACTIVITY);
  player.visitor.setNumbers({{ROLEBASE_SILVER, 100000}});
  player.pass(21h);  // it is nine o'clock
  for (int day = 0; day < 3; ++day) {
    Json& news = player.visitor.role()["news"] = Json::array();
    EXPECT_EQ(player.ask("CG_INVESTMENT", {}), "");
    EXPECT_EQ(news.size(), day == 0 ? 0u : 1u) << day;
    player.pass(24h);
  }
}

TEST_F(CountryRulesTest, BetweenTwoRaidsTheirWindowTellsOfTheNextOne) {
  player.comeBack();
  player.ask("CG_SHOW_EXPEDITION_PANEL", {});
  Json raid = last("GC_SHOW_EXPEDITION_BARBARIAN");
  EXPECT_EQ(raid["detail"]["activityState"], 3) << "neither won nor lost";
  EXPECT_EQ(raid["detail"]["leftTime"], -1);
  EXPECT_NE(raid["detail"]["activityDesc"].get<std::string>().find("15:00 in Yunnan"),
            std::string::npos);
  EXPECT_FALSE(raid["rank"]["rankBonuses"].empty());
  EXPECT_EQ(raid["cityName"], "") << "nobody is sent there yet";
  player.ask("CG_REQUEST_ACTIVITY_LIST", {});
  player.heard.clear();
  player.pass(3h + 1min);
  raid = last("GC_SHOW_EXPEDITION_BARBARIAN");
  EXPECT_EQ(raid["cityName"], "Yunnan");
  EXPECT_GT(raid["detail"]["leftTime"], 1000);
}

TEST_F(CountryRulesTest, EachCountryFightsTheTribesBesideItsOwnCitiesAndBuildsOnItsOwnLand) {
  std::set<Json> names;
  player.pass(3h + 10min);  // in the afternoon's
  for (const int country : {1, 2, 3}) {
    OtherPlayer lord(player.realm, "Lord " + std::to_string(country), country);
    lord.ask("CG_SHOW_EXPEDITION_PANEL", {});
    const Json raid = lord.told("GC_SHOW_EXPEDITION_BARBARIAN");
    const int camp = raid["cityID"];
    EXPECT_EQ(cityOf(player.realm, camp)["country"], BattleType::COUNTRY_MAN);
    bool isNear = false;
    for (int city = 1; city <= cityCount(); ++city)
      isNear = isNear || (isJoined(camp, city) && isOwn(lord.visitor, city));
    EXPECT_TRUE(isNear) << raid["cityName"];
    lord.ask("CG_START_BARBARIAN_TRIALL", {});
    EXPECT_EQ(lord.told("GC_SHOW_BARBARIAN_TRIALL")["cityID"], camp);
    lord.ask("CG_SHOW_INVESTMENT", {});
    names.insert(lord.told("GC_SHOW_INVESTMENT")["eventName"]);
    cityOf(player.realm, camp)["country"] = country;
    lord.ask("CG_SHOW_EXPEDITION_PANEL", {});
    const int next = lord.told("GC_SHOW_EXPEDITION_BARBARIAN")["cityID"];
    EXPECT_EQ(cityOf(player.realm, next)["country"], BattleType::COUNTRY_MAN) << "that one fell";
  }
  EXPECT_EQ(names.size(), 3u);
}

TEST_F(CountryRulesTest, TheTribesComeBackOnceACountryHasTakenAllTheirCitiesBesideIt) {
  constexpr int SHU = 2;
  OtherPlayer lord(player.realm, "Liu Bei", SHU);
  const auto camp = [&]() -> Json& {
    lord.ask("CG_SHOW_EXPEDITION_PANEL", {});
    return cityOf(player.realm, lord.told("GC_SHOW_EXPEDITION_BARBARIAN")["cityID"]);
  };
  player.realm.isKept = true;
  player.comeBack();
  player.pass(3h + 10min);  // in the afternoon's raid
  int fallen = 0;
  for (; camp()["country"] == BattleType::COUNTRY_MAN; ++fallen) camp()["country"] = SHU;
  EXPECT_GT(fallen, 1);
  player.pass(4h + 51min);  // the evening's has just begun
  EXPECT_EQ(camp()["country"], BattleType::COUNTRY_MAN) << "nobody would be left to raid";
}

TEST_F(CountryRulesTest, TheBorderIsAttackedWithEachRoundAndWhatItsEndDecidedStays) {
  constexpr int WEI = 1, SHU = 2, TRIBES = 4;
  constexpr int BORDER_WATCH = 108, CITY_BATTLE = 102, XUCHANG = 4, WON = 1;
  const Json guards = player.realm.script.table("tasks")["list"][6]["panel"]["cities"];
  const int border = guards[SHU - 1]["guardCityIds"][0];
  const auto isAttacked = [&] {
    return std::ranges::any_of(guards, [&](const Json& guard) {
      const Json& city = cityOf(player.realm, guard["guardCityIds"][0]);
      return city["fighting"] == 1 && city["attacker"] == TRIBES;
    });
  };
  const auto panel = [&](int task, const char* message) {
    player.ask("CG_SHOW_PANEL", {{"activityID", task}});
    return last(message);
  };
  const auto watch = [&] { return panel(BORDER_WATCH, "GC_SHOW_GUARDING_FRONTIER_PANEL"); };
  player.realm.isKept = true;
  player.comeBack();
  cityOf(player.realm, border).update({{"country", TRIBES}, {"fighting", 0}});
  player.pass(3h - 60s);
  const int besieged = guards[WEI - 1]["guardCityIds"][0];
  cityOf(player.realm, besieged).update({{"country", WEI}, {"fighting", 0}});
  OtherPlayer cao(player.realm, "Cao Cao", WEI);
  cao.visitor.role()["heroes"][0]["cityID"] = besieged;  // he only rests there
  sendArmy(player.realm, SHU, besieged, Map::Home);
  player.pass(61s);  // the afternoon's tasks have begun
  EXPECT_EQ(cityOf(player.realm, besieged)["attacker"], TRIBES) << "no other army stays there";
  EXPECT_EQ(cityOf(player.realm, border)["country"], SHU);
  EXPECT_TRUE(isAttacked());
  const int next = watch()["refreshBarCountdown"];
  player.pass(std::chrono::seconds(next - 2));
  EXPECT_FALSE(isAttacked());
  cityOf(player.realm, border).update({{"country", SHU}, {"fighting", 0}});  // it may have fallen
  player.pass(4s);
  EXPECT_TRUE(isAttacked());
  EXPECT_EQ(watch()["refreshBarCountdown"], 0) << "that was the last one";

  writeDown(player.visitor, killsOf(TRIBES, 9, 100));
  const auto hold = [&](int country) {
    for (const int city : {border, XUCHANG})
      cityOf(player.realm, city).update({{"country", country}, {"fighting", 0}});
  };
  player.pass(std::chrono::seconds(watch()["detail"]["leftTime"].get<int>() - 2));
  hold(SHU);
  player.pass(4s);
  hold(1);
  EXPECT_FALSE(isAttacked());
  EXPECT_EQ(watch()["detail"]["activityState"], WON);
  EXPECT_EQ(panel(CITY_BATTLE, "GC_CITY_ATK_DEF_INFOS")["detail"]["activityState"], WON);
}
