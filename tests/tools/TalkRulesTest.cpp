// What the local server lets players say, and to whom.
#include <gtest/gtest.h>

#include "server/rules/Boards.h"
#include "server/rules/Field.h"
#include "support/ServerPlayer.h"

namespace {

// GoogleTest builds a new fixture for each test, so player, with its role, gold and messages
// heard, starts afresh and no test depends on another.
struct TalkRulesTest : testing::Test {
  // An empty answer means that the server took the line, any other text that it refused. The
  // sender's name is a false one, so that a test can show that the server puts in its own.
  std::string say(int scope, const Json& to = "0") {
    return player.ask("CG_CHAT_MSG", {{"content", "To arms, [a|b] {web}!"},
                                      {"scope", scope},
                                      {"destRoleUUID", to},
                                      {"fromRoleName", "Somebody Else"}});
  }
  ServerPlayer player;
};

constexpr int PRIVATE = 1, COUNTRY = 2, WORLD = 4;

}  // namespace

TEST_F(TalkRulesTest, LinesArriveAsTheyWereWrittenAndFromWhoWroteThem) {
  EXPECT_EQ(say(COUNTRY), "");
  // Both names refer into player.heard, which the next request may lengthen, so they are read
  // before say() is called again.
  const auto& [message, line] = player.heard.back();
  EXPECT_EQ(message, "GC_CHAT_MSG");
  EXPECT_EQ(line["content"], "To arms, [a|b] {web}!");
  EXPECT_EQ(line["fromRoleName"], "Liu Bei");
  EXPECT_NE(say(PRIVATE, "12345"), "") << "nobody is there";
}

TEST_F(TalkRulesTest, WhoeverIsOnTheBoardsIsKnown) {
  // The answer comes as a message of its own, not as what ask() returns; the id "0" stands for
  // nobody found.
  const auto idOf = [&](const std::string& name) {
    player.ask("CG_REQUEST_CHAT_PLAYER_INFO", {{"playerName", name}});
    return player.told("GC_CHAT_PLAYER_INFO_RESULT")["findRoleUUID"];
  };
  EXPECT_EQ(idOf("Cao Cao"), "0") << "there is no such player";
  EXPECT_EQ(idOf("Liu Bei"), player.visitor.id());
  const std::string lord = inventedPlayers(player.realm, 1)[0].name;
  // Drops the first character and everything from the first bar on: in "[Abc|7]" the bar is at 4,
  // so three characters from 1 on remain, "Abc".
  const Json id = idOf(lord.substr(1, lord.find('|') - 1));
  EXPECT_NE(id, "0");
  EXPECT_NE(say(PRIVATE, id), "") << "nobody plays him";
}

TEST_F(TalkRulesTest, TheWorldHearsWhoeverMayAndCanPay) {
  // With 0 and 7 the purse holds 7. One line to the world leaves 2, so it costs 5; the second is
  // refused and must take nothing.
  player.visitor.setNumbers({{ROLEBASE_GOLDOFCHARGE, 0}, {ROLEBASE_GOLDOFGIFT, 7}});
  EXPECT_NE(say(WORLD), "") << "not open yet";
  player.visitor.report("show all-functions");
  EXPECT_EQ(say(WORLD), "");
  EXPECT_EQ(player.visitor.gold(), 2);
  EXPECT_NE(say(WORLD), "") << "too little gold";
  EXPECT_EQ(player.visitor.gold(), 2);
}

TEST_F(TalkRulesTest, LinksLeadToOnesOwnWallsAndToTheAidOfFriends) {
  OtherPlayer friendly(player.realm, "Zhang Fei", 2), enemy(player.realm, "Cao Cao", 1);
  for (OtherPlayer* each : {static_cast<OtherPlayer*>(&player), &friendly, &enemy})
    each->visitor.isPlaying = true;
  const auto linkOf = [](const OtherPlayer& reader) {
    // The bars of the link are written as %7C. stoi reads the number behind the second one and
    // stops at the first character that is no digit; 0 means that the reader was sent no such
    // link.
    const std::string text = reader.told("GC_SYSTEM_MESSAGE").dump(), link = "event:battle%7C1%7C";
    const auto at = text.find(link);
    return at == text.npos ? 0 : std::stoi(text.substr(at + link.size()));
  };
  const auto follow = [&](OtherPlayer& reader, int link) {
    return reader.ask("CG_JOIN_BATTLE", {{"battleType", 1}, {"battleId", link}, {"cityId", 0}});
  };
  player.visitor.report("show chat-links");
  const int link = linkOf(player);
  EXPECT_NE(follow(player, 1), "");
  EXPECT_NE(follow(friendly, link), "") << "nobody has called him yet";
  EXPECT_EQ(follow(player, link), "");
  const Json& offer = player.visitor.role()["battles"]["offer"];
  const Json hero = player.visitor.role()["heroes"][0]["heroUUID"];
  ASSERT_EQ(player.ask("CG_START_BATTLE", {{"id", offer["id"]}, {"joinBattleHeros", {hero}}}), "");

  player.visitor.report("CG_CALL_REINFORCE");
  EXPECT_FALSE(linkOf(enemy));
  EXPECT_EQ(linkOf(friendly), link);
  EXPECT_EQ(follow(friendly, link), "");
  EXPECT_EQ(player.told("GC_JOIN_WAITQUEUE")["awaitHeros"][0]["name"], "Zhang Fei");
  // Emptied so that the check below sees just what the second click of the same friend sends to
  // the player, which must be nothing.
  player.heard.clear();
  EXPECT_EQ(follow(friendly, link), "");
  EXPECT_TRUE(player.heard.empty()) << "one hero is enough";
  EXPECT_FALSE(friendly.told("GC_ON_BATTLE").is_null());
  EXPECT_NE(follow(enemy, link), "");

  OtherPlayer busy(player.realm, "Guan Yu", 2);
  busy.visitor.isPlaying = true;
  ASSERT_EQ(fight(busy.visitor, {{"type", 0}, {"starts", true}}), "");
  // The address of the battle is kept, not its content: the same address later shows that he is
  // still in the same fight.
  const Json* own = shownBattle(busy.visitor);
  busy.ask("CG_LEAVE_BATTLE", {});  // as the link does
  EXPECT_EQ(follow(busy, link), "");
  EXPECT_EQ(shownBattle(busy.visitor), own) << "he fights on";
  EXPECT_EQ(player.told("GC_JOIN_WAITQUEUE")["awaitHeros"][0]["name"], "Guan Yu");
  busy.ask("CG_LEAVE_BATTLE", {});
  // Without these seconds the link leaves him in his own fight, as above; after them it leads to
  // the player's.
  player.pass(3s);
  EXPECT_EQ(follow(busy, link), "");
  EXPECT_EQ(shownBattle(busy.visitor), shownBattle(player.visitor)) << "he had gone before";
  Field(player.visitor, *shownBattle(player.visitor)).decide(0);
  EXPECT_NE(follow(player, link), "") << "it is over";
}
