#include "Boards.h"

#include <algorithm>
#include <cmath>

#include "Court.h"
#include "Names.h"
#include "World.h"

namespace {

constexpr int TOP_LEVEL = 90;

// How far behind his level, from 0 up to 1, this one stays on that board.
double lagOf(int lord, int board) {
  const double sine = std::sin(lord * 12.9898 + board * 78.233) * 43758.5453;
  return sine - std::floor(sine);
}

}  // namespace

std::vector<Contender> inventedPlayers(Realm& realm, int count) {
  const Names names(realm);
  std::vector<Contender> all;
  for (int i = 0; i < count; ++i)
    all.push_back({.name = names.lord(i),
                   .level = std::max(1, TOP_LEVEL - i * TOP_LEVEL / Names::KNOWN),
                   .country = 1 + i % COUNTRIES,
                   .face = Names::faceOf(i)});
  return all;
}

std::string magistrateOf(const Realm& realm, int country, int number) {
  // Whoever comes after these is called like one of the first.
  constexpr int OFFICIALS = 3 * PALACES, OTHERS = 39;
  return Names(realm).lord((OFFICIALS + number % OTHERS) * COUNTRIES + country - 1);
}

std::vector<Contender> contenders(Realm& realm, int invented, int best, const CountOf& count,
                                  int board) {
  std::vector<Contender> all;
  for (const Json& account : realm.accounts.all()) {
    if (!account.contains("role")) continue;
    const Json &role = account["role"], &character = role["character"];
    if (const int done = count(role); done > 0)
      all.push_back({character["roleUUID"], character["name"], numberOf(role, ROLEBASE_LEVEL),
                     numberOf(role, ROLEBASE_COUNTRY), done});
  }
  constexpr double REACH = 0.2;
  int lord = 0;
  for (Contender& one : inventedPlayers(realm, invented)) {
    const double level = 1 - static_cast<double>(lord) / invented,
                 lag = board == 0 ? 0 : REACH * lagOf(lord, board);
    one.count = static_cast<int>(best * level * (1 - lag));
    all.push_back(std::move(one));
    ++lord;
  }
  std::ranges::stable_sort(all, std::greater(), &Contender::count);
  all.resize(static_cast<std::size_t>(invented));
  return all;
}

std::vector<Contender> contendersOn(Realm& realm, int day, int invented, int best,
                                    int Merits::*count, int board) {
  constexpr double DAY = 24 * 3600;
  const double done =  // many begin at midnight
      day == realm.clock.day() ? std::sqrt(realm.clock.timeOfDay() / DAY) : 1;
  return contenders(
      realm, invented, static_cast<int>(best * done),
      [=](const Json& role) { return meritsOf(role, "day", day).*count; }, board);
}

Standing standingOf(Visitor& player, const std::vector<Contender>& board, int count) {
  const std::string id = player.id();
  const auto own = std::ranges::find(board, id, &Contender::id);
  const bool isOn = own != board.end();
  if (own == board.begin()) return {.place = 1};
  return {.place = isOn ? static_cast<int>(own - board.begin()) + 1 : 0,
          .toRise = std::prev(own)->count + 1 - count};
}
