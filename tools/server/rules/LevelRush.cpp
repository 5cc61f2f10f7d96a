// Who rises in time gets experience, by the highest of the grades that he has reached when the last
// day comes, or when he has reached them all.
#include "Activities.h"
#include "game/constant/CapitalType.h"

namespace {

constexpr const char* RUSH = "rush";
constexpr int DAY = 24 * 3600;
constexpr struct {
  int level, experience;
} GRADES[] = {{5, 300}, {10, 2000}, {15, 3500}, {20, 6000}};
constexpr auto GOAL = GRADES[std::size(GRADES) - 1];

int levelOf(Visitor& player) { return player.number(ROLEBASE_LEVEL); }

Json& rushOf(Visitor& player) {
  Json& own = activityOf(player, RUSH);
  if (!own.contains("begin")) own["begin"] = levelOf(player);
  return own;
}

int earned(Visitor& player) {
  int experience = 0;
  for (const auto& grade : GRADES) {
    if (rushOf(player)["begin"] < grade.level && grade.level <= levelOf(player))
      experience = grade.experience;
  }
  return experience;
}

bool isDecided(Visitor& player) {
  return rushOf(player).contains("drawn") || levelOf(player) >= GOAL.level ||
         secondsLeft(player.realm, RUSH) <= DAY;
}

void tellResult(Visitor& player) {
  enum { UNEARNED = 1, EARNED = 2, DRAWN = 3 };
  const Json& own = rushOf(player);
  const int reward = own.value("drawn", earned(player));
  player.say("GC_RUSH_UP_LEVEL_INTENTION_REWARD",
             {{"intentionId", intentionOf(player.realm, RUSH)},
              {"beginLevel", own["begin"].dump()},
              {"endLevel", std::to_string(own.value("end", levelOf(player)))},
              {"rewardExp", reward},
              {"drawState", own.contains("drawn") ? DRAWN
                            : reward > 0          ? EARNED
                                                  : UNEARNED}});
}

void tellRush(Visitor& player) {
  if (isDecided(player)) return tellResult(player);
  const int level = levelOf(player);
  Json grades = Json::array();
  for (const auto& grade : GRADES) {
    const int way = grade.level - level;
    grades.push_back({{"gradeRequireLevelStr", std::to_string(grade.level)},
                      {"rewardExp", grade.experience},
                      {"achiveState", std::to_string(way > 0 ? way : -1)}});
  }
  player.say("GC_RUSH_UP_LEVEL_INTENTION", {{"intentionId", intentionOf(player.realm, RUSH)},
                                            {"leftTime", secondsLeft(player.realm, RUSH)},
                                            {"rewardExp", GOAL.experience},
                                            {"beginLevel", rushOf(player)["begin"].dump()},
                                            {"targetLevel", std::to_string(GOAL.level)},
                                            {"currentLevel", std::to_string(level)},
                                            {"gradeTableList", grades}});
}

std::string draw(Visitor& player, const Json&) {
  if (!isOn(player.realm, RUSH)) return OVER;
  const int reward = earned(player);
  if (!isDecided(player) || rushOf(player).contains("drawn") || reward == 0)
    return NOTHING_TO_CLAIM;
  rushOf(player)["drawn"] = reward;
  rushOf(player)["end"] = levelOf(player);
  player.gain(CapitalType::TYPE_CHARACTER_EXP, reward);
  tellResult(player);
  return {};
}

const Panels PANELS{{RUSH, tellRush}};
const Requests REQUESTS{{"CG_DRAW_RUSH_UP_REWARD", draw}};
const Deeds DEEDS{{"login", [](Visitor& player, const std::string&, const Json&) {
                     if (isOn(player.realm, RUSH)) rushOf(player);
                   }}};

}  // namespace
