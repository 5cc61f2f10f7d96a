#include <algorithm>

#include "Kinds.h"

using skin::Picture;

namespace {

// The game's name over crossed blades. `shown` is how much of it the brush has written.
Picture logo(const std::string& name, const std::string& under, double w, double h, double shown) {
  using namespace skin;
  const double m = w / 2, y = h * .46;
  const Shape sweep = join("M0 0H", w * shown, "L", w * (shown - .08), " ", h, "H0z");
  const std::string blades =
      turned(0, "") + at(m - h * .42, y - h * .42, icon("battle", 32, 32, 64), h * .84 / 64);
  const std::string letters = blurred(7, brush(name, m, y, h * .5, "#c8341c", w * .96, false)) +
                              brush(name, m, y, h * .5, GOLD, w * .94);
  return {w, h,
          faded(std::min(1., shown * 1.4), blades) + clipped(sweep, letters) +
              (shown >= 1 ? brush(under, m, h * .87, h * .17, CREAM, w * .8) : "")};
}

skin::Part part(const Entry& e) {
  return chosen<skin::Part>(
      e, 2, {{"left", skin::Part::Left}, {"right", skin::Part::Right}, {"tile", skin::Part::Tile}});
}

}  // namespace

Kinds screenKinds() {
  return {
      // The city's bars
      {"topbar", one([](auto& e) { return skin::topBar(part(e), e.number(3, 300)); })},
      {"bottombar", one([](auto& e) { return skin::bottomBar(part(e), e.number(3, 330)); })},
      {"place",
       [](const Entry& e) {
         return states(
             e, [&](skin::State state) { return skin::placeTab(e.text(2), e.text(3), state); });
       }},
      {"timer", one([](auto& e) {  // a frame for a countdown
         Picture frame = skin::barBack(e.number(2, 140), e.number(3, 34));
         frame.body +=
             skin::icon("hourglass", frame.height * .6, frame.height / 2, frame.height * .72);
         return frame;
       })},
      {"nameplate", one([](auto& e) { return skin::nameplate(paint(e, 2)); })},
      {"medallion", one([](auto& e) { return skin::medallion(e.number(2, 74)); })},
      {"viewbox", one([](auto& e) { return skin::viewBox(e.number(2, 105), e.number(3, 60)); })},
      {"cardback", one([](auto& e) { return skin::cardBack(paint(e, 2)); })},
      {"night", one([](auto& e) { return skin::nightSky(e.number(2, 900), e.number(3, 480)); })},
      {"banner", one([](auto& e) { return skin::banner(e.number(2, 760), e.number(3, 42)); })},
      {"plaque", one([](auto& e) { return skin::plaque(e.text(2), e.number(3, 30)); })},
      {"offering", one([](auto& e) { return skin::offering(static_cast<int>(e.number(2, 0))); })},
      {"flourish", one([](auto& e) {
         return skin::flourish(e.number(2, 200), e.number(3, 150), e.number(4, 0) > 0);
       })},
      // The opening
      {"logo", one([](auto& e) {
         return logo(e.text(2), e.text(3), e.number(4, 460), e.number(5, 200), 1);
       })},
      {"intro",
       [](const Entry& e) {
         return frames(e, 14, [&](int i) {
           return logo(e.text(2), e.text(3), e.number(4, 460), e.number(5, 200),
                       std::min(1., (i + 1) / 12.));
         });
       }},
      {"letter", one([](auto& e) {  // lines on a scroll, parted by slashes
         const double w = e.number(3, 560), h = e.number(4, 240);
         Picture letter = skin::scroll(w, h);
         const std::string text = e.text(2) + "/";
         const auto lines = std::ranges::count(text, '/');
         double y = h / 2 - static_cast<double>(lines - 1) * 19;
         for (std::size_t from = 0, to; (to = text.find('/', from)) != std::string::npos;
              from = to + 1) {
           letter.body += skin::words(text.substr(from, to - from), w / 2, y, 22, skin::BROWN,
                                      "middle", false);
           y += 38;
         }
         return letter;
       })},
      {"realm", one([](auto& e) {  // the map of the three countries, or one of them alone
         using namespace skin;
         constexpr std::pair<const char*, Paint> LANDS[] = {
             {"M150 70Q230 30 330 52Q420 30 520 66Q600 90 610 160Q590 220 520 236Q440 262 372 "
              "240Q300 262 236 236"
              "Q180 240 150 196Q116 130 150 70z",
              "url(#v-5c9cd4-2f5c8f-173458)"},
             {"M142 204Q180 244 236 242Q292 262 318 256Q330 320 300 372Q262 440 190 446Q100 440 78 "
              "366Q60 262 142 204z",
              "url(#v-6cc078-2f7d4f-14452a)"},
             {"M326 256Q372 246 440 264Q520 246 586 222Q640 270 630 350Q600 436 500 452Q390 470 "
              "312 432Q290 410 308 372"
              "Q338 320 326 256z",
              "url(#v-e87458-a33326-5c120e)"}};
         constexpr const char* NAMES[] = {"魏", "蜀", "吴"};
         constexpr double X[] = {376, 188, 474}, Y[] = {146, 336, 352};
         const int only = static_cast<int>(e.number(2, 0));
         Picture picture{700, 500, ""};
         if (!only) {
           picture.body = inked(tray(4, 4, 692, 492, 26), PAPER, 4) +
                          line(tray(14, 14, 672, 472, 24), "#8a5a2a", 2, .7) +
                          hills(20, 30, 660, 190, 5) + hills(20, 250, 660, 220, 12);
         }
         for (int i = 0; i < 3; ++i) {
           const auto& [land, cloth] = LANDS[i];
           if (only == 0) {
             picture.body += fill(land, cloth, .3) + line(land, "#4a2c14", 3, .8) +
                             brush(NAMES[i], X[i], Y[i], 86, "url(#v-8a5a2a-4a2c14)", 0, false);
           } else if (only == i + 1) {
             picture.body += blurred(9, line(land, "#ffd766", 14, .9)) + fill(land, cloth, .92) +
                             clipped(land, hills(60, 20, 600, 460, 31)) + line(land, "#fff2b8", 4) +
                             brush(NAMES[i], X[i], Y[i], 104);
           }
         }
         return picture;
       })},
  };
}
