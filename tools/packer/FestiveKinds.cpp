#include "Kinds.h"
#include "art/places/art.h"
#include "art/skin/festive.h"

namespace {

// A place that is only festive, of this size.
Kind scene(double width, double height, std::string (*draw)()) {
  return [=](const Entry& e) {
    return Drawings{{e.name(), width, height, places::svg(width, height, draw())}};
  };
}

}  // namespace

Kinds festiveKinds() {
  return {
      {"wheel", one([](auto& e) { return skin::wheelHalf(e.number(2, 511)); })},
      {"wheelfield", one([](auto& e) { return skin::wheelField(e.number(2, 511)); })},
      {"reel", one([](auto& e) {  // a sign so many times, or a factor
         return skin::reelSymbol(e.text(2), static_cast<int>(e.number(3, 0)));
       })},
      {"moneytree", scene(430, 392, places::moneyTree)},
      {"garden", scene(586, 400, places::garden)},
      {"well", scene(236, 150, places::well)},
      {"feast", scene(884, 360, places::feast)},
  };
}
