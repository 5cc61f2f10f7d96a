#include <gtest/gtest.h>

#include <nlohmann/json.hpp>

#include "framework/bus/NResponder.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/model/ChatModelLocator.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/constant/ApplicationCMD.h"
#include "platform/core/Loop.h"
#include "platform/data/Text.h"
#include "platform/data/Xml.h"
#include "platform/text/Markup.h"
#include "support/Talk.h"

namespace {

using Json = Talk::Json;

struct ChatModelTest : testing::Test {
  void SetUp() override {
    LocaleManager::setLang(
        *Xml::read("<lang><Chat><system text='System'/><maskValue text='CHEAP GOLD::old:ПРОДАЮ'/>"
                   "<maskAlert text='beware'/><worldTalk2 text='{0}:{1}'/>"
                   "<titledName text='{0}{1}'/></Chat></lang>"));
    PlayerModelLocator::instance().name = "Liu Bei";
    NResponder::dispatch(ApplicationCMD::ON_GAME_ENTER);
    NResponder::add(ApplicationCMD::GC_CHAT_MSG, life,
                    [this](const ChatLine& line) { heard += line.content + " "; });
  }
  void TearDown() override {
    chat.removeBlackList(Names(chat.blackList));
    LocaleManager::setLang({});
  }

  static void say(const std::string& who, int scope, const std::string& content,
                  const Json& extras = {}) {
    Talk::say("GC_CHAT_MSG", {{"content", content},
                              {"fromRoleName", who},
                              {"fromRoleUUID", who == "System" ? "0" : "7"},
                              {"scope", scope},
                              {"toRoleName", "Sun Quan"},
                              {"extraInfo", extras.is_null() ? "" : extras.dump()}});
  }
  std::string take() { return std::exchange(heard, {}); }

  using Names = ChatModelLocator::Names;
  ChatModelLocator& chat = ChatModelLocator::instance();
  Scope life;
  std::string heard;
};

}  // namespace

TEST_F(ChatModelTest, WhoIsBlockedIsHeardOnlyByTheWholeWorld) {
  chat.addBlackList({"Cao Cao", "", "Liu Bei", "Cao Cao"});
  EXPECT_EQ(chat.blackList, Names{"Cao Cao"});
  const struct {
    const char* who;
    int scope;
    Json extras;
    const char* heard;
  } cases[] = {{"Cao Cao", ChatScope::COUNTRY, {}, ""},
               {"Cao Cao", ChatScope::PRIVATE, {}, ""},
               {"Cao Cao", ChatScope::WORLD, {}, "hi "},
               {"Cao Cao", ChatScope::COUNTRY, {{"worldScope", 1}}, "hi "},
               {"Zhang Fei", ChatScope::COUNTRY, {}, "hi "},
               {"System", ChatScope::COUNTRY, {}, "hi "}};
  for (const auto& c : cases) {
    say(c.who, c.scope, "hi", c.extras);
    EXPECT_EQ(take(), c.heard) << c.who << c.scope;
  }
  chat.addBlackList({"Sun Quan"});  // to whom the lines go
  say("Zhang Fei", ChatScope::PRIVATE, "hi");
  EXPECT_EQ(take(), "");
  EXPECT_EQ(std::ranges::count(chat.chatPlayerList, "System"), 0);
  EXPECT_EQ(std::ranges::count(chat.chatPlayerList, "Zhang Fei"), 1);
}

TEST_F(ChatModelTest, SwindlersAreFollowedByAWarning) {
  const std::pair<const char*, const char*> cases[] = {
      {"Cheap gold here", "Cheap gold here beware "},
      {"an old song", "an old song "},
      {"Продаю", "Продаю beware "}};
  for (const auto& [said, shown] : cases) {
    say("Cao Cao", ChatScope::COUNTRY, said);
    EXPECT_EQ(take(), shown);
  }
  say("System", ChatScope::COUNTRY, "cheap gold");
  EXPECT_EQ(take(), "cheap gold ");
  chat.addBlackList({"Cao Cao"});
  say("Cao Cao", ChatScope::COUNTRY, "cheap gold");
  EXPECT_EQ(take(), "beware ");
}

TEST_F(ChatModelTest, PlayersMayOnlyColourAndLinkWhatTheySay) {
  const std::pair<std::string, std::string> cases[] = {
      {"<font color=\"#ff0000\">red</font>", "<font color=\"#ff0000\">red</font>"},
      {"<font color='#00FF00'>green", "<font color='#00FF00'>green</font>"},
      {"<a href=\"event:battle|1|2\">come</a>", "<a href=\"event:battle|1|2\">come</a>"},
      {"<a href='event:jump%7C2%7C1'>go</a>", "<a href='event:jump%7C2%7C1'>go</a>"},
      {"<a href=\"event:privatechat%7CCao\">he", "<a href=\"event:privatechat%7CCao\">he</a>"},
      // All else shows as it was written.
      {"<u>W</u>", ""},
      {"<b>W</b><br>", ""},
      {"<img src='x'/>", ""},
      {"<font size='80'>W", ""},
      {"<font color=\"#ff0000\" size=\"80\">W", ""},
      {"<font color=\"red\">W", ""},
      {"<font color=#ff0000>W", ""},
      {"<font color=>W", ""},
      {"<a href=\"http://x\">W</a>", ""},
      {"<a href=\"event:quit\">W", ""},
      {"<a href=\"event:battleship|1|2\">W", ""},
      {"<a href=\"event:\">W", ""},
      {"<a href=\"event:jump|2\" size=\"80\">W", ""},
      {"<a href=\"event:jump|2'>W", ""},
      {"<<a href=", ""},
      {"&lt;b&gt; &#10;", ""},
      {"</font></a>W", ""}};
  for (const auto& [said, shown] : cases) {
    EXPECT_EQ(ChatUtils::withKnownTags(said), shown.empty() ? escapeMarkup(said) : shown);
  }
  EXPECT_EQ(ChatUtils::withKnownTags("<font color='#000000'></a>W"),
            "<font color='#000000'>&lt;/a&gt;W</font>");
  for (const char* end : {"\n", "\r\n", "\u2028", "\u2029"}) {
    say("Cao Cao", ChatScope::COUNTRY, std::string("a") + end + "[System] b");
    EXPECT_EQ(trimmed(replaced(take(), "  ", " ")), "a [System] b");
  }
  const std::string endless(60000, '<');
  EXPECT_EQ(readMarkup(ChatUtils::withKnownTags(endless)).text, endless);
}

TEST_F(ChatModelTest, NamesAndTitlesAreNeverMarkup) {
  say("<b>|曹", ChatScope::WORLD, "hi", {{"country", 0}, {"title", "<i>"}});
  std::string line = ChatUtils::formatMessage(chat.lines.back());
  EXPECT_NE(
      line.find("&lt;i&gt;<a href=\"event:privatechat%7C%3Cb%3E%7C%E6%9B%B9\"><u>&lt;b&gt;|曹"),
      std::string::npos)
      << line;
  say("a\n[System]", ChatScope::WORLD, "hi");
  line = readMarkup(ChatUtils::formatMessage(chat.lines.back())).text;
  EXPECT_EQ(line, "a [System]:hi");
}

TEST_F(ChatModelTest, ATitleStandsApartFromTheNameWhereTheLanguageHasBlanks) {
  for (const auto& [form, shown] :
       {std::pair("{0}{1}", "GovernorCao"), std::pair("{0} {1}", "Governor Cao")}) {
    LocaleManager::setLang(*Xml::read(std::string("<lang><Chat><titledName text='") + form +
                                      "'/><worldTalk2 text='{0}:{1}'/></Chat></lang>"));
    for (const int scope : {ChatScope::WORLD, ChatScope::COUNTRY}) {
      say("Cao", scope, "hi", {{"country", 0}, {"title", "Governor"}});
      const std::string line = readMarkup(ChatUtils::formatMessage(chat.lines.back())).text;
      EXPECT_TRUE(line.starts_with(shown)) << line;
    }
  }
}

TEST_F(ChatModelTest, ACountryWithoutANameIsLeftOut) {
  say("Cao Cao", ChatScope::WORLD, "hi", {{"country", 99}});
  EXPECT_EQ(readMarkup(ChatUtils::formatMessage(chat.lines.back())).text, "Cao Cao:hi");
}

TEST_F(ChatModelTest, BlockedNamesAreKeptWhateverTheirSigns) {
  const Names names{"a,b", "50%", "%2C", "曹操"};
  chat.addBlackList(names);
  Json kept;
  chat.save(kept);
  chat.load({{"chatblacklist", ""}});
  EXPECT_TRUE(chat.blackList.empty());
  chat.load(kept);
  EXPECT_EQ(chat.blackList, names);
}

TEST_F(ChatModelTest, WhatWasSaidGoesRound) {
  for (const char* said : {"A", "B", "C"}) chat.addChatSendMessage(said);
  std::string all;
  for (int index = 0; index >= -3; --index) all += chat.getChatSendMessage(index);
  EXPECT_EQ(all, "CBA");
  const int count = static_cast<int>(chat.chatSendList.size());
  EXPECT_EQ(chat.getChatSendMessage(-count - 1), "C");
}

TEST_F(ChatModelTest, EachLookUpHearsItsOwnAnswer) {
  Talk talk;
  Scope first, second;
  std::string found;
  const auto find = [&](Scope& asker, const char* name) {
    chat.findPlayer(asker, name, [&found, name](const Long&, const std::string& who) {
      found += name + (">" + who) + " ";
    });
  };
  const auto answer = [](const char* name) {
    Talk::say("GC_CHAT_PLAYER_INFO_RESULT", {{"findRoleUUID", "9"}, {"findRoleName", name}});
  };
  find(first, "a");
  find(second, "b");
  first.end();
  answer("a");
  EXPECT_EQ(found, "");
  answer("b");
  EXPECT_EQ(std::exchange(found, {}), "b>b ");

  // A server that has kept silent once doesn't shift all later answers.
  find(first, "lost");
  Loop::step(20s);
  find(second, "c");
  answer("c");
  EXPECT_EQ(found, "c>c ");
}
