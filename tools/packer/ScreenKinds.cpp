/*
 * Draws the pieces of the game's screens: bars, plates and other fittings, the opening with its
 * logo and running army, the letter, and the choice of a country. Simple kinds hand the entry's
 * settings to a function in skin through one(). logo() serves both the still picture and the
 * intro, which differ in how much is shown, while army() makes its movie by setting whole soldier
 * pictures in ranks. Later markup lies over earlier, and the layers are built by that order.
 */
#include <algorithm>

#include "Kinds.h"
#include "art/people/art.h"

using skin::Picture;

namespace {

// The game's name over crossed blades. `shown` is how much of it the brush has written.
Picture logo(const std::string& name, const std::string& under, double w, double h, double shown) {
  using namespace skin;
  const double m = w / 2, y = h * .46;
  // The edge of the writing slants: at a width of 460 and shown .5 it runs from 230 at the top to
  // 193.2 at the bottom.
  const Shape sweep = join("M0 0H", w * shown, "L", w * (shown - .08), " ", h, "H0z");
  const std::string blades =
      turned(0, "") + at(m - h * .42, y - h * .42, icon("battle", 32, 32, 64), h * .84 / 64);
  const std::string letters = blurred(7, brush(name, m, y, h * .5, "#c8341c", w * .96, false)) +
                              brush(name, m, y, h * .5, GOLD, w * .94);
  // The blades reach full strength at about .71, ahead of the name; the line below appears only
  // when the name is finished.
  return {w, h,
          faded(std::min(1., shown * 1.4), blades) + clipped(sweep, letters) +
              (shown >= 1 ? brush(under, m, h * .87, h * .17, CREAM, w * .8) : "")};
}

// An army that runs to the right, or to the left: its country, and 1 for the left.
Drawings army(const Entry& e) {
  constexpr int RANKS = 4, FILES = 6;
  // One troop to a rank, from the back to the front, so there must be RANKS of them.
  constexpr people::Troop TROOPS[] = {people::Spearman, people::Archer, people::Shield,
                                      people::Cavalry};
  const bool toLeft = e.number(3, 0) > 0;
  return frames(e, people::moveFrames[people::Run], [&](int frame) {
    Picture all{940, 440, ""};
    for (int rank = 0; rank < RANKS; ++rank) {
      for (int file = 0; file < FILES; ++file) {
        const bool leads = rank == RANKS - 1 && file == FILES - 1;
        // Ranks nearer the front are larger, and odd ones are shifted by 52. The leader is 190 +
        // 66 = 256 wide and begins at 682, so he ends at 938, just within the 940.
        const double size = (leads ? 190 : 130) + rank * 22,
                     ahead = 20 + file * 128 + (rank % 2) * 52 - (leads ? 30 : 0);
        // Neighbours start at different frames so that they don't run in step; the remainder keeps
        // the movie a loop.
        const int step = (frame + file * 2 + rank) % people::moveFrames[people::Run];
        const std::string soldier =
            people::soldierPicture(leads ? people::Leader : TROOPS[rank],
                                   static_cast<int>(e.number(2, 1)), people::Run, step, toLeft);
        // A rank shares one ground line whatever the size: y plus size is 210 at the back and 438
        // at the front. The soldier's own tag is cut off as far as his viewBox, and this one takes
        // its place.
        all.body += skin::join("<svg x='", toLeft ? all.width - ahead - size : ahead, "' y='",
                               150 + rank * 76 - size + 60, "' width='", size, "' height='", size,
                               "' ", soldier.substr(soldier.find("viewBox")));
      }
    }
    return all;
  });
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
      {"cardface", one([](auto& e) { return skin::cardFace(paint(e, 2)); })},
      {"cardback", one([](auto&) { return skin::cardBack(); })},
      {"skillband", one([](auto& e) { return skin::skillBand(paint(e, 2)); })},
      {"streak", one([](auto& e) { return skin::streak(e.number(2, 200), e.number(3, 5)); })},
      {"night", one([](auto& e) { return skin::nightSky(e.number(2, 900), e.number(3, 480)); })},
      {"banner", one([](auto& e) {
         return skin::banner(e.number(2, 760), e.number(3, 42), e.number(4, 1));
       })},
      {"standard", one([](auto& e) { return skin::standard(e.number(2, 44), e.number(3, 110)); })},
      {"dust", one([](auto& e) { return skin::dust(e.number(2, 90), e.number(3, 40)); })},
      {"plaque", one([](auto& e) {
         return skin::plaque(e.text(2), e.number(3, 30),
                             e.text(4).empty() ? "#ffe9b0" : paint(e, 4));
       })},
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
         // The writing is complete at the twelfth frame, (11 + 1) / 12, and the last two hold it.
         // Settings and defaults are those of "logo", so the movie ends on that still picture.
         return frames(e, 14, [&](int i) {
           return logo(e.text(2), e.text(3), e.number(4, 460), e.number(5, 200),
                       std::min(1., (i + 1) / 12.));
         });
       }},
      {"army", army},
      {"letter", one([](auto& e) {  // lines on a scroll, parted by slashes
         const double w = e.number(3, 560), h = e.number(4, 240);
         Picture letter = skin::scroll(w, h);
         // The added slash lets the loop find the last line like the others.
         const std::string text = e.text(2) + "/";
         std::vector<std::string> lines;
         double size = 22;
         for (std::size_t from = 0, to; (to = text.find('/', from)) != std::string::npos;
              from = to + 1) {
           lines.push_back(text.substr(from, to - from));
           // One size serves the whole letter, set by the widest line and at most 22: at a width
           // of 560, a breadth of 25 gives 470 / 28, about 16.8.
           size = std::min(size, (w - 90) / (1.12 * skin::breadth(lines.back())));
         }
         // The lines are 38 apart and centred as a block: three of them on a height of 240 stand
         // at 82, 120 and 158.
         double y = h / 2 - (static_cast<double>(lines.size()) - 1) * 19;
         for (const std::string& line : lines) {
           letter.body += skin::words(line, w / 2, y, size, skin::BROWN, "middle", false);
           y += 38;
         }
         return letter;
       })},
      {"realm", drawRealm},
  };
}
