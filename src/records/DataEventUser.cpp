/*
 * Lists the fields by which the engine knows the event records; void stands where a record has no
 * described base.
 */
#include "records/DataEventUser.h"

DESCRIBE(StateGiftEvent, void, id, state, amountUsed)
DESCRIBE(DataEventGiftUser, void, type, state)
DESCRIBE(DataEventGuildBoss, void, dameAttack, countAttackBossDaily)
DESCRIBE(DataEventPack, void, type, purchase)
DESCRIBE(DataEventUser, void, id, idCollection, unlockVip, progress, hasView, collectDaily, lastTimeWatchAds,
         purchaseEvent, giftState, guildBoss)
