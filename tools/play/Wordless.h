// Buttons that say what they do neither in words nor in a hint (see ButtonHint).
#pragma once

#include <set>
#include <string>

// The pictures of those on the stage.
std::set<std::string> wordlessButtons();
