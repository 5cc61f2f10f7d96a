#include "Rules.h"

#include "Guarded.h"

namespace {

std::multimap<std::string, Deeds::Hear>& hearers() {
  static std::multimap<std::string, Deeds::Hear> hearers;
  return hearers;
}

}  // namespace

Deeds::Deeds(std::initializer_list<std::pair<std::string, Hear>> entries) {
  hearers().insert(entries.begin(), entries.end());
}

void Deeds::tell(Visitor& player, const std::string& deed, const Json& details) {
  for (const std::string& name : {deed, std::string()}) {
    const auto [first, last] = hearers().equal_range(name);
    for (auto each = first; each != last; ++each)
      guarded([&] { each->second(player, deed, details); }, deed);
  }
}
