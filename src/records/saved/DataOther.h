/*
 * Gathers the parts of an account that DataUser carries as the JSON text otherData.
 * DataUser::InitData reads that text into a DataOther, puts in a fresh one when there is none, and
 * then clears the nulls out of its lists of pointers. The single parts are shared pointers that
 * start null, so test one before using it.
 */
#pragma once

#include "records/saved/ByteImage.h"
#include "records/saved/DataCampain.h"
#include "records/saved/DataDraws.h"
#include "records/saved/DataEventUser.h"
#include "records/saved/DataFactions.h"
#include "records/saved/DataMail.h"
#include "records/saved/DataModes.h"
#include "records/saved/DataPacks.h"
#include "records/saved/DataQuest.h"
#include "records/saved/DataShop.h"
#include "records/saved/DataUnit.h"
#include "records/saved/DataVip.h"
#include "records/tables/DB_Mail.h"

struct DataDfSkin {
  DESCRIBED(DataDfSkin)
  RES_type res = RES_type::Char_Player;
  int id = 0;
  std::string dfSkin;  // the skins that a tank has when it is unlocked, such as "0,1,"
};

// Everything of an account beyond its tanks, as it travels to the server and back. A part may be missing.
struct DataOther {
  DESCRIBED(DataOther)
  std::shared_ptr<DataCampain> campain;
  std::shared_ptr<DataDungeon> dungeon;
  std::shared_ptr<DataSecretTreasure> secretTreasure;
  std::shared_ptr<DataTowerOfTrials> towerOfTrials;
  std::shared_ptr<DataShop> shop;
  std::shared_ptr<DataVip> vip;
  std::vector<DataEventUserRef> eventUser;
  std::shared_ptr<DataGiftCode> giftCode;
  DataUnitRef curUnit;
  std::shared_ptr<DataSpin> spin;
  // A list of pointers added to this struct also belongs in the closeGaps call of
  // DataUser::InitData, or a null from the server stays in it.
  std::vector<DataItemRef> items;
  std::vector<std::shared_ptr<DataMail>> mails;
  std::vector<std::string> mailsDelete;
  std::vector<DB_Mail> mailsLocal;
  std::vector<DataQuestRef> quests;
  ByteImage intValue;
  ByteImage longValue;
  ByteImage resValue;
  std::vector<std::shared_ptr<DataBossPack>> bossPack;
  std::shared_ptr<DataEvolutionPack> evolutionPack;
  std::shared_ptr<DataPackChapter> chapterPack;
  std::vector<DataPackage> package;
  std::vector<DataDfSkin> dfSkin;
  std::vector<DataFreeReward> freeReward;
  std::shared_ptr<DataMinigame> minigame;
  std::shared_ptr<DataGacha> gacha;
  std::vector<std::shared_ptr<DataBossSecret>> eventBossSecret;
  std::vector<std::shared_ptr<DataPackBattlePass>> packBattlePasses;
  std::shared_ptr<DataDroneSystem> dataDrone;
  std::shared_ptr<DataFactions> faction;
};
