// Medals of the day, the chests that they earn, and the reward for yesterday's rank.
#include <algorithm>

#include "Boards.h"
#include "Days.h"
#include "Goods.h"
#include "game/constant/CapitalType.h"
#include "game/constant/ConsumeType.h"

namespace {

constexpr int MOST_CHESTS = 20, BATTLE = 5, DRILL = 10, TOWER = 3;
constexpr int WAITS = 0, CAN_BE_CHOSEN = 1, OPENED = 2;
constexpr int CAN_BE_CLAIMED = 1, NONE_DUE = 2;

const Json& tableOf(const Visitor& player) { return player.realm.script.table("medals"); }

Json& medalsOf(Visitor& player) {
  Json& medals = player.role()["medals"];
  if (medals.is_null()) {
    medals = {{"chests", 0}, {"extra", {WAITS, WAITS}}, {"yesterday", 0}, {"reward", NONE_DUE}};
  }
  return medals;
}

int medalsOn(Visitor& player, int day) { return meritsOf(player.role(), "day", day).medals; }

std::vector<Contender> ranking(Realm& realm, int day) {
  constexpr int INVENTED = 200, BEST = 600, BOARD = 4;
  return contendersOn(realm, day, INVENTED, BEST, &Merits::medals, BOARD);
}

Json bonusOf(int rank) {
  if (rank == 0) return Json::array();
  Json bonus = {{{"bonusType", CapitalType::TYPE_SILVER}, {"bonusValue", 20000 / rank}}};
  if (const int spirit = 60 / rank; spirit > 0)
    bonus.push_back({{"bonusType", CapitalType::TYPE_HERO_SPIRIT}, {"bonusValue", spirit}});
  return bonus;
}

Json extraBoxes(Visitor& player) {
  const Json &medals = medalsOf(player), &levels = tableOf(player)["levels"];
  Json boxes = Json::array();
  for (const std::size_t place : {0U, 1U}) {
    boxes.push_back({{"achievement", levels[place == 0 ? 1 : 3]["achievement"]},
                     {"status", medals["extra"][place]}});
  }
  return boxes;
}

void tellUpdate(Visitor& player) {
  const Json& medals = medalsOf(player);
  player.say("GC_ACHIEVEMENT_PANEL_UPDATE",
             {{"boxNum", medals["chests"]},
              {"extraBoxStat", extraBoxes(player)},
              {"rankBonusStat", medals["reward"]},
              {"nextRewardTime", player.realm.clock.secondsToMidnight()}});
}

std::string open(Visitor& player, const Json&) {
  const Json &medals = medalsOf(player), &table = tableOf(player);
  const int day = player.realm.clock.day(), today = medalsOn(player, day);
  const std::vector<Contender> board = ranking(player.realm, day);
  const Standing own = standingOf(player, board, today);
  Json ranks = Json::array();
  for (const Contender& one : board)
    ranks.push_back({{"charId", one.id.empty() ? "0" : one.id},
                     {"charName", one.name},
                     {"charLevel", one.level},
                     {"achievement", one.count}});
  player.say("GC_ACHIEVEMENT_PANEL", {{"ranks", ranks},
                                      {"achievement", today},
                                      {"paths", table["paths"]},
                                      {"desc", table["help"]},
                                      {"levels", table["levels"]},
                                      {"boxNum", medals["chests"]},
                                      {"extraBoxStat", extraBoxes(player)},
                                      {"todayRank", own.place},
                                      {"achievement2Up", own.toRise},
                                      {"yestodayRank", medals["yesterday"]},
                                      {"rankBonus", bonusOf(medals["yesterday"])},
                                      {"rankBonusStat", medals["reward"]},
                                      {"boxMaxNum", MOST_CHESTS},
                                      {"nextRewardTime", player.realm.clock.secondsToMidnight()},
                                      {"todayRankBonus", bonusOf(own.place)}});
  return {};
}

std::string openChest(Visitor& player, const Json&) {
  Json& medals = medalsOf(player);
  const int held = medals["chests"];
  if (held < 1) return "[没有宝箱|No chests left]";
  medals["chests"] = held - 1;
  const Json& prizes = tableOf(player)["prizes"];
  const Json& prize =
      prizes[static_cast<std::size_t>(player.realm.draw(static_cast<int>(prizes.size())))];
  player.gain(rewardsOf(player.realm, prize["brings"]));
  player.say("GC_ACHIEVEMENT_BOX_STRING", {{"tipStr", prize["name"]}});
  tellUpdate(player);
  return {};
}

std::string claimRank(Visitor& player, const Json&) {
  Json& medals = medalsOf(player);
  if (medals["reward"] != CAN_BE_CLAIMED) return NOTHING_TO_CLAIM;
  medals["reward"] = NONE_DUE;
  player.gain(bonusOf(medals["yesterday"]));
  tellUpdate(player);
  return {};
}

bool canChoose(Visitor& player) {
  const Json& extra = medalsOf(player)["extra"];
  return std::find(extra.begin(), extra.end(), CAN_BE_CHOSEN) != extra.end();
}

std::string offerBoxes(Visitor& player, const Json&) {
  if (!canChoose(player)) return "[没有额外宝箱|No bonus chest]";
  Json boxes = Json::array();
  for (const Json& box : tableOf(player)["boxes"]) {
    Json shown = box;
    shown["bonusInfos"] = rewardsOf(player.realm, box["brings"]);
    shown["cost"] = {{{"bonusType", CapitalType::TYPE_GOLD_CHARGE}, {"bonusValue", box["price"]}}};
    boxes.push_back(shown);
  }
  player.say("GC_ACHIEVEMENT_EXTRA_BOX_SHOW", {{"extraBoxes", boxes}});
  return {};
}

const Json* boxOf(Visitor& player, const Json& parameters) {
  for (const Json& box : tableOf(player)["boxes"]) {
    if (!parameters.empty() && box["templateId"] == parameters[0]) return &box;
  }
  return nullptr;
}

Price boxPrice(Visitor& player, const Json& parameters) {
  const Json* box = boxOf(player, parameters);
  return {box ? (*box)["price"].get<int>() : 0};
}

std::string openBox(Visitor& player, const Json& parameters) {
  const Json* box = boxOf(player, parameters);
  Json& extra = medalsOf(player)["extra"];
  const auto chosen = std::find(extra.begin(), extra.end(), CAN_BE_CHOSEN);
  if (!box || chosen == extra.end()) return "[没有额外宝箱|No bonus chest]";
  *chosen = OPENED;
  const Json rewards = rewardsOf(player.realm, (*box)["brings"]);
  player.gain(rewards);
  player.bubble("[箱中有：|In the chest: ]" + inWords(player.realm, rewards));
  tellUpdate(player);
  return {};
}

void earn(Visitor& player, int amount) {
  Json& medals = medalsOf(player);
  const int before = medalsOn(player, player.realm.clock.day()), now = before + amount;
  writeDown(player, {.medals = amount});
  std::size_t place = 0;
  for (const Json& level : tableOf(player)["levels"]) {
    const int threshold = level["achievement"];
    if (before < threshold && now >= threshold) {
      medals["chests"] =
          std::min(MOST_CHESTS, medals["chests"].get<int>() + level["box"].get<int>());
      if (place == 1 || place == 3) medals["extra"][place / 2] = CAN_BE_CHOSEN;
    }
    ++place;
  }
}

Deeds::Hear earns(int amount) {
  return [amount](Visitor& player, const std::string&, const Json&) { earn(player, amount); };
}

void hearPaid(Visitor& player, const std::string&, const Json& asked) {
  if (asked["consumeType"] == ConsumeType::YAN_WU) earn(player, DRILL);
}

void renew(Visitor& player, const std::string&, const Json&) {
  Json& medals = medalsOf(player);
  const int day = player.realm.clock.day() - 1,
            rank = standingOf(player, ranking(player.realm, day), medalsOn(player, day)).place;
  medals.update({{"extra", {WAITS, WAITS}},
                 {"yesterday", rank},
                 {"reward", rank > 0 ? CAN_BE_CLAIMED : NONE_DUE}});
}

const Requests REQUESTS{{"CG_ACHIEVEMENT_PANEL", open},
                        {"CG_ACHIEVEMENT_BOX_RANDOM", openChest},
                        {"CG_ACHIEVEMENT_RANK_REWARDS", claimRank},
                        {"CG_ACHIEVEMENT_EXTRA_BOX_SHOW", offerBoxes}};
const DailyAnswers DAILY_ANSWERS{"CG_ACHIEVEMENT_PANEL"};
const PaidActions PAID{{ConsumeType::OPEN_MEDAL_EXTRABOX, {boxPrice, openBox}}};
const Deeds DEEDS{{"battle won", earns(BATTLE)},
                  {"tower gate", earns(TOWER)},
                  {"CG_CONFIRM_CONSUME", hearPaid},
                  {"new day", renew}};

}  // namespace
