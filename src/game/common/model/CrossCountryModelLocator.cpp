/*
 * Drops the quest's state when the role ends, and finds a city's state through two lists that
 * match place by place.
 */
#include "game/common/model/CrossCountryModelLocator.h"

#include "framework/bus/NResponder.h"
#include "game/constant/ApplicationCMD.h"
#include "game/net/protocol/Activity.h"

CrossCountryModelLocator::CrossCountryModelLocator() {
  NResponder::add(ApplicationCMD::ROLE_END, life_, [this] {
    questCityIds.clear();
    questCityStatus.clear();
    isInBattle = isBorrowForbid = false;
    setProperty(&CrossCountryModelLocator::questName, {});
    setProperty(&CrossCountryModelLocator::questType, 0);
    setProperty(&CrossCountryModelLocator::activities, {});
  });
}

CrossCountryModelLocator::CityState CrossCountryModelLocator::stateOf(int cityID) const {
  const auto found = std::ranges::find(questCityIds, cityID);
  const auto place = static_cast<std::size_t>(found - questCityIds.begin());
  // A city that isn't listed gets the place after the last id, which is Unknown as long as there
  // are no more states than ids.
  if (place >= questCityStatus.size()) return CityState::Unknown;
  return questCityStatus[place] == 0 ? CityState::FoughtOver : CityState::Decided;
}

std::string CrossCountryModelLocator::getCampName(int camp) {
  // Camps 7 and 8 share the names of 1 and 2, and any other number gives jiangdong.
  return camp == 1 || camp == 7 ? "hebei" : camp == 2 || camp == 8 ? "shudi" : "jiangdong";
}

std::string CrossCountryModelLocator::getCountryName(int country) {
  return country == 1 || country == 7 ? "wei" : country == 2 || country == 8 ? "shu" : "wu";
}
