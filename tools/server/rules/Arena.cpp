// The arena of one server: who beats a better player takes his rank.
#include <algorithm>
#include <cmath>

#include "../Realm.h"
#include "Battle.h"
#include "Days.h"
#include "Everybody.h"
#include "Goods.h"
#include "Letters.h"
#include "Markup.h"
#include "Names.h"
#include "Waits.h"
#include "World.h"
#include "game/constant/BattleType.h"
#include "game/constant/ConsumeType.h"

namespace {

constexpr int FIRST_LORD = 3000000, EARTH = 1, HEAVEN = 2, TARGETS = 5, DAILY = 5;
constexpr const char* WAIT = "arena";

const Json& table(const Realm& realm) { return realm.script.table("arena"); }
Json& own(Visitor& player) { return player.role()["arena"]; }
Json& ranks(Realm& realm) {
  Json& ranks = realm.state["arena"]["ranks"];
  if (!ranks.empty()) return ranks;
  for (int lord = 1; lord <= table(realm)["lords"]; ++lord)
    ranks.push_back(std::to_string(FIRST_LORD + lord));
  return ranks;
}

bool isRanked(Realm& realm, const Json& id) {
  const Json& all = ranks(realm);
  return std::find(all.begin(), all.end(), id) != all.end();
}

// From 0 on, over both lists. Who is new begins at the end.
int placeOf(Realm& realm, const Json& id) {
  Json& all = ranks(realm);
  if (!isRanked(realm, id)) all.push_back(id);
  return static_cast<int>(std::find(all.begin(), all.end(), id) - all.begin());
}

struct Rank {
  int list, rank;
};
Rank rankAt(const Realm& realm, int place) {
  const int heaven = table(realm)["heaven"];
  return place < heaven ? Rank{HEAVEN, place + 1} : Rank{EARTH, place - heaven + 1};
}

// Who is new meets lords of his own level; the first of all is far ahead.
int levelOf(const Realm& realm, int lord) {
  constexpr int LOWEST = 8, HIGHEST = 60;
  const double height = 1 - (lord - 1) / (table(realm)["lords"].get<double>() - 1);
  return LOWEST + static_cast<int>((HIGHEST - LOWEST) * std::pow(height, 3));
}

// As clients are told of him.
Json memberAt(Realm& realm, int place) {
  const Json id = ranks(realm)[static_cast<std::size_t>(place)];
  Json member{{"charId", id}, {"rank", rankAt(realm, place).rank}};
  if (const Json* role = realm.accounts.role("roleUUID", id)) {
    const Json& character = (*role)["character"];
    member.update({{"name", character["name"]},
                   {"level", numberOf(*role, ROLEBASE_LEVEL)},
                   {"hairImg", character["hairImg"]},
                   {"country", character["country"]}});
    return member;
  }
  const int lord = std::stoi(id.get<std::string>()) - FIRST_LORD,
            known = lord + lord / 5;  // whoever is offered together is not of one country
  member.update({{"name", Names(realm).lord(known)},
                 {"level", levelOf(realm, lord)},
                 {"hairImg", Names::faceOf(known)},
                 {"country", 1 + known % COUNTRIES}});
  return member;
}

Json targets(Visitor& player) {
  const int place = placeOf(player.realm, player.id()), step = std::max(1, place / 20);
  std::vector<int> places;
  for (int i = TARGETS; i > 0; --i) {
    if (place - i * step >= 0) places.push_back(place - i * step);
  }
  for (int below = place + 1; places.size() < TARGETS; ++below) places.push_back(below);
  Json list = Json::array();
  for (const int each : places) list.push_back(memberAt(player.realm, each));
  return list;
}

Json prizeOf(const Realm& realm, Rank rank) {
  for (const Json& step : table(realm)["prizes"][std::to_string(rank.list)]) {
    if (rank.rank <= step["upTo"]) return rewardsOf(realm, step["brings"]);
  }
  return Json::array();
}

std::string tell(Visitor& player, const Json&) {
  const Rank rank = rankAt(player.realm, placeOf(player.realm, player.id()));
  const Json& arena = own(player);
  const int free = arena["free"];
  const bool hasPrize = !arena["prize"].is_null();
  player.say("GC_ARENA_PANEL",
             {{"grade", rank.list},
              {"freeChallenge", free > 0 ? 1 : 0},
              {"challengeLeft", free > 0 ? free : arena["forSale"].get<int>()},
              {"battleRecords", arena["records"]},
              {"rewardPrefer", hasPrize ? 1 : 0},
              {"bonuses", hasPrize ? arena["prize"] : prizeOf(player.realm, rank)},
              {"settleTimeLeft", player.realm.clock.secondsToMidnight()},
              {"challengeTimeLeft", player.timers().left(WAIT)},
              {"rank", rank.rank},
              {"targets", targets(player)},
              {"desc", table(player.realm)["help"]}});
  return {};
}

std::string claim(Visitor& player, const Json&) {
  const Json prize = std::exchange(own(player)["prize"], nullptr);
  if (prize.is_null()) return NOTHING_TO_CLAIM;
  player.gain(prize);
  return tell(player, {});
}

// What he leads: a real player his own heroes, everybody else a line-up of the table.
Json lineUp(Realm& realm, const Json& member) {
  const int level = member["level"];
  const Json& all = table(realm)["lineUps"];
  Json battle{{"type", BattleType::BATTLE_TYPE_ARENA},
              {"lord", member["name"]},
              {"country", member["country"]},
              {"level", level}};
  const Json heroes = heroesOf(realm, member["charId"]);
  if (!heroes.empty()) {
    battle["enemies"] = heroes;
  } else {
    const int lord = std::stoi(member["charId"].get<std::string>());
    const std::size_t grade = level / 8 + (lord + lord / 5) % 5;  // neighbours lead others
    battle.update({{"enemies", all[std::min(all.size() - 1, grade)]}, {"worth", 150}});
  }
  return battle;
}

std::string challenge(Visitor& player, const Json& asked) {
  const Json& id = asked["charId"];
  const Json offered = targets(player);
  if (std::ranges::none_of(offered, [&](const Json& each) { return each["charId"] == id; })) {
    tell(player, {});
    return "[名次已变动，请重新选择对手|Ranks have changed: choose again]";
  }
  if (own(player)["free"] == 0) return "[今日免费次数已用完|No free fights left today]";
  if (player.timers().left(WAIT) > 0) return "[将士休整中，请稍候|Your troops are still resting]";
  Json battle = lineUp(player.realm, memberAt(player.realm, placeOf(player.realm, id)));
  battle["of"] = id;
  const std::string refusal = fight(player, battle, "arena");
  own(player)["offer"] = player.role()["battles"]["last"];
  return refusal;
}

void record(const Realm& realm, Json& role, const std::string& text) {
  Json& records = role["arena"]["records"];
  records.insert(records.begin(), text);
  if (records.size() > table(realm)["records"]) records.erase(records.size() - 1);
}

void tellOther(Visitor& player, const Json& id, bool isWon, bool rises) {
  const std::string name = player.role()["character"]["name"];
  std::string text = inMarkup(name);
  if (!isWon) {
    text += "[在竞技场挑战您，铩羽而归。| challenged you in the arena and lost.]";
  } else {
    text += "[在竞技场击败了您| beat you in the arena]";
    text += rises ? "[，取代了您的名次。| and took your rank.]" : "[。|.]";
  }
  somebody(player.realm, id, [&](Visitor& other) {
    record(player.realm, other.role(), text);
    other.tell(text);
    if (rises) tell(other, {});  // his arena may be open
  });
}

void ended(Visitor& player, bool isWon, const Json& id) {
  Realm& realm = player.realm;
  const int place = placeOf(realm, player.id()), other = placeOf(realm, id);
  const std::string name = inMarkup(memberAt(realm, other)["name"]);
  const bool rises = isWon && other < place;
  if (rises) {
    Json& all = ranks(realm);
    std::swap(all[static_cast<std::size_t>(place)], all[static_cast<std::size_t>(other)]);
  }
  std::string text = isWon ? "[您击败了|You beat ]" : "[您不敌|You lost to ]";
  text += name;
  if (rises) {
    const std::string rank = std::to_string(rankAt(realm, other).rank);
    text += "[，升至第" + rank + "名|: your rank is now " + rank + "]";
  }
  record(realm, player.role(), text + "[。|.]");
  tellOther(player, id, isWon, rises);
  shareResult(realm, id, "arena", player.id(), !isWon);
  player.report("arena fought", {{"isWon", isWon}, {"place", 1 + placeOf(realm, player.id())}});
}

std::string tellTop(Visitor& player, const Json& asked) {
  Realm& realm = player.realm;
  const bool isEarth = asked["rankType"] == EARTH;
  const int heaven = table(realm)["heaven"], first = isEarth ? heaven : 0;
  Json members = Json::array();
  for (int place = first; place < first + heaven; ++place) {
    members.push_back(memberAt(realm, place));
    if (isEarth) members.back()["extraInfo"] = {{"rankType", EARTH}};  // nobody may look at him
  }
  player.say("GC_ARENA_TOP", {{"members", members}});
  return {};
}

std::string look(Visitor& player, const Json& asked) {
  if (!isRanked(player.realm, asked["charId"])) return "[没有这位玩家|No such player]";
  Json battle =
      lineUp(player.realm, memberAt(player.realm, placeOf(player.realm, asked["charId"])));
  battle["extraInfo"] =
      player.realm.script.table("battles")["types"][battle["type"].dump()]["extraInfo"];
  battle["extraInfo"]["showArray"] = 1;
  return fight(player, battle);
}

// A fight counts as begun once its battle runs, so that a line-up may be left for nothing.
void begun(Visitor& player, const std::string&, const Json& asked) {
  if (asked["id"] != own(player)["offer"]) return;
  own(player)["free"] = std::max(0, own(player)["free"].get<int>() - 1);
  player.timers().start(WAIT, std::chrono::seconds(table(player.realm)["wait"].get<int>()));
}

void settle(Visitor& player, const std::string&, const Json&) {
  Realm& realm = player.realm;
  own(player).update({{"free", DAILY}, {"forSale", DAILY}});
  Json& prize = own(player)["prize"];
  if (!prize.is_null()) {
    player.gain(prize);
    informOnce(player, "[竞技场未领取的奖励已发放|The arena's reward that you left is yours]");
  }
  prize = isRanked(realm, player.id()) ? prizeOf(realm, rankAt(realm, placeOf(realm, player.id())))
                                       : Json();
}

std::string buy(Visitor& player, const Json&) {
  Json& arena = own(player);
  if (arena["free"] > 0) return "[您还有免费挑战次数|You have free fights left]";
  if (arena["forSale"] == 0) return "[今日购买次数已用完|No more fights for sale today]";
  arena["forSale"] = arena["forSale"].get<int>() - 1;
  arena["free"] = arena["free"].get<int>() + 1;
  return tell(player, {});
}

Price priceOfWait(Visitor& player, const Json&) { return {1 + player.timers().left(WAIT) / 60}; }
std::string hurry(Visitor& player, const Json&) {
  const std::string refusal = endWait(player, WAIT);
  return refusal.empty() ? tell(player, {}) : refusal;
}

const Requests REQUESTS{{"CG_ARENA", tell},
                        {"CG_DRAW_ARENA_RANK_PRIZE", claim},
                        {"CG_SELECT_ARENA_TARGET", challenge},
                        {"CG_ARENA_TOP", tellTop},
                        {"CG_ARENA_TOP_SELECT", look}};
const DailyAnswers DAILY_ANSWERS{"CG_ARENA"};
const PaidActions PAID{{ConsumeType::ARENA_COUNT, {10, buy}},
                       {ConsumeType::ARENA_CD, {priceOfWait, hurry}}};
const BattleEnds ENDS{{"arena", ended}};
const Deeds DEEDS{{"CG_START_BATTLE", begun}, {"new day", settle}};

}  // namespace
