#include "quests/mail/GiftCodeManager.h"

#include "framework/GameManager.h"
#include "framework/store/LoadOrNew.h"
#include "records/saved/DataOther.h"
#include "records/saved/DataUser.h"

DESCRIBE(GiftCodeManager, engine::Component)

namespace {
constexpr char FILE_DATA_GIFT_CODE[] = "d6823gc36234.gc";
}

void GiftCodeManager::onCreated() {
  Singleton::onCreated();
  dataGiftCode = LoadOrNew<DataGiftCode>(FILE_DATA_GIFT_CODE);
  GameManager::OnSyncData->add(this, &GiftCodeManager::OnSynchData);
}

void GiftCodeManager::SaveDataGiftCode() const {
  SaveLoadUtil::SaveData(*dataGiftCode, FILE_DATA_GIFT_CODE);
}

void GiftCodeManager::OnSynchData(DataUser& newData) {
  dataGiftCode = OrNew(newData.OtherData->giftCode);
  SaveDataGiftCode();
}
