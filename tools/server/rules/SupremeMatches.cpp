// What may be done about a match of the supreme tournament: fight in it, cheer for a side, raise
// its reward.
#include "Battle.h"
#include "Letters.h"
#include "SupremeTree.h"
#include "game/constant/BattleType.h"
#include "game/constant/CapitalType.h"
#include "game/constant/ConsumeType.h"
#include "game/constant/SupremeType.h"

namespace {

using namespace SupremeType;

const std::string CLOSED = "[本场助威已结束|It is too late to cheer]",
                  NO_MATCH = "[对阵尚未产生|Nobody meets here yet]";

// What the next cheer for a side costs, and what all of them bring then.
struct Step {
  int gold, coupons;
};
constexpr Step CHEERS[] = {{0, 10}, {10, 20}, {20, 40}, {40, 80}};
constexpr Step REWARDS[] = {{0, 40}, {20, 80}, {40, 120}, {80, 160}};

// Of a player for a match, kept with the tournament.
Json& ofRole(Realm& realm, const Json& role, const char* what, int match) {
  if (match < 0 || match >= MATCHES) throw std::out_of_range("no such match");
  return contestOf(realm, SUPREME)[what][role][std::to_string(match)];
}
Json& ofPlayer(Visitor& player, const char* what, int match) {
  return ofRole(player.realm, player.id(), what, match);
}
std::size_t raisesOf(Realm& realm, const Json& role, int match) {
  const Json& raises = ofRole(realm, role, "raised", match);
  return raises.is_null() ? 0 : raises.get<std::size_t>();
}
std::size_t raisesOf(Visitor& player, int match) {
  return raisesOf(player.realm, player.id(), match);
}
std::size_t cheersFor(Visitor& player, int match, int place) {
  const Json& cheers = ofPlayer(player, "cheers", match);
  return !cheers.is_null() && cheers["place"] == place ? cheers["times"].get<std::size_t>() : 0;
}

int priceOf(std::span<const Step> steps, std::size_t taken) {
  return taken < steps.size() ? steps[taken].gold : DOUBLEGOLD_TOPPEST;
}

// What his cheers bring once that side has risen: half if they were for the other one.
int wonCoupons(Visitor& player, int match, int place) {
  const Json& cheers = ofPlayer(player, "cheers", match);
  if (cheers.is_null()) return 0;
  const int coupons = CHEERS[cheers["times"].get<std::size_t>() - 1].coupons;
  return cheers["place"] == place ? coupons : coupons / 2;
}

Json contestant(Visitor& player, int match, int place) {
  Realm& realm = player.realm;
  const bool hasCheered = cheersFor(player, match, place) > 0;
  const bool isFree = ofPlayer(player, "cheers", match).is_null() && isOpen(realm, match);
  int wins = winnerOf(realm, match) == place ? 1 : 0;
  for (int first = MATCHES; first > place; first /= 2) ++wins;
  return {{"nodeId", place + 1},
          {"winCount", wins},
          {"cheersCount", 3 * placesOf(realm)[place]["level"].get<int>() + (hasCheered ? 1 : 0)},
          {"cheersState", hasCheered ? CHEERSSTATE_HAS_CHEERS
                          : isFree   ? CHEERSSTATE_CAN_CHEERS
                                     : CHEERSSTATE_NONE},
          {"coupon", isFree ? CHEERS[0].coupons : wonCoupons(player, match, place)},
          {"cheerAble", isOpen(realm, match) && !isFighting(realm) ? 1 : 0}};
}

void tellMatch(Visitor& player, int match, int panel) {
  Realm& realm = player.realm;
  const std::size_t raises = raisesOf(player, match);
  const int winner = winnerOf(realm, match), price = priceOf(REWARDS, raises + 1);
  player.say(
      "GC_CROSS_SUPREME_CONTEST_PANEL",
      {{"id", match + 1},
       {"contestants",
        {contestant(player, match, 2 * match + 1), contestant(player, match, 2 * match + 2)}},
       {"coupon", winner < 0 ? REWARDS[raises].coupons : wonCoupons(player, match, winner)},
       {"canDouble", price == DOUBLEGOLD_TOPPEST ? 0 : 1},
       {"doubleGold", price},
       {"winner", winner + 1},
       {"roundBet", isFinal(match) ? 1 : 0},
       {"contestPanelType", panel}});
}

int rivalOf(int place) { return place % 2 == 1 ? place + 1 : place - 1; }

// Both sides as they meet, for who fights elsewhere.
std::string watch(Visitor& player, int match) {
  Realm& realm = player.realm;
  const auto side = [&](int place) { return leadsOf(realm, placesOf(realm)[place]); };
  Json battle = side(2 * match + 2);
  battle.update({{"type", BattleType::BATTLE_TYPE_SUPREME},
                 {"match", match + 1},
                 {"watched", side(2 * match + 1)},
                 {"waits", secondsLeftOf(realm, SUPREME)}});
  return fight(player, battle);
}

std::string goToMatch(Visitor& player, const Json& asked) {
  const int match = placeFrom(asked["id"]);
  if (match < 0 || match >= MATCHES) return NO_MATCH;
  if (winnerOf(player.realm, match) >= 0) {
    tellMatch(player, match, ENTER_PANEL_SHOW_RESULT);
    return {};
  }
  if (!isOpen(player.realm, match)) return NO_MATCH;
  if (sideOf(player.realm, match, player.id()) >= 0)
    return fight(player, ownMatch(player, match), SUPREME);
  if (isFighting(player.realm)) return watch(player, match);
  tellMatch(player, match, ENTER_PANEL_WATCH_CHEER);
  return {};
}

std::string describe(Visitor& player, const Json& asked) {
  const int match = placeFrom(asked["id"]);
  if (match < 0 || match >= MATCHES) return NO_MATCH;
  const bool isOver = winnerOf(player.realm, match) >= 0;
  if (!isOver && !isOpen(player.realm, match)) return NO_MATCH;
  const bool isOwn = sideOf(player.realm, match, player.id()) >= 0;
  tellMatch(player, match,
            isOver  ? ENTER_PANEL_BATTLE_OVER
            : isOwn ? ENTER_PANEL_BATTLE_DOUBLE
                    : ENTER_PANEL_WATCH_CHEER);
  return {};
}

// Why a player can't cheer for this side, or nothing.
std::string refusal(Visitor& player, int match, int place) {
  if (!isOpen(player.realm, match) || isFighting(player.realm)) return CLOSED;
  if ((place - 1) / 2 != match || place < 1) return NO_MATCH;
  if (sideOf(player.realm, match, player.id()) >= 0)
    return "[不能为自己的比赛助威|You can't cheer in your own match]";
  const Json& cheers = ofPlayer(player, "cheers", match);
  if (!cheers.is_null() && cheers["place"] != place)
    return "[已为另一方助威|You cheer for the other side already]";
  return {};
}

std::string tellCheers(Visitor& player, const Json& asked) {
  const int match = placeFrom(asked["id"]), place = placeFrom(asked["nodeId"]);
  if (std::string why = refusal(player, match, place); !why.empty()) return why;
  const std::size_t times = cheersFor(player, match, place);
  player.say("GC_CROSS_SUPREME_CHEERS_PANEL",
             {{"id", match + 1},
              {"nodeId", place + 1},
              {"coupon", CHEERS[std::min(times, std::size(CHEERS) - 1)].coupons},
              {"gold", priceOf(CHEERS, times)},
              {"roundBet", isFinal(match) ? 1 : 0}});
  return {};
}

Price priceOfCheer(Visitor& player, const Json& of) {
  return {
      std::max(0, priceOf(CHEERS, cheersFor(player, placeFrom(of.at(0)), placeFrom(of.at(1)))))};
}

std::string cheer(Visitor& player, const Json& of) {
  const int match = placeFrom(of.at(0)), place = placeFrom(of.at(1));
  if (std::string why = refusal(player, match, place); !why.empty()) return why;
  const std::size_t times = cheersFor(player, match, place);
  if (times == std::size(CHEERS)) return "[已达最高倍数|You can't cheer any louder]";
  ofPlayer(player, "cheers", match) = {{"place", place}, {"times", times + 1}};
  return tellCheers(player, {{"id", of[0]}, {"nodeId", of[1]}});
}

Price priceOfRaise(Visitor& player, const Json& of) {
  return {std::max(0, priceOf(REWARDS, raisesOf(player, placeFrom(of.at(0))) + 1))};
}

std::string raise(Visitor& player, const Json& of) {
  const int match = placeFrom(of.at(0));
  if (!isOpen(player.realm, match) || sideOf(player.realm, match, player.id()) < 0) return NO_MATCH;
  const std::size_t raises = raisesOf(player, match);
  if (raises + 1 == std::size(REWARDS)) return "[已达最高倍数|It can't be raised further]";
  ofPlayer(player, "raised", match) = raises + 1;
  tellMatch(player, match, ENTER_PANEL_BATTLE_DOUBLE);
  return {};
}

// The first result counts. One that comes after the round's end still does while the next match is
// open.
void endMatch(Visitor& player, bool isWon, const Json& of) {
  Realm& realm = player.realm;
  const int match = of, own = sideOf(realm, match, player.id());
  if (own < 0) return;
  Json& places = placesOf(realm);
  if (isFinal(match) || places[(match - 1) / 2].is_null())
    places[match] = places[isWon ? own : rivalOf(own)];
  if (isWon) {
    const int coupons = REWARDS[raisesOf(player, match)].coupons;
    player.gain(CapitalType::TYPE_COUPON, coupons);
    inform(player, "[至尊争霸获胜所得点券：+|Coupons for your victory in the Supreme Cup: +]" +
                       std::to_string(coupons));
  }
  tellTree(realm);
}

const Requests REQUESTS{{"CG_CROSS_SUPREME_BATTLE", goToMatch},
                        {"CG_CROSS_SUPREME_CONTEST_INFO", describe},
                        {"CG_CROSS_SUPREME_CHEERS_PANEL", tellCheers}};
const PaidActions PAID{{ConsumeType::CROSS_SUPREME_CHEERS, {priceOfCheer, cheer}},
                       {ConsumeType::CROSS_SUPREME_MULTIPLE, {priceOfRaise, raise}}};
const BattleEnds ENDS{{SUPREME, endMatch}};

}  // namespace

Json ownMatch(Visitor& player, int match) {
  const int own = sideOf(player.realm, match, player.id());
  const int left = isFighting(player.realm) ? 1 : secondsLeftOf(player.realm, SUPREME);
  const Json& rival = placesOf(player.realm)[rivalOf(own)];
  Json battle = leadsAgainst(player, rival);
  const auto prize = [&](const Json& winner) {
    const int coupons = REWARDS[raisesOf(player.realm, winner, match)].coupons;
    return "[胜者奖励：点券+|Winner's reward: coupons +]" + std::to_string(coupons);
  };
  battle["ends"] = {prize(player.id()), ""};
  if (rival["server"] == -1) {
    battle["rival"] = rival["roleUUID"];
    battle["ends"][1] = prize(rival["roleUUID"]);
  }
  battle.update({{"type", BattleType::BATTLE_TYPE_SUPREME},
                 {"match", match + 1},
                 {"waits", left},
                 {"of", match}});
  return battle;
}

// Whoever cheered gets his coupons once the match is decided, half of them for the losing side.
void payCheers(Visitor& player) {
  int all = 0;
  for (auto& [match, cheers] : contestOf(player.realm, SUPREME)["cheers"][player.id()].items()) {
    const int id = std::stoi(match), winner = winnerOf(player.realm, id);
    if (winner < 0 || cheers.is_null() || cheers.contains("paid")) continue;
    const int coupons = wonCoupons(player, id, winner);
    player.gain(CapitalType::TYPE_COUPON, coupons);
    cheers["paid"] = true;
    all += coupons;
  }
  if (all > 0)
    inform(player, "[至尊争霸助威所得点券：+|Coupons for your cheers in the Supreme Cup: +]" +
                       std::to_string(all));
}
