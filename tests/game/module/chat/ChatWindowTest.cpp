#include "game/common/GameConfig.h"
#include "game/common/model/ChatModelLocator.h"
#include "game/common/model/CrossCountryModelLocator.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/Patience.h"
#include "game/constant/WindowType.h"
#include "platform/text/Keyboard.h"
#include "support/CityTest.h"

namespace {

struct ChatWindowTest : CityTest {
  void SetUp() override {
    CityTest::SetUp();
    if (!talk) return;
    tips = Tips::shown();
    NResponder::dispatch(ApplicationCMD::CHAT_SWITCH, true, true);
    for (int i = 0; i < 10; ++i) Loop::step(50ms);
    settle();
    talk->asked();
  }
  void TearDown() override {
    NResponder::dispatch(ApplicationCMD::ON_GAME_ENTER);
    NResponder::dispatch(ApplicationCMD::CHAT_SWITCH, false, true);
    for (int i = 0; i < 10; ++i) Loop::step(50ms);
    CityTest::TearDown();
  }
  void say(const char* text) {
    pressAt({480, 566});
    Keyboard::type(text);
    press("MailWindow.send");
  }
  static void find(const char* name) {
    NResponder::dispatch(ApplicationCMD::TEXT_LINK_ACTION, "privatechat", name);
  }
  static void found(const char* id, const char* name) {
    Talk::say("GC_CHAT_PLAYER_INFO_RESULT", {{"findRoleUUID", id}, {"findRoleName", name}});
    settle();
  }

  Ptr<Tips> tips;
};

// As a part of what stands somewhere.
bool isShown(const std::string& words, const Container& inside = Stage::root()) {
  return std::ranges::any_of(inside.children(), [&](const auto& child) {
    const auto label = std::dynamic_pointer_cast<Label>(child);
    const auto container = std::dynamic_pointer_cast<Container>(child);
    return child->visible() && ((label && label->text().find(words) != std::string::npos) ||
                                (container && isShown(words, *container)));
  });
}

}  // namespace

TEST_F(ChatWindowTest, SecretsReachNobodyButThePersonWhoWasFound) {
  Keyboard::setFocus(nullptr);  // as a tap on his name does
  find("Zhang Fei");
  talk->asked();
  Keyboard::type("a");
  press("MailWindow.send");
  EXPECT_EQ(talk->asked(), "") << "it would reach the whole country";
  found("7", "Zhang Fei");
  press("MailWindow.send");
  EXPECT_EQ(talk->asked(), "CG_CHAT_MSG");
  EXPECT_EQ(talk->fields("CG_CHAT_MSG")["destRoleName"], "Zhang Fei");

  find("Guan Yu");
  talk->asked();
  say("secret");
  EXPECT_EQ(talk->asked(), "") << "it would reach the one before";
  found("8", "Guan Yu");
  press("MailWindow.send");
  EXPECT_EQ(talk->asked(), "CG_CHAT_MSG");
  EXPECT_EQ(talk->fields("CG_CHAT_MSG")["destRoleName"], "Guan Yu");
  EXPECT_EQ(talk->fields("CG_CHAT_MSG")["content"], "secret");

  find("nobody");
  found("0", "nobody");
  EXPECT_EQ(tips->take(), text("Chat.userIsNotExist") + " ");
  talk->asked();
  say("hello all");
  talk->asked();
  EXPECT_EQ(talk->fields("CG_CHAT_MSG")["scope"], ChatScope::COUNTRY);

  find("Cao Cao");
  Loop::step(LONGEST_ANSWER);
  talk->asked();
  say("secret");
  EXPECT_EQ(talk->asked(), "") << "nobody said who he is";
}

TEST_F(ChatWindowTest, ManyLinesAtOnceShowTheLastFifteen) {
  for (int i = 0; i < 1000; ++i) {
    Talk::say("GC_CHAT_MSG", {{"content", "line " + std::to_string(i) + "."},
                              {"fromRoleName", "Cao"},
                              {"fromRoleUUID", "9"},
                              {"scope", ChatScope::COUNTRY}});
  }
  settle();
  EXPECT_TRUE(isShown("line 999."));
  EXPECT_TRUE(isShown("line 985."));
  EXPECT_FALSE(isShown("line 984."));
}

TEST_F(ChatWindowTest, WhatTheServerRefusesComesBackIntoTheField) {
  const auto echo = [] {
    Talk::say("GC_CHAT_MSG", {{"content", "heard"},
                              {"fromRoleName", PlayerModelLocator::instance().name},
                              {"fromRoleUUID", PlayerModelLocator::instance().roleUUID.toString()},
                              {"scope", ChatScope::COUNTRY}});
    settle();
  };
  const auto refuse = [] {
    Talk::say("GC_FAILED_MSG", {{"msg", "no"}});
    settle();
  };
  say("to arms");
  EXPECT_FALSE(isShown("to arms"));
  refuse();
  EXPECT_TRUE(isShown("to arms"));
  press("MailWindow.send");
  echo();
  refuse();
  EXPECT_FALSE(isShown("to arms")) << "it was said";

  // What comes back meanwhile never takes the place of the next line.
  say("first");
  pressAt({480, 566});
  Keyboard::type("second");
  refuse();
  EXPECT_TRUE(isShown("second"));
  EXPECT_FALSE(isShown("first"));
}

TEST_F(ChatWindowTest, AnotherEntryIntoTheGameBeginsAnEmptyChat) {
  Talk::say("GC_CHAT_MSG", {{"content", "old news"}, {"scope", ChatScope::WORLD}});
  pressAt({480, 566});
  Keyboard::type("half a sent");
  settle();
  EXPECT_TRUE(isShown("old news"));
  NResponder::dispatch(ApplicationCMD::ON_GAME_ENTER);
  settle();
  EXPECT_FALSE(isShown("old news"));
  EXPECT_FALSE(isShown("half a sent"));
  Keyboard::press({.key = Key::Up});
  settle();
  EXPECT_TRUE(isShown("half a sent"));
}

TEST_F(ChatWindowTest, WordsForDevelopersAreObeyed) {
  const struct {
    const char *said, *asked;
    bool log, save;
  } cases[] = {{"!showlog 1", "", true, false},
               {" and !showlog now", "", false, false},
               {"!savelog  1", "!savelog 1", false, true},
               {"!savelog 0", "!savelog 0", false, false}};
  for (const auto& [said, asked, log, save] : cases) {
    Keyboard::setFocus(nullptr);
    pressAt({480, 566});
    for (int i = 0; i < 30; ++i) Keyboard::press({.key = Key::Backspace});
    talk->asked();
    Keyboard::type(said);
    press("MailWindow.send");
    EXPECT_EQ(talk->asked(), *asked ? "CG_CHAT_MSG" : "") << said;
    if (*asked) EXPECT_EQ(talk->fields("CG_CHAT_MSG")["content"], asked);
    EXPECT_EQ(GameConfig::showLog(), log) << said;
    EXPECT_EQ(GameConfig::savelog, save) << said;
  }
}

TEST_F(ChatWindowTest, AbroadNobodySpeaksToTheWorld) {
  auto& abroad = CrossCountryModelLocator::getInstance();
  const auto scopeOfSecondTab = [&] {
    pressAt({230, 60});
    talk->asked();
    return isShown(text("Chat.inputBlackListName"));  // asks for somebody to talk to
  };
  EXPECT_FALSE(scopeOfSecondTab());
  abroad.setProperty(&CrossCountryModelLocator::isInCrossCountryScreen, true);
  settle();
  EXPECT_TRUE(scopeOfSecondTab());
  abroad.setProperty(&CrossCountryModelLocator::isInCrossCountryScreen, false);
}

TEST_F(ChatWindowTest, NamesStayTickedWhoeverSpeaksMeanwhile) {
  auto& chat = ChatModelLocator::instance();
  chat.removeBlackList(ChatModelLocator::Names(chat.blackList));
  chat.setProperty(&ChatModelLocator::chatPlayerList, {"Zhang Fei", "Guan Yu"});
  chat.addBlackList({"Dong Zhuo"});
  ASSERT_TRUE(open(WindowType::WINDOW_CHATBLACKLIST));
  settle();
  for (const char* name : {"Guan Yu", "Dong Zhuo"}) tapOn(*read(name));
  Talk::say("GC_CHAT_MSG", {{"content", "hi"},
                            {"fromRoleName", "Cao Cao"},
                            {"fromRoleUUID", "9"},
                            {"scope", ChatScope::COUNTRY}});
  chat.addBlackList({"Lu Bu"});  // as after a name was confirmed
  settle();
  press("Chat.btnRemove");
  EXPECT_EQ(chat.blackList, ChatModelLocator::Names{"Lu Bu"});
  tapOn(*read("Guan Yu"));
  press("Chat.btnAdd");
  EXPECT_EQ(chat.blackList, (ChatModelLocator::Names{"Lu Bu", "Guan Yu"}));
  chat.removeBlackList({"Lu Bu", "Guan Yu"});
  WindowManager::hideWindow(WindowType::WINDOW_CHATBLACKLIST);
  settle();
}
