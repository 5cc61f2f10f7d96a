// What recharging brings beside the gold: once, on each day of a run, and for the members of a
// social network.
#include <algorithm>

#include "../Realm.h"
#include "Days.h"
#include "Goods.h"
#include "Markup.h"
#include "Quests.h"
#include "Turns.h"
#include "game/constant/CapitalType.h"
#include "game/constant/GameFuncType.h"
#include "game/constant/WindowType.h"

namespace {

// Hands out what comes on top of recharged gold: a first gift, a run of days with a reward for the
// whole, and gifts for members. The first gift follows the status bit that receivePayment sets.
// The run is kept in the role: "recharged" marks the present day as reached, "new day" moves on to
// the next, and after the last day a timer leaves a while to claim before the run is erased.
// Claims change the stored state before they give the goods, so a repeated request finds nothing.
constexpr int NOT_PAID = 1, CLAIMABLE = 2, CLAIMED = 3;         // of the first gift
constexpr int OPEN = 0, REACHED = 1, RECEIVED = 2, MISSED = 3;  // of a day
constexpr int DAILY = 1, MEMBER_LEVEL = 6;
constexpr const char* GRACE = "recharge run";

const Json& tableOf(const Visitor& player) { return player.realm.script.table("recharge"); }

// Kinds below 1000 are currencies.
bool isGoods(const std::string& id) { return id.size() > 3; }

Json nameOf(const Realm& realm, const std::string& id) {
  return isGoods(id) ? goodsOf(realm, std::stoi(id))["name"] : Json("");
}

// The gift is checked first, because the status bit stays set after the claim and would make it
// claimable again.
int firstState(Visitor& player) {
  if (player.role().value("hasFirstGift", false)) return CLAIMED;
  return player.number(ROLEBASE_STATUS_MASK) & 1 ? CLAIMABLE : NOT_PAID;
}

std::string tellFirst(Visitor& player, const Json&) {
  const Json& gift = tableOf(player)["first"];
  Json prizes = Json::array();
  for (const auto& [id, amount] : gift["brings"].items()) {
    prizes.push_back({{"prizeType", isGoods(id) ? 2 : 1},
                      {"iconId", id},
                      {"amount", amount},
                      {"name", nameOf(player.realm, id)}});
  }
  const int state = firstState(player);
  // A copy, as the fields added below must not end up in the table. A claimed gift still shows the
  // "thanks" text.
  Json panel = gift[state == NOT_PAID ? "offer" : "thanks"];
  panel.update({{"state", state}, {"prizes", prizes}});
  player.say("GC_FIRST_CHARGE_PANEL", panel);
  return {};
}

std::string claimFirst(Visitor& player, const Json& asked) {
  if (firstState(player) != CLAIMABLE) return NOTHING_TO_CLAIM;
  player.role()["hasFirstGift"] = true;
  player.gain(rewardsOf(player.realm, tableOf(player)["first"]["brings"]));
  return tellFirst(player, asked);
}

// The days of a run, and at its end the reward for all of them. It begins once he knows of it: with
// a first look, or with a recharge while its tab is there.
Json& runOf(Visitor& player) {
  // Creates the run if there is none, so whoever must not begin one has to check before calling.
  // The states are as many as the table's entries, all OPEN; round brackets make it a count and a
  // value, not a list of two.
  Json& run = player.role()["rechargeRun"];
  if (run.is_null())
    run = {{"day", 1}, {"states", Json(tableOf(player)["run"]["days"].size(), OPEN)}};
  return run;
}

// The index of the reward for the whole run, which follows the days: with 4 entries there are 3
// days, and this is 3.
std::size_t lastOf(const Json& run) { return run["states"].size() - 1; }

Json rewardOf(const Visitor& player, std::size_t day) {
  const Json& brings = tableOf(player)["run"]["days"][day];
  // Only the first reward and the first key are used, so an entry of the table should bring one
  // thing.
  Json reward = rewardsOf(player.realm, brings)[0];
  const Json name = nameOf(player.realm, brings.begin().key());
  if (name != "") reward["extraInfo"]["name"] = name;
  return reward;
}

std::string tellRun(Visitor& player, const Json&) {
  const Json& run = runOf(player);
  Json rewards = Json::array();
  for (std::size_t day = 0; day <= lastOf(run); ++day) rewards.push_back(rewardOf(player, day));
  player.say("GC_CR_BONUS_INFOS", {{"dayIndex", run["day"]},
                                   {"leftTime", player.timers().left(GRACE)},
                                   {"bonus", rewards},
                                   {"state", run["states"]}});
  return {};
}

std::string claimDay(Visitor& player, const Json& asked) {
  Json& run = runOf(player);
  // A dayIndex of 0 wraps round to the largest value and fails the check below, as negative ones
  // do. The reward for the whole run is claimed the same way, with the index after the last day.
  const auto day = static_cast<std::size_t>(asked["dayIndex"].get<int>()) - 1;
  if (day > lastOf(run) || run["states"][day] != REACHED) return NOTHING_TO_CLAIM;
  run["states"][day] = RECEIVED;
  player.gain(Json::array({rewardOf(player, day)}));
  player.say(
      "GC_CR_BONUS_INFO",
      {{"state", RECEIVED}, {"bonus", rewardOf(player, day)}, {"dayIndex", asked["dayIndex"]}});
  return {};
}

void reachDay(Visitor& player) {
  if (!hasOpened(player, WindowType::WINDOW_KEEPRECHARGE)) return;
  Json& run = runOf(player);
  Json& states = run["states"];
  const auto today = run["day"].get<std::size_t>() - 1, last = lastOf(run);
  // Nothing to mark once the days are over, or when he has already recharged today.
  if (today >= last || states[today] != OPEN) return;
  states[today] = REACHED;
  // Looks at the days without the last entry. With 4 entries, states 2, 1, 0, 0 become 2, 1, 1, 0
  // on the third day, and then the last turns to 1 as well.
  const bool isWhole = std::all_of(states.begin(), states.end() - 1, [](const Json& state) {
    return state == REACHED || state == RECEIVED;
  });
  if (isWhole) states[last] = REACHED;
}

// A day that is missed costs the last reward, too. Once all are over there is a while to claim.
void passDay(Visitor& player) {
  // Checked first, since runOf would begin a run for everyone at the new day.
  if (!player.role().contains("rechargeRun")) return;
  Json& run = runOf(player);
  const auto today = run["day"].get<std::size_t>() - 1, last = lastOf(run);
  if (today >= last) return;
  if (run["states"][today] == OPEN) run["states"][today] = run["states"][last] = MISSED;
  // The index today is one less than the day's number, so the next day is today + 2. With 4
  // entries, the end of day 3 makes it 4 and starts the timer; from then on the check above
  // returns early, so the timer starts once.
  run["day"] = today + 2;
  if (today + 1 == last)
    player.timers().start(GRACE, 1h * tableOf(player)["run"]["graceHours"].get<int>());
}

Json& memberGifts(Visitor& player) {
  Json& gifts = player.role()["memberGifts"];
  if (gifts.is_null()) gifts = {{"1", 0}, {"2", 0}};
  return gifts;
}

Json linesOf(const Realm& realm, const Json& brings) {
  const std::map<int, const char*> CURRENCIES{{CapitalType::TYPE_SILVER, "[银币|Silver]"},
                                              {CapitalType::TYPE_SOLDIERS, "[征兵令|Troop tokens]"},
                                              {CapitalType::TYPE_ADORN, "[玉石|Jade]"}};
  Json lines = Json::array();
  for (const auto& [id, amount] : brings.items()) {
    // A currency that is not in CURRENCIES makes at() throw, so a new one in the members' table
    // needs a name there.
    const std::string name = isGoods(id) ? nameOf(realm, id) : Json(CURRENCIES.at(std::stoi(id)));
    lines.push_back(name + " ×" + amountText(amount));
  }
  return lines;
}

std::string tellMembers(Visitor& player, const Json&) {
  const Json& table = tableOf(player)["members"];
  Json daily = Json::array();
  for (const Json& brings : table["daily"]) {
    const int level = static_cast<int>(daily.size()) + 1;
    Json texts = linesOf(player.realm, brings);
    const std::string number = std::to_string(level);
    texts.insert(texts.begin(), "[" + number + "级黄钻|Level " + number + "]");
    daily.push_back({{"bonuses", texts}, {"vipLevel", level}});
  }
  const Json& gifts = memberGifts(player);
  player.say("GC_TENCENT_PRIZE_LIST",
             {{"yellowVip", 1},
              {"yellowVipLevel", MEMBER_LEVEL},
              {"dailyPrizeReceived", gifts["1"]},
              {"newbiePrizeReceived", gifts["2"]},
              {"dailyPrizes", daily},
              {"newbiePrizes", {{"bonuses", linesOf(player.realm, table["newbie"])}}}});
  return {};
}

std::string claimMember(Visitor& player, const Json& asked) {
  const std::string kind = asked["prizeType"].dump();
  Json& gifts = memberGifts(player);
  // A kind that is neither "1" nor "2" counts as received and is refused, so the choice below has
  // only two cases.
  if (gifts.value(kind, 1) != 0) return NOTHING_TO_CLAIM;
  gifts[kind] = 1;
  const Json& table = tableOf(player)["members"];
  // Every player is treated as level 6 and gets the sixth daily entry, so the table must have that
  // many.
  player.gain(rewardsOf(player.realm, asked["prizeType"] == DAILY ? table["daily"][MEMBER_LEVEL - 1]
                                                                  : table["newbie"]));
  player.say("GC_GET_TENCENT_PRIZE_RESULT", {{"prizeType", asked["prizeType"]}, {"result", 1}});
  return {};
}

const Requests REQUESTS{{"CG_FIRST_CHARGE", tellFirst},
                        {"CG_FIRST_CHARGE_PRIZE", claimFirst},
                        {"CG_OPEN_CR_BONUS_PANEL", tellRun},
                        {"CG_RECEIVE_CR_BONUS", claimDay},
                        {"CG_GET_TENCENT_PRIZE_LIST", tellMembers},
                        {"CG_GET_TENCENT_PRIZE", claimMember}};
const DailyAnswers DAILY_ANSWERS{"CG_OPEN_CR_BONUS_PANEL", "CG_GET_TENCENT_PRIZE_LIST"};
const RoleEnds ENDS{{GRACE, [](Visitor& player, const Json&) {
                       // Claims end here; the next call of runOf starts again at day 1.
                       player.role().erase("rechargeRun");  // the next run begins
                     }}};
const Claims CLAIMS{{WindowType::WINDOW_KEEPRECHARGE, [](Visitor& player) {
                       return player.role().contains("rechargeRun") &&  // else none begins
                              std::ranges::count(runOf(player)["states"], Json(REACHED)) > 0;
                     }}};
const Turns TURNS{
    {GameFuncType::FIRST_RECHARGE, [](Visitor& player) { return firstState(player) != CLAIMED; }}};
const Deeds DEEDS{
    {"recharged", [](Visitor& player, const std::string&, const Json&) { reachDay(player); }},
    {"new day", [](Visitor& player, const std::string&, const Json&) {
       passDay(player);
       // Only the daily gift comes back; "2", the one for newcomers, stays received.
       memberGifts(player)["1"] = 0;
     }}};

}  // namespace
