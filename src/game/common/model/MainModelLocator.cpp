#include "game/common/model/MainModelLocator.h"

#include <algorithm>

#include "framework/bus/NResponder.h"
#include "game/constant/ApplicationCMD.h"

namespace {
constexpr std::size_t AREAS = 5;
}

MainModelLocator::MainModelLocator() {
  NResponder::add(ApplicationCMD::ROLE_END, life_, [this] {
    setProperty(&MainModelLocator::areaList, {});
    setProperty(&MainModelLocator::queueList, {});
    setProperty(&MainModelLocator::autoLeft, 0);
    setProperty(&MainModelLocator::hasPalaces, false);
  });
}

bool MainModelLocator::hasArea(int areaType) const {
  return areaList.size() == AREAS && std::ranges::any_of(areaList, [=](const auto& area) {
           return area->areaType == areaType;
         });
}
