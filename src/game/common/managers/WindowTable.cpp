#include "game/common/managers/WindowTable.h"

#include <algorithm>

WindowTraits traitsOf(int windowID) {
  switch (windowID) {
    case 1306:
      return {.modalAutoHide = true};
    case 1430:
    case 1806:
    case 7371:
    case 7375:
    case 7384:
      return {.hasModal = false};
    case 2702:
    case 3101:
    case 3601:
      return {.singleShow = true};
    case 7100:
      return {.hideCurrentAble = false};
    default:
      return {};
  }
}

std::span<const WindowGroupData> windowGroups() {
  static const auto& groups = *new std::vector<WindowGroupData>{
      {1000, {1001, 1002, 1003, 1004}, "material"},
      {1100, {1101, 1102, 1103, 1104}, "general"},
      {1200, {1201, 1204, 1203, 2413, 1205}, "country"},
      {1300, {1301, 1302, 1303, 1304}},
      {1400, {1401, 1411}},
      {1415, {1413}, "material"},
      {1420, {1421, 1425, 1427, 1423}},
      {1600, {1601, 1602, 1603}, "weapon"},
      {2300, {2301, 2302}},
      {2410, {2412, 2411, 2414, 2415}},
      {2500, {2501, 2502, 2503}},
      {2900, {2601, 2608, 2612, 2606, 5113, 2604, 2602, 2603, 2605}},
      {3500, {3501}},  // stands in 7800 too; asked for by itself, it opens here
      {4000, {4001}},
      {4300, {4301}},
      {4500, {4501}, "material"},
      {5000, {5001, 5003, 5004}, "tower"},
      {5100, {5101, 5102, 5103}, "card"},
      {5300, {5301, 5302}},
      {5500, {5501}, "world", "7"},
      {5600, {5601}},
      {5700, {5701}},
      {5800, {5801}, "country"},
      {5900, {5901}, "country"},
      {6000, {1207, 1208, 1209}, "country", "1200"},
      {7000, {7001, 7002}, "slave"},
      {7380, {7381}},
      {7390, {7391, 7392}},
      {7800, {7801, 7802, 3501, 7803}},
      {7900, {7901, 7904}, "country", "1200"},
      {8000, {8001}},
      {8100, {8101}},
      {8200, {8201}},
      {8300, {8301}, "moneyTree"},
  };
  return groups;
}

const WindowGroupData* groupWith(int tab) {
  for (const auto& group : windowGroups()) {
    if (std::ranges::count(group.tabs, tab) > 0) return &group;
  }
  return nullptr;
}
