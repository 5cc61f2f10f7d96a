// What players wear, set into weapons and carry in their bags, drawn on a field of 64 by 64: the
// better the thing, the richer its drawing.
#pragma once
#include <map>

#include "skin.h"

namespace skin {

using Drawings = std::map<std::string, std::string>;

Drawings gear();    // weapons, horses, armour, cloaks, flags
Drawings jewels();  // charms, adornments, gems

std::string sword(Paint blade, Paint metal);

inline constexpr auto IRON = "url(#h-c4c4bc-8c8c84-54544e)",
                      STEEL = "url(#h-ffffff-d4dfe6-8799a5-b8c6cf)",
                      LEATHER = "url(#v-b87844-84502c-4c2814)",
                      HEMP = "url(#v-e0cca0-b89868-846440)",
                      BRONZE_PLATE = "url(#v-f0c890-b07c3c-64401c)",
                      WHITE_JADE = "url(#v-ffffff-e4ecdc-a4b8a4)",
                      GREEN_JADE = "url(#v-c8f4b8-58b070-1c6440)",
                      BLACK_JADE = "url(#v-7c8c90-38484c-10181c)";

// Three beasts, each with the colours of the set that bears its name.
struct Beast {
  const char* glyph;
  Paint light, dark, trim;
};
inline constexpr Beast TIGER{"tiger-head", "url(#v-ffffff-dce4ec-98a8b8)", "url(#v-5c6878-2c3440)",
                             SILVER},
    DRAGON{"dragon-head", "url(#v-8ce8e0-2894a0-0c4860)", "url(#v-1c6c80-08304c)", GOLD},
    TORTOISE{"tortoise", "url(#v-78848c-3c464e-181e24)", "url(#v-2c343c-0c1014)",
             "url(#v-c8f4b8-58b070-1c6440)"};

}  // namespace skin
