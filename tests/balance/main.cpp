// Two tables in Markdown: what the campaign asks for, and how a player gets on. See tools/balance
#include <iostream>
#include <numeric>

#include "Beginner.h"
#include "server/rules/Story.h"

namespace {

using namespace std::chrono;

constexpr int BATTLES = 20, STAGES = 60, LONGEST = 25;  // days

// None takes away gear and levels before a battle; His leaves the player as he has become.
enum class Growth { None, His };

bool offers(Beginner& player, int stage) {
  // An empty answer means that the rules accept. The same request opens the battle that fight()
  // then plays.
  return player.ask("CG_REQUEST_RAID_INFO", {{"raidID", stage}}).empty();
}

// As if nothing of it had happened.
int percentWon(Beginner& player, int stage, Choosing choosing, Growth growth) {
  // Role and clock are put back after each battle, the last one included. So all battles start
  // alike, and measuring doesn't change how the player gets on.
  const Json before = player.visitor.role();
  const auto passed = player.realm.clock.passed;
  int won = 0;
  for (int battle = 0; battle < BATTLES; ++battle) {
    // Has to be done again for each battle, because the role put back has its old gear and levels.
    if (growth == Growth::None) {
      player.dress(0);
      player.forge(0);
      player.raise(1);
    }
    player.rest();
    player.visitor.setNumbers({{ROLEBASE_FOOD, 9000}});
    offers(player, stage);
    won += player.fight(choosing);
    player.visitor.role() = before;
    player.realm.clock.passed = passed;
  }
  // Whole percent: 13 of 20 won gives 65.
  return 100 * won / BATTLES;
}

std::string stageLine(Beginner& player, int stage) {
  // The average level is cut to a whole number: 3, 4 and 4 give 11 / 3 = 3.
  const std::vector<int> heroes = player.heroLevels();
  const int sum = std::accumulate(heroes.begin(), heroes.end(), 0);
  std::ostringstream line;
  line << "| " << stage << " | " << player.visitor.number(ROLEBASE_LEVEL) << " | "
       << sum / static_cast<int>(heroes.size()) << " | "
       << percentWon(player, stage, Choosing::Wisely, Growth::His) << " % | "
       << percentWon(player, stage, Choosing::Never, Growth::His) << " % | "
       << percentWon(player, stage, Choosing::Never, Growth::None) << " % |\n";
  return line.str();
}

void tellProgress(Beginner& player, const std::string& when) {
  std::cout << "| " << when << " | " << player.visitor.number(ROLEBASE_LEVEL);
  for (const auto& [held, most] : {std::pair(ROLEBASE_SILVER, ROLEBASE_SILVER_MAX),
                                   {ROLEBASE_WOOD, ROLEBASE_WOOD_MAX},
                                   {ROLEBASE_FOOD, ROLEBASE_FOOD_MAX},
                                   {ROLEBASE_STEEL, ROLEBASE_STEEL_MAX}})
    std::cout << " | " << player.visitor.number(held) << " of " << player.visitor.number(most);
  // The first quest follows a column border, the later ones a comma, so all share one cell.
  const char* separator = " | ";
  for (const Json& open : player.visitor.role()["story"]["open"]) {
    const std::string title = Story(player.realm).quest(open["id"])["title"];
    std::cout << std::exchange(separator, ", ") << inLanguage(title, "en_US");
  }
  std::cout << " |" << std::endl;
}

}  // namespace

int main() {
  Beginner player;
  std::string stages;
  int measured = 0;
  const auto play = [&](minutes time) {
    const auto& clock = player.realm.clock;
    // play(1s) runs at least one whole turn, so the stage is looked at after each turn and
    // measured with the strength he has when he first gets to it.
    for (const auto end = clock.now() + time; clock.now() < end; player.play(1s)) {
      const int next = player.stagesWon() + 1;
      // measured holds the last stage written down, so that a stage he fails at for long is
      // measured only once.
      if (next == measured || next > STAGES || !offers(player, next)) continue;
      stages += stageLine(player, next);
      measured = next;
    }
  };
  std::cout << "| After | Level | Silver | Wood | Grain | Steel | Open quests |\n"
               "|---|--:|--:|--:|--:|--:|---|\n";
  // The first day is three hours of play without a break, told every 30 minutes.
  for (int half = 1; half <= 6; ++half) {
    play(30min);
    tellProgress(player, std::to_string(half * 30) + " minutes");
  }
  // Each further day starts at noon: the clock goes on to midnight and 12 hours more. Then he
  // plays for 90 minutes, until stage 60 is measured or the days run out.
  for (int day = 2; measured < STAGES && day <= LONGEST; ++day) {
    player.pass(seconds(player.realm.clock.secondsToMidnight()) + 12h);
    play(90min);
    if (day <= 7) tellProgress(player, "day " + std::to_string(day));
  }
  // The lines were gathered during play, because the table of progress was being printed
  // meanwhile.
  std::cout
      << "\n| Stage | Level | Heroes | Wise choices | No choices | Neither choices nor growth |\n"
         "|--:|--:|--:|--:|--:|--:|\n"
      << stages;
}
