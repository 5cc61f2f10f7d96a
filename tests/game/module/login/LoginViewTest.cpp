/*
 * Drives the login screens from outside: fields are filled, buttons are tapped, and the outcome is
 * read from tips, open windows, the login models and the requests sent. The account service is a
 * local peer run by the fixture; its address goes into the global data, so a signup travels over
 * HTTP and gets whatever reply the test has set. Much of this happens some time after the tap,
 * hence the waits with until(). The models and the vendor and browser hooks are shared by the
 * whole process, so fixture and tests have to put them back.
 */
#include <gtest/gtest.h>

#include "game/common/managers/LoginManager.h"
#include "game/common/managers/SDKManager.h"
#include "game/common/model/ServiceModelLocator.h"
#include "game/common/model/UIModelLocator.h"
#include "game/common/sdk/Adapter.h"
#include "game/constant/WindowType.h"
#include "game/module/login/QuickLoginScreen.h"
#include "game/module/login/ServiceTerms.h"
#include "platform/data/Text.h"
#include "platform/device/Device.h"
#include "platform/text/TextInput.h"
#include "support/City.h"
#include "support/TemporaryFolders.h"

namespace {

using Json = Talk::Json;

// Sets up one server and the rules for accounts. A name needs 4 to 16 characters, so "abc" fails
// and "liubei" passes. The password pattern allows lowercase letters alone, so "garden12" fails in
// a window that applies it.
struct LoginViewTest : testing::Test {
  void SetUp() override {
    // GTEST_SKIP returns from SetUp() at once and the test body is left out, but TearDown() still
    // runs, so it has to cope with a city that was not entered and with tips being null.
    if (!enterCity()) GTEST_SKIP() << "tools/edition has not run";
    tips = Tips::shown();
    service.serverList = {Data(Json{{"url", "http://luoyang/"}})};
    service.globalData = Data(Json{{"platformDomain", web()},
                                   {"userNameRegex", "^.{4,16}$"},
                                   {"userNameInfo", "bad name"},
                                   {"passWordRegex", "^[a-z]*$"}});
    // Assigning a fresh object resets the singleton in place, so references such as the member
    // account stay valid.
    account = LoginModelLocator();
  }
  void TearDown() override {
    account = LoginModelLocator();
    service.serverList.clear();
    service.globalData = {};
    service.serverData.reset();
    service.appData.reset();
    // The channel test leaves its last channel here, which the next test would otherwise log in
    // with.
    GameConfig::loginSdk = "public";
    // The vendor hook of the channel test writes to a string local to one round of its loop, so it
    // has to go before anything else calls it.
    Kits::setVendors(nullptr);
    Adapter::endRun();
    leaveCity();
  }

  std::string web() const { return "http://127.0.0.1:" + std::to_string(peer.port()) + "/"; }
  // The form in which tips->take() gives a message: the words and a blank. An empty key gives an
  // empty string, which in the tables stands for no tip at all.
  static std::string text(const std::string& key) {
    return key.empty() ? "" : LocaleManager::getString("login." + key + ".@text") + " ";
  }
  // Makes the window current, waits until it has opened and gathers its fields anew, so that an
  // index into fields refers to this window and not to the one before.
  static void open(int window) {
    WindowManager::setCurrentWindow(window);
    until([=] { return WindowManager::isOpen(window); });
    fields.clear();
    collect(*WindowManager::getWindow(window));
  }
  // Goes through the children in order and descends into containers, so the index of a field
  // follows its place in the window. In the signup windows that gives 0 for the name, 1 for the
  // password and 2 for its repetition.
  static void collect(Container& inside) {
    for (const auto& child : inside.children()) {
      if (const auto field = std::dynamic_pointer_cast<TextInput>(child)) {
        fields.push_back(field);
      } else if (const auto container = std::dynamic_pointer_cast<Container>(child)) {
        collect(*container);
      }
    }
  }

  // Static, as open() and collect() are. It therefore outlives a test and keeps fields of a closed
  // window until the next open() clears it.
  static inline std::vector<Ptr<TextInput>> fields;
  TemporaryFolders folders;
  // Both must stand before the peer, whose handler uses them: members are destroyed in reverse
  // order, so the strings outlast the peer.
  std::string asked, answer = "ok:5";  // of the account service
  // A refusal is also sent with status 200, since success or failure is told by the body. The
  // length is counted from the answer, 4 for "ok:5", so that the client knows where the body ends.
  Peer peer{[this](const std::string& request) {
    asked = request;
    return "HTTP/1.1 200 OK\r\nContent-Length: " + std::to_string(answer.size()) + "\r\n\r\n" +
           answer;
  }};
  Ptr<Tips> tips;
  LoginModelLocator& account = LoginModelLocator::instance();
  ServiceModelLocator& service = ServiceModelLocator::getInstance();
};

}  // namespace

TEST_F(LoginViewTest, EachChannelSignsInItsOwnWay) {
  // Two channels share the button VJtencentQQ but call functions that differ in nothing but case,
  // loginByqq and loginByQQ, so the comparison has to be exact.
  const struct {
    const char *channel, *button, *asked;
  } cases[] = {{"tencentky", "VJtencentQQ", "loginByqq"},
               {"tencent", "VJtencentWX", "loginByWeixin"},
               {"iosmsdk", "VJtencentQQ", "loginByQQ"},
               {"kakaoShop", "btn_kakao_login", "login"},
               {"360", "dl-jinru", "login"}};
  for (const auto& [channel, button, asked] : cases) {
    GameConfig::loginSdk = channel;
    // Emptied so that the wait below ends with the server data of this round and not with what the
    // last channel left.
    service.serverData.reset();
    std::string said;
    Adapter::endRun();
    Kits::setVendors(
        [&](const auto&, const std::string& function, const auto&) { said = function; });
    const auto screen = make<QuickLoginScreen>();
    screen->show(LayerManager::getLayer(Layer::Top));
    ASSERT_TRUE(until([&] { return service.serverData.has_value(); })) << channel;
    LoginManager::haveUserPlatform = true;
    const auto shown = UIModelLocator::getUI(button);
    ASSERT_TRUE(shown && shown->visible()) << channel;
    tapOn(*shown);
    EXPECT_EQ(said, asked) << channel;
    screen->hide();
  }
}

// A higher version with forceUpdate 1 brings a question without a refusal. Accepting it opens the
// address from the global data, and the login stops there, which shows in the SDK not being
// initialized.
TEST_F(LoginViewTest, WhoeverMustUpdateGetsNoFurther) {
  service.appData = Data(Json{{"version", "99.0"}, {"forceUpdate", "1"}, {"updateUrl", ""}});
  service.globalData = Data(Json{{"updateUrl", "http://new/"}, {"updateInfo", "update!"}});
  std::string browsed;
  Device::setBrowser([&](const std::string& url) { browsed = url; });
  Adapter::endRun();
  const auto screen = make<QuickLoginScreen>();
  screen->show(LayerManager::getLayer(Layer::Top));
  for (int i = 0; i < 2; ++i) {  // where the system doesn't end the game, it is asked again
    ASSERT_TRUE(until([&] { return tips->question.has_value(); }));
    // Takes the question and leaves none behind, so the wait in the second round can end only with
    // a new one. With the old one still there it would end at once and prove nothing.
    const AlertRequest question = *std::exchange(tips->question, {});
    EXPECT_EQ(question.text, "update!");
    EXPECT_FALSE(question.hasRefuse);
    question.accept.callBack();
    EXPECT_EQ(std::exchange(browsed, {}), "http://new/");
  }
  EXPECT_FALSE(SDKManager::isInitialized());
  screen->hide();
  // The hook refers to a local string, so it must be gone before this function returns.
  Device::setBrowser(nullptr);
}

// The counterpart of the test above: with forceUpdate 0 the same version 99.0 is merely offered,
// and the login goes on behind the question.
TEST_F(LoginViewTest, WhoeverMayRefuseAnUpdateIsInTheGameAllTheSame) {
  service.appData = Data(Json{{"version", "99.0"}, {"forceUpdate", "0"}});
  service.globalData = Data(Json{{"updateInfo", "update!"}, {"autoLoginOfften", "0"}});
  std::string browsed;
  Device::setBrowser([&](const std::string& url) { browsed = url; });
  Adapter::endRun();
  const auto screen = make<QuickLoginScreen>();
  screen->show(LayerManager::getLayer(Layer::Top));
  ASSERT_TRUE(until([&] { return tips->question.has_value(); }));
  EXPECT_TRUE(tips->question->hasRefuse);
  // Refusing needs no callback, because the login has not been waiting for an answer.
  EXPECT_FALSE(tips->question->refuse.callBack);
  EXPECT_TRUE(SDKManager::isInitialized()) << "nothing waits for his answer";
  EXPECT_FALSE(service.isAutoLogin);
  EXPECT_EQ(browsed, "");
  screen->hide();
  Device::setBrowser(nullptr);
}

// Each row fills the three fields, presses the button and names the tip it expects; no tip means
// that the account is made. The first rule broken is the one told, in the order name, password,
// repetition. A missing repetition is told as a missing password, as the row with "peach" and
// nothing after it shows.
TEST_F(LoginViewTest, AnAccountIsMadeOnlyOfWhatWillDo) {
  constexpr int ANY = WindowType::DIALOG_CREATE_ACCOUNT, TW = WindowType::DIALOG_CREATE_ACCOUNT_TW;
  // The lengths lie just around the limits. The first window refuses 5 and 21 letters but lets the
  // 6 of "garden" through to the comparison. The TW window refuses 7 and 17 and takes the 8 of
  // "mygarden"; it also applies the password pattern, which the first does not, as " garden" with
  // its blank passes there.
  const struct {
    int window;
    std::string name, password, repeated, told;
  } cases[] = {{ANY, "", "", "", text("nullAccount")},
               {ANY, "   ", "", "", "bad name "},
               {ANY, "liubei", "", "", text("nullPW")},
               {ANY, "liubei", "peach", "", text("nullPW")},
               {ANY, "liubei", "peach", "peach", text("tipPW")},
               {ANY, "liubei", std::string(21, 'a'), std::string(21, 'a'), text("tipPW")},
               {ANY, "liubei", "garden", "peachs", text("tipConfirmPW")},
               {ANY, "liubei", " garden", " garden", ""},
               {TW, "", "", "", text("nullAccount")},
               {TW, "abc", "", "", "bad name "},
               {TW, "liubei", "gardens", "gardens", text("tipPW")},
               {TW, "liubei", std::string(17, 'a'), std::string(17, 'a'), text("tipPW")},
               {TW, "liubei", "garden12", "garden12", text("tipPWError")},
               {TW, "liubei", "mygarden", "mygardes", text("tipConfirmPW")},
               {TW, " liubei ", "mygarden", "mygarden", ""}};
  for (const auto& [window, name, password, repeated, told] : cases) {
    // A refused row leaves the window open for the next one, while an accepted row closes it. The
    // last row of the first window is accepted, so it is closed before the TW window opens.
    if (!WindowManager::isOpen(window)) open(window);
    // Leaving a field can make the TW window judge it. So the focus is taken away before the row
    // is filled in, and the tip this may cause is thrown away by the take() below.
    Keyboard::setFocus(nullptr);
    ASSERT_EQ(fields.size(), 3u);
    fields[0]->setText(name), fields[1]->setText(password), fields[2]->setText(repeated);
    tips->take();
    const auto label = window == ANY ? text("createAccount") : text("login");
    // text() ends in a blank that the caption on the button does not have, so it is cut off before
    // the search.
    tapOn(*read(label.substr(0, label.size() - 1), *WindowManager::getWindow(window)));
    EXPECT_EQ(tips->take(), told) << name << " " << password;
    EXPECT_EQ(WindowManager::isOpen(window), !told.empty());
    if (!told.empty()) continue;
    EXPECT_TRUE(until([&] { return account.userID == "5"; }));
    // The name goes out without the blanks around it, so " liubei " is sent as liubei. The
    // password keeps its blanks, which are escaped.
    const auto wanted = "username=liubei&password=" + escapedValue(password);
    EXPECT_NE(asked.find(wanted), std::string::npos) << asked;
    // Cleared so that the next accepted row waits for its own reply instead of finding this one.
    account.userID.clear();
  }
}

// The window opens with the focus in the name, Tab leads on to the password, and Enter sends from
// either field. Pressed too early, it gives a tip and leaves the window open.
TEST_F(LoginViewTest, WhoTypesLogsInWithoutTheMouse) {
  open(WindowType::DIALOG_LOGIN);
  EXPECT_TRUE(fields[0]->hasFocus());
  Keyboard::type("liubei");
  Keyboard::press({0, Key::Enter});
  EXPECT_EQ(tips->take(), text("nullPW"));
  Keyboard::press({0, Key::Tab});
  Keyboard::type(" 吕gar den ");  // unseen, as dots, 吕 would never be noticed
  Keyboard::press({0, Key::Enter});
  // The character outside ASCII was dropped on typing, while the blanks at both ends and in the
  // middle count as part of the password.
  EXPECT_EQ(account.userName + ":" + account.userPassword, "liubei: gar den ");
  EXPECT_FALSE(WindowManager::isOpen(WindowType::DIALOG_LOGIN));
}

// What was typed comes back after the service has refused it, but not after a success and not when
// the window was merely hidden.
TEST_F(LoginViewTest, ARegistrationOpensEmptyUnlessItWasRefused) {
  constexpr int WINDOW = WindowType::DIALOG_CREATE_ACCOUNT;
  const auto typed = [] { return fields[0]->text() + fields[1]->text() + fields[2]->text(); };
  const auto create = [&](const std::string& reply) {
    // Set before the tap, because the peer reads it when the request arrives.
    answer = reply;
    const auto label = text("createAccount");
    tapOn(*read(label.substr(0, label.size() - 1), *WindowManager::getWindow(WINDOW)));
  };
  open(WINDOW);
  Keyboard::setFocus(nullptr);
  fields[0]->setText("liubei"), fields[1]->setText("garden"), fields[2]->setText("garden");
  create("fail:2");
  // A signup that passes the checks closes the window, so finding it open means that the refusal
  // has brought it back.
  EXPECT_TRUE(until([] { return WindowManager::isOpen(WINDOW); }));
  EXPECT_EQ(typed(), "liubeigardengarden");
  create("ok:5");
  EXPECT_TRUE(until([&] { return account.userID == "5"; }));
  open(WINDOW);
  EXPECT_EQ(typed(), "");
  fields[1]->setText("peach");
  WindowManager::hideAllWindow();
  open(WINDOW);
  EXPECT_EQ(typed(), "");
}

TEST_F(LoginViewTest, ANewPasswordIsJudgedAsSoonAsItIsTyped) {
  open(WindowType::DIALOG_CREATE_ACCOUNT_TW);
  // Losing the focus is what gets a field judged, so the text is set while the field has it and
  // the focus is then dropped. The result is the tip this caused.
  const auto type = [&](std::size_t field, const std::string& typed) {
    fields[field]->focus();
    fields[field]->setText(typed);
    Keyboard::setFocus(nullptr);
    return tips->take();
  };
  EXPECT_EQ(type(0, "abc"), "bad name ");
  EXPECT_EQ(type(1, ""), text("nullPW"));
  EXPECT_EQ(type(1, "garden"), text("tipPW"));
  EXPECT_EQ(type(1, "garden12"), text("tipPWError"));
  // The repetition is still empty, so a good password is not yet compared with anything.
  EXPECT_EQ(type(1, "mygarden"), "");
  EXPECT_EQ(type(2, "mygardes"), text("tipConfirmPW"));
  // The password is fine by itself, but the repetition still holds "mygardes". Changing either
  // field judges the pair.
  EXPECT_EQ(type(1, "yourgarden"), text("tipConfirmPW"));
  EXPECT_EQ(type(2, "yourgarden"), "");
  // An empty password in the field with the focus would give a tip if it were judged, so silence
  // shows that closing the window does not judge it.
  fields[1]->focus();
  fields[1]->setText("");
  WindowManager::hideAllWindow();  // whoever leaves is told nothing more
  EXPECT_EQ(tips->take(), "");
}

// Consent is given at first and is switched by the box or by its caption, while the words beside
// them open the notice. A check without consent returns false and leaves a tip.
TEST_F(LoginViewTest, TheTermsCanBeReadAndMustBeAgreedTo) {
  std::string browsed;
  Device::setBrowser([&](const std::string& url) { browsed = url; });
  service.globalData = Data(Json{{"platformDomain", "http://api.war.api.net/"}});
  Container& layer = LayerManager::getLayer(Layer::Top);
  const auto terms = layer.add(make<ServiceTerms>());
  const auto box = terms->children()[1], words = terms->children()[2];
  EXPECT_TRUE(terms->checkIsAgree());
  tapOn(*words);
  // Only the api. at the front of the host is cut off: api.war.api.net becomes war.api.net, with
  // the second api. kept.
  EXPECT_EQ(browsed, "http://war.api.net/notice.html");
  tapOn(*box);
  EXPECT_FALSE(terms->checkIsAgree());
  EXPECT_EQ(tips->take(), LocaleManager::getString("system.serviceTermsTip.@text") + " ");
  const auto caption = read(LocaleManager::getString("system.acceptTerms.@text"));
  ASSERT_TRUE(caption);
  tapOn(*caption);
  EXPECT_TRUE(terms->checkIsAgree());
  terms->removeFromParent();
  Device::setBrowser(nullptr);

  // The fixed kind asks the service for the address of the text, so the domain now has to point to
  // the local peer. A tap on its child 1, the place of the box in the other kind, does not
  // withdraw the consent.
  service.globalData = Data(Json{{"platformDomain", web()}});
  const auto fixed = layer.add(make<ServiceTerms>(ServiceTerms::Kind::Fixed));
  tapOn(*fixed->children()[1]);
  EXPECT_TRUE(until([&] { return asked.find("type=protocol_url") != std::string::npos; }));
  EXPECT_TRUE(fixed->checkIsAgree());
}

TEST_F(LoginViewTest, ANewRoleHasACountryALookAndANameThatFits) {
  Talk talk;
  GameConfig::containVideo = false;
  const auto look = [](int id, int sex) { return Json{{"id", id}, {"hairImg", id}, {"sex", sex}}; };
  Talk::say("GC_INITROLE_TEMPLATE", {{"templates", {look(4, 1), look(5, 1), look(6, 1)}},
                                     {"recommendCountry", 2},
                                     {"reward", 50}});
  const auto isShown = [](const char* button) {
    const auto shown = UIModelLocator::getUI(button);
    return shown && shown->isOnStage();
  };
  const auto press = [&](const char* button) {
    ASSERT_TRUE(until([&] { return isShown(button); }));
    tapOn(*UIModelLocator::getUI(button));
  };
  ASSERT_TRUE(until([&] { return isShown("dl_kaishiyouxi"); }));
  // This name comes before the game has asked for one, and the request must still go out once
  // afterwards.
  Talk::say("GC_LOGIN_GET_NAME", {{"name", "nobody asked"}});
  press("dl_kaishiyouxi");
  EXPECT_EQ(talk.asked(), "CG_LOGIN_GET_NAME");  // once, as all are of one sex
  fields.clear();
  collect(LayerManager::getLayer(Layer::Screen));
  ASSERT_EQ(fields.size(), 1u);
  Talk::say("GC_LOGIN_GET_NAME", {{"name", "刘玄德"}});
  EXPECT_EQ(fields[0]->text(), "刘玄德");
  // A name may be 10 wide, with 1 for a Latin letter and 2 for a Chinese character. "ab一二三四" is 2
  // + 8 = 10, so the c after it is lost. "abc一二三" is 3 + 6 = 9, and as 四 would make it 11, it is
  // dropped whole.
  const std::pair<const char*, const char*> names[] = {{"一二三四五六", "一二三四五"},
                                                       {"elevenlette", "elevenlett"},
                                                       {"ab一二三四c", "ab一二三四"},
                                                       {"abc一二三四", "abc一二三"}};
  for (const auto& [typed, kept] : names) {
    fields[0]->setText(typed);
    EXPECT_EQ(fields[0]->text(), kept);
  }
  Talk::say("GC_LOGIN_GET_NAME", {{"name", "太迟"}});
  EXPECT_EQ(fields[0]->text(), "abc一二三") << "his own name stays";
  press("btnCreate");
  EXPECT_EQ(talk.asked(), "CG_CREATE_ROLE");
  const Json role = talk.fields("CG_CREATE_ROLE");
  EXPECT_EQ(role["countryid"], 2);
  EXPECT_EQ(role["name"], "abc一二三");
  // Which of the three looks is chosen is left open, so any of their ids will do.
  EXPECT_TRUE(role["id"] >= 4 && role["id"] <= 6);
}
