// Offerings: some are free each day, the others cost gold, and now and then they pay back many
// times over.
#include "../Realm.h"
#include "../Rules.h"
#include "Days.h"
#include "Items.h"
#include "game/constant/ConsumeType.h"

namespace {

constexpr int FREE_A_DAY = 15, TEN = 10;
constexpr const char *FREE = "freeOfferings", *WON = "offeringsWon";

struct Mode {
  int material, reward, amount, gold;
  bool canBeFree;
};
// By its number from 1 on: the material that clients show, and the reward that it is. Gems are
// goods, and each offering brings a colour of its own.
constexpr int GEM = 6, GEMS[] = {6101, 6201, 6301, 6401};
constexpr Mode MODES[] = {{1, 3, 1200, 5, true},
                          {2, 4, 1000, 5, true},
                          {3, 7, 1000, 5, true},
                          {4, 5, 60, 12, false},
                          {GEM, 0, 1, 20, false}};

const Mode* modeOf(const Json& id) {
  const int number = id.get<int>();
  return number >= 1 && number <= static_cast<int>(std::size(MODES)) ? &MODES[number - 1] : nullptr;
}

void gainGems(Visitor& player, int times, int multiple) {
  for (int i = 0; i < times; ++i) {
    gainGoods(player, GEMS[player.realm.draw(static_cast<int>(std::size(GEMS)))], multiple);
  }
}

int freeTimes(Visitor& player) { return player.role().value(FREE, FREE_A_DAY); }
int allFreeTimes(Visitor& player) { return FREE_A_DAY + player.role().value(WON, 0); }

std::string tellModes(Visitor& player, const Json&) {
  Json modes = Json::array();
  for (int i = 0; i < static_cast<int>(std::size(MODES)); ++i) {
    const Mode& mode = MODES[i];
    modes.push_back({{"modeID", i + 1},
                     {"materialType", mode.material},
                     {"goldCost", mode.gold},
                     {"enableFreeSacrifice", mode.canBeFree ? 1 : 0},
                     {"extraInfo", {{"tenCost", mode.gold * TEN}}}});
  }
  player.say("GC_SACRIFICE_LIST", {{"modes", modes},
                                   {"leftFreeTimes", freeTimes(player)},
                                   {"totalFreeTimes", allFreeTimes(player)}});
  return {};
}

std::string offer(Visitor& player, const Json& id, int times) {
  const Mode* mode = modeOf(id);
  if (!mode) return "[无法祭祀|No such offering]";
  const int luck = player.realm.draw(20);
  const int multiple = luck == 0 ? 10 : luck < 3 ? 4 : luck < 7 ? 2 : 1;
  const int harvest = mode->amount * times * multiple;
  if (mode->material == GEM) {
    gainGems(player, times, multiple);
  } else {
    player.gain(mode->reward, harvest);
  }
  player.say("GC_SACRIFICE_RESULT", {{"modeID", id},
                                     {"currentGoldCost", mode->gold},
                                     {"outputMaterial", harvest},
                                     {"understandingMultiple", multiple},
                                     {"leftFreeTimes", freeTimes(player)},
                                     {"totalFreeTimes", allFreeTimes(player)},
                                     {"extraInfo", {{"tenCost", mode->gold * TEN}}}});
  player.report("offerings made", {{"times", times}});
  return {};
}

bool isFree(Visitor& player, const Json& id, int times) {
  const Mode* mode = modeOf(id);
  return mode && mode->canBeFree && freeTimes(player) >= times;
}

std::string offerFree(Visitor& player, const Json& id, int times) {
  if (!isFree(player, id, times)) return "[免费次数不足|No free tries left]";
  player.role()[FREE] = freeTimes(player) - times;
  return offer(player, id, times);
}

int timesOf(const Json& parameters) {
  return parameters.size() > 1 && parameters[1] == 1 ? TEN : 1;
}

Price priceOf(Visitor& player, const Json& parameters) {
  const Mode* mode = parameters.empty() ? nullptr : modeOf(parameters[0]);
  const int times = timesOf(parameters);
  return {mode && !isFree(player, parameters[0], times) ? mode->gold * times : 0};
}

std::string offerPaid(Visitor& player, const Json& parameters) {
  if (parameters.empty()) return "[无法祭祀|No such offering]";
  const int times = timesOf(parameters);
  return isFree(player, parameters[0], times) ? offerFree(player, parameters[0], times)
                                              : offer(player, parameters[0], times);
}

const Requests REQUESTS{
    {"CG_REQUEST_SACRIFICE_LIST", tellModes},
    {"CG_START_SACRIFICE",
     [](Visitor& player, const Json& asked) { return offerFree(player, asked["modeID"], 1); }},
    {"CG_START_TEN_SACRIFICE",
     [](Visitor& player, const Json& asked) { return offerFree(player, asked["modeID"], TEN); }}};
const DailyAnswers DAILY_ANSWERS{"CG_REQUEST_SACRIFICE_LIST"};
const PaidActions PAID{{ConsumeType::SACRIFICE, {priceOf, offerPaid}}};
const Deeds DEEDS{{"new day",
                   [](Visitor& player, const std::string&, const Json&) {
                     player.role().update({{FREE, FREE_A_DAY}, {WON, 0}});
                   }},
                  {"offerings won", [](Visitor& player, const std::string&, const Json& won) {
                     const int count = won["count"];
                     player.role().update({{FREE, freeTimes(player) + count},
                                           {WON, player.role().value(WON, 0) + count}});
                   }}};

}  // namespace
