/*
 * Describes DataOther and DataDfSkin member by member, so that the engine can handle them by name;
 * a member that the lists leave out isn't part of the description.
 */
#include "records/saved/DataOther.h"

DESCRIBE(DataDfSkin, void, res, id, dfSkin)
REGISTER_TYPE(DataOther)
void DataOther::describe(engine::TypeBuilder<DataOther>& type) {
  ENGINE_FOR_EACH(ENGINE_ADD_MEMBER, DataOther, campain, dungeon, secretTreasure, towerOfTrials, shop, vip, eventUser,
                  giftCode, curUnit, spin, items, mails, mailsDelete, mailsLocal, quests, intValue, longValue, resValue,
                  bossPack, evolutionPack, chapterPack, package, dfSkin, freeReward, minigame, gacha, eventBossSecret,
                  packBattlePasses, dataDrone, faction)
  type.nullWhenEmpty({"eventUser", "quests"});
}
