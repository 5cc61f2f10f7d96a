#include "framework/bus/NResponder.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/constant/CardEvents.h"
#include "game/net/protocol/Herostar.h"

void HerostarHandler::GC_HERO_STAR_PANEL(const List<HeroStarMapInfo>& mapInfos,
                                         const std::string&) {
  PlayerModelLocator::instance().jiangxingChallengeCfg = mapInfos;
  NResponder::dispatch(ApplicationCMD::GC_HERO_STAR_PANEL);
}

void HerostarHandler::GC_HERO_STAR_PERSONAL(int finishedPoint, int nextPoint,
                                            const List<HeroStarPointBonusInfo>& pointBonusInfos,
                                            const std::string& extraInfo) {
  std::map<int, int> rewards;
  for (const auto& point : pointBonusInfos) {
    std::int64_t reward = 0;
    for (const auto& bonus : point->pointBonusList) reward += bonus->bonusValue;
    rewards[point->id] = static_cast<int>(reward);
  }
  NResponder::dispatch(ApplicationCMD::GC_HERO_STAR_PERSONAL, finishedPoint, nextPoint, rewards,
                       extraInfo);
}
