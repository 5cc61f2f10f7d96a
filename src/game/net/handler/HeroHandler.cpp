#include "framework/bus/NResponder.h"
#include "game/common/model/MilitaryHeroAllInfoData.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/model/WorldModelLocator.h"
#include "game/constant/ConsumeType.h"
#include "game/constant/HeroEvents.h"
#include "game/constant/HeroType.h"
#include "game/net/protocol/Common.h"

namespace {

constexpr int ADORN_MARK = 15;  // the bits that tell of a hero's adornments; 1 opens them

PlayerModelLocator& player() { return PlayerModelLocator::instance(); }

// The server tells only what the hero is in the world where the player is.
Ptr<UserHeroData> owned(const HeroData& data) {
  const WorldType here = player().world(),
                  elsewhere = here == WorldType::Home ? WorldType::Cross : WorldType::Home;
  auto hero = std::make_shared<UserHeroData>();
  if (const auto known = player().getUserHeroDataByHeroUUID(data.heroUUID)) {
    hero->in(elsewhere) = known->in(elsewhere);
  }
  hero->inject(data, here);
  return hero;
}

void add(const List<HeroData>& heros) {
  List<UserHeroData> all = player().herosAll;
  for (const auto& data : heros) {
    const auto hero = owned(*data);
    std::erase_if(all, [&](const auto& known) { return known->heroUUID == hero->heroUUID; });
    all.push_back(hero);
  }
  player().setHeros(std::move(all));
}

}  // namespace

void HeroHandler::GC_HERO_LIST(const List<HeroData>& heros, const std::string&) {
  List<UserHeroData> all;
  for (const auto& data : heros) all.push_back(owned(*data));
  player().setHeros(std::move(all));
}

void HeroHandler::GC_WAITING_HERO_LIST(const List<HeroData>& heros, const std::string&) {
  add(heros);
}

void HeroHandler::GC_HERO_ADD(const Ptr<HeroData>& hero, const std::string&) {
  add({hero});
  NResponder::dispatch(ApplicationCMD::GC_HERO_LIST);
}

void HeroHandler::GC_WAITING_HERO_ADD(const Ptr<HeroData>& hero, const std::string& extraInfo) {
  GC_HERO_ADD(hero, extraInfo);
}

void HeroHandler::GC_HERO_DELETE(int heroID, const std::string&) {
  List<UserHeroData> all = player().herosAll;
  const auto gone = std::ranges::find(all.rbegin(), all.rend(), heroID, &UserHeroData::heroID);
  if (gone != all.rend()) {
    all.erase(std::next(gone).base());
    player().setHeros(std::move(all));
  }
  NResponder::dispatch(ApplicationCMD::GC_HERO_LIST);
}

void HeroHandler::GC_HERO_UPDATE(const Ptr<HeroData>& hero, const std::string&) {
  player().updateUserHeroData(*hero);
}

void HeroHandler::GC_HERO_OPEN_FUNC(const List<HeroOpenFuncData>& heroOpenFunc,
                                    const std::string&) {
  for (const auto& mark : heroOpenFunc) {
    const auto hero = player().getUserHeroDataByHeroUUID(mark->heroUUID);
    const bool opens = (mark->openFunMark & ADORN_MARK) == 1;
    if (hero) hero->setProperty(&UserHeroData::adornState, opens);
  }
}

void HeroHandler::GC_OPEN_WAITING_HERO_SLOT_COST(int cost, const std::string&) {
  player().setProperty(&PlayerModelLocator::openHeroSlotCost, cost);
}

void HeroHandler::GC_SPEED_RECRUIT(int, const Long& heroUUDID, const std::string&) {
  const auto hero = player().getUserHeroDataByHeroUUID(heroUUDID);
  if (hero) CommonCGMessage::CG_REQUEST_CONSUME(ConsumeType::RECRUIT_CD, {hero->heroID});
}

void HeroHandler::GC_TAVERN_MILITARY_HERO_LIST(const List<MilitaryHeroInfoData>& heros,
                                               int currentHired, int maxCanHire,
                                               const std::string&) {
  NResponder::dispatch(ApplicationCMD::GC_TAVERN_MILITARY_HERO_LIST, formatHeros(heros),
                       currentHired, maxCanHire);
}

void HeroHandler::GC_TAVERN_SPECIAL_HERO_LIST(const List<MilitaryHeroInfoData>& heros,
                                              int currentHired, int maxCanHire,
                                              const std::string& extraInfo) {
  NResponder::dispatch(ApplicationCMD::GC_TAVERN_SPECIAL_HERO_LIST, formatHeros(heros),
                       currentHired, maxCanHire, extraInfo);
}

void HeroHandler::GC_TAVERN_HERO_UPDATE(const HeroGCMessage::GC_TAVERN_HERO_UPDATE& hero) {
  NResponder::dispatch(ApplicationCMD::GC_TAVERN_HERO_UPDATE, hero);
  if (hero.heroType == HeroType::CIVIL) player().currentWorldModel().needRefreshCivils = true;
}
