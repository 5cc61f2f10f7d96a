#include "ProjectFile.h"

std::string projectFile(const std::string& path) { return SOURCE_FOLDER "/" + path; }
