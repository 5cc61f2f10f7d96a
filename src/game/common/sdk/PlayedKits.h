// Where the vendors' kits can't be had, the edition's server plays them: each call is a web
// request, and its answer what the kit would say.
#pragma once

#include <string>

void playKits(const std::string& address);  // none: there are no kits
