#pragma once

#include "framework/Singleton.h"
#include "records/saved/DataMail.h"

struct DataUser;

// What the player has read, taken and deleted of his mail.
class MailManager : public master::Singleton<MailManager> {
  DESCRIBED(MailManager)
 public:
  std::vector<std::shared_ptr<DataMail>> listDataMail;
  std::vector<std::string> listDeleteMail;

  void onCreated() override;
  void SaveDataMail() const;

 private:
  void OnSynchData(DataUser& newData);
};
