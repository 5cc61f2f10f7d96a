// The cities, roads, chests and fog of the world maps, in one language.
#pragma once

#include <string>

void writeMaps(const std::string& output, const std::string& language);
