/*
 * Draws scenery: the city and its buildings, battlegrounds, plots, chapters, the tower, and the
 * world map with what stands on it. A kind reads its settings from index 2 of the entry on, gets
 * markup from a function in places, and usually has place() wrap it in an svg of the right size.
 * Where a piece of a larger picture is wanted, partOf() scales and shifts the whole. The kinds
 * that show the world's blocks share one measure, 512 to a block.
 */
#include <cmath>

#include "Kinds.h"
#include "art/places/art.h"

namespace {

// The grain is .1 unless told otherwise; things such as plot buildings, chests and towns pass 0. x
// and y move the corner of the view, which "worldblock" needs.
Drawing place(const std::string& name, double w, double h, const std::string& body,
              double grain = .1, double x = 0, double y = 0) {
  return {name, w, h, places::svg(w, h, body, x, y), 0, grain};
}

std::string cityView() {
  std::string body = places::cityGround();
  // Later buildings cover earlier ones, so the order matters: 6 is drawn last and lies in front.
  for (const int type : {1, 2, 3, 4, 5, 7, 8, 9, 6}) {
    const auto at = places::cityCorner(type);
    body += places::group(places::cityBuilding(type), at.x, at.y);
  }
  return body;
}

// A part of a large picture. From this word on: its corner there, its width, and its size.
Drawings partOf(const Entry& e, const std::string& body, std::size_t index, double across) {
  // The scale comes from the widths alone, and the height only crops. With index 3, words 3 and 4
  // are the corner, 5 the width there, 6 and 7 the size: a width of 1280 shown at 790 gives a
  // scale of .617, and a corner at 100 a shift of -61.7. The width must not be 0.
  const double w = e.number(index + 3, 790), h = e.number(index + 4, 240),
               scale = w / e.number(index + 2, across);
  return {place(
      e.name(), w, h,
      places::group(body, -e.number(index, 0) * scale, -e.number(index + 1, 0) * scale, scale))};
}

}  // namespace

Kinds placeKinds() {
  return {
      // Places
      {"login",
       [](const Entry& e) { return Drawings{place(e.name(), 1280, 800, places::login())}; }},
      {"citybackground",
       [](const Entry& e) { return Drawings{place(e.name(), 1280, 800, places::cityGround())}; }},
      {"cityview",  // with all its buildings
       [](const Entry& e) { return Drawings{place(e.name(), 1280, 800, cityView())}; }},
      {"glimpse",  // of a chapter, or of the city (0)
       [](const Entry& e) {
         const auto chapter = static_cast<unsigned>(e.number(2, 0));
         // The words from index 3 on go to partOf(); if they give no width, 840 units of the
         // picture fill the piece.
         return partOf(e, chapter == 0 ? cityView() : places::chapter(chapter), 3, 840);
       }},
      {"citybuilding",
       [](const Entry& e) {
         const int type = static_cast<int>(e.number(2, 1));
         const auto size = places::citySize(type);
         return Drawings{place(e.name(), size.w, size.h, places::cityBuilding(type))};
       }},
      {"area",
       [](const Entry& e) {
         return Drawings{
             place(e.name(), 1280, 800, places::areaGround(static_cast<unsigned>(e.number(2, 1))))};
       }},
      {"battleground",
       [](const Entry& e) {
         return Drawings{place(e.name(), 1280, 800,
                               places::battle(static_cast<places::Ground>(e.number(2, 0))))};
       }},
      {"battlefield",  // the same seen from above, or a part of it
       [](const Entry& e) {
         const std::string field = places::battlefield(static_cast<places::Ground>(e.number(2, 0)));
         // Any word at index 3 asks for a part, so one that starts at the left edge must still
         // write its 0.
         return e.text(3).empty() ? Drawings{place(e.name(), 1280, 800, field)}
                                  : partOf(e, field, 3, 1280);
       }},
      {"plotbuilding",
       [](const Entry& e) {
         // The entry counts plots from 1, one more than the value of the enumeration.
         return Drawings{place(e.name(), 160, 150,
                               places::plotBuilding(static_cast<places::Plot>(e.number(2, 1) - 1),
                                                    static_cast<int>(e.number(3, 1))),
                               0)};
       }},
      {"plotstore",
       [](const Entry& e) {
         return Drawings{place(
             e.name(), 160, 150,
             places::plotStore(static_cast<int>(e.number(2, 0)), static_cast<int>(e.number(3, 1))),
             0)};
       }},
      {"emptyplot",
       [](const Entry& e) { return Drawings{place(e.name(), 160, 150, places::emptyPlot(), 0)}; }},
      {"court",
       [](const Entry& e) { return Drawings{place(e.name(), 1280, 800, places::courtGround())}; }},
      {"palace",
       [](const Entry& e) {
         return Drawings{
             place(e.name(), 160, 150, places::palace(static_cast<int>(e.number(2, 1))), 0)};
       }},
      {"chapter",
       [](const Entry& e) {
         return Drawings{
             place(e.name(), 1280, 800, places::chapter(static_cast<unsigned>(e.number(2, 1))))};
       }},
      {"citysign",
       [](const Entry& e) {
         return Drawings{place(e.name(), 300, 200,
                               places::cityIcon(static_cast<int>(e.number(2, 1)),
                                                static_cast<places::Country>(e.number(3, 0))))};
       }},
      {"chest",  // small ones are seen from nearer
       [](const Entry& e) {
         // The edge keeps the chest in the middle. At size 128 and near 1.5 it is -32: a chest 192
         // wide runs from -32 to 160 and is cropped on all sides. With near 1 the edge is 0 and
         // nothing is cropped.
         const double size = e.number(4, 128), near = e.number(5, 1), edge = size * (1 - near) / 2;
         const std::string chest =
             places::chest(static_cast<int>(e.number(2, 1)), e.number(3, 0) > 0);
         return Drawings{
             place(e.name(), size, size, places::group(chest, edge, edge, near * size / 128), 0)};
       }},
      {"worldblock",  // its column and row; 1 while it is barred
       [](const Entry& e) {
         const double x = e.number(2, 0), y = e.number(3, 0);
         const auto draw = e.number(4, 0) > 0 ? places::veiledBlock : places::worldBlock;
         // A block is drawn in the measures of the whole world, and the view is moved to it:
         // column 3 begins at x 1536. Blocks made by separate entries thus share one set of
         // coordinates.
         return Drawings{place(e.name(), 512, 512, draw(static_cast<int>(x), static_cast<int>(y)),
                               .12, x * 512, y * 512)};
       }},
      {"town",
       [](const Entry& e) {
         return Drawings{place(e.name(), 130, 96,
                               places::town(static_cast<int>(e.number(2, 1)), e.number(3, 0) > 0),
                               0)};
       }},
      {"site",
       [](const Entry& e) {
         return Drawings{place(e.name(), 130, 96, places::site(e.text(2), e.number(3, 0) > 0), 0)};
       }},
      {"mist",
       [](const Entry& e) {
         const double w = e.number(2, 400), h = e.number(3, 130);
         return Drawings{
             place(e.name(), w, h, places::mistBank(w, h, static_cast<unsigned>(w)), 0)};
       }},
      {"expedition",  // at its own size, or so wide
       [](const Entry& e) {
         // place() takes no scale, so the drawing is put together here. The height follows the
         // width: 750 gives a scale of .5 and a height of 222.
         const double w = e.number(2, 1500), scale = w / 1500;
         return Drawings{{e.name(), w, std::round(444 * scale),
                          places::svg(1500, 444, places::expedition(), 0, 0, scale), 0, .1}};
       }},
      {"waypoint",
       [](const Entry& e) {
         return Drawings{
             place(e.name(), 130, 96, places::waypoint(e.text(2), e.number(3, 0) > 0), 0)};
       }},
      {"towerstorey",
       [](const Entry& e) {
         return Drawings{
             place(e.name(), places::towerSize.w, places::towerSize.h, places::towerStorey())};
       }},
      {"towerlight",
       [](const Entry& e) { return Drawings{place(e.name(), 90, 90, places::towerLight(), 0)}; }},
      {"towerclimber",
       [](const Entry& e) { return Drawings{place(e.name(), 60, 84, places::towerClimber(), 0)}; }},
      {"towersky",
       [](const Entry& e) {
         const double w = e.number(2, 508), h = e.number(3, 480);
         return Drawings{place(e.name(), w, h, places::towerSky(w, h))};
       }},
      {"worldview",  // a square of blocks: the first column and row, how many, its size, and the
                     // column and row as far as which its upper right corner is barred
       [](const Entry& e) {
         // The view is measured in the world's units and the drawing in its own: by default 8
         // blocks, 4096 units, are shown at 1024, a quarter of that.
         const double size = e.number(5, 1024), side = e.number(4, 8) * 512;
         // Without words 6 and 7 the barred corner is given as column 8 and row -1, just outside
         // the default blocks 0 to 7. The view's corner moves by 512 a block, as in "worldblock".
         return Drawings{{e.name(), size, size,
                          places::svg(side, side,
                                      places::worldView(static_cast<int>(e.number(2, 0)),
                                                        static_cast<int>(e.number(3, 0)),
                                                        static_cast<int>(e.number(4, 8)),
                                                        {static_cast<int>(e.number(6, 8)),
                                                         static_cast<int>(e.number(7, -1))}),
                                      e.number(2, 0) * 512, e.number(3, 0) * 512),
                          0, .1}};
       }},
  };
}
