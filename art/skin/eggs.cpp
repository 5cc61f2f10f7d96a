// Eggs of gold and silver, whole or broken open, on a field of 200 by 240.
#include "skin.h"

namespace skin {
namespace {

struct Shell {
  Paint body, band, edge;
};

const Shape WHOLE =
    "M100 12C150 12 184 90 184 144C184 198 148 230 100 230C52 230 16 198 16 144C16 90 50 12 100 "
    "12z";
const Shape CRACK = "M8 132L34 150L54 126L78 152L102 128L126 152L148 126L168 150L192 132";

// Clouds above and below a band with a lucky sign.
std::string painted(const Shell& shell) {
  const std::string body =
      fill(WHOLE, shell.body) + fill("M0 116Q100 146 200 116V172Q100 202 0 172z", shell.band) +
      line("M0 116Q100 146 200 116M0 172Q100 202 200 172", shell.edge, 5) +
      faded(.75, cloud(56, 52, 62, shell.edge) + cloud(112, 84, 54, shell.edge) +
                     cloud(70, 200, 60, shell.edge)) +
      fill(disc(100, 158, 27), shell.edge) + fill(disc(100, 158, 22), shell.band) +
      brush("福", 100, 158, 34, shell.edge) +
      fill("M46 88Q60 40 92 26Q66 54 60 104Q48 104 46 88z", "#ffffff", .75) +
      fill("M184 144C184 198 148 230 100 230C140 216 166 186 168 120z", "#2a0c08", .25);
  return clipped(WHOLE, body) + line(WHOLE, INK, 5);
}

std::string broken(const Shell& shell) {
  const std::string egg = painted(shell);
  const auto part = [&](const char* edge) { return clipped(CRACK + edge, egg); };
  const std::string inside =
      fill("M18 138Q100 96 182 138Q100 176 18 138z", "url(#v-5a2a1c-1d0c08)") +
      at(100, 120, fill(star(0, 0, 98, 16, .35), "#fff0a0", .55));
  const std::string treasure = at(28, 78, resource(1, 74).body) + at(98, 78, resource(1, 74).body) +
                               at(64, 52, resource(21, 66).body) + at(66, 92, resource(1, 72).body);
  return inside +
         join("<g transform='translate(62 24) rotate(32 100 100) scale(.5)'>", part("V0H8z"),
              "</g>") +
         treasure + part("V240H8z") + line(CRACK, shell.edge, 4);
}

}  // namespace

Picture egg(bool isGolden, bool isBroken, double height) {
  const Shell shell =
      isGolden ? Shell{"url(#v-fff6c8-ffd04c-d07c14)", "url(#v-f05c38-a81c10)", "#ffe48c"}
               : Shell{"url(#v-ffffff-c8d6e0-74889c)", "url(#v-4c88c4-1c4474)", "#eef8ff"};
  const double scale = height / 240;
  return {200 * scale, height, at(0, 0, isBroken ? broken(shell) : painted(shell), scale)};
}

Picture eggStand(double width) {
  const Shape rim = "M4 20A106 18 0 1 0 216 20A106 18 0 1 0 4 20z";
  return {width, width * 52 / 220,
          at(0, 0,
             ink("M6 22Q20 50 110 50Q200 50 214 22z", LACQUER) + ink(rim, GOLD) +
                 fill("M18 20A92 12 0 1 0 202 20A92 12 0 1 0 18 20z", "url(#v-7d1812-cf3a2a)") +
                 line("M30 38Q110 52 190 38", "#ffd766", 2),
             width / 220)};
}

}  // namespace skin
