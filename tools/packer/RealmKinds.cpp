// The map on which a new player chooses a country.
#include "Kinds.h"
#include "art/places/art.h"

namespace {

// EDGE is both the width of the frame and how far the land is set in from the picture's border.
constexpr double W = 700, H = 500, EDGE = 12;

struct Realm {
  places::Country country;
  const char* id;
  double x, y;  // of its name
};
// The entry counts by this order: its number 1 is wei, and on the whole map the names at index 3,
// 4 and 5 follow it.
constexpr Realm REALMS[] = {{places::Country::wei, "wei", 400, 128},
                            {places::Country::shu, "shu", 178, 318},
                            {places::Country::wu, "wu", 452, 344}};

std::string onMap(const std::string& body) {  // what is drawn in the land's own measures
  return skin::join("<svg x='", EDGE, "' y='", EDGE, "' width='", W - 2 * EDGE, "' height='",
                    H - 2 * EDGE, "' viewBox='150 420 3700 2606'><clipPath id='land'><path d='",
                    places::coastline(), "'/></clipPath>", body, "</svg>");
}

std::string tinted(const Realm& realm, double opacity, double outline) {
  const std::string edge = places::realm(realm.country);
  const auto& look = places::lookOf(realm.country).land;
  // The border is drawn only inside the coast, then the coast only inside this country, so that
  // the outline also closes along the sea.
  return "<g clip-path='url(#land)'>" + skin::fill(edge, look.ground, opacity) +
         skin::line(edge, look.border, outline, .9) + "</g><clipPath id='" + realm.id +
         "'><path d='" + edge + "'/></clipPath><g clip-path='url(#" + realm.id + ")'>" +
         skin::line(places::coastline(), look.border, outline * .6, .9) + "</g>";
}

}  // namespace

// 0 is the whole map, with the countries' names; others light up one country.
Drawings drawRealm(const Entry& e) {
  // Must be 0 to 3, since it becomes an index into REALMS.
  const auto only = static_cast<std::size_t>(e.number(2, 0));
  if (only > 0) {
    const Realm& realm = REALMS[only - 1];
    const skin::Picture name{W, H, skin::brush(e.text(3), realm.x, realm.y, 92)};
    return {
        {e.name(), W, H, places::svg(W, H, onMap(tinted(realm, .62, 34)) + skin::svg(name)), 0, 0}};
  }
  std::string land = places::worldView(0, 0, 8);
  for (const Realm& realm : REALMS) land += tinted(realm, .26, 12);
  skin::Picture frame{W, H, ""};
  for (std::size_t i = 0; i < std::size(REALMS); ++i) {
    frame.body += skin::brush(e.text(3 + i), REALMS[i].x, REALMS[i].y, 92, "url(#v-fff6d8-e8c88c)");
  }
  // The path runs 6 in from the picture's border, so a stroke of 12 just fills the margin; the
  // narrower strokes over it leave the wider ones showing as rims.
  const skin::Shape edge = skin::box(EDGE / 2, EDGE / 2, W - EDGE, H - EDGE, 6);
  frame.body += skin::line(edge, skin::INK, EDGE) + skin::line(edge, "#c9974a", EDGE * .6) +
                skin::line(edge, "#fff0b8", 1.4, .8);
  return {{e.name(), W, H, places::svg(W, H, onMap(land) + skin::svg(frame)), 0, .1}};
}
