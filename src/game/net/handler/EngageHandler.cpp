#include "framework/bus/NResponder.h"
#include "game/constant/ApplicationCMD.h"
#include "game/net/protocol/Engage.h"

namespace {
constexpr int WEAPON_LEVEL = 1;  // every other panel is about challenges
}

void EngageHandler::GC_CHALLENGE_REWARD_PANEL(int panelId, int leftTime, const std::string& title,
                                              const List<ChallengeRewardInfoData>& rewards,
                                              int curPost, const std::string& extraInfo) {
  const auto& event = panelId == WEAPON_LEVEL ? ApplicationCMD::GC_WEAPON_REWARD_PANEL
                                              : ApplicationCMD::GC_CHALLENGE_REWARD_PANEL;
  NResponder::dispatch(event, panelId, leftTime, title, rewards, curPost, extraInfo);
}
