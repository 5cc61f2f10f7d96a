// The country's tasks. They run three times a day, so that in between a player sees his own quests.
#include "World.h"

namespace {

constexpr int RUNS = 1, OVER = 3, CLOSED = 3;
constexpr int DAY = 24 * 3600;

const Json& tasks(Visitor& player) { return player.realm.script.table("tasks"); }

int timeOfDay(Visitor& player) { return DAY - player.realm.clock.secondsToMidnight(); }

std::vector<int> beginnings(Visitor& player) {
  std::vector<int> all;
  for (const std::string hour : tasks(player)["intro"]["groups"])
    all.push_back(std::stoi(hour) * 3600);
  return all;
}

int timeLeft(Visitor& player) {
  const int now = timeOfDay(player), lasts = tasks(player)["lasts"];
  for (const int begin : beginnings(player)) {
    if (now >= begin && now < begin + lasts) return begin + lasts - now;
  }
  return 0;
}

int timeToNext(Visitor& player) {
  const int now = timeOfDay(player);
  int next = DAY;
  for (const int begin : beginnings(player)) next = std::min(next, (begin - now + DAY - 1) % DAY + 1);
  return next;
}

bool isClaimed(Visitor& player, const Json& id) {
  return player.role()["tasks"].contains(std::to_string(id.get<int>()));
}

// As it stands for this player, who can always invest for the first time.
Json entryOf(Visitor& player, const Json& task) {
  constexpr int INVESTMENT = 5;
  Json entry = task["entry"];
  const int left = timeLeft(player);
  const bool isFirst =
      entry["activityType"] == INVESTMENT && player.role().value("investments", 0) == 0;
  const bool isClaimed = ::isClaimed(player, entry["activityID"]);
  entry["bonusReceived"] = isClaimed ? 1 : 0;
  entry["leftTime"] = 0;
  if (entry["status"] == RUNS) {
    entry["leftTime"] = isFirst && left == 0 ? timeToNext(player) : left;
    if (entry["leftTime"] == 0) entry["status"] = OVER;
  } else if (isClaimed && left == 0) {
    entry["status"] = OVER;
  }
  return entry;
}

std::string tellTasks(Visitor& player, const Json&) {
  Json list = Json::array();
  for (const Json& task : tasks(player)["list"]) list.push_back(entryOf(player, task));
  player.say("GC_ACTIVITY_LIST", {{"activities", list}});
  const int left = timeLeft(player);
  player.timers().start("tasks", std::chrono::seconds(left > 0 ? left : timeToNext(player)));
  return {};
}

std::string showPanel(Visitor& player, const Json& asked) {
  for (const Json& task : tasks(player)["list"]) {
    if (task["entry"]["activityID"] != asked["activityID"]) continue;
    const Json entry = entryOf(player, task);
    Json panel = task["panel"];
    Json& detail = panel["detail"];
    for (const char* field : {"activityID", "activityType", "activityName", "leftTime"})
      detail[field] = entry[field];
    // Until it is over there is nothing to claim.
    if (task["entry"]["status"] == RUNS) detail["activityState"] = CLOSED;
    detail["nextActivityTime"] = 1000 * timeToNext(player);
    panel["rank"]["bonusReceived"] = entry["bonusReceived"];
    if (panel.contains("situation")) panel["situation"] = situation(player.realm);
    player.say(task["message"], panel);
    return {};
  }
  player.say("GC_COUNTRY_ACTIVITY_INTRO", tasks(player)["intro"]);
  return {};
}

// The trial runs, then its reward waits, and then the player must.
std::string claimTrial(Visitor& player, const Json& asked) {
  const Json& trial = tasks(player)["trial"]["running"];
  if (trial["detail"]["activityID"] != asked["activityID"] || player.role()["trial"] != "won")
    return "[没有这个任务|No such task]";
  player.role()["trial"] = "";
  player.timers().start("trial rest", 3600s);
  player.gain(trial["rank"]["rankBonuses"]);
  player.say("GC_GET_RANK_REWARD_SUCCESS", asked);
  return {};
}

std::string claim(Visitor& player, const Json& asked) {
  for (const Json& task : tasks(player)["list"]) {
    const Json& id = task["entry"]["activityID"];
    if (id != asked["activityID"]) continue;
    if (isClaimed(player, id)) return "[奖励已领取|Already claimed]";
    player.role()["tasks"][std::to_string(id.get<int>())] = true;
    player.gain(task["panel"]["rank"]["rankBonuses"]);
    player.say("GC_GET_RANK_REWARD_SUCCESS", asked);
    player.timers().start("tasks", 4s);  // the list turns the page
    return {};
  }
  return claimTrial(player, asked);
}

const Requests REQUESTS{{"CG_REQUEST_ACTIVITY_LIST", tellTasks},
                        {"CG_SHOW_PANEL", showPanel},
                        {"CG_GET_RANK_REWARD", claim}};
const RoleEnds ENDS{{"tasks", tellTasks}};
const Deeds DEEDS{{"new day", [](Visitor& player, const std::string&, const Json&) {
                     player.role()["tasks"] = Json::object();
                   }},
                  {"CG_INVESTMENT", [](Visitor& player, const std::string&, const Json&) {
                     player.timers().start("tasks", 20s);  // he has seen what came of it
                   }}};

}  // namespace
