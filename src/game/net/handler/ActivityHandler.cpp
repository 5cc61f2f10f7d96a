/*
 * Handles three unrelated messages: a bubble for experience won, the diplomacy list, and the
 * barbarian king tokens with a clock for each.
 */
#include "framework/bus/NResponder.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/TimerManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/model/BattleModelLocator.h"
#include "game/common/model/WorldModelLocator.h"
#include "game/constant/CapitalType.h"
#include "game/net/protocol/Activity.h"

void ActivityHandler::GC_INVEST_EXP_BONUS(int exp, const std::string&) {
  const auto icon = StyleManager::texture(CapitalType::getIcon(CapitalType::TYPE_CHARACTER_EXP));
  TipManager::bubble("+" + textOf(exp), nullptr,
                     {.size = 25, .color = rgb(0x00ff00), .icon = icon});
}

void ActivityHandler::GC_DIPLOMACY_EXP_IS_MAX(const List<DiplomacyCountryData>& diplomacyCountrys,
                                              const std::string&) {
  // Stored before the event, which carries no data: a listener has to read the list from the
  // model.
  WorldModelLocator::instance().diplomacyCountrys = diplomacyCountrys;
  NResponder::dispatch(ApplicationCMD::GC_DIPLOMACY_EXP_IS_MAX);
}

void ActivityHandler::GC_BARBARIAN_KING_TOKEN_LIST(const List<BarbarianKingTokenInfoData>& tokens,
                                                   const std::string&) {
  auto& kings = BattleModelLocator::getInstance().barBarianKingTokens;
  // The new list replaces the old one as a whole.
  kings.clear();
  for (const auto& token : tokens) {
    // The size before the push numbers the clock: the first token gets barianKingClock0, the
    // second barianKingClock1. The next list starts at 0 again and uses the same names.
    kings.push_back({token, TimerManager::addClock("barianKingClock" + textOf(kings.size()),
                                                   token->tokenLeftTimeInSeconds)});
  }
}
