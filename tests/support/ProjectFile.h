// The path of a file or folder of this checkout, such as "art/albums".
#pragma once

#include <string>

std::string projectFile(const std::string& path);
