#include "chart.h"

#include <algorithm>
#include <map>

namespace places {
namespace {

int named(const std::string& name) {
  const auto& all = charted();
  return 1 + int(std::find_if(all.begin(), all.end(),
                              [&](std::size_t city) { return cities()[city].name == name; }) -
                 all.begin());
}

const std::map<string, string>& latin() {
  static const std::map<string, string> all{{"洛阳", "Luoyang"},
                                            {"长安", "Chang'an"},
                                            {"许昌", "Xuchang"},
                                            {"邺", "Ye"},
                                            {"蓟", "Ji"},
                                            {"晋阳", "Jinyang"},
                                            {"平原", "Pingyuan"},
                                            {"北海", "Beihai"},
                                            {"濮阳", "Puyang"},
                                            {"下邳", "Xiapi"},
                                            {"汝南", "Runan"},
                                            {"寿春", "Shouchun"},
                                            {"宛", "Wan"},
                                            {"天水", "Tianshui"},
                                            {"武威", "Wuwei"},
                                            {"安定", "Anding"},
                                            {"上党", "Shangdang"},
                                            {"北平", "Beiping"},
                                            {"襄平", "Xiangping"},
                                            {"成都", "Chengdu"},
                                            {"汉中", "Hanzhong"},
                                            {"梓潼", "Zitong"},
                                            {"江州", "Jiangzhou"},
                                            {"永安", "Yong'an"},
                                            {"建宁", "Jianning"},
                                            {"越嶲", "Yuexi"},
                                            {"牂牁", "Zangke"},
                                            {"襄阳", "Xiangyang"},
                                            {"江陵", "Jiangling"},
                                            {"武陵", "Wuling"},
                                            {"长沙", "Changsha"},
                                            {"零陵", "Lingling"},
                                            {"桂阳", "Guiyang"},
                                            {"江夏", "Jiangxia"},
                                            {"柴桑", "Chaisang"},
                                            {"庐江", "Lujiang"},
                                            {"建业", "Jianye"},
                                            {"吴", "Wu"},
                                            {"会稽", "Kuaiji"},
                                            {"建安", "Jian'an"},
                                            {"庐陵", "Luling"},
                                            {"南海", "Nanhai"},
                                            {"郁林", "Yulin"},
                                            {"交趾", "Jiaozhi"},
                                            {"虎牢关", "Hulao Pass"},
                                            {"潼关", "Tong Pass"},
                                            {"陈仓", "Chencang"},
                                            {"剑阁", "Jiange"},
                                            {"雁门关", "Yanmen Pass"},
                                            {"金城", "Jincheng"},
                                            {"陈留", "Chenliu"},
                                            {"小沛", "Xiaopei"},
                                            {"广陵", "Guangling"},
                                            {"南皮", "Nanpi"},
                                            {"常山", "Changshan"},
                                            {"东莱", "Donglai"},
                                            {"夷陵", "Yiling"},
                                            {"赤壁", "Chibi"},
                                            {"豫章", "Yuzhang"},
                                            {"临海", "Linhai"},
                                            {"苍梧", "Cangwu"},
                                            {"合浦", "Hepu"},
                                            {"云南", "Yunnan"},
                                            {"阴平", "Yinping"},
                                            {"柳城", "Liucheng"}};
  return all;
}

}  // namespace

const string& latinOf(const City& city) { return latin().at(city.name); }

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

const std::vector<std::size_t>& warCities() {
  static const std::vector<std::size_t> all = [] {
    constexpr double EDGE = 80;
    const auto isIn = [](double at, double from) {
      return at > from + EDGE && at < from + warSize - EDGE;
    };
    std::vector<std::size_t> list;
    for (const std::size_t city : charted())
      if (isIn(cities()[city].x, warX) && isIn(cities()[city].y, warY)) list.push_back(city);
    return list;
  }();
  return all;
}

int warNumberOf(std::size_t city) {
  const auto& all = warCities();
  const auto found = std::find(all.begin(), all.end(), city);
  return found == all.end() ? 0 : 1 + int(found - all.begin());
}

int terrainOf(std::size_t index) {
  constexpr int PASS = 22;
  const City& city = cities()[index];
  if (city.name.ends_with("关") || city.name == "剑阁") return PASS;
  constexpr int BY_SIZE[] = {0, 5, 5, 1, 3, 4, 6};
  return city.size == 3 && index % 2 ? 2 : BY_SIZE[city.size];
}

bool isBarred(std::size_t city) {
  const auto block = [](double at, double from) { return int((at - from) / 512) + 1; };
  return block(cities()[city].x, warX) == barredColumn &&
         block(cities()[city].y, warY) <= barredRows;
}

int chestOf(std::size_t road) { return road % 6 == 0 ? int(road / 6) + 1 : 0; }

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
}  // namespace places
