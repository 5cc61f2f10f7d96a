// What clients download: the pictures that are newer than the packaged ones.
#pragma once

#include <string>
#include <vector>

// Puts the version files and the lists of checksums beside the pictures in `update`.
void writeUpdate(const std::string& versions, const std::string& update,
                 const std::vector<std::string>& languages);
