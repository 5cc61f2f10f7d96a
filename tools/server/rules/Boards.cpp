#include "Boards.h"

#include <algorithm>

#include "World.h"

namespace {

constexpr int TOP_LEVEL = 90;

std::string nameIn(const Realm& realm, const char* language, std::size_t number) {
  const Json& names = realm.script.table("names")[language];
  const Json &families = names["families"], &men = names["men"], &women = names["women"];
  const std::size_t given = (number + number / families.size()) % (men.size() + women.size());
  return families[number % families.size()].get<std::string>() +
         (given < men.size() ? men[given] : women[given - men.size()]).get<std::string>();
}

}  // namespace

std::vector<Contender> contenders(Realm& realm, int invented, int best, const CountOf& count) {
  std::vector<Contender> all;
  std::set<std::string> taken;
  for (const auto& [name, account] : realm.accounts.all().items()) {
    if (!account.contains("role")) continue;
    const Json &role = account["role"], &character = role["character"];
    taken.insert(character["name"]);
    if (const int done = count(role); done > 0)
      all.push_back({character["roleUUID"], Script::asWritten(character["name"]),
                     numberOf(role, ROLEBASE_LEVEL), numberOf(role, ROLEBASE_COUNTRY), done});
  }
  std::size_t number = 0;
  for (int i = 0; i < invented; ++i) {
    std::string chinese, english;
    do {
      chinese = nameIn(realm, "zh", number);
      english = nameIn(realm, "en", number++);
    } while (taken.contains(chinese) || taken.contains(english));
    all.push_back({"", "[" + chinese + "|" + english + "]",
                   std::max(1, TOP_LEVEL - i * TOP_LEVEL / invented), 1 + i % COUNTRIES,
                   static_cast<int>(std::int64_t{best} * (invented - i) / invented)});
  }
  std::ranges::stable_sort(all, std::greater(), &Contender::count);
  all.resize(static_cast<std::size_t>(invented));
  return all;
}

std::vector<Contender> contendersOn(Realm& realm, int day, int invented, int best,
                                    int Merits::*count) {
  constexpr int DAY = 24 * 3600;
  const int left = day == realm.clock.day() ? realm.clock.secondsToMidnight() : 0;
  return contenders(realm, invented, static_cast<int>(std::int64_t{best} * (DAY - left) / DAY),
                    [=](const Json& role) { return meritsOf(role, "day", day).*count; });
}

Standing standingOf(Visitor& player, const std::vector<Contender>& board, int count) {
  const std::string id = player.id();
  const auto own = std::ranges::find(board, id, &Contender::id);
  const bool isOn = own != board.end();
  if (own == board.begin()) return {.place = 1};
  return {.place = isOn ? static_cast<int>(own - board.begin()) + 1 : 0,
          .toRise = std::prev(own)->count + 1 - count};
}
