// What a vendor's kit does that kits.json can't say, by "KIT/FUNCTION": its answer has the same
// form.
#pragma once

#include "../Realm.h"
#include "../Rules.h"

using KitFunction = std::function<Json(Realm& realm, const std::vector<std::string>& with)>;
struct KitFunctions : Rules<KitFunctions, std::string, KitFunction> {
  using Rules::Rules;
};
