/*
 * Passes the arena panel on to its listeners and stores nothing. The free challenge arrives as a
 * number and leaves as a yes or no, true from 1 up; the last text is dropped, and the other values
 * keep their order.
 */
#include "framework/bus/NResponder.h"
#include "game/constant/ApplicationCMD.h"
#include "game/net/protocol/Arena.h"

void ArenaHandler::GC_ARENA_PANEL(int grade, int freeChallenge, int challengeLeft,
                                  const List<std::string>& battleRecords, int rewardPrefer,
                                  const List<BonusInfoData>& bonuses, int settleTimeLeft,
                                  int challengeTimeLeft, int rank,
                                  const List<ArenaMemberInfoData>& targets, const std::string& desc,
                                  const std::string&) {
  NResponder::dispatch(ApplicationCMD::GC_ARENA_PANEL, grade, freeChallenge > 0, challengeLeft,
                       battleRecords, rewardPrefer, bonuses, settleTimeLeft, challengeTimeLeft,
                       rank, targets, desc);
}
