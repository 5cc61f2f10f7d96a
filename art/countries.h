// What a country looks like, wherever something of it is drawn. Its number is the game's own; 0 is
// whoever follows none.
#pragma once

namespace art {

struct CountryLook {
  const char *word, *shade;  // on flags and emblems, and behind it there
  struct {
    const char *plain, *lit, *folds;
  } cloth;  // of flags, roofs and robes
  struct {
    const char *coat, *plume;
  } soldier;  // brighter, because he is small
  struct {
    const char *above, *middle, *below, *hills;
  } sky = {};  // behind a hero
  struct {
    const char *ground, *border;
  } land = {};  // on the map where players choose a country
};

inline constexpr CountryLook COUNTRIES[] = {
    {"群",
     "#33281c",
     {"#6b5a45", "#b09c80", "#3a2e20"},
     {"#8a7a66", "#c2362a"},
     {"#2c2338", "#8f6c80", "#f2cfa0", "#43324a"}},
    {"魏",
     "#12304f",
     {"#2f5c8f", "#5c9cd4", "#173458"},
     {"#2666d1", "#e8402c"},
     {"#14243e", "#4380b4", "#f0dcae", "#1d3a5c"},
     {"#3f82c8", "#a8dcff"}},
    {"蜀",
     "#0f3d24",
     {"#2f7d4f", "#6cc078", "#14452a"},
     {"#27b12c", "#f4c93a"},
     {"#10332a", "#459c6c", "#f2e2a4", "#1c4a38"},
     {"#3f9c5c", "#b4f0b0"}},
    {"吴",
     "#56100c",
     {"#a33326", "#e87458", "#5c120e"},
     {"#f57a10", "#fff0c4"},
     {"#451210", "#c8503a", "#f8cf86", "#5c1f1c"},
     {"#c8402c", "#ffb898"}},
    {"蛮", "#30143f", {"#6c3c8c", "#b884d0", "#38184c"}, {"#b846dc", "#ffd75c"}},
    {"蓝", "#0f3c54", {"#2c88ac", "#74d0e8", "#104460"}, {"#2666d1", "#e8402c"}},
    {"红", "#641408", {"#c4442c", "#ff9c7c", "#74180c"}, {"#f57a10", "#fff0c4"}},
    {"冀", "#1a2250", {"#3c4c9c", "#7c90dc", "#1c2458"}, {"#2666d1", "#e8402c"}},
    {"益", "#2a400f", {"#5c8428", "#a8cc60", "#2c440f"}, {"#27b12c", "#f4c93a"}},
    {"扬", "#5c2808", {"#c4601c", "#f4a060", "#6c2c08"}, {"#f57a10", "#fff0c4"}},
    {"黄", "#64440a", {"#d09c20", "#ffe080", "#74500a"}, {"#f4d51e", "#c2362a"}}};

}  // namespace art
