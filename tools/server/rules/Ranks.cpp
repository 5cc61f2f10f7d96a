// The boards of the best, their rewards, and the pay of officials.
#include <algorithm>

#include "Areas.h"
#include "Boards.h"
#include "Court.h"
#include "Days.h"
#include "Everybody.h"
#include "Goods.h"
#include "World.h"
#include "game/constant/CapitalType.h"

namespace {

// Answers requests for boards of kills by day, officials by country and wins by type, and pays
// what goes with them. Boards and places are asked for anew at each request; only what was already
// taken is stored, in the role's "ranks". A claim checks that store, marks it and then hands out
// the goods, so a repeated request finds the mark. The "new day" deed clears the daily marks,
// while the steps on the boards of wins last.
constexpr int KILL_ROWS = 200, OFFICIAL_ROWS = 100, WIN_ROWS = 50, MOST_CHESTS = 8;
constexpr int MOST_KILLS = 12000000, MOST_WINS = 300;  // of the best invented players
// Together these number the boards apart: 1 for kills, 2 + 0 and 2 + 1 for the two types in WINS.
// A new type takes the next number up.
constexpr int KILL_BOARD = 1, WIN_BOARDS = 2;
// Kills, and the chests that this step adds to those before it. The counts sum to MOST_CHESTS, 1 +
// 1 + 1 + 2 + 3 = 8, so change both together.
constexpr std::pair<int, int> CHESTS[] = {{2000, 1}, {5000, 1}, {10000, 1}, {20000, 2}, {40000, 3}};
constexpr std::pair<int, int> IN_CHEST[] = {{3, 1500}, {4, 1000}, {7, 1000}, {2, 10}, {8, 20}};

// For so many wins.
struct Step {
  int wins, level, kind, amount;
};
// A role stores its step as an index into this list, so inserting or moving an entry changes what
// players who are partway get next.
constexpr Step STEPS[] = {{10, 20, 3, 2000}, {30, 30, 8, 20}, {60, 40, 2, 50}};

// The boards of wins by their type.
struct Wins {
  int Merits::*count;
  const char* titles[std::size(STEPS) + 1];  // one for each step
};
const std::map<Json, Wins> WINS{
    {0,
     {&Merits::cities,
      {"[无|None]", "[攻城能手|Siege Hand]", "[破城先锋|Gatebreaker]", "[克城名将|Citytaker]"}}},
    {1,
     {&Merits::duels,
      {"[无|None]", "[百战之士|Duellist]", "[勇冠三军|Champion]", "[万夫莫敌|Matchless]"}}}};

// A reference into the role itself, so what is written through it lasts. Its marks must be set
// before they are read, since a null converts neither to a number nor to a bool.
Json& ranksOf(Visitor& player) { return player.role()["ranks"]; }

Json rowsOf(const std::vector<Contender>& board) {
  Json rows = Json::array();
  for (const Contender& one : board)
    rows.push_back({{"rank", rows.size() + 1},
                    {"level", one.level},
                    {"playerName", one.name},
                    {"successCount", one.count}});
  return rows;
}

std::vector<Contender> killers(Realm& realm, int day) {
  return contendersOn(realm, day, KILL_ROWS, MOST_KILLS, &Merits::kills, KILL_BOARD);
}

// Place 10 brings 6000 silver and 30 coupons, place 11 brings 4000 and 20, place 51 brings 2000
// and 10. Place 0 means no place and brings nothing.
Json rewardsFor(Realm& realm, int place) {
  if (place == 0) return Json::array();
  const int share = place <= 10 ? 3 : place <= 50 ? 2 : 1;
  return rewardsOf(realm, amounts({{CapitalType::TYPE_SILVER, 2000 * share},
                                   {CapitalType::TYPE_COUPON, 10 * share}}));
}

int killsOn(Visitor& player, int day) { return meritsOf(player.role(), "day", day).kills; }

int placeYesterday(Visitor& player) {
  const int day = player.realm.clock.day() - 1;
  return standingOf(player, killers(player.realm, day), killsOn(player, day)).place;
}

// Starts at minus the chests opened today and adds those of each step reached. With 6000 kills and
// one chest opened that is -1 + 1 + 1 = 1.
int chestsOf(Visitor& player) {
  int chests = -ranksOf(player)["opened"].get<int>();
  for (const auto& [kills, count] : CHESTS) {
    if (killsOn(player, player.realm.clock.day()) >= kills) chests += count;
  }
  return chests;
}

std::string tellKills(Visitor& player, const Json&) {
  Realm& realm = player.realm;
  Json steps = Json::array();
  for (const auto& [kills, chests] : CHESTS)
    steps.push_back({{"kills", kills}, {"chests", chests}});
  const int kills = killsOn(player, realm.clock.day()), last = placeYesterday(player);
  const std::vector<Contender> board = killers(realm, realm.clock.day());
  const Standing own = standingOf(player, board, kills);
  // Without a place yesterday he is told that he has received the reward; rewardKills refuses on
  // the same two conditions.
  const bool isClaimed = last == 0 || ranksOf(player)["isRewarded"];
  player.say("GC_KILL_RANK", {{"ranks", rowsOf(board)},
                              {"todayKills", kills},
                              {"leftReceiveBonusTime", realm.clock.secondsToMidnight()},
                              {"currentRoundBonues", rewardsFor(realm, own.place)},
                              {"currentRoundRank", own.place},
                              {"rankupNeedKills", own.toRise},
                              {"lastRoundBonues", rewardsFor(realm, last)},
                              {"lastRoundRank", last},
                              {"lastRoundBonusReceived", isClaimed ? 1 : 0},
                              {"killStep", steps},
                              {"chestCount", chestsOf(player)},
                              {"maxChestCount", MOST_CHESTS}});
  return {};
}

std::string openChest(Visitor& player, const Json&) {
  // What remains after this chest, so it is taken before "opened" grows; -1 means there was none.
  const int left = chestsOf(player) - 1;
  if (left < 0) return "[没有可开启的宝箱|No chest to open]";
  Json& opened = ranksOf(player)["opened"];
  opened = opened.get<int>() + 1;
  const auto& [kind, amount] = IN_CHEST[player.realm.draw(static_cast<int>(std::size(IN_CHEST)))];
  player.gain(kind, amount);
  player.say("GC_RECEIVE_KILL_CHEST_BONUS_SUCCESS",
             {{"bonusType", kind}, {"bonusNumber", amount}, {"leftCount", left}});
  return {};
}

std::string rewardKills(Visitor& player, const Json&) {
  const int place = placeYesterday(player);
  if (place == 0 || ranksOf(player)["isRewarded"]) return NOTHING_TO_CLAIM;
  // Lasts until the next new day. By then "yesterday" has moved on too, so a reward not claimed in
  // time cannot be had later.
  ranksOf(player)["isRewarded"] = true;
  player.gain(rewardsFor(player.realm, place));
  player.say("GC_RECEIVE_KILL_RANK_BONUS_SUCCESS");
  return {};
}

int payOf(Visitor& player) { return 500 * player.number(ROLEBASE_OFFICIAL_LEVEL); }

// From 1, the best, to 9.
int gradeOf(int seat) {
  // The two special seats are sorted out before the division, which puts three palaces into a
  // grade: seats 1 to 3 get 1, seats 4 to 6 get 2.
  if (seat == NO_SEAT) return 0;
  return seat == MAGISTRATES_SEAT ? 9 : seat == AIDES_SEAT ? 8 : 1 + (seat - 1) / 3;
}

struct Post {
  Official who;
  int seat;
};

// Those who hold a palace, in its order, then who serves in one, and all others by their level.
std::vector<Post> postsIn(Realm& realm, int country) {
  std::vector<Post> posts, others;
  std::set<std::string> seated;
  // Holders of palaces come first, unsorted. Their names are kept so that neither pass below lists
  // them a second time.
  for (int palace = 1; palace <= PALACES; ++palace) {
    posts.push_back({officialIn(realm, country, palace), palace});
    seated.insert(posts.back().who.name);
  }
  everybody(realm, [&](Visitor& player) {
    const std::string name = player.role()["character"]["name"];
    const int seat = seatOf(player);
    if (player.number(ROLEBASE_COUNTRY) == country && seat != NO_SEAT && !seated.contains(name))
      others.push_back({{player.id(), name, player.number(ROLEBASE_LEVEL)}, seat});
  });
  // These come from all countries mixed, so enough are asked for to fill the board if they are
  // spread evenly.
  for (const Contender& one : inventedPlayers(realm, COUNTRIES * OFFICIAL_ROWS)) {
    if (one.country == country && !seated.contains(one.name))
      others.push_back({{one.id, one.name, one.level}, MAGISTRATES_SEAT});
  }
  // The lower seat goes first, then the higher level, as 40 sorts as -40, before -30. The sort is
  // stable, so at equal seat and level players stay ahead of invented ones, who were added later.
  std::ranges::stable_sort(others, {},
                           [](const Post& post) { return std::pair(post.seat, -post.who.level); });
  posts.insert(posts.end(), others.begin(), others.end());
  // The minimum makes this only ever cut; a plain OFFICIAL_ROWS would pad a short list with empty
  // posts.
  posts.resize(std::min<std::size_t>(posts.size(), OFFICIAL_ROWS));
  return posts;
}

std::string tellOfficials(Visitor& player, const Json&) {
  const int office = player.number(ROLEBASE_OFFICIAL_LEVEL), seat = seatOf(player);
  Json rows = Json::array();
  // Stays 0 if he is not among the rows.
  std::size_t place = 0;
  const std::string id = player.id();
  for (const auto& [who, held] : postsIn(player.realm, player.number(ROLEBASE_COUNTRY))) {
    rows.push_back({{"rank", rows.size() + 1},
                    {"level", who.level},
                    {"playerName", who.name},
                    {"grade", gradeOf(held)},
                    {"officialType", held}});
    if (who.id == id) place = rows.size();
  }
  player.say("GC_OFFICIAL_RANK", {{"officials", rows}});
  player.say("GC_SELF_OFFICIAL_RANK_INFO",
             {{"selfRank", place},
              {"salary", payOf(player)},
              {"salaryReceived", ranksOf(player)["isPaid"] ? 1 : 0},
              {"normalResourceAddition", officeIncome(player.realm, office, 1)},
              {"steelAddition", officeIncome(player.realm, office, 5)},
              {"officialType", seat},
              {"grade", gradeOf(seat)}});
  return {};
}

std::string pay(Visitor& player, const Json&) {
  Json& own = ranksOf(player);
  if (own["isPaid"] || payOf(player) == 0) return "[今日没有俸禄可领|No salary to claim today]";
  own["isPaid"] = true;
  player.gain(CapitalType::TYPE_SILVER, payOf(player));
  player.say("GC_SALARY",
             {{"currency", CapitalType::TYPE_SILVER}, {"officialSalary", payOf(player)}});
  return {};
}

std::string resign(Visitor& player, const Json&) {
  if (player.number(ROLEBASE_OFFICIAL_LEVEL) == MAGISTRATE)
    return "[您没有可辞的官职|You hold no office to resign]";
  leaveOffice(player);
  return tellOfficials(player, {});
}

// WINS.at throws for an unknown type, so callers check WINS.contains first.
int winsOf(Visitor& player, const Json& type) {
  return meritsOf(player.role()).*WINS.at(type).count;
}

// How many rewards of this board he has had, and so the index of the next one in STEPS. The key is
// the type as text, "0" or "1".
Json& stepOf(Visitor& player, const Json& type) { return ranksOf(player)["steps"][type.dump()]; }

// What he gets next on a board, or that he has had it all.
Json nextReward(Visitor& player, const Json& type) {
  const std::size_t step = stepOf(player, type);
  // This answer has no "rankBonusReceived", which rewardWins reads as 0 and refuses.
  if (step >= std::size(STEPS)) return {{"receivedAllBonus", 1}};
  const Step& next = STEPS[step];
  // Wins and level must both suffice: on the first step 12 wins are not due at level 18, but are
  // at level 20. Note that "rankBonusReceived" is 1 while the reward can still be claimed;
  // rewardWins relies on it.
  const bool isDue =
      winsOf(player, type) >= next.wins && player.number(ROLEBASE_LEVEL) >= next.level;
  return {{"bonusType", next.kind},
          {"bonusValue", next.amount},
          {"bonusNeedLevel", next.level},
          {"bonusNeedCount", next.wins},
          {"rankBonusReceived", isDue ? 1 : 0},
          {"extraInfo", {{"hasReceivedBonus", false}}}};
}

std::string tellWins(Visitor& player, const Json& asked) {
  const Json& type = asked["rankType"];
  if (!WINS.contains(type)) return "[没有这个排行|No such board]";
  const Wins& wins = WINS.at(type);
  Json heroes = Json::array();
  for (const Json& hero : player.role()["heroes"]) {
    const int own = meritsOfHero(hero).*wins.count;
    if (own == 0) continue;
    heroes.push_back({{"headIconId", hero["headIconID"]},
                      {"name", hero["name"]},
                      {"quality", hero["quality"]},
                      {"level", hero["level"]},
                      {"successCount", own}});
  }
  const int count = winsOf(player, type);
  const std::vector<Contender> board = contenders(
      player.realm, WIN_ROWS, MOST_WINS,
      [&](const Json& role) { return meritsOf(role).*wins.count; }, WIN_BOARDS + type.get<int>());
  const Standing own = standingOf(player, board, count);
  // Counts the steps by wins alone, whatever his level or claims: 35 wins reach 10 and 30, which
  // gives titles[2].
  const auto title =
      std::ranges::count_if(STEPS, [count](const Step& step) { return count >= step.wins; });
  Json told = nextReward(player, type);
  told.update({{"rankType", type},
               {"ranks", rowsOf(board)},
               {"successCount", count},
               {"title", wins.titles[title]},
               {"currentRoundRank", own.place},
               {"rankupNeedSuccess", own.toRise},
               {"heros", heroes}});
  player.say("GC_COMMON_RANK", told);
  return {};
}

std::string rewardWins(Visitor& player, const Json& asked) {
  const Json& type = asked["rankType"];
  // An unknown type becomes an empty object and is refused below. This is a copy, so it still
  // holds the present reward after the step goes up.
  const Json due = WINS.contains(type) ? nextReward(player, type) : Json::object();
  if (due.value("rankBonusReceived", 0) == 0) return NOTHING_TO_CLAIM;
  Json& step = stepOf(player, type);
  step = step.get<int>() + 1;
  player.gain(due["bonusType"], due["bonusValue"]);
  Json next = nextReward(player, type);
  next["rankType"] = type;
  player.say("GC_RECEIVE_COMMON_RANK_BONUS_SUCCESS", next);
  return {};
}

const Requests REQUESTS{{"CG_REQUEST_KILL_RANK", tellKills},
                        {"CG_RECEIVE_KILL_CHEST_BONUS", openChest},
                        {"CG_RECEIVE_KILL_RANK_BONUS", rewardKills},
                        {"CG_REQUEST_OFFICIAL_RANK", tellOfficials},
                        {"CG_GET_SALARY", pay},
                        {"CG_GIVEUP_OFFICIAL", resign},
                        {"CG_REQUEST_COMMON_RANK", tellWins},
                        {"CG_RECEIVE_COMMON_RANK_BONUS", rewardWins}};
const DailyAnswers DAILY_ANSWERS{"CG_REQUEST_KILL_RANK", "CG_REQUEST_OFFICIAL_RANK"};
const Deeds DEEDS{
    {"new day", [](Visitor& player, const std::string&, const Json&) {
       // Replaces these three keys only, so "steps" survives and a reward for wins is given once.
       ranksOf(player).update({{"isPaid", false}, {"isRewarded", false}, {"opened", 0}});
     }}};

}  // namespace
