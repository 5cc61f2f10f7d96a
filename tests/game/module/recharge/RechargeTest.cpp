/*
 * Opens the windows where gold is bought and checks what leaves the client for each edition of the
 * game. A test sets the edition, opens a window, plays the server's part with Talk::say, taps what
 * read finds on the screen and compares the requests gathered by talk. A bare talk->asked() drops
 * what was sent so far, so it has to stand just before the step under test. Edition, store and
 * player settings live in shared objects, so what a test changes there must be put back for the
 * next one.
 */
#include "framework/managers/SystemManager.h"
#include "game/common/managers/ManagerRecharge.h"
#include "game/common/model/ServiceModelLocator.h"
#include "game/common/model/UIModelLocator.h"
#include "game/common/sdk/IosKits.h"
#include "game/constant/ApplicationCMD.h"
#include "platform/device/Device.h"
#include "support/CityTest.h"

namespace {

using Json = Talk::Json;

// The item id is built from the amount of gold: offer(1, 6, 60) carries "gold60", which comes back
// as the last part of some order tokens below.
Json offer(int id, int money, int gold) {
  return {{"chargeID", id},
          {"platformMoney", money},
          {"gold", gold},
          {"extraInfo", {{"itemId", "gold" + std::to_string(gold)}}}};
}

struct RechargeTest : CityTest {
  void SetUp() override {
    CityTest::SetUp();
    // With statusMask true a purchase goes out directly; the tests of a first purchase set it to
    // false themselves.
    player.statusMask = true;
    WindowManager::setWindowOpenList({2601, 5113});
  }
  void TearDown() override {
    // The player and the service model outlive the test, so the role is ended and both flags are
    // put back before the base class tears down the rest.
    NResponder::dispatch(ApplicationCMD::ROLE_END);
    player.statusMask = true;
    ServiceModelLocator::getInstance().isCheckVersion = false;
    CityTest::TearDown();
  }

  // The game as if it had just started as this edition.
  static void begin(const char* channel, const char* language, int platform) {
    // The edition must be set before the modules are registered and the window manager is
    // initialized, so that both start under it. Since one test runs through several editions, the
    // windows of the former one are hidden and forgotten first.
    GameConfig::loginSdk = channel;
    GameConfig::language = language;
    GameConfig::platform = platform;
    WindowManager::hideAllWindow();
    WindowManager::forgetWindows();
    registModules();
    WindowManager::initialize();
    WindowManager::setWindowOpenList({2601});
    NResponder::dispatch(ApplicationCMD::ROLE_END);
  }
  // Press and release fall into separate steps of the loop, so each is handled in its own turn.
  // This is for a place without a text by which read could find it.
  static void tapAt(Point point) {
    Stage::touches().press(point);
    Loop::step();
    Stage::touches().release(point);
    Loop::step();
  }

  std::string buy() { return text("Recharge.btnExchange"); }
  // The offers are told only after the window is open, as an answer to it. The result is false if
  // the window does not open or if no buy button appears.
  bool openWith(const Json& offers, int window = 2601) {
    if (!open(window)) return false;
    Talk::say("GC_CHARGE_LIST", {{"charges", offers}});
    return appears(buy());
  }

  PlayerModelLocator& player = PlayerModelLocator::instance();
};

}  // namespace

TEST_F(RechargeTest, EachEditionSellsGoldInItsOwnWay) {
  // With the one offer of 6 for 60 gold, the token shows how each edition writes an order:
  // "6|60金币" is money and gold, "600|60金币" has the money times 100, and "6|60金币|gold60" adds the
  // item id. Editions without offers send "0". The channel "public" appears twice, since platform
  // 2 alone turns its exchange into an order. An empty token means that none is checked.
  const struct {
    const char *channel, *language;
    int platform;
    const char *request, *token;
    bool hasOffers = true;  // or one button, and the channel shows the rest
  } editions[] = {{"public", "zh_CN", 0, "CG_CHARGE_EXCHANGE", ""},
                  {"wdj", "zh_CN", 0, "CG_REQUEST_ORDER_ID", "6|60金币"},
                  {"qidian", "zh_CN", 0, "CG_REQUEST_ORDER_ID", "600|60金币"},
                  {"fox", "zh_CN", 0, "CG_REQUEST_ORDER_ID", "6|60金币|gold60"},
                  {"publicvn", "vi_VN", 0, "CG_REQUEST_ORDER_ID", "6|60金币|gold60"},
                  {"public", "zh_CN", 2, "CG_REQUEST_ORDER_ID", "6|60金币|gold60"},
                  {"cnosny", "zh_CN", 0, "CG_REQUEST_ORDER_ID", "0", false},
                  {"kakao", "ko_KR", 0, "CG_REQUEST_ORDER_ID", "0", false},
                  {"uc", "zh_CN", 0, "CG_REQUEST_ORDER_ID", "0", false}};
  for (const auto& edition : editions) {
    begin(edition.channel, edition.language, edition.platform);
    // A single offer is wrapped with Json::array, because braces around one Json value may be read
    // as a copy of that value and not as a list.
    ASSERT_TRUE(edition.hasOffers ? openWith(Json::array({offer(1, 6, 60)})) : open(2601));
    for (int frame = 0; frame < 20; ++frame) DeviceWindow::step();
    // Opening the window sends requests of its own; they are dropped here so that the comparison
    // sees only what the taps caused.
    talk->asked();
    // The second tap comes while the first request is still unanswered and must not send another.
    for (int tap = 0; tap < 2; ++tap) edition.hasOffers ? tapOn(*read(buy())) : tapAt({288, 520});
    EXPECT_EQ(talk->asked(), edition.request) << edition.channel << ", and only once";
    if (*edition.token) {
      EXPECT_EQ(talk->fields("CG_REQUEST_ORDER_ID")["token"], edition.token) << edition.channel;
    }
    // A refusal answers the request that is still open, so the next edition does not begin with a
    // purchase pending.
    Talk::say("GC_FAILED_MSG", {{"msg", ""}});
  }
}

TEST_F(RechargeTest, AStoreSellsToItsReviewersWithoutAQuestion) {
  begin("osnyios", "ko_KR", 0);
  OsnyIOSSdkManager::productsArr = {{"7", "60 Gold", "₩1,200"}, {"8", "300 Gold", "₩5,500"}};
  // In the test of the first purchase, statusMask false brings up window 5112 before anything is
  // sent. With isCheckVersion set, the order has to go out at the first tap instead.
  player.statusMask = false;
  ServiceModelLocator::getInstance().isCheckVersion = true;
  ASSERT_TRUE(open(2601));
  ASSERT_TRUE(appears(text("Recharge.btnBuy")));
  talk->asked();
  tapOn(*read(text("Recharge.btnBuy")));
  EXPECT_EQ(talk->asked(), "CG_REQUEST_ORDER_ID");
  // The button that read finds belongs to the second product. Its id and title, joined by a bar,
  // make the token, and the text "8" becomes the number 8 in chargeKindsID.
  EXPECT_EQ(talk->fields("CG_REQUEST_ORDER_ID")["token"], "8|300 Gold");
  EXPECT_EQ(talk->fields("CG_REQUEST_ORDER_ID")["chargeKindsID"], 8);
  OsnyIOSSdkManager::productsArr.reset();
}

// Its own store is paid at once, unless the edition is sold beside it, or sells nothing at all.
TEST_F(RechargeTest, APhoneFromTheStoreBuysThereAndOnlyOnce) {
  std::vector<std::string> paid;
  AppStore::startPayment = [&](const std::string& product) { paid.push_back(product); };
  auto& way = ServiceModelLocator::getInstance().rechargeType;
  // The recharge type is held by reference and changed for each edition, so its former value is
  // kept for the end of the test.
  const int usual = std::exchange(way, 1);
  Device::pretend("ios");
  SystemManager::platform = 2;
  // Only the empty channel with recharge type 1 may show the store's buy button. The second row
  // changes just the channel and the last two just the type, so each condition is tested by
  // itself.
  const struct {
    const char* channel;
    int rechargeType;
    bool isStore;
  } editions[] = {{"", 1, true}, {"iospp", 1, false}, {"", 2, false}, {"", 0, false}};
  for (const auto& [channel, rechargeType, isStore] : editions) {
    way = rechargeType;
    begin(channel, "zh_CN", 0);
    // The product is put in place after begin and before the window opens, so that the window
    // finds it when it is built.
    ManagerRecharge::rechargeArr = {{.identifier = "gold60", .title = "60 Gold", .price = 0.99}};
    paid.clear();
    ASSERT_TRUE(open(2601));
    Loop::step();
    EXPECT_EQ(appears(text("Recharge.btnBuy")), isStore) << channel << rechargeType;
    Talk::say("GC_FAILED_MSG", {{"msg", ""}});
    if (!isStore) continue;
    // Two taps must leave one entry in paid, which was emptied for this edition.
    for (int tap = 0; tap < 2; ++tap) tapOn(*read(text("Recharge.btnBuy")));
    EXPECT_EQ(paid, std::vector<std::string>{"gold60"});
  }
  way = usual;
  ManagerRecharge::rechargeArr.reset();
  // The former hook holds a reference to the local list paid, so it is replaced before that list
  // goes out of scope.
  AppStore::startPayment = [](const std::string&) {};
  SystemManager::platform = 0;
  Device::pretend("pc");
}

TEST_F(RechargeTest, AFirstPurchaseIsAskedForTheLargestOffer) {
  player.setProperty(&PlayerModelLocator::statusMask, false);
  ASSERT_TRUE(openWith({offer(1, 6, 60), offer(2, 648, 6480)}));
  // The buy button sends nothing yet: it leads to window 5112, which offers 648 for 6480 gold,
  // chargeID 2, and not the smaller offer of 6.
  tapOn(*read(buy()));
  ASSERT_TRUE(until([] { return WindowManager::isOpen(5112); }, 5ms));
  talk->asked();
  // The search is limited to window 5112, since the shop behind it lists the same offers. The
  // place is read once and tapped twice, so the second tap lands where the first did.
  const auto best = read("648元", *WindowManager::getWindow(5112));
  ASSERT_TRUE(best);
  tapOn(*best);
  tapOn(*best);
  EXPECT_EQ(talk->asked(), "CG_CHARGE_EXCHANGE") << "once, however often it is pressed";
  EXPECT_EQ(talk->fields("CG_CHARGE_EXCHANGE")["chargeID"], 2);
  // The change is made with setProperty because the open window has to hear of it and close by
  // itself.
  player.setProperty(&PlayerModelLocator::statusMask, true);
  EXPECT_FALSE(WindowManager::isActiving(5112)) << "it would still promise double gold";
}

TEST_F(RechargeTest, AnAnswerGoesToThePageThatAsked) {
  ASSERT_TRUE(open(2601));
  ASSERT_TRUE(open(5113));
  // Both pages ask with the same message, and the answer does not say for whom it is. So only one
  // question is out at a time: platformID 1 for the first page, and platformID 2 once that is
  // answered. An answer sent to the wrong page would fill the wrong array.
  talk->asked();
  EXPECT_EQ(talk->fields("CG_REQUEST_CHARGE_LIST")["platformID"], 1);
  Talk::say("GC_CHARGE_LIST", {{"charges", Json::array({offer(1, 6, 60)})}});
  EXPECT_EQ(player.androidRechargeArr.size(), 1u);
  EXPECT_EQ(player.pelloqRechargeArr.size(), 0u);
  EXPECT_EQ(talk->asked(), "CG_REQUEST_CHARGE_LIST") << "the next question";
  EXPECT_EQ(talk->fields("CG_REQUEST_CHARGE_LIST")["platformID"], 2);
  Talk::say("GC_CHARGE_LIST", {{"charges", Json::array({offer(1, 60, 60)})}});
  EXPECT_EQ(player.pelloqRechargeArr.size(), 1u);
}

TEST_F(RechargeTest, PaidGoldIsCelebratedWhateverItsRoad) {
  const auto tips = Tips::shown();
  // Gold travels under key 408 and the total under key 443, in two messages with a short step
  // between them, so the client has to match a rise in one with a rise in the other. The last
  // second gives a tip time to appear.
  const auto tell = [](int gold, int total) {
    for (const auto& [key, value] : {std::pair{408, gold}, {443, total}}) {
      Talk::say("GC_PROPERTY_CHANGED_NUMBER",
                {{"roleType", 1}, {"properties", {{{"key", key}, {"value", value}}}}});
      Loop::step(50ms);
    }
    Loop::step(1s);
  };
  NResponder::dispatch(ApplicationCMD::ON_GAME_ENTER);
  // The first numbers after entering are only a state to compare with. From there gold rises by
  // 120 and the total by 60, a purchase paid out twice, and the tip names 120. Then gold changes
  // by 280 and by -800 while the total stays at 360, which is no purchase.
  tell(500, 300);
  EXPECT_EQ(tips->take(), "") << "he has bought it before";
  Loop::step(3s);
  tell(620, 360);
  EXPECT_NE(tips->take().find("120"), std::string::npos) << "the first purchase is doubled";
  tell(900, 360);
  tell(100, 360);
  EXPECT_EQ(tips->take(), "") << "won, and spent";
}

TEST_F(RechargeTest, TheFirstGiftIsNamedAsItsWindowCloses) {
  const auto tips = Tips::shown();
  const auto tell = [](int state) {
    Talk::say(
        "GC_FIRST_CHARGE_PANEL",
        {{"state", state},
         {"prizes", {{{"prizeType", 2}, {"iconId", "1014"}, {"amount", 1}, {"name", "斧"}}}}});
  };
  // State 3 by itself names nothing. The prize is named only when state 3 follows state 2 and a
  // press in the open window, which also closes it.
  tell(3);
  EXPECT_EQ(tips->take(), "") << "he has it";
  ASSERT_TRUE(open(3801));
  tell(2);
  press("firstRecharge.btnLabelGetReward");
  tell(3);
  EXPECT_FALSE(WindowManager::isOpen(3801));
  EXPECT_NE(tips->take().find("斧"), std::string::npos);
}

TEST_F(RechargeTest, OffersThatNeverCameAreAskedForAgain) {
  ASSERT_TRUE(open(2601));
  talk->asked();
  // Questions for offers wait for one another, so one that is never answered must lapse. After 16
  // seconds without an answer, opening the window again has to ask anew.
  Loop::turn(16s);
  WindowManager::hideAllWindow();
  ASSERT_TRUE(open(2601));
  EXPECT_NE(talk->asked().find("CG_REQUEST_CHARGE_LIST"), std::string::npos);
}

TEST_F(RechargeTest, ADaysRewardIsClaimedWhereItStands) {
  WindowManager::setWindowOpenList({7803});
  ASSERT_TRUE(open(7803));
  const Json silver{{"bonusType", 3}, {"bonusValue", 500}};
  Talk::say("GC_CR_BONUS_INFOS",
            {{"dayIndex", 1}, {"bonus", {silver, silver, silver}}, {"state", {0, 3, 1}}});
  const std::string claim = text("KeepRecharge.canGetRewardBtn");
  ASSERT_TRUE(appears(claim));
  talk->asked();
  tapOn(*read(claim));
  EXPECT_EQ(talk->asked(), "CG_RECEIVE_CR_BONUS");
  EXPECT_EQ(talk->fields("CG_RECEIVE_CR_BONUS")["dayIndex"], 3) << "the one for all days";
  // The answer concerns a single day: state 2 turns its claim button into the one for a reward
  // already received.
  Talk::say("GC_CR_BONUS_INFO", {{"state", 2}, {"bonus", silver}, {"dayIndex", 3}});
  EXPECT_TRUE(appears(text("KeepRecharge.hasGetRewardBtn")));
  EXPECT_FALSE(read(claim));
}

TEST_F(RechargeTest, AReceiptGoesOutUntilTheServerHasAcceptedIt) {
  std::vector<std::string> finished;
  ManagerRecharge::listen();
  AppStore::finishTransaction = [&](const std::string& id) { finished.push_back(id); };
  const auto tell = [](const std::string& inside) {
    NResponder::dispatch(UPDATED_TRANSACTIONS,
                         "<all><transaction>" + inside + "</transaction></all>");
  };
  // The transaction carries two receipts, and the second is the one to be sent: "bmV3" is "new" in
  // Base64.
  const std::string bought =
      "<state>1</state><id>7</id><receipt>old</receipt><receipt2>new</receipt2>";
  talk->asked();
  tell(bought);
  EXPECT_EQ(talk->asked(), "CG_IOS_CHARGE_CHECK_ENCODING");
  EXPECT_EQ(talk->fields("CG_IOS_CHARGE_CHECK_ENCODING")["chargeData"], "bmV3");
  // The field name is spelled this way in the message and has to match. A pass of 0 must leave the
  // transaction unfinished.
  Talk::say("GC_IOS_CHARGE_CHECK", {{"pass", 0}, {"transcationId", "7"}});
  // Here transaction 8 wraps the earlier purchase 7 in its og element. Neither may be finished
  // before the server accepts the receipt.
  tell("<state>3</state><id>8</id><og>" + bought + "</og>");
  EXPECT_TRUE(finished.empty()) << "its gold is still to come";
  // Entering the game sends the unaccepted receipt once more. Only the answer with pass 1 finishes
  // the transaction, and under id 7.
  NResponder::dispatch(ApplicationCMD::ON_GAME_ENTER);
  EXPECT_NE(talk->asked().find("CG_IOS_CHARGE_CHECK_ENCODING"), std::string::npos);
  Talk::say("GC_IOS_CHARGE_CHECK", {{"pass", 1}, {"transcationId", "7"}});
  EXPECT_EQ(finished, std::vector<std::string>{"7"});
  AppStore::finishTransaction = [](const std::string&) {};
}

TEST_F(RechargeTest, AMembersFirstGiftHasItsPageUntilHeHasIt) {
  begin("public", "zh_CN", 2);
  // begin leaves only window 2601 in the list of open ones, so 2605 has to be added after it.
  WindowManager::setWindowOpenList({2601, 2605});
  ASSERT_TRUE(open(2605));
  const auto isShown = [] { return UIModelLocator::getUI("btn_qqvipnewer")->visible(); };
  EXPECT_FALSE(isShown()) << "nobody knows yet what he is";
  Talk::say("GC_TENCENT_PRIZE_LIST",
            {{"yellowVip", 1}, {"yellowVipLevel", 1}, {"newbiePrizes", Json::object()}});
  EXPECT_TRUE(isShown());
  // Only result 1 takes the button away; after a refusal the gift must remain within reach.
  Talk::say("GC_GET_TENCENT_PRIZE_RESULT", {{"prizeType", 2}, {"result", 0}});
  EXPECT_TRUE(isShown()) << "that was refused";
  Talk::say("GC_GET_TENCENT_PRIZE_RESULT", {{"prizeType", 2}, {"result", 1}});
  EXPECT_FALSE(isShown());
}
