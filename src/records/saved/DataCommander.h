#pragma once

#include "records/DataResource.h"
#include "records/KeyValue.h"
#include "records/saved/DataUser.h"

// One battle of the tournament, as both sides and the server know it. Flags are 0 or 1.
struct BattleLog {
  DESCRIBED(BattleLog)
  int id = 0;  // the server's
  int canRematch = 0;
  std::string initiatorId, initiatorName;
  int initiatorAvaId = 0;
  int initiatorFrameId = 0;
  std::string initiatorFormation;  // a JSON list of tank ids
  int initiatorBaseElo = 0;
  int initiatorModifiedElo = 0;  // the change
  int initiatorWinStatus = 0;
  int isDefenderBot = 0;
  std::string defenderId, defenderName;
  int defenderAvaId = 0;
  int defenderFrameId = 0;
  std::string defenderFormation;
  int defenderBaseElo = 0;
  int defenderModifiedElo = 0;
  std::int64_t creationTime = 0;  // Unix ms
  int battleLogId = 0;            // of the battle that this one repeats
};

// The server's answer to a battle. The new elo is the sum of the two.
struct BattleResult {
  DESCRIBED(BattleResult)
  int initiatorBaseElo = 0;
  int initiatorModifiedElo = 0;
};

// What these places of the ranking get at the end of a tournament.
struct PVPTopTierReward {
  DESCRIBED(PVPTopTierReward)
  int startRank = 0;
  int endRank = 0;
  std::vector<DataResource> reward;
};

struct TournamentRewardList {
  DESCRIBED(TournamentRewardList)
  std::vector<PVPTopTierReward> tournamentRewardList;
};

// When a tournament is announced, runs, ends and goes; times in Unix ms.
struct CommanderTournamentInfo {
  DESCRIBED(CommanderTournamentInfo)
  std::int64_t previewTime = 0;
  std::int64_t startTime = 0;
  std::int64_t endTime = 0;
  std::int64_t closeTime = 0;
  std::string rewards;  // a JSON text
  std::shared_ptr<TournamentRewardList> Rewards;
};

// Something that the tournament's shop sells.
struct ItemExchangePurchased {
  DESCRIBED(ItemExchangePurchased)
  RES_type type = RES_type::Char_Player;
  std::int16_t id = 0;

  bool operator==(const ItemExchangePurchased&) const = default;
};

// The player's place in the tournament, and what was last heard from its server.
struct DataCommander {
  DESCRIBED(DataCommander)
  std::vector<std::int16_t> formation;  // tank ids
  int winStreak = 0;                    // below 0: losses
  int elo = 0;
  int highestElo = 0;  // of this tournament
  std::vector<bool> claimedCommanderChest;
  std::vector<BattleLog> battleLogs;  // the newest first
  std::shared_ptr<CommanderTournamentInfo> commanderTournamentInfo;
  std::vector<std::shared_ptr<DataUser>> cachedTopPlayer;
  std::vector<KeyValue<ItemExchangePurchased, int>> cachedItemExchangedPurchasedDictionary;  // bought this week
  std::string nextTimeResetShopPvp = "0001-01-01T00:00:00";  // the last moment of the shop's week
  int boostedCommanderCurrencyUsed = 0;                      // today
  bool hasCompletedRedirectToMode = false;
  bool hasCompletedTutorial = false;
  std::int64_t lastTimeUseTicket = 0;  // Unix ms
};
