#pragma once

#include "framework/Singleton.h"
#include "records/saved/DataMail.h"
#include "records/tables/DB_Mail.h"

struct DataUser;

// The player's mail, and what he has read, taken and deleted of it.
class MailManager : public master::Singleton<MailManager> {
  DESCRIBED(MailManager)
 public:
  static constexpr std::size_t MAX_CACHE_MAIL = 300, MAX_DELETE_MAIL = 600;

  // The icons of mails that still hold gifts, and of the others.
  std::vector<std::string> iconMailActive, iconMailDeActive;

  std::vector<DB_Mail> lisCachetMail;  // in the order of arrival
  std::vector<std::shared_ptr<DataMail>> listDataMail;
  std::vector<std::string> listDeleteMail;

  void onCreated() override;

  // Asks the server, unless that was done a short while ago. The callback runs in any case.
  void RequestMailServer(std::function<void()> cb);
  // A full box takes nothing new from the server, which lists it again when there is room.
  void AddMail(const std::vector<DB_Mail>& m, std::size_t room = MAX_CACHE_MAIL);
  // Writes one itself, whose texts are keys. `typeLocal` is 0 for a mail of an event, 1 for a gift.
  void CreateMailLocal(int typeLocal, int idLocal, DB_Mail mail);
  static bool IsLocal(const DB_Mail& m);
  // As if it had never come. Whether its gifts had been claimed.
  bool TakeBackMailLocal(int typeLocal, int idLocal);

  // Marks mails as claimed. The answer is what they held, and the caller grants it.
  std::vector<DataResource> ReceiveMail(const std::vector<DB_Mail>& m);
  std::vector<DataResource> ReceiveAllMail() { return ReceiveMail(lisCachetMail); }
  void ReadMail(const DB_Mail& m);
  void DeleteMail(std::vector<DB_Mail> m);
  void DeleteAllMail() { DeleteMail(lisCachetMail); }

  // Nothing is left to claim in it.
  bool HasClaimMail(const DB_Mail& m) const;
  bool HasClaimMail(const std::string& id) const;  // true as well for one that isn't in the box
  // It is unread or still holds gifts.
  bool HasNoti(const DB_Mail& m) const;
  bool HasNoti() const;
  const std::string& GetIconMail(int id, bool isActive) const;

 private:
  DataMail* FindState(const std::string& id) const;
  DataMail& StateOf(const DB_Mail& m);
  void ForgetOldMail(const std::vector<DB_Mail>& listed);
  void LoadCacheMail();
  void LoadDataMail();
  void LoadDeleteMail();
  void SaveCacheMail() const;
  void SaveDataMail() const;
  void SaveDeleteMail() const;
  void OnStart();
  void OnSynchData(DataUser& newData);

  std::int64_t lastTry = 0;  // to ask the server, in Unix milliseconds
};
