#include "Prizes.h"

#include "Items.h"
#include "Roster.h"

namespace {

int idOf(const Json& prize) { return std::stoi(prize["iconId"].get<std::string>()); }

}  // namespace

std::string givePrize(Visitor& player, const Json& prize) {
  const int id = idOf(prize), amount = prize["amount"];
  if (prize["prizeType"] == PRIZE_HERO) return gainHero(player, heroWithFace(player.realm, id));
  if (prize["prizeType"] == PRIZE_GOODS) gainGoods(player, id, amount);
  if (prize["prizeType"] == PRIZE_CURRENCY) player.gain(id, amount);
  return {};
}

std::string givePrizes(Visitor& player, const Json& prizes) {
  for (const Json& prize : prizes) {
    if (prize["prizeType"] != PRIZE_HERO) continue;
    const std::string refusal = whyNotGainHero(player, heroWithFace(player.realm, idOf(prize)));
    if (!refusal.empty()) return refusal;
  }
  for (const Json& prize : prizes) givePrize(player, prize);
  return {};
}
