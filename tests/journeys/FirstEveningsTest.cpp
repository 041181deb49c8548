/*
 * Lets a simulated player play two evenings with one sleep between them, and takes the campaign
 * level and tank level at the end of the first evening as the mark that the second must pass.
 */
#include <gtest/gtest.h>

#include "data/DataManager.h"
#include "driver/evening/FreePlayer.h"
#include "support/WatchLog.h"

namespace {

TEST(FirstEveningsTest, AFreePlayerGetsOnEachEveningByPressingAlone) {
  Driver driver(FreePlayer::firstStart(1));
  FreePlayer player(driver);
  std::string diary;
  player.diary = [&](const std::string& line) { diary += line + "\n"; };

  player.playAnEvening();
  const int level = player.campaignLevel(), tank = player.tankLevel();
  EXPECT_GE(level, 15) << diary;
  player.sleep();
  player.playAnEvening();
  EXPECT_GT(player.campaignLevel(), level) << diary;
  EXPECT_GT(player.tankLevel(), tank) << diary;
  EXPECT_GE(DataManager::Instance()->GetCurrentDataUnit()->ListItem.size(), 3u);
  // The diary gathers lines of both evenings, so it doesn't matter in which of them a deed was
  // done.
  for (const char* const deed : {"wins the treasure run", "wins the dungeon", "the tournament"})
    EXPECT_NE(diary.find(deed), diary.npos) << deed;
}

}
