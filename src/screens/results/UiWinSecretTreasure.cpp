/*
 * Supplies what the treasure run adds to the common win screen: its counter, ad and log terms, and
 * a random number of upgrade books. The base class calls WinStage at the win and joins the
 * collected loot to these books itself.
 */
#include "screens/results/UiWinSecretTreasure.h"

#include "battle/levels/LevelManager.h"
#include "data/GiftReceiver.h"
#include "data/modes/ModeEntry.h"
#include "engine/Random.h"
#include "sdk/analytics/LogFirebase.h"
#include "sdk/analytics/LogServer.h"

DESCRIBE(UiWinSecretTreasure, UiWinSideMode)

UiWinSideMode::Terms UiWinSecretTreasure::GetTerms() const {
  return {EKeyInt::count_ads_x2_secrettreasure, LogFirebase::Clickx2OnWinSecretTreasure, LogServer::WinSecretTreasure,
          LogServer::AdsBonusSecretTreasure, LevelManager::Instance()->Level};
}

void UiWinSecretTreasure::WinStage(int level, std::vector<DataResource>& reward) {
  constexpr int FewestBooks = 6, MostBooks = 10, KindsOfBooks = 6;
  ModeEntry(GameMode::SecretTreasure).Win(level);
  engine::Random& chance = engine::Random::shared();
  for (int books = chance.within(FewestBooks, MostBooks); books > 0; --books) {
    // Each book draws its own kind and counts for 1, so one win can bring several kinds.
    const auto kind = static_cast<std::int16_t>(chance.whole(0, KindsOfBooks));
    GiftReceiver::addSameGift(reward, DataResource::Init(RES_type::BookUpgradeItem, kind, 1));
  }
}
