/*
 * Takes login, registration, binding and the start of the game through local servers. Peer answers
 * the HTTP calls with what answerWith has set, and Talk plays the game server. A login first
 * fetches config.xml from Peer, learns the game port from it, connects there and sends a handshake
 * followed by the login request. Account, device and global data live in singletons and static
 * members, so SetUp and TearDown bring them back to a known state. Answers arrive while the loop
 * runs, which is why the tests wait with until instead of checking at once.
 */
#include <gtest/gtest.h>

#include "framework/bus/NResponder.h"
#include "framework/logger/Log.h"
#include "framework/managers/SystemManager.h"
#include "game/common/GameConfig.h"
#include "game/common/managers/GuestManager.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/LoginManager.h"
#include "game/common/managers/QuestManager.h"
#include "game/common/managers/ScreenManager.h"
#include "game/common/model/ItemModelLocator.h"
#include "game/common/model/LoginModelLocator.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/model/ServiceModelLocator.h"
#include "game/common/model/SoundModelLocator.h"
#include "game/common/sdk/Vendors.h"
#include "game/constant/ApplicationCMD.h"
#include "game/module/login/VideoPlayer.h"
#include "game/net/MessageManager.h"
#include "platform/data/Text.h"
#include "platform/data/Xml.h"
#include "platform/device/Device.h"
#include "platform/device/Kits.h"
#include "platform/display/Stage.h"
#include "platform/files/Secrets.h"
#include "platform/files/Store.h"
#include "platform/video/Film.h"
#include "support/EmptyScreens.h"
#include "support/Talk.h"
#include "support/TemporaryFolders.h"
#include "support/Until.h"

namespace {

using Json = Talk::Json;

// SetUp gives each of these texts its own name as its wording, so a tip can be compared with the
// key it was made from.
constexpr const char* TEXTS[] = {"formatError",
                                 "registerQuickAccountFailed",
                                 "systemError",
                                 "returnError",
                                 "accountTypeError",
                                 "accountExist",
                                 "userNameExist",
                                 "checkNetwork",
                                 "error3",
                                 "changePWSuccess",
                                 "updateError",
                                 "mobileBind",
                                 "accountBindFailed",
                                 "accountBindSucceed",
                                 "registerQuickAccountIOError",
                                 "registerQuickAccountSecurityError",
                                 "checkUserNameIOError"};

struct LoginTest : testing::Test {
  void SetUp() override {
    Secrets::useFileOnly();
    std::string texts;
    for (const std::string name : TEXTS) texts += "<" + name + " text='" + name + "'/>";
    LocaleManager::setLang(*Xml::read("<l><system>" + texts + "</system></l>"));
    GameConfig::language = "en_US";
    GameConfig::loginSdk = "public";
    global({});
    // The reference points at the one shared instance, so this assignment clears the account for
    // all the code under test. The server address has to be set after it.
    account = LoginModelLocator();
    account.userServer = web();
    // What this works out about the device stays until the next call, so tests that change the
    // platform or the global data call it again.
    LoginManager::initLoginData();
  }
  void TearDown() override {
    until([] { return !Loop::hasErrands(); });  // nobody logs in behind the next test
    MessageManager::instance().close();
    account = LoginModelLocator();
    SystemManager::platform = SystemManager::Desktop;
    Device::setNetworkInterfaces(interfaces);
    ServiceModelLocator::getInstance().globalData = {};
    LocaleManager::setLang({});
    TipManager::setView(nullptr);
    ScreenManager::setLoadingState(false);
    LoginManager::cookie_token.clear();
  }

  std::string web() const { return "http://127.0.0.1:" + std::to_string(peer.port()); }
  // Replaces the whole set of values and puts back the address and the game id, so global({}) also
  // undoes what a test has changed.
  void global(Json values) {
    values["platformDomain"] = web() + "/";
    values["gameID"] = "7";
    ServiceModelLocator::getInstance().globalData = Data(values);
  }
  // Keeps the request line up to " HTTP", such as "GET /config.xml". Calls for the configuration
  // aren't counted, so calls tells how often the account service itself was used.
  std::string answer(const std::string& request) {
    const std::lock_guard lock(mutex);
    asked = request.substr(0, request.find(" HTTP"));
    const bool config = asked.ends_with("config.xml");
    calls += !config;
    const std::string body = config ? "<config><LoginAddress>127.0.0.1</LoginAddress><LoginPort>" +
                                          std::to_string(gamePort) + "</LoginPort></config>"
                                    : reply;
    // Hanging up gives no HTTP answer at all, unlike an empty reply, which is a proper answer of
    // length 0. The two lead to different messages.
    if (body == "none") return Peer::HANG_UP;
    return "HTTP/1.1 200 OK\r\nContent-Length: " + std::to_string(body.size()) + "\r\n\r\n" + body;
  }
  // The next requests get this text, whichever call they come from. With the port left at 1, a
  // login finds its server closed.
  void answerWith(const std::string& text, int port = 1) {
    const std::lock_guard lock(mutex);
    reply = text;
    gamePort = port;
  }
  // Gives up after three seconds and then returns an empty text, so a tip that never comes fails
  // the comparison instead of blocking the run. Each tip ends with a space.
  std::string said() {
    until([&] { return !tips->said.empty(); }, 1ms, 3s);
    return tips->take();
  }

  TemporaryFolders folders;
  std::mutex mutex;
  std::string asked, reply;
  int gamePort = 1;
  // Raised while a request is answered but read by the tests without the lock, hence atomic.
  std::atomic<int> calls = 0;  // of the account service
  // Stands after the mutex, the reply and the counters because its callback uses them: they exist
  // before it starts and outlive it.
  Peer peer{[this](const std::string& request) { return answer(request); }};
  Ptr<Tips> tips = Tips::shown();
  LoginModelLocator& account = LoginModelLocator::instance();
  // Taken when the fixture is built, before a test can replace them; TearDown puts them back.
  const std::vector<NetworkInterface> interfaces = Device::networkInterfaces();
  // Comes last and so is destroyed first, which ends the listeners before the members they capture
  // go away.
  Scope scope;
};

TEST_F(LoginTest, TheLoginTellsWhoAndForgetsTheLastRole) {
  Talk talk;
  answerWith("", MessageManager::instance().currentPort());
  // Two calls must lead to a single handshake and a single request, which the comparison with the
  // complete list of requests proves.
  const auto logIn = [&](LoginManager::Road road, const char* request) {
    LoginManager::doLogin(road);
    LoginManager::doLogin(road);  // a second touch
    EXPECT_TRUE(until([&] { return !talk.fields(request).is_null(); }));
    EXPECT_EQ(talk.asked(), std::string("CG_HANDSHAKE ") + request);
    return talk.fields(request);
  };
  // Heroes, gear and quests of an earlier role, which the login has to clear away. The Facebook
  // mark below is a leftover too, as this login goes by account and password.
  Talk::say("GC_HERO_LIST", {{"heros", {{{"heroID", 5}}}}});
  Talk::say("GC_BAG_UPDATE", {{"bagId", 1}, {"items", {{{"index", 1}}}}});
  QuestManager::instance().mainQuests = {std::make_shared<QuestInfoData>()};
  account.userName = "liubei", account.userPassword = "peach", account.isFacebook = true;
  account.userServerId = "3";
  const Json plain = logIn(LoginManager::Road::Account, "CG_PLAYER_LOGIN");
  EXPECT_EQ(plain["account"], "liubei");
  EXPECT_EQ(plain["password"], "peach");
  EXPECT_EQ(plain["cookieLogin"], 0);
  // The number sent is the platform plus one, so the desktop with 0 becomes 1.
  EXPECT_EQ(plain["deviceType"], 1);
  EXPECT_EQ(plain["deviceUUID"].get<std::string>().size(), 32u);
  EXPECT_FALSE(account.isFacebook);
  EXPECT_EQ(account.serverArr, std::vector<std::string>{"3"});
  EXPECT_TRUE(PlayerModelLocator::instance().herosAll.empty());
  EXPECT_TRUE(ItemModelLocator::instance().bags.empty());
  EXPECT_TRUE(QuestManager::instance().mainQuests.empty());

  LoginManager::hideLoading();
  global({{"useLoginV2", "0"}});
  LoginManager::cookie_token = "token";
  // The account still holds the name "liubei", yet a login by cookie has to send an empty one
  // along with the token.
  const Json cookie = logIn(LoginManager::Road::Cookie, "CG_PLAYER_LOGIN_V2");
  EXPECT_EQ(cookie["account"], "");
  EXPECT_EQ(cookie["cookieValue"], "token");
  EXPECT_EQ(cookie["cookieLogin"], 1);
  EXPECT_TRUE(Json::parse(cookie["extraInfo"].get<std::string>()).contains("deviceMAC"));
}

TEST_F(LoginTest, ARefusedQuickAccountIsReplacedOnceAndOnlyWhereItIsUnknown) {
  Talk talk;
  const int port = MessageManager::instance().currentPort();
  // Waits for the login of this very name before refusing it. A request sent earlier under another
  // name would otherwise pass for the new one.
  const auto refuse = [&](const std::string& name) {
    EXPECT_TRUE(until([&] {
      const Json login = talk.fields("CG_PLAYER_LOGIN");
      return login.is_object() && login["account"] == name;
    }));
    Talk::say("GC_LOGIN_FAILED", {{"errorMessage", "no"}});
  };
  account.userName = account.quickUserName = "quick";
  account.userPassword = account.quickUserPassword = "old";
  // The 2 after "ok" says that the account exists already, so making a new one would not help. The
  // player sees the server's reason and the stored password stays.
  answerWith("ok:2:5:quick:0:0:0", port);
  LoginManager::doLogin();
  refuse("quick");
  EXPECT_EQ(said(), "no ") << "it is known: the reason is another one";
  EXPECT_EQ(account.userPassword, "old");

  account.userName = account.quickUserName = "unknown";
  // The 1 says that the account is newly made, with 6 as its id. The login is repeated as "fresh",
  // and when that is refused as well, the reason is shown and no third account is asked for.
  answerWith("ok:1:6:fresh:new", port);
  LoginManager::doLogin();
  refuse("unknown");
  refuse("fresh");
  EXPECT_EQ(said(), "no ") << "not again and again";
  EXPECT_EQ(calls, 2);

  // This name differs from the quick account's, so the service isn't called and the count stays at
  // 2.
  account.userName = "own";
  LoginManager::doLogin();
  refuse("own");
  EXPECT_EQ(said(), "no ");
  EXPECT_EQ(calls, 2);
}

TEST_F(LoginTest, AServerThatNeverAnswersLocksNobodyOut) {
  Talk talk;
  answerWith("", MessageManager::instance().currentPort());
  LoginManager::doLogin();
  EXPECT_TRUE(until([&] { return !talk.fields("CG_PLAYER_LOGIN").is_null(); }));
  EXPECT_TRUE(ScreenManager::loadingState());
  // The connection stands but the login gets no answer. After this time the loading state has to
  // end by itself and a tip has to say why.
  Loop::turn(15s);
  EXPECT_FALSE(ScreenManager::loadingState());
  EXPECT_EQ(tips->take(), "checkNetwork ");
}

TEST_F(LoginTest, AClosedServerCanBeTriedAgainAtOnce) {
  int closed = 0;
  // Only the loading state is taken back here; nothing else is reset between the attempts. The
  // second round shows that a new attempt works right after the first one failed.
  NResponder::add(ApplicationCMD::ON_SERVER_CLOSED, scope, [&] {
    ++closed;
    LoginManager::hideLoading();
  });
  for (int i = 1; i <= 2; ++i) {
    LoginManager::doLogin();
    EXPECT_TRUE(until([&] { return closed == i; }));
  }
}

TEST_F(LoginTest, ANewLoginEndsTheOneThatStillLooksForItsServer) {
  int closed = 0;
  NResponder::add(ApplicationCMD::ON_SERVER_CLOSED, scope, [&] { ++closed; });
  // Serves as a mark: once it is no longer 0, the configuration has been read and the first login
  // is on its way to the server.
  GameConfig::loginPort = 0;
  LoginManager::doLogin();
  EXPECT_TRUE(until([] { return GameConfig::loginPort != 0; }, 0ms));
  // The second login goes to an address that leads nowhere, so it can't connect and hide what the
  // first one does. The first must not report a closed server after its time has run out.
  account.userServer = "nowhere";
  LoginManager::doLogin();
  Loop::turn(8s);  // the first one gives up a port, and looks for the next one
  Loop::turn(1s);
  EXPECT_EQ(closed, 0);
}

TEST_F(LoginTest, TheServersLearnWhichDeviceThisIs) {
  Device::setNetworkInterfaces({{"eth0", "02:00:00:00:00:01", "10.0.0.2"}});
  // Sets the device and the platform together, then works out the login data again. The type sent
  // is the platform plus one as a text: "1" for pc, "2" for android, "3" for ios.
  const auto know = [&](const std::string& kind) {
    Device::pretend(kind);
    SystemManager::platform = kind == "pc" ? 0 : kind == "android" ? 1 : 2;
    LoginManager::initLoginData();
    EXPECT_EQ(LoginManager::device, kind);
    EXPECT_EQ(LoginManager::deviceType, textOf(SystemManager::platform + 1));
  };
  know("pc");
  EXPECT_EQ(LoginManager::ip, "10.0.0.2");
  EXPECT_EQ(LoginManager::deviceUdid, md5("02:00:00:00:00:01"));
  // Two players on one computer share the network address, so its hash can't tell them apart. With
  // a storage of his own a player gets another id, which must stay the same on the next call.
  LoginManager::hasOwnStorage = true;
  know("pc");
  const std::string second = LoginManager::deviceUdid;
  EXPECT_NE(second, md5("02:00:00:00:00:01")) << "another player of the household";
  know("pc");
  EXPECT_EQ(LoginManager::deviceUdid, second);
  LoginManager::hasOwnStorage = false;
  know("android");
  EXPECT_EQ(LoginManager::deviceMac, "02:00:00:00:00:01");
  EXPECT_EQ(LoginManager::deviceModel + LoginManager::deviceOSVersion, "GT-113");
  know("ios");
  EXPECT_EQ(LoginManager::deviceUdid.size(), 32u);
  // Model and version are both cut from this one text: "iPad" without its numbers, and 17.2.
  // Joined, they give the "iPad17.2" checked below.
  Device::facts().system = "iPhone OS 17.2 iPad14,1";
  global({{"stateTD", "1"}});
  Kits::setAnswer(Vendors::DEVICE_INFO, "getDeviceIDFA", "00000000-0000-0000-0000-000000000000");
  LoginManager::initLoginData();
  EXPECT_EQ(LoginManager::deviceIdfa, "-1") << "many devices say so, and are no one player";
  Kits::setAnswer(Vendors::DEVICE_INFO, "getDeviceIDFA", "advertised");
  LoginManager::initLoginData();
  EXPECT_EQ(LoginManager::deviceModel + LoginManager::deviceOSVersion, "iPad17.2");
  // A usable advertising id is taken as it is, not hashed like the network address.
  EXPECT_EQ(LoginManager::deviceUdid, "advertised");
  // TearDown resets neither the vendors' answers nor the pretended device, so the test does it
  // here.
  Kits::setVendors(nullptr);
  Device::pretend("pc");
  Device::setNetworkInterfaces({});
}

TEST_F(LoginTest, AGuestTakesTheNextFreeNameOrIsTold) {
  int guests = 0;
  // This reply means that the name is taken, so the search goes on with another name until the
  // reply changes.
  answerWith("fail:2");
  GuestManager::init(scope, [&] { ++guests; });
  const std::string first = GuestManager::guestName;
  EXPECT_TRUE(until([&] { return GuestManager::guestName != first; }));
  answerWith("ok:7");
  EXPECT_TRUE(until([&] { return guests == 1; }));
  EXPECT_EQ(GuestManager::guestPassword.size(), 13u);
  EXPECT_GT(GuestManager::guestName, first);
  // Without an answer nobody knows whether the name is free. The player is told, and the callback
  // that would start the game isn't called.
  answerWith("none");
  GuestManager::init(scope, [&] { ++guests; });
  EXPECT_EQ(said(), "checkUserNameIOError ");
  EXPECT_EQ(guests, 1);
}

TEST_F(LoginTest, NoSecretOfAnAccountIsInTheLog) {
  std::string lines;
  Scope listening;
  Log::keepAll();
  // Collects the log while requests and answers with marked passwords go through. The marks all
  // begin with SECRET, so one search covers the five of them.
  Log::written().add(listening, [&](LogLevel, const std::string& line) { lines += line + "\n"; });
  answerWith("ok:1:6:quick:SECRET-1");
  LoginManager::quickUserRegister();
  EXPECT_TRUE(until([&] { return account.quickUserName == "quick"; }));
  LoginManager::createAccount("own", "SECRET-2");
  LoginManager::changePassword("own", "SECRET-2", "SECRET-3");
  EXPECT_TRUE(until([] { return !Loop::hasErrands(); }));  // each answer changes the account
  answerWith("ok:6:own:SECRET-4");
  LoginManager::loginByFacebookAccount("face", "SECRET-5");
  EXPECT_TRUE(until([&] { return account.isFacebook; }));
  // These two lines prove that the request and the answer were logged at all; without them an
  // empty log would pass the last check too.
  EXPECT_NE(lines.find("&fbid=face"), lines.npos);
  EXPECT_NE(lines.find("ok:6:own"), lines.npos);
  EXPECT_EQ(lines.find("SECRET"), lines.npos) << lines;
}

TEST_F(LoginTest, AQuickAccountAnswersForEveryReply) {
  // Numbers without a message of their own, or no number at all, count as a system error. "ok:1:5"
  // lacks the name and "ok:3:5:a" has a kind that isn't known, so neither may be taken for a
  // success.
  const std::pair<const char*, const char*> refusals[] = {{"fail:1", "formatError "},
                                                          {"fail:2", "registerQuickAccountFailed "},
                                                          {"fail:9", "systemError "},
                                                          {"fail", "systemError "},
                                                          {"ok:1:5", "returnError "},
                                                          {"ok:3:5:a", "accountTypeError "},
                                                          {"<html>", "returnError "},
                                                          {"", "returnError "},
                                                          {"none", "registerQuickAccountIOError "}};
  for (const auto& [text, told] : refusals) {
    answerWith(text);
    ScreenManager::setLoadingState(true);  // by the channel's sign-in
    LoginManager::quickUserRegister();
    EXPECT_EQ(said(), told) << text;
    EXPECT_FALSE(ScreenManager::loadingState()) << text;
  }
  // An address that isn't HTTP must be refused with a message of its own.
  ServiceModelLocator::getInstance().globalData = Data(Json{{"platformDomain", "file:///etc/"}});
  LoginManager::quickUserRegister();
  EXPECT_EQ(said(), "registerQuickAccountSecurityError ");
  global({});
  // The account name is still empty here, so the existing quick account may fill it in. Once the
  // name is "own", the same reply must leave it alone.
  answerWith("ok:2:5:old:x:0:y");
  LoginManager::quickUserRegister();
  EXPECT_EQ(said(), "accountExist ");
  EXPECT_EQ(account.userName, "old");
  EXPECT_FALSE(account.isFacebook);
  account.userName = "own";
  LoginManager::quickUserRegister();
  EXPECT_EQ(said(), "accountExist ");
  EXPECT_EQ(account.userName, "own") << "its password is stored beside it";
  answerWith("ok:1:6:quick:secret");
  // Set to 0 to count only the two calls that follow. They must lead to one request, or two
  // accounts could be made.
  calls = 0;
  LoginManager::quickUserRegister();
  LoginManager::quickUserRegister();  // a second touch
  EXPECT_TRUE(until([&] { return account.userID == "6"; }));
  EXPECT_EQ(calls, 1);
  EXPECT_TRUE(account.isQuickUser && LoginManager::isQuickUser());
  // Under another sign-in the account no longer counts as a quick user, while the second question,
  // which the last line asks, still says yes.
  GameConfig::loginSdk = "other";
  EXPECT_FALSE(LoginManager::isQuickUser());
  EXPECT_TRUE(LoginManager::isNoAccountQuickUser());

  GameConfig::language = "zh_TW";  // its dialog shows the account first
  std::string shown;
  // In this language the new account is only announced: the id 8 and the name "other" reach the
  // listener, but the account in use stays "quick".
  NResponder::add(ApplicationCMD::TW_GET_QUICK_USER_SUCCESS, scope,
                  [&](const auto& id, const auto& name, const auto&) { shown = id + name; });
  answerWith("ok:1:8:other:secret");
  LoginManager::quickUserRegister();
  EXPECT_TRUE(until([&] { return shown == "8other"; }));
  EXPECT_EQ(account.userName, "quick");
}

TEST_F(LoginTest, ANameIsFreeTakenOrUnknown) {
  // An empty text means that the name is free, so "no answer yet" needs a state of its own.
  // std::exchange brings that state back for the next case.
  std::optional<std::string> why;
  const std::pair<const char*, const char*> cases[] = {{"ok", ""},
                                                       {"fail:1", "formatError"},
                                                       {"fail:2", "userNameExist"},
                                                       {"fail:5", "systemError"},
                                                       {"none", "checkUserNameIOError"}};
  for (const auto& [text, expected] : cases) {
    answerWith(text);
    LoginManager::checkUserName(scope, "刘 备&x", [&](const std::string& told) { why = told; });
    EXPECT_TRUE(until([&] { return why.has_value(); }));
    EXPECT_EQ(std::exchange(why, {}), expected) << text;
  }
  EXPECT_TRUE(asked.find("?timestamp=") != asked.npos && asked.ends_with("&gameid=7")) << asked;
  // The name is encoded byte by byte in UTF-8, with %20 for the space. The & has to become %26, as
  // it would otherwise end the parameter and cut the name short.
  EXPECT_NE(asked.find("&username=%E5%88%98%20%E5%A4%87%26x&"), asked.npos) << asked;
  // The code -3 picks the text "error3"; the sign isn't part of the key.
  answerWith("fail:-3");
  LoginManager::changePassword("a", "b", "c");
  EXPECT_EQ(said(), "error3 ");
}

TEST_F(LoginTest, TheRolesDecideTheWayIntoTheGame) {
  Talk talk;
  // Without a role the way leads to making one. With a role it is entered at once, and its id goes
  // back as the text "9" although it came as a number.
  Talk::say("GC_ROLE_LIST");
  EXPECT_EQ(talk.asked(), "CG_INITROLE_TEMPLATE");
  Talk::say("GC_ROLE_LIST", {{"roles", {{{"roleUUID", 9}}}}});
  EXPECT_EQ(talk.asked(), "CG_ROLE_ENTER");
  EXPECT_EQ(talk.fields("CG_ROLE_ENTER")["roleUUID"], "9");
  Talk::say("GC_CHARACTER_DETAIL_INFO", {{"characterInfo", {{"name", "Liu"}, {"level", 3}}}});
  EXPECT_EQ(talk.asked(), "CG_ENTER_GAME");

  auto& player = PlayerModelLocator::instance();
  player.isSwitchAccount = false;
  // Nothing at all, a list and broken JSON: none of them may count as a switched account or
  // disturb the login.
  for (const char* nothing : {"", "[12]", "{userid"}) {
    Talk::say("GC_LOGIN_SUCCESS", {{"extraInfo", nothing}});
    EXPECT_FALSE(player.isSwitchAccount) << nothing;
  }
  Talk::say("GC_LOGIN_SUCCESS", {{"extraInfo", R"({"userid":12})"}});
  EXPECT_TRUE(player.isSwitchAccount);
  EXPECT_EQ(account.userID, "12");

  // The error code is inside the JSON text of extraInfo. On the desktop it turns the refusal into
  // a question about binding a phone, while on Android the server's own message is shown.
  const Json needsPhone{{"errorMessage", "no"}, {"extraInfo", R"({"errorCode":9})"}};
  Talk::say("GC_LOGIN_FAILED", needsPhone);
  EXPECT_EQ(tips->question->text, "mobileBind");
  SystemManager::platform = SystemManager::Android;
  Talk::say("GC_LOGIN_FAILED", needsPhone);
  EXPECT_EQ(tips->take(), "no ");
}

TEST_F(LoginTest, ABoundAccountTakesThePlaceOfTheQuickOne) {
  Talk talk;
  account.quickUserName = account.userName = "quick";
  account.quickUserPassword = account.userPassword = "q";
  account.isQuickUser = true;
  answerWith("ok:9");
  LoginManager::createAccount("own", "secret");
  EXPECT_TRUE(until([&] { return !talk.fields("CG_QUICKER_BIND").is_null(); }));
  EXPECT_EQ(talk.fields("CG_QUICKER_BIND")["account"], "own");
  // Reads the stored record over the account in memory, so the check sees what a new start of the
  // game would find.
  SystemManager::loadModel(account);
  EXPECT_EQ(account.userName + account.userPassword, "ownsecret") << "the answer may get lost";
  // The refusal has to undo what was stored ahead of the answer, so name and password of the quick
  // account are both back after loading.
  Talk::say("GC_QUICKER_BIND_RESULT", {{"success", 0}});
  SystemManager::loadModel(account);
  EXPECT_EQ(tips->take() + account.userName + account.userPassword, "accountBindFailed quickq");
  LoginManager::bindAccount("own", "secret");
  Talk::say("GC_QUICKER_BIND_RESULT", {{"success", 1}});
  EXPECT_EQ(tips->take() + account.userName, "accountBindSucceed own");
  EXPECT_FALSE(account.isQuickUser);
}

TEST_F(LoginTest, WhoComesWithAnAccountThatHasNoRealmMayBringTheOneOfHisQuickAccount) {
  Talk talk;
  answerWith("", MessageManager::instance().currentPort());
  const EmptyScreens screens({ScreenType::QUICK_LOGIN_SCREEN});
  ScreenManager::setCurrentScreen(ScreenType::QUICK_LOGIN_SCREEN);
  account.quickUserName = "quick", account.quickUserPassword = "q";
  account.isQuickUser = true;
  // Like a server that accepts the login of this name and of no other; waiting for the name keeps
  // an earlier login from being answered twice.
  const auto arrive = [&](const std::string& name) {
    EXPECT_TRUE(until([&] {
      const Json login = talk.fields("CG_PLAYER_LOGIN");
      return login.is_object() && login["account"] == name;
    }));
    Talk::say("GC_LOGIN_SUCCESS", {{"extraInfo", R"({"userid":12})"}});
  };
  account.userName = "own", account.userPassword = "secret";
  LoginManager::doLogin();
  arrive("own");
  EXPECT_FALSE(account.isQuickUser);
  // The account has no role while a quick account is known, so the player is asked first. The
  // request for making a role is held back until he refuses.
  Talk::say("GC_ROLE_LIST");
  ASSERT_TRUE(tips->question);
  EXPECT_TRUE(talk.fields("CG_INITROLE_TEMPLATE").is_null());
  tips->question->refuse.callBack();
  EXPECT_EQ(talk.asked(), "CG_HANDSHAKE CG_PLAYER_LOGIN CG_INITROLE_TEMPLATE");

  // Accepting logs in again as "quick", because the realm belongs to that account, and then asks
  // to bind it to "own".
  tips->question->accept.callBack();
  arrive("quick");
  EXPECT_EQ(talk.fields("CG_QUICKER_BIND")["account"], "own");
  Talk::say("GC_QUICKER_BIND_RESULT", {{"success", 0}, {"message", "too late"}});
  EXPECT_EQ(tips->take() + account.userName, "too late quick") << "nothing is lost";
  // The requests may come in over several turns of the loop, and each look takes away what is
  // there. Adding them up is needed to recognise the last one.
  std::string requests = talk.asked();
  LoginManager::bindAccount("own", "secret");
  EXPECT_TRUE(until([&] { return (requests += talk.asked()).ends_with("CG_PLAYER_LOGIN"); }));
  arrive("quick");
  EXPECT_EQ(talk.asked(), "CG_QUICKER_BIND");
  // The earlier question is still set and would be mistaken for a new one below.
  tips->question.reset();
  Talk::say("GC_ROLE_LIST");
  EXPECT_EQ(talk.asked(), "CG_INITROLE_TEMPLATE") << "there is no realm yet to bring";
  EXPECT_FALSE(tips->question);
  // The quick account has just shown an empty list of roles. This has to be remembered across the
  // change of account, so "own" isn't asked about a realm that doesn't exist.
  LoginManager::doLogin();  // the link was lost with the answer
  arrive("own");
  talk.asked();
  Talk::say("GC_ROLE_LIST");
  EXPECT_EQ(talk.asked(), "CG_INITROLE_TEMPLATE") << "nor is there now";
  // Takes that knowledge back, since a realm may now have come into being; the next empty list
  // raises the question again.
  LoginManager::realmBegins();
  Talk::say("GC_ROLE_LIST");
  EXPECT_TRUE(tips->question) << "there may be one now";
  Talk::say("GC_QUICKER_BIND_RESULT", {{"success", 1}});
  EXPECT_EQ(account.userName + account.userPassword, "ownsecret");
  Talk::say("GC_ROLE_LIST");
  EXPECT_EQ(talk.asked(), "CG_INITROLE_TEMPLATE") << "there is nothing left to bring";
}

// A film without pictures: with a count of 3, update reports nothing three times and the end on
// the fourth call. The mute flag is static because the film owns its decoder and the test can't
// reach it. Nothing sets the flag back, so the check for sound must come before the check for
// silence.
struct Frames final : FilmDecoder {
  explicit Frames(int count) : left(count) {}
  News update(Bitmap&) override { return left-- > 0 ? News::Nothing : News::Ended; }
  void pause(bool) override {}
  void mute() override { isMuted = true; }
  int left;
  static inline bool isMuted = false;
};

TEST_F(LoginTest, TheGameIsBackHoweverTheOpeningFilmEnds) {
  Film::setOpen([](const std::string&) { return std::make_unique<Frames>(3); });
  int over = 0;
  VideoPlayer::play(scope, "startup.mp4", [&] { ++over; });
  EXPECT_FALSE(Stage::game().visible());
  // Five frames, though the fourth call already ends the film, so the callback would have the
  // chance to run twice.
  for (int i = 0; i < 5; ++i) Loop::frame(25ms);
  EXPECT_TRUE(Stage::game().visible());
  EXPECT_EQ(over, 1);
  VideoPlayer::play(scope, "startup.mp4", [&] { ++over; });
  EXPECT_TRUE(Device::press(DeviceKey::Escape)) << "it isn't the game that is left";
  EXPECT_TRUE(Stage::game().visible());
  EXPECT_EQ(over, 2);
  // With no film running the key isn't taken, so the press above was handled by the film.
  EXPECT_FALSE(Device::press(DeviceKey::Escape));
  VideoPlayer::play(scope, "startup.mp4", [&] { ++over; });
  // Ending the scope stops the film and shows the game again, but the callback belongs to that
  // scope and must not run: the count stays at 2.
  scope.end();  // the link is lost meanwhile
  EXPECT_TRUE(Stage::game().visible());
  for (int i = 0; i < 5; ++i) Loop::frame(25ms);
  EXPECT_EQ(over, 2);
  EXPECT_FALSE(Frames::isMuted);
  auto& sounds = SoundModelLocator::instance();
  sounds.setMusicOn(false);
  VideoPlayer::play(scope, "startup.mp4", [] {});
  EXPECT_TRUE(Frames::isMuted);
  // The setting is shared by the whole program and TearDown doesn't touch it. The scope is ended
  // next, so that the film is gone before its opener is taken away.
  sounds.setMusicOn(true);
  scope.end();
  Film::setOpen(nullptr);
}

TEST_F(LoginTest, ServersAreRememberedTheLatestFirst) {
  const std::pair<const char*, const char*> visits[] = {{"http://b/", ""},
                                                        {"http://a/", "3"},
                                                        {"http://b/", "5"},
                                                        {"http://a/", "3"},
                                                        {"http://review/", ""}};
  for (const auto& [url, id] : visits) {
    account.userServer = url, account.userServerId = id;
    account.addServer();
  }
  EXPECT_EQ(account.serverArr, (std::vector<std::string>{"http://review/", "3", "5"}));
}

TEST_F(LoginTest, SecretsLeaveThePlainRecord) {
  // A record with the password in clear text and some values of the wrong kind. The number 1
  // counts as true and "yes" doesn't, and a broken server list becomes an empty one without
  // spoiling the rest.
  Store::write("loginInfo", {{"userName", "liubei"},
                             {"userPassword", "clear"},
                             {"isFacebook", 1},
                             {"isQuickUser", "yes"},
                             {"servers", "[\"3\""}});
  SystemManager::loadModel(account);
  EXPECT_EQ(account.userPassword, "clear");
  EXPECT_TRUE(account.isFacebook);
  EXPECT_FALSE(account.isQuickUser);
  EXPECT_TRUE(account.serverArr.empty());
  // Saving moves the password out of the record. Emptying it in memory and loading again then
  // shows that it was kept elsewhere and not lost.
  SystemManager::saveModel(account);
  EXPECT_EQ(Store::read("loginInfo").dump().find("clear"), std::string::npos);
  account.userPassword.clear();
  SystemManager::loadModel(account);
  EXPECT_EQ(account.userPassword, "clear");
  // If the secret can't be read, loading must leave the password in memory as it is and not
  // overwrite it with nothing.
  Secrets::remove("loginInfo", "userPassword");  // as if it were locked while the game is away
  SystemManager::loadModel(account);
  EXPECT_EQ(account.userPassword, "clear");
}

}  // namespace
