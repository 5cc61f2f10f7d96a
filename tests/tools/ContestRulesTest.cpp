#include <gtest/gtest.h>

#include "server/rules/Contests.h"
#include "support/ServerPlayer.h"

namespace {

std::vector<std::string> begun;
int told = 0;

const Contests CONTESTS{{"trial of strength",
                         {.phases = {{"weights", 30s}, {"ropes", 30s}, {"feast"}},
                          .begin = [](Realm&, const std::string& phase) { begun.push_back(phase); },
                          .tell = [](Visitor&) { ++told; }}}};

}  // namespace

TEST(ContestRulesTest, AContestGoesThroughItsPhasesByTimeOrByHand) {
  ServerPlayer player;
  begun.clear();
  told = 0;
  const std::string name = "trial of strength";
  EXPECT_EQ(phaseOf(player.realm, name), "weights");
  player.pass(31s);
  EXPECT_EQ(phaseOf(player.realm, name), "ropes");
  EXPECT_GT(secondsLeftOf(player.realm, name), 20);
  player.pass(1h);
  EXPECT_EQ(phaseOf(player.realm, name), "feast");
  EXPECT_EQ(secondsLeftOf(player.realm, name), 0);
  nextPhase(player.realm, name);
  EXPECT_EQ(begun, (std::vector<std::string>{"ropes", "feast", "weights"}));
  EXPECT_EQ(told, 3);
}

TEST(ContestRulesTest, TheFirstRivalsComeFromDifferentServers) {
  ServerPlayer player;
  const Json rivals = rivalsOf(player.realm);
  std::set<Json> servers, ids;
  for (std::size_t i = 0; i < 8; ++i) servers.insert(rivals[i]["server"]);
  for (const Json& rival : rivals) ids.insert(rival["roleUUID"]);
  EXPECT_EQ(servers.size(), 8u);
  EXPECT_EQ(ids.size(), rivals.size());
}
