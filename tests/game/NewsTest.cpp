/*
 * Sends server messages of many features and checks what reaches the player: questions, tips,
 * opened pages and events on the bus. Tips::shown puts a recording view in place, so a test can
 * read the last question and call its accept or refuse itself. Consumption results and other signs
 * are appended to outcomes, which makes both their number and their order part of each
 * expectation. Player, alert and login data live in shared instances, so several tests put a value
 * back before they end.
 */
#include <gtest/gtest.h>

#include "framework/bus/NResponder.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/model/AlertModelLocator.h"
#include "game/common/model/GameFuncModelLocator.h"
#include "game/common/model/LoginModelLocator.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/CardEvents.h"
#include "game/net/protocol/Arena.h"
#include "game/net/protocol/Bloc.h"
#include "game/net/protocol/Cardhero.h"
#include "game/net/protocol/Common.h"
#include "game/net/protocol/Cross.h"
#include "game/net/protocol/Engage.h"
#include "game/net/protocol/Material.h"
#include "game/net/protocol/Weapon.h"
#include "platform/data/Xml.h"
#include "platform/device/Device.h"
#include "support/Talk.h"
#include "support/TemporaryFolders.h"

namespace {

using Json = Talk::Json;

struct NewsTest : testing::Test {
  void SetUp() override {
    // The first consume element has type19 as an empty attribute and the second has it as a child
    // with text. A question reading "100 gold?" shows that the lookup gets past the first.
    LocaleManager::setLang(*Xml::read(
        "<l><consume type19='' /><consume><type19 text='{0} gold?'/><type26 text='{0} for {1}'/>"
        "<type30 text='{0} for {1}'/><type66 text='{0} for {1}'/></consume></l>"));
    // Listens to both results of each kind from 1 to 69. An event name is put together from
    // outcome and number, such as GC_CONSUME_COST_OK19, and is logged as "OK19 ".
    for (int kind = 1; kind < 70; ++kind) {
      for (const std::string outcome : {"OK", "CANCEL"}) {
        const std::string name = "GC_CONSUME_COST_" + outcome + textOf(kind);
        NResponder::add(Event<>(name.c_str()), scope,
                        [this, text = outcome + textOf(kind)] { outcomes += text + " "; });
      }
    }
    // All tests start with 100 gold in total, so a price of 100 can just be paid and 101 can't.
    player.goldOfCharge = 100, player.goldOfGift = 0;
  }
  void TearDown() override {
    TipManager::setView(nullptr);
    Device::setBrowser(nullptr);
    LocaleManager::setLang({});
  }
  static void price(int kind, int cost, const Json& parameters = Json::array(),
                    const char* extraInfo = "") {
    Talk::say("GC_CONSUME_COST", {{"consumeType", kind},
                                  {"cost", cost},
                                  {"consumeParameters", parameters},
                                  {"extraInfo", extraInfo}});
  }

  TemporaryFolders folders;
  Ptr<Tips> tips = Tips::shown();
  PlayerModelLocator& player = PlayerModelLocator::instance();
  Scope scope;
  std::string outcomes;
};

// The log at the end follows the steps: accepted, refused, accepted without enough gold, then two
// prices that need no question, then one with questions switched off. The last question stays
// unanswered and so adds nothing.
TEST_F(NewsTest, APaidActionIsAskedForPaidAndToldOnce) {
  Talk talk;
  price(19, 100, {4, 5});
  EXPECT_EQ(tips->question->text, "100 gold?");
  EXPECT_EQ(outcomes + talk.asked(), "");
  tips->question->accept.callBack();
  // Reading asked also empties it, as the next check for "" relies on. The fields of the last
  // request remain readable.
  EXPECT_EQ(talk.asked(), "CG_CONFIRM_CONSUME");
  // The parameters of the price must come back unchanged in the confirmation, as the server gets
  // them from there.
  EXPECT_EQ(talk.fields("CG_CONFIRM_CONSUME")["consumeParameters"], (Json{4, 5}));
  tips->question->refuse.callBack();
  price(19, 101);
  tips->question->accept.callBack();  // but the gold is short
  EXPECT_EQ(talk.asked(), "");
  // Clears the old question, so that finding none further down proves that the prices 0 and -1
  // were confirmed without asking.
  tips->question.reset();
  price(43, 0);
  price(19, -1);
  EXPECT_FALSE(tips->question);
  EXPECT_EQ(talk.asked(), "CG_CONFIRM_CONSUME CG_CONFIRM_CONSUME");
  AlertModelLocator::instance().changeState(AlertType::ALERT_CONSUME, false);
  price(19, 5);
  EXPECT_FALSE(tips->question);
  price(43, 5);
  EXPECT_TRUE(tips->question) << "this one can't be switched off";
  // The setting lives in a shared instance and would silence the questions of later tests.
  AlertModelLocator::instance().changeState(AlertType::ALERT_CONSUME, true);
  EXPECT_EQ(outcomes, "OK19 CANCEL19 CANCEL19 OK43 OK19 OK19 ");
}

// No Talk is created here, so there is no link to the server. Even a price of 0, which is
// otherwise confirmed at once, ends as cancelled.
TEST_F(NewsTest, WithoutALinkNothingIsPaid) {
  price(19, 0);
  EXPECT_EQ(outcomes, "CANCEL19 ");
}

TEST_F(NewsTest, TheQuestionTellsWhatThePriceIsFor) {
  player.towerPowerBuyAmount = 7, player.moneyTreeCost = 3;
  // Each row gives kind, parameters, extraInfo and the expected text for a price of 9. Kind 26
  // goes by the number of parameters: one gives 1, two give 10, three give 0. The two rows of kind
  // 66 must stay in this order, because the first uses up moneyTreeCost and the second finds 0. A
  // desc in extraInfo is shown as it is, with "{0}" left unfilled, while extraInfo without desc or
  // without valid JSON falls back to the usual text.
  const std::tuple<int, Json, const char*, const char*> cases[] = {
      {26, {1}, "", "9 for 1"},
      {26, {1, 1}, "", "9 for 10"},
      {26, {1, 1, 1}, "", "9 for 0"},
      {30, Json::array(), "", "9 for 7"},
      {66, {1}, "", "9 for 3"},
      {66, {1}, "", "9 for 0"},
      {19, {1}, R"({"desc":"{0}?"})", "{0}?"},
      {19, {1}, R"({"x":1})", "9 gold?"},
      {19, {1}, "no object", "9 gold?"}};
  for (const auto& [kind, parameters, extra, text] : cases) {
    price(kind, 9, parameters, extra);
    EXPECT_EQ(tips->question->text, text);
  }
}

TEST_F(NewsTest, SystemMessagesFindTheirPlace) {
  NResponder::add(ApplicationCMD::ADD_ANNOUNCE, scope,
                  [this](const std::string& text) { outcomes += "ticker:" + text; });
  const auto say = [](int type, const char* text) {
    Talk::say("GC_SYSTEM_MESSAGE", {{"content", text}, {"color", 0x00ff00}, {"showType", type}});
  };
  say(1, "a");
  EXPECT_EQ(tips->color, rgb(0x00ff00));
  // Type 3 is red whatever colour the message asks for; type 1 above keeps the green it was sent
  // with.
  say(3, "b");
  EXPECT_EQ(tips->color, rgb(0xff0000));
  // An empty text and the type 6 both leave no trace, neither as a tip nor in the ticker.
  say(1, "");
  say(6, "c");
  EXPECT_EQ(tips->take(), "a b ");
  say(4, "d");
  EXPECT_EQ(outcomes, "ticker:d");
  // Type 5 is a question that can only be accepted, hence no refuse.
  say(5, "e");
  EXPECT_EQ(tips->question->text, "e");
  EXPECT_FALSE(tips->question->hasRefuse);
}

TEST_F(NewsTest, NoticesWaitInTheirOrder) {
  auto& waiting = LoginModelLocator::instance().dataEventtip;
  waiting.reset();
  int steps = 0;
  NResponder::add(ApplicationCMD::EXECUTE_TUTORIAL, scope, [&] { ++steps; });
  // Sorted as text, 10 would come before 2. The expected "1 2 10 " needs a comparison by number.
  const Json notices{{{"orderNum", 10}}, {{"orderNum", 2}}, {{"orderNum", 1}}};
  // With isPop 0 the notices are stored but none is queued to pop up. The tutorial step is sent in
  // both cases, which makes two in all.
  Talk::say("GC_POP_MESSAGE", {{"notices", notices}, {"isPop", 0}});
  EXPECT_FALSE(waiting);
  EXPECT_EQ(LoginModelLocator::instance().notices.size(), 3U) << "they are there to be looked up";
  Talk::say("GC_POP_MESSAGE", {{"notices", notices}, {"isPop", 1}});
  std::string order;
  for (const auto& notice : *waiting) order += textOf(notice->orderNum) + " ";
  EXPECT_EQ(order, "1 2 10 ");
  EXPECT_EQ(steps, 2);
  waiting.reset();
}

TEST_F(NewsTest, AQuestionOpensOnePageAndOnlyFromTheWeb) {
  Talk talk;
  std::string opened;
  Device::setBrowser([&](const std::string& url) { opened += url + " "; });
  const auto answer = [](const char* url, const char* extraInfo) {
    Talk::say("GC_WEBURL_RESPONSE", {{"url", url}, {"extraInfo", extraInfo}});
  };
  constexpr auto OUTSIDE = R"({"openType":"1"})";
  // No page has been requested yet, so this answer must open nothing.
  answer("http://unasked/", OUTSIDE);
  for (const char* url : {"http://a/", "file:///etc/passwd", "https://b/"}) {
    CommonCGMessage::CG_REQUEST_WEBURL(1);
    // One request allows one answer. The second answer is ignored, also after the file address, so
    // a refused page uses up the request as well.
    answer(url, OUTSIDE);
    answer("http://more/", OUTSIDE);
  }
  CommonCGMessage::CG_REQUEST_WEBURL(1);
  // The request and the address are both fine here; the openType of 2 alone keeps the browser
  // shut.
  answer("http://c/", R"({"openType":2})");
  EXPECT_EQ(opened, "http://a/ https://b/ ");
}

TEST_F(NewsTest, ConstantsAndAnActivityAreKept) {
  // A list shorter than expected sets the constants it has and leaves the others at 0.
  Talk::say("GC_SYS_CONST", {{"intConstants", {5}}});
  EXPECT_EQ(player.chatWorldCost, 5);
  EXPECT_EQ(player.slaveExtraWorkCost, 0);
  Talk::say("GC_ALERT_BOX", {{"alertType", 4}, {"alertContent", "come"}});
  // Reads the flag and clears it in one step, since the player is shared with other tests.
  EXPECT_TRUE(std::exchange(player.outActivity_OpenEbale, false));
  EXPECT_FALSE(tips->question);
  Talk::say("GC_ALERT_BOX", {{"alertType", 2}, {"alertContent", "hear"}});
  EXPECT_EQ(tips->question->text, "hear");
}

TEST_F(NewsTest, FeaturesHearWhatConcernsThem) {
  using namespace ApplicationCMD;
  std::string heard;
  const auto tell = [&](const char* event, auto... values) {
    heard += event;
    ((heard += " " + textOf(values)), ...);
    heard += "; ";
  };
  // Fits both news events: a full list replaces what is shown, and without a list the single line
  // in added is new.
  const auto lines = [&](const std::optional<List<PrayCardHeroInfoData>>& all,
                         const std::string& added) {
    heard += all ? "lines" : "line " + added;
    if (all) {
      for (const auto& line : *all) heard += " " + line->news;
    }
    heard += "; ";
  };
  NResponder::add(GC_CARD_HERO_PANEL, scope,
                  [&](const auto& panel) { tell("prayer", panel.freeCD); });
  NResponder::add(GC_CARD_HERO_WORLD, scope, lines);
  NResponder::add(GC_CARD_HERO_PERSON, scope, lines);
  NResponder::add(GC_HERO_STAR_PERSONAL, scope, [&](int, int, const std::map<int, int>& rewards) {
    for (const auto& [point, reward] : rewards) tell("star", point, reward);
  });
  NResponder::add(GC_BLACK_MARKET_LIST, scope, [&] { tell("market"); });
  NResponder::add(GC_BLACK_MARKET_CD_TIME_UPDATE, scope, [&](int left) { tell("wait", left); });
  NResponder::add(GC_WEAPON_REWARD_PANEL, scope, [&](int panel) { tell("weapons", panel); });
  NResponder::add(GC_CHALLENGE_REWARD_PANEL, scope, [&](int panel) { tell("level", panel); });
  NResponder::add(GC_WEAPON_LIST, scope, [&] { tell("gems", int(player.canInlay)); });
  NResponder::add(GC_STOP_MOVE, scope, [&](int hero, int city, WorldType world) {
    tell("stop", hero, city, int(world));
  });
  NResponder::add(GC_CROSS_KILL_TITLE, scope,
                  [&](int title, int kills) { tell("war", title, kills); });
  NResponder::add(GC_ARENA_PANEL, scope, [&](const ArenaGCMessage::GC_ARENA_PANEL& panel) {
    tell("arena", panel.rank, panel.desc);
  });
  NResponder::add(GC_DETAIL_BLOC, scope, [&](const auto& detail, int recommend) {
    tell("bloc", detail->startGold, detail->bloc->blocId, recommend);
  });

  const auto news = [](int order, const char* text) {
    return Json{{"order", order}, {"news", text}};
  };
  const auto star = [](int id, const Json& values) {
    Json bonuses = Json::array();
    for (const Json& value : values) bonuses.push_back({{"bonusValue", value}});
    return Json{{"id", id}, {"pointBonusList", bonuses}};
  };
  // Rows run in order and some depend on it. The second weapon list has no extraInfo and must turn
  // canInlay off again after the first turned it on. In the star row the later entry for 101
  // replaces the earlier one, and an empty bonus list counts as 0. News lines are sorted by order,
  // so 5, 10, 2 come out as a, b, c.
  const std::tuple<const char*, Json, const char*> cases[] = {
      {"GC_CARD_HERO_PANEL",
       {{"freeCD", 30}, {"worldNews", {news(5, "b"), news(10, "c"), news(2, "a")}}},
       "prayer 30; lines a b c; "},
      {"GC_CARD_HERO_WORLD_SINGLE", news(3, "d"), "line d; "},
      {"GC_CARD_HERO_PERSON_LIST", {{"persionNews", {news(2, "f"), news(1, "e")}}}, "lines e f; "},
      {"GC_HERO_STAR_PERSONAL",
       {{"pointBonusInfos", {star(101, {5, 6}), star(102, Json::array()), star(101, {3})}}},
       "star 101 3; star 102 0; "},
      {"GC_BLACK_MARKET_LIST", {{"leftExchangeCDTime", 9}}, "market; wait 9; "},
      {"GC_CHALLENGE_REWARD_PANEL", {{"panelId", 1}}, "weapons 1; "},
      {"GC_CHALLENGE_REWARD_PANEL", {{"panelId", 2}}, "level 2; "},
      {"GC_WEAPON_LIST", {{"extraInfo", R"({"canInlay":true})"}}, "gems 1; "},
      {"GC_WEAPON_LIST", Json::object(), "gems 0; "},
      {"GC_STOP_MOVE", {{"heroID", 5}, {"currentCityID", 12}}, "stop 5 12 0; "},
      {"GC_CROSS_STOP_MOVE", {{"heroID", 5}, {"currentCityID", 12}}, "stop 5 12 1; "},
      {"GC_CROSS_KILL_TITLE", {{"killCount", 40}, {"title", 3}}, "war 3 40; "},
      {"GC_ARENA_PANEL", {{"rank", 7}, {"desc", "help"}}, "arena 7 help; "},
      {"GC_DETAIL_BLOC",
       {{"detail", {{"startGold", 20}, {"bloc", {{"blocId", 7}}}}}, {"recommend", 1}},
       "bloc 20 7 1; "}};
  for (const auto& [message, fields, expected] : cases) {
    Talk::say(message, fields);
    // Takes the log and empties it, so that a row can't pass or fail by what an earlier one left.
    EXPECT_EQ(std::exchange(heard, {}), expected) << message;
  }
}

TEST_F(NewsTest, EachNewMailShowsItsNotice) {
  auto& functions = GameFuncModelLocator::instance();
  functions.openEmail = false;
  const auto button = make<Owner>();
  // Binding reports the present value at once, which is the first "hidden " in the log.
  functions.bind(&GameFuncModelLocator::openEmail, button.get(),
                 [this](bool isShown) { outcomes += isShown ? "shown " : "hidden "; });
  Talk::say("GC_HAS_NEW_MAIL");
  // Hides the notice through setProperty, which tells the listeners, so the second mail has
  // something to show again.
  functions.setProperty(&GameFuncModelLocator::openEmail, false);
  Talk::say("GC_HAS_NEW_MAIL");
  EXPECT_EQ(outcomes, "hidden shown hidden shown ");
  functions.openEmail = false;
}

}  // namespace
