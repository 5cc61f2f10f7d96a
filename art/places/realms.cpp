// The three countries on the map: where their borders run.
#include "land.h"

namespace places {

static Line border(const std::vector<Pt>& degrees, unsigned seed) {
  return rugged(onMap(degrees), 4, .12, seed);
}

string realm(Country c) {
  static const Line
      west = border({{98, 34.3}, {104, 34}, {107.5, 33.9}, {110.2, 33.3}, {110.5, 31.3}}, 3),
      east = border(
          {{110.5, 31.3}, {112.2, 31.2}, {114.5, 31.6}, {116.5, 31.9}, {118.6, 33.2}, {126, 33.4}},
          5),
      south = border(
          {{110.5, 31.3}, {110.2, 29.8}, {109.6, 27}, {107.5, 24.8}, {104.5, 22}, {102, 17}}, 8);
  Line edge;
  const auto add = [&](const Line& part) { edge.insert(edge.end(), part.begin(), part.end()); };
  switch (c) {
    case Country::wei:
      add(west), add(east), add({{4800, -400}, {-500, -400}});
      break;
    case Country::shu:
      add(west), add(south), add({{-500, 4800}});
      break;
    default:
      add(east), add({{4800, 4800}}), add({south.rbegin(), south.rend()});
  }
  return poly(edge);
}

string coastline() { return poly(land().coast); }

}  // namespace places
