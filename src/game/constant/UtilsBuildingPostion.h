// Where the buildings of an area stand on its ground, and the palaces on theirs.
#pragma once

#include <optional>

#include "platform/display/Geometry.h"

namespace UtilsBuildingPostion {
std::optional<Point> getBuildingPos(int areaType, int index);
}
