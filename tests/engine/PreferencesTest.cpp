/*
 * Follows stored values through writing, keeping and reloading, with a second Preferences on the
 * same file standing in for a restart.
 */
#include "engine/Preferences.h"

#include <gtest/gtest.h>

#include "engine/Files.h"
#include "support/WatchLog.h"

using engine::Preferences;

TEST(Preferences, KeepTypedValuesOverARestart) {
  Preferences first("values.json");
  first.writeInt("level", 7);
  first.writeFloat("volume", 1);
  first.writeText("since", "1700000000000");
  first.writeInt("gone", 1);
  first.remove("gone");
  EXPECT_EQ(first.readInt("level", 0), 7);
  // A write stays in its own instance until keep(), so a fresh reader of the file finds nothing
  // yet.
  EXPECT_FALSE(Preferences("values.json").has("level"));
  first.keep();

  const Preferences second("values.json");
  EXPECT_EQ(second.readInt("level", 0), 7);
  EXPECT_EQ(second.readFloat("volume", 0), 1);
  EXPECT_EQ(second.readText("since", "0"), "1700000000000");
  // A value read as another type counts as absent: the int 7 gives the text fallback, the float 1
  // the int fallback.
  EXPECT_EQ(second.readText("level", "none"), "none");
  EXPECT_EQ(second.readInt("volume", 3), 3);
  EXPECT_EQ(second.readInt("gone", 8), 8);
  EXPECT_FALSE(second.has("gone"));
}

TEST(Preferences, RememberThatTheyWereLost) {
  // The closing brace is left out so that parsing fails.
  engine::Files::write("values.json", R"({"level": 7)");
  expectError("values.json");
  Preferences("values.json").keep();
  EXPECT_TRUE(Preferences("values.json").has(Preferences::WereLost));
}

TEST(Preferences, FallBackToAuthoredSettings) {
  Preferences preferences("values.json");
  preferences.loadSettings(R"({"host": "localhost", "wait": 8})");
  EXPECT_EQ(preferences.readText("host", ""), "localhost");
  // A written value hides the authored 8, and removing it uncovers the 8 again.
  preferences.writeInt("wait", 3);
  EXPECT_EQ(preferences.readInt("wait", 0), 3);
  preferences.remove("wait");
  EXPECT_EQ(preferences.readInt("wait", 0), 8);
}
