/*
 * Supplies the kinds of entry that are drawn as effects and movies, along with frames(), which
 * calls a picture function once for each frame and numbers the results. Settings are read from
 * index 2 of the entry on, with defaults for numbers left out.
 */
#include <cmath>

#include "Kinds.h"

using skin::Picture;

// Numbers have at least two digits, as in 00, 01 and 10, so up to a hundred names sort in the
// order of the frames.
Drawings frames(const Entry& e, int count, const std::function<Picture(int)>& make) {
  Drawings all;
  for (int i = 0; i < count; ++i) {
    const std::string number = std::to_string(i);
    all.push_back(drawing(e.name() + (number.size() < 2 ? "0" : "") + number, make(i)));
  }
  return all;
}

Kinds movieKinds() {
  return {
      // Movies
      {"loading",
       [](const Entry& e) {
         return frames(e, 8, [&](int i) {
           return raised(skin::loading(i, e.number(2, 96)), e.number(3, 0));
         });
       }},
      {"ripple",
       [](const Entry& e) {
         return frames(e, 8, [&](int i) { return skin::ripple(i, e.number(2, 44)); });
       }},
      {"still", one([](auto& e) {  // a moment of an effect
         return skin::effect(e.text(2), e.number(4, .4), e.number(3, 100));
       })},
      {"effect",
       [](const Entry& e) {
         const int count = static_cast<int>(e.number(4, 12));
         return frames(e, count, [&](int i) {
           // The middle of the frame's share of time: of 12 frames the first is at .042 and the
           // last at .958, so neither end is reached.
           return skin::effect(e.text(2), (i + .5) / count, e.number(3, 200));
         });
       }},
      {"pointing",
       [](const Entry& e) {
         return frames(e, 6, [&](int i) { return skin::pointer(i, e.number(2, 72)); });
       }},
      {"hammering",
       [](const Entry& e) {  // a hammer at rest, raised, and striking
         constexpr double RAISED[] = {0, -18, -38, -52, -56, -30, 12, 6};
         const double s = e.number(2, 64);
         return frames(e, std::size(RAISED), [s, &RAISED](int i) {
           // Only the angles above 0, the blow itself, get a spark; at rest and while raised there
           // is none.
           const std::string spark =
               RAISED[i] > 0 ? skin::fill(skin::star(s * .78, s * .72, s * .2, 7, .4), "#ffe08a")
                             : "";
           return Picture{s, s,
                          skin::join("<g transform='rotate(", RAISED[i], " ", s * .3, " ", s * .8,
                                     ")'>", skin::icon("hammer", s * .5, s * .5, s * .8), "</g>") +
                              spark};
         });
       }},
      {"glint",
       [](const Entry& e) {  // sparks that come and go on a round button
         const double s = e.number(2, 68);
         return frames(e, 12, [s](int i) {
           std::string body;
           // Made anew from the same number in each frame, so that a spark keeps its place while
           // its age moves on.
           skin::Chance chance{77};
           for (int k = 0; k < 9; ++k) {
             const double angle = chance(0, 6.283), far = chance(.2, .46) * s;
             // Spark k is k/9 of a life ahead, and fmod starts it again at 1. The sine lets it
             // grow to s * .1 at half its life and shrink again; a frame 12 would equal frame 0,
             // so the movie loops.
             const double age = std::fmod(i / 12. + k / 9., 1),
                          size = s * .1 * std::sin(age * 3.1416);
             body += skin::fill(skin::star(s / 2 + far * std::cos(angle),
                                           s / 2 + far * std::sin(angle), size + .1, 4, .22),
                                k % 2 ? "#fff6d0" : "#ffe08a");
           }
           return Picture{s, s, body};
         });
       }},
  };
}
