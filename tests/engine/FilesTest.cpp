#include "engine/Files.h"

#include <gtest/gtest.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <fstream>

#include "support/WatchLog.h"

using engine::FileError;
using engine::Files;

namespace {

bool isWhole(const std::string& content) {
  return content.ends_with('.');
}

void damage(const std::string& file) {
  std::ofstream(Files::folder() / file) << "torn";
}

}

TEST(Files, KeepTheLastWholeVersion) {
  EXPECT_EQ(Files::read("tanks/t1"), std::nullopt);
  Files::write("tanks/t1", "one.");
  Files::flush();
  Files::write("tanks/t1", "two.");
  EXPECT_EQ(Files::read("tanks/t1", isWhole), "two.");

  damage("tanks/t1");
  expectError("is damaged");
  EXPECT_EQ(Files::read("tanks/t1", isWhole), "one.");
  Files::write("tanks/t1", "three.");  // must not put the torn version in the place of the whole one
  damage("tanks/t1");
  EXPECT_EQ(Files::read("tanks/t1", isWhole), "one.");
}

TEST(Files, SayWhenNoVersionIsWhole) {
  Files::write("only", "torn");
  expectError("only is damaged: bad letter");
  EXPECT_THROW(Files::read("only", [](auto&) -> bool { throw std::runtime_error("bad letter"); }), FileError);
}

TEST(Files, NoFlippedBitPassesAsAWholeSave) {
  const std::string newest = "level 30.";
  expectError("doesn't fit its checksum");
  for (std::size_t bit = 0; bit < newest.size() * 8; ++bit) {
    Files::save({{"save", "level 29."}});
    Files::flush();
    Files::save({{"save", newest}});
    std::string flipped = newest;
    flipped[bit / 8] ^= static_cast<char>(1 << bit % 8);
    std::ofstream(Files::folder() / "save") << flipped;
    ASSERT_EQ(Files::read("save"), "level 29.") << bit;
  }
}

TEST(Files, AMissingOrDamagedChecksumCondemnsNothing) {
  for (const char* const checksum : {"", "12", "123\n124\n"}) {
    Files::save({{"save", "whole."}});
    std::ofstream(Files::folder() / ".save.sum") << checksum;
    EXPECT_EQ(Files::read("save"), "whole.") << checksum;
  }
  std::filesystem::remove(Files::folder() / ".save.sum");
  EXPECT_EQ(Files::read("save"), "whole.");
}

// A folder in a file's place can be opened and not read, also by the superuser.
TEST(Files, WhatCannotBeReadGivesWayToItsCopyOrStaysUntouched) {
  Files::write("save", "one.");
  Files::flush();
  Files::write("save", "two.");
  std::filesystem::remove(Files::folder() / "save");
  std::filesystem::create_directory(Files::folder() / "save");
  expectError("Can't read");
  EXPECT_EQ(Files::read("save"), "one.");

  std::filesystem::create_directory(Files::folder() / "alone");
  EXPECT_THROW(Files::read("alone"), FileError);
  EXPECT_TRUE(std::filesystem::exists(Files::folder() / "alone"));
}

TEST(Files, ASaveThatFailsForOneFileChangesNone) {
  Files::save({{"a", "old."}, {"b", "old."}, {"c", "old."}});
  std::filesystem::create_directory(Files::folder() / ".c.new");  // in the way
  EXPECT_THROW(Files::save({{"a", "new."}, {"b", std::nullopt}, {"c", "new."}}), FileError);
  for (const char* const name : {"a", "b", "c"}) EXPECT_EQ(Files::read(name), "old.") << name;
}

TEST(Files, ASecondGameDoesNotGetTheFolder) {
  ASSERT_TRUE(Files::claimFolder());
  const pid_t second = fork();
  if (second == 0) _exit(Files::claimFolder() ? 1 : 0);
  int status = -1;
  waitpid(second, &status, 0);
  EXPECT_EQ(status, 0);
}

TEST(Files, AFailedWriteLosesNothing) {
  Files::write("save", "old.");
  std::signal(SIGXFSZ, SIG_IGN);
  rlimit before;
  getrlimit(RLIMIT_FSIZE, &before);
  const rlimit small{10, before.rlim_max};  // what a full disk looks like from here
  setrlimit(RLIMIT_FSIZE, &small);
  EXPECT_THROW(Files::write("save", std::string(100, 'x')), FileError);
  setrlimit(RLIMIT_FSIZE, &before);
  EXPECT_EQ(Files::read("save", isWhole), "old.");
  EXPECT_THROW(Files::write("save/inside", "x"), FileError);
}

TEST(Files, ListAFolderInOrder) {
  for (const auto* name : {"b", "a", "c", "a"}) Files::write(std::filesystem::path("levels") / name, "");
  Files::remove("levels/c");
  EXPECT_EQ(Files::list("levels"), (std::vector<std::string>{"a", "b"}));
  EXPECT_TRUE(Files::list("nowhere").empty());
  EXPECT_TRUE(Files::exists("levels/a") && !Files::exists("levels/c"));
}
