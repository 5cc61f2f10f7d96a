// What the local server lets players say, and to whom.
#include <gtest/gtest.h>

#include "support/ServerPlayer.h"

namespace {

struct TalkRulesTest : testing::Test {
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
  const auto& [message, line] = player.heard.back();
  EXPECT_EQ(message, "GC_CHAT_MSG");
  EXPECT_EQ(line["content"], "To arms, [a|b] {web}!");
  EXPECT_EQ(line["fromRoleName"], "Liu Bei");
  EXPECT_NE(say(PRIVATE, "12345"), "") << "nobody is there";
}

TEST_F(TalkRulesTest, TheWorldHearsWhoeverMayAndCanPay) {
  player.visitor.setNumbers({{ROLEBASE_GOLDOFCHARGE, 0}, {ROLEBASE_GOLDOFGIFT, 7}});
  EXPECT_NE(say(WORLD), "") << "not open yet";
  player.visitor.report("show all-functions");
  EXPECT_EQ(say(WORLD), "");
  EXPECT_EQ(player.visitor.gold(), 2);
  EXPECT_NE(say(WORLD), "") << "too little gold";
  EXPECT_EQ(player.visitor.gold(), 2);
}

TEST_F(TalkRulesTest, OnlyARunningBattleCanBeJoined) {
  const auto join = [this](int id) {
    return player.ask("CG_JOIN_BATTLE", {{"battleType", 3}, {"battleId", id}, {"cityId", 0}});
  };
  EXPECT_NE(join(1), "");
  player.visitor.report("show chat-links");
  const std::string call = player.heard.back().second["content"];
  const std::string link = "event:battle%7C3%7C";
  const int id = std::stoi(call.substr(call.find(link) + link.size()));
  EXPECT_NE(join(id + 1), "");
  EXPECT_EQ(join(id), "");
  EXPECT_EQ(player.heard.back().first, "GC_BATTLE_INFO");
}
