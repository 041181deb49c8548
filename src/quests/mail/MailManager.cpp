/*
 * Keeps the mail box on the device as three saved lists tied together by the mail's id: the mails,
 * what was done with them, and the ids of deleted ones. Mail from the server, from the game itself
 * and from a synchronised account passes through AddMail, which turns deleted ids away. Before
 * server mail is added, ForgetOldMail shortens the lists with the server's answer at hand.
 * ReceiveMail only marks gifts as claimed and hands them to its caller, who grants them.
 */
#include "quests/mail/MailManager.h"

#include "data/account/AccountPart.h"
#include "data/GameManager.h"
#include "data/GiftReceiver.h"
#include "data/ListenToSync.h"
#include "engine/Owned.h"
#include "engine/Text.h"
#include "framework/MGTime.h"
#include "framework/requests/ListApi.h"
#include "framework/store/LoadOrNew.h"
#include "framework/ui/UIManager.h"
#include "records/Clamped.h"
#include "records/saved/DataOther.h"
#include "records/saved/DataUser.h"
#include "sdk/app/PrefsBase.h"

DESCRIBE(MailManager, engine::Component, iconMailActive, iconMailDeActive)

namespace {

// This prefix is part of the stored ids. With another one, IsLocal would no longer know earlier
// mails of the game, and the account would be written without them.
constexpr std::string_view LocalPrefix = "Local_";
constexpr std::size_t AnyRoom = std::numeric_limits<std::size_t>::max();  // for the game's own mail, which comes once

// The server sends its mail again, but nobody else knows the game's own.
const AccountPart Mails([](DataOther& account) {
  const MailManager& box = *MailManager::Instance();
  account.mails = box.listDataMail;
  account.mailsDelete = box.listDeleteMail;
  std::ranges::copy_if(box.lisCachetMail, std::back_inserter(account.mailsLocal), &MailManager::IsLocal);
});

constexpr char FILE_CACHE_MAIL[] = "cahcfwset.asdf";
constexpr char FILE_DATA_MAIL[] = "data_mail.vade";
constexpr char FILE_DELETE_MAIL[] = "deleasdf_mail.vbde";
constexpr char LastTimeRequestMail[] = "last_time_request_mail";

struct API_RequestMail : ListApi<API_RequestMail, DB_Mail> {
  static constexpr char Path[] = "/mail/list?";
};

bool holds(const std::vector<DB_Mail>& mails, const std::string& id) {
  return std::ranges::count(mails, id, &DB_Mail::id) > 0;
}

// Type 1 with the id 7 gives Local_gift_7. Types besides 0 and 1 share one word, so two of them
// with the same idLocal mean the same mail.
std::string localId(int typeLocal, int idLocal) {
  const char* const kind = typeLocal == 0 ? "event" : typeLocal == 1 ? "gift" : "other";
  return engine::format("{0}{1}_{2}", LocalPrefix, kind, idLocal);
}

// A list that has outgrown its limit keeps its newest entries, and those older ones that can't go.
template <class Entry, class CanGo>
void trim(std::vector<Entry>& list, std::size_t limit, const CanGo& canGo) {
  // The limit must be at least 59, or the subtraction below could point before the start of the
  // list. Of 300 entries the first 240 are put to canGo and the last 60 stay unasked. If no old
  // one can go, the list stays over its limit.
  constexpr std::ptrdiff_t Newest = 60;
  if (list.size() <= limit) return;
  const auto old = list.end() - Newest;
  list.erase(std::remove_if(list.begin(), old, canGo), old);
}

}

void MailManager::onCreated() {
  Singleton::onCreated();
  LoadCacheMail();
  LoadDataMail();
  LoadDeleteMail();
  GameManager::OnStartGame->add(this, &MailManager::OnStart);
  ListenToSync(this, &MailManager::OnSynchData, "CheckErr SynchData Mail = {0}");
}

// The answer comes when home is shown already, whose button must learn of new mail.
void MailManager::OnStart() {
  RequestMailServer([this, before = lisCachetMail.size()] {
    if (lisCachetMail.size() != before) UIManager::Instance()->RefreshUI();
  });
}

void MailManager::OnSynchData(DataUser& newData) {
  // The deleted ids must be replaced before AddMail runs, which leaves out the mails they name.
  listDataMail = newData.OtherData->mails;
  listDeleteMail = newData.OtherData->mailsDelete;
  SaveDataMail();
  SaveDeleteMail();
  AddMail(newData.OtherData->mailsLocal, AnyRoom);
  PrefsBase::setTime(LastTimeRequestMail, 0);  // the last answer was for another player
}

void MailManager::LoadCacheMail() {
  lisCachetMail = *LoadOrNew<decltype(lisCachetMail)>(FILE_CACHE_MAIL);
}
void MailManager::LoadDataMail() {
  listDataMail = *LoadOrNew<decltype(listDataMail)>(FILE_DATA_MAIL);
}
void MailManager::LoadDeleteMail() {
  listDeleteMail = *LoadOrNew<decltype(listDeleteMail)>(FILE_DELETE_MAIL);
}

void MailManager::SaveCacheMail() const {
  SaveLoadUtil::SaveData(lisCachetMail, FILE_CACHE_MAIL);
}
void MailManager::SaveDataMail() const {
  SaveLoadUtil::SaveData(listDataMail, FILE_DATA_MAIL);
}
void MailManager::SaveDeleteMail() const {
  SaveLoadUtil::SaveData(listDeleteMail, FILE_DELETE_MAIL);
}

// ---- Arriving

void MailManager::RequestMailServer(std::function<void()> cb) {
  // Two clocks hold requests back. lastTry lives in memory and lets one call through in ten
  // minutes, answered or not. The stored time counts two hours from the last good answer, also
  // over a restart. A failed request doesn't touch it, so the next try needs to wait for ten
  // minutes only.
  constexpr std::int64_t BetweenTries = 600'000, AfterAnAnswer = 7'200'000;  // ms
  // Calling an empty std::function throws, and each way out of this method calls it.
  if (!cb) cb = [] {};
  if (MGTime::IsRecent(lastTry, BetweenTries)) return cb();
  lastTry = MGTime::GetUtcTime();
  if (MGTime::IsRecent(PrefsBase::getTime(LastTimeRequestMail), AfterAnAnswer)) return cb();

  const auto onAnswer = [this, cb](const API_RequestMail::List& mails) {
    if (mails) {
      ForgetOldMail(*mails);
      AddMail(*mails);
      PrefsBase::setTime(LastTimeRequestMail, MGTime::GetUtcTime());
    }
    cb();
  };
  API_RequestMail::Instance().RequestData(engine::owned(this, onAnswer), ApiManager::TimeOut);
}

// A mail that the server still lists would come back as new if it were forgotten, with gifts to claim a second time.
void MailManager::ForgetOldMail(const std::vector<DB_Mail>& listed) {
  // Trimming has to start at exactly 300 mails, where the box takes no more from the server, hence
  // the 1. The states come after the cache because they are checked against what is left of it.
  // The cache itself is saved by the AddMail that follows.
  trim(lisCachetMail, MAX_CACHE_MAIL - 1, [&](const DB_Mail& mail) { return HasClaimMail(mail); });
  trim(listDeleteMail, MAX_DELETE_MAIL, [&](const std::string& id) { return !holds(listed, id); });
  trim(listDataMail, MAX_CACHE_MAIL,
       [&](const auto& state) { return !state || (!holds(listed, state->id) && !holds(lisCachetMail, state->id)); });
  SaveDeleteMail();
  SaveDataMail();
}

void MailManager::AddMail(const std::vector<DB_Mail>& m, std::size_t room) {
  const std::set<std::string> deleted(listDeleteMail.begin(), listDeleteMail.end());
  std::vector<DB_Mail> arriving;
  for (const DB_Mail& mail : m) {
    if (mail.id.empty() || deleted.contains(mail.id)) continue;  // without an id nobody could tell that it was claimed
    GiftReceiver::KeepOnlyGifts(arriving.emplace_back(mail).gifts);
  }
  MergeEntries(lisCachetMail, arriving, &DB_Mail::id, room);
  SaveCacheMail();
}

void MailManager::CreateMailLocal(int typeLocal, int idLocal, DB_Mail mail) {
  // The same two numbers name the same mail again, whatever id it brought. Once deleted, it is
  // turned away by AddMail until TakeBackMailLocal has removed its id from the deleted ones.
  mail.id = localId(typeLocal, idLocal);
  AddMail({mail}, AnyRoom);
}

bool MailManager::IsLocal(const DB_Mail& m) {
  return m.id.starts_with(LocalPrefix);
}

bool MailManager::TakeBackMailLocal(int typeLocal, int idLocal) {
  const std::string id = localId(typeLocal, idLocal);
  const bool wasDeleted = std::erase(listDeleteMail, id) > 0;
  if (!wasDeleted && !holds(lisCachetMail, id)) return false;
  // This must be asked before the mail is erased, since HasClaimMail answers true for an id that
  // isn't in the box. A deleted mail counts as claimed.
  const bool wasClaimed = wasDeleted || HasClaimMail(id);
  std::erase_if(lisCachetMail, [&](const DB_Mail& mail) { return mail.id == id; });
  std::erase_if(listDataMail, [&](const auto& state) { return !state || state->id == id; });
  SaveCacheMail();
  SaveDataMail();
  SaveDeleteMail();
  return wasClaimed;
}

// ---- What the player does with it

DataMail* MailManager::FindState(const std::string& id) const {
  const auto found = std::ranges::find_if(listDataMail, [&](const auto& state) { return state && state->id == id; });
  return found == listDataMail.end() ? nullptr : found->get();
}

// Adds a blank state for a mail without one and leaves the saving to the caller. The reference
// outlives a growing list, because the list holds pointers and the states themselves don't move.
DataMail& MailManager::StateOf(const DB_Mail& m) {
  DataMail* const known = FindState(m.id);
  return known ? *known : *listDataMail.emplace_back(std::make_shared<DataMail>(DataMail{.id = m.id}));
}

// A mail that occurs twice in m gives its gifts once, as the first pass has set isClaim.
// ReceiveAllMail passes lisCachetMail itself, so the loop must not change that list. New claims
// are saved before the gifts are handed over.
std::vector<DataResource> MailManager::ReceiveMail(const std::vector<DB_Mail>& m) {
  std::vector<DataResource> gifts;
  bool hasChanged = false;
  for (const DB_Mail& mail : m) {
    DataMail& state = StateOf(mail);
    if (state.isClaim) continue;
    gifts.insert(gifts.end(), mail.gifts.begin(), mail.gifts.end());
    state.isClaim = state.isRead = hasChanged = true;
  }
  if (hasChanged) SaveDataMail();
  return gifts;
}

void MailManager::ReadMail(const DB_Mail& m) {
  if (!std::exchange(StateOf(m).isRead, true)) SaveDataMail();
}

// Taken by value because DeleteAllMail passes lisCachetMail, from which the loop erases. An id is
// noted as deleted only if its mail was in the box, so a repeated one is noted once.
void MailManager::DeleteMail(std::vector<DB_Mail> m) {
  const std::size_t before = lisCachetMail.size();
  for (const DB_Mail& mail : m) {
    const auto isIt = [&](const DB_Mail& cached) { return cached.id == mail.id; };
    if (std::erase_if(lisCachetMail, isIt) > 0) listDeleteMail.push_back(mail.id);
  }
  if (lisCachetMail.size() == before) return;
  SaveDeleteMail();
  SaveCacheMail();
}

bool MailManager::HasClaimMail(const DB_Mail& m) const {
  const DataMail* const state = FindState(m.id);
  return m.gifts.empty() || (state && state->isClaim);
}

bool MailManager::HasClaimMail(const std::string& id) const {
  const auto mail = std::ranges::find(lisCachetMail, id, &DB_Mail::id);
  return mail == lisCachetMail.end() || HasClaimMail(*mail);
}

// A mail without a state is unread. One with gifts keeps its notice after reading until they are
// claimed, and one without gifts loses it once read.
bool MailManager::HasNoti(const DB_Mail& m) const {
  const DataMail* const state = FindState(m.id);
  return !state || !state->isRead || !HasClaimMail(m);
}

bool MailManager::HasNoti() const {
  return std::ranges::any_of(lisCachetMail, [this](const DB_Mail& mail) { return HasNoti(mail); });
}

const std::string& MailManager::GetIconMail(int id, bool isActive) const {
  const std::vector<std::string>& icons = isActive ? iconMailActive : iconMailDeActive;
  return Clamped(icons, id);
}
