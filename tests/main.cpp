/*
 * Runs the test program and makes the engine's log part of each test's verdict. One listener
 * records the lines a test writes and, when it ends, compares the error lines with the parts
 * announced through expectError: an unannounced error fails the test, and so does an announced one
 * that never came. A second listener gives each test an empty folder. The record is one shared
 * object, so it is cleared at each start.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <unistd.h>

#include <cstdio>
#include <filesystem>
#include <mutex>

#include "driver/HastyDisk.h"
#include "engine/Files.h"
#include "engine/Log.h"
#include "engine/Text.h"
#include "support/WatchLog.h"

namespace {

using engine::Log;

// What one test wrote and what it expected to.
struct Watched {
  std::mutex mutex;
  std::vector<std::string> lines, errors, expected;
};

Watched& watched() {
  static Watched instance;
  return instance;
}

// A test that fails shows the end of its log; with VERBOSE=1 every test shows all of it.
void printLast(std::span<const std::string> lines) {
  // VERBOSE counts as soon as it is set, whatever its value, so VERBOSE=0 prints everything too.
  // The minimum keeps last() within a log of fewer than twelve lines.
  const std::size_t shown = std::getenv("VERBOSE") ? lines.size() : std::min<std::size_t>(lines.size(), 12);
  for (const std::string& line : lines.last(shown)) std::printf("  log: %.300s\n", line.c_str());
}

class LogWatcher : public testing::EmptyTestEventListener {
  void OnTestStart(const testing::TestInfo&) override {
    {
      // The lock ends with this block, before the callback that takes the same mutex is installed.
      std::lock_guard lock(watched().mutex);
      watched().lines.clear();
      watched().errors.clear();
      watched().expected.clear();
    }
    Log::onlyErrors(false);
    Log::listen([](Log::Level level, std::string_view line) {
      std::lock_guard lock(watched().mutex);
      watched().lines.emplace_back(line);
      if (level == Log::Level::Error) watched().errors.emplace_back(line);
    });
  }

  void OnTestEnd(const testing::TestInfo& test) override {
    Log::listen({});
    const auto& [mutex, lines, errors, expected] = watched();
    for (const auto& error : errors) {
      const auto covers = [&](const auto& part) { return engine::contains(error, part); };
      // The match is by substring and nothing is counted: one announced part covers any number of
      // errors that contain it.
      if (std::ranges::none_of(expected, covers)) ADD_FAILURE() << "unexpected error line: " << error;
    }
    for (const auto& part : expected) {
      const auto covered = [&](const auto& error) { return engine::contains(error, part); };
      if (std::ranges::none_of(errors, covered)) ADD_FAILURE() << "no error line with: " << part;
    }
    // Comes after the checks above, so a test that fails only through its log shows its lines as
    // well.
    if (test.result()->Failed() || std::getenv("VERBOSE")) printLast(lines);
  }
};

}

void expectError(std::string_view part) {
  std::lock_guard lock(watched().mutex);
  watched().expected.emplace_back(part);
}

std::vector<std::string> writtenLines() {
  std::lock_guard lock(watched().mutex);
  return watched().lines;
}

namespace {

// Each test begins with an empty persistent folder.
class FolderCleaner : public testing::EmptyTestEventListener {
  void OnTestStart(const testing::TestInfo&) override {
    engine::Files::setDisk(std::make_shared<HastyDisk>());
    std::filesystem::remove_all(folder_);
    std::filesystem::create_directories(folder_);
    engine::Files::setFolder(folder_);
  }
  void OnTestProgramEnd(const testing::UnitTest&) override { std::filesystem::remove_all(folder_); }

  // The process id in the name keeps two runs at the same time from emptying each other's folder.
  const std::filesystem::path folder_ =
      std::filesystem::temp_directory_path() / ("kettle-brigade-tests-" + std::to_string(getpid()));
};

}

int main(int count, char** arguments) {
  testing::InitGoogleMock(&count, arguments);
  auto& tests = *testing::UnitTest::GetInstance();
  // GoogleTest takes ownership of both listeners. It calls them in this order at a start, so what
  // is logged while the folder is prepared is already being recorded.
  tests.listeners().Append(new LogWatcher);
  tests.listeners().Append(new FolderCleaner);
  const auto result = RUN_ALL_TESTS();
  std::printf("%d passed, %d failed\n", tests.successful_test_count(), tests.failed_test_count());
  return result;
}
