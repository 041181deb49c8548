/*
 * Gives the engine the field names of the pack records, from single packs up to the lists that
 * hold them, none with a base.
 */
#include "records/DataPacks.h"

DESCRIBE(DataBossPack, void, type, stateClaim)
DESCRIBE(DataPackChapter, void, stateClaim)
DESCRIBE(DataEvoPackActive, void, lastTimeActive, idxActive, typeEvo)
DESCRIBE(DataEvolutionPack, void, listPackActive)
DESCRIBE(DataPackBattlePass, void, packType, progress, stateFreeClaim, statePremiumClaim)
DESCRIBE(DataSkuPackage, void, sku, numPurchase, numDailyPurchase)
DESCRIBE(DataPackage, void, type, numPurchase, dataSku)
