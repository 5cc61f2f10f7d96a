/*
 * Holds the tournament's tree as a flat list and answers questions about it by id. An id is first
 * turned into its place in dataSchedule, and the places of the two contestants follow from that by
 * arithmetic, so the order of the list must be kept. The state is emptied on ROLE_END.
 */
#include "game/common/model/SupremeModelLocator.h"

#include "framework/bus/NResponder.h"
#include "game/common/managers/ScreenManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/SupremeType.h"

SupremeModelLocator::SupremeModelLocator() {
  NResponder::add(ApplicationCMD::ROLE_END, life_, [this] { clear(); });
}

void SupremeModelLocator::clear() {
  setProperty(&SupremeModelLocator::dataSchedule, {});
  formationId = 0;
  formationIsSelf = isCanFitchCountryReward = false;
  formationHeros.clear();
  formationTop.clear();
}

void SupremeModelLocator::enterPortal(int post) {
  CrosssupremeclientCGMessage::CG_CROSS_SUPREME_PORTAL(0, post);
}

void SupremeModelLocator::closeSupremeScreen() {
  ScreenManager::setCurrentScreen(ScreenType::GAMEWORLD_SCREEN);
}

void SupremeModelLocator::clearSupremeWindows() {
  for (const int window : SupremeType::SubWindow) WindowManager::hideWindow(window);
}

Ptr<ParticipantInfoData> SupremeModelLocator::getParticipantInfoDataById(int id) const {
  // The projection reads id through each pointer, so dataSchedule must not hold a null one.
  const auto found = std::ranges::find(dataSchedule, id, &ParticipantInfoData::id);
  return found == dataSchedule.end() ? nullptr : *found;
}

List<ParticipantInfoData> SupremeModelLocator::getChildrenParticipantInfoData(int parentId) const {
  const auto parent = std::ranges::find(dataSchedule, parentId, &ParticipantInfoData::id);
  if (parent == dataSchedule.end()) return {};
  // Place 3 gives 7 and 8. Place 15 gives 31 and 32, which lie past a list of 31, so both entries
  // are null. An unknown parent gives an empty list instead.
  const auto left = static_cast<std::size_t>(parent - dataSchedule.begin()) * 2 + 1;
  const auto at = [this](std::size_t place) {
    return place < dataSchedule.size() ? dataSchedule[place] : nullptr;
  };
  return {at(left), at(left + 1)};
}

bool SupremeModelLocator::isSelf(int parentId) const {
  const Long& player = PlayerModelLocator::instance().roleUUID;
  return std::ranges::any_of(getChildrenParticipantInfoData(parentId), [&](const auto& contestant) {
    // Entries may be null here. An empty roleUUID matches nobody, or it would equal a contestant
    // whose id is empty too.
    return contestant && !player.isEmpty() && contestant->characterId == player;
  });
}
