/*
 * Supplies the dungeon's terms, prize and chest to the flow of UiWinSideMode, which holds the rest
 * of the screen.
 */
#include "screens/results/UiWinDungeon.h"

#include "data/ConfigStats.h"
#include "data/modes/ModeConfigs.h"
#include "data/modes/ModeEntry.h"
#include "screens/results/OpenChest.h"
#include "sdk/analytics/LogFirebase.h"
#include "sdk/analytics/LogServer.h"

DESCRIBE(UiWinDungeon, UiWinSideMode, openChest)

UiWinSideMode::Terms UiWinDungeon::GetTerms() const {
  return {EKeyInt::count_ads_x2_dungeon, LogFirebase::Clickx2OnWinDungeon, LogServer::WinDungeon,
          LogServer::AdsBonusDungeon, ModeEntry(GameMode::Dungeon).Level()};
}

void UiWinDungeon::WinStage(int level, std::vector<DataResource>& reward) {
  ModeEntry(GameMode::Dungeon).Win(level);
  // Appended, so that whatever the caller has already put into the reward stays in front of the
  // chest's contents.
  std::ranges::copy(DungeonLevelConfig::ActualChestResourceList(), std::back_inserter(reward));
}

void UiWinDungeon::ShowReward(const std::vector<DataResource>& reward) {
  openChest->ShowGift(reward);
}
