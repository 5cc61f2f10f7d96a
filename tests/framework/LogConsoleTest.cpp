/*
 * Drives the on-screen log console by the words read off the stage, and checks that hiding an
 * opened console makes it return folded.
 */
#include "framework/logger/LogConsole.h"

#include <gtest/gtest.h>

#include "support/Look.h"

TEST(LogConsole, OpensOnFatalLinesAndComesBackClosed) {
  LogConsole::show(true);
  ASSERT_TRUE(read("查看LOG"));
  EXPECT_FALSE(read("[Fatal]"));
  tapOn(*read("查看LOG"));
  EXPECT_TRUE(read("关闭LOG"));
  EXPECT_TRUE(read("[Fatal]"));

  LogConsole::show(false);
  EXPECT_FALSE(read("关闭LOG"));
  LogConsole::show(true);
  EXPECT_TRUE(read("查看LOG"));
  EXPECT_FALSE(read("[Fatal]"));
  LogConsole::show(false);
}
