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

int chestOf(std::size_t road) { return road % 6 == 0 ? int(road / 6) + 1 : 0; }

const std::vector<Region>& regions() {  // at the rims, so that they part nobody
  static const std::vector<Region> all{{named("襄平"), {named("柳城")}},
                                       {named("武威"), {named("金城")}},
                                       {named("交趾"), {named("合浦"), named("郁林")}},
                                       {named("云南"), {}},
                                       {named("临海"), {named("建安")}}};
  return all;
}

}  // namespace places
