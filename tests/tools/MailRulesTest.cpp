// The local server's post office.
#include <gtest/gtest.h>

#include "server/rules/Boards.h"
#include "server/rules/Letters.h"
#include "support/ServerPlayer.h"

namespace {

struct MailRulesTest : testing::Test {
  void write(const std::string& to, const std::string& content) {
    player.ask("CG_SEND_MAIL", {{"recName", to}, {"title", "[a|b]"}, {"content", content}});
  }
  Json letters() {
    player.ask("CG_MAIL_LIST", {});
    return player.heard.back().second["mailInfos"];
  }
  ServerPlayer player;
};

}  // namespace

TEST_F(MailRulesTest, ALetterWaitsUntilItIsRead) {
  write("Cao Cao", "Tonight {web}!");
  EXPECT_EQ(player.heard.back().second["resultCode"], 2) << "there is no such player";
  const std::string lord = inventedPlayers(player.realm, 1)[0].name;
  write(lord.substr(1, lord.find('|') - 1), "You lead all boards!");
  EXPECT_EQ(player.heard.back().second["resultCode"], 1) << "nobody plays him, but he is known";
  write("Liu Bei", "Tonight {web}!");
  player.leave();
  player.heard.clear();
  player.comeBack();
  const auto isNews = [](const auto& message) { return message.first == "GC_HAS_NEW_MAIL"; };
  EXPECT_TRUE(std::ranges::any_of(player.heard, isNews));

  const Json letter = letters().front();
  EXPECT_EQ(letter["title"], "[a|b]");
  EXPECT_EQ(letter["content"], "Tonight {web}!");
  EXPECT_EQ(letter["mailStatus"], 1);
  player.ask("CG_READ_MAIL", {{"uuid", letter["uuid"]}});
  EXPECT_EQ(player.heard.back().second["mail"]["mailStatus"], 2);
  player.ask("CG_DEL_ALL_MAIL", {{"uuidlist", {letter["uuid"], "long gone"}}});
  EXPECT_EQ(player.heard.back().second["uuidlist"], Json::array({letter["uuid"]}));
  EXPECT_NE(letters().front()["uuid"], letter["uuid"]);
}

TEST_F(MailRulesTest, ALetterFindsANameInSmallLetters) {
  write("liu bei", "Are you at home?");
  EXPECT_EQ(letters().front()["content"], "Are you at home?");
}

TEST_F(MailRulesTest, AFullMailboxFitsIntoOneMessage) {
  constexpr std::size_t LONGEST_MESSAGE = 65535;
  std::string content;
  while (content.size() < 5000) content += "🐉";
  for (int i = 0; i < 150; ++i) write("Liu Bei", content);
  EXPECT_EQ(letters().size(), 100u);
  std::size_t size = 0;
  player.visitor.send = [&](int, const std::string& body) { size = body.size(); };
  player.ask("CG_MAIL_LIST", {});
  EXPECT_GT(size, 0u);
  EXPECT_LT(size, LONGEST_MESSAGE);
  for (int i = 0; i < 100; ++i)
    writeTo(player.visitor, "News of your troops", content.substr(0, 1600));
  player.ask("CG_MAIL_LIST", {});
  EXPECT_LT(size, LONGEST_MESSAGE) << "the advisor's may be longer";
}

TEST_F(MailRulesTest, WhoWasAwayReadsEachPaymentButOnceWhatCameEachNight) {
  for (int night = 0; night < 3; ++night) informOnce(player.visitor, "Tonight's reward is yours");
  for (int victory = 0; victory < 2; ++victory) inform(player.visitor, "Coupons: +40");
  EXPECT_EQ(player.visitor.role()["news"].size(), 3u);
}
