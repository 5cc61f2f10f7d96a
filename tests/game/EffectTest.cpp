/*
 * Plays an effect in a container on the game stage and lets each finish callback append its name
 * to one string, which so records which plays ended and in what order. The steps build on one
 * another: the scene has to be empty again before the next play begins. Without the packs the case
 * is skipped.
 */
#include "game/common/managers/EffectManager.h"

#include <gtest/gtest.h>

#include "platform/core/Loop.h"
#include "platform/display/Stage.h"
#include "support/Packs.h"

TEST(EffectTest, AnEffectIsSeenOnceAtATimeAndLeavesByItself) {
  if (!usePacks("zh_CN")) GTEST_SKIP() << "tools/edition has not run";
  const auto scene = Stage::game().add(make<Container>());
  std::string heard;
  const auto play = [&](const char* animation, const char* name, int passes) {
    EffectManager::playEffect(*scene, {10, 20}, "levelUpEffect", animation, passes,
                              [&heard, name] { heard += name; });
  };
  const auto isSeen = [] { return EffectManager::isPlaying("levelUpEffect", "levelup"); };
  play("levelup", "first ", 2);
  ASSERT_TRUE(until(isSeen));
  // The refused play does not report: the text is just "first " when the running one ends.
  play("levelup", "never ", 1);  // it is there already
  EXPECT_EQ(scene->children().size(), 1u);
  ASSERT_TRUE(until([&] { return !heard.empty(); }, 40ms));
  EXPECT_EQ(heard, "first ");
  EXPECT_TRUE(scene->children().empty());

  // An unknown animation still calls back, so whoever waits for its end can go on.
  play("unknown", "none ", 1);
  EXPECT_TRUE(until([&] { return heard == "first none "; }));
  EXPECT_TRUE(scene->children().empty());

  play("levelup", "stopped ", EffectManager::FOR_EVER);
  ASSERT_TRUE(until(isSeen));
  EffectManager::stopEffect("levelUpEffect", "levelup");
  EXPECT_FALSE(isSeen());
  play("levelup", "again ", 1);
  ASSERT_TRUE(until(isSeen));
  scene->removeFromParent();  // it goes with its place
  EXPECT_FALSE(isSeen());
  LocaleManager::setLang({});
}
