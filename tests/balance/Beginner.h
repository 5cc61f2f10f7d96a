// A new lord who plays on and on: he does what his quests ask for, fights with wise choices, and
// spends what he has on his heroes and his city.
//
//   Beginner player;
//   player.play(30min);
//   EXPECT_GT(player.stagesWon(), 3);
#pragma once

#include "support/Commander.h"

class Beginner : public Commander {
 public:
  void play(ServerClock::Time time);

  std::vector<int> heroLevels();  // of those in front
  int stagesWon();                // on the main road

 private:
  bool does(const std::string& request, const Json& asked = Json::object());
  bool pays(int kind, const Json& parameters);
  bool isOpen(int function);
  int strength();

  bool followsQuests();
  bool follows(const Json& quest, const Json& form);
  bool dares(const std::string& request, const Json& asked = Json::object());
  bool campaigns();
  bool explores(int last);
  bool competes();
  bool isFit();
  void equip();
  void shop();
  void teach();
  void arm();
  void offer();
  void build(int area);

  std::map<std::string, int> beaten_;  // where he lost, and how strong he was
};
