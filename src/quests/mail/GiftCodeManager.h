#pragma once

#include "framework/Singleton.h"
#include "records/saved/DataMail.h"

struct DataUser;

// The gift codes that the player has used.
class GiftCodeManager : public master::Singleton<GiftCodeManager> {
  DESCRIBED(GiftCodeManager)
 public:
  std::shared_ptr<DataGiftCode> dataGiftCode;

  void onCreated() override;
  void SaveDataGiftCode() const;

 private:
  void OnSynchData(DataUser& newData);
};
