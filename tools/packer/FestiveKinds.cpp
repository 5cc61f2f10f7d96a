#include "Kinds.h"
#include "art/places/art.h"
#include "art/skin/festive.h"

namespace {

// A picture of the garden of wishes, of this size.
Kind garden(double width, double height, std::string (*draw)()) {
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
      {"moneytree", garden(430, 392, places::moneyTree)},
      {"garden", garden(586, 400, places::garden)},
      {"well", garden(236, 150, places::well)},
  };
}
