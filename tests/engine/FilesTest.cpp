/*
 * Checks that saved files survive power cuts, damaged bytes, read errors and a full disk. A change
 * is handed in with keep(), save() sends off what was handed in as one unit, and flush() or
 * close() sees it through to the disk. Beside a file lie a previous version and checksums, on
 * which read() falls back when the file itself is no good. The tests swap in disks that fail on
 * demand, or change the folder behind the back of Files.
 */
#include "engine/Files.h"

#include <gtest/gtest.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <fstream>

#include "support/BrokenDisk.h"
#include "support/FragileDisk.h"
#include "support/WatchLog.h"

using engine::Disk;
using engine::FileError;
using engine::Files;

namespace fs = std::filesystem;

namespace {

// The test contents end in a full stop, so a text that was cut short is told by its missing end.
bool isWhole(const std::string& content) {
  return content.ends_with('.');
}

// Writes past Files, so neither the checksum nor the other version follows the change.
void damage(const std::string& file, std::string_view content = "torn") {
  std::ofstream(Files::folder() / file) << content;
}

// Each file with its content, in one save that has reached the disk.
void save(const std::map<std::string, std::string>& contents) {
  for (const auto& [file, content] : contents) Files::keep(file, content);
  Files::close();
}

// Tells three cases apart: the content, "none" where there is no such file, and "lost" where
// reading fails with an error.
std::string contentOf(const std::string& file) {
  try {
    return Files::read(file, isWhole).value_or("none");
  } catch (const FileError&) {
    return "lost";
  }
}

}

// Three files always say the same, and a fourth comes and goes.
TEST(Files, APowerCutAtAnyPointLeavesEachSaveWholeOrNotAtAll) {
  const auto disk = std::make_shared<FragileDisk>();
  Files::setDisk(disk);
  for (int round = 1; round <= 12; ++round) {
    for (const char* const file : {"a", "b", "deep/c"}) Files::keep(file, std::to_string(round) + '.');
    // Odd rounds write this file and even ones remove it, so that a removal too must take effect
    // together with the other files of its save.
    Files::keep("odd", round % 2 ? std::optional("1.") : std::nullopt);
    Files::save();
    if (round % 3 == 0) EXPECT_TRUE(Files::flush());
  }
  Files::close();

  std::set<std::string> found;
  for (const auto& left : disk->leftBehind()) {
    Files::setDisk(FragileDisk::with(left));
    const std::string round = contentOf("a");
    ASSERT_EQ(contentOf("b"), round);
    ASSERT_EQ(contentOf("deep/c"), round);
    // A cut before the first save leaves "none", which must not reach stoi.
    ASSERT_EQ(contentOf("odd"), round != "none" && std::stoi(round) % 2 ? "1." : "none") << round;
    found.insert(round);
  }
  EXPECT_EQ(contentOf("a"), "12.");
  // Guards the test itself: the cuts have to show at least five different states, or the loop
  // above would prove little.
  EXPECT_GE(found.size(), 5u);
}

TEST(Files, EachVersionStandsInForTheOtherFromTheFirstSaveOn) {
  const std::string content = "level 30.";
  expectError("doesn't fit its checksum");
  for (const char* const version : {"save", ".save.previous"}) {
    // The content has 72 bits, so 15 are tried for each version. Steps of 5 reach every position
    // within a byte, and a flip before the last byte leaves the full stop in place, where only the
    // checksum can tell.
    for (std::size_t bit = 0; bit < content.size() * 8; bit += 5) {
      // Saved anew for each flip, so that the other version is whole when this one is damaged.
      save({{"save", content}});
      std::string flipped = content;
      flipped[bit / 8] ^= static_cast<char>(1 << bit % 8);
      damage(version, flipped);
      ASSERT_EQ(contentOf("save"), content) << version << bit;
    }
  }
}

TEST(Files, AMissingOrDamagedChecksumCondemnsNothing) {
  for (const char* const checksum : {"", "12", "123\n124\n"}) {
    save({{"save", "whole."}});
    damage(".save.sum", checksum);
    EXPECT_EQ(contentOf("save"), "whole.") << checksum;
  }
  fs::remove(Files::folder() / ".save.sum");
  EXPECT_EQ(contentOf("save"), "whole.");
}

// An older game kept the content before the last one as its copy.
TEST(Files, AnOlderGamesFilesAreReadAndItsCopyServesWhereNothingNewerIsWhole) {
  fs::create_directories(Files::folder());
  // Written without checksums, so only isWhole() can judge these two.
  damage("save", "two.");
  damage(".save.previous", "one.");
  EXPECT_EQ(contentOf("save"), "two.");
  damage("save");
  expectError("save is damaged");
  EXPECT_EQ(contentOf("save"), "one.");
  // A save after the fallback must not bring the damaged text back; that is set aside under a name
  // of its own.
  Files::save();
  Files::close();
  EXPECT_EQ(contentOf("save"), "one.");
  EXPECT_TRUE(fs::exists(Files::folder() / ".save.damaged"));
}

TEST(Files, SayWhenNoVersionIsWhole) {
  save({{"only", "torn"}});
  expectError("is damaged: bad letter");
  // A check may also throw, and its message then becomes part of the error.
  EXPECT_THROW(Files::read("only", [](auto&) -> bool { throw std::runtime_error("bad letter"); }), engine::FileLost);

  save({{"gone", "all."}});
  fs::remove(Files::folder() / "gone");
  fs::remove(Files::folder() / ".gone.previous");
  EXPECT_EQ(contentOf("gone"), "lost");
  // The loss is told once; from then on the file counts as not there.
  EXPECT_EQ(contentOf("gone"), "none");
}

TEST(Files, AnErrorThatPassesIsNoneAndOneThatStaysChangesNothing) {
  save({{"save", "two."}});
  const auto disk = std::make_shared<BrokenDisk>();
  Files::setDisk(disk);
  disk->unreadable = Files::folder() / "save";
  // Two failed tries are got over without an error, while the 1000 further down outlast the
  // patience of read().
  disk->tries = 2;
  EXPECT_EQ(contentOf("save"), "two.");

  disk->tries = 1000;
  expectError("Can't read");
  EXPECT_EQ(contentOf("save"), "two.");  // its copy says the same
  damage(".save.previous", "one.");
  // Without this checksum nothing shows that the copy belongs to the latest save. Returning "one."
  // would pass off old content as current, so read() has to throw.
  fs::remove(Files::folder() / "..save.previous.sum");
  EXPECT_THROW(Files::read("save"), FileError);  // this one may be older
  disk->tries = 0;
  EXPECT_EQ(contentOf("save"), "two.");
}

TEST(Files, AJournalThatCannotBeReadNowStays) {
  fs::create_directories(Files::folder() / ".save.previous");  // keeps the save from its place
  save({{"save", "new."}});
  expectError("Can't");
  const auto disk = std::make_shared<BrokenDisk>();
  disk->unreadable = Files::folder() / ".journal.1";
  Files::setDisk(disk);
  // While the older journal can't be read, a new save is held back, or the two could take effect
  // in the wrong order.
  save({{"other", "new."}});
  EXPECT_TRUE(Files::isHeldBack());
  Files::close();

  disk->unreadable.clear();
  EXPECT_EQ(contentOf("save"), "new.");
  EXPECT_FALSE(Files::isHeldBack());
  Files::close();
}

TEST(Files, WhatTheDeviceRefusesIsNamedAndWaits) {
  save({{"save", "old."}});
  // By default this signal ends the process; ignored, it lets the write fail with an error
  // instead.
  std::signal(SIGXFSZ, SIG_IGN);
  rlimit before;
  getrlimit(RLIMIT_FSIZE, &before);
  // Only the soft limit is lowered. The hard one stays, as the process couldn't raise it again
  // without privileges.
  const rlimit small{10, before.rlim_max};  // what a full disk looks like from here
  setrlimit(RLIMIT_FSIZE, &small);
  Files::keep("save", std::string(100, 'x') + '.');
  Files::save();
  EXPECT_THROW(Files::write("picture", std::string(100, 'x')), FileError);
  setrlimit(RLIMIT_FSIZE, &before);
  expectError("Can't write");
  EXPECT_EQ(Files::refusal(), FileError::Reason::Full);
  EXPECT_FALSE(Files::isFlushed() || Files::exists("picture"));

  // Nothing is handed in again: the refused change was still waiting, and its 100 letters and full
  // stop now arrive.
  Files::save();
  EXPECT_FALSE(Files::refusal());
  Files::close();
  EXPECT_EQ(contentOf("save").size(), 101u);
}

TEST(Files, ASecondGameDoesNotGetTheFolder) {
  ASSERT_TRUE(Files::claimFolder());
  const pid_t second = fork();
  // The child tells its result by exit code, 0 if it was refused, and leaves by _exit so that it
  // doesn't run the parent's exit handlers.
  if (second == 0) _exit(Files::claimFolder() ? 1 : 0);
  int status = -1;
  waitpid(second, &status, 0);
  EXPECT_EQ(status, 0);
}

TEST(Files, ListAFolderInOrder) {
  // "a" is written twice but listed once.
  for (const auto* name : {"b", "a", "c", "a"}) Files::write(fs::path("levels") / name, "");
  Files::remove("levels/c");
  EXPECT_EQ(Files::list("levels"), (std::vector<std::string>{"a", "b"}));
  EXPECT_TRUE(Files::list("nowhere").empty());
  EXPECT_TRUE(Files::exists("levels/a") && !Files::exists("levels/c"));
}
