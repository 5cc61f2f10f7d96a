/*
 * Checks the static Log end to end: how a line is built, how many lines are kept, how reports from
 * other threads get in, and how the console filters and follows them. Log is shared by the whole
 * process, so the fixture clears the lines before a test and hides the console after it. Console
 * checks go through the stage, finding a line by its full text.
 */
#include "framework/logger/Log.h"

#include <gtest/gtest.h>

#include <ctime>
#include <thread>

#include "platform/core/Report.h"
#include "support/Look.h"

namespace {

struct LogTest : testing::Test {
  void SetUp() override { Log::clear(); }
  void TearDown() override { Log::setShowLog(false); }

  static std::string last() {
    const auto& lines = Log::getAllLogs();
    return lines.empty() ? "" : lines.back();
  }
  // Starts at index 2 to pass the severity letter and ">", then skips digits and colons, so
  // "F>12:30:05:123[Game]:x" gives "[Game]:x". A message without a sender must not begin with a
  // digit, or that digit is skipped too.
  static std::string afterTheTime(const std::string& line) {
    return line.substr(line.find_first_not_of("0123456789:", 2));
  }
};

struct Game {};
template <typename T>
struct Hall {};

TEST_F(LogTest, ALineSaysWhoSaidWhat) {
  const Game game;
  const Hall<Ptr<Label>> hall;
  const std::vector<int> list{7, 8};
  Log::fatal(&game, "start game", 1, nullptr, true);
  EXPECT_EQ(afterTheTime(last()), "[Game]:start game,1,,true");
  Log::fatal(nullptr, "System", list, "");
  EXPECT_EQ(afterTheTime(last()), "System,7,8,");
  Log::fatal(&hall, 1.5);
  EXPECT_EQ(afterTheTime(last()), "[Hall]:1.5");
  Log::fatal(nullptr);
  // %n stores how many characters were consumed, so equality with the line's size shows that
  // nothing follows the time.
  int hours = 0, minutes = 0, seconds = 0, milliseconds = 0, end = 0;
  std::sscanf(last().c_str(), "F>%d:%d:%d:%d%n", &hours, &minutes, &seconds, &milliseconds, &end);
  EXPECT_EQ(static_cast<std::size_t>(end), last().size());
}

TEST_F(LogTest, OnlyTheLastLinesStay) {
  const auto write = [](int count) {
    for (int i = 0; i < count; ++i) Log::fatal(nullptr, "line ", i);
    return Log::getAllLogs().size();
  };
  EXPECT_EQ(write(201), 200u);
  EXPECT_TRUE(Log::getAllLogs()[0].ends_with("line ,1"));
  Log::setMaxCount(1000);
  EXPECT_EQ(write(100), 300u);
  Log::setMaxCount(200);
  EXPECT_EQ(write(1), 300u);
}

TEST_F(LogTest, WhatOtherThreadsReportIsWrittenByTheLoop) {
  std::thread([] { report(Severity::Fatal, "Http", "no answer"); }).join();
  // The thread has already been joined, so the report is waiting for the loop's turn, not for the
  // thread.
  EXPECT_EQ(last(), "");
  Loop::turn({});
  EXPECT_EQ(afterTheTime(last()), "[Http]:no answer");
}

TEST_F(LogTest, AnErrorThatNobodyCaughtIsWrittenAndTheGameGoesOn) {
  guarded([] { throw std::runtime_error("a mistake"); });
  EXPECT_EQ(afterTheTime(last()), "System,a mistake");
}

TEST_F(LogTest, TheConsoleOpensOnFatalLinesAndComesBackClosed) {
  Log::setShowLog(true);
  Log::fatal(nullptr, "bad");
  const std::string bad = last();
  Log::warn(nullptr, "odd");
  const std::string odd = last();
  EXPECT_FALSE(read("[Fatal]"));
  tapOn(*read("查看LOG"));
  EXPECT_TRUE(read("关闭LOG"));
  EXPECT_TRUE(read(bad));
  EXPECT_FALSE(read(odd));
  Log::log(nullptr, "new");
  EXPECT_TRUE(read(last()));

  tapOn(*read("[Warn]"));
  EXPECT_TRUE(read(odd));
  EXPECT_FALSE(read(bad));
  tapOn(*read("[All]"));
  EXPECT_TRUE(read(odd));
  EXPECT_TRUE(read(bad));
  tapOn(*read("[Clear]"));
  EXPECT_FALSE(read(bad));
  EXPECT_TRUE(Log::getAllLogs().empty());

  Log::setShowLog(false);
  EXPECT_FALSE(Log::showLog());
  EXPECT_FALSE(read("关闭LOG"));
  Log::setShowLog(true);
  EXPECT_TRUE(read("查看LOG"));
  EXPECT_FALSE(read("[Fatal]"));
}

TEST_F(LogTest, TheOpenConsoleFollowsNewLines) {
  Log::showLogAt(2, {30, 40});
  tapOn(*read("查看LOG"));
  for (int i = 0; i < 60; ++i) Log::fatal(nullptr, i);
  const Rect panel = read("[Log]")->bounds(nullptr), line = read(last())->bounds(nullptr);
  EXPECT_LT(line.bottom(), panel.y);
  EXPECT_GT(line.y, panel.y - 60);
  Log::fatal(nullptr, "former");
  const std::string former = last();
  // Writes as many lines as are kept, which pushes out "former" while the view must still end just
  // above the buttons.
  for (int i = 0; i < Log::maxCount(); ++i) Log::fatal(nullptr, i);
  EXPECT_FALSE(read(former));
  EXPECT_LT(read(last())->bounds(nullptr).bottom(), panel.y);
}

}  // namespace
