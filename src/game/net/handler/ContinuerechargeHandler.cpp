#include "framework/bus/NResponder.h"
#include "game/common/model/KeepRechangeItemData.h"
#include "game/constant/ApplicationCMD.h"
#include "game/net/protocol/Continuerecharge.h"

namespace {

Ptr<KeepRechangeItemData> cardOf(const Ptr<BonusInfoData>& bonus, int state) {
  const auto card = std::make_shared<KeepRechangeItemData>();
  card->bonus = bonus;
  card->state = state;
  card->extraInfo = bonus->extraInfo;
  return card;
}

}  // namespace

void ContinuerechargeHandler::GC_CR_BONUS_INFOS(int dayIndex, int leftTime,
                                                const List<BonusInfoData>& bonus,
                                                const List<int>& state,
                                                const std::string& extraInfo) {
  List<KeepRechangeItemData> cards;
  const int count = static_cast<int>(bonus.size());
  for (int day = 1; day <= count; ++day) {
    const auto at = static_cast<std::size_t>(day - 1);
    cards.push_back(cardOf(bonus[at], at < state.size() ? state[at] : KeepRechargeState::OPEN));
    cards.back()->day = day < count ? day : 1 - count;
    cards.back()->dayIndex = dayIndex;
    cards.back()->isToday = day == dayIndex;
  }
  NResponder::dispatch(ApplicationCMD::GC_CR_BONUS_INFOS, dayIndex, leftTime, cards, extraInfo);
}

void ContinuerechargeHandler::GC_CR_BONUS_INFO(int state, const Ptr<BonusInfoData>& bonus,
                                               int dayIndex, const std::string& extraInfo) {
  NResponder::dispatch(ApplicationCMD::GC_CR_BONUS_INFO, state, cardOf(bonus, state), dayIndex,
                       extraInfo);
}
