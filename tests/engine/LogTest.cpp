/*
 * Checks that the log can be narrowed to errors and that lines written by several threads at once
 * all arrive whole.
 */
#include "engine/Log.h"

#include <gtest/gtest.h>

#include <thread>

#include "support/WatchLog.h"

using engine::Log;

TEST(Log, KeepsOnlyErrorsWhenToldTo) {
  Log::information("loading");
  Log::onlyErrors(true);
  Log::warning("slow disk");
  Log::error("disk gone");
  expectError("disk gone");
  EXPECT_EQ(writtenLines(), (std::vector<std::string>{"loading", "disk gone"}));
}

TEST(Log, TakesLinesFromEveryThread) {
  {
    // The threads join when this block ends, so all 4 * 5 = 20 lines are written before they are
    // counted.
    std::vector<std::jthread> threads;
    for (int i = 0; i < 4; ++i) {
      threads.emplace_back([] {
        for (int line = 0; line < 5; ++line) Log::information("line");
      });
    }
  }
  EXPECT_EQ(writtenLines(), std::vector<std::string>(20, "line"));
}
