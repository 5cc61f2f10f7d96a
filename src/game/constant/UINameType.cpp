/*
 * Names a building of the home city from its kind and its place: kind 3 with index 2 gives
 * are_farm_2.
 */
#include "game/constant/UINameType.h"

std::string UINameType::getAreaNameByType(int type, int index) {
  constexpr const char* NAMES[] = {AREA_RESIDENT, AREA_MILL,  AREA_FARM,
                                   AREA_BARRACKS, AREA_STEEL, AREA_PALACE};
  // Any other kind gives an empty name, and keeps type - 1 within the table.
  if (type < 1 || type > 6) return {};
  const std::string name = NAMES[type - 1];
  return index == -1 ? name : name + "_" + std::to_string(index);
}
