// What the country does together: its level, its investments, and the tribes.
#include "Country.h"

#include "CrossMap.h"
#include "Days.h"
#include "Effects.h"
#include "Field.h"
#include "Levels.h"
#include "Merits.h"
#include "Waits.h"
#include "World.h"
#include "game/constant/CapitalType.h"
#include "game/constant/ConsumeType.h"

namespace {

const std::string NO_TRIBE = "[没有这个部族|No such tribe]";
constexpr int MOST_WAIT = 600, CLOSED = 3, TOP = 10;  // the highest level
constexpr const char* UPGRADE = "country upgrade";
constexpr int INVESTMENT = 10000, DIPLOMACY = 2000;  // silver
constexpr int BY_SILVER = 30, BY_INTEL = 60;         // the experience that envoys bring
// Of an investment, in the same steps. What other lords give is there from the beginning.
constexpr int TARGET = 15, OTHERS = 10;

Json& country(Visitor& player) { return countryIn(player.realm, player.number(ROLEBASE_COUNTRY)); }

const Json& tasks(Visitor& player) { return player.realm.script.table("tasks"); }

// All its players wait together.
int restOf(Visitor& player) {
  return player.realm.timers().left(UPGRADE, player.number(ROLEBASE_COUNTRY));
}

std::string tellCountry(Visitor& player, const Json&) {
  const Json& state = country(player);
  const int level = state["level"], exp = state["exp"], most = 1000 * level;
  player.say("GC_SHOW_COUNTRY_INFO", {{"country", player.number(ROLEBASE_COUNTRY)},
                                      {"level", level},
                                      {"maxLevel", TOP},
                                      {"exp", std::min(exp, most)},
                                      {"maxExp", most},
                                      {"showButton", exp >= most && level < TOP ? 1 : 0},
                                      {"cd", restOf(player)}});
  return {};
}

std::string upgrade(Visitor& player, const Json&) {
  Json& state = country(player);
  const int level = state["level"], most = 1000 * level;
  if (level >= TOP) return "[国家已至最高等级|Your country is at its highest level]";
  if (state["exp"] < most) return "[国家经验不足|Not enough country EXP]";
  if (restOf(player) > 0) return "[升级冷却中|Not ready yet]";
  player.realm.timers().start(UPGRADE, 3600s, player.number(ROLEBASE_COUNTRY));
  state["exp"] = state["exp"].get<int>() - most;
  state["level"] = level + 1;
  return tellCountry(player, {});
}

int learnedByInvesting(Visitor& player) { return 3 * experienceAt(player.number(ROLEBASE_LEVEL)); }

// One event follows the other, with a rest between them.
std::string tellInvestment(Visitor& player, const Json&) {
  const Json& state = country(player);
  const Json& events = tasks(player)["investments"];
  const int rest = player.realm.timers().left("investment", player.number(ROLEBASE_COUNTRY));
  const int place = placeOfInvestor(player);
  Json told = events[state.value("investment", 0) % events.size()];
  if (const Json names = told["eventName"]; names.is_array())
    told["eventName"] = names[player.number(ROLEBASE_COUNTRY) - 1];
  told.update({{"investmentTarget", TARGET},
               {"investmentAmount", state["invested"]},
               {"rankIndex", place == 0 ? -1 : place},
               {"investmentConsume", INVESTMENT},
               {"investmentCD", player.timers().left("investment")},
               {"maxCD", MOST_WAIT},
               {"eventClose", rest > 0 && hasInvested(player) ? 1 : 0},
               {"nextEventPeriod", rest},
               {"bonusExp", learnedByInvesting(player)}});
  player.say("GC_SHOW_INVESTMENT", told);
  return {};
}

void reachTarget(Visitor& player, Json& state) {
  constexpr int TASK = 105;
  state["exp"] = state["exp"].get<int>() + 2500;
  player.realm.timers().start("investment", 1800s, player.number(ROLEBASE_COUNTRY));
  player.say("GC_ACTIVITY_STOP", {{"activityID", TASK}});
}

std::string invest(Visitor& player, const Json&) {
  constexpr auto EACH = 300s;
  const int wait = player.timers().left("investment");
  if (wait > MOST_WAIT) return "[投资冷却中|Not ready yet]";
  Json& state = country(player);
  if (state["invested"] >= TARGET && hasInvested(player))
    return "[投资已达成|That one is paid for]";
  const std::string lacking = player.pay({INVESTMENT, CapitalType::TYPE_SILVER});
  if (!lacking.empty()) return lacking;
  player.timers().start("investment", std::chrono::seconds(wait) + EACH);
  player.report("invests");
  writeDown(player, {.silver = INVESTMENT});
  const int learned = learnedByInvesting(player);
  player.gain(CapitalType::TYPE_CHARACTER_EXP, learned);
  player.say("GC_INVEST_EXP_BONUS", {{"exp", learned}});
  if (state["invested"] < TARGET) {
    state["invested"] = state["invested"].get<int>() + 1;
    if (state["invested"] == TARGET) reachTarget(player, state);
  }
  return tellInvestment(player, {});
}

void beginInvestment(Realm& realm, const Json& number) {
  Json& state = realm.state["country"][std::to_string(number.get<int>())];
  state["investment"] = state.value("investment", 0) + 1;
  state["invested"] = OTHERS;
}

bool isTribe(const Json& id) { return id >= 1 && id <= COUNTRIES; }

// Of a tribe of another country: how much it likes the player, in percent.
Json& tribe(Visitor& player, const Json& id) {
  Json& state = player.role()["tribes"][std::to_string(id.get<int>())];
  if (state.is_null()) state = {{"percent", 40}, {"calls", 0}};
  return state;
}

// On the map their envoys' button says so.
void tellFriends(Visitor& player) {
  Json friends = Json::array();
  for (const auto& [id, state] : player.role()["tribes"].items()) {
    friends.push_back(
        {{"targetCountryId", std::stoi(id)}, {"isMaxExp", state["percent"] == 100 ? 1 : 0}});
  }
  player.say("GC_DIPLOMACY_EXP_IS_MAX", {{"diplomacyCountrys", friends}});
}

void tellTribe(Visitor& player, const Json& id) {
  const Json& state = tribe(player, id);
  player.say(
      "GC_SHOW_DIPLOMACY_PANEL",
      {{"lvl", 1},
       {"percent", state["percent"]},
       {"desc", "[与蛮族交好，请其出兵相助。|Win the tribe over, and its warriors will help you.]"},
       {"cd", player.timers().left("diplomacy", id)},
       {"moneyPurchaseCost", DIPLOMACY},
       {"moneyPurchaseExp2Player", BY_SILVER},
       {"infoPurchaseExp2Player", BY_INTEL},
       {"curCallBarbarianNpcTimes", state["calls"]},
       {"callBarbarianNpcTimes", 3},
       {"canPurchase", 1}});
}

std::string befriend(Visitor& player, const Json& asked) {
  const Json& id = asked["targetCountryId"];
  if (!isTribe(id)) return NO_TRIBE;
  const int wait = player.timers().left("diplomacy", id);
  if (wait > MOST_WAIT) return "[外交冷却中|Not ready yet]";
  const bool isByIntel = asked["currencyType"] == CapitalType::TYPE_QINGBAO;
  if (isByIntel) {
    if (player.number(ROLEBASE_INFO) < 1) return "[情报不足|You have no intel left]";
    player.add(ROLEBASE_INFO, -1);
  } else if (const auto lacking = player.pay({DIPLOMACY, CapitalType::TYPE_SILVER});
             !lacking.empty()) {
    return lacking;
  }
  Json& state = tribe(player, id);
  state["percent"] = std::min(state["percent"].get<int>() + 15, 100);
  player.gain(CapitalType::TYPE_CHARACTER_EXP, isByIntel ? BY_INTEL : BY_SILVER);
  player.timers().start("diplomacy", std::chrono::seconds(wait + 240), id);
  tellTribe(player, id);
  tellFriends(player);
  return {};
}

std::string callTribe(Visitor& player, const Json& asked) {
  if (!isTribe(asked["targetCountryId"])) return NO_TRIBE;
  Json& state = tribe(player, asked["targetCountryId"]);
  if (state["percent"] != 100) return "[好感度不足|They don't like you enough yet]";
  if (state["calls"] == 3) return "[今日次数已用完|No visits left today]";
  state = {{"percent", 0}, {"calls", state["calls"].get<int>() + 1}};
  player.role()["warriors"] = player.role().value("warriors", 0) + 1;
  player.bubble(
      "[蛮族勇士将随您亲征下一座城！|Their warriors will join the next siege that you lead!]");
  tellTribe(player, asked["targetCountryId"]);
  tellFriends(player);
  return {};
}

constexpr int VANGUARDS = 3;

std::string tellTrial(Visitor& player, const Json&) {
  const Json& trial = tasks(player)["trial"];
  const int left = player.timers().left("trial");
  const bool isWon = player.role()["trial"] == "won";
  if (left == 0 && !isWon) {
    Json before = trial["before"];
    before["CD"] = player.timers().left("trial rest");
    player.say("GC_SHOW_PRE_BARBARIAN_TRIALL", before);
    return {};
  }
  Json running = trial["running"];
  running.update(campOf(player));
  running["detail"]["leftTime"] = left;
  running["detail"]["activityState"] = isWon ? 1 : CLOSED;
  const int today = player.realm.clock.day();
  const Fame fame = fameOf(player.realm, meritsOf(player.role(), "day", today).kills, "day", today);
  running["rank"].update({{"rankIndex", fame.rank}, {"title", fame.title}});
  running["percent"] = 100 * player.role()["vanguards"].get<int>() / VANGUARDS;
  player.say("GC_SHOW_BARBARIAN_TRIALL", running);
  return {};
}

// While it runs, the next vanguard waits for whoever looks at it.
std::string openTrial(Visitor& player, const Json&) {
  tellTrial(player, {});
  const bool isFighting =
      ledBattle(player, [](const Json& battle) { return battle["over"] == "vanguard"; }) != nullptr;
  if (player.timers().left("trial") == 0 || isFighting) return {};
  const std::size_t next = player.role()["vanguards"];
  return fight(player, tasks(player)["trial"]["vanguards"][next], "vanguard");
}

std::string startTrial(Visitor& player, const Json&) {
  if (player.timers().left("trial rest") > 0) return "[试炼冷却中|Not ready yet]";
  if (player.role()["trial"] != "won" && player.timers().left("trial") == 0) {
    player.role()["vanguards"] = 0;
    player.timers().start("trial", 1800s);
  }
  return openTrial(player, {});
}

void endVanguard(Visitor& player, bool isWon, const Json&) {
  if (!isWon || player.timers().left("trial") == 0) return;
  Json& beaten = player.role()["vanguards"];
  beaten = beaten.get<int>() + 1;
  if (beaten == VANGUARDS) {
    player.role()["trial"] = "won";
    player.timers().stop("trial");
  }
  tellTrial(player, {});
}

const Effects EFFECTS{{"countries", [](Visitor& player) {
                         return Json(std::vector<int>(country(player)["level"], 1));
                       }}};
const Requests REQUESTS{{"CG_SHOW_COUNTRY_INFO", tellCountry},
                        {"CG_COUNTRY_UPGRADE", upgrade},
                        {"CG_SHOW_INVESTMENT", tellInvestment},
                        {"CG_INVESTMENT", invest},
                        {"CG_SHOW_BARBARIAN_TRIALL_PANEL", openTrial},
                        {"CG_START_BARBARIAN_TRIALL", startTrial},
                        {"CG_SHOW_DIPLOMACY_PANEL",
                         [](Visitor& player, const Json& asked) {
                           if (!isTribe(asked["countryId"])) return NO_TRIBE;
                           tellTribe(player, asked["countryId"]);
                           return std::string();
                         }},
                        {"CG_DIPLOMACY_PURCHASE", befriend},
                        {"CG_START_BARBARIAN_DIPLOMACY", callTribe}};
const DailyAnswers DAILY_ANSWERS{"CG_SHOW_INVESTMENT", "CG_SHOW_DIPLOMACY_PANEL"};

const PaidActions PAID{
    {ConsumeType::INVEST_REFRESH_CD,
     {10,
      [](Visitor& player, const Json&) {
        player.say("GC_UPDATE_INVEST_CD", {{"investCD", 0}, {"maxCD", MOST_WAIT}});
        return endWait(player, "investment");
      }}},
    {ConsumeType::TRIBE_REFRESH_CD, {10, [](Visitor& player, const Json& of) {
                                       if (!isTribe(of.at(0))) return NO_TRIBE;
                                       const std::string refusal =
                                           endWait(player, "diplomacy", of[0]);
                                       tellTribe(player, of[0]);
                                       return refusal;
                                     }}}};

const Deeds DEEDS{{"login",
                   [](Visitor& player, const std::string&, const Json&) {
                     Json help = tasks(player)["help"];
                     help.push_back(effectText(player.realm, "countries", 1));
                     player.say("GC_COUNTRY_HELP_DESC", {{"desc", help}});
                     tellFriends(player);
                   }},
                  {"new day", [](Visitor& player, const std::string&, const Json&) {
                     for (Json& state : player.role()["tribes"]) state["calls"] = 0;
                   }}};

const BattleEnds BATTLE_ENDS{{"vanguard", endVanguard}};
const RoleEnds ENDS{{"trial", tellTrial}};  // it is lost
const RealmEnds REALM_ENDS{{"investment", beginInvestment}};

}  // namespace

void bringTribe(Visitor& player) {
  constexpr int WARRIORS[] = {39, 40, 120};
  const int calls = player.role().value("warriors", 0);
  if (!whyNotLead(player).empty() || calls == 0) return;
  Json& command = (*shownBattle(player))["commanders"][player.id().get<std::string>()];
  if (std::exchange(command["hasTribe"], true) == true) return;
  player.role()["warriors"] = calls - 1;
  Field field(player, *shownBattle(player));
  for (const int hero : WARRIORS)
    field.join(field.side(), opponentOf(player.realm, hero, field.form()),
               "[蛮族勇士|Tribe Warriors]");
}

bool hasInvested(Visitor& player) { return meritsOf(player.role()).silver > 0; }

Json& countryIn(Realm& realm, int country) {
  Json& state = realm.state["country"][std::to_string(country)];
  if (state.is_null()) state = {{"level", 3}, {"exp", 850}, {"invested", 11}, {"claimed", {}}};
  return state;
}
