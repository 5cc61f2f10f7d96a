// How strong the campaign is, and how a player gets on: see tools/balance
#include <iomanip>
#include <iostream>

#include "Beginner.h"

namespace {

constexpr int BATTLES = 20;

// As if nothing of it had happened.
int percentWon(Beginner& player, int stage, Choosing choosing, bool isTrained = true) {
  const Json before = player.visitor.role();
  const auto passed = player.realm.clock.passed;
  int won = 0;
  for (int battle = 0; battle < BATTLES; ++battle) {
    Json& role = player.visitor.role();
    for (Json& hero : role["heroes"]) hero["hp"] = hero["hpMax"], hero["heroState"] = 4;
    if (!isTrained) {
      role["items"] = Json::array();
      for (Json& hero : role["heroes"]) hero["given"] = Json::object();
      player.raise(1);
    }
    role["numbers"]["414"] = 9000;
    if (!player.ask("CG_REQUEST_RAID_INFO", {{"raidID", stage}}).empty()) return -1;
    won += player.fight(choosing);
    player.visitor.role() = before;
    player.realm.clock.passed = passed;
  }
  return 100 * won / BATTLES;
}

void tellStage(Beginner& player, int stage, int minutes) {
  const int wise = percentWon(player, stage, Choosing::Wisely);
  if (wise < 0) return;
  std::cout << "stage " << stage << " after " << minutes / 60 << ":" << minutes % 60 << " level "
            << player.visitor.number(ROLEBASE_LEVEL) << " heroes";
  for (const int level : player.heroLevels()) std::cout << " " << level;
  std::cout << " wise " << wise << "% never " << percentWon(player, stage, Choosing::Never)
            << "% untrained " << percentWon(player, stage, Choosing::Wisely, false) << "% neither "
            << percentWon(player, stage, Choosing::Never, false) << "%" << std::endl;
}

void tell(Beginner& player, const std::string& when) {
  std::cout << when << ": level " << player.visitor.number(ROLEBASE_LEVEL) << ", stages "
            << player.stagesWon() << ", heroes";
  for (const int level : player.heroLevels()) std::cout << " " << level;
  for (const auto& [name, held, most] : {std::tuple("silver", ROLEBASE_SILVER, ROLEBASE_SILVER_MAX),
                                         {"wood", ROLEBASE_WOOD, ROLEBASE_WOOD_MAX},
                                         {"grain", ROLEBASE_FOOD, ROLEBASE_FOOD_MAX},
                                         {"steel", ROLEBASE_STEEL, ROLEBASE_STEEL_MAX},
                                         {"tokens", ROLEBASE_SPECIALTOKEN, 0}})
    std::cout << ", " << name << " " << player.visitor.number(held) << "/"
              << player.visitor.number(most);
  std::cout << ", done " << player.visitor.role()["story"]["done"].size() << ", open";
  for (const Json& quest : player.visitor.role()["story"]["open"]) std::cout << " " << quest["id"];
  std::cout << "; fights " << player.victories << "/" << player.fights;
  std::cout << std::endl;
}

}  // namespace

int main() {
  Beginner player;
  int measured = 0, minutes = 0;
  const auto play = [&](int time) {
    for (const int end = minutes + time; minutes < end; minutes += 2) {
      player.play(2min);
      const int next = player.stagesWon() + 1;
      if (next > measured && next <= 60) tellStage(player, next, minutes), measured = next;
    }
  };
  for (int half = 1; half <= 6; ++half) {
    play(30);
    tell(player, std::to_string(half * 30) + " minutes");
  }
  for (int day = 1; day <= 21; ++day) {
    tell(player, "day " + std::to_string(day));
    player.pass(std::chrono::seconds(player.realm.clock.secondsToMidnight()) + 12h);
    play(90);
  }
}
