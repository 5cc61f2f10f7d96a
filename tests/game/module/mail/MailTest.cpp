/*
 * Plays the server against the mail windows: Talk::say() delivers lists, new letters and
 * deletions, the test acts as the player, and the requests that come out are compared.
 * talk->asked() hands over what was requested since it was last called, so it is also called just
 * to drop what an earlier step has caused. Whether a letter is read is decided by the status the
 * server sends, and the sign for new mail follows from that.
 */
#include "game/common/model/GameFuncModelLocator.h"
#include "game/common/model/UIModelLocator.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/WindowType.h"
#include "platform/text/Keyboard.h"
#include "support/CityTest.h"

namespace {

using Json = Talk::Json;

// The mailType decides in which window a letter appears.
constexpr int PLAYER = 1, GM = 5;

struct MailTest : CityTest {
  void SetUp() override {
    CityTest::SetUp();
    // Without a link the base has not got as far as these tests need, so nothing more is set up.
    if (!talk) return;
    tips = Tips::shown();
    WindowManager::setWindowOpenList(
        {WindowType::WINDOW_GM, WindowType::WINDOW_SYS, WindowType::WINDOW_PLAYER});
  }
  // Status 1 is a letter not yet read, 2 one that has been. Title and content end in the id, so
  // read("content c") tells which letter is open.
  static Json letter(const char* id, int type, int status = 1) {
    return {{"uuid", id},        {"title", std::string("title ") + id},
            {"sendName", "Cao"}, {"content", std::string("content ") + id},
            {"mailType", type},  {"mailStatus", status}};
  }
  static void come(const Json& mail) {
    Talk::say("GC_MAIL_UPDATE", {{"mail", mail}});
    settle();
  }
  static bool shines() { return GameFuncModelLocator::instance().openEmail; }

  Ptr<Tips> tips;
};

}  // namespace

TEST_F(MailTest, TheSignShinesUntilAllLettersAreRead) {
  Talk::say("GC_HAS_NEW_MAIL");
  come(letter("a", PLAYER));  // the mailbox is closed
  EXPECT_TRUE(shines());
  ASSERT_TRUE(open(WindowType::WINDOW_PLAYER));
  EXPECT_EQ(talk->asked(), "CG_MAIL_LIST");
  Talk::say("GC_MAIL_LIST", {{"mailInfos", {letter("a", PLAYER), letter("b", GM)}}});
  settle();
  EXPECT_EQ(talk->asked(), "CG_READ_MAIL");
  EXPECT_TRUE(shines());
  // Asking to read a letter is not enough. Letter a counts as unread until the server returns it
  // with status 2, so the sign outlasts the removal of b.
  Talk::say("GC_DEL_MAIL_SUCCESS", {{"uuidlist", {"b"}}});
  EXPECT_TRUE(shines());
  come(letter("a", PLAYER, 2));
  EXPECT_FALSE(shines());
}

// The tap opens the GM window first, as no list has come yet. When it does, c is the one unread
// letter in it, so the player window is opened in its place with c shown.
TEST_F(MailTest, TheSignLeadsToALetterThatIsNotReadYet) {
  Talk::say("GC_HAS_NEW_MAIL");
  settle();
  tapOn(*UIModelLocator::getUI("btn_email"));
  ASSERT_TRUE(until([] { return WindowManager::isOpen(WindowType::WINDOW_GM); }, 5ms));
  talk->asked();
  Talk::say("GC_MAIL_LIST", {{"mailInfos",
                              {letter("a", GM, 2), letter("b", PLAYER, 2), letter("c", PLAYER),
                               letter("d", PLAYER, 2)}}});
  ASSERT_TRUE(until([] { return WindowManager::isOpen(WindowType::WINDOW_PLAYER); }, 5ms));
  settle();
  EXPECT_TRUE(read("content c"));
  EXPECT_EQ(talk->asked(), "CG_READ_MAIL");
  EXPECT_EQ(talk->fields("CG_READ_MAIL")["uuid"], "c");
  pressAt({136, 356});
  EXPECT_TRUE(read("content d"));
  // Nothing has marked c as read, so being led once more would show it again. Instead the first
  // letter of the window, b, is shown.
  Talk::say("GC_DEL_MAIL_SUCCESS", {{"uuidlist", {"d"}}});
  settle();
  EXPECT_TRUE(read("content b")) << "the way leads there only once";
  ASSERT_TRUE(open(WindowType::WINDOW_GM));
  settle();
  EXPECT_TRUE(read("content a"));
}

// The list arrives after the player has begun to write, and its unread letter would otherwise call
// for the GM window.
TEST_F(MailTest, WhoWritesAlreadyIsNotLedToAnotherLetter) {
  Talk::say("GC_HAS_NEW_MAIL");
  settle();
  tapOn(*UIModelLocator::getUI("btn_email"));
  ASSERT_TRUE(until([] { return WindowManager::isOpen(WindowType::WINDOW_GM); }, 5ms));
  ASSERT_TRUE(open(WindowType::WINDOW_PLAYER));
  press("MailWindow.newMail");
  Talk::say("GC_MAIL_LIST", {{"mailInfos", {letter("a", GM)}}});
  settle();
  EXPECT_TRUE(read(text("MailWindow.send")));
  EXPECT_TRUE(WindowManager::isOpen(WindowType::WINDOW_PLAYER));
}

TEST_F(MailTest, ALetterCountsAsReadOnceItIsSeen) {
  ASSERT_TRUE(open(WindowType::WINDOW_PLAYER));
  Talk::say("GC_MAIL_LIST", {{"mailInfos", {letter("a", PLAYER)}}});
  settle();
  talk->asked();
  come(letter("a", PLAYER, 2));
  EXPECT_EQ(talk->asked(), "");

  // Nothing disturbs who writes.
  press("MailWindow.newMail");
  come(letter("b", PLAYER));
  EXPECT_TRUE(read(text("MailWindow.send")));
  EXPECT_EQ(talk->asked(), "");
  press("MailWindow.return");
  // The letter that came meanwhile is shown on the return from writing, and only then is the
  // request to read it sent.
  EXPECT_TRUE(read("content b"));
  EXPECT_EQ(talk->asked(), "CG_READ_MAIL");
  EXPECT_EQ(talk->fields("CG_READ_MAIL")["uuid"], "b");
}

TEST_F(MailTest, DeleteAllMeansWhatThePlayerWasAskedAbout) {
  ASSERT_TRUE(open(WindowType::WINDOW_PLAYER));
  Talk::say("GC_MAIL_LIST", {{"mailInfos", {letter("a", PLAYER, 2), letter("b", GM, 2)}}});
  settle();
  press("MailWindow.deleteAll");
  ASSERT_TRUE(tips->question);
  // Arrives between the question and the answer. The ids are those of the moment of the question,
  // so c is spared, as is b, which belongs to another window.
  come(letter("c", PLAYER));
  talk->asked();
  tips->question->accept.callBack();
  EXPECT_EQ(talk->asked(), "CG_DEL_ALL_MAIL");
  EXPECT_EQ(talk->fields("CG_DEL_ALL_MAIL")["uuidlist"], Json{"a"});
}

TEST_F(MailTest, AWrittenLetterOutlivesTheLinkButNotTheRole) {
  const auto lose = [this] {
    talk.reset();
    WindowManager::hideAllWindow();
    settle();
  };
  const auto writeAgain = [this] {
    talk = std::make_unique<Talk>();
    ASSERT_TRUE(open(WindowType::WINDOW_PLAYER));
    press("MailWindow.newMail");
  };
  ASSERT_TRUE(open(WindowType::WINDOW_PLAYER));
  press("MailWindow.newMail");
  pressAt({560, 135});
  Keyboard::type("liubei");
  lose();
  writeAgain();
  EXPECT_TRUE(read("liubei"));
  lose();
  // Another role on the same client must not find the draft of the one before.
  PlayerModelLocator::instance().roleUUID = {0, 7};
  writeAgain();
  EXPECT_FALSE(read("liubei"));
}
