// The campaign's chapters: each its own land, season and sight, with one road through it.
#include <algorithm>
#include <map>
#include "brush.h"

namespace places {
namespace {

struct Chapter {
  Rock rock;
  string tuft = "#7a7038", light = "mist", air;  // of the whole, as multiplied light
  Tree tree = Tree::broad;
  std::vector<River> rivers;
  std::vector<std::array<double, 3>> kept;  // room for its sight, which is drawn before the road
  bool isAfloat = false;                    // ships go where others have a road
};

const River STREAM{34,
                   {{-60, 300},
                    {180, 318},
                    {400, 296},
                    {600, 330},
                    {800, 330},
                    {930, 430},
                    {1010, 560},
                    {1120, 690},
                    {1130, 860}}};
const std::vector<River> SEA{
    {620, {{-300, 300}, {200, 330}, {640, 360}, {1100, 330}, {1600, 360}}}};
const std::vector<std::array<double, 3>> TOP{
    {330, 190, 150}, {560, 170, 170}, {780, 180, 160}, {950, 200, 110}};

const std::map<int, Chapter>& chapters() {
  static const std::map<int, Chapter> all{
      {1,
       {.rock = {.top = "#7a6a3c",
                 .middle = "#978249",
                 .foot = "#c2a55c",
                 .light = "#f3e0a0",
                 .paper = "#e0c078"},
        .light = "warm",
        .tree = Tree::broad,
        .rivers = {STREAM},
        .kept = TOP}},
      {2,
       {.rock = {.top = "#5a3a3c",
                 .middle = "#795347",
                 .foot = "#a87858",
                 .light = "#e8b088",
                 .paper = "#cfa070"},
        .tuft = "#6b4a30",
        .light = "fire",
        .air = "#f0c8a8",
        .tree = Tree::autumn,
        .rivers = {STREAM},
        .kept = TOP}},
      {3,
       {.rock = {.top = "#6b6a48",
                 .middle = "#8d8155",
                 .foot = "#c0a468",
                 .light = "#f0dca0",
                 .paper = "#dfc488"},
        .light = "warm",
        .tree = Tree::autumn,
        .rivers = {{90,
                    {{-80, 300}, {240, 280}, {520, 316}, {800, 290}, {1060, 330}, {1380, 300}}}},
        .kept = TOP}},
      {4,
       {.rock = {.top = "#8a3a2c",
                 .middle = "#a0543e",
                 .foot = "#c07a58",
                 .light = "#f0b090",
                 .paper = "#d8b488"},
        .air = "#ffe4cc",
        .tree = Tree::willow,
        .rivers = SEA,
        .kept = TOP,
        .isAfloat = true}},
      {5,
       {.rock = {.top = "#1f6a58",
                 .middle = "#4c855e",
                 .foot = "#8fae68",
                 .light = "#c8ecb8",
                 .paper = "#c9d296"},
        .tuft = "#5a7a38",
        .tree = Tree::bamboo,
        .rivers = {STREAM},
        .kept = TOP}},
      {6,
       {.rock = {.top = "#4a6a80",
                 .middle = "#768e9b",
                 .foot = "#b8c4c4",
                 .light = "#ffffff",
                 .paper = "#e6e4d8"},
        .tuft = "#9aa090",
        .light = "white",
        .air = "#e8f0f8",
        .tree = Tree::pine,
        .rivers = {STREAM},
        .kept = TOP}},
      {101,
       {.rock = {.top = "#2c3a3c",
                 .middle = "#4b564e",
                 .foot = "#7a8068",
                 .light = "#a8b8a0",
                 .paper = "#a89c78"},
        .tuft = "#4a4a30",
        .air = "#b8b8c8",
        .tree = Tree::pine,
        .kept = TOP}},
      {102,
       {.rock = {.top = "#4a3434",
                 .middle = "#644a42",
                 .foot = "#8a6a58",
                 .light = "#c89878",
                 .paper = "#a88868"},
        .tuft = "#4a3828",
        .light = "fire",
        .air = "#d0b0b0",
        .tree = Tree::autumn,
        .kept = TOP}},
      {104,
       {.rock = {.top = "#3a2c3c",
                 .middle = "#544551",
                 .foot = "#7a6a70",
                 .light = "#a898a8",
                 .paper = "#98907c"},
        .air = "#8c9cc8",
        .tree = Tree::willow,
        .rivers = SEA,
        .kept = TOP,
        .isAfloat = true}}};
  return all;
}

double distance(const Line& line, double x, double y) {
  double least = 1e9;
  for (const Pt& p : line) least = std::min(least, std::hypot(p.x - x, (p.y - y) * 1.15));
  return least;
}
// Mountains and woods wherever neither road, water nor sight is.
string wilds(const Chapter& chapter, const Line& way, unsigned seed) {
  Rng r(seed + 900);
  const auto room = [&](double x, double y) {
    double least = distance(way, x, y);
    for (const River& river : chapter.rivers)
      least = std::min(least, distance(rugged(river.way, 3, 0, 1), x, y) - river.width / 2 + 14);
    for (const auto& [at, down, size] : chapter.kept)
      least = std::min(least, std::hypot(at - x, down - y) - size + 30);
    return least;
  };
  std::vector<Mark> marks;
  for (int i = 0; i < 1500; i++) {
    const Pt p{r.in(-20, 1300), r.in(60, 840)};
    const double free = room(p.x, p.y);
    const bool isHigh =
        std::sin(p.x / 170 + seed) + std::cos(p.y / 130 + seed * 2) > (i < 500 ? -.5 : 2);
    const double size = isHigh ? std::min(170., free * 1.25) : r.in(46, 66);
    bool fits =
        free > 40 && (isHigh ? size > 64 && room(p.x, p.y - size * .55) > size * .34 &&
                                   room(p.x, p.y - size * .95) > 22
                             : room(p.x, p.y - 40) > 30 &&
                                   std::sin(p.x / 90 + seed * 3) * std::cos(p.y / 70 + seed) > 0);
    for (const Mark& mark : marks)
      fits =
          fits && std::hypot(mark.at.x - p.x, (mark.at.y - p.y) * 1.6) > (mark.size + size) * .35;
    if (fits) marks.push_back({p, size, isHigh ? 0 : 1, unsigned(i)});
  }
  std::sort(marks.begin(), marks.end(), [](auto& a, auto& b) { return a.at.y < b.at.y; });
  string o;
  for (const Mark& mark : marks) {
    if (mark.kind == 0) o += peak(mark.at, mark.size, mark.seed);
    for (int i = 0; mark.kind == 1 && i < 3; i++)
      o += tree(chapter.tree, mark.at.x + (i - 1) * mark.size * .42, mark.at.y + (i % 2) * 9,
                mark.size * r.in(.7, 1), mark.seed + unsigned(i));
  }
  return o;
}
string road(const Line& way, bool isAfloat) {
  const string d = curve(way, false);
  const string dashes =
      "<path d=\"" + d + "\" fill=\"none\" stroke=\"" + (isAfloat ? "#fff6dc" : "#a33326") +
      "\" stroke-width=\"3.6\" stroke-dasharray=\"13 11\" stroke-linecap=\"round\"/>";
  if (isAfloat) return stroke(d, "#d8efe4", 24, .28) + stroke(d, "#d8efe4", 12, .3) + dashes;
  return stroke(d, "#4a2c14", 27, .45) + stroke(d, "#b98c50", 21) + stroke(d, "#f3dfae", 16) +
         dashes;
}
string frame() {
  return "<defs>" +
         grad("ca", {{0, "#6b3d1a90"}, {.1, "#6b3d1a00"}, {.9, "#6b3d1a00"}, {1, "#6b3d1a90"}}) +
         grad("cb", {{0, "#6b3d1a90"}, {.07, "#6b3d1a00"}, {.93, "#6b3d1a00"}, {1, "#6b3d1a90"}},
              true) +
         "</defs><rect width=\"1280\" height=\"800\" fill=\"url(#ca)\"/><rect width=\"1280\" "
         "height=\"800\" fill=\"url(#cb)\"/>";
}

}  // namespace

string chapter(unsigned number) {
  const Chapter& chapter = chapters().at(int(number));
  const Line way = chapterWay(number, 90);
  Rng r(number + 70);
  string o = washes(chapter.rock) + "<rect width=\"1280\" height=\"800\" fill=\"" +
             chapter.rock.paper + "\"/>";
  for (int i = 0; i < 34; i++)
    o += glow(r.in(0, 1280), r.in(0, 800), r.in(110, 300), r.in(60, 150),
              i % 3 ? "mist" : chapter.light, .4);
  if (!chapter.isAfloat) o += grassTufts(0, 80, 1280, 800, 240, chapter.tuft, number);
  std::vector<River> rivers = chapter.rivers;
  for (River& river : rivers) river.way = rugged(river.way, 2, .1, number);
  o += waters(rivers);
  if (chapter.isAfloat) o += ripples(0, 90, 1280, 640, 160, number);
  o += sight(number) + road(way, chapter.isAfloat) + wilds(chapter, way, number);
  for (const auto& [x, y, w] :
       std::vector<std::array<double, 3>>{{90, 110, 240}, {1190, 780, 250}, {50, 785, 200}})
    o += cloud(x, y, w, unsigned(x) + number, "#f8ecca", .85);
  if (!chapter.air.empty())
    o += "<rect width=\"1280\" height=\"800\" fill=\"" + chapter.air +
         "\" style=\"mix-blend-mode:multiply\"/>";
  return o + frame();
}
}  // namespace places
