#include "game/common/model/ChatModelLocator.h"
#include "game/common/model/CrossCountryModelLocator.h"
#include "game/constant/ApplicationCMD.h"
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
  find("Zhang Fei");
  found("7", "Zhang Fei");
  talk->asked();
  say("a");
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
