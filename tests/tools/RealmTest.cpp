// What all server rules lean on: time, what is kept, paid actions, and what players are told.
#include <gtest/gtest.h>

#include <algorithm>
#include <thread>

#include "game/constant/CapitalType.h"
#include "game/constant/ConsumeType.h"
#include "server/rules/Battle.h"
#include "server/rules/Boards.h"
#include "server/rules/Names.h"
#include "server/rules/Roster.h"
#include "server/rules/World.h"
#include "support/ServerPlayer.h"

namespace {

std::vector<std::string> ends;

void note(Visitor& player, const Json& of) {
  ends.push_back(of.get<std::string>());
  player.say("GC_SYSTEM_NOTICE", {{"content", of}});
  // From the moment in which the first one ended, whenever that is noticed.
  if (of == "first") player.timers().start("test wait", 5s, "third");
}

std::string buy(Visitor& player, const Json& parameters) {
  player.gain(CapitalType::TYPE_SILVER, 7);
  return parameters[0] == 1 ? "Sold out" : "";
}
Price priceOf(Visitor& player, const Json& parameters) {
  const std::int64_t price = parameters[1].get<std::int64_t>() * player.number(ROLEBASE_LEVEL);
  return {static_cast<int>(std::clamp<std::int64_t>(price, -1, 1000000)), CapitalType::TYPE_ADORN};
}

const RoleEnds ENDS{{"test wait", note}};
const RealmEnds REALM_ENDS{
    {"test war", [](Realm& realm, const Json& of) { realm.state["winner"] = of; }}};
const PaidActions PAID{{9001, {priceOf, buy}}};
const Deeds DEEDS{
    {"test deed",
     [](Visitor&, const std::string&, const Json& deed) { ends.push_back(deed.at(0)); }},
    {"test deed", [](Visitor&, const std::string&, const Json&) { ends.push_back("heard"); }}};

struct RealmTest : testing::Test {
  void SetUp() override { ends.clear(); }
  Json& role() { return player.visitor.role(); }
  int heard(const std::string& message) const {
    return static_cast<int>(std::ranges::count(player.heard, message, &Heard::first));
  }
  using Heard = std::pair<std::string, Json>;
  ServerPlayer player;
};

TEST_F(RealmTest, WaitsEndInTheirOrderAlsoWhileThePlayerIsAway) {
  const auto start = [&] {
    player.visitor.timers().start("test wait", 40s, "last");
    player.visitor.timers().start("test wait", 10s, "first");
    player.visitor.timers().start("test wait", 100s, "much later");
    player.visitor.timers().hasten("test wait", 20s, "last");
  };
  const std::vector<std::string> ORDER{"first", "third", "last"};
  start();
  EXPECT_EQ(player.visitor.timers().left("test wait", "last"), 20);
  player.pass(50s);
  EXPECT_EQ(ends, ORDER);
  EXPECT_EQ(player.visitor.timers().left("test wait", "much later"), 50);

  ends.clear();
  start();
  player.leave();
  player.realm.timers().start("test war", 30s, "Wei");
  player.pass(50s);
  EXPECT_TRUE(ends.empty());
  EXPECT_EQ(player.realm.state["winner"], "Wei") << "the realm waits for nobody";
  player.heard.clear();
  player.comeBack();
  EXPECT_EQ(ends, ORDER);
  EXPECT_EQ(heard("GC_SYSTEM_NOTICE"), 0) << "he is told his role after it";
}

TEST_F(RealmTest, WhenAClockThatWasAheadIsSetRightAllWaitAsLongAsBefore) {
  constexpr auto AHEAD = 7 * 24h + 5h;
  constexpr ServerClock::Time BY = AHEAD;
  player.comeBack();
  player.pass(AHEAD);
  player.visitor.timers().start("test wait", 30min, "last");
  player.realm.timers().start("test war", 40min, "Wei");
  bool isAnswered = false;
  player.visitor.after(10s, [&] { isAnswered = true; });
  player.pass(0s);  // a busy machine has taken its time until here
  Json kept = player.realm.kept();  // as on a machine whose own clock says so
  kept["passed"] = kept["passed"].get<std::int64_t>() - BY.count();
  kept["seen"] = kept["seen"].get<std::int64_t>() + BY.count();
  player.realm.restore(kept);
  player.pass(11s);
  EXPECT_TRUE(isAnswered);
  EXPECT_NEAR(player.visitor.timers().left("test wait", "last"), 30 * 60 - 11, 1);
  EXPECT_NEAR(player.realm.timers().left("test war", "Wei"), 40 * 60 - 11, 1);
  const int toMidnight = player.realm.clock.secondsToMidnight();
  EXPECT_NEAR(player.visitor.timers().left("day"), toMidnight, 1);
  ends.clear();
  player.pass(31min);
  EXPECT_EQ(ends, std::vector<std::string>{"last"});
}

TEST_F(RealmTest, EachDayBeginsOnce) {
  role()["freeRefreshes"] = 0;
  const int logins = role()["signTimes"];
  player.pass(24h);
  EXPECT_EQ(role()["freeRefreshes"], 1);
  EXPECT_EQ(role()["signTimes"], logins + 1);
  player.leave();
  role()["freeRefreshes"] = 0;
  player.pass(72h);
  player.comeBack();
  EXPECT_EQ(role()["freeRefreshes"], 1);
  EXPECT_EQ(role()["signTimes"], logins + 2) << "he was away for the others";
  role()["freeRefreshes"] = 0;
  player.leave();
  player.comeBack();
  EXPECT_EQ(role()["freeRefreshes"], 0);
}

TEST_F(RealmTest, WhatWasKeptInEarlierDaysGetsWhatTheTablesHaveGained) {
  player.pass(1000s);
  role()["numbers"].erase(std::to_string(ROLEBASE_HERO_SPIRIT));
  player.visitor.setNumbers({{ROLEBASE_SILVER, 77}});
  role().erase("signAims");
  player.realm.state = {{"omen", 5}};
  const Json kept = player.realm.kept();
  for (const Json& file : {kept, kept["accounts"]}) {
    ServerPlayer later;
    later.leave();
    later.realm.clock.passed = 0s;
    later.realm.restore(file);
    EXPECT_EQ(later.visitor.role()["signAims"].size(), 4u) << "others meet him while he is away";
    later.comeBack();
    const Json& role = later.visitor.role();
    EXPECT_EQ(numberOf(role, ROLEBASE_HERO_SPIRIT), 60);
    EXPECT_EQ(numberOf(role, ROLEBASE_SILVER), 77);
    EXPECT_EQ(role["signAims"].size(), 4u);
    EXPECT_TRUE(later.realm.state.contains("timers"));
    EXPECT_EQ(later.realm.state.contains("omen"), file == kept);
    EXPECT_EQ(later.realm.clock.passed, file == kept ? player.realm.clock.passed : 0s);
  }
}

TEST_F(RealmTest, WhatIsRefusedAfterItsPriceIsKnownCostsNothing) {
  const auto pay = [&](int goods, int price) {
    player.heard.clear();
    return player.ask("CG_CONFIRM_CONSUME",
                      {{"consumeType", 9001}, {"consumeParameters", {goods, price}}});
  };
  const auto purse = [&] {
    return std::pair(player.visitor.number(ROLEBASE_SILVER), player.visitor.number(ROLEBASE_JADE));
  };
  const auto [silver, jade] = purse();
  EXPECT_EQ(pay(1, 5), "Sold out");
  EXPECT_EQ(pay(2, 5000), "[|Not enough ][玉石|jade][不足|]");
  EXPECT_EQ(purse(), std::pair(silver, jade));
  EXPECT_TRUE(player.heard.empty());
  EXPECT_EQ(pay(2, 5), "");
  EXPECT_EQ(purse(), std::pair(silver + 7, jade - 5));
  EXPECT_EQ(heard("GC_PROPERTY_CHANGED_NUMBER"), 2);
}

TEST_F(RealmTest, NobodyPaysGoldForWhatChangesNothing) {
  constexpr int GOLD = 100000;
  player.visitor.setNumbers(
      {{ROLEBASE_GOLDOFCHARGE, GOLD}, {ROLEBASE_GOLDOFGIFT, 0}, {ROLEBASE_LEVEL, 60}});
  const Json start = role();
  const std::string PURSE = "/numbers/" + std::to_string(ROLEBASE_GOLDOFCHARGE);
  std::set<int> sold;
  for (const auto& [type, paid] : PaidActions::all()) {
    if (type == 9001) continue;  // the test's own
    for (const Json& parameters : {Json::array(), Json{0}, Json{1}, Json{2}, Json{1, 1}}) {
      role() = start;
      const Json asked = {{"consumeType", type}, {"consumeParameters", parameters}};
      std::string refusal;
      try {
        refusal = player.ask("CG_CONFIRM_CONSUME", asked);
      } catch (const std::exception& error) {
        refusal = error.what();
      }
      if (!refusal.empty() || player.visitor.gold() >= GOLD) continue;
      sold.insert(type);
      const Json changes = Json::diff(start, role());
      const bool isServed = std::ranges::any_of(changes, [&](const Json& change) {
        const std::string path = change["path"];
        return path != PURSE && !path.starts_with("/activities");
      });
      EXPECT_TRUE(isServed) << type << parameters;
    }
  }
  EXPECT_GT(sold.size(), 10u);
}

TEST_F(RealmTest, AFaultInOneWhoHearsOfADeedCostsTheOthersNothing) {
  testing::internal::CaptureStderr();
  player.visitor.report("test deed", Json::object());
  EXPECT_TRUE(testing::internal::GetCapturedStderr().starts_with("test deed: "));
  EXPECT_EQ(ends, std::vector<std::string>{"heard"});
}

Json fieldsOf(const Book& book, const std::vector<BookField>& fields, int value) {
  Json asked = Json::object();
  for (const BookField& field : fields) {
    const std::string& type = field.type;
    Json one = type == "utf"       ? Json(value == 0 ? "" : std::to_string(value))
               : type == "long"    ? Json(std::to_string(value))
               : type == "i8"      ? Json(std::clamp(value, -128, 127))
               : type == "i16"     ? Json(std::clamp(value, -32768, 32767))
               : book.record(type) ? fieldsOf(book, book.record(type)->fields, value)
                                   : Json(value);
    asked[field.name] = !field.isList ? one : value == 0 ? Json::array() : Json::array({one});
  }
  return asked;
}

// Fields are asked for by the names that the pages have.
TEST_F(RealmTest, NoRequestEndsTheServer) {
  const std::set<std::string> COMING{"CG_PLAYER_LOGIN", "CG_PLAYER_LOGIN_V2", "CG_QUICKER_BIND"};
  const auto attempt = [&](const Rule& rule, const Json& asked) {
    try {
      rule(player.visitor, asked);
    } catch (const std::exception&) {  // is refused
    }
  };
  for (const int value : {0, 1, -1, 1000, INT32_MIN, INT32_MAX}) {
    for (const auto& [name, rule] : Requests::all()) {
      const BookMessage* request = player.realm.book.message(name);
      if (request && !COMING.contains(name))
        attempt(rule, fieldsOf(player.realm.book, request->fields, value));
    }
    for (const auto& [type, paid] : PaidActions::all())
      attempt(*Requests::find("CG_CONFIRM_CONSUME"),
              {{"consumeType", type}, {"consumeParameters", {value, value, value}}});
    player.pass(10min);
  }
  EXPECT_TRUE(player.visitor.hasRole());
  player.leave();
  testing::internal::CaptureStderr();
  player.comeBack();
  player.pass(24h);
  EXPECT_EQ(testing::internal::GetCapturedStderr(), "") << "what it has left behind";
}

TEST_F(RealmTest, WhatComesFromOutsideIsText) {
  player.visitor.hasShakenHands = true;
  const BookMessage& mail = *player.realm.book.message("CG_SEND_MAIL");
  const std::string broken("a\0b\xff", 4);
  player.realm.take(player.visitor, mail.id,
                    encodeMessage(player.realm.book, mail, {{"content", broken}}));
  EXPECT_EQ(player.realm.received.back()["fields"]["content"], "a\ufffdb\ufffd");
}

TEST_F(RealmTest, AHeroKeepsAllValuesInBothWorlds) {
  Json& hero = role()["heroes"][0];
  player.visitor.setHero(hero, {{"hp", 90}, {"extraAtk", 5}, {"battleType", 3}});
  player.visitor.setHero(hero, {{"hp", 40}, {"cityID", 9}}, WorldType::Cross);
  EXPECT_EQ(hero["hp"], 90);
  player.leave();
  player.heard.clear();
  player.comeBack();
  std::map<int, std::map<int, int>> told;
  for (const auto& [message, fields] : player.heard) {
    if (message != "GC_PROPERTY_CHANGED_NUMBER" || fields["roleUUID"] != hero["heroUUID"]) continue;
    for (const Json& pair : fields["properties"])
      told[fields["roleType"]][pair["key"]] = pair["value"];
  }
  EXPECT_EQ(told[2], (std::map<int, int>{{HERO_SKILL_ATK, hero["skillAtk"]},
                                         {HERO_SKILL_DEFENCE, hero["skillDefence"]},
                                         {ROLEBASE_BATTLE_TYPE, 3},
                                         {ROLEBASE_EXTRA_ATK, 5},
                                         {ROLEBASE_IS_WAITING, 0}}));
  EXPECT_EQ(told[9], (std::map<int, int>{{403, 40}, {419, 9}}));
}

TEST(ServerClockTest, TimeWaitsForWhoLeadsIt) {
  ServerClock clock;
  clock.lead(0s);
  const ServerClock::Time before = clock.now();
  std::this_thread::sleep_for(5ms);
  clock.lead(0s);
  EXPECT_EQ(clock.now(), before);
  clock.passed += 60s;
  EXPECT_EQ(clock.now(), before + 60s);
  clock.lead(2ms);
  std::this_thread::sleep_for(5ms);
  EXPECT_EQ(clock.now(), before + 60s + 2ms) << "and none of what it missed comes later";
}

struct TimeZone {
  explicit TimeZone(const char* name) { set(name); }
  ~TimeZone() { before_ ? set(before_->c_str()) : (unsetenv("TZ"), tzset()); }

 private:
  static void set(const char* name) {
    setenv("TZ", name, 1);
    tzset();
  }
  const std::optional<std::string> before_ =
      getenv("TZ") ? std::optional<std::string>(getenv("TZ")) : std::nullopt;
};

// As the time zones themselves say it, which not every machine has.
constexpr const char *SHANGHAI = "CST-8", *NEW_YORK = "EST5EDT,M3.2.0,M11.1.0",
                     *SANTIAGO = "<-04>4<-03>,M9.1.0/0,M4.1.0/0";

TEST(ServerClockTest, DaysAreThoseOfThePlayersOwnClock) {
  constexpr int HOUR = 3600;
  constexpr struct {
    const char* zone;
    std::int64_t moment;
    int timeOfDay, toMidnight, toEleven;  // hours
  } CASES[] = {{SHANGHAI, 1768492800, 0, 24, 11},
               {SHANGHAI, 1768492800 + 20 * HOUR, 20, 4, 15},
               {NEW_YORK, 1768492800, 11, 13, 24},
               {NEW_YORK, 1772946000, 0, 23, 10},   // clocks are set to summer time
               {NEW_YORK, 1793505600, 0, 25, 12},   // and back
               {SANTIAGO, 1788663600, 23, 1, 11}};  // at midnight, which they leave out
  for (const auto& [zone, moment, timeOfDay, toMidnight, toEleven] : CASES) {
    SCOPED_TRACE(std::string(zone) + " " + std::to_string(moment));
    const TimeZone there(zone);
    ServerClock clock;
    clock.lead(0s);
    clock.passed = std::chrono::seconds(moment) - clock.now();
    EXPECT_EQ(clock.timeOfDay(), timeOfDay * HOUR);
    EXPECT_EQ(clock.secondsToMidnight(), toMidnight * HOUR);
    EXPECT_EQ(clock.secondsTo(11 * HOUR), toEleven * HOUR);
    const int today = clock.day();
    clock.passed += std::chrono::hours(toMidnight) - 1s;
    EXPECT_EQ(clock.day(), today);
    clock.passed += 1s;
    EXPECT_EQ(clock.day(), today + 1);
  }
}

TEST(ServerClockTest, TheCountrysQuestsBeginAtElevenWhereverTheirPlayerLives) {
  constexpr int CITY_BATTLE = 2, RUNS = 1;
  for (const char* zone : {SHANGHAI, NEW_YORK}) {
    SCOPED_TRACE(zone);
    const TimeZone there(zone);
    ServerPlayer player;
    const auto runs = [&] {
      player.ask("CG_REQUEST_ACTIVITY_LIST", {});
      const Json list = player.told("GC_ACTIVITY_LIST")["activities"];
      return std::ranges::any_of(list, [](const Json& each) {
        return each["activityType"] == CITY_BATTLE && each["status"] == RUNS;
      });
    };
    player.pass(std::chrono::seconds(player.realm.clock.secondsTo(11 * 3600)) - 1min);
    EXPECT_FALSE(runs());
    player.pass(2min);
    EXPECT_TRUE(runs());
  }
}

TEST_F(RealmTest, WhatPlayersWriteIsToldAsItStands) {
  const std::string written = "[a|b] {web} @name";
  const struct {
    const char* request;
    Json asked;
    const char *answer, *where;
  } cases[] = {{"CG_CHAT_MSG", {{"scope", 2}, {"content", written}}, "GC_CHAT_MSG", "/content"},
               {"CG_SEND_MAIL",
                {{"recName", "Liu Bei"}, {"title", written}, {"content", written}},
                "GC_MAIL_UPDATE",
                "/mail/title"},
               {"CG_MODIFY_COUNTRY_ANNOUNCEMENT",
                {{"contents", written}},
                "GC_COUNTRY_ANNOUNCEMENT",
                "/contents"}};
  player.visitor.hasShakenHands = true;
  (*BattleEnds::find("palace"))(player.visitor, true, 1);  // only a king speaks to his country
  for (const auto& [request, asked, answer, where] : cases) {
    const BookMessage& message = *player.realm.book.message(request);
    player.realm.take(player.visitor, message.id, encodeMessage(player.realm.book, message, asked));
    EXPECT_EQ(player.told(answer).value(Json::json_pointer(where), ""), written) << request;
  }
  player.realm.announce("GC_SYSTEM_NOTICE", {},
                        [](Visitor& each) { return each.number(ROLEBASE_COUNTRY) == 1; });
  EXPECT_EQ(heard("GC_SYSTEM_NOTICE"), 0);
  const Json id = player.visitor.id();
  EXPECT_EQ(player.realm.player(id), &player.visitor);
  player.leave();
  EXPECT_EQ(player.realm.player(id), nullptr);
  EXPECT_EQ(player.realm.accounts.role("name", "Liu Bei"), &role());
}

struct PlayersTest : testing::Test {
  PlayersTest() {
    other.send = [](int, const std::string&) {};
    player.realm.accounts.add("zhangfei", "peach-garden");
    other.account = "zhangfei";
    player.realm.enter(other);
  }
  std::string create(const std::string& name) {
    return (*Requests::find("CG_CREATE_ROLE"))(other,
                                               {{"id", 2}, {"countryid", 2}, {"name", name}});
  }

  ServerPlayer player;
  Visitor other{player.realm};
};

TEST_F(PlayersTest, NoNameLooksLikeAnothersOrTheServersOwn) {
  for (const char* name :
       {"Liu Bei", "liu BEI", "Liu\u200b Bei", "Liu Bei\ufeff", "\u3164", "Liu\u00a0Bei",
        "\u202eieB uiL", "Advisor", "Your Advisor", "军师", "SYSTEM", "\xff"})
    EXPECT_NE(create(name), "") << name;
  EXPECT_EQ(create("张飞·翼德"), "");
}

TEST_F(PlayersTest, TheHeroWithWhomALordHasChosenHisCountryLeadsInGear) {
  for (const auto& [country, name] :
       {std::pair(1, "Xiahou Dun"), {2, "Zhao Yun"}, {3, "Taishi Ci"}}) {
    OtherPlayer lord(player.realm, "Lord " + std::to_string(country), country);
    const Json &heroes = lord.visitor.role()["heroes"], &first = heroes[0];
    EXPECT_EQ(inLanguage(first["name"].get<std::string>(), "en_US"), name);
    EXPECT_EQ(first["order"], 1);
    EXPECT_GT(first["atk"], heroValues(player.realm, first["heroID"], 1)["atk"]);
    for (const Json& hero : heroes)
      EXPECT_EQ(hero["hp"] < hero["hpMax"], hero["order"] == 2) << "the guide points at who lacks";
  }
}

TEST_F(PlayersTest, NoLordIsCalledLikeAPlayer) {
  Realm& realm = player.realm;
  const auto called = [&](int lord, const char* language) {
    return inLanguage(Names(realm).lord(lord), language);
  };
  std::set<std::string> taken{"Liu Bei"};
  std::vector<std::unique_ptr<OtherPlayer>> players;
  for (const auto& [lord, language] :
       {std::pair(4, "en_US"), {5, "zh_CN"}, {7, "en_US"}, {7, "en_US"}, {7, "zh_CN"}}) {
    const std::string name = called(lord, language);
    EXPECT_TRUE(taken.insert(name).second);
    players.push_back(std::make_unique<OtherPlayer>(realm, name, 1));
    EXPECT_EQ(players.back()->visitor.hasRole() ? "" : "no role for " + name, "");
  }
  std::set<std::string> lords;
  constexpr int COUNT = 80;
  for (const Contender& one : contenders(realm, COUNT, COUNT, [](const Json&) { return 0; })) {
    lords.insert(one.name);
    for (const char* language : {"en_US", "zh_CN"})
      EXPECT_FALSE(taken.contains(inLanguage(one.name, language))) << one.name;
  }
  EXPECT_EQ(lords.size(), COUNT);
  for (const int list : {1, 2}) {
    player.ask("CG_ARENA_TOP", {{"rankType", list}});
    const Json told = player.told("GC_ARENA_TOP");
    EXPECT_FALSE(told["members"].empty());
    for (const Json& member : told["members"]) EXPECT_FALSE(taken.contains(member["name"]));
  }
}

TEST_F(PlayersTest, NoTwoLordsAreCalledAlikeInAnyLanguage) {
  constexpr int COUNT = 288;  // then the first men's names come again
  for (const char* language : {"en_US", "zh_CN"}) {
    std::set<std::string> names;
    for (const Contender& one : inventedPlayers(player.realm, COUNT)) {
      const std::string name = inLanguage(one.name, language);
      EXPECT_TRUE(names.insert(name).second) << name;
    }
  }
}

TEST_F(PlayersTest, AProposedNameCanBeTakenAtOnceAndEveryLordWrittenTo) {
  constexpr std::size_t WIDEST = 10;
  const Names names(player.realm);
  for (int chance = 0; chance < 1000; ++chance) {
    for (const std::string& each : {names.proposal(chance % 2, chance), names.lord(chance)}) {
      const std::string name = inLanguage(each, "en_US");
      ASSERT_LE(name.size(), WIDEST) << "the game cuts off the rest of " << name;
    }
  }
  EXPECT_EQ(create(inLanguage(Names(player.realm).proposal(true, 5), "en_US")), "");
}

TEST_F(PlayersTest, WhoseRoleIsBoundFromAnotherLinkPlaysOn) {
  const Json asked{{"quickAccount", "Liu Bei"},
                   {"quickPassword", "peach-garden"},
                   {"account", "zhangfei"},
                   {"password", "peach-garden"}};
  Visitor third(player.realm);
  third.send = [](int, const std::string&) {};
  EXPECT_EQ((*Requests::find("CG_QUICKER_BIND"))(third, asked), "");
  EXPECT_EQ(player.visitor.account, "zhangfei");
  third.account = "Liu Bei";
  (*Requests::find("CG_CREATE_ROLE"))(third, {{"id", 2}, {"countryid", 2}, {"name", "Guan Yu"}});
  EXPECT_NE(third.id(), player.visitor.id()) << "who begins anew is somebody else";
  const int silver = player.visitor.number(ROLEBASE_SILVER);
  player.pass(1h);
  EXPECT_GT(player.visitor.number(ROLEBASE_SILVER), silver);
}

TEST_F(PlayersTest, HeroesAndLegionsOfAllHaveNumbersOfTheirOwn) {
  create("Zhang Fei");
  gainHero(player.visitor, 30);
  gainHero(other, 30);
  std::set<Json> numbers;
  std::size_t count = 0;
  for (Visitor* each : {&player.visitor, &other}) {
    EXPECT_EQ((*Requests::find("CG_CREATE_BLOC"))(*each, {}), "");
    for (const Json& hero : each->role()["heroes"]) numbers.insert(hero["heroUUID"]), ++count;
  }
  EXPECT_EQ(numbers.size(), count);
  const Json& legions = player.realm.state["legions"];
  std::set<Json> ids;
  for (const Json& legion : legions) ids.insert(legion["blocId"]);
  EXPECT_GE(legions.size(), 2u);
  EXPECT_EQ(ids.size(), legions.size());

  // As it was kept in earlier days.
  Json& role = player.visitor.role();
  const Json hero = role["heroes"][1]["heroUUID"];
  player.ask("CG_START_RECRUIT", {{"heroUUDID", hero}});
  const Json now = role;
  std::string old = role.dump();
  for (const Json& each : now["heroes"]) {
    const std::string id = each["heroUUID"],
                      former = std::to_string(5000 + each["heroID"].get<int>());
    for (std::size_t at = 0; (at = old.find(id, at)) != old.npos;)
      old.replace(at, id.size(), former);
  }
  ASSERT_NE(old, now.dump());
  role = Json::parse(old);
  player.comeBack();
  for (std::size_t i = 0; i < now["heroes"].size(); ++i)
    EXPECT_EQ(role["heroes"][i]["heroUUID"], now["heroes"][i]["heroUUID"]);
  for (const char* part : {"items", "cards", "battles"}) EXPECT_EQ(role[part], now[part]) << part;
  EXPECT_GT(player.visitor.timers().left("recruit", {{"hero", hero}, {"cross", false}}), 0);
}

TEST_F(PlayersTest, OnlyCountrymenAreCalledAndOnlyWhileTheBattleRuns) {
  constexpr int CITY = 20, FRIENDS = 0;
  const auto calls = [&] {
    return PaidActions::find(ConsumeType::PERSONAL_TOKEN)->act(player.visitor, {FRIENDS, CITY});
  };
  std::vector<std::string> told;
  other.send = [&](int id, const std::string&) {
    told.push_back(player.realm.book.message(id)->name);
  };
  const auto hears = [&](const char* message) {
    return std::ranges::count(std::exchange(told, {}), message) > 0;
  };
  create("Zhang Fei");
  Json& city = cityOf(player.realm, CITY);
  city["fighting"] = 0;
  EXPECT_NE(calls(), "") << "nobody fights there";
  city["fighting"] = 1;
  EXPECT_EQ(calls(), "");
  EXPECT_TRUE(hears("GC_NEW_PERSONAL_TOKEN"));
  const Json again{{"roleUUID", other.role()["character"]["roleUUID"]}};
  (*Requests::find("CG_ROLE_ENTER"))(other, again);
  EXPECT_TRUE(hears("GC_PERSONAL_TOKEN_LIST")) << "who comes later";

  const Json answer{{"tokenID", player.realm.state["tokens"]["last"]}, {"heroIDs", {1}}};
  city["country"] = 1;
  other.role()["heroes"][0]["hp"] = 0;
  EXPECT_NE((*Requests::find("CG_RECEIVE_PERSONAL_TOKEN"))(other, answer), "") << "without men";
  EXPECT_TRUE(hears("GC_NEW_PERSONAL_TOKEN")) << "so that he can send others";
  other.setNumbers({{ROLEBASE_COUNTRY, 3}});
  EXPECT_NE((*Requests::find("CG_RECEIVE_PERSONAL_TOKEN"))(other, answer), "") << "an enemy";
  told.clear();
  EXPECT_EQ(calls(), "");
  EXPECT_FALSE(hears("GC_NEW_PERSONAL_TOKEN"));
  other.setNumbers({{ROLEBASE_COUNTRY, 2}});
  city["fighting"] = 0;
  EXPECT_NE((*Requests::find("CG_RECEIVE_PERSONAL_TOKEN"))(other, answer), "") << "too late";
}

}  // namespace
