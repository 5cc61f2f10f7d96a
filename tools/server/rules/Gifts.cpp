// Gifts: for the time spent in the game, for codes, and packs that wait to be opened.
#include <algorithm>

#include "../Realm.h"
#include "Goods.h"
#include "Turns.h"
#include "game/constant/CapitalType.h"
#include "game/constant/GameFuncType.h"

namespace {

using namespace CapitalType;

constexpr const char* MINUTE = "online minute";

// The last one comes again and again. The picture is the reward's title.
struct Step {
  int minutes, currency, amount;
  const char* picture;
};
constexpr Step STEPS[] = {{1, TYPE_SILVER, 1000, "1"},  {5, TYPE_FOOD, 2000, "2"},
                          {10, TYPE_SILVER, 3000, "1"}, {20, TYPE_GOLD_GIFT, 10, "3"},
                          {30, TYPE_FOOD, 5000, "2"},   {60, TYPE_GOLD_GIFT, 20, "3"}};

const Step& step(int index) {
  return STEPS[std::min(static_cast<std::size_t>(index), std::size(STEPS) - 1)];
}

Json& online(Visitor& player) {
  Json& online = player.role()["online"];
  if (online.is_null()) online = {{"earned", 0}, {"drawn", 0}};
  return online;
}

// Until the next one is earned.
int minutesLeft(Visitor& player) {
  return step(online(player)["earned"]).minutes - online(player).value("minutes", 0);
}

// Only time in the game counts, and the next login goes on from there.
void count(Visitor& player, const Json&) {
  if (!player.isPlaying) return;
  player.timers().start(MINUTE, 1min);
  Json& own = online(player);
  own["minutes"] = own.value("minutes", 0) + 1;
  if (minutesLeft(player) == 0)
    own.update({{"earned", own["earned"].get<int>() + 1}, {"minutes", 0}});
}

int waiting(Visitor& player) {
  return online(player)["earned"].get<int>() - online(player)["drawn"].get<int>();
}

std::string tellOnline(Visitor& player, const Json&) {
  if (waiting(player) > 0) {
    player.say("GC_CLOCK_BONUS_COUNT", {{"count", std::min(99, waiting(player))}});
  } else {
    const int seconds = 60 * (minutesLeft(player) - 1) + player.timers().left(MINUTE);
    player.say("GC_CLOCK_BONUS_TIME", {{"seconds", std::max(1, seconds)}});
  }
  return {};
}

std::string drawOnline(Visitor& player, const Json&) {
  if (waiting(player) <= 0) return NOTHING_TO_CLAIM;
  const int drawn = online(player)["drawn"];
  const Step& reward = step(drawn);
  online(player)["drawn"] = drawn + 1;
  player.gain(reward.currency, reward.amount);
  player.say(
      "GC_CLOCK_BONUS_CONTENT",
      {{"bonusType", reward.currency}, {"bonusAmount", reward.amount}, {"iconId", reward.picture}});
  return {};
}

std::string exchange(Visitor& player, const Json& asked) {
  const Json& codes = player.realm.script.table("gifts")["codes"];
  const std::string code = asked["code"];
  if (!codes.contains(code)) return "[礼包码无效|This code isn't valid]";
  Json& used = player.role()["usedCodes"];
  if (used.is_null()) used = Json::object();
  if (used.contains(code)) return "[礼包码已使用|You have used this code]";
  used[code] = true;
  const Json rewards = rewardsOf(player.realm, codes[code]);
  player.gain(rewards);
  player.bubble("[礼包：|Your gift: ]" + inWords(player.realm, rewards));
  return {};
}

std::string tellPacks(Visitor& player, const Json&) {
  const Json opened = player.role().value("openedPacks", Json::object());
  Json packs = Json::array();
  for (const auto& [id, pack] : player.realm.script.table("gifts")["packs"].items()) {
    packs.push_back({{"id", id},
                     {"title", pack["title"]},
                     {"prizeDesc", pack["text"]},
                     {"status", opened.contains(id) ? 1 : 0}});
  }
  player.say("GC_PRIZE_LIST", {{"prizes", packs}});
  return {};
}

bool hasPack(Visitor& player) {
  const Json opened = player.role().value("openedPacks", Json::object());
  return opened.size() < player.realm.script.table("gifts")["packs"].size();
}

std::string openPack(Visitor& player, const Json& asked) {
  const Json& packs = player.realm.script.table("gifts")["packs"];
  const std::string id = asked["id"];
  Json& opened = player.role()["openedPacks"];
  if (opened.is_null()) opened = Json::object();
  if (!packs.contains(id) || opened.contains(id)) return NOTHING_TO_CLAIM;
  opened[id] = true;
  player.gain(rewardsOf(player.realm, packs[id]["brings"]));
  player.say("GC_GET_PRIZE", {{"id", id}, {"status", 1}});
  return {};
}

const Requests REQUESTS{{"CG_CLOCK_BONUS", tellOnline},
                        {"CG_DRAW_CLOCK_BONUS", drawOnline},
                        {"CG_EXCHANGE_GIFT", exchange},
                        {"CG_PRIZE_LIST", tellPacks},
                        {"CG_GET_PRIZE", openPack}};
const RoleEnds ENDS{{MINUTE, count}};
// Level gifts share its place, and are there only for a time.
const Turns TURNS{{GameFuncType::GIFTPACKET, [](Visitor& player) {
                     return hasPack(player) || !hasTurn(player, GameFuncType::OPEN_LVGIFTPACKET);
                   }}};
const Deeds DEEDS{{"login", [](Visitor& player, const std::string&, const Json&) {
                     if (player.timers().left(MINUTE) == 0) player.timers().start(MINUTE, 1min);
                   }}};

}  // namespace
