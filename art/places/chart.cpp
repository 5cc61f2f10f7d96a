#include "chart.h"

#include <algorithm>
#include <string>

namespace places {
namespace {

int named(const std::string& name) {
  const auto& all = charted();
  return 1 + int(std::find_if(all.begin(), all.end(),
                              [&](std::size_t city) { return cities()[city].name == name; }) -
                 all.begin());
}

}  // namespace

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
