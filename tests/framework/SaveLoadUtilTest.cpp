/*
 * Checks that saved data keeps its format, comes back unchanged and survives damage. Each save
 * leaves a previous version beside the file, and loading falls back on it; when no version is
 * whole, LoadData remembers the loss and LoadDispensable does not. Tests that touch the files
 * directly first make the engine save and close them, so that the disk holds what was written.
 */
#include "framework/store/SaveLoadUtil.h"

#include <fstream>

#include "engine/Files.h"
#include "support/EngineTest.h"
#include "support/WatchLog.h"

namespace {

struct Purse {
  DESCRIBED(Purse)
  int gold = 5;
  std::string owner;
};
DESCRIBE(Purse, void, gold, owner)

struct Nothing {
  DESCRIBED(Nothing)
};
// Has no fields, so its saved form shows the format alone.
DESCRIBE(Nothing, void)

std::string onDisk(const char* file) {
  engine::Engine::save();
  // Saving and closing must come before the read below, which goes past the engine straight to the
  // disk.
  engine::Files::close();
  std::ifstream stream(engine::Files::folder() / file, std::ios::binary);
  return {std::istreambuf_iterator<char>(stream), {}};
}
void damage(const char* file) {
  // The stream is a temporary, so it is closed and written out at the end of this statement.
  std::ofstream(engine::Files::folder() / file) << "not what was saved";
}

using SaveLoadUtilTest = engine::EngineTest;

// Players bring files from older versions, so the bytes themselves are fixed.
TEST_F(SaveLoadUtilTest, TheFormatStays) {
  SaveLoadUtil::SaveData(Nothing{}, "empty.sav");
  // The same bytes are expected in each run, so nothing random may enter the encryption.
  EXPECT_EQ(onDisk("empty.sav"), "\x11\xf4\x91\xdc\xc0\x7c\x6e\xc9\x34\x1a\x90\x68\x18\x27\x6c\xde");
  SaveLoadUtil::SaveData(Purse{7, "Ö"}, "open.sav", TypeSave::None);
  EXPECT_EQ(onDisk("open.sav"), R"({"gold":7,"owner":"Ö"})");
  SaveLoadUtil::SaveDataBytes({1, 2, 3}, "image.sav");
  // Three bytes are padded to a full block of sixteen.
  EXPECT_EQ(onDisk("image.sav").size(), 16u);
}

TEST_F(SaveLoadUtilTest, WhatIsSavedComesBack) {
  // A file that was never written gives nothing, but it does not count as lost, as the last check
  // here shows.
  EXPECT_FALSE(SaveLoadUtil::LoadData<Purse>("deep/purse.sav"));
  SaveLoadUtil::SaveData(Purse{7, "Jörg 🚜"}, "deep/purse.sav");
  const auto purse = SaveLoadUtil::LoadData<Purse>("deep/purse.sav");
  ASSERT_TRUE(purse);
  EXPECT_EQ(purse->gold, 7);
  EXPECT_EQ(purse->owner, "Jörg 🚜");

  // The bytes 0 and 255 would not survive being handled as text.
  SaveLoadUtil::SaveDataBytes({0, 255, 7}, "image.sav");
  EXPECT_EQ(SaveLoadUtil::LoadDataBytes("image.sav"), (std::vector<std::uint8_t>{0, 255, 7}));
  SaveLoadUtil::DeleteFile("image.sav");
  EXPECT_FALSE(SaveLoadUtil::LoadDataBytes("image.sav"));
  EXPECT_FALSE(SaveLoadUtil::HasLostData());
}

TEST_F(SaveLoadUtilTest, ACallerMayBringItsOwnPasswordOrNone) {
  const std::vector<std::uint8_t> image{'a', 'b', 'c'};
  for (const std::string password : {"", "secret"}) {
    SaveLoadUtil::ByteToFile(image, "image", password);
    EXPECT_EQ(SaveLoadUtil::ByteFromFile("image", password), image);
    // LoadFile gives the content as it is on disk, so it can be read as plain text just when there
    // is no password.
    EXPECT_EQ(SaveLoadUtil::LoadFile("image") == "abc", password.empty());
    SaveLoadUtil::SerializeObjectToFile(7, "record", password);
    EXPECT_EQ(SaveLoadUtil::DeserializeObjectFromFile<int>("record", password), 7);
  }
  SaveLoadUtil::SaveData(7, "usual");
  // Both files hold a 7, and "record" was last written with the caller's password, so the
  // difference shows that SaveData uses another one.
  EXPECT_NE(SaveLoadUtil::LoadFile("usual"), SaveLoadUtil::LoadFile("record"));
}

TEST_F(SaveLoadUtilTest, OnlyWhatNoVersionHasIsLostAndNothingThatTheServerTellsAgain) {
  for (const char* const file : {"purse.sav", "list.sav"}) SaveLoadUtil::SaveData(Purse{1, ""}, file);
  // Called for its effect, not its result: both files have to be on disk before one is damaged.
  onDisk("purse.sav");
  damage("purse.sav");
  expectError("is damaged");
  EXPECT_EQ(SaveLoadUtil::LoadData<Purse>("purse.sav")->gold, 1);

  expectError("No whole version");
  engine::Files::close();
  for (const char* const version : {"purse.sav", ".purse.sav.previous", "list.sav", ".list.sav.previous"})
    damage(version);
  // Comes before the LoadData below, since it must leave HasLostData false although no version of
  // its file is whole.
  EXPECT_FALSE(SaveLoadUtil::LoadDispensable<Purse>("list.sav"));
  EXPECT_FALSE(SaveLoadUtil::HasLostData());
  EXPECT_FALSE(SaveLoadUtil::LoadData<Purse>("purse.sav"));
  EXPECT_TRUE(SaveLoadUtil::HasLostData());
}

}
