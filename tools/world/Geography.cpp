#include "Geography.h"

#include <algorithm>
#include <cmath>

namespace geography {
namespace {

Point place(double longitude, double latitude) {
  return {(longitude - 100.5) * 178, (41.5 - latitude) * 195};
}

int named(const std::string& name) {
  const auto& all = charted();
  return 1 + int(std::find_if(all.begin(), all.end(),
                              [&](std::size_t city) { return cities()[city].name == name; }) -
                 all.begin());
}

bool isOnLand(const City& a, const City& b) {  // all the way
  for (double t = 0; t <= 1; t += .05)
    if (!inside(coast(), {a.x + (b.x - a.x) * t, a.y + (b.y - a.y) * t})) return false;
  return true;
}

}  // namespace

Line onMap(const Line& degrees) {
  Line line;
  for (const Point& point : degrees) line.push_back(place(point.x, point.y));
  return line;
}

const std::vector<City>& cities() {
  using enum Country;
  static const std::vector<City> all = [] {
    std::vector<City> list{{112.4, 34.7, 6, wei, "洛阳", "Luoyang"},
                           {108.9, 34.4, 6, wei, "长安", "Chang'an"},
                           {113.9, 33.9, 5, wei, "许昌", "Xuchang"},
                           {114.6, 36.4, 6, wei, "邺", "Ye"},
                           {116.4, 39.7, 4, wei, "蓟", "Ji"},
                           {112.5, 37.8, 4, wei, "晋阳", "Jinyang"},
                           {116.5, 37.4, 3, wei, "平原", "Pingyuan"},
                           {118.9, 36.5, 4, wei, "北海", "Beihai"},
                           {115.4, 35.5, 3, wei, "濮阳", "Puyang"},
                           {117.9, 34.3, 5, wei, "下邳", "Xiapi"},
                           {114.5, 32.7, 3, wei, "汝南", "Runan"},
                           {116.9, 32.6, 4, wei, "寿春", "Shouchun"},
                           {112.4, 33.0, 4, wei, "宛", "Wan"},
                           {105.7, 34.7, 3, wei, "天水", "Tianshui"},
                           {102.7, 37.9, 3, free, "武威", "Wuwei"},
                           {107.5, 35.9, 2, wei, "安定", "Anding"},
                           {113.0, 36.2, 2, wei, "上党", "Shangdang"},
                           {119.0, 40.0, 2, free, "北平", "Beiping"},
                           {122.6, 40.4, 3, free, "襄平", "Xiangping"},
                           {104.1, 30.7, 6, shu, "成都", "Chengdu"},
                           {107.0, 33.0, 5, shu, "汉中", "Hanzhong"},
                           {105.3, 31.8, 3, shu, "梓潼", "Zitong"},
                           {106.6, 29.5, 4, shu, "江州", "Jiangzhou"},
                           {109.5, 31.0, 4, shu, "永安", "Yong'an"},
                           {103.6, 25.6, 3, shu, "建宁", "Jianning"},
                           {101.8, 27.6, 2, free, "越嶲", "Yuexi"},
                           {106.6, 27.2, 2, shu, "牂牁", "Zangke"},
                           {112.1, 32.0, 5, wei, "襄阳", "Xiangyang"},
                           {112.2, 30.4, 5, wu, "江陵", "Jiangling"},
                           {111.2, 28.9, 3, wu, "武陵", "Wuling"},
                           {113.0, 28.1, 4, wu, "长沙", "Changsha"},
                           {111.6, 26.3, 2, wu, "零陵", "Lingling"},
                           {113.1, 25.7, 2, wu, "桂阳", "Guiyang"},
                           {114.4, 30.4, 3, wu, "江夏", "Jiangxia"},
                           {116.0, 29.6, 4, wu, "柴桑", "Chaisang"},
                           {117.3, 31.3, 3, wu, "庐江", "Lujiang"},
                           {118.8, 32.0, 6, wu, "建业", "Jianye"},
                           {120.5, 31.3, 4, wu, "吴", "Wu"},
                           {120.5, 29.9, 4, wu, "会稽", "Kuaiji"},
                           {118.3, 27.1, 2, free, "建安", "Jian'an"},
                           {115.9, 27.9, 2, wu, "庐陵", "Luling"},
                           {113.3, 23.2, 4, wu, "南海", "Nanhai"},
                           {109.3, 23.4, 2, free, "郁林", "Yulin"},
                           {106.0, 22.0, 3, free, "交趾", "Jiaozhi"},
                           {113.3, 35.0, 4, wei, "虎牢关", "Hulao Pass"},
                           {110.4, 34.5, 4, wei, "潼关", "Tong Pass"},
                           {107.1, 34.3, 2, wei, "陈仓", "Chencang"},
                           {105.9, 32.6, 4, shu, "剑阁", "Jiange"},
                           {112.9, 39.2, 4, wei, "雁门关", "Yanmen Pass"},
                           {103.9, 36.1, 2, free, "金城", "Jincheng"},
                           {115.2, 34.6, 3, wei, "陈留", "Chenliu"},
                           {116.6, 35.0, 2, wei, "小沛", "Xiaopei"},
                           {119.6, 33.1, 2, wei, "广陵", "Guangling"},
                           {116.4, 38.5, 3, wei, "南皮", "Nanpi"},
                           {114.7, 38.3, 2, wei, "常山", "Changshan"},
                           {121.1, 37.3, 2, wei, "东莱", "Donglai"},
                           {110.9, 30.3, 2, shu, "夷陵", "Yiling"},
                           {113.9, 29.2, 2, wu, "赤壁", "Chibi"},
                           {116.5, 28.6, 3, wu, "豫章", "Yuzhang"},
                           {120.7, 28.5, 2, free, "临海", "Linhai"},
                           {111.2, 23.9, 2, wu, "苍梧", "Cangwu"},
                           {109.9, 22.3, 2, free, "合浦", "Hepu"},
                           {101.5, 25.6, 2, free, "云南", "Yunnan"},
                           {104.3, 33.0, 2, shu, "阴平", "Yinping"},
                           {120.6, 40.4, 2, free, "柳城", "Liucheng"}};
    for (City& city : list) {
      const Point point = place(city.x, city.y);
      city.x = point.x, city.y = point.y;
    }
    return list;
  }();
  return all;
}

const std::vector<std::size_t>& charted() {  // the capitals come first
  static const std::vector<std::size_t> all = [] {
    const std::vector<std::string> first{"洛阳", "成都", "建业", "许昌", "越嶲", "会稽"};
    const auto rank = [&](std::size_t city) {
      return std::find(first.begin(), first.end(), cities()[city].name) - first.begin();
    };
    std::vector<std::size_t> list(cities().size());
    for (std::size_t i = 0; i < list.size(); ++i) list[i] = i;
    std::stable_sort(list.begin(), list.end(),
                     [&](std::size_t a, std::size_t b) { return rank(a) < rank(b); });
    return list;
  }();
  return all;
}

int numberOf(std::size_t city) {
  const auto& all = charted();
  return 1 + int(std::find(all.begin(), all.end(), city) - all.begin());
}

int terrainOf(std::size_t index) {
  constexpr int PASS = 22;
  const City& city = cities()[index];
  if (city.name.ends_with("关") || city.name == "剑阁") return PASS;
  constexpr int BY_SIZE[] = {0, 5, 5, 1, 3, 4, 6};
  return city.size == 3 && index % 2 ? 2 : BY_SIZE[city.size];
}

const Line& coast() {
  static const Line all = [] {
    Line line =
        rugged(onMap({{124.5, 39.9}, {123.2, 39.6}, {121.6, 38.8}, {121.3, 39.2}, {122.0, 39.8},
                      {121.0, 39.9}, {119.7, 39.5}, {118.2, 39.1}, {117.7, 38.5}, {118.9, 37.7},
                      {119.2, 37.2}, {120.7, 37.8}, {122.6, 37.3}, {120.9, 36.5}, {119.5, 35.3},
                      {119.4, 34.7}, {120.6, 33.5}, {121.8, 31.8}, {121.9, 30.9}, {121.0, 30.5},
                      {122.0, 29.7}, {121.6, 28.4}, {120.6, 27.4}, {119.7, 26.0}, {118.6, 24.6},
                      {117.0, 23.5}, {115.0, 22.7}, {113.5, 22.3}, {111.5, 21.6}, {110.3, 20.9},
                      {109.6, 21.5}, {108.1, 21.6}, {106.9, 20.6}, {106.4, 19.4}}),
               4, .17, 5);
    line.insert(line.end(), {{-200, 4400}, {-200, -200}, {4400, -200}});
    return line;
  }();
  return all;
}

// Two cities are joined when no third one lies nearer to both.
const std::vector<Road>& roads() {
  static const std::vector<Road> all = [] {
    const std::vector<City>& city = cities();
    const auto far = [&](std::size_t a, std::size_t b) {
      return std::hypot(city[a].x - city[b].x, city[a].y - city[b].y);
    };
    std::vector<Road> list;
    for (std::size_t a = 0; a < city.size(); ++a) {
      for (std::size_t b = a + 1; b < city.size(); ++b) {
        bool isFree = isOnLand(city[a], city[b]);
        for (std::size_t other = 0; other < city.size() && isFree; ++other)
          isFree =
              other == a || other == b || std::max(far(a, other), far(b, other)) >= far(a, b) * .97;
        if (!isFree) continue;
        const Line straight{{city[a].x, city[a].y}, {city[b].x, city[b].y}};
        list.push_back({int(a), int(b), rugged(straight, 3, .13, unsigned(a * 91 + b))});
      }
    }
    return list;
  }();
  return all;
}

int chestOf(std::size_t road) { return road % 6 == 0 ? int(road / 6) + 1 : 0; }

const std::vector<std::size_t>& warCities() {
  static const std::vector<std::size_t> all = [] {
    constexpr double EDGE = 80;
    const auto isIn = [](double at, double from) {
      return at > from + EDGE && at < from + WAR_SIZE - EDGE;
    };
    std::vector<std::size_t> list;
    for (const std::size_t city : charted())
      if (isIn(cities()[city].x, WAR_X) && isIn(cities()[city].y, WAR_Y)) list.push_back(city);
    return list;
  }();
  return all;
}

int warNumberOf(std::size_t city) {
  const auto& all = warCities();
  const auto found = std::find(all.begin(), all.end(), city);
  return found == all.end() ? 0 : 1 + int(found - all.begin());
}

bool isBarred(std::size_t city) {
  const auto block = [](double at, double from) { return int((at - from) / 512) + 1; };
  return block(cities()[city].x, WAR_X) == BARRED_COLUMN &&
         block(cities()[city].y, WAR_Y) <= BARRED_ROWS;
}

const std::vector<Region>& regions() {  // at the rims, so that they part nobody
  static const std::vector<Region> all{{named("襄平"), {named("柳城")}},
                                       {named("武威"), {named("金城")}},
                                       {named("交趾"), {named("合浦"), named("郁林")}},
                                       {named("云南"), {}},
                                       {named("临海"), {named("建安")}}};
  return all;
}

// Three long bends from the lower left to the upper right. They wind so that ten stages have room.
Line chapterWay(unsigned chapter, int points) {
  constexpr int FINE = 400;
  const double phase = chapter % 2 == 0 ? 5 : .9;
  Line fine, way;
  std::vector<double> lengths{0};
  for (int i = 0; i <= FINE; ++i) {
    const double t = double(i) / FINE, turn = t * 3 * M_PI;
    fine.push_back(
        {640 - 405 * std::tanh(1.5 * std::cos(turn)) / std::tanh(1.5),
         640 - 370 * t + 22 * std::sin(t * 38 + phase) * (1 - std::pow(std::cos(turn), 4))});
    if (i > 0)
      lengths.push_back(lengths.back() +
                        std::hypot(fine[i].x - fine[i - 1].x, fine[i].y - fine[i - 1].y));
  }
  std::size_t at = 0;
  for (int i = 0; i < points; ++i) {
    const double far = lengths.back() * i / std::max(1, points - 1);
    while (at < FINE && lengths[at] < far) ++at;
    way.push_back(fine[at]);
  }
  return way;
}

}  // namespace geography
