#include "framework/bus/NResponder.h"
#include "game/common/managers/TimerManager.h"
#include "game/common/model/BattleModelLocator.h"
#include "game/common/model/CrossCountryModelLocator.h"
#include "game/common/model/CrossWorldModelLocator.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/ClockType.h"
#include "game/net/protocol/Cross.h"
#include "game/net/protocol/Official.h"

namespace {

constexpr int NO_CHEST = -1;

auto& officalTokens() { return BattleModelLocator::getInstance().officalTokens(WorldType::Cross); }

}  // namespace

void CrossHandler::GC_CROSS_START_MOVE(int heroID, int startCityID, int targetCityID,
                                       const std::string&) {
  NResponder::dispatch(ApplicationCMD::GC_START_MOVE, heroID, startCityID, targetCityID, NO_CHEST,
                       WorldType::Cross);
}

void CrossHandler::GC_CROSS_STOP_MOVE(int heroID, int currentCityID, const std::string&) {
  NResponder::dispatch(ApplicationCMD::GC_STOP_MOVE, heroID, currentCityID, WorldType::Cross);
}

void CrossHandler::GC_CROSS_PHANTOM_INFO(int leftTimeInSeconds, int leftPhantomCount,
                                         const std::string&) {
  CrossWorldModelLocator::getInstance().maxPhantomAmount = leftPhantomCount;
  CrossCountryModelLocator::getInstance().isBorrowForbid = leftTimeInSeconds < 0;
  TimerManager::addClock(ClockType::CLOCK_CALLPHANTOM, std::max(leftTimeInSeconds, 0));
  NResponder::dispatch(ApplicationCMD::GC_CROSS_PHANTOM_INFO);
}

void CrossHandler::GC_CROSS_OFFICIAL_TOKEN_LIST(const List<OfficialTokenData>& tokens,
                                                const std::string&) {
  officalTokens().replace(tokens);
}

void CrossHandler::GC_NEW_CROSS_OFFICIAL_TOKEN(const Ptr<OfficialTokenData>& token,
                                               const std::string&) {
  officalTokens().add(token);
}

void CrossHandler::GC_CROSS_OFFICIAL_TOKEN_EXPIRED(int tokenID, const std::string&) {
  officalTokens().remove(tokenID);
}

void CrossHandler::GC_CROSS_OFFICIAL_TOKEN(int tokens, const std::string&) {
  BattleModelLocator::getInstance().setProperty(&BattleState::crossOfficalTokenCount, tokens);
  NResponder::dispatch(ApplicationCMD::GC_OFFICIAL_TOKEN, tokens);
}

void CrossHandler::GC_CROSS_EXPEDITION_TOKENS(int leftExpeditionTokens, const std::string&) {
  BattleModelLocator::getInstance().setProperty(&BattleState::farArmyCount, leftExpeditionTokens);
  NResponder::dispatch(ApplicationCMD::GC_FAR_ARMY_TOKEN, leftExpeditionTokens);
}
