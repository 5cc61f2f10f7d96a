#include "Names.h"

#include <algorithm>

#include "../Encoding.h"

namespace {

// Lords have the first half of all names, so that no two of them are called alike.
constexpr std::size_t LORDS = 216, ALL = 2 * LORDS;
constexpr int WOMEN = 4;  // one in so many

bool isWoman(int number) { return number % WOMEN == 0; }

}  // namespace

Names::Names(const Realm& realm)
    : parts_(realm.script.table("names")),
      taken_{"军师", "advisor", "your advisor", "系统", "system"} {
  for (const Json& account : realm.accounts.all()) {
    if (account.contains("role"))
      taken_.insert(inSmallLetters(account["role"]["character"]["name"]));
  }
}

bool Names::isTaken(const std::string& name) const { return taken_.contains(inSmallLetters(name)); }

std::string Names::lord(int number) const {
  const int before = isWoman(number) ? number / WOMEN : number - number / WOMEN - 1;
  const std::size_t own = static_cast<std::size_t>(before) % LORDS;
  const auto [chinese, english] = nameAt(isWoman(number), own);
  if (!isTaken(chinese) && !isTaken(english)) return "[" + chinese + "|" + english + "]";
  return freeFrom(isWoman(number), own, LORDS);
}

bool Names::isLord(const std::string& name) const {
  const std::string wanted = inSmallLetters(name);
  for (int number = 0; number < KNOWN; ++number) {
    const std::string known = inSmallLetters(lord(number));
    if (known.starts_with("[" + wanted + "|") || known.ends_with("|" + wanted + "]")) return true;
  }
  return false;
}

int Names::faceOf(int number) {
  constexpr int FACES = 3;  // of men, and then of women
  return 1 + (isWoman(number) ? FACES : 0) + number / FACES % FACES;
}

std::string Names::proposal(bool isWoman, int chance) const {
  return freeFrom(isWoman, static_cast<std::size_t>(chance), 0);
}

// Each family with each given name, before one comes again.
Names::Name Names::nameAt(bool isWoman, std::size_t place) const {
  const auto in = [&](const char* language) {
    const Json &all = parts_[language], &families = all["families"],
               &given = all[isWoman ? "women" : "men"];
    return families[place % families.size()].get<std::string>() +
           given[(place + place / families.size()) % given.size()].get<std::string>();
  };
  return {in("zh"), in("en")};
}

std::string Names::freeFrom(bool isWoman, std::size_t place, std::size_t first) const {
  Name name;
  for (std::size_t tries = 0; tries < ALL; ++tries) {
    name = nameAt(isWoman, first + (place + tries) % (ALL - first));
    if (!isTaken(name.chinese) && !isTaken(name.english)) break;
  }
  return "[" + name.chinese + "|" + name.english + "]";
}
