#include "engine/Files.h"

#include <gtest/gtest.h>
#include <sys/resource.h>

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
