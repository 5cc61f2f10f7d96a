#include "framework/bus/NResponder.h"
#include "game/constant/CardEvents.h"
#include "game/net/protocol/Cardhero.h"

namespace {

List<PrayCardHeroInfoData> inOrder(List<PrayCardHeroInfoData> news) {
  std::ranges::stable_sort(news, {}, [](const auto& line) { return line->order; });
  return news;
}

}  // namespace

void CardheroHandler::GC_CARD_HERO_PANEL(const CardheroGCMessage::GC_CARD_HERO_PANEL& panel) {
  NResponder::dispatch(ApplicationCMD::GC_CARD_HERO_PANEL, panel);
  NResponder::dispatch(ApplicationCMD::GC_CARD_HERO_WORLD, inOrder(panel.worldNews), "");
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
