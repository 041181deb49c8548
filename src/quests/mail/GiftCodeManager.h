#pragma once

#include "framework/Singleton.h"
#include "records/saved/DataMail.h"
#include "records/tables/DB_Mail.h"

struct DataUser;

// The gift codes that the server offers, and those that the player has used. Codes match letter by letter.
class GiftCodeManager : public master::Singleton<GiftCodeManager> {
  DESCRIBED(GiftCodeManager)
 public:
  std::vector<DB_GiftCode> listGiftCode;
  std::shared_ptr<DataGiftCode> dataGiftCode;

  void onCreated() override;

  // Asks for the list, once a day. The callback runs in any case.
  void RequestGiftCode(std::function<void()> cb);
  // Answers the code's record if it is known, unused and confirmed by the server, and else nothing.
  void VerificationGiftCode(const std::string& code, std::function<void(const DB_GiftCode*)> cb);
  void ReceiveGiftCode(const std::string& code);

 private:
  void LoadCacheGiftCode();
  void LoadDataGiftCode();
  void SaveCacheGiftCode() const;
  void SaveDataGiftCode() const;
  void OnSynchData(DataUser& newData);
};
