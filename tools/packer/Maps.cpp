// The sheets of the world maps, made from the land that their pictures show.
#include "Maps.h"

#include <algorithm>
#include <cmath>
#include <map>

#include "Album.h"
#include "platform/data/Xml.h"
#include "platform/text/Language.h"
#include "tools/world/Geography.h"

namespace {

using geography::City;

// Rounds to whole units, halves away from zero: 2.5 becomes "3".
std::string text(double value) { return std::to_string(std::lround(value)); }

std::string tribe(const City& city) {  // the country whose neighbours the tribes of a free city are
  if (city.country != geography::Country::free) return "null";
  // Uses places on the whole map, on the war map too. A free city at x 1500, y 2000 is not above
  // 1800 and not left of 1400, so it gets "3".
  return city.y < 1800 ? "1" : city.x < 1400 ? "2" : "3";
}

constexpr double MIDDLE = 70;  // of a city, from its corner: figures walk there

struct Sheets {
  Xml cities{"cities", {}, {}, {}}, roads{"config", {}, {}, {}};
};

enum class Map { Home, War };

// Cities come first, because the roads name their ends by the ids given here.
Sheets sheets(Map map, bool chinese) {
  const bool isWar = map == Map::War;
  const geography::Point corner =
      isWar ? geography::Point{geography::WAR_X, geography::WAR_Y} : geography::Point{0, 0};
  Sheets all;
  std::map<int, std::string> ids;
  for (const std::size_t index : isWar ? geography::warCities() : geography::charted()) {
    const City& city = geography::cities()[index];
    // Ids count from 1 in the order of the list for this map, so the same city can have another id
    // on the other map. The map ids leads from its index in geography to that id.
    const std::string id = std::to_string(ids.size() + 1);
    ids[static_cast<int>(index)] = id;
    // The sheet wants a city's corner while geography has its middle: at x 500 on the home map,
    // 430 is written. On the war map the corner of that part is taken off as well.
    Xml entry{"city",
              {},
              {{"id", id},
               {"name", chinese ? city.name : city.latin},
               {"intro", tribe(city)},
               {"terrain", std::to_string(geography::terrainOf(index))},
               {"x", text(city.x - corner.x - MIDDLE)},
               {"y", text(city.y - corner.y - MIDDLE)}},
              {}};
    if (isWar) entry.attributes.push_back({"precondition", geography::isBarred(index) ? "1" : "0"});
    all.cities.children.push_back(std::move(entry));
  }
  for (const auto& road : geography::roads()) {
    const auto from = ids.find(road.from), to = ids.find(road.to);
    // A road is left out unless both its ends are on this map, so a road's place in the sheet can
    // differ from its place in geography::roads().
    if (from == ids.end() || to == ids.end()) continue;
    // A way A, B, C is written as A;C;A;B;C. The search for the chests' places below counts on
    // these two extra points.
    std::vector<geography::Point> points{road.way.front(),
                                         road.way.back()};  // both ends, then the way
    points.insert(points.end(), road.way.begin(), road.way.end());
    std::string line;
    for (const auto& p : points)
      line += (line.empty() ? "" : ";") + text(p.x - corner.x) + "|" + text(p.y - corner.y);
    all.roads.children.push_back(
        {"road", {}, {{"city", from->second + "-" + to->second}, {"points", line}}, {}});
  }
  return all;
}

}  // namespace

void writeMaps(const std::string& output, const std::string& language) {
  const std::string folder = output + "/" + language + "/config/";
  const bool chinese = readsChinese(language);
  const Sheets home = sheets(Map::Home, chinese);
  writeFile(folder + "world/city.xml", home.cities.markup());
  writeFile(folder + "world/road.xml", home.roads.markup());

  Xml chests{"config", {}, {}, {}}, fogs{"config", {}, {}, {}};
  const auto& ways = home.roads.children;
  for (std::size_t i = 0; i < ways.size(); ++i) {  // beside the middle of the road
    // The index is the road's place among those written for the home map; 0 means that it has no
    // chest.
    const int chest = geography::chestOf(i);
    if (chest == 0) continue;
    const std::string points = ways[i].attribute("points");
    std::size_t at = 0;
    // A;C;A;B;C has four semicolons, so three steps are made and end at B, the middle of the way.
    // With an even number of points it is the earlier of the two in the middle.
    for (auto steps = std::ranges::count(points, ';') / 2 + 1; steps > 0; --steps)
      at = points.find(';', at) + 1;
    // std::stod stops at the first character that is no part of a number: from "120|80;130|90" it
    // reads 120, and from behind the bar 80.
    const double x = std::stod(points.substr(at)),
                 y = std::stod(points.substr(points.find('|', at) + 1));
    chests.children.push_back({"road",
                               {},
                               {{"key", ways[i].attribute("city")},
                                {"x", text(x + 34)},
                                {"y", text(y - 30)},
                                {"id", std::to_string(chest)}},
                               {}});
  }
  // The cities' numbers are written as geography has them, without the ids that sheets() gives;
  // the fogs count from 1.
  for (const geography::Region& region : geography::regions()) {
    std::string others;
    for (const int city : region.others)
      others += (others.empty() ? "" : ",") + std::to_string(city);
    fogs.children.push_back({"fog",
                             {},
                             {{"id", std::to_string(fogs.children.size() + 1)},
                              {"city", std::to_string(region.city)},
                              {"cities", others}},
                             {}});
  }
  writeFile(folder + "world/box.xml", chests.markup());
  writeFile(folder + "world/fog.xml", fogs.markup());

  // Positions here are counted from the war map's own corner, so they cannot be compared with
  // those of the home sheets.
  const Sheets cross = sheets(Map::War, chinese);
  writeFile(folder + "crossWorld/city.xml", cross.cities.markup());
  writeFile(folder + "crossWorld/road.xml", cross.roads.markup());
  Xml blocks{"blocks", {}, {}, {}};
  // Rows run from 1 up to and including BARRED_ROWS, all in one column. The row is written as x
  // and the column as y.
  for (int row = 1; row <= geography::BARRED_ROWS; ++row) {
    blocks.children.push_back(
        {"block",
         {},
         {{"x", std::to_string(row)}, {"y", std::to_string(geography::BARRED_COLUMN)}},
         {}});
  }
  writeFile(folder + "crossWorld/hideBlocks.xml", blocks.markup());
}
