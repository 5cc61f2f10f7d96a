// Shared palette, text helpers and shapes of the place pictures. Every function appends or returns
// SVG text.
#pragma once
#include <array>
#include <cmath>
#include <string>
#include <vector>
#include "art/countries.h"
#include "tools/world/Geography.h"

namespace places {
using namespace geography;
using std::string;
using Pt = Point;
using Rng = Chance;

namespace ink {
inline const string line = "#1a0c06", lacquer = "#2e1812", paper = "#f1e2c0", tan = "#d8bf8e",
                    gold = "#f0c45c", bronze = "#c9974a", leaf = "#5d7c3a", pine = "#2f5a45",
                    earth = "#8a6a42", grass = "#8f9a55", stone = "#b7a98d", wood = "#7a4f2a",
                    red = "#a8321f", mist = "#f3dfb8";
}

struct V3 {
  double x = 0, y = 0, z = 0;
};
// base.cpp: text of numbers, colours, paths
string num(double v);
string mix(const string& a, const string& b, double t);
string poly(const Line& p, bool close = true);
string curve(const Line& p, bool close = true);
string discs(const std::vector<std::array<double, 3>>& c);
string sized(const char* path, double x, double y,
             double size);  // a path of unit size, moved and scaled (no arcs)
string shape(const string& d, const string& fill, double width = 0, const string& more = "");
string stroke(const string& d, const string& colour, double width, double opacity = 1);
string grad(const string& id, const std::vector<std::pair<double, string>>& stops,
            bool across = false);
string glow(double x, double y, double rx, double ry, const string& id, double opacity = 1);
string text(const string& t, double x, double y, double size, const string& fill,
            const string& edge = ink::line);
string group(const string& body, double x, double y, double scale = 1, double scaleY = 0);
string svg(double w, double h, const string& body, double x = 0, double y = 0, double scale = 1);

// arch.cpp: a small parallel projection and the parts of houses; x runs along the front, y towards
// the viewer
struct View {
  double ox, oy, s = 1, ax = .89, ay = .42, bx = -.89, by = .42, az = 1;
  Pt at(V3 p) const {
    return {ox + s * (p.x * ax + p.y * bx), oy + s * (p.x * ay + p.y * by - p.z * az)};
  }
};
View iso(double x, double y, double s = 1);
View front(double x, double y, double s = 1, double skew = 0);
struct Style {
  string tile, ridge, wall, post, trim, stone, window;
  int level;
};
Style style(int level, const string& tile = "");
struct Roof {
  double ex, ey, h, rx, gable = 1, lift = 5;
};
struct Hall {
  double w, d, h, roof;
  int storeys = 1, bays = 3;
  double gable = .5, lift = 7, over = 12;
};
void quad(string& o, const View& v, V3 a, V3 b, V3 c, V3 d, const string& fill, double width = 1.3);
void box(string& o, const View& v, V3 lo, V3 size, const string& colour, double width = 1.4);
void roof(string& o, const View& v, V3 c, const Roof& r, const Style& s);
void hall(string& o, const View& v, V3 c, const Hall& h, const Style& s);
void terrace(string& o, const View& v, V3 c, double w, double d, double h, const Style& s,
             double stairs = 0);
void rampart(string& o, const View& v, V3 lo, V3 size, const string& stone);
void gate(string& o, const View& v, V3 c, double w, double d, double h, const Style& s,
          int storeys);
void shadow(string& o, const View& v, V3 c, double w, double d);

// nature.cpp
using Discs = std::vector<std::array<double, 3>>;
// A clump of leaves: one outline around all discs, then the colour, the light side and, where there
// is room, leaves.
string clump(const Discs& c, const string& colour, double line, double light = .28);
enum class Tree { pine, broad, blossom, willow, bamboo, autumn };
string tree(Tree kind, double x, double y, double size, unsigned seed, double shade = 0);
struct Range {
  double x0, x1, base, height, width;
  string top, foot, light;
  double jag = 1, dip = 0;
};
string mountains(const Range& r, unsigned seed);
string mist(double x, double y, double w, double h, double opacity, unsigned seed);
string cloud(double x, double y, double w, unsigned seed, const string& fill = "#f6e8c8",
             double opacity = .8);
string rocks(double x, double y, double size, unsigned seed, const string& colour = "#8d8272");
string grassTufts(double x0, double y0, double x1, double y1, int n, const string& colour,
                  unsigned seed);
string ripples(double x0, double y0, double x1, double y1, int n, unsigned seed);

// props.cpp
const art::CountryLook& lookOf(Country c);
string banner(double x, double y, double h, const string& colour, const string& word);
string flag(double x, double y, double h, Country c);
string person(double x, double y, double h, unsigned seed);
string guard(double x, double y, double size, const string& coat);  // a spearman from behind
string troops(double x0, double x1, double y, double size, const string& coat,
              unsigned seed);  // a host far away
string tent(double x, double y, double size, const string& colour);
string flames(double x, double y, double size);
string fire(double x, double y, double size);  // in a bowl
string lantern(double x, double y, double size);
string chest(int grade, bool open);  // 128x128, grade 1 to 4
void goods(string& o, const View& v, V3 at,
           int kind);  // 0 sacks 1 logs 2 jars 3 weapons 4 ore 5 planks
void crop(string& o, const View& v, V3 at, double w, double d,
          const string& colour);  // rows of grain in a banked field
string hill(double x, double y, double w, double h, unsigned seed);  // the rock a mine is cut into

// buildings.cpp: single pictures with transparency
enum class Building { palace, workshop, drill, market, barracks, farms, mine, lumber, houses };
constexpr int buildings = 9;
struct Size {
  double w, h;
};
Size buildingSize(Building b);
string building(Building b, int level);  // drawn inside buildingSize, ground centre at (w/2, h*.68)
string cityIcon(int size, Country c);    // 300x200, size 1 to 6
enum class Plot { field, timber, iron, homes, camp };
string plotBuilding(Plot p, int level);  // 160x150, as are the next two
string plotStore(int kind, int level);   // a storehouse, with its goods outside
string emptyPlot();                      // marked out for a building
string palace(int rank);                 // 160x150, of the officials; rank 1 to 3

// scenes.cpp, town.cpp, world.cpp: whole pictures
enum class Ground { plain, mountain, river, forest, wall, camp };
string login();
string battle(Ground g);       // the plain or the camp, up to the horizon
string battlefield(Ground g);  // from above
// The main city: its ground, and its buildings of the types 1 to 9, each in a picture whose upper
// left corner has its fixed place on the ground.
string cityGround();
Pt cityCorner(int type);
Size citySize(int type);
string cityBuilding(int type);
string areaGround(unsigned seed);
string courtGround();                    // where the palaces stand
string worldBlock(int column, int row);  // 512x512, 8 by 8 of them
string roadPath(const Line& way);
string town(int size, bool locked);  // 130x96, for the game to put on the map; centre at (65, 58)
string site(const string& kind, bool locked);  // the same for what isn't a town
string mistBank(double w, double h, unsigned seed);
string veiledBlock(int column, int row);  // one that is barred in the war
struct Corner {                           // from that column on, down to that row
  int column = 8, row = -1;
};
string worldView(int left, int top, int count, Corner veiled = {});  // a square of blocks
string realm(Country c);  // the outline of a country, as path data; the coast cuts it
string coastline();
string chapter(unsigned number);  // of the campaign; from 101 on a branch

// garden.cpp
string moneyTree();  // 430x392, its crown as wide as the fruit that hangs there
string garden();     // 586x400, where it grows
string well();       // 236x150

string feast();  // feast.cpp: 884x360, the hall with five tables

// march.cpp: the expedition's map, 1500x444, and what stands at its stops, 130x96 like a town
string expedition();
string waypoint(const string& kind, bool passed);  // a site, "town", "city" or "chest"

// tower.cpp: what the game puts on top of each other, and beside it
constexpr Size towerSize{400, 480};
string towerStorey();
Pt towerLanding(int step);  // the middle of its floor, from 0 at the foot
string towerLight();
string towerClimber();
string towerSky(double w, double h);

// render.cpp
struct Picture {
  int w = 0, h = 0;
  std::vector<unsigned> px;
};  // premultiplied ARGB
Picture render(const string& svg, int w, int h, double grain = 0);
}  // namespace places
