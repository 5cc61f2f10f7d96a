#include "Boards.h"

#include <algorithm>
#include <cmath>

#include "World.h"

namespace {

constexpr int TOP_LEVEL = 90, KNOWN = 300;

// Names in each language: as many for women as for men.
constexpr std::size_t FAMILIES = 18, GIVEN = 12;

std::size_t givenOf(std::size_t number) { return (number + number / FAMILIES) % (2 * GIVEN); }

std::string nameIn(const Realm& realm, const char* language, std::size_t number) {
  const Json& names = realm.script.table("names")[language];
  const std::size_t given = givenOf(number);
  return names["families"][number % FAMILIES].get<std::string>() +
         names[given < GIVEN ? "men" : "women"][given % GIVEN].get<std::string>();
}

}  // namespace

std::vector<Contender> inventedPlayers(Realm& realm, int count) {
  std::set<std::string> taken;
  for (const Json& account : realm.accounts.all()) {
    if (account.contains("role")) taken.insert(account["role"]["character"]["name"]);
  }
  std::vector<Contender> all;
  for (int i = 0; i < count; ++i) {
    auto number = static_cast<std::size_t>(i);
    const auto isTaken = [&](const char* language) {
      return taken.contains(nameIn(realm, language, number));
    };
    while (isTaken("zh") || isTaken("en")) number += KNOWN;  // the others keep their names
    all.push_back(
        {.name = "[" + nameIn(realm, "zh", number) + "|" + nameIn(realm, "en", number) + "]",
         .level = std::max(1, TOP_LEVEL - i * TOP_LEVEL / KNOWN),
         .country = 1 + i % COUNTRIES,
         .face = (givenOf(number) < GIVEN ? 1 : 4) + i / COUNTRIES % 3});
  }
  return all;
}

std::vector<Contender> contenders(Realm& realm, int invented, int best, const CountOf& count) {
  std::vector<Contender> all;
  for (const Json& account : realm.accounts.all()) {
    if (!account.contains("role")) continue;
    const Json &role = account["role"], &character = role["character"];
    if (const int done = count(role); done > 0)
      all.push_back({character["roleUUID"], character["name"], numberOf(role, ROLEBASE_LEVEL),
                     numberOf(role, ROLEBASE_COUNTRY), done});
  }
  int left = invented;
  for (Contender& one : inventedPlayers(realm, invented)) {
    one.count = static_cast<int>(std::int64_t{best} * left-- / invented);
    all.push_back(std::move(one));
  }
  std::ranges::stable_sort(all, std::greater(), &Contender::count);
  all.resize(static_cast<std::size_t>(invented));
  return all;
}

std::vector<Contender> contendersOn(Realm& realm, int day, int invented, int best,
                                    int Merits::*count) {
  constexpr double DAY = 24 * 3600;
  const int left = day == realm.clock.day() ? realm.clock.secondsToMidnight() : 0;
  const double done = std::sqrt(1 - left / DAY);  // many begin at midnight
  return contenders(realm, invented, static_cast<int>(best * done),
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
