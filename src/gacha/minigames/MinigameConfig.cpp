/*
 * Registers the fields of the small games' config types by name; each list has to match the
 * members declared in the header, so a new field goes into both.
 */
#include "gacha/minigames/MinigameConfig.h"

DESCRIBE(ListRdReward, void, rewards)
DESCRIBE(SlotMachineMatchesReward, void, matches, rewards)
DESCRIBE(MinigameConfig, void, openChestInterval, minigameOpenChestReward, minigameOpenChestOpenAtLevel,
         drawCardInterval, minigameDrawCardReward, minigameDrawCardOpenAtLevel, slotMachineAdsSpinPerDay,
         minigameSlotMachineReward, matchRate, slot, rollDiceAdsSpinPerDay, minigameRollDiceReward,
         minigameRollDiceCompleteRoundReward, specialCompleteRoundReward, ticketRequiredPerSpin)
