/*
 * Registers the fields of the tournament's records, from single battles up to DataCommander, which
 * holds the logs, the tournament's times and the shop purchases. There is no other logic here.
 */
#include "records/saved/DataCommander.h"

// A member that isn't listed is not described, so a new field has to be added here as well as in
// the header.
DESCRIBE(BattleLog, void, id, canRematch, initiatorId, initiatorName, initiatorAvaId, initiatorFrameId,
         initiatorFormation, initiatorBaseElo, initiatorModifiedElo, initiatorWinStatus, isDefenderBot, defenderId,
         defenderName, defenderAvaId, defenderFrameId, defenderFormation, defenderBaseElo, defenderModifiedElo,
         creationTime, battleLogId)
DESCRIBE(BattleResult, void, initiatorBaseElo, initiatorModifiedElo)
DESCRIBE(PVPTopTierReward, void, startRank, endRank, reward)
DESCRIBE(TournamentRewardList, void, tournamentRewardList)
DESCRIBE(CommanderTournamentInfo, void, previewTime, startTime, endTime, closeTime, rewards, Rewards)
DESCRIBE(ItemExchangePurchased, void, type, id)
DESCRIBE(DataCommander, void, formation, winStreak, elo, highestElo, claimedCommanderChest, battleLogs,
         commanderTournamentInfo, cachedTopPlayer, cachedItemExchangedPurchasedDictionary, nextTimeResetShopPvp,
         boostedCommanderCurrencyUsed, hasCompletedRedirectToMode, hasCompletedTutorial, lastTimeUseTicket)
