// The country's tasks. They run three times a day, so that in between a player sees his own quests
// and claims what he has earned in the last run.
#include "Boards.h"
#include "Country.h"
#include "CrossMap.h"
#include "Everybody.h"
#include "Goods.h"
#include "Letters.h"
#include "Quests.h"
#include "Sieges.h"
#include "game/constant/BattleType.h"
#include "game/constant/GameFuncType.h"

namespace {

constexpr int CITY_BATTLE = 2, INVESTMENT = 5, EXPEDITION = 6, BORDER_WATCH = 8;  // kinds of tasks
using BattleType::COUNTRY_MAN;
constexpr const char *BORDER = "border", *FIRST_GIFT = "first gift", *END = "tasks' end",
                     *UNCLAIMED = "tasks' rewards";
constexpr int RUNS = 1, REWARDS = 2, OVER = 3;                   // of a task in the list
constexpr int NO_VICTORY = 0, WON = 1, LOST = 2, UNDECIDED = 3;  // of a task on its page
constexpr int NO_CLOCK = -1;
constexpr int CAMP = 70000;  // kills until that of the tribes falls
constexpr int DAY = 24 * 3600, ROUND = 15 * 60;

const Json& tasks(Realm& realm) { return realm.script.table("tasks"); }
int kindOf(const Json& task) { return task["entry"]["activityType"]; }

// The game writes silver in ten-thousands.
int shownOf(const Json& task, int count) {
  return kindOf(task) == INVESTMENT ? count / 10000 : count;
}

std::vector<int> beginnings(Realm& realm) {
  std::vector<int> all;
  for (const std::string hour : tasks(realm)["intro"]["groups"])
    all.push_back(std::stoi(hour) * 3600);
  return all;
}

int nextStart(Realm& realm) {
  return std::ranges::min(beginnings(realm), {},
                          [&](int begin) { return realm.clock.secondsTo(begin); });
}
int timeToNext(Realm& realm) { return realm.clock.secondsTo(nextStart(realm)); }

// The one that is on, or the last one.
struct Run {
  int day, begin, left;  // seconds
  Json page() const { return {day, begin}; }
};
Run lastRun(Realm& realm) {
  const int now = realm.clock.timeOfDay(), lasts = tasks(realm)["lasts"], today = realm.clock.day();
  Run last{today - 1, beginnings(realm).back(), 0};
  for (const int begin : beginnings(realm)) {
    if (now >= begin) last = {today, begin, std::max(0, begin + lasts - now)};
  }
  return last;
}

// Who holds each city: in between, who held it when the last run ended.
std::string citiesOf(Realm& realm) {
  const Run run = lastRun(realm);
  const Json& end = realm.state[END];
  if (run.left == 0 && end.is_object() && end["of"] == run.page()) return end["cities"];
  return situation(realm);
}
int holderOf(Realm& realm, int city) {
  return citiesOf(realm).at(static_cast<std::size_t>(city) - 1) - '0';
}

// Silver is given at any hour, so that it counts for the day. That day's reward waits until the
// next one's first run, or until he gives again.
Json pageOf(Realm& realm, const Json& role, const Json& task) {
  const Run run = lastRun(realm);
  const int today = realm.clock.day();
  if (kindOf(task) != INVESTMENT) return run.page();
  const auto gave = [&](int day) { return meritsOf(role, "day", day).silver > 0; };
  return gave(run.day) && !gave(today) ? run.day : today;
}

int scoreOf(const Json& role, const Json& task, const Json& page) {
  const char* chapter = kindOf(task) == INVESTMENT ? "day" : "task";
  const Json merits = meritsOf(role, chapter, page);
  return merits[task["counts"].get<std::string>()];
}

// Of the time in which it counts.
double partOver(Realm& realm, const Json& task, const Json& page) {
  if (kindOf(task) == INVESTMENT)
    return page == realm.clock.day() ? 1. * realm.clock.timeOfDay() / DAY : 1;
  return 1 - lastRun(realm).left / tasks(realm)["lasts"].get<double>();
}

struct Result {
  int score, place;
  std::array<int, COUNTRIES> countries{};  // what each has done
  bool isWon;
};
Result resultOf(Visitor& player, const Json& task) {
  Realm& realm = player.realm;
  const Json page = pageOf(realm, player.role(), task);  // for all who are compared
  const int own = player.number(ROLEBASE_COUNTRY) - 1,
            best = static_cast<int>(task["best"].get<int>() * partOver(realm, task, page));
  const auto board = contenders(realm, task["rivals"], best,
                                [&](const Json& role) { return scoreOf(role, task, page); });
  Result result{.score = scoreOf(player.role(), task, page)};
  result.place = standingOf(player, board, result.score).place;
  for (const Contender& one : board)
    result.countries[static_cast<std::size_t>(one.country - 1)] += one.count;
  result.isWon =
      result.countries[static_cast<std::size_t>(own)] == std::ranges::max(result.countries);
  const int done = result.countries[static_cast<std::size_t>(own)];
  const auto holds = [&](int city) { return holderOf(realm, city) == own + 1; };
  if (kindOf(task) == CITY_BATTLE) result.isWon = holds(task["panel"]["cityID"]);
  if (kindOf(task) == EXPEDITION) result.isWon = done >= CAMP;
  if (kindOf(task) == BORDER_WATCH)
    result.isWon =
        holds(task["panel"]["cities"][static_cast<std::size_t>(own)]["guardCityIds"][0]);
  return result;
}

Json rewardFor(Realm& realm, const Result& result, const Json& brings) {
  const int share = result.place == 0 || result.place > 50 ? 1 : result.place > 10 ? 2 : 3;
  Json all = rewardsOf(realm, brings);
  for (Json& bonus : all) bonus["bonusValue"] = bonus["bonusValue"].get<int>() * share;
  return all;
}

Json& claimed(Visitor& player, const Json& task) {
  return player.role()["tasks"][task["entry"]["activityID"].dump()];
}

bool isClaimed(Visitor& player, const Json& task) {
  return claimed(player, task) == pageOf(player.realm, player.role(), task);
}

// Whoever has never invested can always do so, in a run of his own.
int secondsLeft(Visitor& player, const Json& task) {
  const int left = lastRun(player.realm).left;
  if (left > 0 || kindOf(task) != INVESTMENT) return left;
  if (!hasInvested(player) && player.timers().left(FIRST_GIFT) == 0)
    player.timers().start(FIRST_GIFT, std::chrono::seconds(tasks(player.realm)["lasts"]));
  return player.timers().left(FIRST_GIFT);
}

bool isRunning(Visitor& player, const Json& task) { return secondsLeft(player, task) > 0; }

bool isDue(Visitor& player, const Json& task) {
  return scoreOf(player.role(), task, pageOf(player.realm, player.role(), task)) > 0 &&
         !isRunning(player, task) && !isClaimed(player, task);
}

void pay(Visitor& player, const Json& task) {
  Realm& realm = player.realm;
  const Result result = resultOf(player, task);
  claimed(player, task) = pageOf(realm, player.role(), task);
  player.gain(rewardFor(realm, result, task["brings"]));
  if (result.isWon) player.gain(rewardsOf(realm, task.value("more", Json::object())));
}

Json entryOf(Visitor& player, const Json& task) {
  const bool runs = isRunning(player, task), isDue = ::isDue(player, task);
  Json entry = task["entry"];
  entry.update({{"bonusReceived", isClaimed(player, task) ? 1 : 0},
                {"hasBonus", isDue ? 1 : 0},
                {"leftTime", secondsLeft(player, task)},
                {"status", runs    ? RUNS
                           : isDue ? REWARDS
                                   : OVER}});
  return entry;
}

std::string nextBeginning(Realm& realm) { return std::to_string(nextStart(realm) / 3600) + ":00"; }

// Its tab goes with it.
void tellInvestment(Visitor& player, bool isOpen) {
  const Json wasOpen = std::exchange(player.told["investment"], isOpen);
  if (isOpen || wasOpen != true) return;
  const std::string time = nextBeginning(player.realm);
  player.bubble("[国家投资暂告一段落，" + time +
                "再开|Investments are closed. They open again at " + time + "]");
}

std::string tellTasks(Visitor& player, const Json&) {
  Json list = Json::array();
  for (const Json& task : tasks(player.realm)["list"]) {
    if (kindOf(task) != EXPEDITION) list.push_back(entryOf(player, task));
    if (kindOf(task) == INVESTMENT) tellInvestment(player, isRunning(player, task));
  }
  player.say("GC_ACTIVITY_LIST", {{"activities", list}});
  const int left = lastRun(player.realm).left;
  player.timers().start("tasks", std::chrono::seconds(left > 0 ? left : timeToNext(player.realm)));
  return {};
}

// Each round of a run begins with one.
int timeToAttack(Realm& realm) {
  const int left = lastRun(realm).left;
  return left > ROUND ? (left - 1) % ROUND + 1 : timeToNext(realm);
}

// The tribes' cities beside those of a country.
Json tribesBeside(Realm& realm, int country) {
  Json cities = Json::array();
  for (int city = 1; city <= cityCount(); ++city) {
    if (cityOf(realm, city)["country"] != COUNTRY_MAN) continue;
    for (int next = 1; next <= cityCount(); ++next) {
      if (!isJoined(city, next) || cityOf(realm, next)["country"] != country) continue;
      cities.push_back(city);
      break;
    }
  }
  return cities;
}

// What its page has of its own.
Json detailsOf(Visitor& player, const Json& task, const Result& result) {
  Realm& realm = player.realm;
  const Run run = lastRun(realm);
  const int lasts = tasks(realm)["lasts"], passed = lasts - run.left,
            round = std::min(passed, lasts - 1) / ROUND + 1,
            own = result.countries[player.number(ROLEBASE_COUNTRY) - 1];
  Json ranks = Json::array(), hunts = Json::array();
  for (int country = 1; country <= COUNTRIES; ++country) {
    ranks.push_back(
        {{"country", country}, {"amount", shownOf(task, result.countries[country - 1])}});
    const Json cities = tribesBeside(realm, country);
    hunts.push_back({{"country", country},
                     {"round", round},
                     {"leftRound", cities.empty() ? 0 : lasts / ROUND - round + 1},
                     {"leftCitys", cities}});
  }
  Json guards = task["panel"].value("cities", Json::array());
  const int toAttack = run.left > ROUND ? timeToAttack(realm) : 0;
  bool isAttacked = toAttack > 0;  // by then
  for (Json& guard : guards) {
    const int city = guard["guardCityIds"][0];
    const bool isHeld = holderOf(realm, city) == guard["country"];
    guard.update({{"round", run.left > 0 ? round : 0}, {"failed", isHeld ? 0 : 1}});
    const Json& record = cityOf(realm, city);
    isAttacked = isAttacked || (record["fighting"] == 1 && record["attacker"] == COUNTRY_MAN);
  }
  return {{"countryRanks", ranks},
          {"countryRank", ranks[player.number(ROLEBASE_COUNTRY) - 1]},
          {"cityNumber", result.score},
          {"cleanRounds", hunts},
          {"cities", guards},
          {"refreshBarCountdown", toAttack},
          {"activityTips", isAttacked ? "[蛮族兵临边关！|The tribes are at the border!]"
                                      : "[边关暂无战事。|The border is quiet.]"},
          {"activityRoundTitle", run.left == 0 ? "[上次战况|Last time]"
                                               : "[第" + std::to_string(round) + "轮|Round " +
                                                     std::to_string(round) + "]"},
          {"situation", citiesOf(realm)},
          {"percent", std::min(100, 100 * own / CAMP)}};
}

// In between, whoever has nothing to claim is told of the next one.
void showNext(Realm& realm, const Json& task, Json& panel) {
  const std::string time = nextBeginning(realm);
  const Json place = panel.value("cityName", Json());
  panel["detail"].update(
      {{"leftTime", NO_CLOCK},
       {"activityState", UNDECIDED},
       {"activityDesc", task["text"].get<std::string>() + "[下次开始：| Next at ]" + time +
                            (place.is_null() ? "" : "[，| in ]" + place.get<std::string>()) +
                            "[。|.]"}});
  panel["rank"].update({{"rankIndex", "-"},
                        {"title", 0},
                        {"rankBonuses", rewardsOf(realm, task["brings"])},
                        {"bonusReceived", 0},
                        {"hasExtraBonus", 0}});
  panel["percent"] = 0;
  panel["situation"] = situation(realm);
  panel["cityName"] = "";  // nobody has to go there yet
}

void showTask(Visitor& player, const Json& task) {
  Realm& realm = player.realm;
  const Json entry = entryOf(player, task);
  const Result result = resultOf(player, task);
  const int kills = meritsOf(player.role(), "task", lastRun(realm).page()).kills;
  const bool isOver = !isRunning(player, task);
  Json panel = task["panel"];
  if (kindOf(task) == EXPEDITION) panel.update(campOf(player));
  panel.update(detailsOf(player, task, result));
  panel["detail"] = {{"activityID", entry["activityID"]},
                     {"activityType", entry["activityType"]},
                     {"activityName", entry["activityName"]},
                     {"leftTime", isOver ? Json(NO_CLOCK) : entry["leftTime"]},
                     {"activityDesc", task["text"]},
                     {"activityState", !isOver                      ? UNDECIDED
                                       : kindOf(task) == INVESTMENT ? NO_VICTORY
                                       : result.isWon               ? WON
                                                                    : LOST},
                     {"exp", task["exp"]},
                     {"nextActivityTime", 1000 * timeToNext(realm)}};
  panel["rank"] = {{"rankIndex", result.place == 0 ? "-" : std::to_string(result.place)},
                   {"title", fameOf(realm, kills).title},
                   {"rankBonuses", rewardFor(realm, result, task["brings"])},
                   {"extraRankBonuses", rewardsOf(realm, task.value("more", Json::object()))},
                   {"bonusReceived", entry["bonusReceived"]},
                   {"hasExtraBonus", isOver && result.isWon ? 1 : 0}};
  if (isOver && !isDue(player, task)) showNext(realm, task, panel);
  player.say(task["message"], panel);
}

const Json* find(Realm& realm, const char* key, const Json& value) {
  for (const Json& task : tasks(realm)["list"]) {
    if (task["entry"][key] == value) return &task;
  }
  return nullptr;
}

std::string showPanel(Visitor& player, const Json& asked) {
  if (const Json* task = find(player.realm, "activityID", asked["activityID"]))
    showTask(player, *task);
  else
    player.say("GC_COUNTRY_ACTIVITY_INTRO", tasks(player.realm)["intro"]);
  return {};
}

std::string showExpedition(Visitor& player, const Json&) {
  player.told["raid"] = true;
  showTask(player, *find(player.realm, "activityType", EXPEDITION));
  return {};
}

// On the small map, while they run. Titles are won by kills.
std::string tellFame(Visitor& player, const Json&) {
  Realm& realm = player.realm;
  const Json& investment = *find(realm, "activityType", INVESTMENT);
  const bool runsAlone = lastRun(realm).left == 0 && isRunning(player, investment);
  const Json& task = runsAlone ? investment : tasks(realm)["list"][0];
  const Result result = resultOf(player, task);
  const int title = runsAlone ? 0 : fameOf(realm, result.score).title;
  player.say("GC_SELF_COUNTRY_ACTIVITY_RANK",
             {{"title", title == 0 ? -1 : title},
              {"count", shownOf(task, result.score)},
              {"rank", result.place == 0 ? "[未上榜|Unranked]" : std::to_string(result.place)},
              {"actType", kindOf(task)}});
  return {};
}

// The trial runs, then its reward waits, and then the player must.
std::string claimTrial(Visitor& player, const Json& asked) {
  const Json& trial = tasks(player.realm)["trial"]["running"];
  if (trial["detail"]["activityID"] != asked["activityID"] || player.role()["trial"] != "won")
    return "[没有这个任务|No such task]";
  player.role()["trial"] = "";
  player.timers().start("trial rest", 3600s);
  player.gain(trial["rank"]["rankBonuses"]);
  player.say("GC_GET_RANK_REWARD_SUCCESS", asked);
  return {};
}

std::string claim(Visitor& player, const Json& asked) {
  Realm& realm = player.realm;
  const Json* task = find(realm, "activityID", asked["activityID"]);
  if (!task) return claimTrial(player, asked);
  if (isClaimed(player, *task)) return "[奖励已领取|Already claimed]";
  if (!isDue(player, *task)) return NOTHING_TO_CLAIM;
  pay(player, *task);
  player.say("GC_GET_RANK_REWARD_SUCCESS", asked);
  player.timers().start("tasks", 4s);  // the list turns the page
  return {};
}

// With the end of a run each country grows by all its tasks.
void awaitEnd(Realm& realm) {
  const int left = lastRun(realm).left, lasts = tasks(realm)["lasts"];
  realm.timers().start("tasks", std::chrono::seconds(left > 0 ? left : timeToNext(realm) + lasts));
}
void endRun(Realm& realm, const Json&) {
  realm.state[END] = {{"of", lastRun(realm).page()}, {"cities", situation(realm)}};
  for (int country = 1; country <= COUNTRIES; ++country) {
    Json& exp = countryIn(realm, country)["exp"];
    for (const Json& task : tasks(realm)["list"]) exp = exp.get<int>() + task["exp"].get<int>();
  }
  awaitEnd(realm);
  realm.timers().start(UNCLAIMED, std::chrono::seconds(timeToNext(realm) - 1));
}

// Silver of the same day counts on.
void payUnclaimed(Visitor& player, const Json& ending) {
  Realm& realm = player.realm;
  if (!hasOpened(player, GameFuncType::ACTIVITY)) return;
  bool isAny = false;
  for (const Json& task : ending) {
    const bool ends =
        kindOf(task) != INVESTMENT || pageOf(realm, player.role(), task) != realm.clock.day();
    if (!ends || !isDue(player, task)) continue;
    pay(player, task);
    isAny = true;
  }
  if (isAny)
    informOnce(player,
               "[国家任务未领取的奖励已发放|The country tasks' rewards that you left are yours]");
}

// What would be gone with the next run.
void payAll(Realm& realm, const Json&) {
  everybody(realm, [&](Visitor& player) { payUnclaimed(player, tasks(realm)["list"]); });
}

// The tribes come to the border where somebody may see them. Before the first round its cities are
// their countries' again.
void awaitAttack(Realm& realm) {
  realm.timers().start(BORDER, std::chrono::seconds(timeToAttack(realm)));
}
void attackBorder(Realm& realm, const Json&) {
  awaitAttack(realm);
  const int left = lastRun(realm).left;
  if (left == 0) return;
  const bool isFirst = left > tasks(realm)["lasts"].get<int>() - ROUND,
             isSeen = std::ranges::any_of(realm.players(), &Visitor::isPlaying);
  for (const Json& guard : (*find(realm, "activityType", BORDER_WATCH))["panel"]["cities"]) {
    const int city = guard["guardCityIds"][0], country = guard["country"];
    if (isFirst) giveBack(realm, country, city);
    if (tribesBeside(realm, country).empty())  // nobody would be left to raid
      giveBack(realm, COUNTRY_MAN, tasks(realm)["camps"][country - 1]);
    const Json& record = cityOf(realm, city);
    if (isSeen && record["country"] == country && record["fighting"] == 0)
      sendArmy(realm, COUNTRY_MAN, city, Map::Home);
  }
}

const Requests REQUESTS{{"CG_REQUEST_ACTIVITY_LIST", tellTasks},
                        {"CG_SHOW_PANEL", showPanel},
                        {"CG_SHOW_EXPEDITION_PANEL", showExpedition},
                        {"CG_REQUEST_SELF_COUNTRY_ACTIVITY_RANK", tellFame},
                        {"CG_GET_RANK_REWARD", claim}};
const Chapters CHAPTERS{{"task", [](Realm& realm, WorldType world) {
                           const Run run = lastRun(realm);
                           return world == WorldType::Home && run.left > 0 ? run.page() : Json();
                         }}};
// Also in the window that has only one of them.
void turn(Visitor& player, const Json&) {
  tellTasks(player, {});
  if (player.told["raid"] == true) showExpedition(player, {});
}

const RoleEnds ENDS{{"tasks", turn}, {FIRST_GIFT, [](Visitor& player, const Json& of) {
                                        if (player.isPlaying) turn(player, of);
                                      }}};
const RealmEnds REALM_ENDS{{"tasks", endRun}, {UNCLAIMED, payAll}, {BORDER, attackBorder}};
const Deeds DEEDS{{"login",
                   [](Visitor& player, const std::string&, const Json&) {
                     Realm& realm = player.realm;
                     if (realm.timers().left("tasks") == 0) awaitEnd(realm);
                     if (realm.isKept && realm.timers().left(BORDER) == 0) awaitAttack(realm);
                   }},
                  {"invests",  // and turns yesterday's page
                   [](Visitor& player, const std::string&, const Json&) {
                     const Json& investment = *find(player.realm, "activityType", INVESTMENT);
                     payUnclaimed(player, Json::array({investment}));
                   }},
                  {"clock set back", [](Visitor& player, const std::string&, const Json& of) {
                     awaitEnd(player.realm);
                     if (player.realm.isKept) awaitAttack(player.realm);
                     if (player.isPlaying) turn(player, of);
                   }}};

}  // namespace

Json campOf(Visitor& player) {
  const int country = player.number(ROLEBASE_COUNTRY);
  int city = tasks(player.realm)["camps"][country - 1];
  const Json others = tribesBeside(player.realm, country);
  if (cityOf(player.realm, city)["country"] != COUNTRY_MAN && !others.empty()) city = others[0];
  return {{"cityID", city}, {"cityName", cityName(city)}};
}

int placeOfInvestor(Visitor& player) {
  return resultOf(player, *find(player.realm, "activityType", INVESTMENT)).place;
}
