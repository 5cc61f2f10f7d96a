#include "framework/bus/NResponder.h"
#include "framework/model/Data.h"
#include "game/constant/CardEvents.h"
#include "game/net/protocol/Cardhero.h"

namespace {

List<PrayCardHeroInfoData> inOrder(List<PrayCardHeroInfoData> news) {
  std::ranges::stable_sort(news, {}, [](const auto& line) { return line->order; });
  return news;
}

}  // namespace

void CardheroHandler::GC_CARD_HERO_PANEL(int freeCDDesc, int, int freeCD, int advancedGold,
                                         int tenTimesGold, int lucky, int hasTenTimePray,
                                         const List<PrayCardHeroInfoData>& worldNews,
                                         const std::string& extraInfo) {
  NResponder::dispatch(ApplicationCMD::GC_CARD_HERO_PANEL, freeCDDesc, freeCD, advancedGold,
                       tenTimesGold, lucky, hasTenTimePray,
                       Data::parse(extraInfo).integer("freeItemId"));
  NResponder::dispatch(ApplicationCMD::GC_CARD_HERO_WORLD, inOrder(worldNews), "");
}

void CardheroHandler::GC_CARD_HERO_WORLD_SINGLE(int, const std::string& news, const std::string&) {
  NResponder::dispatch(ApplicationCMD::GC_CARD_HERO_WORLD, std::nullopt, news);
}

void CardheroHandler::GC_CARD_HERO_PERSON_LIST(const List<PrayCardHeroInfoData>& persionNews,
                                               const std::string&) {
  NResponder::dispatch(ApplicationCMD::GC_CARD_HERO_PERSON, inOrder(persionNews), "");
}

void CardheroHandler::GC_CARD_HERO_PERSON_SINGLE(int, const std::string& news, const std::string&) {
  NResponder::dispatch(ApplicationCMD::GC_CARD_HERO_PERSON, std::nullopt, news);
}
