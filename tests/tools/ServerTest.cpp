// The real client's connection against the local server, as a player would use it.
#include <gtest/gtest.h>

#include <fstream>
#include <nlohmann/json.hpp>

#include "framework/bus/NResponder.h"
#include "game/common/managers/LoginManager.h"
#include "game/common/model/ItemModelLocator.h"
#include "game/common/model/LoginModelLocator.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/model/ServiceModelLocator.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/ConsumeType.h"
#include "game/net/MessageManager.h"
#include "game/net/protocol/Activity.h"
#include "game/net/protocol/Common.h"
#include "game/net/protocol/Daily.h"
#include "game/net/protocol/Newbie.h"
#include "game/net/protocol/Personaltoken.h"
#include "game/net/protocol/Player.h"
#include "game/net/protocol/Quest.h"
#include "game/net/protocol/World.h"
#include "platform/files/Secrets.h"
#include "platform/net/Http.h"
#include "protocol/BookCodec.h"
#include "server/Realm.h"
#include "server/Rules.h"
#include "server/Script.h"
#include "server/Server.h"
#include "support/EmptyScreens.h"
#include "support/ProjectFile.h"
#include "support/Talk.h"
#include "support/TemporaryFolders.h"
#include "support/Until.h"

namespace {

// The book is read on the first call and kept for the rest of the run. The object is deliberately
// not deleted, so pointers into it, such as the one hear() captures, stay good until the process
// ends.
const Book& book() {
  static const Book& book = *new Book(Book::read(projectFile("src/game/net/protocol")));
  return book;
}

// Each test gets a server of its own, but the client side is made of singletons that outlive the
// test. A test calls hear() for a message, sends a request, then takes the answer with next().
// Handlers write into heard, so hear() has to come before whatever sets off the message.
struct ServerTest : testing::Test {
  // Handlers hold a pointer to this fixture, so they have to be taken off the shared socket before
  // the fixture is gone. A name stays a key of heard after next() has emptied its slot, which is
  // why this loop still finds it.
  void TearDown() override {
    for (const auto& [name, fields] : heard)
      MessageManager::instance().socket().unRegister(book().message(name)->id);
    MessageManager::instance().close();
  }

  // Keeps just the latest message of a name: a second one that arrives before next() replaces the
  // first. The name must be in the book, since its id is read without a check. Calling this again
  // for the same name drops a message still waiting.
  void hear(const std::string& name) {
    const BookMessage* message = book().message(name);
    heard[name] = nullptr;
    MessageManager::instance().socket().registerHandler(
        message->id, [this, message](std::string_view body) {
          heard[message->name] = decodeMessage(book(), *message, body);
        });
  }
  // The message that comes next, or null.
  Json next(const std::string& name) {
    // A message that came before this call counts too. Taking it puts null back, so that the
    // following call waits for a new one instead of seeing the same message twice.
    until([&] { return !heard[name].is_null(); });
    return std::exchange(heard[name], nullptr);
  }
  // Goes straight to the server object and not through the control port. The reply is JSON, so
  // callers can compare it with a number or look for "error" in it.
  Json command(const std::string& line) { return Json::parse(server.command(line)); }

  // The script is given with its query but without a leading slash, as in
  // "client.reg.php?username=a", and must already be URL-encoded. The HTTP status is not looked
  // at, just the body.
  std::string ask(const std::string& script) {
    std::optional<HttpResult> result;
    const std::string web = "http://127.0.0.1:" + std::to_string(server.webPort()) + "/";
    Http::get(scope, {.url = web + script}, [&](const HttpResult& r) { result = r; });
    until([&] { return result.has_value(); });
    return result->body;
  }

  // Can be called again in the same test to come back as a new connection. A failed ASSERT leaves
  // this helper alone; the calling test goes on.
  void connect() {
    bool isUp = false;
    MessageManager::instance().initialize("127.0.0.1", {server.gamePort()}, [&] { isUp = true; });
    ASSERT_TRUE(until([&] { return isUp; }));
  }
  // Sends the request and returns at once. The outcome comes as a message, GC_ROLE_LIST or
  // GC_LOGIN_FAILED, which the test has to listen for.
  void logIn(const std::string& name, const std::string& password) {
    PlayerCGMessage::CG_PLAYER_LOGIN(name, password, "", 0, 1, "", "", "", "1.0.0", "en_US");
  }
  // Brings a new player into the game: account by web, connection, login, role. It counts on a
  // fresh server, because the role list has to be empty. The quest messages are heard from here on
  // as well, so tests that call play() can use next() on them directly.
  void play() {
    for (const char* name : {"GC_ROLE_LIST", "GC_CREATE_ROLE_RESULT", "GC_ENTER_GAME",
                             "GC_FAILED_MSG", "GC_QUEST_LIST", "GC_QUEST_FINISH",
                             "GC_NEXT_NEWBIE_STEP", "GC_QUEST_BONUS_RECEIVE_SUCCESS"})
      hear(name);
    ask("client.reg.php?username=liubei&password=peach-garden");
    connect();
    logIn("liubei", "peach-garden");
    ASSERT_EQ(next("GC_ROLE_LIST")["roles"], Json::array());
    PlayerCGMessage::CG_CREATE_ROLE(2, 2, "<b>Liu Bei");
    ASSERT_EQ(next("GC_CREATE_ROLE_RESULT")["success"], 0) << "no markup in a name";
    // The refusal sends two messages. This one is taken here so that a later next("GC_FAILED_MSG")
    // in a test doesn't return the old text.
    ASSERT_EQ(next("GC_FAILED_MSG")["msg"], "Choose another name");
    PlayerCGMessage::CG_CREATE_ROLE(2, 2, "Liu Bei");
    ASSERT_EQ(next("GC_CREATE_ROLE_RESULT")["success"], 1);
    // Tests read the player's model right after play(), so it waits until the game has been
    // entered.
    ASSERT_FALSE(next("GC_ENTER_GAME").is_null());
  }

  // Port 0 leaves the choice of a free port to the system, so tests ask webPort(), gamePort() and
  // controlPort() for the real numbers.
  Server server{{.web = 0, .game = 0, .control = 0, .edition = {}, .state = {}}};
  // Owns the callbacks of ask() and of NResponder. It is declared after server and so is destroyed
  // before it.
  Scope scope;
  // The last message under each name, already decoded. Null means that none is waiting.
  std::map<std::string, Json> heard;
};

// Logs in with an account of the server's own account service.
struct AccountTest : ServerTest {
  // The account is reset first, because the reset would also wipe the userServer that is set after
  // it. The two addresses differ in form: platformDomain ends with a slash, userServer doesn't.
  void SetUp() override {
    Secrets::useFileOnly();
    const std::string web = "http://127.0.0.1:" + std::to_string(server.webPort());
    ServiceModelLocator::getInstance().globalData = Data(Json{{"platformDomain", web + "/"}});
    account = LoginModelLocator();
    account.userServer = web;
    LoginManager::initLoginData();
    for (const char* name : {"GC_ROLE_LIST", "GC_ENTER_GAME"}) hear(name);
  }
  // Puts the singletons back for the next test. This runs while the members below still exist, and
  // the base comes last because it closes the connection.
  void TearDown() override {
    LoginManager::hideLoading();
    account = LoginModelLocator();
    ServiceModelLocator::getInstance().globalData = {};
    TipManager::setView(nullptr);
    ServerTest::TearDown();
  }

  const TemporaryFolders folders;
  const Ptr<Tips> tips = Tips::shown();
  // A reference to the singleton, so assigning to it resets the client's own login data and not a
  // copy.
  LoginModelLocator& account = LoginModelLocator::instance();
};

// Goes through the steps, leaves before claiming, comes back and claims. The player is a reference
// to the live model, so its values change as messages arrive.
TEST_F(ServerTest, ANewPlayerWalksThroughTheTutorialToItsReward) {
  play();
  const PlayerModelLocator& player = PlayerModelLocator::instance();
  EXPECT_EQ(player.name, "Liu Bei");
  EXPECT_EQ(player.country, 2);
  EXPECT_GT(player.silver, 0);
  EXPECT_FALSE(player.heros.empty());
  EXPECT_FALSE(ItemModelLocator::instance().bags.empty());

  QuestCGMessage::CG_REQUEST_QUEST_LIST(1);
  const Json quest = next("GC_QUEST_LIST")["quests"][0];
  EXPECT_EQ(quest["title"], "A New Lord");
  // Each step is sent only after the one before it was echoed with its own stepID.
  for (const Json& step : quest["newbieSteps"]) {
    if (step["newbieType"] == 5) continue;  // a client may leave one out
    NewbieCGMessage::CG_FINISH_NEWBIE_STEP(quest["newbieID"], step["stepID"]);
    EXPECT_EQ(next("GC_NEXT_NEWBIE_STEP")["stepID"], step["stepID"]);
  }
  // No request asks for this: it has to follow from the last finished step.
  EXPECT_EQ(next("GC_QUEST_FINISH")["questID"], quest["questID"]);

  // Whoever left before the claim is offered it again.
  connect();
  // The role exists by now, so the list names it and the player enters with CG_ROLE_ENTER instead
  // of making a new one.
  logIn("liubei", "peach-garden");
  EXPECT_EQ(next("GC_ROLE_LIST")["roles"][0]["roleUUID"], player.roleUUID.toString());
  PlayerCGMessage::CG_ROLE_ENTER(player.roleUUID);
  ASSERT_FALSE(next("GC_ENTER_GAME").is_null());
  QuestCGMessage::CG_REQUEST_QUEST_LIST(1);
  // The earlier GC_QUEST_FINISH was taken out of its slot above, so this has to be a second one,
  // sent to the new connection.
  EXPECT_EQ(next("GC_QUEST_FINISH")["questID"], quest["questID"]);
  // A copy, since player.silver itself changes when the bonus arrives.
  const int silver = player.silver;
  QuestCGMessage::CG_RECEIVE_QUEST_BONUS(quest["questID"]);
  EXPECT_FALSE(next("GC_QUEST_BONUS_RECEIVE_SUCCESS").is_null());
  EXPECT_GT(player.silver, silver);
}

// The quick account gets a role, then becomes "liubei". A login under the new name has to list
// that same role, not an empty list as for a new account.
TEST_F(AccountTest, ARoleGoesOverToTheAccountThatItsPlayerMakes) {
  LoginManager::quickUserRegister();
  EXPECT_EQ(next("GC_ROLE_LIST")["roles"], Json::array());
  EXPECT_TRUE(account.isQuickUser);
  PlayerCGMessage::CG_CREATE_ROLE(2, 2, "Liu Bei");
  EXPECT_FALSE(next("GC_ENTER_GAME").is_null());

  LoginManager::createAccount("liubei", "peach-garden");
  // The change of account finishes some time after the call, so the name is compared only once the
  // flag has turned.
  EXPECT_TRUE(until([&] { return !account.isQuickUser; }));
  EXPECT_EQ(account.userName, "liubei");
  LoginManager::hideLoading();
  LoginManager::doLogin();
  EXPECT_EQ(next("GC_ROLE_LIST")["roles"][0]["name"], "Liu Bei");
}

// Differs from the test above in that the connection is closed and the quick login screen is
// current. Here createAccount() alone has to lead to a role list, before any doLogin().
TEST_F(AccountTest, WhoMakesHisAccountOnTheLoginScreenKeepsHisRealm) {
  LoginManager::quickUserRegister();
  EXPECT_EQ(next("GC_ROLE_LIST")["roles"], Json::array());
  PlayerCGMessage::CG_CREATE_ROLE(2, 2, "Liu Bei");
  EXPECT_FALSE(next("GC_ENTER_GAME").is_null());
  MessageManager::instance().close();
  LoginManager::hideLoading();

  const EmptyScreens screens({ScreenType::QUICK_LOGIN_SCREEN});
  ScreenManager::setCurrentScreen(ScreenType::QUICK_LOGIN_SCREEN);
  // Copied before the account changes, so that the last part can log in with the old password
  // whatever the account holds by then.
  const std::string quickPassword = account.quickUserPassword;
  LoginManager::createAccount("liubei", "peach-garden");
  EXPECT_EQ(next("GC_ROLE_LIST")["roles"][0]["name"], "Liu Bei");
  EXPECT_TRUE(until([&] { return !account.isQuickUser; }));
  EXPECT_EQ(account.userName, "liubei");
  LoginManager::hideLoading();
  LoginManager::doLogin();
  EXPECT_EQ(next("GC_ROLE_LIST")["roles"][0]["name"], "Liu Bei");

  // The old quick name and password still have to reach the role after the account has been given
  // its new name.
  account.userName = account.quickUserName, account.userPassword = quickPassword;
  LoginManager::hideLoading();
  LoginManager::doLogin();
  EXPECT_EQ(next("GC_ROLE_LIST")["roles"][0]["name"], "Liu Bei") << "from another window";
}

TEST_F(AccountTest, WhoseQuickAccountIsUnknownGoesOnWithAnother) {
  // Hides the fixture's logIn() inside this test. It puts the stale name and password back each
  // time, so both calls start from the same wrong data.
  const auto logIn = [&] {  // with what an earlier server had given
    account.userName = account.quickUserName = "player10001";
    account.userPassword = account.quickUserPassword = "of-before";
    account.isQuickUser = true;
    LoginManager::hideLoading();
    LoginManager::doLogin();
  };
  logIn();
  ASSERT_EQ(next("GC_ROLE_LIST")["roles"], Json::array());
  // The password is compared and not the name, because a fresh server calls its first quick
  // account player10001 too, just like the stale one.
  EXPECT_NE(account.userPassword, "of-before");
  PlayerCGMessage::CG_CREATE_ROLE(2, 2, "Liu Bei");
  EXPECT_FALSE(next("GC_ENTER_GAME").is_null());

  // Asking again with the same device id has to return the same account, in the form
  // ok:1:id:name:password.
  const std::string second = ask("client.quickreg.php?deviceudid=" + LoginManager::deviceUdid);
  EXPECT_EQ(second, "ok:1:10001:" + account.userName + ":" + account.userPassword)
      << "another window on the same machine";

  MessageManager::instance().close();
  // The stale data now has to lead back to the account made above, with its role, and not to
  // another new one.
  logIn();  // after a visit to another server
  EXPECT_EQ(next("GC_ROLE_LIST")["roles"][0]["name"], "Liu Bei");
}

// With G gold at the start: the first refresh is free and leaves G, the second costs 10 and leaves
// G - 10, and the refused banquet leaves G - 10.
TEST_F(ServerTest, GoldIsTakenOnlyForWhatThePlayerGets) {
  play();
  hear("GC_DAILY_QUEST_LIST");
  hear("GC_CONSUME_COST");
  const PlayerModelLocator& player = PlayerModelLocator::instance();
  const int gold = player.gold();
  DailyCGMessage::CG_REQUEST_DAILY_QUEST_LIST();
  const Json quests = next("GC_DAILY_QUEST_LIST")["quests"];
  const int first = quests[0]["questID"], second = quests[1]["questID"];
  // This only asks for the price. The refresh itself happens on CG_CONFIRM_CONSUME, which is why
  // the gold is compared after that.
  CommonCGMessage::CG_REQUEST_CONSUME(ConsumeType::DAILY_MISSION, {first});
  EXPECT_EQ(next("GC_CONSUME_COST")["cost"], 0) << "one refresh is free";
  CommonCGMessage::CG_CONFIRM_CONSUME(ConsumeType::DAILY_MISSION, {first});
  EXPECT_NE(next("GC_DAILY_QUEST_LIST")["quests"][0]["questID"], first);
  EXPECT_EQ(player.gold(), gold);
  // Confirmed without asking the price first, and still charged. The list keeps its order, so the
  // replaced quest is looked for at index 1.
  CommonCGMessage::CG_CONFIRM_CONSUME(ConsumeType::DAILY_MISSION, {second});
  EXPECT_NE(next("GC_DAILY_QUEST_LIST")["quests"][1]["questID"], second);
  EXPECT_EQ(player.gold(), gold - 10);
  CommonCGMessage::CG_CONFIRM_CONSUME(ConsumeType::BANQUET, {});
  EXPECT_EQ(next("GC_FAILED_MSG")["msg"], "Not open yet");
  EXPECT_EQ(player.gold(), gold - 10);
}

TEST_F(ServerTest, TimeCanPassAtOnce) {
  play();
  hear("GC_SHOW_INVESTMENT");
  command(R"(role {"numbers": {"410": 10000}})");
  ActivityCGMessage::CG_INVESTMENT();
  const int wait = next("GC_SHOW_INVESTMENT")["investmentCD"];
  // Makes sure that the 200 seconds passed below fit into the wait, so that the comparison doesn't
  // rest on a countdown that has already ended.
  EXPECT_GT(wait, 200);
  command("pass 200");
  ActivityCGMessage::CG_SHOW_INVESTMENT();
  // Not an exact match, because real time runs on as well. From a wait of 300, at most 100 may be
  // left.
  EXPECT_LE(next("GC_SHOW_INVESTMENT")["investmentCD"], wait - 200);
  EXPECT_TRUE(command("pass -1").contains("error"));
}

TEST_F(ServerTest, WhatIsTooLongForAMessageIsAnError) {
  play();
  const std::string text(70000, 'x');
  // A message sent from the console fails in the command itself, so the error is in its reply.
  EXPECT_TRUE(command("send GC_FAILED_MSG {\"msg\": \"" + text + "\"}").contains("error"));
  // A prepared answer is used only when its request comes in. Its failure therefore shows up at
  // the client, as a general refusal in place of the long text.
  command("answer CG_REQUEST_QUEST_LIST [{\"GC_FAILED_MSG\": {\"msg\": \"" + text + "\"}}]");
  QuestCGMessage::CG_REQUEST_QUEST_LIST(1);
  EXPECT_EQ(next("GC_FAILED_MSG")["msg"], "That didn't work");
}

TEST_F(ServerTest, AWebPageCanGiveNoCommands) {
  // The second method makes even the first line begin like a real command. In both cases the body
  // holds commands on lines of their own, and the link has to be closed.
  for (const std::string method : {"POST /", "pass 1000"}) {
    const auto page = make<Tcp>();
    bool isGone = false;
    page->onConnect = [&] {
      page->send(method + " HTTP/1.1\r\nContent-Type: text/plain\r\n\r\npass 1000\nreset\n");
    };
    page->onClose = [&] { isGone = true; };
    page->connect("127.0.0.1", server.controlPort());
    EXPECT_TRUE(until([&] { return isGone; })) << method;
    // Passing 0 adds nothing, so the test takes an answer of 0 as the sign that the 1000 from the
    // page did not count.
    EXPECT_EQ(command("pass 0"), 0) << method;
  }
}

TEST_F(ServerTest, OnlyTheGameAndItsOwnPagesAskTheWebSide) {
  const std::string host = "127.0.0.1:" + std::to_string(server.webPort());
  // Returns the three digits of the status. In "HTTP/1.1 200" the first nine characters are
  // "HTTP/1.1 ", so the code is at 9 to 11, and waiting for more than 12 characters makes sure it
  // is complete. Several headers are passed in one string, joined by \r\n.
  const auto status = [&](const std::string& headers) {
    const auto page = make<Tcp>();
    std::string answer;
    page->onConnect = [&] {
      page->send("GET /client.starts.php HTTP/1.1\r\n" + headers + "\r\n\r\n");
    };
    page->onData = [&](std::string_view bytes) { answer += bytes; };
    page->connect("127.0.0.1", server.webPort());
    until([&] { return answer.size() > 12; });
    return answer.substr(9, 3);
  };
  const std::string own = "Host: " + host;
  EXPECT_EQ(status(own), "200");
  EXPECT_EQ(status(own + "\r\nOrigin: http://" + host + "\r\nSec-Fetch-Site: same-origin"), "200");
  // Each request goes to the same address and port. Only the headers differ, so they alone decide
  // between 200 and 403.
  EXPECT_EQ(status("Host: elsewhere.example"), "403") << "a name that leads here";
  EXPECT_EQ(status(own + "\r\nOrigin: http://elsewhere.example"), "403");
  EXPECT_EQ(status(own + "\r\nSec-Fetch-Site: cross-site"), "403") << "a picture on its page";
}

TEST_F(ServerTest, TheConsoleSilencesAnswersAndDropsLinks) {
  play();
  std::string lost;
  NResponder::add(ApplicationCMD::ON_DISCONNECT, scope,
                  [&](const std::string& why) { lost = why; });
  command("silent CG_REQUEST_QUEST_LIST");
  // Clears what the server has noted so far, so that the requests of play() don't count in
  // "received" and "unanswered" below.
  command("forget");
  QuestCGMessage::CG_REQUEST_QUEST_LIST(1);
  // The refusal of this second request marks the point by which an answer to the first would have
  // arrived. Without it, the check for null below could simply be too early.
  PersonaltokenCGMessage::CG_CROSS_PUBLISH_PERSONAL_TOKEN(1);  // which no player can
  EXPECT_EQ(next("GC_FAILED_MSG")["msg"], "Not open yet");
  EXPECT_TRUE(heard["GC_QUEST_LIST"].is_null());
  EXPECT_EQ(command("received CG_REQUEST_QUEST_LIST")[0]["fields"]["questType"], 1);
  // Two requests came in since "forget", and one of them counts as unanswered.
  EXPECT_EQ(command("unanswered").size(), 1u);

  command("answer CG_REQUEST_QUEST_LIST [{\"GC_QUEST_LIST\": {\"questType\": 7}}]");
  // Takes back both the silence and the prepared answer: the quest type comes back as 1, as asked,
  // and not as the prepared 7.
  command("normal");
  QuestCGMessage::CG_REQUEST_QUEST_LIST(1);
  EXPECT_EQ(next("GC_QUEST_LIST")["questType"], 1);
  EXPECT_TRUE(command("done CG_CROSS_PUBLISH_PERSONAL_TOKEN").contains("error")) << "refused";
  // A done request is reported once. Asking again without a new request in between is an error, as
  // the next line shows.
  EXPECT_EQ(command("done CG_REQUEST_QUEST_LIST"), true);
  EXPECT_TRUE(command("done CG_REQUEST_QUEST_LIST").contains("error")) << "not since then";
  // The text carries two languages, and the client, which logged in with en_US, is shown the
  // second.
  command(R"(send GC_FAILED_MSG {"msg": "[不|No]"})");
  EXPECT_EQ(next("GC_FAILED_MSG")["msg"], "No");
  EXPECT_TRUE(command("send GC_NOTHING").contains("error"));

  command("drop");
  EXPECT_TRUE(until([&] { return !lost.empty(); }));
}

TEST_F(ServerTest, NonsenseCostsOnlyWhoeverSendsIt) {
  play();
  // The length 4 has to be given, since the text begins with a zero byte and would otherwise end
  // up empty. The second byte, 4, is what tells the last case from the others below.
  for (const std::string& nonsense : {std::string("GET / HTTP/1.1\r\n\r\n"),
                                      std::string("\0\1\0\0", 4), std::string("\0\4\1\xfe", 4)}) {
    const auto stranger = make<Tcp>();
    bool isGone = false;
    stranger->onConnect = [&] { stranger->send(nonsense + std::string(30000, '\7')); };
    stranger->onClose = [&] { isGone = true; };
    stranger->connect("127.0.0.1", server.gamePort());
    // The last one is a real handshake, with nonsense behind it.
    if (nonsense.size() != 4 || nonsense[1] != 4) EXPECT_TRUE(until([&] { return isGone; }));
  }
  // Now the player's own connection sends a body that is no proper role request. The quest list
  // after it shows that the link still works.
  MessageManager::instance().socket().sendPackage(book().message("CG_CREATE_ROLE")->id, "short");
  QuestCGMessage::CG_REQUEST_QUEST_LIST(1);
  EXPECT_FALSE(next("GC_QUEST_LIST").is_null());
}

TEST_F(ServerTest, TheAccountServiceKnowsItsPlayers) {
  const std::string first = ask("client.quickreg.php?deviceudid=d1");
  EXPECT_TRUE(first.starts_with("ok:1:10001:player10001:")) << first;
  // The order matters, because the cases share one server. The name guanyu is free at first
  // ("ok"), is registered as 10002 after the quick account 10001, and is then taken ("fail:2").
  // The %26 stands for "&", so the password becomes "green-dragon&".
  const std::pair<const char*, std::string> CASES[] = {
      {"client.quickreg.php?deviceudid=d1", first},  // he knows no password
      {"client.quickreg.php", "fail:1"},
      {"client.userverify.php?username=guanyu", "ok"},
      {"client.reg.php?username=guanyu&password=green-dragon%26", "ok:10002"},
      {"client.reg.php?username=guanyu&password=another-one", "fail:2"},
      {"client.reg.php?username=a:b&password=another-one", "fail:1"},
      {"client.userverify.php?username=guanyu", "fail:2"},
      {"client.modpwd.php?username=guanyu&password=wrong&newpassword=crescent", "fail:-3"},
      {"client.modpwd.php?username=guanyu&password=green-dragon%26&newpassword=crescent", "ok"},
      {"client.starts.php?ip=127.0.0.1", "ok"},
      {"client.nothing.php", "fail:1"}};
  for (const auto& [script, answer] : CASES) EXPECT_EQ(ask(script), answer) << script;
  const std::string channels = ask("client.quickreg.php?deviceudid=kakao_7");
  EXPECT_TRUE(channels.starts_with("ok:1:")) << channels;
  EXPECT_EQ(ask("client.quickreg.php?deviceudid=kakao_7"), channels) << "he knows no password";

  hear("GC_LOGIN_FAILED");
  hear("GC_ROLE_LIST");
  connect();
  logIn("guanyu", "green-dragon&");
  // The password was changed by client.modpwd.php above, so the old one must fail. The connection
  // stays usable for the second try.
  EXPECT_FALSE(next("GC_LOGIN_FAILED").is_null());
  logIn("guanyu", "crescent");
  EXPECT_FALSE(next("GC_ROLE_LIST").is_null());
  // The login with this password has just been received, but the console's record of it must not
  // show the password.
  EXPECT_EQ(command("received").dump().find("crescent"), std::string::npos);
}

// Nothing uses this name: constructing the object before main() is what makes the page known to
// the server.
const Pages PAGES{{"/test-page", [](Realm& realm, const Json& query) {
                     return query.dump() + std::to_string(realm.players().size());
                   }}};

TEST_F(ServerTest, ARuleCanHaveAPage) {
  // The query arrives decoded, with its values as strings and its keys in alphabetical order. The
  // 0 at the end is the number of players, as nobody has logged in.
  EXPECT_EQ(ask("test-page?sum=5&for=a%26b"), R"({"for":"a&b","sum":"5"}0)");
}

// Names that the book doesn't know would be left out in silence.
void check(const std::vector<BookField>& fields, const Json& values, const std::string& where) {
  for (const auto& [key, value] : values.items()) {
    const auto field = std::find_if(fields.begin(), fields.end(),
                                    [&](const BookField& f) { return f.name == key; });
    // Ends this call of check() only; callers go on with their other fields and messages.
    ASSERT_NE(field, fields.end()) << where << " has no " << key;
    const BookRecord* record = book().record(field->type);
    // Plain fields have nothing further to look into, and a string standing in place of a record
    // is passed over.
    if (!record || value.is_string()) continue;
    // A single record is wrapped into a list of one, so both kinds take the same path. The place
    // grows with the depth, as in "GC_QUEST_LIST.quests".
    for (const Json& item : field->isList ? value : Json::array({value}))
      check(record->fields, item, where + "." + key);
  }
}

// Lists are joined and objects merged key by key: [1] and [28] become [1, 28], and "404" and "465"
// end up side by side. The same key with two different values, 1 and 2 for "404", makes the
// constructor throw.
TEST(ServerScriptTest, FilesWhoseNamesBeginAlikeAreOneTable) {
  const TemporaryFolders folders;
  const std::string folder = Files::folder(Folder::App);
  const auto write = [&](const std::string& name, const std::string& text) {
    // The stream is a temporary that closes at the end of this statement, so the file is complete
    // before a Script reads it.
    std::ofstream(folder + "/" + name + ".json") << text;
  };
  write("role", R"({"functions": [1], "numbers": {"404": 1}})");
  write("role-shops", R"({"functions": [28], "numbers": {"465": 1}, "shops": {}})");
  EXPECT_EQ(Script(folder).table("role"),
            Json::parse(R"({"functions": [1, 28], "numbers": {"404": 1, "465": 1}, "shops": {}})"));
  write("role-tower", R"({"numbers": {"404": 2}})");
  EXPECT_THROW(Script{folder}, std::runtime_error);
}

TEST(ServerScriptTest, EveryPreparedMessageIsOneThatTheClientKnows) {
  const Script script(projectFile("tools/server/data"));
  int messages = 0;
  // Takes a list of objects that map message names to fields. Each name has to be a message with a
  // body that goes from server to client.
  const auto checkAll = [&](const Json& list) {
    for (const Json& message : list) {
      for (const auto& [name, fields] : message.items()) {
        const BookMessage* known = book().message(name);
        ASSERT_TRUE(known && known->hasBody && !known->isRequest()) << name;
        check(known->fields, fields, name);
        ++messages;
      }
    }
  };
  // An answer is either a list of messages or an object with one list for each choice. The key
  // "by" in such an object holds no list and is left out.
  for (const auto& [request, answer] : script.table("answers").items()) {
    ASSERT_TRUE(book().message(request)) << request;
    if (answer.is_array()) checkAll(answer);
    if (!answer.is_object()) continue;
    for (const auto& [choice, list] : answer.items()) {
      if (choice != "by") checkAll(list);
    }
  }
  for (const auto& [name, show] : script.table("shows").items()) checkAll(show);
  // Guards against a pass with nothing checked, for instance if the tables came out empty.
  EXPECT_GT(messages, 50);

  // These lists of the role table hold bare records without a message around them, so the record
  // type to check against is named here.
  const std::pair<const char*, const char*> LISTS[] = {{"signAims", "AimInfoData"},
                                                       {"levelAims", "AimInfoData"}};
  for (const auto& [list, record] : LISTS) {
    for (const Json& entry : script.table("role")[list])
      check(book().record(record)->fields, entry, record);
  }
}

}  // namespace
