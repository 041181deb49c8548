#include "quests/mail/MailManager.h"

#include "framework/GameManager.h"
#include "framework/store/SaveLoadUtil.h"
#include "records/saved/DataOther.h"
#include "records/saved/DataUser.h"

DESCRIBE(MailManager, engine::Component)

namespace {
constexpr char FILE_DATA_MAIL[] = "data_mail.vade";
constexpr char FILE_DELETE_MAIL[] = "deleasdf_mail.vbde";
}

void MailManager::onCreated() {
  Singleton::onCreated();
  if (auto mails = SaveLoadUtil::LoadData<decltype(listDataMail)>(FILE_DATA_MAIL)) listDataMail = std::move(*mails);
  if (auto ids = SaveLoadUtil::LoadData<decltype(listDeleteMail)>(FILE_DELETE_MAIL)) listDeleteMail = std::move(*ids);
  GameManager::OnSyncData->add(this, &MailManager::OnSynchData);
}

void MailManager::SaveDataMail() const {
  SaveLoadUtil::SaveData(listDataMail, FILE_DATA_MAIL);
  SaveLoadUtil::SaveData(listDeleteMail, FILE_DELETE_MAIL);
}

void MailManager::OnSynchData(DataUser& newData) {
  listDataMail = newData.OtherData->mails;
  listDeleteMail = newData.OtherData->mailsDelete;
  SaveDataMail();
}
