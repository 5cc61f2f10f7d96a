// The areas of the home city, by what they yield.
#pragma once

#include <string>

namespace CityType {
inline constexpr int CITY_SILVER = 1;
inline constexpr int CITY_WOOD = 2;
inline constexpr int CITY_FOOD = 3;
inline constexpr int CITY_SOLDIERS = 4;
inline constexpr int CITY_STEEL = 5;
inline constexpr int CITY_IMPERIAL = 6;
inline constexpr int BATTLE_EXP_GAIN = 20;  // no area, but it can be raised like one

std::string getIcon(int areaType);     // a texture's name; empty where there is none
std::string getAreaOpt(int areaType);  // what it yields now, such as "180 silver/h"

// What offices add, by the property of the resource.
std::string getPalacesOpt(int opt, int key);
}  // namespace CityType
