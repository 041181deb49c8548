#include "records/saved/DataOther.h"

DESCRIBE(DataDfSkin, void, res, id, dfSkin)
DESCRIBE(DataOther, void, campain, dungeon, secretTreasure, towerOfTrials, shop, vip, eventUser, giftCode, curUnit,
         spin, items, mails, mailsDelete, quests, intValue, longValue, resValue, bossPack, evolutionPack, chapterPack,
         package, dfSkin, freeReward, minigame, gacha, eventBossSecret, packBattlePasses, dataDrone, faction)
