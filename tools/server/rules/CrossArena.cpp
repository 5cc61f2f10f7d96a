// The arena between servers: players sign up, fight three rounds against others of the same rank,
// and are rewarded for their rank and for their road.
#include "CrossArena.h"

#include <algorithm>

#include "Everybody.h"
#include "Field.h"
#include "Goods.h"
#include "Letters.h"
#include "Levels.h"
#include "Turns.h"
#include "game/constant/BattleType.h"
#include "game/constant/CapitalType.h"
#include "game/constant/ConsumeType.h"
#include "game/constant/GameFuncType.h"
#include "game/constant/WindowType.h"

namespace {

using BattleType::BATTLE_TYPE_CROSSARENA;

enum Panel { Plain = 0, Final = 1, Returns = 2, Timed = 3 };  // what closing a ranking leads to
enum Reward { None = 0, Claimable = 1, Claimed = 2 };

const Json& table(const Realm& realm) { return realm.script.table("crossarena"); }
Json& contest(Realm& realm) { return contestOf(realm, CROSS_ARENA); }
Json& own(Visitor& player) { return player.role()["crossArena"]; }
std::string phaseNow(Visitor& player) { return phaseOf(player.realm, CROSS_ARENA); }
int secondsLeft(Visitor& player) { return secondsLeftOf(player.realm, CROSS_ARENA); }
// The round of "fight-2" is 2.
int roundOf(const std::string& phase) {
  const char last = phase.back();
  return last >= '1' && last <= '9' ? last - '0' : 0;
}

Json ranking(Realm& realm) {
  phaseOf(realm, CROSS_ARENA);  // the first one may not have begun yet
  Json list = contest(realm)["contestants"];
  std::stable_sort(list.begin(), list.end(),
                   [](const Json& a, const Json& b) { return a["score"] > b["score"]; });
  int rank = 0;
  for (Json& one : list) one["rank"] = ++rank;
  return list;
}

Json told(const Json& one) {
  return {
      {"playerName", one["name"]}, {"serverName", one["serverName"]},   {"rank", one["rank"]},
      {"score", one["score"]},     {"countryName", one["countryName"]}, {"level", one["level"]}};
}

const Json* find(const Json& list, const Json& id) {
  const auto found =
      std::ranges::find_if(list, [&](const Json& one) { return one["roleUUID"] == id; });
  return found == list.end() ? nullptr : &*found;
}

int rankOf(Visitor& player) {
  const Json list = ranking(player.realm);
  const Json* entry = find(list, player.id());
  return entry ? (*entry)["rank"].get<int>() : 0;
}

int prizeOf(Visitor& player) {
  const int rank = rankOf(player);
  for (const Json& step : table(player.realm)["prizes"]) {
    if (rank > 0 && rank <= step["upTo"]) return step["coupons"];
  }
  return 0;
}

// Nothing says how long its coupons can be claimed, so that nobody loses them.
void payUnclaimed(Visitor& player) {
  if (!isInCrossArena(player)) return;
  const int coupons =
      (own(player)["isRankRewarded"] == true ? 0 : prizeOf(player)) + unclaimedRoad(player);
  if (coupons == 0) return;
  player.gain(CapitalType::TYPE_COUPON, coupons);
  inform(player,
         "[跨服竞技未领取的点券已发放：+|Paid: your unclaimed coupons of the Server Arena: +]" +
             std::to_string(coupons));
}

// Of a round, for players of all servers.
int drawScore(Realm& realm, bool isWon) {
  return table(realm)[isWon ? "win" : "loss"].get<int>() + realm.draw(10);
}

void begin(Realm& realm, const std::string& phase) {
  Json& state = contest(realm);
  if (phase == "sign-up") {
    const int before = state.value("number", 0);
    if (before > 0) everybody(realm, payUnclaimed);
    state["number"] = before + 1;
    state["contestants"] = rivalsOf(realm);
    for (Json& one : state["contestants"]) one["score"] = 0;
  }
  if (!phase.starts_with("rest")) return;
  for (Json& one : state["contestants"]) {
    const bool isWon = realm.draw(2) == 0;
    if (one["server"] >= 0) one["score"] = one["score"].get<int>() + drawScore(realm, isWon);
  }
}

std::string tellSignUp(Visitor& player) {
  const int level = table(player.realm)["level"];
  const bool canCome = player.number(ROLEBASE_LEVEL) >= level;
  player.say("GC_REGIST_PANEL", {{"stat", isInCrossArena(player) ? 1
                                          : canCome              ? 0
                                                                 : 2},
                                 {"leftTime", secondsLeft(player)},
                                 {"level", level},
                                 {"extraInfo", {{"desc", table(player.realm)["help"]}}}});
  return {};
}

// The best, and behind them those around the player if he is further down.
std::string tellRanking(Visitor& player, Panel panel) {
  const Json list = ranking(player.realm);
  const int shown = table(player.realm)["shown"], rank = rankOf(player);
  const int around = rank > shown ? table(player.realm)["around"].get<int>() : 0;
  const auto size = static_cast<int>(list.size());
  Json rows = Json::array();
  const auto add = [&](int from, int count) {
    for (int i = from; i < std::min(from + count, size); ++i)
      rows.push_back(told(list[static_cast<std::size_t>(i)]));
  };
  add(0, shown);
  const int first = std::max(shown, std::min(rank - 1 - around / 2, size - around));
  add(first, around);
  const bool hasReward = rank > 0 && isOver(phaseNow(player));
  Json extra{{"panel", panel}, {"relativeCount", around}};
  if (panel == Timed) extra["leftTime"] = secondsLeft(player);
  own(player)["panel"] = panel;
  player.say("GC_CROSS_ARENA_RANK_PANEL",
             {{"contestants", rows},
              {"coupon", prizeOf(player)},
              {"rank", rank},
              {"inRank", rank > 0 ? 1 : 0},
              {"rewardStat", !hasReward                              ? None
                             : own(player)["isRankRewarded"] == true ? Claimed
                                                                     : Claimable},
              {"extraInfo", extra}});
  return {};
}

std::string tellResult(Visitor& player, const Json& round, bool isRoundOver) {
  // After the last round, too, the window leads on: to the final ranking and the road.
  const bool isLast = roundOf(phaseNow(player)) == table(player.realm)["rounds"];
  const Json list = ranking(player.realm);
  const Json* entry = find(list, player.id());
  player.say("GC_ROUND_CONTEST_PANEL", {{"result", round["win"]},
                                        {"roundEnd", isRoundOver ? 1 : 0},
                                        {"rank", rankOf(player)},
                                        {"coupon", round["coupon"]},
                                        {"totalScore", entry ? (*entry)["score"] : Json(0)},
                                        {"score", round["score"]},
                                        {"kill", round["kill"]},
                                        {"die", round["die"]},
                                        {"dayEnd", 0},
                                        {"leftTime", secondsLeft(player)},
                                        {"extraInfo", {{"isLast", isLast ? 1 : 0}}}});
  return {};
}

// Somebody of another server whose rank is near, and another one in each round.
Json opponentOf(Visitor& player, int round) {
  Json list = ranking(player.realm);
  const int rank = rankOf(player);
  list.erase(static_cast<std::size_t>(rank - 1));
  const auto last = static_cast<int>(list.size()) - 1;
  for (int place = std::min(rank - 1 + round, last); place >= 0; --place) {
    if (list[static_cast<std::size_t>(place)]["server"] >= 0)
      return list[static_cast<std::size_t>(place)];
  }
  return list.front();
}

// In the line-up's phase he has its time, later he fights at once.
std::string offer(Visitor& player, int round) {
  const Json opponent = opponentOf(player, round);
  own(player).update({{"round", round}, {"factor", 1}, {"opponent", opponent}});
  Json battle = leadsAgainst(player, opponent);
  battle.update(
      {{"type", BATTLE_TYPE_CROSSARENA},
       {"brings", amounts({{CapitalType::TYPE_CHARACTER_EXP, experienceAt(opponent["level"])}})},
       {"waits", secondsLeft(player)},
       {"of", round}});
  if (phaseNow(player).starts_with("fight")) battle["starts"] = true;
  return fight(player, battle, CROSS_ARENA);
}

std::string enterRound(Visitor& player, int round) {
  if (Json* running = shownBattle(player)) {
    Field(player, *running).show(player);
    return {};
  }
  if (comeBackTo(player, CROSS_ARENA, round)) return {};
  const Json& rounds = own(player)["rounds"];
  const bool isResting = phaseNow(player).starts_with("rest");
  if (const auto fought = rounds.find(std::to_string(round)); fought != rounds.end())
    return tellResult(player, *fought, isResting);
  if (isResting) return tellRanking(player, Timed);
  if (own(player)["round"] == round) {
    if (const auto refusal = enterOffered(player, BATTLE_TYPE_CROSSARENA)) return *refusal;
  }
  return offer(player, round);
}

std::string enter(Visitor& player, const Json&) {
  const std::string phase = phaseNow(player);
  if (phase == "sign-up") return tellSignUp(player);
  if (phase == "ranking") return tellRanking(player, Timed);
  if (isOver(phase)) return tellRanking(player, Final);
  if (isInCrossArena(player)) return enterRound(player, roundOf(phase));
  player.refuse("[本届报名已截止，赛后可报下一届|Sign-up is over. It opens again after this one]");
  return tellRanking(player, Plain);
}

std::string signUp(Visitor& player, const Json&) {
  if (phaseNow(player) != "sign-up") return "[报名已截止|Sign-up is over]";
  if (player.number(ROLEBASE_LEVEL) < table(player.realm)["level"])
    return "[等级不足|Your level is too low]";
  if (isInCrossArena(player)) return "[您已报名|You have signed up]";
  Json entry = entryOf(player);
  entry["score"] = 0;
  contest(player.realm)["contestants"].push_back(entry);
  own(player) = player.realm.script.table("role")["crossArena"];
  own(player)["contest"] = contest(player.realm)["number"];
  return tellSignUp(player);
}

// Nobody signs up twice.
std::string tellNews(Visitor& player, const Json&) {
  Realm& realm = player.realm;
  if (phaseNow(player) != "sign-up" || realm.draw(2) == 0) return {};
  const Json& number = contest(realm)["number"];
  Json& news = player.told["sign-ups"];
  if (news.is_null() || news["of"] != number) news = {{"of", number}, {"left", rivalsOf(realm)}};
  Json& left = news["left"];
  if (left.empty()) return {};
  const auto next = static_cast<std::size_t>(realm.draw(static_cast<int>(left.size())));
  const Json one = left[next];
  left.erase(next);
  player.say("GC_REGIST_INFO", {{"content", one["serverName"].get<std::string>() + " " +
                                                one["name"].get<std::string>() +
                                                table(realm)["news"].get<std::string>()}});
  return {};
}

int couponsAtStake(Visitor& player) {
  return table(player.realm)["coupons"].get<int>() * own(player)["factor"].get<int>();
}

std::string tellContest(Visitor& player, const Json&) {
  if (!isInCrossArena(player) || !own(player).contains("opponent"))
    return "[尚无对手|No opponent yet]";
  const Json list = ranking(player.realm);
  const Json *self = find(list, player.id()),
             *opponent = find(list, own(player)["opponent"]["roleUUID"]);
  player.say("GC_CONTEST_PANEL", {{"contestants", {told(*self), told(*opponent)}},
                                  {"coupon", couponsAtStake(player)},
                                  {"canDouble", own(player)["factor"] == 1 ? 1 : 0},
                                  {"doubleGold", table(player.realm)["doubling"]}});
  return {};
}

Price priceOfDoubling(Visitor& player, const Json&) { return {table(player.realm)["doubling"]}; }
std::string doubleCoupons(Visitor& player, const Json&) {
  const std::string round = std::to_string(own(player)["round"].get<int>());
  if (own(player)["rounds"].contains(round)) return "[此战已结束|That fight is over]";
  if (own(player)["factor"] != 1) return "[奖励已达上限|It can't be doubled again]";
  own(player)["factor"] = 2;
  return tellContest(player, {});
}

void fought(Visitor& player, const std::string& deed, const Json& battle) {
  if (battle["type"] != BATTLE_TYPE_CROSSARENA || !isInCrossArena(player)) return;
  const std::string round = std::to_string(own(player)["round"].get<int>());
  if (round == "0" || own(player)["rounds"].contains(round)) return;
  const bool isWon = deed == "battle won";
  const int score = drawScore(player.realm, isWon), coupons = isWon ? couponsAtStake(player) : 0;
  const Json& opponent = own(player)["opponent"];
  own(player)["rounds"][round] = {{"win", isWon ? 1 : 0},
                                  {"score", score},
                                  {"coupon", coupons},
                                  {"kill", battle["kills"]},
                                  {"die", battle["losses"]},
                                  {"oppName", opponent["name"]},
                                  {"serverName", opponent["serverName"]}};
  for (Json& one : contest(player.realm)["contestants"]) {
    if (one["roleUUID"] == player.id()) one["score"] = one["score"].get<int>() + score;
  }
  if (coupons > 0) player.gain(CapitalType::TYPE_COUPON, coupons);
}

std::string claimRank(Visitor& player, const Json&) {
  if (!isInCrossArena(player) || !isOver(phaseNow(player)) || own(player)["isRankRewarded"] == true)
    return NOTHING_TO_CLAIM;
  own(player)["isRankRewarded"] = true;
  player.gain(CapitalType::TYPE_COUPON, prizeOf(player));
  return tellRanking(player, own(player)["panel"].get<Panel>());
}

const Contests CONTESTS{
    {CROSS_ARENA,
     {.phases = {{"sign-up", 900s},
                 {"line-up-1", 60s},
                 {"fight-1", 420s},
                 {"rest-1", 60s},
                 {"line-up-2", 60s},
                 {"fight-2", 420s},
                 {"rest-2", 60s},
                 {"line-up-3", 60s},
                 {"fight-3", 420s},
                 {"rest-3", 60s},
                 {"ranking", 60s},
                 {"road", 60s},
                 {"end", 600s}},
      .begin = begin,
      .tell = nullptr,
      .ways = {GameFuncType::OPEN_CROSS_ARENA, WindowType::WINDOW_CROSSARENA_RANK}}}};
const Turns TURNS{{GameFuncType::OPEN_CROSS_ARENA, inTurn(CROSS_ARENA)}};
const Requests REQUESTS{{"CG_CROSS_ARENA", enter},
                        {"CG_REGIST", signUp},
                        {"CG_REGIST_QUERY", tellNews},
                        {"CG_CONTEST_INFO", tellContest},
                        {"CG_CROSS_ARENA_ROUND_RANK",
                         [](Visitor& player, const Json&) { return tellRanking(player, Returns); }},
                        {"CG_DRAW_CROSS_ARENA_RANK_REWARD", claimRank}};
const PaidActions PAID{{ConsumeType::CROSS_AREA, {priceOfDoubling, doubleCoupons}}};
const Deeds DEEDS{{"battle won", fought}, {"battle lost", fought}};

}  // namespace

bool isOver(const std::string& phase) {
  return phase == "ranking" || phase == "road" || phase == "end";
}

// A realm that began anew knows nothing of him, whatever his role has kept.
bool isInCrossArena(Visitor& player) {
  return own(player)["contest"] == contest(player.realm)["number"] && rankOf(player) > 0;
}
